/*
 * Declares a whole three-reel machine as a list of settings and adds a part of its own that
 * colours the reels during free spins. MACHINE adds CarouselLights, whose make() joins a rule,
 * which only carries the colours, to a show, which does the work. The show starts an endless
 * routine in the first free spin, keeps it going while another spin follows and then stops it and
 * clears the reels.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// In free spins the reels shine in colours that go round with the carousel.
struct CarouselLights {
    std::string_view Name = "CarouselLights";
    std::string_view Colors;  // of their grounds

    // Defined at the end, where the rule and the show that it combines are complete.
    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// 27 ways over three reels. A wild W on the middle reel pays up to fifty times; S, wild, S on one way wins free spins,
// in which there are more wilds and none of them pays once.
MACHINE(Machine101, "Wildberry Carousel") {
    look({.Main = "#1c1a5a",
          .Accent = "#ffe070",
          .Buttons = "#d8205c",
          .InfoButton = "#3c9a54",
          .BackgroundMain = "#a878dc",
          .FreeGameMain = "#ff7aa8",
          .Symbols = "* ink=#20103c; B strawberry; C raspberry; D blackberry; E blueberry; F gooseberry; "
                     "W2 wildx name=2X; W3 wildx name=3X; W4 wildx name=4X; W5 wildx name=5X; W10 wildx name=10X; "
                     "W20 wildx name=20X; W25 wildx name=25X; W50 wildx name=50X",
          .Music = "machine_music_carnival",
          .Tunes = ">10 >30 >100"});
    symbols("W=1* W2=2* W3=3* W4=4* W5=5* W10=10* W20=20* W25=25* W50=50* B C D E F S");
    group("WILDS", "W W2 W3 W4 W5 W10 W20 W25 W50");
    reels(R"(
         34 | E D F S F D B D F S F D B E B D F S E D C E D F D S F F D F C F B F S B F C F D C E F B F D F
         23 | F D F W F C F F B F C F B C F C F B F E D F B W D F B D F B F C B F E F D F B F D F B F D F B
         28 | E S D E D F E S E D E B E E D E S E F C E D B E S E D E S C B E C B E S E E C E S C E E B E E
    )");
    // The middle strip holds six W here against two in the base game. The outer ones have fewer S,
    // 4 instead of 5 on the first and 5 instead of 7 on the last.
    reels("free", R"(
          0 | E D F S F D B D F S F D B E B D F C E D C E D F D S F F D F C F B F S B F C F D C E F B F D F
          0 | F D F W F C F F B W C F B C W C F B F E D F B W D F B D F B F C B F E W D F B F D F B W D F B
          0 | E S D E D F E S E D E B E E D E C E F C E D B E C E D E S C B E C B E S E E C E S C E E B E E
    )");
    lines(27, R"(
        B  2    all  WILDS B
        C  1    all  WILDS C
        D  0.6  all  WILDS D
        E  0.4  all  WILDS E
        F  0.2  all  WILDS F
    )");
    // B, W10, B pays 2 × 10 = 20, and F, W50, F pays 0.2 × 50 = 10.
    symbolsMultiply();
    // The weights add up to 100, so they read as percentages: 63 of 100 wilds stay a plain W and
    // pay once.
    add(DrawnSymbols{.Places = "W",
                     .Draws = "W:63 W2:10 W3:6 W4:6 W5:5 W10:4 W20:3 W25:2 W50:1",
                     .In = "base",
                     .SeenWhen = DrawnSymbols::Seen::Winning});
    // These add up to 100 as well, but W itself is missing, so a wild in free spins at least
    // doubles the win.
    add(DrawnSymbols{.Name = "FreeWilds",
                     .Places = "W",
                     .Draws = "W2:50 W3:25 W4:10 W5:5 W10:4 W20:3 W25:2 W50:1",
                     .In = "FreeSpins",
                     .SeenWhen = DrawnSymbols::Seen::Winning});
    // The middle strips have no S and the outer ones no W, so S, wild, S is the only way to meet
    // this rule.
    add(FreeSpins{.When = "all WILDS S on lines", .Count = "8", .Reels = "free"});
    add(CarouselLights{.Colors = "url(#rose) url(#mint) url(#honey)"});
    presets("Mega win: 13 22 43 scripted_win");
    add(Tips{.Says = "TWO CAROUSELS WITH A WILD BETWEEN WIN FREE SPINS"});
    tell("W", "Stands for any fruit and multiplies the win by up to 50.");
    tell("S", "One on the first and one on the last reel, with a wild between them, win 8 free spins.");
    returns(0.9307, 0x1e1795aa351f8145);
}

namespace pyxa {
namespace {

// Takes no part in the play, as its join() is empty; it hands the colours to the show.
class CarouselLightsRule : public Part {
public:
    CarouselLightsRule(Rules& rules, const CarouselLights& options)
        : Part(rules, options.Name), Colors(options.Colors) {}

    // A view and not a copy, so the text has to outlive this part, as the literal given in MACHINE
    // does.
    const std::string_view Colors;

    void join(Order&) override {}
};

class CarouselLightsShow : public Show {
public:
    CarouselLightsShow(SlotGameController& game, const CarouselLightsRule& rule) : Show(game, rule) {
        // Each colour gets a full set of grounds, one picture for each reel. turn() needs at least
        // one colour, since it reads the first set and divides by their number.
        for (std::string_view color : split(rule.Colors)) _grounds.push_back(drawGrounds(game, std::string(color)));
    }

    Routine begin(const Spin& spin) override {
        // Runs at every spin. Without the check for a running routine, each free spin would start
        // the colours from the beginning.
        if (!spin.isBaseGame() && !_turning.isRunning()) _turning = start(turn());
        co_return;
    }
    void rest(const Spin& spin) override {
        // While more spins follow, the colours go on turning between them.
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        // The routine has to end too, or its next step would lay the colours again.
        _turning.stop();
        game().BaseReels->layGrounds({});
    }

private:
    // Until the free spins are over.
    Routine turn() {
        for (std::size_t step = 0;; step++) {
            std::vector<PicturePtr> laid;
            // With three colours, the reels get 0 1 2 at step 0, 1 2 0 at step 1 and 2 0 1 at step
            // 2. Step 3 is like step 0, so a round takes 1.5 seconds.
            for (std::size_t reel = 0; reel < _grounds.front().size(); reel++)
                laid.push_back(_grounds[(reel + step) % _grounds.size()][reel]);
            game().BaseReels->layGrounds(laid);
            co_await seconds(0.5);
        }
    }

    std::vector<std::vector<PicturePtr>> _grounds;  // by their colours
    RoutineHandle _turning;
};

Part* CarouselLights::make(Rules& rules) const {
    return new Shown<CarouselLightsRule, CarouselLightsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
