#pragma once
#include <cstdint>

#include "engine/base/Members.h"
#include "slots/engine/evaluation/ReelEvaluationData.h"
#include "slots/engine/math/SlotLine.h"

namespace Kelvra::Pyxa::Slots {

// Whether a spin belongs to the base game or to a bonus game such as free spins.
PYXA_ENUM(GameEvaluationState, std::int32_t, BASE_GAME, BONUS_GAME);
using ComboType = GameEvaluationState;

// One win of a spin. Wins of features lie on no line. The name is that of a rule or symbol of the machine, or a
// literal.
struct Combo {
    std::string_view RuleName;
    double Factor = 0;  // in multiples of the wager
    ComboType Type = ComboType::BASE_GAME;
    const SlotLine* Line = nullptr;
    std::uint64_t Hits = 0;  // bit i: cell i of the line belongs to the win
    int RuleSetId = -1;

    bool hits(Cell cell) const;
};

// The stops of one scripted spin, one a reel.
struct ScriptedSlotSessionGame {
    std::vector<int> Stops;
};

// The lists in the result of a spin. When a new result is assigned to a used one, they keep their memory, and the reels
// their records until those of the next spin take their places: a long simulation allocates nothing.
class ResultLists {
protected:
    ResultLists() = default;
    ResultLists& operator=(const ResultLists&) {
        _combos.clear();
        _reelsCombosCount = 0;
        _progressiveJackpots.clear();
        _progressiveJackpotContributions.clear();
        return *this;
    }

    std::vector<std::shared_ptr<ReelEvaluationData>> _reelsData;
    std::vector<Combo> _combos;
    std::size_t _reelsCombosCount = 0;
    std::vector<std::string> _progressiveJackpots;
    engine::OrderedMap<std::string, std::int64_t> _progressiveJackpotContributions;
};

// The complete result of one spin, free spin or respin, decided before a reel moves. Machines add fields of their own
// and name them in `members`.
class SlotEvaluationData : ResultLists {
public:
    SlotEvaluationData() = default;
    SlotEvaluationData& operator=(const SlotEvaluationData& fresh) = default;  // makes this one new, too
    virtual ~SlotEvaluationData() = default;
    virtual void members(engine::Members&) {}

    std::int64_t Wager = 1;  // every factor is paid against it
    double TotalFactor = 0;
    bool HasNext = false;            // another spin of the same game follows
    bool IsForced = false;           // by testers or a script: the stops were not drawn
    int ContextId = 0;               // the game mode it was played in
    std::string_view BonusGameName;  // a literal: of the bonus game that it starts, if any
    std::shared_ptr<const ScriptedSlotSessionGame> ScriptedSessionGame;  // that decided the stops

    // In coins.
    virtual std::int64_t TotalWin() const;

    // From left to right. A locked reel is one record in the results of several spins.
    using Reels = std::vector<std::shared_ptr<ReelEvaluationData>>;
    using LockedReels = engine::OrderedMap<int, std::shared_ptr<ReelEvaluationData>>;  // by the reel's index
    const Reels& ReelsData() const { return _reelsData; }
    void initializeReelsData(const std::vector<SlotReel>& reels, const LockedReels& lockedReelsData);
    std::vector<Symbol> getAllVisibleSymbols() const;
    std::vector<int> getAllVisibleIndexes() const;
    std::size_t countVisible(Symbol symbol, std::size_t reels) const;   // on so many reels from the left
    std::size_t countInWin(Symbol symbol, const Combo& combo) const;  // on the cells that make up the win

    // Three of the symbol win a feature: the reel turns longer if both reels before it show one, or each reel does
    // that may complete them.
    void anticipate(std::size_t reel, Symbol symbol);
    void anticipateThird(Symbol symbol);

    // Wins on lines come before wins of features.
    std::span<Combo> AllCombos() { return _combos; }
    std::span<Combo> ReelsCombos() { return AllCombos().first(_reelsCombosCount); }
    std::span<Combo> FeaturesCombos() { return AllCombos().subspan(_reelsCombosCount); }
    Combo& addReelsCombo(const SlotLine& line);  // to be filled in
    void addFeatureCombo(const Combo& combo) { _combos.push_back(combo); }
    Combo* getCombo(std::string_view ruleName);  // the first one, or none
    Combo* getCombo(int ruleSetId);
    bool hasRule(std::string_view ruleName) { return getCombo(ruleName) != nullptr; }
    bool hasRules(int ruleSetId) { return getCombo(ruleSetId) != nullptr; }

    // Progressive jackpots won, and the coins that they pay on top of the factors.
    const std::vector<std::string>& ProgressiveJackpots() const { return _progressiveJackpots; }
    void addProgressiveJackpot(std::string_view jackpotName);
    void addProgressiveJackpotContribution(std::string_view jackpotName, std::int64_t contribution);

    double getReelsCombosTotalFactor() const;
    double getFeaturesCombosTotalFactor() const;
    std::int64_t getReelsCombosTotalWin() const;  // in coins
    std::int64_t getFeaturesCombosTotalWin() const;
    void finalizeTotalFactor() { TotalFactor += getReelsCombosTotalFactor() + getFeaturesCombosTotalFactor(); }
};

}  // namespace Kelvra::Pyxa::Slots
