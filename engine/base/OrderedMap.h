/*
 * Keeps its pairs in one vector in the order of insertion and finds a key by walking from the
 * front, so a lookup takes longer the more entries there are. Reading, indexing and inserting all
 * go through the same search. Pointers, references and iterators follow the vector's rules: a new
 * key or an erased one may leave them dangling.
 */
#pragma once
#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine {

// A small map that is walked in the order in which its keys came in. The game relies on that order
// in many places (rule sets, URL parameters, stored documents).
template <class K, class V>
class OrderedMap {
public:
    using Entry = std::pair<K, V>;

    OrderedMap() = default;
    // Entries are taken as they stand. Of two with the same key find sees the first, while erase
    // removes both.
    OrderedMap(std::initializer_list<Entry> entries) : _entries(entries) {}

    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() { _entries.clear(); }
    // Order counts: the same entries put in another order are unequal.
    bool operator==(const OrderedMap&) const = default;

    template <class Key>
    V* find(const Key& key) {
        auto at = std::ranges::find_if(_entries, [&](const Entry& entry) { return entry.first == key; });
        return at == _entries.end() ? nullptr : &at->second;
    }
    template <class Key>
    const V* find(const Key& key) const {
        return const_cast<OrderedMap*>(this)->find(key);
    }
    template <class Key>
    bool contains(const Key& key) const {
        return find(key) != nullptr;
    }
    template <class Key>
    const V& at(const Key& key) const {
        if (const V* value = find(key)) return *value;
        throw std::out_of_range("The map has no such key");
    }
    V& operator[](const K& key) {
        if (V* value = find(key)) return *value;
        // A missing key is added at the end with a default value, so even a plain read through []
        // can grow the map.
        return _entries.emplace_back(key, V{}).second;
    }
    template <class Key>
    bool erase(const Key& key) {
        return std::erase_if(_entries, [&](const Entry& entry) { return entry.first == key; }) > 0;
    }

private:
    std::vector<Entry> _entries;
};

}  // namespace engine
