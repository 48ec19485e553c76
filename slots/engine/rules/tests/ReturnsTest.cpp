/*
 * Compares the measured return of a toy machine with what can be worked out by hand. The machine
 * has one reel on which an A pays, and a part whose kind decides what else that A does. The part
 * may change the reels or hold one before they stop, and settles its prizes and the next hold once
 * the win on the line is known. The machine's file is a shared static, so each test sets it before
 * it measures.
 */
#include <gtest/gtest.h>

#include "slots/engine/rules/Returns.h"
#include "slots/engine/rules/tests/ToyMachine.h"

namespace pyxa {
namespace {

// What an A in sight does beside its pay.
struct Extra {
    std::string_view Name = "Extra";
    enum { Nothing, Draws, IsCollected, IsForgotten, IsHeld, ChangesReels } Kind = Nothing;
    Part* make(Rules& rules) const;
};

class ExtraRule : public Part {
public:
    ExtraRule(Rules& rules, const Extra& options) : Part(rules, options.Name), _kind(options.Kind) {}

    void join(Order& order) override {
        order.at<&ExtraRule::begin>(Step::Begin, *this);
        order.at<&ExtraRule::hold>(Step::Strips, *this);
        order.at<&ExtraRule::win>(Step::Features, *this);
    }
    void kept(engine::Members& m) override {
        // The forgotten kind still counts and pays, but its counter doesn't show in what is kept.
        if (_kind != Extra::IsForgotten) m("Collected", _collected);
    }
    bool locksBet() const override { return _isHeld; }

private:
    void begin(Spin&) {
        if (_kind == Extra::ChangesReels && _rules.draw(_coin) == 1) _rules.playOn(*_rules.Tables.reels("good"));
    }
    void hold(Spin& spin) {
        if (_isHeld) _rules.hold(spin, 0, 0);
    }
    void win(Spin& spin) {
        // The hold is cleared before the early return, so it lasts one game at most. A held game
        // shows the A again and must not renew the hold, or the reel would never turn again.
        const bool isSeen = spin.lineWin() > 0, wasHeld = std::exchange(_isHeld, false);
        if (!isSeen) return;
        if (_kind == Extra::Draws && _rules.draw(_coin) == 1) spin.pay(Name, 0.4);
        const bool isCollected = _kind == Extra::IsCollected || _kind == Extra::IsForgotten;
        if (isCollected && ++_collected % 4 == 0) spin.pay(Name, 0.4);
        _isHeld = _kind == Extra::IsHeld && !wasHeld;
    }

    const decltype(Extra::Kind) _kind;
    const WeightList _coin{{1, 1}};
    int _collected = 0;
    bool _isHeld = false;
};

Part* Extra::make(Rules& rules) const {
    return new ExtraRule(rules, *this);
}

// An A comes once in four games and pays a fifth of the bet.
ToyMachine::File machineWith(decltype(Extra::Kind) kind) {
    return [kind](ToyMachine& m) {
        m.symbols("A B");
        m.rows(1);
        m.reels("0 | A:1 B:3");
        m.reels("good", "0 | A:1 B:0");
        m.lines(1, "A 0.2 all A");
        m.add(Extra{.Kind = kind});
    };
}

TEST(Returns, AreCountedAndOnlyChanceIsPlayed) {
    // An A alone returns 0.25 * 0.2 = 0.05. With holding, one held game follows four free ones on
    // average: 0.8 * 0.05 + 0.2 * 0.2 = 0.08. With the good reels in every second game it is (0.05
    // + 0.2) / 2 = 0.125. A precision of 0 stands where no coin or counter has a say.
    const struct {
        decltype(Extra::Kind) kind;
        double toPlayer;
        double precision;
    } cases[] = {
        {Extra::Nothing, 0.05, 0},
        {Extra::Draws, 0.1, 0.001},          // a prize in every second case
        {Extra::IsCollected, 0.075, 0.001},  // a prize for each fourth one
        {Extra::IsHeld, 0.08, 0},            // for one more game
        {Extra::ChangesReels, 0.125, 0.001},
    };
    std::set<std::uint64_t> checksums;
    for (const auto& [kind, toPlayer, precision] : cases) {
        ToyMachine::file = machineWith(kind);
        const Return measured = measureReturn({toyEntry}, 2);
        EXPECT_NEAR(measured.ToPlayer, toPlayer, precision + 1e-6) << kind;
        EXPECT_LE(measured.Precision, precision) << kind;
        // The number of threads may only divide the work, so the results have to be equal and not
        // just near.
        EXPECT_EQ(measureReturn({toyEntry}, 3).ToPlayer, measured.ToPlayer) << kind;
        const std::uint64_t checksum = checksumOfPlay({toyEntry}, 2);
        EXPECT_EQ(checksumOfPlay({toyEntry}, 3), checksum) << kind;
        EXPECT_TRUE(checksums.insert(checksum).second) << kind << " can't be told by its play";
    }
}

// Whoever comes back begins anew to collect, but few games are played right after that.
TEST(Returns, CountWhatAMachineRemembersThoughPlayersDoNotFindItAgain) {
    ToyMachine::file = machineWith(Extra::IsForgotten);
    EXPECT_NEAR(measureReturn({toyEntry}, 2).ToPlayer, 0.075, 0.001);
}

}  // namespace
}  // namespace pyxa
