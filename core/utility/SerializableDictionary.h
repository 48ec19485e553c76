#pragma once
#include "engine/base/Members.h"

namespace pyxa {

// A map that documents hold as two lists, such as the asset manifest and the records of downloads.
// Everywhere else an OrderedMap does.
template <class K, class V>
struct SerializableDictionary {
    std::vector<K> _Keys;
    std::vector<V> _Values;
    void members(engine::Members& m) { m("_Keys", _Keys)("_Values", _Values); }

    std::size_t count() const { return std::min(_Keys.size(), _Values.size()); }  // a document may be faulty

    V* find(const K& key) {
        for (std::size_t i = 0; i < count(); i++) {
            if (_Keys[i] == key) return &_Values[i];
        }
        return nullptr;
    }
    V& operator[](const K& key) {
        if (V* value = find(key)) return *value;
        _Keys.resize(count());
        _Values.resize(_Keys.size());
        _Keys.push_back(key);
        return _Values.emplace_back();
    }
    bool remove(const K& key) {
        V* value = find(key);
        if (!value) return false;
        auto place = value - _Values.data();
        _Values.erase(_Values.begin() + place);
        _Keys.erase(_Keys.begin() + place);
        return true;
    }
};

}  // namespace pyxa
