#pragma once
#include <map>

#include "slots/engine/parts/FreeSpins.h"
#include "slots/engine/rules/FixedDraw.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {

struct FreeSpinsPlayed : Decision {
    int Won = 0;             // by this spin
    int Left = 0;            // after it
    double Times = 1;        // its wins are paid
    bool IsRaised = false;   // they are, by wins in a row before it
    std::int64_t Late = 0;   // coins that the symbols pay which have won them, if others were played first
    std::string_view Music;  // of those that it has won, if another part has chosen it

    void members(engine::Members& m) override { m("Won", Won)("Left", Left)("Times", Times)("Late", Late); }
};

class FreeSpinsRule : public Deciding<FreeSpinsPlayed> {
public:
    FreeSpinsRule(Rules& rules, const FreeSpins& options);

    const FreeSpins Options;
    Trigger When;
    int leftAfterThis() const { return _left - 1; }  // of those that are played, unless it wins more
    void endAfterThis() { _left = 1; }
    void giveUp(Spin& spin, bool areTold = true);          // all that are left, after they have been counted
    int wonOn(const Combo& line, const Spin& spin) const;  // if each line wins its own
    bool areWonBySymbols(const Spin& spin) const { return !countsIn(spin).empty(); }

    void prepare() override;
    bool opensItself() const override { return !When.symbols().empty() || Options.Chance > 0; }
    void join(Order& order) override;
    void award(Spin&, int count) override { _awarded += count; }
    void award(Spin& spin, int count, std::string_view music) {
        award(spin, count);
        decide(spin).Music = music;
    }
    std::vector<std::string> cheats() const override;
    void force(std::string_view text) override;
    std::string_view bonusGame() const override { return Options.Reported; }

private:
    using Counts = std::map<int, int>;  // by the number of symbols; by 0 for any
    Counts readCounts(std::string_view text) const;
    const Counts& countsIn(const Spin& spin) const { return spin.Modes.back().Part == Number ? _more : _counts; }
    int triggered(const Spin& spin) const;
    static int spinsFor(int symbols, const Counts& counts);

    bool isDrawn(const Spin& spin);
    int draw(int spins) {
        return spins > 0 && _drawn.Weights.size() > 0 ? static_cast<int>(_rules.draw(_drawn)) : spins;
    }
    void begin(Spin& spin);
    void multiply(Spin& spin);
    void payLate(Spin& spin);
    void count(Spin& spin);
    void close(Spin& spin);

    const Counts _counts, _more;
    FixedDraw<std::string_view> _reelNames;
    const WeightedValues<double> _drawn;
    Prizes _timesDrawn;
    const WeightedValues<double> _timesRising;
    const Counts _timesFor;
    std::vector<const SlotReelsSet*> _reels;
    std::size_t _drawnReels = 0;
    std::size_t _mode = 0;
    int _left = 0;
    bool _isOpen = false;  // its mode
    int _played = 0;
    int _raised = 0;  // the times, so often
    int _awarded = 0;
    std::vector<std::pair<std::string_view, double>> _owed;  // wins, in bets, that the next of them pays
    int _timesWon = 1;                                       // by the symbols that began them
    std::optional<bool> _fixed;                              // by testers: whether they are won by chance
};

}  // namespace pyxa
