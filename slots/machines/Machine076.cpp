#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Reels of digits, whose line is read as a number. A nought on the last reel is too good to be wasted: all noughts of
// the line are held, and the other reels turn once more. If the first one stays blank while the second brings a nought,
// it gets another chance.
//
// The line of a respin is drawn as a whole. Each table tells how often the symbols of the first reel, in its first row,
// come with those of the second one, in its first column:
//
//          1   2    BL
//     0    10  10   500
//     BL   16  300  53
struct DigitRespins {
    std::string_view Name = "DigitRespins";
    std::string_view Noughts = "0 00";  // each has its own tables, in this order
    std::string_view Blank = "BL";
    std::string_view Two[2];    // while the first two reels turn
    std::string_view First[2];  // or the first one alone
    std::string_view Again[2];  // in its other chance
    // Lines that show nothing but blanks, and maybe a nought between them, sometimes turn again on these reels.
    std::string_view LuckyReels;
    double Luck = 0;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of digits, which pays half the number that they spell. Noughts at its end are held while the others turn
// again, and a winged oil can offers stacks of money.
MACHINE(Machine076, "Last Pump to Plenty") {
    look({.Main = "#0f8a86",
          .Accent = "#fff0c0",
          .Buttons = "#e03a34",
          .InfoButton = "#2c5ab8",
          .BackgroundMain = "#ffb48a",
          .FreeGameMain = "#b090ff",
          .Symbols = "* ink=#0c3034",
          .Music = "machine_music_saloon",
          .DancesAwaited = 0});
    symbols("1 2 5 10 0 00 BL BONUS*");
    group("PRINTED", "1 2 5 10 0 00 BONUS");
    reels(R"(
          9 | BL:15 1:2 BL:15 2:1 BL:15 5:1 BL:17 1:2 BL:15 10:1 BL:15 1:1
          5 | BL:25 1:2 BL:25 2:1 BL:25 0:1 BL:25 1:3 BL:25 5:1 BL:25 2:2
          7 | BL:31 1:8 BL:31 2:5 BL:31 BONUS:2 BL:31 00:1 BL:31 5:1 BL:31 0:5
    )");
    reels("lucky", R"(
          0 | BL:10 1:7 BL:10 2:6 BL:10 5:6 BL:10 1:8 BL:10 10:7 BL:10 1:6
          0 | BL:25 1:2 BL:20 2:6 BL:25 5:1 BL:25 1:3 BL:25 5:1 BL:25 2:2
          0 | BL:25 1:8 BL:25 2:5 BL:30 1:2 BL:30 2:1 BL:29 5:1 BL:29 2:5
    )");
    lines(1, "NUMBER 0.5 any>=1 1 2 5 10 0 00");
    symbolsSpell();
    add(DigitRespins{.Two = {R"(
                1     2    5    10  BL
            0   10    10   4    1   500
            1   10    10   4    2   1600
            2   10    10   4    2   300
            5   10    10   4    2   100
            BL  1600  300  100  10  5387
                             )",
                             R"(
                1     2    5    10  BL
            0   1     1    1    1   1000
            1   1     1    1    1   500
            2   1     1    1    1   100
            5   1     1    1    1   50
            BL  500   100  10   1   7723
                             )"},
                     .First = {"1 2 5 10 BL \n 0 5000 2000 500 10 2490", "1 2 5 10 BL \n 0 5000 2000 500 10 2490"},
                     .Again = {"1 2 5 10 BL \n 0 2000 500 10 2 7488", "1 2 5 10 BL \n 0 500 50 10 1 9439"},
                     .LuckyReels = "lucky",
                     .Luck = 0.02});
    add(MoneyStacks{.When = "any=1 BONUS on line",
                    .Offers = R"(
        50+25+0.5:1 10+0.5+5:2 10+2.5+1:3 10+1+0.5:5 2.5+5+0.5:10 1.5+5+2:20 0.5+2.5+1:59
        50+2+1:1 2.5+25+1.5:2 10+2.5+1.5:3 5+1.5+2.5:5 5+2.5+0.5:10 0.5+5+1:20 1+2.5+0.5:59
        50+2.5+2:1 25+5+2.5:2 10+1.5+2:3 5+2.5+1.5:5 5+0.5+2:10 2.5+1.5+2:20 2.5+1+0.5:59
        2.5+50+0.5:1 10+2.5+5:2 10+5+1:3 10+1.5+1:10 5+0.5+2:20 1+2.5+1.5:10 0.5+1+1.5:54
        50+10+1:1 25+5+0.5:2 10+5+0.5:3 2.5+5+1:10 1.5+5+0.5:20 0.5+2+2.5:10 0.5+1.5+1:54
                    )",
                    .WorthTaking = "10.04915702 9.062933 7.8797 6.055 0"});
    add(WelcomeSpins{.Stops = "6: 0 0 5"});
    add(Suspense{.After = "PRINTED"});
    add(Suspense{.Name = "BonusSuspense", .Before = "BONUS", .OnLine = true, .Reels = "3", .Chance = 0.5});
    add(Landings{.When = "any>=1 1 2 5 10 0 00 on line"});
    add(Tips{.Says = "A BONUS ON THE LINE MAKES YOU FIVE OFFERS"});
    add(Greeting{.Symbols = "1 2 5 10 0 00 BONUS"});
    presets(R"(
        RANDOM RESPIN 1: 0 0 0 DigitRespins=always, RANDOM RESPIN 2: 0 5 0 DigitRespins=always
        BLANK BLANK O: 0 0 11 free_game, BLANK BLANK OO: 0 0 7, BLANK O O: 0 5 11
        BLANK O OO: 0 5 7, BONUS: 0 0 5 mini_game, BASE+BONUS: 1 1 5, No win: 0 0 0 no_win
        Small win: 0 0 3 small_win, Medium win: 0 0 9 medium_win, Super win: 0 9 9 super_win, Mega win: 1 1 1 mega_win
        Mega win1: 1 1 1 scripted_win, Mega win2: 1 1 3 scripted_win, Mega win3: 1 1 9 scripted_win
    )");
    tell("1 2 5 10", "The digits on the line make a number. You win half of it times your bet.");
    tell("0 00",
         "At the end of the line they are held, and the other reels turn once more. With some luck, all reels do so "
         "when the line stays empty.");
    tell("BONUS", "On the line it makes you five offers, one after the other. Take one, and its money is yours.");
    returns(0.9340, 0xf9bf169fd85be60d);

    forOthers(1);
    reels(R"(
          9 | BL:15 1:2 BL:14 2:2 BL:15 5:1 BL:17 1:2 BL:14 10:2 BL:15 1:1
          5 | BL:25 1:2 BL:25 2:1 BL:25 0:1 BL:25 1:3 BL:24 5:2 BL:25 2:2
          7 | BL:31 1:8 BL:31 2:5 BL:31 BONUS:2 BL:31 00:1 BL:31 5:1 BL:31 0:5
    )");
    returns(1.2079, 0x2528d8b931524702);
}

namespace pyxa {
namespace {

constexpr std::size_t reelsCount = 3;

struct DigitsTurned : Decision {
    bool HasNext = false;  // a respin follows

    void members(engine::Members& m) override { m("HasNext", HasNext); }
};

// Symbols of the first two reels that come together.
struct Pair {
    Symbol First, Second;
};

class DigitRespinsRule : public Deciding<DigitsTurned> {
public:
    DigitRespinsRule(Rules& rules, const DigitRespins& options)
        : Deciding(rules, options.Name),
          _options(options),
          _noughts(rules.Tables.symbols(options.Noughts)),
          _blank(rules.Tables.symbol(options.Blank)) {
        for (std::size_t i = 0; i < _noughts.size(); i++)
            _tables.push_back({readTable(options.Two[i]), readTable(options.First[i]), readTable(options.Again[i])});
        rules.Tables.record(options.Noughts, options.LuckyReels, options.Luck);
    }

    void prepare() override {
        _mode = _rules.addMode(Name, *_rules.Tables.reels(""));
        _luckyMode = _rules.addMode("Lucky" + Name, *_rules.Tables.reels(_options.LuckyReels));
    }
    void join(Order& order) override {
        order.at<&DigitRespinsRule::hold>(Step::Strips, *this);
        order.at<&DigitRespinsRule::decideNext>(Step::Board, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "always lucky"}; }
    void force(std::string_view text) override { _isLucky = text.starts_with("always"); }
    std::string_view bonusGame() const override { return "hold_&_respin"; }

private:
    enum Chance { Two, First, Again };
    using Table = WeightedValues<Pair>;

    Table readTable(std::string_view text) {
        std::vector<Pair> pairs;
        std::vector<int> weights;
        const auto rows = split(text, "\n");
        const auto first = split(rows.at(0));
        for (std::string_view row : std::span(rows).subspan(1)) {
            const auto cells = split(row);
            for (std::size_t i = 0; i < first.size(); i++) {
                pairs.push_back({_rules.Tables.symbol(first[i]), _rules.Tables.symbol(cells[0])});
                weights.push_back(wholeNumber(cells.at(i + 1)));
            }
        }
        _rules.Tables.record(text);
        return {std::move(pairs), std::move(weights)};
    }

    static Symbol inMiddle(const Spin& spin, std::size_t reel) { return spin.Reels[reel].symbols()[1]; }
    bool isNought(Symbol symbol) const { return std::ranges::find(_noughts, symbol) != _noughts.end(); }
    bool isHeld(std::size_t reel) const { return _stops[reel].has_value(); }

    void hold(Spin& spin) {
        if (!_rules.isPlaying(*this) || !isHeld(reelsCount - 1)) return;  // all reels turn in a lucky one
        const Pair& drawn = _rules.draw(_tables[_last][_isAgain ? Again : isHeld(1) ? First : Two]);
        std::vector<int> stops;
        for (std::size_t reel = 0; reel < reelsCount; reel++) {
            if (isHeld(reel)) _rules.hold(spin, reel, *_stops[reel]);
            const auto strip = spin.Reels[reel].reel().strip();
            const auto at = std::ranges::find(strip, reel == 0 ? drawn.First : drawn.Second) - strip.begin();
            stops.push_back(static_cast<int>(at));
        }
        _rules.stopAt(std::move(stops));
    }

    void decideNext(Spin& spin) {
        if (spin.isBaseGame()) return begin(spin);
        if (spin.Modes.back().Part != Number) return;
        const bool isNearly =
            isHeld(reelsCount - 1) && inMiddle(spin, 0)->is(_blank) && isFirstNought(inMiddle(spin, 1));
        _isAgain = isNearly && !_isAgain;
        decide(spin).HasNext = _isAgain;
        if (_isAgain)
            _stops[1] = spin.Reels[1].stop();
        else
            _rules.end(*this);
    }
    bool isFirstNought(Symbol symbol) const { return symbol->is(_noughts.front()); }

    void begin(Spin& spin) {
        _stops = {};
        _isAgain = false;
        const auto last = std::ranges::find(_noughts, inMiddle(spin, reelsCount - 1));
        if (last != _noughts.end()) {
            _last = static_cast<std::size_t>(last - _noughts.begin());
            for (std::size_t reel = 0; reel < reelsCount; reel++) {
                if (isNought(inMiddle(spin, reel))) _stops[reel] = spin.Reels[reel].stop();
            }
            _rules.begin(*this, _mode);
            decide(spin).HasNext = true;
        } else if (isEmpty(spin) && drawsLuck()) {
            _rules.begin(*this, _luckyMode);
            decide(spin).HasNext = true;
        }
    }
    bool isEmpty(const Spin& spin) const {
        const Symbol second = inMiddle(spin, 1);
        return inMiddle(spin, 0)->is(_blank) && inMiddle(spin, 2)->is(_blank) &&
               (second->is(_blank) || isFirstNought(second));
    }
    bool drawsLuck() {
        const bool isDrawn = _rules.Randomizer.real() < _options.Luck;
        return isDrawn || _isLucky;
    }

    const DigitRespins _options;
    const std::vector<Symbol> _noughts;
    const Symbol _blank;
    std::vector<std::array<Table, 3>> _tables;  // by the nought on the last reel
    std::size_t _mode = 0, _luckyMode = 0;
    std::array<std::optional<int>, reelsCount> _stops;  // of the reels that are held
    std::size_t _last = 0;                              // nought
    bool _isAgain = false;
    bool _isLucky = false;  // by testers
};

// Tells why reels turn once more. A light goes round them: a golden one while noughts are held, and a green one if it
// is mere luck. Digits of a number that pays are lit from behind, and what it pays is counted below them.
class DigitRespinsShow : public Show {
public:
    DigitRespinsShow(SlotGameController& game, DigitRespinsRule& rule)
        : Show(game, rule),
          _held(addReelLights(game.object(), *game.BaseReels, "#ffe58a")),
          _lucky(addReelLights(game.object(), *game.BaseReels, "#b4f5a0")),
          _litGrounds(drawGrounds(game, "url(#lit)")) {
        const Rect window = windowOf(game.object(), *game.BaseReels, 0, reelsCount - 1);
        SceneObject& counter =
            Skin::addObject(game.object(), "WinCounter", {window.center().x, window.y - 36}, {340, 62});
        counter.add<Canvas>(55);
        addPicture(counter, "meter", {{"main", game.Look.Main}});
        _worth = Skin::addText(counter, "", {0, 1}, {300, 50}, Skin::golden(46));
        _worth->shrinksTo = 20;
        _counter = counter.add<GameWidget>();
        counter.setActive(false);
    }

    Routine enter(const Spin&) override {
        const bool isLucky = std::ranges::none_of(game().nextSpin()->Reels, &SpunReel::IsHeld);
        _lights = isLucky ? &_lucky : &_held;
        co_await game().PopUp->announce(isLucky ? "HOW LUCKY!" : "NOUGHTS STAY", "RESPIN");
    }

    Routine begin(const Spin& spin) override {
        hideNumber();
        if (!isPlayed(spin)) co_return;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++)
            (*_lights)[reel]->setActive(!spin.Reels[reel].IsHeld);
        game().play("respins_begin");
        co_await seconds(0.8);
    }
    bool holdsBack(const Spin& spin, std::size_t) const override { return isPlayed(spin); }
    // Those that are held have been waiting for it.
    void land(const Spin& spin, SlotReelController& reel) override {
        const auto landed = static_cast<std::size_t>(reel.reel().Index);
        if (!pays(spin, landed)) return;
        for (std::size_t each = 0; each < reelsCount; each++) {
            const bool isSeen = each == landed || spin.Reels[each].IsHeld;
            if (isSeen && pays(spin, each))
                game().BaseReels->ReelControllers[each]->View->setBackground(_litGrounds[each]);
        }
    }
    Routine settle(const Spin& spin) override {
        if (spin.lineWin() > 0) _counting = start(count(spin.lineWin()));
        co_return;
    }
    Routine leave(const Spin&) override {
        darkenLights();
        co_return;
    }
    void breakOff() override {
        darkenLights();
        hideNumber();
    }

private:
    static bool pays(const Spin& spin, std::size_t reel) {
        return std::ranges::any_of(spin.reelsCombos(),
                                   [=](const Combo& win) { return win.Factor > 0 && win.hits(win.Line->Cells[reel]); });
    }
    // Once everything that hides the number has gone.
    Routine count(std::int64_t coins) {
        co_await until([this] { return game().state() == GamePhase::Win; });
        _counter->appear();
        const auto write = [this](double now) {
            _worth->setText(StringUtil::getPriceFormat(static_cast<std::int64_t>(now)));
        };
        co_await world()
            .tweens()
            .value<double>(0, static_cast<double>(coins), 1, write)
            .ease(Ease::Linear)  // in step with the win meter
            .with(*_worth);
        write(static_cast<double>(coins));
        co_await seconds(1);
        _counter->disappear();
    }
    void hideNumber() {
        game().BaseReels->layGrounds({});
        _counting.stop();
        if (_counter->object().active()) _counter->disappear();
    }
    void darkenLights() {
        for (const auto& light : *_lights) light->setActive(false);
    }

    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == Part; }

    const std::vector<Ref<SceneObject>> _held, _lucky;      // by reel
    const std::vector<Ref<SceneObject>>* _lights = &_held;  // in use
    const std::vector<PicturePtr> _litGrounds;              // by reel
    Ref<GameWidget> _counter;
    Ref<Label> _worth;
    RoutineHandle _counting;
};

Part* DigitRespins::make(Rules& rules) const {
    return new Shown<DigitRespinsRule, DigitRespinsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
