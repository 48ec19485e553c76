/*
 * Sets up a nine-line game in which a trumpet in the middle of the first reel replaces the spin's
 * line pays with those of a second spin on 27 lines. The rule does this over two spins. The
 * calling one cancels its reel wins, notes where the reels stopped, draws an extra and begins a
 * mode; the next one holds the reels on those stops, applies the extra to each winning line and
 * ends the mode. Stops and extra are kept in the rule in between. The show tells the extra while
 * the remaining reels are held back.
 */
#include "core/utility/StringUtil.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// A trumpet in the middle of the first reel calls the street to join in: what the reels show pays on other lines
// instead, and each that wins is paid so many bets more, or so many times.
struct SecondLine {
    std::string_view Name = "SecondLine";
    std::string_view Caller;
    std::string_view Reels;   // like the usual ones, on which the other lines pay
    // A leading + means bets added to each winning line; otherwise the last character is dropped
    // and the rest is a factor. The number after the colon is the weight.
    std::string_view Extras;  // "+5:9 2X:9"

    Part* make(Rules& rules) const;
};

// Shared by the 9 and the 27 lines, so a change here moves both.
constexpr std::string_view pays = R"(
    WILDS    100  all  WILDS
    SAX      50   all  SAX WILDS
    DRUM     25   all  DRUM WILDS
    PARASOL  14   all  PARASOL WILDS
    BEADS    8    all  BEADS WILDS
    BAR3     5    all  BAR3 WILDS
    BAR2     2.4  all  BAR2 WILDS
    BAR1     1.2  all  BAR1 WILDS
    ANY BAR  0.6  all  BAR3 BAR2 BAR1 WILDS
)";

}  // namespace
}  // namespace pyxa

// Nine lines behind the brass band. When the trumpet calls, the whole street dances along on all 27.
MACHINE(Machine024, "Second Line Brass") {
    look({.Main = "#4a2a7a",
          .Accent = "#ffe27a",
          .Buttons = "#2a8a5a",
          .InfoButton = "#c8702a",
          .Paper = "#f8f0dc",
          .BackgroundMain = "#ffb888",
          .Symbols = "WILD trumpet; WILDF tuba; SAX sax; DRUM drum; PARASOL parasol; BEADS beads; BAR3 color=#4a2a7a; "
                     "BAR2 color=#4a2a7a; BAR1 color=#4a2a7a",
          .Music = "machine_music_carnival",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD WILDF SAX DRUM PARASOL BEADS BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD WILDF");
    reels(R"(
          3 | BLANK:600 / BAR1:2000 WILD:526? BAR2:1600 BEADS:1000 BAR1:2000 SAX:360 BAR3:1100 PARASOL:800 BAR2:1600
              DRUM:600 BEADS:1000
          3 | BLANK:600 / BAR2:1600 WILDF:280 BAR1:2000 DRUM:560 BAR3:1100 BEADS:960 BAR1:2000 SAX:340 BAR2:1600
              PARASOL:760 BAR1:2000
          3 | BLANK:600 / BEADS:900 WILDF:260 BAR2:1600 BAR1:2000 PARASOL:700 BAR3:1100 DRUM:500 BAR2:1600 BAR1:2000
              SAX:300 BAR1:2000
    )");
    // Takes over the three strips above. The stops noted in the base game are held on these, so
    // both sets need the same symbols in the same places.
    reels("street", R"(
          3 | = 1
          3 | = 2
          3 | = 3
    )");
    lines(9, pays).in("base");
    lines(27, pays).in("street");
    add(SecondLine{.Caller = "WILD",
                   .Reels = "street",
                   .Extras = "+5:9 +10:5 +15:4 +20:3 +25:2 +50:1 +100:1 2X:9 3X:8 5X:6 10X:4 25X:1"});
    add(Tips{.Says = "A TRUMPET IN THE MIDDLE OF ITS REEL PLAYS ALL 27 LINES"});
    // TRUMPET puts WILD, stop 3 of the first strip, in the middle. The other strips have WILDF in
    // its place, so no other reel can call.
    presets("TRUMPET: 3 10 2, SAXOPHONES: 11 15 19 mega_win, DRUMS: 19 7 13 super_win, PARASOLS: 15 19 9 big_win");
    tell("WILD",
         "Stands for any symbol on a line. In the middle of its reel it calls the second line: the reels pay on all 27 "
         "lines then, and each line that wins pays 5 to 100 bets more, or 2 to 25 times as much.");
    tell("WILDF", "Stands for any symbol on a line.");
    returns(0.9267, 0xdbe8c2c49ed5c423);

    forOthers(1);
    // Same symbols in the same order as the first set, with other weights, so a stop means the
    // same symbol in both. Keep the orders equal when editing either.
    reels(R"(
          3 | BLANK:500 / BAR1:1900 WILD:876? BAR2:1600 BEADS:1100 BAR1:1900 SAX:400 BAR3:1200 PARASOL:800 BAR2:1600
              DRUM:600 BEADS:1000
          3 | BLANK:500 / BAR2:1600 WILDF:300 BAR1:1900 DRUM:600 BAR3:1200 BEADS:1000 BAR1:1900 SAX:360 BAR2:1600
              PARASOL:800 BAR1:1900
          3 | BLANK:500 / BEADS:1000 WILDF:280 BAR2:1600 BAR1:1900 PARASOL:760 BAR3:1200 DRUM:560 BAR2:1600 BAR1:1900
              SAX:320 BAR1:1900
    )");
    returns(1.2014, 0x16d4dab14e0fe149);
}

namespace pyxa {
namespace {

// One of the two is neutral: +5 gives More 5 and Times 1, while 2X gives More 0 and Times 2.
struct StreetJoined : Decision {
    double More = 0, Times = 1;  // for each line that wins

    void members(engine::Members& m) override { m("More", More)("Times", Times); }
};

class SecondLineRule : public Deciding<StreetJoined> {
public:
    SecondLineRule(Rules& rules, const SecondLine& options)
        : Deciding(rules, options.Name),
          _caller(rules.Tables.symbol(options.Caller)),
          _reels(options.Reels),
          _extras(rules, rules.Tables.weightedWords(options.Extras)) {
        rules.Tables.record(options.Caller, options.Reels);
        testersFix(_extras);
    }

    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels(_reels)); }
    void join(Order& order) override {
        order.at<&SecondLineRule::stand>(Step::Strips, *this);
        order.at<&SecondLineRule::call>(Step::Pays, *this);
        order.at<&SecondLineRule::raise>(Step::Factors, *this);
        order.at<&SecondLineRule::end>(Step::End, *this);
    }

private:
    // Acts on the second spin alone. It works at the strips step, ahead of the pays, so that the
    // 27 lines are judged on the held picture.
    void stand(Spin& spin) {
        if (!_rules.isPlaying(*this)) return;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) _rules.hold(spin, reel, _landed[reel]);
    }
    void call(Spin& spin) {
        // The second spin shows the same trumpet again; as it is no base game spin, it cannot call
        // once more.
        if (!spin.isBaseGame() || !spin.Reels[0].symbols()[1]->is(_caller)) return;
        // What the nine lines won is set to nothing, because the 27 lines pay for the same picture
        // right after. Without this, a line could be paid twice.
        for (Combo& combo : spin.reelsCombos()) combo.Factor = 0;
        _landed.clear();
        for (const SpunReel& reel : spin.Reels) _landed.push_back(reel.stop());
        const std::string_view extra = _extras.draw();
        const bool isMore = extra.starts_with('+');
        _more = isMore ? realNumber(extra.substr(1)) : 0;
        // Cuts off the X: "10X" becomes 10.
        _times = isMore ? 1 : realNumber(extra.substr(0, extra.size() - 1));
        StreetJoined& joined = decide(spin);
        joined.More = _more;
        joined.Times = _times;
    }
    // With BAR1 at 1.2, an extra of +5 makes 1.2 x 1 + 5 = 6.2 and one of 2X makes 1.2 x 2 + 0 =
    // 2.4. As one part is neutral, the order of the two steps does not matter.
    void raise(Spin& spin) {
        if (!_rules.isPlaying(*this)) return;
        for (Combo& combo : spin.reelsCombos()) {
            combo.Factor = combo.Factor * _times + _more;
            if (_more > 0) combo.RuleName = Name;  // its pay is no multiple of what the table says
        }
    }
    // The running mode is checked first, so it lasts for a single spin. On the calling spin it is
    // not running yet, and the decision begins it for the next one.
    void end(Spin& spin) {
        if (_rules.isPlaying(*this)) {
            _rules.end(*this);
        } else if (in(spin)) {
            _rules.begin(*this, _mode);
        }
    }

    const Symbol _caller;
    const std::string_view _reels;
    FixedDraw<std::string_view> _extras;
    std::size_t _mode = 0;
    std::vector<int> _landed;
    double _more = 0, _times = 1;
};

// As soon as the trumpet has stopped, it is told what each line pays more, and the other reels take their time. Each is
// heard to join in, the last one only if a line wins; where none does, that is told, too.
class SecondLineShow : public Show {
public:
    SecondLineShow(SlotGameController& game, const SecondLineRule& rule) : Show(game, rule), _rule(rule) {}
    // The first reel is left out, since it has to land for the message to start.
    bool holdsBack(const Spin& spin, std::size_t reel) const override { return reel > 0 && _rule.in(spin); }
    void land(const Spin& spin, SlotReelController& reel) override {
        const StreetJoined* joined = _rule.in(spin);
        if (!joined) return;
        if (const int index = reel.reel().Index; index > 0) {
            const bool isLast = static_cast<std::size_t>(index) + 1 == spin.Reels.size();
            // The calling spin has lost its line wins, so the win is looked up in the spin that
            // follows. On three reels, index 1 plays scatter_landing_2 whatever happens, and index
            // 2 plays scatter_landing_3 if there is a win.
            if (!isLast || game().nextSpin()->totalWin() > 0)
                game().play("scatter_landing_" + std::to_string(index + 1));
            return;
        }
        game().Music->playFanfare("free_spins_trigger");
        game().reels().darkenReelsBackground();
        const std::int64_t more = inCoins(joined->More, spin.Bet);
        // Started without waiting, so that the reels can go on while the message is up; the handle
        // lets settle() wait for it and breakOff() stop it.
        _telling = start(
            game().PopUp->announce("EACH WIN PAYS", more > 0 ? "+" + StringUtil::getPriceFormat(more)
                                                             : std::to_string(static_cast<int>(joined->Times)) + "X"));
    }
    Routine settle(const Spin& spin) override {
        co_await until([this] { return !_telling.isRunning(); });  // a press may have stopped the reels before
        // Brightens the reels that land() has darkened, once the message is gone.
        if (_rule.in(spin)) game().reels().resetReelsBackgroundColor();
    }
    Routine leave(const Spin& spin) override {
        // A spin that won needs no word here.
        if (spin.totalWin() > 0) co_return;
        co_await game().PopUp->announce("ON ALL 27 LINES", "NO WIN");
    }
    // Undoes what land() began, since settle() may not get to it.
    void breakOff() override {
        _telling.stop();
        game().reels().resetReelsBackgroundColor();
    }

private:
    const SecondLineRule& _rule;
    RoutineHandle _telling;
};

Part* SecondLine::make(Rules& rules) const {
    return new Shown<SecondLineRule, SecondLineShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
