#pragma once
#include <concepts>

#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"

namespace pyxa {

// The small values that the game remembers on this device: flags, counters, identifiers, lists as text. All who keep
// something share one space of keys.
//
//   const bool hasRated = _localData->get("RatingMaster_IsRated", false);
class LocalDataService {
public:
    explicit LocalDataService(const std::string& folder = engine::userFolders().data)
        : _preferences(folder + "/preferences") {}

    // That the device has forgotten what it knew, the key to the player's account included. Mostly there is nothing to
    // say.
    const std::string& notice() const { return _preferences.notice(); }
    bool isLasting() const { return _preferences.isLasting(); }

    bool exists(std::string_view key) const { return _preferences.has(key); }

    // For whole numbers of 32 bits, texts and flags, which are kept as 1 and 0.
    template <class T>
    T get(std::string_view key, const T& defaultValue) const {
        if constexpr (std::same_as<T, bool>) {
            return _preferences.get(key, std::int32_t{defaultValue}) != 0;
        } else {
            return _preferences.get(key, defaultValue);
        }
    }
    template <class T>
    void set(std::string_view key, const T& value) {
        if constexpr (std::same_as<T, bool>) {
            _preferences.set(key, std::int32_t{value});
        } else {
            _preferences.set(key, value);
        }
    }

    // Only where there is no value yet. Of two games that begin at once, the first one's stays.
    void setOnce(std::string_view key, std::string_view value) { _preferences.setOnce(key, value); }

    void deleteAll(std::string_view except = {}) { _preferences.removeAll(except); }
    void save() { _preferences.save(); }  // so that the values also outlive a power cut

private:
    engine::Preferences _preferences;
};

}  // namespace pyxa
