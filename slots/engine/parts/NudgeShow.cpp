/*
 * Shows reels that first land on one set of stops and then slide to the stops the spin holds.
 * landsAt gives the first set; later settle or collect, as _isAfterPays decides, runs nudge, which
 * compares both sets and moves the reels that differ. A spin for which the rule has no decision is
 * left as it is. The lamps that nudge lights stay on until begin or breakOff hands empty sets to
 * light.
 */
#include "slots/engine/parts/NudgeShow.h"

#include "engine/scene/World.h"

namespace pyxa {
namespace {

constexpr ReelsSpinData lasting(float seconds) {
    // Half of the time goes into speeding up and half into stopping, with no steady turning
    // between them: 1 second gives 0.5 and 0.5.
    return {.AccelerationDuration = seconds / 2,
            .SpinningSpeed = 200,
            .SpinningDuration = 0,
            .AnticipationDuration = 0,
            .StoppingDuration = seconds / 2,
            .StoppingDistance = 0,
            .StopEasing = Ease::InQuad};
}

// The shorter way.
bool isDown(const SlotReel& reel, int from, int to) {
    const int length = static_cast<int>(reel.strip().size());
    // Adding the length keeps the remainder from going negative as long as both stops lie on the
    // strip. With 30 symbols, 10 to 9 gives 1, which is below 15, so down; 10 to 11 gives 29, so
    // up. Exactly half way round, 15, goes up.
    return (from - to + length) % length < length / 2;
}

}  // namespace

OperationPtr nudgeReel(SlotReelsGroupController& reels, std::size_t reel, int from, int to, bool isHurried) {
    SlotReelController& moved = *reels.ReelControllers[reel];
    const bool comesDown = isDown(moved.reel(), from, to);
    return reels.processReelSpin(moved, to, lasting(isHurried ? 0.3F : 1),
                                 comesDown ? SpinDirection::DOWN : SpinDirection::UP);
}

std::optional<int> NudgeShow::landsAt(const Spin& spin, std::size_t reel) const {
    const ReelsNudged* nudged = _rule.in(spin);
    return nudged ? std::optional(nudged->Landed[reel]) : std::nullopt;
}

Routine NudgeShow::begin(const Spin&) {
    light({}, {});
    co_return;
}

Routine NudgeShow::settle(const Spin& spin) {
    if (!_isAfterPays) co_await nudge(spin);
}

Routine NudgeShow::collect(const Spin& spin) {
    if (_isAfterPays) co_await nudge(spin);
    if (const ReelsNudged* nudged = _rule.in(spin); nudged && nudged->Opens) co_await showOpener(spin);
}

// The stacks that have moved shine, and all else stands back.
Routine NudgeShow::showOpener(const Spin& spin) {
    co_await game().clearWins();
    game().Music->playFanfare("bonus_trigger");
    for (std::size_t i = 0; i < spin.Reels.size(); i++) {
        // collect calls this only when there is a decision, so it is read here without a check.
        const bool hasMoved = _rule.in(spin)->Landed[i] != spin.Reels[i].stop();
        for (const ReelSymbol& symbol : game().reels().ReelControllers[i]->getCurrentDisplayedSymbols())
            hasMoved ? symbol->view().Animator->play() : symbol->view().Animator->darken();
    }
    co_await game().pause(2);
    co_await game().clearWins();
}

Routine NudgeShow::nudge(const Spin& spin) {
    const ReelsNudged* nudged = _rule.in(spin);
    if (!nudged) co_return;
    const bool isHurried = game().reels().isForceStop();
    std::vector<OperationPtr> moves;
    std::set<int> ups, downs;
    for (std::size_t i = 0; i < nudged->Landed.size(); i++) {
        const int from = nudged->Landed[i], to = spin.Reels[i].stop();
        // A reel that stays gets neither a move nor a lamp; if all of them stay, there is no sound
        // and no pause either.
        if (from == to) continue;
        moves.push_back(nudgeReel(game().reels(), i, from, to, isHurried));
        (isDown(game().reels().ReelControllers[i]->reel(), from, to) ? downs : ups).insert(static_cast<int>(i) + 1);
    }
    if (moves.empty()) co_return;
    light(ups, downs);
    game().play(isHurried ? "reel_nudge" : "nudge_wild_landing");
    for (const OperationPtr& move : moves) co_await move;
    // Asked anew, because the reels may have been stopped during the moves, while isHurried keeps
    // what was true before them.
    if (!game().reels().isForceStop()) co_await game().pause(0.5);
}

// By the reels' numbers. The lamps stay lit while the win is shown.
void NudgeShow::light(const std::set<int>& ups, const std::set<int>& downs) {
    std::set<int> nudged = ups;
    nudged.insert(downs.begin(), downs.end());
    game().Lights->all("up", ups);
    game().Lights->all("down", downs);
    game().Lights->all("nudged", nudged);
}

}  // namespace pyxa
