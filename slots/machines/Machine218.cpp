/*
 * Runs a machine whose third reel can be held over several games, with their outcome settled as
 * soon as it is held. The machine hands its lists to a rule, which draws the stops of all the
 * coming games in advance, and a place on the side reel for the last one. Each spin then uses up
 * one pair of stops, and the last pair brings the multiplier. The show only reads the rule, to
 * light a frame. The lists name places on the strips, so strips, pays and lists must change
 * together.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// An hourglass that has won nothing runs on: it holds its reel and the bet for some games, and the last of them wins.
struct Hourglass {
    std::string_view Name = "Hourglass";
    std::string_view Symbol;
    std::string_view Multiplier;  // the side reel that tells by how much the last game is multiplied
    std::string_view Reel;        // of that one
    std::string_view Games;       // "1:5 2:10"; "0": it never runs on
    // Stops of the other reels: those of the games that lose, and groups that win. How likely each group is depends on
    // the multiplier: "X2 27 20 16, X3 28 20 16".
    std::string_view Losing, Winning, Chances;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of time. The hourglass on the third reel multiplies what it wins, and for bigger bets it waits until it
// does.
MACHINE(Machine218, "Hourglass Workshop") {
    look({.Main = "#7a4a2a",
          .Accent = "#ffe2a0",
          .Buttons = "#2a8a8a",
          .InfoButton = "#b8502a",
          .Paper = "#f6ecd8",
          .BackgroundMain = "#f0c890",
          .Symbols =
              "MULT hourglass; WILD sundial; H7 seven color=#c8382a; M7 seven color=#2a7a8a; BAR3 color=#6a3c20; BAR2 "
              "color=#6a3c20; BAR1 color=#6a3c20",
          .Music = "machine_music_temple",
          .Tunes = "10"});
    oldTimer();
    symbols("MULT WILD H7 M7 BAR3 BAR2 BAR1 BLANK X2=2 X3=3 X4=4 X5=5 X6=6 X10=10 X20=20");
    // Blanks have the even stops from 0 to 20 and symbols the odd ones from 1 to 21. Losing and
    // Winning below count on this order.
    reels(R"(
         11 | BLANK:70? / M7:90 BAR3:190 H7:60 BAR2:240 BAR1:300 WILD:30 BAR3:172 M7:80 H7:54 BAR1:270 BAR2:216
         11 | BLANK:70? / M7:86 BAR3:180 H7:56 BAR2:228 BAR1:284 WILD:28 BAR3:162 M7:76 H7:52 BAR1:256 BAR2:206
         19 | BLANK:70? / BAR1:270 BAR2:216 M7:80 BAR3:172 BAR1:244 H7:54 BAR2:194 WILD:28 BAR3:154 MULT:120 BAR1:244
    )");
    // The weights sum to 50, and the average number is 231 / 50, about 4.6.
    reels("sand", R"(
          4 | X10:3 X2:12 X5:7 X4:9 X20:2 X3:12 X6:5
    )");
    lines(1, R"(
        WILD     150  all  WILD MULT
        H7       60   all  H7 WILD MULT
        M7       30   all  M7 WILD MULT
        ANY 7    15   all  H7 M7 WILD MULT
        BAR3     12   all  BAR3 WILD MULT
        BAR2     8    all  BAR2 WILD MULT
        BAR1     5    all  BAR1 WILD MULT
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD MULT
    )");
    add(SideReel{.Name = "Sand", .Reel = "sand", .IsAfterWins = true, .TurnedBy = "MULT"});
    // With Games at "0" no run begins, but the lists set here serve the bigger bets too. A losing
    // pair must lose although MULT fits any symbol: 1-21 is M7 and BAR2, which share no line. The
    // eight groups of Winning follow the pays upwards from ANY BAR to WILD: 9-19 in the second is
    // BAR1 twice and pays 5. Each row of Chances has one weight for each group.
    add(Hourglass{.Symbol = "MULT",
                  .Multiplier = "Sand",
                  .Reel = "sand",
                  .Games = "0",
                  .Losing = R"(
                      1-21 15-0 1-2 15-14 1-16 15-9 1-7 15-13 5-4 17-21 5-19 17-13 5-0 17-18 5-16 17-10 5-12 11-10
                      11-12 11-4 11-6 11-16 11-0 0-11 12-11 0-16 12-6 3-12 13-10 13-5 3-15 21-17 21-16 7-15 7-14 7-12
                      21-10 19-5 19-16 9-10 19-12 9-1 9-20 10-12 10-10 12-10 12-12 11-20 11-14 11-2
                  )",
                  .Winning = R"(
                      3-7 13-9 3-21 13-19 21-3 7-9 21-13 7-19 9-3 19-7 19-13 9-21, 9-19 19-9 19-19 9-11 11-9 11-19,
                      21-11 21-7 7-11 7-21 11-21 11-7, 3-11 3-13 11-3 13-11 11-13 13-3, 5-1 17-15 5-15 15-5 1-5 15-17,
                      11-15 11-1 1-11 15-11 1-1 15-15 1-15 15-1, 11-5 11-17 5-11 17-11 5-17 5-5 17-5 17-17, 11-11
                  )",
                  .Chances = R"(
                      X2 27 20 16 12 10 8 5 2, X3 28 20 16 13 11 6 4 2, X4 30 18 16 14 10 6 4 2, X5 32 20 16 12 8 6 4
                      2, X6 32 19 17 14 8 5 3 2, X10 33 19 17 14 8 5 3 1, X20 32 22 18 14 7 4 2 1
                  )"});
    add(BetSign{.Says = "Bet 1,000+ and the Hourglass May Stay"});
    add(Tips{.Says = "AN HOURGLASS IN A WIN TURNS THE REEL THAT MULTIPLIES IT"});
    presets(
        "HOURGLASS: 9 19 19 super_win, HELD AT 1000+: 11 10 19, WILD: 11 11 15 mega_win, H7: 5 17 11 super_win, "
        "M7: 1 15 5 super_win");
    tell("MULT",
         "Stands for any symbol on the line, and the reel at the left multiplies what you win with it by 2 to 20. From "
         "bets of 1,000 on, it stays for 1 to 7 games if it wins nothing, and the last one wins for sure.");
    tell("WILD", "Stands for any symbol on the line.");
    returns(0.9271, 0x816ab00b0577e335);

    fromBet(1000);
    add(BetSign{.Says = "The Hourglass May Stay"});
    // The order of the stops must stay that of the strips above, for the lists and the presets.
    // Only weights differ: MULT has 16 instead of 120, and the blanks have 60 instead of 70.
    reels(R"(
         11 | BLANK:60? / M7:90 BAR3:190 H7:60 BAR2:240 BAR1:300 WILD:30 BAR3:172 M7:80 H7:54 BAR1:270 BAR2:216
         11 | BLANK:60? / M7:86 BAR3:180 H7:56 BAR2:228 BAR1:284 WILD:28 BAR3:162 M7:76 H7:52 BAR1:256 BAR2:206
         19 | BLANK:60? / BAR1:270 BAR2:216 M7:80 BAR3:172 BAR1:244 H7:54 BAR2:194 WILD:28 BAR3:154 MULT:16 BAR1:244
    )");
    // A copy of the settings above, lists included, with only Games changed. Its weights sum to
    // 80, so 20 runs in 80 last four games: three lost and one won.
    auto hourglass = added<Hourglass>();
    hourglass.Games = "1:5 2:10 3:15 4:20 5:15 6:10 7:5";
    add(hourglass);
    returns(0.9300, 0x37cea7bec1b0c31c);
}

namespace pyxa {
namespace {

class HourglassRule : public Part {
public:
    // The words stay views into the texts of the options, so these texts must outlive the rule, as
    // the machine's literals do. Each number on the side reel needs its row in Chances, because
    // begin() looks up the one it has drawn.
    HourglassRule(Rules& rules, const Hourglass& options)
        : Part(rules, options.Name),
          _symbol(rules.Tables.symbol(options.Symbol)),
          _multiplierName(options.Multiplier),
          _multipliers(rules.Tables.reels(options.Reel)->Reels.front()),
          _games(rules, rules.Tables.weightedWords(options.Games)),
          _losing(split(options.Losing)) {
        for (std::string_view group : split(options.Winning, ",")) _winning.push_back(split(group));
        for (std::string_view row : split(options.Chances, ",")) {
            const std::vector<std::string_view> words = split(row);
            std::vector<int> weights;
            // Word 0 is the number the row is for, so the weights begin at 1.
            for (std::size_t i = 1; i < words.size(); i++) weights.push_back(wholeNumber(words[i]));
            _chances.emplace_back(rules.Tables.symbol(words[0]), WeightList(std::move(weights)));
        }
        rules.Tables.record(options.Symbol, options.Multiplier, options.Reel);
        rules.Tables.record(options.Losing, options.Winning, options.Chances);
        testersFix(_games);
    }

    bool isRunning() const { return !_ahead.empty(); }
    bool locksBet() const override { return isRunning(); }
    // Both are kept together, since the last pair was drawn to suit that multiplier.
    void keptPerBet(engine::Members& m) override { m("Ahead", _ahead)("Multiplier", _place); }
    // Drops the whole run if a kept value doesn't fit the reels: each game needs two stops within
    // the strip, here 0 to 21. Both are measured by the first reel, so the first two strips must
    // be equally long. A bad place needs no reset, since it is read only during a run and begin()
    // draws it anew.
    void check() override {
        const std::vector<SlotReel>& reels = _rules.Tables.reels("")->Reels;
        const auto isWrong = [&](const std::vector<int>& stops) {
            return stops.size() != others || std::ranges::any_of(stops, [&](int stop) {
                       return stop < 0 || stop >= static_cast<int>(reels.front().strip().size());
                   });
        };
        const auto places = static_cast<int>(_multipliers.strip().size());
        if (std::ranges::any_of(_ahead, isWrong) || _place < 0 || _place >= places) _ahead.clear();
    }

    // The order matters: begin() reads what stop() has noted in the same spin, and the line's wins
    // must be counted by then, as it starts a run only if there are none.
    void join(Order& order) override {
        _multiplier = &_rules.part(_multiplierName);
        order.at<&HourglassRule::hold>(Step::Strips, *this);
        order.at<&HourglassRule::stop>(Step::Stops, *this);
        order.at<&HourglassRule::begin>(Step::Features, *this);
    }

private:
    static constexpr std::size_t others = 2;  // reels beside the one that is held

    void hold(Spin& spin) {
        if (!isRunning()) return;
        const std::span<const Symbol> strip = spin.Reels.back().reel().strip();
        const auto place = std::ranges::find(strip, _symbol) - strip.begin();
        // As the count of the reels before it, others is also the index of the held reel. The
        // place is 19 on the strips above.
        _rules.hold(spin, others, static_cast<int>(place));
    }
    void stop(Spin& spin) {
        // Noted before the pair is taken off. In a lost game of a run the symbol is in the middle
        // and nothing is won, so without this begin() would add a second run to the first.
        _wasRunning = isRunning();
        if (!_wasRunning) return;
        for (std::size_t reel = 0; reel < others; reel++) spin.Reels[reel].stopAt(_ahead.front()[reel]);
        _ahead.erase(_ahead.begin());
        // The list is empty now, so this is the last game, and it gets the multiplier that begin()
        // drew for it.
        if (!isRunning()) _multiplier->award(spin, _place);
    }
    // Starts a run after a spin that won nothing with the symbol in the middle of the last reel.
    // If 4 is drawn, three losing pairs and a winning one are queued; if 1, only the winning one.
    void begin(Spin& spin) {
        if (_wasRunning || !spin.Reels.back().symbols()[1]->is(_symbol) || spin.totalFactor() > 0) return;
        const int games = wholeNumber(_games.draw());
        if (games == 0) return;
        for (int i = 1; i < games; i++) _ahead.push_back(anyOf(_losing));
        // Drawn before the winning pair, because it sets the weights of the groups: the pair of
        // two wilds has 2 in 100 with X2, but 1 in 100 with X20.
        _place = _rules.draw(_multipliers.Weights);
        const Symbol shown = _multipliers.strip()[static_cast<std::size_t>(_place)];
        const auto chances = std::ranges::find(_chances, shown, [](const auto& row) { return row.first; });
        _ahead.push_back(anyOf(_winning[static_cast<std::size_t>(_rules.draw(chances->second))]));
    }
    // Each entry is equally likely, whatever its stops weigh on the strips. "15-9" becomes {15,
    // 9}: the first reel, then the second. The list must not be empty.
    std::vector<int> anyOf(const std::vector<std::string_view>& list) {
        const auto [first, second] =
            divide(list[_rules.Randomizer.below(static_cast<std::uint32_t>(list.size()))], '-');
        return {wholeNumber(first), wholeNumber(second)};
    }

    const Symbol _symbol;
    const std::string_view _multiplierName;
    const SlotReel& _multipliers;
    FixedDraw<std::string_view> _games;
    const std::vector<std::string_view> _losing;
    std::vector<std::vector<std::string_view>> _winning;
    std::vector<std::pair<Symbol, WeightList>> _chances;  // of the groups, by what the side reel will show
    Part* _multiplier = nullptr;
    // The front is the next game. Empty means that no run is on.
    std::vector<std::vector<int>> _ahead;  // where the other reels stop in the games to come
    int _place = 0;                        // of the side reel in the last of them
    bool _wasRunning = false;
};

// A frame closes round the reel of the hourglass when it stays.
class HourglassShow : public Show {
public:
    HourglassShow(SlotGameController& game, const HourglassRule& rule) : Show(game, rule) {
        _frame = addPromisingLights(game).back();
    }
    void refresh() override { _frame->setActive(isRunning()); }
    // Sound and pause come once in a run, because in its later games the frame is already lit.
    Routine settle(const Spin&) override {
        if (!isRunning() || _frame->active()) co_return;
        _frame->setActive(true);
        game().play("symbol_lock");
        co_await seconds(0.5);
    }

private:
    bool isRunning() const {  // at this bet
        // Part is an index into the list of parts here. The rule is looked up on each call, so the
        // answer comes from the rules the game has now.
        return static_cast<const HourglassRule&>(*game().rules().parts()[Part]).isRunning();
    }

    Ref<SceneObject> _frame;
};

Part* Hourglass::make(Rules& rules) const {
    return new Shown<HourglassRule, HourglassShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
