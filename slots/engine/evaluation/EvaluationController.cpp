/*
 * Plays a game as a list of results. startEvaluation empties the list, then each doEvaluation
 * takes an idle or new record, lets the derived machine play it through its virtual play, and
 * appends it. The protected steps serve that play: copy the reels, determine the stops, evaluate
 * the rules, finalise. Stops come from the random generator unless a queue of forced lists or a
 * script, set beforehand, supplies them for the spin.
 */
#include "slots/engine/evaluation/EvaluationController.h"

#include "core/logging/LogMan.h"
#include "slots/engine/evaluation/Evaluators.h"

namespace Kelvra::Pyxa::Slots {
namespace {

const Zimbre::ILog& log() {
    static const Zimbre::ILog& log = Zimbre::LogMan::getClassLogger<EvaluationController>();
    return log;
}

using Script = std::shared_ptr<const ScriptedSlotSessionGame>;

bool has(const std::vector<Preset>& presets, WinType type) {
    return std::ranges::find(presets, type, &Preset::Type) != presets.end();
}

// One of the presets of that type. It takes no number from the machine's own generator.
Script pick(const std::vector<Preset>& presets, WinType type) {
    std::vector<const Preset*> candidates;
    for (const Preset& preset : presets) {
        if (preset.Type == type) candidates.push_back(&preset);
    }
    // Without a candidate there is nothing to index, and callers take null as a sign to keep the
    // script they have.
    if (candidates.empty()) return nullptr;
    const Preset& picked = *candidates[engine::Random().below(static_cast<std::uint32_t>(candidates.size()))];
    return std::make_shared<ScriptedSlotSessionGame>(picked.StopIndexes);
}

// The outcome to try where a machine has no preset of the wanted type: a bigger win where it has just one kind of
// those, else the next smaller one.
WinType instead(const std::vector<Preset>& presets, WinType type) {
    const bool big = has(presets, WinType::big_win);
    const bool super = has(presets, WinType::super_win);
    const bool mega = has(presets, WinType::mega_win);
    // A lone kind of big win is returned whatever was wanted. With super and mega but no big,
    // super is taken; with big and any other, the search goes one enumerator down.
    if (big && !super && !mega) return WinType::big_win;
    if (super && !big) return WinType::super_win;
    if (mega && !big && !super) return WinType::mega_win;
    return static_cast<WinType>(static_cast<int>(type) - 1);
}

}  // namespace

void EvaluationController::startEvaluation() {
    // From the last one back, so that the first spin of each game is played in the memory of a first spin.
    for (auto result = _currentResults.rbegin(); result != _currentResults.rend(); ++result) {
        // A count of one means that only this list holds the record, so it may be overwritten. One
        // that somebody else still holds is merely let go. Results A, B, C are stored as C, B, A,
        // and doEvaluation takes A from the back first.
        if (result->use_count() == 1) _idleResults.push_back(std::move(*result));
    }
    _currentResults.clear();
}

// The reference points into the list of results, which the next evaluation may reallocate and the
// next start clears. Copy the pointer to keep the result for longer.
const std::shared_ptr<SlotEvaluationData>& EvaluationController::doEvaluation(std::int64_t wager) {
    if (_idleResults.empty()) _idleResults.push_back(createEvaluationData());
    std::shared_ptr<SlotEvaluationData> result = std::move(_idleResults.back());
    _idleResults.pop_back();
    play(*result, wager);
    return _currentResults.emplace_back(std::move(result));
}

void EvaluationController::copyReelsToData(SlotEvaluationData& data) {
    data.ContextId = mathConfig().CurrentContextId();
    data.initializeReelsData(mathConfig().context().Reels->Reels, LockedReelsData);
}

void EvaluationController::evaluationImpl(SlotEvaluationData& data) {
    const EvaluationContext& context = mathConfig().context();
    evaluateRules(context.Rules, context.Factors, CurrentGameState, data);
}

void EvaluationController::finalizeEvaluation(SlotEvaluationData& data) {
    data.finalizeTotalFactor();
    // Reads the count as it stands now, so whatever retains or releases the game must have done so
    // before this step.
    data.HasNext = _retainCount > 0;
}

void EvaluationController::determineStops(SlotEvaluationData& data) {
    // Must come before the forced stops are taken, since taking them clears the session.
    data.ScriptedSessionGame = _scriptedSession;
    const std::optional<std::vector<int>> stops = takeForcedStops();
    data.IsForced = stops.has_value();
    SlotReelsSet& set = *mathConfig().context().Reels;
    for (const auto& reelData : data.ReelsData()) {
        // It has its stop from the spin that locked it, and draws no number.
        if (reelData->IsLocked) continue;
        // The data may hold reels of the game mode in which they were copied. If the mode has
        // changed since, the weights come from the reel with the same id in the current one.
        const SlotReel& reel = set.contains(reelData->Reel()) ? reelData->Reel() : namesake(set, reelData->Reel());
        reelData->setTargetStop(stops ? forcedStop(reel, *stops) : determineReelStop(reel));
    }
}

// The tester's queue goes first, then the session, then the scripted win. Both scripts are dropped
// even if the queue supplied the stops, so a script lasts for one spin at most.
std::optional<std::vector<int>> EvaluationController::takeForcedStops() {
    if (_gaffingStops.empty() && !_scriptedSession && !_scriptedWin) return std::nullopt;
    std::optional<std::vector<int>> stops = takeGaffingStops();
    for (Script* script : {&_scriptedSession, &_scriptedWin}) {
        if (!stops && *script && !(*script)->Stops.empty()) stops = (*script)->Stops;
        *script = nullptr;
    }
    return stops;
}

const SlotReel& EvaluationController::namesake(SlotReelsSet& set, const SlotReel& reel) {
    if (const SlotReel* found = set.getReelById(reel.Id)) return *found;
    log().e("The game mode {0} has no reel {1}", {mathConfig().CurrentContextId(), reel.Id});
    return reel;
}

// The list is read by the reel's index, locked reels included: with stops 5 and 9, the reel of
// index 2 finds none and is drawn.
int EvaluationController::forcedStop(const SlotReel& reel, const std::vector<int>& stops) {
    const auto index = static_cast<std::size_t>(reel.Index);
    if (index < stops.size()) return stops[index];
    log().e("The forced stops have none for reel {0}, so it is drawn", {reel.Id});
    return determineReelStop(reel);
}

std::optional<std::vector<int>> EvaluationController::takeGaffingStops() {
    if (_gaffingStops.empty()) return std::nullopt;
    std::vector<int> stops = std::move(_gaffingStops.front());
    _gaffingStops.erase(_gaffingStops.begin());
    return stops;
}

void EvaluationController::setGaffingStops(std::vector<std::vector<int>> stops) {
    _gaffingStops = std::move(stops);
    const std::size_t reels = mathConfig().context().Reels->Reels.size();
    // Only the first list is measured, against the reels of the current game mode, and if it is
    // too short the whole queue goes. A later short list is caught reel by reel in forcedStop.
    // Surplus stops do no harm.
    if (!_gaffingStops.empty() && _gaffingStops.front().size() < reels) {
        log().e("{0} forced stops don't reach for {1} reels", {_gaffingStops.front().size(), reels});
        _gaffingStops.clear();
    }
}

void EvaluationController::setGaffingStops(std::string_view name) {
    // An unknown name leaves the queue as it was; a known one replaces it with a single spin.
    if (const Preset* preset = mathConfig().context().getGaffingData(name)) {
        setGaffingStops({preset->StopIndexes});
    }
}

void EvaluationController::activateScriptedSession(WinType winType) {
    const std::vector<Preset>& presets = mathConfig().context().Presets;
    const bool isUsable = std::ranges::any_of(presets, [](const Preset& preset) {
        return preset.Type != WinType::ignore && preset.Type != WinType::scripted_win;
    });
    if (!isUsable) return;
    if (winType == WinType::mini_game || winType == WinType::free_game) {
        // One feature stands in for the other.
        if (!has(presets, winType)) winType = winType == WinType::mini_game ? WinType::free_game : WinType::mini_game;
    } else {
        while (winType >= WinType::ignore && !has(presets, winType)) winType = instead(presets, winType);
    }
    if (winType == WinType::ignore || winType == WinType::scripted_win) return;
    if (Script session = pick(presets, winType)) _scriptedSession = session;
}

void EvaluationController::activateScriptedWin() {
    if (Script win = pick(mathConfig().context().Presets, WinType::scripted_win)) _scriptedWin = win;
}

void EvaluationController::lockReel(const ReelEvaluationData& reelData) {
    // The first lock holds; locking again changes neither stop nor symbols.
    if (LockedReelsData.contains(reelData.Reel().Index)) return;
    // A record of its own with a copy of the strip, because the spin's record may be restarted for
    // a later spin. It shows no rows until its stop is set.
    auto locked = std::make_shared<ReelEvaluationData>(reelData.Reel(), reelData.Strip());
    locked->IsLocked = true;
    locked->setTargetStop(reelData.TargetStop());
    LockedReelsData[reelData.Reel().Index] = std::move(locked);
}

}  // namespace Kelvra::Pyxa::Slots
