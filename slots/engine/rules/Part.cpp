/*
 * Lists the words that fix a part's draws and passes forced text on to those draws. A draw's name
 * goes before its words in the list and comes off again in force.
 */
#include "slots/engine/rules/Part.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace pyxa {

std::vector<std::string> Part::cheats() const {
    std::vector<std::string> all;
    for (const auto& [name, draw] : _draws) {
        for (const std::string& word : draw->cheats()) {
            if (std::ranges::find(all, name + word) == all.end()) all.push_back(name + word);
        }
    }
    return all;
}

void Part::force(std::string_view text) {
    const auto hasName = [](const auto& draw) { return !draw.first.empty(); };
    const auto isNamed = [&](const auto& draw) { return hasName(draw) && text.starts_with(trim(draw.first)); };
    const auto named = std::ranges::find_if(_draws, isNamed);
    // The first match in order of registration wins: with "reels: " registered, "reels: free"
    // hands on " free".
    if (named != _draws.end()) return named->second->fix(text.substr(trim(named->first).size()));
    const bool isForAll = text == "rnd";
    // A part without any draws throws here, too, as all_of holds for an empty list.
    if (!isForAll && std::ranges::all_of(_draws, hasName))
        throw std::out_of_range("'" + Name + "' draws no such thing");
    for (const auto& [name, draw] : _draws) {
        if (isForAll || name.empty()) draw->fix(text, cheats());
    }
}

}  // namespace pyxa
