/*
 * Sets up a five-reel machine and the part that draws its tall wild. The reel sets of the free
 * spins fill one reel with Z; the rule looks at a spin's symbols and tells which reel that is, and
 * the show turns the answer into unfolding, leaping or hiding. Reel sets and rule are linked by
 * the symbols alone, so the Z of the strips and the Z given to the part must agree. The show
 * remembers the reel of the spin before and compares it with the new one to choose its move.
 */
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/During.h"

namespace pyxa {
namespace {

// One tall wild covers the reel that is all wild, and leaps to the next one before each free spin.
struct LeapingWild {
    std::string_view Name = "LeapingWild";
    // The machine has to name this symbol. The views own no text, so what they point to must
    // outlive them, as literals do.
    std::string_view Wild;
    std::string_view In = "FreeSpins";  // see During

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// 25 lines over five reels. Any spin may win five free spins, in which a whole reel is wild: first the last one, then
// the one before it. The first free spin is paid once, the fifth five times.
MACHINE(Machine113, "Leapfrog Lily Pond") {
    look({.Main = "#0c4436",
          .Accent = "#d8ff7a",
          .Buttons = "#e8508a",
          .InfoButton = "#1c86c8",
          .BackgroundMain = "#fff4b0",
          .FreeGameMain = "#b08aff",
          .Symbols = "* ink=#0a2a2c",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music_night"});
    symbols("Z B C D E A K Q J T N");
    reels(R"(
         10 | Z Q A B T K D N E T Z K A C K T E J Z B Q D N T E A Z N K C N A D N J
         19 | Z N E J T Z K N D Q J T E K B J D T N Z Q J C T A B N Q J C T N Q J A
          6 | Z J E Q T J Z T A D N Q E C N K Q Z J N D A E T B K D Q C A N B E J K
          7 | Z E T N C J K Z A N E Q J C B T C K N D Q Z J C B Q E T Q D N Q C J A
         16 | Z E C Q N B T N D J B N K E Q N Z T D K T Z Q J C Q N D A C J Q C T A
    )");
    // With Z alone on the fifth line that reel can show nothing else, and the rule below answers
    // index 4. The sets that follow move the Z one reel to the left each time.
    reels("wild5", R"(
          0 | = 1
          0 | = 2
          0 | = 3
          0 | = 4
          0 | Z
    )");
    reels("wild4", R"(
          0 | = 1
          0 | = 2
          0 | = 3
          0 | Z
          0 | = 5
    )");
    reels("wild3", R"(
          0 | = 1
          0 | = 2
          0 | Z
          0 | = 4
          0 | = 5
    )");
    reels("wild2", R"(
          0 | = 1
          0 | Z
          0 | = 3
          0 | = 4
          0 | = 5
    )");
    reels("wild1", R"(
          0 | Z
          0 | = 2
          0 | = 3
          0 | = 4
          0 | = 5
    )");
    lines(25, R"(
        run with Z  5    4    3
        Z           8    2    0.6
        B           4    1    0.4
        C           4    1    0.4
        D           3    0.8  0.32
        E           3    0.8  0.32
        A           2    0.6  0.2
        K           2    0.6  0.2
        Q           1.6  0.4  0.2
        J           1.6  0.4  0.2
        T           1.2  0.4  0.12
        N           1.2  0.4  0.12
    )");
    // Count, Reels and TimesRising run side by side, five entries for five spins. The second spin
    // takes wild4 and pays 2 times, so three B on a line give 0.4 × 2 = 0.8. Whoever changes one
    // list has to change the others.
    add(FreeSpins{.Chance = 0.0146,
                  .Count = "5",
                  .More = "none",
                  .Reels = "wild5 wild4 wild3 wild2 wild1",
                  .AreInTurn = true,
                  .TimesRising = "1 2 3 4 5"});
    add(LeapingWild{.Wild = "Z"});
    add(Greeting{.Symbols = "Z"});
    tell("Z",
         "Stands for any symbol on a line. Any spin may win 5 free spins, in which it covers a whole reel and leaps on "
         "before each spin. The second of them pays all wins twice, the fifth 5 times.");
    returns(0.9324, 0x9daa763effb097d0);
}

namespace pyxa {
namespace {

class LeapingWildRule : public Part {
public:
    LeapingWildRule(Rules& rules, const LeapingWild& options)
        : Part(rules, options.Name), Wild(rules.Tables.symbol(options.Wild)), _in(rules, options.In) {}

    const Symbol Wild;
    // The reel that is wild in this spin, if one is.
    std::optional<int> reel(const Spin& spin) const {
        const auto isWild = [this](const SpunReel& reel) {
            return std::ranges::all_of(reel.symbols(), [this](Symbol shown) { return shown->is(Wild); });
        };
        // Takes the leftmost reel that shows the wild from top to bottom.
        const auto found = std::ranges::find_if(spin.Reels, isWild);
        // Outside the phase named by In, a reel full of wilds gets no tall one.
        if (!_in(spin) || found == spin.Reels.end()) return {};
        return static_cast<int>(found - spin.Reels.begin());
    }

    void join(Order&) override { _in.connect(); }

private:
    During _in;
};

// It unfolds before the first free spin and leaps while the reels of the others begin to turn. It wins with the lines
// that reach it.
class LeapingWildShow : public Show {
public:
    // The fields are built in the order of their declaration: above(0) needs the game held by the
    // base class, and the wild hangs on _place, which must exist by then. Reel 0 is a mere
    // starting place, as begin() sets the real one before it switches the wild on.
    LeapingWildShow(SlotGameController& game, LeapingWildRule& rule)
        : Show(game, rule),
          _rule(rule),
          _place(Skin::addObject(game.object(), "LeapingWild", above(0), {})),
          _wild(
              addExpandedWild(*_place, *game.BaseReels, 0, SymbolLook(*rule.Wild, game.Look.Symbols), game.Look.Main)) {
        game.WinController->onPlayWinLineBefore.add<&LeapingWildShow::showWin>(*this);
        game.WinController->onReset.add<&LeapingWildShow::reset>(*this);
    }

    Routine begin(const Spin& spin) override {
        // Stores the new reel and keeps the old one to compare. First free spin: none before, 4
        // now, so it unfolds. Second: 4 before, 3 now, so it leaps. With none now, it is hidden.
        const std::optional<int> before = std::exchange(_reel, _rule.reel(spin));
        if (!_reel) {
            breakOff();
        } else if (before) {
            game().play("nudge_wild_landing");
            // Nothing waits for the leap, so begin() ends at once and the leap runs on beside the
            // reels.
            leap();
        } else {
            const Vec2 at = above(*_reel);
            _place->place.position = {at.x, at.y, 0};
            _wild->object().setActive(true);  // its animation begins with the unfolding
            game().play("expanding_wild");
            co_await seconds(1);
        }
    }

    void rest(const Spin& spin) override {
        // Between free spins the wild stays, and _reel with it. Clearing them here would make the
        // next spin unfold the wild again instead of letting it leap.
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        _reel.reset();
        _wild->object().setActive(false);
    }

private:
    Vec2 above(int reel) const {
        return rectIn(game().object(), *game().BaseReels->getReelByIndex(reel).View->symbolsContainer).center();
    }

    void leap() {
        // Needs a value in _reel, which begin() has checked. The three steps follow one another
        // and take 0.2 + 0.5 + 0.3 = 1 second.
        const Vec2 to = above(*_reel);
        Tweens& tweens = World::current().tweens();
        TweenSequence leap = tweens.sequence();
        leap.append(tweens.scale(*_place, {1.1F, 1.1F, 1}, 0.2F).ease(Ease::OutBack));
        leap.append(tweens.move(*_place, {to.x, to.y, 0}, 0.5F));
        leap.append(tweens.scale(*_place, {1, 1, 1}, 0.3F).ease(Ease::OutBounce));
        leap.with(*_place);
    }

    void showWin(const WinData& win) {
        // A win whose line misses the covered reel darkens the wild instead of playing it.
        if (_reel) win.hitsReel(*_reel) ? _wild->play() : _wild->darken();
    }
    void reset() {
        if (_reel) _wild->reset();
    }

    const LeapingWildRule& _rule;
    const Ref<SceneObject> _place;
    const Ref<OverlayingSymbolAnimator> _wild;
    // Counted from 0, and empty while no reel is covered, which is what the win handlers test.
    std::optional<int> _reel;  // that it covers
};

// Stands below both classes because it needs them complete.
Part* LeapingWild::make(Rules& rules) const {
    return new Shown<LeapingWildRule, LeapingWildShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
