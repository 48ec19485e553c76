#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace pyxa {

// Values by key, whose changes others follow. Who holds it as const may look and follow, but not change:
//
//   _resources->resources().bind<&GiftButton::show>("minor_gift", *this);    show(key, value), now and at each change
template <class T>
class ReactiveDictionary {
public:
    const T* find(std::string_view key) const {  // none where nothing was set yet
        const Entry* entry = _entries.find(key);
        return entry && entry->value ? &*entry->value : nullptr;
    }

    // Tells those who follow the key, also of an unchanged value.
    void set(std::string_view key, T value) {
        Entry& entry = entryOf(key);
        entry.value = value;
        engine::Event<const std::string&, const T&> changed = entry.changed;  // the entry may move meanwhile
        changed(std::string(key), value);
    }

    void clear() {  // forgets the values, not who follows them
        for (auto& [key, entry] : _entries) entry.value.reset();
    }

    template <class Use>
    void forEach(Use use) const {  // use(key, value), which may add more
        for (std::size_t i = 0; i < _entries.size(); i++) {
            const auto& [key, entry] = _entries.begin()[static_cast<std::ptrdiff_t>(i)];
            if (entry.value) use(key, *entry.value);
        }
    }

    std::vector<std::string> followedKeys() const {
        std::vector<std::string> keys;
        for (const auto& [key, entry] : _entries) {
            if (!entry.changed.empty()) keys.push_back(key);
        }
        return keys;
    }
    std::size_t bindCount() const { return _bindCount; }  // so far: grows when somebody begins to follow a value

    template <auto Method, class Target>
    void bind(std::string_view key, Target& target) const {
        _bindCount++;
        entryOf(key).changed.template add<Method>(target);
        if (const T* value = find(key)) (target.*Method)(std::string(key), T(*value));
    }
    template <auto Method, class Target>
    void unbind(std::string_view key, Target& target) const {
        entryOf(key).changed.template remove<Method>(target);
    }
    // The same for values that are soon out of date: with the last one who followed it, the value goes as well.
    template <auto Method, class Target>
    void unbindAndForget(std::string_view key, Target& target) const {
        unbind<Method>(key, target);
        if (Entry& entry = entryOf(key); entry.changed.empty()) entry.value.reset();
    }

private:
    struct Entry {
        std::optional<T> value;
        engine::Event<const std::string&, const T&> changed;
    };
    Entry& entryOf(std::string_view key) const {
        Entry* entry = _entries.find(key);
        return entry ? *entry : _entries[std::string(key)];
    }

    mutable engine::OrderedMap<std::string, Entry> _entries;
    mutable std::size_t _bindCount = 0;
};

}  // namespace pyxa
