/*
 * Runs a one-line machine on which a win with the parrot is played again. When the parrot is on
 * the line of a winning base game spin, ParrotRule notes the stops of all reels and awards a drawn
 * number of free spins. At the beginning of each of these it sends the reels to the noted stops,
 * so that the same win comes up again. The stops stay in the rule until the next award replaces
 * them.
 */
#include "slots/engine/game/SlotGameController.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// The parrot repeats whatever wins with it.
struct Parrot {
    std::string_view Name = "Parrot";
    std::string_view Symbol;
    std::string_view Times;  // "1:30 2:25"
    std::string_view In = "FreeSpins";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of pets. The parrot on the third reel completes any win, and then says it again and again.
MACHINE(Machine211, "Parrot's Pet Shop") {
    look({.Main = "#1c7a6a",
          .Accent = "#ffe06a",
          .Buttons = "#e0602a",
          .InfoButton = "#3a7ad0",
          .Paper = "#f8f6e0",
          .BackgroundMain = "#c0f0c8",
          .FreeGameMain = "#ffd070",
          .Symbols = "MACHINE211 parrot; CAT cat; DOG dog; FISH goldfish; RABBIT rabbit; SEVEN color=#d8402c; BAR3 "
                     "color=#1c7a6a; BAR2 color=#1c7a6a; BAR1 color=#1c7a6a",
          .Music = "machine_music_candy",
          .FreeGameMusic = "machine_music_fiesta",
          .Tunes = "10",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("MACHINE211* CAT SEVEN DOG FISH RABBIT BAR3 BAR2 BAR1 BLANK");
    // The parrot is on the third reel alone, which is why listen() looks at the last reel only.
    reels(R"(
          3 | BLANK:13? / BAR1:300 CAT:122 RABBIT:202 BAR2:240 DOG:148 BAR1:270 FISH:176 BAR3:210 SEVEN:136 RABBIT:162
              BAR2:220
          5 | BLANK:13? / BAR2:260 RABBIT:188 BAR1:300 DOG:136 BAR3:210 FISH:176 BAR2:220 SEVEN:122 RABBIT:162 CAT:108
              BAR1:270
         10 | BAR1:280 BLANK:13? RABBIT:176 BLANK:13? BAR2:260 BLANK:13? SEVEN:94 BLANK:13? BAR3:200 BLANK:13?
              MACHINE211:68 BLANK:13? FISH:148 BLANK:13? BAR1:270 BLANK:13? DOG:108 BLANK:13? BAR2:220 BLANK:13?
              CAT:80 BLANK:13?
    )");
    lines(1, R"(
        CAT      250  all  CAT MACHINE211
        SEVEN    120  all  SEVEN MACHINE211
        DOG      75   all  DOG MACHINE211
        FISH     40   all  FISH MACHINE211
        RABBIT   25   all  RABBIT MACHINE211
        BAR3     12   all  BAR3 MACHINE211
        BAR2     6    all  BAR2 MACHINE211
        BAR1     4    all  BAR1 MACHINE211
        ANY BAR  2    all  BAR3 BAR2 BAR1 MACHINE211
    )");
    // No condition is given here: ParrotRule awards the spins, and finds this part by the name in
    // Parrot::In.
    add(FreeSpins{.Title = "REPEATS"});
    add(HeldRespins{.Symbols = "MACHINE211", .In = "FreeSpins"});
    // The weights add up to 100, so a single repeat comes in 30 of 100 cases. The mean is 2.71
    // repeats.
    add(Parrot{.Symbol = "MACHINE211", .Times = "1:30 2:25 3:20 4:12 5:5 6:3 7:2 8:2 10:1"});
    presets(
        "PARROT: 9 7 10 super_win, CAT PARROT: 3 19 10 mega_win, BAR PARROT: 1 5 10, CAT: 3 19 20 mega_win, SEVEN: 17 "
        "15 6 super_win");
    tell("MACHINE211", "The parrot stands for any symbol on the line. What you win with it, it repeats 1 to 10 times.");
    returns(0.9311, 0x2dc30596e686bb6f);
}

namespace pyxa {
namespace {

class ParrotRule : public Part {
public:
    ParrotRule(Rules& rules, const Parrot& options)
        : Part(rules, options.Name),
          _in(options.In),
          _parrot(rules.Tables.symbol(options.Symbol)),
          _times(rules, rules.Tables.weightedWords(options.Times)) {
        rules.Tables.record(options.Symbol, options.In);
        testersFix(_times);
    }

    // _repeats is null until this has run, and both steps need it.
    void join(Order& order) override {
        _repeats = &_rules.part(_in);
        order.at<&ParrotRule::repeat>(Step::Begin, *this);
        order.at<&ParrotRule::listen>(Step::Features, *this);
    }

private:
    void repeat(Spin&) {
        // Outside the repeats the reels are left to chance, though _heard may still hold the stops
        // of the last award.
        if (_rules.isPlaying(*_repeats)) _rules.stopAt(_heard);
    }
    void listen(Spin& spin) {
        // Repeats are no base game spins, so they cannot award further ones. Index 1 is the place
        // on the line: a parrot at another index does not count.
        if (!spin.isBaseGame() || spin.lineWin() == 0 || !spin.Reels.back().symbols()[1]->is(_parrot)) return;
        // Without this the stops of the former award would stay in front, making six for three
        // reels.
        _heard.clear();
        for (const SpunReel& reel : spin.Reels) _heard.push_back(reel.stop());
        _repeats->award(spin, wholeNumber(_times.draw()));
    }

    // A view, not a copy: the text must outlive the rule, as a literal does.
    const std::string_view _in;
    const Symbol _parrot;
    FixedDraw<std::string_view> _times;
    Part* _repeats = nullptr;
    std::vector<int> _heard;  // the stops that have won
};

// Stands below ParrotRule because new needs the complete class.
Part* Parrot::make(Rules& rules) const {
    return new ParrotRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
