#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"

// A record lists its members once, and everything that fills or prints records walks that list:
// server replies, stored documents, configuration files, log texts, editor fields, QA panels.
//
//   struct WagerRecord : BaseRecord {
//       std::int64_t Bet = 0;
//       std::vector<std::string> Collectables;
//       void members(Members& m) { BaseRecord::members(m); m("Bet", Bet)("Collectables", Collectables); }
//   };
namespace engine {

class Members;
struct FieldType;

// One member of a record, or one element of a list, whose type is only known at run time.
class Field {
public:
    enum class Kind { Flag, Integer, Real, Text, Record, List, Map, Optional, Reference };

    Field(void* value, const FieldType& type) : _value(value), _type(&type) {}
    template <class T>
    static Field of(T& value);

    Kind kind() const;
    std::type_index type() const;
    void* address() const { return _value; }

    std::string& text() const { return *static_cast<std::string*>(_value); }
    bool flag() const { return *static_cast<bool*>(_value); }
    void setFlag(bool flag) const { *static_cast<bool*>(_value) = flag; }
    std::int64_t integer() const;         // also an enumeration's value
    bool setInteger(std::int64_t) const;  // false where it doesn't fit; nothing is changed then
    const EnumNames* names() const;       // of an enumeration, else none
    double real() const;
    void setReal(double) const;
    bool isSingle() const;  // a single-precision number, which prints shorter

    void walk(Members& members) const;  // a record's members

    // Lists and maps. A map's keys are texts or whole numbers.
    std::size_t size() const;
    void clear() const;  // lists, maps, optionals; anything else returns to its type's default
    Field element(std::size_t index) const;
    Field append() const;
    std::string key(std::size_t index) const;
    std::optional<Field> insert(std::string_view key) const;  // none where the key is no number but should be

    // An optional or shared record.
    bool hasValue() const;
    Field value() const;  // made if absent

    // A reference to a part of the scene: points it at a scene object, or at its fitting component.
    void bind(void* sceneObject) const;

private:
    void* _value;
    const FieldType* _type;
};

// Base of everything that walks a record.
class Members {
public:
    virtual ~Members() = default;

    template <class T>
    Members& operator()(std::string_view name, T& value) {
        member(name, Field::of(value));
        return *this;
    }

protected:
    virtual void member(std::string_view name, Field field) = 0;
};

// What a type can do, as plain functions, so that visitors are no templates.
struct FieldType {
    Field::Kind kind;
    std::type_index type;
    void (*clear)(void*) = nullptr;
    std::int64_t (*integer)(const void*) = nullptr;
    bool (*setInteger)(void*, std::int64_t) = nullptr;
    const EnumNames* names = nullptr;
    double (*real)(const void*) = nullptr;
    void (*setReal)(void*, double) = nullptr;
    void (*walk)(void*, Members&) = nullptr;
    std::size_t (*size)(const void*) = nullptr;
    Field (*element)(void*, std::size_t) = nullptr;
    Field (*append)(void*) = nullptr;
    std::string (*key)(const void*, std::size_t) = nullptr;
    std::optional<Field> (*insert)(void*, std::string_view) = nullptr;
    void (*bind)(void*, void*) = nullptr;  // a reference to a scene object: points it at a target
};

template <class T>
concept Record = std::is_class_v<T> && requires(T& record, Members& m) { record.members(m); };

// Specialised for each kind of member; a header may add its own.
template <class T>
struct FieldTypeOf;

template <class T>
void clearField(void* value) {
    *static_cast<T*>(value) = T{};
}

template <>
struct FieldTypeOf<bool> {
    static FieldType make() { return {.kind = Field::Kind::Flag, .type = typeid(bool), .clear = clearField<bool>}; }
};

template <>
struct FieldTypeOf<std::string> {
    static FieldType make() {
        return {.kind = Field::Kind::Text, .type = typeid(std::string), .clear = clearField<std::string>};
    }
};

template <class T>
    requires(std::is_integral_v<T> || std::is_enum_v<T>)
struct FieldTypeOf<T> {
    static bool set(void* value, std::int64_t number) {
        T converted = static_cast<T>(number);
        if (static_cast<std::int64_t>(converted) != number) return false;
        *static_cast<T*>(value) = converted;
        return true;
    }
    static FieldType make() {
        FieldType type{.kind = Field::Kind::Integer, .type = typeid(T), .clear = clearField<T>};
        type.integer = [](const void* value) { return static_cast<std::int64_t>(*static_cast<const T*>(value)); };
        type.setInteger = set;
        if constexpr (NamedEnum<T>) type.names = &enumNamesOf(T{});
        return type;
    }
};

template <class T>
    requires std::is_floating_point_v<T>
struct FieldTypeOf<T> {
    static FieldType make() {
        FieldType type{.kind = Field::Kind::Real, .type = typeid(T), .clear = clearField<T>};
        type.real = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
        type.setReal = [](void* value, double number) { *static_cast<T*>(value) = static_cast<T>(number); };
        return type;
    }
};

template <Record T>
struct FieldTypeOf<T> {
    static FieldType make() {
        FieldType type{.kind = Field::Kind::Record, .type = typeid(T), .clear = clearField<T>};
        type.walk = [](void* value, Members& members) { static_cast<T*>(value)->members(members); };
        return type;
    }
};

template <class T>
struct FieldTypeOf<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "a list of flags has no elements to point at");
    using List = std::vector<T>;
    static FieldType make() {
        FieldType type{.kind = Field::Kind::List, .type = typeid(List), .clear = clearField<List>};
        type.size = [](const void* list) { return static_cast<const List*>(list)->size(); };
        type.element = [](void* list, std::size_t index) { return Field::of((*static_cast<List*>(list))[index]); };
        type.append = [](void* list) { return Field::of(static_cast<List*>(list)->emplace_back()); };
        return type;
    }
};

std::optional<std::int64_t> readInteger(std::string_view text);

template <class K, class V>
struct FieldTypeOf<OrderedMap<K, V>> {
    using Map = OrderedMap<K, V>;
    static std::optional<Field> insert(void* map, std::string_view key) {
        if constexpr (std::is_same_v<K, std::string>) {
            return Field::of((*static_cast<Map*>(map))[std::string(key)]);
        } else {
            auto number = readInteger(key);
            if (!number) return std::nullopt;
            return Field::of((*static_cast<Map*>(map))[static_cast<K>(*number)]);
        }
    }
    static FieldType make() {
        FieldType type{.kind = Field::Kind::Map, .type = typeid(Map), .clear = clearField<Map>};
        type.size = [](const void* map) { return static_cast<const Map*>(map)->size(); };
        type.element = [](void* map, std::size_t index) {
            return Field::of((static_cast<Map*>(map)->begin() + static_cast<std::ptrdiff_t>(index))->second);
        };
        type.key = [](const void* map, std::size_t index) {
            const K& key = (static_cast<const Map*>(map)->begin() + static_cast<std::ptrdiff_t>(index))->first;
            if constexpr (std::is_same_v<K, std::string>) {
                return key;
            } else {
                return std::to_string(static_cast<std::int64_t>(key));
            }
        };
        type.insert = insert;
        return type;
    }
};

template <class Holder, class T>
FieldType optionalFieldType(Field (*value)(void*)) {
    FieldType type{.kind = Field::Kind::Optional, .type = typeid(T), .clear = clearField<Holder>};
    type.size = [](const void* holder) { return std::size_t{*static_cast<const Holder*>(holder) ? 1U : 0U}; };
    type.append = value;
    return type;
}

template <class T>
struct FieldTypeOf<std::optional<T>> {
    static FieldType make() {
        return optionalFieldType<std::optional<T>, T>([](void* holder) {
            auto& value = *static_cast<std::optional<T>*>(holder);
            return Field::of(value ? *value : value.emplace());
        });
    }
};

template <class T>
struct FieldTypeOf<std::shared_ptr<T>> {
    static FieldType make() {
        return optionalFieldType<std::shared_ptr<T>, T>([](void* holder) {
            auto& value = *static_cast<std::shared_ptr<T>*>(holder);
            if (!value) value = std::make_shared<T>();
            return Field::of(*value);
        });
    }
};

template <class T>
Field Field::of(T& value) {
    static const FieldType type = FieldTypeOf<T>::make();
    return Field(&value, type);
}

}  // namespace engine
