#pragma once
#include <map>

#include "engine/base/Json.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {

// A machine as one player finds it: the rules of each bet level, and what its parts keep, for the machine and for each
// bet. That is one document, {"General":{…},"PerBet":{"1000":{…}},"LastBet":1000}.
class BetLevels {
public:
    explicit BetLevels(const MachineEntry& machine) : _machine(machine) {}

    Rules& at(std::int64_t bet);       // with all that was kept for this bet
    Rules& rulesOf(std::int64_t bet);  // as they are; only to be read
    Rules& current() { return at(_bet); }
    // At which something that was won still waits, so that only it may be played.
    std::optional<std::int64_t> lockedBet();
    // The last one that was played, if the machine holds something there that a fresh one doesn't.
    std::optional<std::int64_t> gatheredBet();
    void rememberBet() { _progress.LastBet = _bet; }  // the present one is played
    bool setVariant(int variant);                     // other mathematics for some players; false: the machine has none

    std::string progress();  // empty where the machine keeps nothing
    void restore(const std::string& progress);

private:
    struct Progress {
        engine::JsonText General;
        engine::OrderedMap<std::string, engine::JsonText> PerBet;
        std::int64_t LastBet = 0;  // 0: none yet
        void members(engine::Members& m) {
            m("General", General)("PerBet", PerBet);
            if (!PerBet.empty()) m("LastBet", LastBet);
        }
    };
    void store();
    bool hasGathered(std::int64_t bet) const;

    const MachineEntry& _machine;
    int _variant = 0;
    std::int64_t _bet = 0;
    Rules* _current = nullptr;
    std::map<std::int64_t, std::unique_ptr<Rules>> _levels;               // by the bet from which on they hold
    std::vector<std::map<std::int64_t, std::unique_ptr<Rules>>> _former;  // with other mathematics
    Progress _progress;
};

}  // namespace pyxa
