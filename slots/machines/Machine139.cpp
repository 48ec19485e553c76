/*
 * Declares a game based on Machine120 and adds a mouse that is pure show. Adding Clockmouse to the
 * machine leads through make to a ClockmouseRule, which puts a ClockmouseShow on the game. The
 * show runs an endless routine that lights one place of the mouse after another. Game events stop
 * or restart that routine through a single handle, so at most one is at work.
 */
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// The mouse turns up here and there on the tower. It hides while a reel is awaited, and comes out for a win.
struct Clockmouse {
    std::string_view Name = "Clockmouse";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// The game of Machine120 in a church tower.
MACHINE(Machine139, "Clockmouse Chimes") {
    look({.Main = "#7a4a1a",
          .Accent = "#fff2c8",
          .Buttons = "#2a72b0",
          .InfoButton = "#b8383a",
          .BackgroundMain = "#bfe8ff",
          .FreeGameMain = "#ffb48a",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#30180a; COIN1 name=1; COIN2 name=2; COIN3 name=3; COIN5 name=5",
          .Music = "machine_music_clockwork",
          .FreeGameMusic = "free_spins_music",
          .FeaturesTurnQuietly = true});
    LIKE(Machine120);
    // With auto this is a copy of the part that LIKE brought in, so the new keys take effect only
    // once it is added again.
    auto jackpots = added<Jackpots>();
    jackpots.Keys = "machine139-jackpot-*";
    add(jackpots);
    add(Clockmouse{});
    add(Tips{.Says = "FOUR KEYS IN FULL VIEW WIN 7 FREE SPINS"});
    tell("KEY",
         "Four or more of them in full view win 7 free spins. They also wind up the first bell of the jackpots: the "
         "more keys, the higher it hangs.");
    tell("COIN1 COIN2 COIN3 COIN5",
         "Land in free spins, and may bring more of them. Every five points wind up the next bell. When the free spins "
         "are over, you win the jackpot of the last one.");
    returns(0.8750, 0xbad9e3b4d753ff1a);
}

namespace pyxa {
namespace {

class ClockmouseRule : public Part {
public:
    using Part::Part;

    // The mouse has no influence on the result of a spin.
    void join(Order&) override {}
    void show(SlotGameController& game) override;
};

class ClockmouseShow : public Show {
public:
    ClockmouseShow(SlotGameController& game, const ClockmouseRule& rule) : Show(game, rule) {
        // The show registers itself here, so hide runs whenever a base reel starts to be awaited.
        game.BaseReels->onAnticipationStart.add<&ClockmouseShow::hide>(*this);
    }

    void arrive() override { comeOut(); }
    Routine begin(const Spin&) override {
        // A mouse that is already out keeps its place. This brings back one that hid in the last
        // spin when no line win followed.
        if (!_running.isRunning()) comeOut();
        co_return;
    }
    Routine settle(const Spin& spin) override {
        if (spin.lineWin() > 0) comeOut();
        co_return;
    }

private:
    void hide(SlotReelController&) {
        // Stopping comes first, or the routine would light the next place while a reel is still
        // awaited.
        _running.stop();
        game().Lights->only("mouse", 0);
    }
    void comeOut() {
        // Without this stop, the old routine and the new one would both switch the same lights.
        _running.stop();
        _running = start(run());
    }
    // Always at another place than the last time.
    Routine run() {
        constexpr int places = 3;
        while (true) {
            // The result lies between 1 and 3, as 0 means that no mouse is shown. The place is a
            // member, so it outlasts a restart of the routine.
            _place = (_place + _random.between(0, places - 1)) % places + 1;
            game().Lights->only("mouse", _place);
            co_await seconds(_random.between(5, 9));
            game().Lights->only("mouse", 0);
            co_await seconds(1);
        }
    }

    RoutineHandle _running;
    Random _random;
    int _place = 0;
};

// Defined down here because ClockmouseShow has to be complete first, and its constructor in turn
// needs the rule.
void ClockmouseRule::show(SlotGameController& game) {
    game.addShow<ClockmouseShow>(*this);
}

Part* Clockmouse::make(Rules& rules) const {
    return new ClockmouseRule(rules, std::string(Name));
}

}  // namespace
}  // namespace pyxa
