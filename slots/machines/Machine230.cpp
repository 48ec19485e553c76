/*
 * Defines a game of one line with multiplying wilds and a prize drum beside the reels. The drum
 * follows the ordinary wheel rule, which settles the prize, and replaces just the way it is shown.
 * DrumOfPrizes joins the two: the machine adds it like any wheel, and its make pairs the rule with
 * DrumOfPrizesShow. The show keeps the drum's light on after a win until a new game or another
 * bet.
 */
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeDrum.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/WheelRule.h"

namespace pyxa {
namespace {

// A wheel that lies on its side: a drum beside the reels.
struct DrumOfPrizes : Wheel {
    // Only declared here, because the machine below needs the type while the body needs the show
    // that comes after it.
    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of sevens and bars, for which multiplying wilds stand in. The wild of the third reel also turns the wheel,
// which is a reel of prizes.
MACHINE(Machine230, "Harbour Lights Bonanza") {
    look({.Main = "#10244c",
          .Accent = "#ffd45a",
          .Buttons = "#c8343c",
          .InfoButton = "#1c8a8c",
          .Paper = "#eef8ff",
          .BackgroundMain = "#ff9a4a",
          .Symbols = "H1 red7; H2 blue7; WILD2X green-lamp; WILD3X red-lamp; WILD3X_W lighthouse",
          .Music = "machine_music_classic",
          .Tunes = "5 25"});
    symbols("BLANK BAR3 BAR2 BAR1 H1 H2 WILD2X=2 WILD3X=3 WILD3X_W=3");
    group("WILDS", "WILD2X WILD3X WILD3X_W");
    reels(R"(
          5 | BLANK:6 BAR2:15 BLANK:6 H2:30 BLANK:10 WILD2X:15 BLANK:10 BAR1:30 BLANK:6 H1:20 BLANK:6 BAR3:10
              BLANK:4 BAR2:15 BLANK:12 WILD3X:5 BLANK:12 BAR3:10 BLANK:6 H2:30 BLANK:6 H1:20
          1 | BLANK:12 WILD3X:3 BLANK:12 BAR2:20 BLANK:8 H1:10 BLANK:10 H2:15 BLANK:12 WILD2X:8 BLANK:12 BAR1:25
              BLANK:4 BAR3:25 BLANK:4 BAR2:20 BLANK:6 H1:10 BLANK:6 BAR1:25 BLANK:6 H2:16
         15 | BLANK:8 BAR1:25 BLANK:12 WILD2X:5 BLANK:12 BAR3:25 BLANK:8 H2:12 BLANK:8 BAR2:35 BLANK:7 BAR1:25
              BLANK:8 H1:10 BLANK:12 WILD3X_W:3 BLANK:12 H2:12 BLANK:8 H1:10 BLANK:8 BAR3:25
    )");
    // WILDS are in every row, so a wild fits sevens and bars alike. H1, H2 and a wild make ANY_H.
    lines(1, R"(
        WILD   25  all  WILDS
        H1     25  all  WILDS H1
        H2     10  all  WILDS H2
        ANY_H  5   all  WILDS H1 H2
        L1     10  all  WILDS BAR3
        L2     5   all  WILDS BAR2
        L3     2   all  WILDS BAR1
        ANY_L  1   all  WILDS BAR3 BAR2 BAR1
    )");
    // Factors multiply each other: WILD2X, H1, WILD3X_W pays 25 x 2 x 3 = 150, and the most that
    // three wilds can reach is 25 x 27 = 675.
    symbolsMultiply();
    // The weights add up to 144, so 500 comes once in 144 turns, and the mean is 4600 / 144, about
    // 32 bets. The inner braces fill the Wheel it derives from.
    add(DrumOfPrizes{{.When = "any=1 WILD3X_W on line", .Wedges = "50:15 15:30 500:1 10:20 100:5 25:50 250:3 10:20"}});
    // Each triple has a blank, an even stop, on the line and thus pays nothing. None has stop 15
    // on the third reel, the lighthouse, so none calls for the drum either.
    add(NearMisses{.Chance = 0.05, .Stops = R"(
        5 1 2, 5 9 4, 5 17 14, 5 21 16, 5 9 0, 15 1 4, 15 9 2, 15 5 16, 15 7 14, 15 1 2, 5 1 20
        15 9 4, 9 1 12, 21 9 14, 9 9 14, 21 1 12, 5 10 3, 5 2 14, 15 0 16, 4 1 16, 6 9 3, 16 1 14
    )"});
    add(Tips{.Says = "A LIGHTHOUSE ON THE LINE TURNS THE WHEEL"});
    tell("WILD2X WILD3X", "Stand for any symbol on the line and multiply the win. Several multiply each other.");
    tell("WILD3X_W",
         "The same on the last reel. On the line it also turns the wheel beside the reels, which pays up to 500 times "
         "your bet.");
    returns(0.9374, 0x213bcf8bff95a1cf);
}

namespace pyxa {
namespace {

class DrumOfPrizesShow : public Show {
public:
    // The labels keep the order of the wedges, so that a wedge's index is also its place on the
    // drum. The art must have a mark named "drum", which gives the window. The rule is held by
    // reference and has to outlive the show.
    DrumOfPrizesShow(SlotGameController& game, const WheelRule& rule) : Show(game, rule), _rule(rule) {
        std::vector<std::string> prizes;
        for (const Prizes::Prize& prize : rule.Wedges) prizes.push_back(std::string(prize.Text) + "X");
        const Rect window = MachineArt::of(game.Look.Art).mark("drum").value();
        _drum = addPrizeDrum(game.object(), window, prizes);
        // At first the drum shows its best prize: 500 is at index 2.
        const auto greatest = std::ranges::max_element(rule.Wedges, {}, &Prizes::Prize::Factor);
        _drum->show(static_cast<float>(greatest - rule.Wedges.begin()));
        _light = addReelLight(game.object(), "DrumLight", window, game.Look.Accent);
        _light->add<Canvas>(50);
        _shade = addReelShade(_drum->object());
        light(false);
    }

    // It stays lit until the next game, or another bet: nobody should raise it for what the drum has paid.
    void refresh() override {
        if (game().hasNewBet()) light(false);
    }
    Routine begin(const Spin&) override {
        light(false);
        co_return;
    }

    // The prize is settled before this starts, and a spin that didn't turn the wheel leaves at
    // once. The win is counted after the pop-up has told it, and the music begun here is ended on
    // the way out.
    Routine play(const Spin& spin) override {
        const WheelTurned* turned = _rule.in(spin);
        if (!turned) co_return;
        co_await game().showTrigger(_rule.When.in(spin), std::string(_rule.Look.Fanfare));
        co_await game().clearWins();
        game().Music->begin("wheel_music");
        // One wheel turns at most once per spin here, so the first entry is the prize.
        const int prize = turned->Wedges.front();
        light(true);
        game().play("wheel_spin");
        co_await _drum->spin(prize);
        game().play("wheel_winning_wedge");
        co_await _drum->win(prize);
        co_await seconds(_rule.Look.Stays);
        // By the wedges above, 10, 15 and 25 sound small, 50, 100 and 250 medium, and 500 big.
        const char* tune = turned->Bets < 50    ? "wheel_win_small"
                           : turned->Bets < 500 ? "wheel_win_medium"
                                                : "wheel_win_big";
        co_await game().PopUp->tell(turned->Win, {.Title = timesBet(turned->Bets, turned->Bet), .Tune = tune});
        game().count(turned->Win);
        game().Music->end();
    }

private:
    // Light and shade are switched together, so that exactly one of them is on.
    void light(bool isOn) {
        _light->setActive(isOn);
        _shade->setActive(!isOn);
    }

    const WheelRule& _rule;
    Ref<PrizeDrum> _drum;
    Ref<SceneObject> _light, _shade;
};

Part* DrumOfPrizes::make(Rules& rules) const {
    return new Shown<WheelRule, DrumOfPrizesShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
