/*
 * Turns a weighted draw of reel numbers into a bit mask on the spin. The constructor checks each
 * set against the machine's reels, so the shifts during a spin need no check.
 */
#include "slots/engine/parts/ActiveReelsRule.h"

namespace pyxa {

ActiveReelsRule::ActiveReelsRule(Rules& rules, const ActiveReels& options)
    : Deciding(rules, options.Name), _sets(rules, rules.Tables.weightedWords(options.Sets)) {
    testersFix(_sets);
    const std::size_t count = rules.Tables.context().Reels->Reels.size();
    for (std::string_view set : _sets.values()) {
        for (char reel : set) {
            if (reel < '1' || static_cast<std::size_t>(reel - '1') >= count)
                throw std::invalid_argument("'" + std::string(set) + "' names a reel that there isn't");
        }
    }
}

void ActiveReelsRule::light(Spin& spin) {
    ReelsLit& lit = decide(spin);
    if (!spin.isBaseGame()) {
        lit.Reels = (std::uint64_t{1} << spin.Reels.size()) - 1;
    } else {
        // Digits count from 1 and bits from 0: "12" sets bits 0 and 1, the mask 3.
        for (char reel : _sets.draw()) lit.Reels |= std::uint64_t{1} << (reel - '1');
    }
}

}  // namespace pyxa
