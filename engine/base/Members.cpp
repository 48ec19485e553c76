/*
 * Passes calls on a Field to the functions in its type's description, together with the address of
 * the value. Nothing here checks that the type has the function, so callers go by kind() first, as
 * the JSON reader and writer do.
 */
#include "engine/base/Members.h"

#include <charconv>

namespace engine {

Field::Kind Field::kind() const {
    return _type->kind;
}
std::type_index Field::type() const {
    return _type->type;
}
std::int64_t Field::integer() const {
    return _type->integer(_value);
}
bool Field::setInteger(std::int64_t number) const {
    return _type->setInteger(_value, number);
}
const EnumNames* Field::names() const {
    return _type->names;
}
double Field::real() const {
    return _type->real(_value);
}
void Field::setReal(double number) const {
    _type->setReal(_value, number);
}
bool Field::isSingle() const {
    return _type->type == typeid(float);
}
void Field::walk(Members& members) const {
    _type->walk(_value, members);
}
std::size_t Field::size() const {
    return _type->size(_value);
}
void Field::clear() const {
    _type->clear(_value);
}
Field Field::element(std::size_t index) const {
    return _type->element(_value, index);
}
Field Field::append() const {
    return _type->append(_value);
}
std::string Field::key(std::size_t index) const {
    return _type->key(_value, index);
}
std::optional<Field> Field::insert(std::string_view key) const {
    return _type->insert(_value, key);
}
bool Field::hasValue() const {
    // An optional uses the functions of a list: its size tells whether it holds a value, and
    // value() reaches that through append.
    return _type->size(_value) > 0;
}
void Field::bind(void* sceneObject) const {
    _type->bind(_value, sceneObject);
}
Field Field::value() const {
    return _type->append(_value);
}

std::optional<std::int64_t> readInteger(std::string_view text) {
    std::int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be the number: "-5" is read, while "", "12a", "+5" and anything beyond
    // 64 bits give nothing.
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace engine
