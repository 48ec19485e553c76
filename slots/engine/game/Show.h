#pragma once
#include "slots/engine/game/MachineLamps.h"
#include "slots/engine/game/MachineMusic.h"
#include "slots/engine/game/ReelLanding.h"
#include "slots/engine/game/WinPopUp.h"

namespace pyxa {

// The show of one part of a machine. It plays what the part's rule has decided, and decides nothing itself. The game
// gives it its turns in each spin, after the shows of the parts that stand before it in the machine's file:
//
//     begin      before the reels turn
//     land       a reel has stopped
//     settle     all reels rest, and nothing is paid yet
//     collect    the wins on lines have been shown; a press cuts short what is shown here
//     play       the great scenes: wheels, boards
//     leave, enter   its mode is over, or the next spin is the first one in it
//     rest       after all shows: what the machine keeps looks as the spin has left it
//
// A show that breaks off is never resumed. Its music ends then, and its widgets and pop-ups go by themselves;
// `breakOff` clears away whatever else it leaves on the screen.
class Show : public Component {
public:
    Show(SlotGameController& game, const Part& part) : Part(part.Number), _game(game) {}

    const std::size_t Part;  // whose decisions it plays

    virtual void arrive() {}                  // the player has come
    virtual void refresh() {}                 // between games, also when the player has changed the bet
    virtual void report(ISlotGameResult&) {}  // adds what the account must know of the game that is decided
    // Where the reel stops at first, if it isn't where the spin has it.
    virtual std::optional<int> landsAt(const Spin&, std::size_t) const { return {}; }
    virtual Routine begin(const Spin&) { co_return; }
    virtual bool holdsBack(const Spin&, std::size_t) const { return false; }  // the reel, so that players hope
    virtual bool covers(const Spin&, std::size_t) const { return false; }  // the reel, so nobody hears what has landed
    virtual bool hides(std::size_t) const { return false; }  // the reel while it turns, so nobody hears it stop
    virtual void land(const Spin&, SlotReelController&) {}
    virtual Routine settle(const Spin&) { co_return; }
    virtual std::int64_t countsLater(const Spin&) const { return 0; }  // of the wins on lines, by itself
    virtual Routine collect(const Spin&) { co_return; }
    virtual Routine tellHidden(const Spin&, const Combo&) { co_return; }  // another show has come to this hidden win
    virtual Routine play(const Spin&) { co_return; }
    virtual Routine leave(const Spin&) { co_return; }
    virtual Routine enter(const Spin&) { co_return; }
    virtual void rest(const Spin&) {}
    virtual void breakOff() {}

protected:
    SlotGameController& game() const { return _game; }

private:
    SlotGameController& _game;
};

// A rule together with the show that plays its decisions.
template <class Rule, class Show>
class Shown : public Rule {
public:
    using Rule::Rule;
    void show(SlotGameController& game) override { game.template addShow<Show>(*this); }
};

}  // namespace pyxa
