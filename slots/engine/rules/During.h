#pragma once
#include "slots/engine/rules/Rules.h"

namespace pyxa {

// In which spins a part has its say: "base" for the base game, and the names of the parts that play others. Unless some
// are named, in all of them.
class During {
public:
    During(Rules& rules, std::string_view names) : _rules(rules), _names(names) { rules.Tables.record(names); }
    void connect();  // once the machine has all its parts

    bool isInBaseGame() const { return (_players & 1) != 0; }
    bool operator()(const Spin& spin) const { return (_players >> (spin.Modes.back().Part + 1) & 1) != 0; }

private:
    Rules& _rules;
    const std::string_view _names;
    std::uint64_t _players = ~std::uint64_t{0};  // bit 0: the base game; the others: the parts by their numbers
};

}  // namespace pyxa
