/*
 * Sets up a one-line machine with free spins and adds a part that keeps the middle reel on a wild
 * while they last. When a base spin wins them, MooredReelRule searches back for the wild,
 * remembers its place and stores the way there as a ReelMoored. The spins that follow are held at
 * that place. MooredReelShow reads the decision, moves the reel on the screen and lights its
 * frame.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/NudgeShow.h"

namespace pyxa {
namespace {

// The middle reel drifts back to its nearest wild and is moored there while free spins are played.
struct MooredReel {
    std::string_view Name = "MooredReel";
    std::string_view Wild;
    std::string_view In = "FreeSpins";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line on the river. The wild of the middle reel uncovers a number, and stays while jade pays for free spins.
MACHINE(Machine194, "Jade Lantern Boat") {
    look({.Main = "#8a1c2c",
          .Accent = "#ffd87a",
          .Buttons = "#1c8a7a",
          .InfoButton = "#c8801c",
          .Paper = "#f8f0e0",
          .BackgroundMain = "#ff9a6a",
          .FreeGameMain = "#6ad8c0",
          .Symbols = "WILD lanternboat; WILD2X lanternboat name=2X; WILD3X lanternboat name=3X; WILD5X lanternboat "
                     "name=5X; WILD8X "
                     "lanternboat name=8X; WILD18X lanternboat name=18X; WILD88X lanternboat name=88X; JADE jadefish; "
                     "BOAT junk; "
                     "KOI koi; LAMP redlantern; CARP waterlily; COIN cashcoin; SEVEN color=#c8242c",
          .Music = "machine_music_temple",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "5"});
    oldTimer();
    symbols("WILD JADE* SEVEN BOAT KOI LAMP CARP COIN BLANK");
    symbols("WILD2X=2 WILD3X=3 WILD5X=5 WILD8X=8 WILD18X=18 WILD88X=88");
    reels(R"(
          7 | BLANK:42? / JADE:250 CARP:230 KOI:150 COIN:280 LAMP:190 KOI:136 CARP:208 COIN:252 BOAT:120 SEVEN:90
              LAMP:172
          3 | BLANK:42? / LAMP:174 COIN:280 SEVEN:82 CARP:230 COIN:252 WILD:74 BOAT:110 KOI:138 JADE:232 WILD:66
              CARP:208
         11 | BLANK:42? / CARP:230 SEVEN:76 LAMP:160 BOAT:100 KOI:126 COIN:280 LAMP:144 JADE:216 CARP:208 COIN:252
              KOI:114
    )");
    // Each reel takes over the base strip of that number. The place found on the middle base strip
    // is used again here, so both must keep the same order of symbols.
    reels("river", R"(
          7 | = 1
          3 | = 2
         11 | = 3
    )");
    lines(1, R"(
        SEVEN    120  all  SEVEN WILD
        BOAT     60   all  BOAT WILD
        KOI      25   all  KOI WILD
        LAMP     12   all  LAMP WILD
        CARP     8    all  CARP WILD
        COIN     4    all  COIN WILD
        RIVER    1    all  LAMP CARP COIN WILD
    )");
    anywhere("2ScatJade 2 any=2 JADE").in("base");
    // Two pieces of jade pass When for the sake of More, which adds 8 spins during free spins.
    // Count has an entry for three alone, so two in the base game just pay 2. With the middle reel
    // on its wild, two are the most that free spins can show.
    add(FreeSpins{.When = "any>=2 JADE", .Count = "3:8", .More = "2:8", .Reels = "river"});
    awaits("any=3 JADE");
    add(MooredReel{.Wild = "WILD"});
    add(Tips{.Says = R"(
        JADE COUNTS ON THE LINE OR BESIDE ITS BLANKS
        TWO PIECES OF JADE PAY, THREE WIN FREE SPINS
    )"});
    // The weights add up to 100, so 88 comes once in a hundred times, and the mean number is 5.19.
    add(RevealedWilds{
        .Wild = "WILD", .Numbers = "WILD2X:30 WILD3X:29 WILD5X:22 WILD8X:15 WILD18X:3 WILD88X:1", .Rival = "JADE"});
    // MORE JADE goes on with 11 for the middle reel, the wild on which it is moored after stopping
    // at 17.
    presets(
        "JADE: 1 17 15 free_game, MORE JADE: 1 17 15 then 1 11 15, 2 JADE: 1 17 7, WILD: 5 11 9 super_win, SEVEN: 19 5 "
        "3 super_win");
    tell("WILD",
         "Stands for any symbol on the line but jade. In a win it uncovers a number from 2 to 88 that multiplies it, "
         "unless there are two pieces of jade.");
    tell("JADE",
         "Two of them on the line or next to a blank on it pay twice your bet. Three win 8 free spins, for which the "
         "middle reel stays on its wild. There two of them win 8 more instead.");
    returns(0.9373, 0xa36b900099dde362);
}

namespace pyxa {
namespace {

struct ReelMoored : Decision {
    int From = 0, To = 0;

    void members(engine::Members& m) override { m("From", From)("To", To); }
};

class MooredReelRule : public Deciding<ReelMoored> {
public:
    static constexpr std::size_t middle = 1;

    MooredReelRule(Rules& rules, const MooredReel& options)
        : Deciding(rules, options.Name), _wild(rules.Tables.symbol(options.Wild)), _in(options.In) {
        rules.Tables.record(options.Wild, options.In);
    }

    void join(Order& order) override {
        // Must be set before the two steps run, as both read through it.
        _player = &_rules.part(_in);
        order.at<&MooredReelRule::hold>(Step::Strips, *this);
        order.at<&MooredReelRule::moor>(Step::End, *this);
    }

private:
    void hold(Spin& spin) {
        // The place was set by moor at the end of the base spin that won the free spins.
        if (_rules.isPlaying(*_player)) _rules.hold(spin, middle, _place);
    }
    // When the free spins have just been won.
    void moor(Spin& spin) {
        // Spins within the free spins are turned away here, so winning more of them does not move
        // the mooring.
        if (!spin.isBaseGame() || !_rules.isPlaying(*_player)) return;
        const SpunReel& reel = spin.Reels[middle];
        const auto symbolAt = [&](int stop) {
            return reel.reel().strip()[static_cast<std::size_t>(reel.reel().wrap(stop))];
        };
        // Steps back one stop at a time, so the strip must contain the wild for the search to end.
        // Going below 0 is fine, as wrap brings the number back onto the strip. From JADE at 17 it
        // passes KOI and BOAT and ends on the wild at 11.
        int place = reel.stop();
        while (symbolAt(place) != _wild) place--;
        _place = reel.reel().wrap(place);
        ReelMoored& moored = decide(spin);
        moored.From = reel.stop();
        moored.To = _place;
    }

    const Symbol _wild;
    const std::string_view _in;
    const Part* _player = nullptr;
    int _place = 0;
};

class MooredReelShow : public Show {
public:
    MooredReelShow(SlotGameController& game, const MooredReelRule& rule) : Show(game, rule), _rule(rule) {
        _frame = addReelLights(game.object(), *game.BaseReels, game.Look.Accent)[MooredReelRule::middle];
    }
    Routine play(const Spin& spin) override {
        const ReelMoored* moored = _rule.in(spin);
        if (!moored) co_return;
        game().play("reel_nudge");
        // A reel that has stopped on the wild has no way to go, but its frame is lit all the same.
        if (moored->From != moored->To)
            co_await nudgeReel(*game().BaseReels, MooredReelRule::middle, moored->From, moored->To);
        _frame->setActive(true);
    }
    void refresh() override { breakOff(); }
    void breakOff() override { _frame->setActive(false); }

private:
    const MooredReelRule& _rule;
    Ref<SceneObject> _frame;
};

Part* MooredReel::make(Rules& rules) const {
    return new Shown<MooredReelRule, MooredReelShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
