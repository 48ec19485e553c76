#pragma once
#include "slots/engine/rules/Returns.h"

namespace pyxa {

struct Tuned {
    double Times = 1;  // that the marked weights have to count
    double ToPlayer = 0;
};

// Whether the machine's file marks weights for these rules that may be tuned, as in "BLANK:90?".
bool canBeTuned(const Mathematics& mathematics);

// Finds the size of the marked weights at which the machine returns so much. If it never does, it throws, and tells
// what it does return.
Tuned tune(Mathematics mathematics, double toPlayer, int threads);

struct Enlivened {
    double Times = 1;                  // that the marked weights have to count
    std::vector<std::string> Symbols;  // that take their room
    double Pays = 1;                   // that all wins have to count in which those may be
};

// Finds the size of the marked weights at which so many games win. Their room goes to the small symbols whose weights
// are marked by a plus, as in "BAR:200+": those win more often and less, and nothing else changes.
Enlivened enliven(Mathematics mathematics, double hitRate, double toPlayer, int threads);

}  // namespace pyxa
