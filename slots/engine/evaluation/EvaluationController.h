#pragma once
#include <algorithm>
#include <optional>

#include "slots/engine/evaluation/SlotEvaluationData.h"
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots {

// Decides every spin of one machine before a reel moves: draws the stops, tries the pay rules and runs the machine's
// features. Whoever plays a machine without knowing which one it is holds this; the machines themselves derive from
// StandardEvaluationController.
class EvaluationController {
public:
    virtual ~EvaluationController() = default;

    virtual StandardMathConfig& mathConfig() = 0;

    // A game is one spin and all that follow it for free: start it, then evaluate while the result has a next one.
    void startEvaluation();
    const std::shared_ptr<SlotEvaluationData>& doEvaluation(std::int64_t wager);

    // The results of the game so far.
    using Results = std::vector<std::shared_ptr<SlotEvaluationData>>;
    const Results& getCurrentEvaluationResults() const { return _currentResults; }

    // Stops that testers force upon the next spins, one list a spin. They replace what was queued before.
    void setGaffingStops(std::vector<std::vector<int>> stops);
    void setGaffingStops(std::string_view name);  // a preset of the current game mode

    // Outcomes that the next spin is scripted to show, picked from the presets of the current game mode.
    void activateScriptedSession(WinType winType);
    void clearScriptedSession() { _scriptedSession = nullptr; }
    void activateScriptedWin();

    // A feature that testers ask the machine for by name.
    virtual void activateCheat(std::string_view) {}

    // Under a simulation nobody makes the player's choices, so the machine makes them.
    void activateSimulationMode() { SimulationMode = true; }
    virtual std::string getSimulationData() { return {}; }  // a line to print after each simulated game

protected:
    // The steps of a spin as every machine plays them.
    void copyReelsToData(SlotEvaluationData& data);
    void evaluationImpl(SlotEvaluationData& data);
    void finalizeEvaluation(SlotEvaluationData& data);
    void determineStops(SlotEvaluationData& data);
    virtual int determineReelStop(const SlotReel& reel) { return getWeightedIndex(reel.Weights); }
    std::optional<std::vector<int>> takeGaffingStops();

    // Free spins and respins: the game goes on as long as somebody retains it.
    void retain() { _retainCount++; }
    void realease() { _retainCount -= _retainCount > 0; }

    // A locked reel keeps its stop and symbols in all spins until it is unlocked.
    void lockReel(const ReelEvaluationData& reelData);
    void unlockReel(const ReelEvaluationData& reelData) { LockedReelsData.erase(reelData.Reel().Index); }
    void unlockAllReels() { LockedReelsData.clear(); }

    int getWeightedIndex(const WeightList& weights) { return std::max(weights.draw(Randomizer), 0); }
    template <class T>
    T getWeightedValue(const WeightedValues<T>& table) {
        const int index = table.Weights.draw(Randomizer);
        return index < 0 ? T{} : table.Values[static_cast<std::size_t>(index)];
    }
    // Testers fix what is drawn by its place in the table; -1 fixes nothing. It is drawn all the same, so that the
    // reels after it stop as they would have.
    template <class T>
    T getWeightedValue(const WeightedValues<T>& table, int fixedIndex) {
        const T drawn = getWeightedValue(table);
        return fixedIndex < 0 ? drawn : table.Values.at(static_cast<std::size_t>(fixedIndex));
    }

    engine::Random Randomizer;
    GameEvaluationState CurrentGameState = GameEvaluationState::BASE_GAME;
    bool SimulationMode = false;
    SlotEvaluationData::LockedReels LockedReelsData;

private:
    friend class FreeSpins;

    virtual std::shared_ptr<SlotEvaluationData> createEvaluationData() = 0;  // of the machine's own kind
    virtual void play(SlotEvaluationData& result, std::int64_t wager) = 0;   // makes it new first
    std::optional<std::vector<int>> takeForcedStops();
    // The reel that decides where the machine has changed its game mode since the reels were copied.
    const SlotReel& namesake(SlotReelsSet& set, const SlotReel& reel);
    int forcedStop(const SlotReel& reel, const std::vector<int>& stops);

    int _retainCount = 0;
    Results _currentResults;
    Results _idleResults;  // that nobody needs any more; their memory serves the spins to come
    std::vector<std::vector<int>> _gaffingStops;
    std::shared_ptr<const ScriptedSlotSessionGame> _scriptedSession;
    std::shared_ptr<const ScriptedSlotSessionGame> _scriptedWin;
};

}  // namespace Kelvra::Pyxa::Slots
