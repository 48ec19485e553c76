#include "slots/engine/parts/NudgeShow.h"

#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr ReelsSpinData slowly{.AccelerationDuration = 0.5F,
                               .SpinningSpeed = 200,
                               .SpinningDuration = 0,
                               .AnticipationDuration = 0,
                               .StoppingDuration = 0.5F,
                               .StoppingDistance = 0,
                               .StopEasing = Ease::InQuad};

}  // namespace

OperationPtr nudgeReel(SlotReelsGroupController& reels, std::size_t reel, int from, int to) {
    SlotReelController& moved = *reels.ReelControllers[reel];
    const int length = static_cast<int>(moved.Reel().Strip().size());
    const bool isDown = (from - to + length) % length < length / 2;
    return reels.processReelSpin(moved, to, slowly, isDown ? SpinDirection::DOWN : SpinDirection::UP);
}

std::optional<int> NudgeShow::landsAt(const Spin& spin, std::size_t reel) const {
    const ReelsNudged* nudged = _rule.in(spin);
    return nudged ? std::optional(nudged->Landed[reel]) : std::nullopt;
}

Routine NudgeShow::settle(const Spin& spin) {
    if (!_isAfterPays) co_await nudge(spin);
}

Routine NudgeShow::collect(const Spin& spin) {
    if (_isAfterPays) co_await nudge(spin);
}

Routine NudgeShow::nudge(const Spin& spin) {
    const ReelsNudged* nudged = _rule.in(spin);
    if (!nudged) co_return;
    std::vector<OperationPtr> moves;
    for (std::size_t i = 0; i < nudged->Landed.size(); i++) {
        const int from = nudged->Landed[i], to = spin.Reels[i].Stop();
        if (from != to) moves.push_back(nudgeReel(game().Reels(), i, from, to));
    }
    if (moves.empty()) co_return;
    game().play("nudge_wild_landing");
    for (const OperationPtr& move : moves) co_await move;
    co_await game().pause(0.5);
}

}  // namespace Kelvra::Pyxa::Slots
