/*
 * Describes a machine of five reels and adds a part of its own to it, the lift of jackpots. The
 * MACHINE block lists reels, pays and features, which find one another by name. JackpotLift holds
 * the options and makes a rule together with a show. The rule counts bells through the respins,
 * records for each spin which jackpot they have reached and pays it in the last one. The show
 * reads these records and moves the plate and the lights of the meters after them.
 */
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// The symbols that begin the respins choose a jackpot by their number. Each further one lifts it to the next, and the
// last one is won.
struct JackpotLift {
    std::string_view Name = "JackpotLift";
    std::string_view Respins = "Respins";
    std::string_view Symbol;
    int From = 5;               // of them for the first
    std::string_view Jackpots;  // from the lowest up
    std::string_view Tense;     // the first of them that brings other music

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Fifty lines. A spin has either bells or buckets: bells start respins and choose their jackpot, buckets win free spins
// in which each of them pays what the player has found.
MACHINE(Machine196, "Hotel Skyward") {
    look({.Main = "#0f3d3a",
          .Accent = "#ffd98c",
          .Buttons = "#c02848",
          .InfoButton = "#2a64a0",
          .BackgroundMain = "#ffcf9a",
          .FreeGameMain = "#a8a0ff",
          .Symbols = "* ink=#0a2422; SCAT3_1 prize",
          .Music = "machine_music_classic",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "PIC1:3 PIC2:3 5 10"});
    symbols("WILD PIC1 PIC2 PIC3 PIC4 K Q J TEN NINE SCAT1* SCAT2* MYSTERY* SCAT3_1*");
    reels(R"(
         16 | TEN PIC3 NINE PIC2 K MYSTERY TEN PIC4 NINE Q PIC1 TEN PIC3 J TEN PIC2 NINE PIC3 Q PIC1 TEN PIC3 NINE
              PIC4 Q NINE PIC1 PIC1 PIC1 Q PIC2 K PIC3 Q K MYSTERY NINE TEN PIC2 NINE PIC3 Q PIC1 TEN PIC2 Q PIC3 TEN
              NINE PIC1 PIC3 Q PIC2 TEN PIC4 Q PIC2 NINE MYSTERY J PIC3 K NINE PIC2
          7 | PIC4 NINE PIC2 J PIC4 J WILD WILD WILD K PIC1 J PIC4 K PIC1 J PIC4 K PIC1 J PIC2 K PIC1 Q MYSTERY
              MYSTERY K J PIC1 PIC1 K Q PIC1 Q K MYSTERY MYSTERY TEN PIC3 NINE PIC2 J PIC4 PIC1 K PIC4 J PIC1 PIC1 K
              TEN PIC4 J PIC1 K PIC2 J PIC3 NINE WILD WILD WILD TEN
         11 | PIC1 K PIC1 PIC1 PIC1 J PIC1 J PIC4 Q MYSTERY MYSTERY MYSTERY K Q PIC3 K PIC2 J PIC1 K WILD WILD WILD J
              PIC3 NINE MYSTERY MYSTERY MYSTERY J PIC4 TEN PIC1 J PIC3 Q PIC4 J PIC2 K PIC4 PIC2 Q PIC4 J PIC3 K PIC4
              J PIC2 NINE J PIC4 K PIC1 PIC4 TEN WILD WILD WILD K TEN PIC1 K PIC2 NINE PIC3 Q J
         61 | TEN PIC3 J PIC2 PIC4 TEN PIC3 Q PIC4 J PIC3 Q PIC2 K PIC4 J MYSTERY MYSTERY K PIC1 NINE PIC4 J PIC2 K
              PIC3 Q PIC4 TEN PIC1 PIC1 J PIC2 K PIC1 J MYSTERY MYSTERY K NINE PIC4 Q PIC2 TEN PIC3 K PIC4 Q PIC1
              PIC1 NINE Q PIC4 NINE PIC3 Q PIC4 TEN PIC1 NINE WILD WILD WILD
         42 | TEN PIC4 K MYSTERY J PIC3 NINE PIC1 Q NINE PIC2 J PIC3 Q PIC1 K Q PIC4 K PIC2 NINE PIC3 Q K PIC4 TEN
              MYSTERY Q J PIC4 K PIC1 TEN PIC3 Q MYSTERY J NINE PIC2 K TEN PIC4 J PIC1 K PIC3 TEN PIC1 Q PIC4 J TEN
              PIC1 K TEN PIC2 J WILD WILD WILD NINE PIC3 Q TEN PIC1 K PIC2 NINE PIC3 Q J PIC2 TEN PIC1 K PIC4 J PIC1
              K NINE PIC4 Q PIC3 TEN WILD WILD WILD
    )");
    reels("free", R"(
          0 | TEN PIC3 NINE PIC2 K PIC1 TEN PIC4 NINE Q SCAT2 TEN PIC3 J TEN PIC2 NINE PIC3 Q SCAT2 TEN PIC3 NINE
              PIC4 Q NINE PIC1 Q PIC2 K PIC3 Q SCAT2 NINE TEN PIC2 NINE PIC3 Q PIC1 TEN PIC2 Q PIC3 TEN NINE PIC1
              PIC3 Q PIC2 TEN PIC4 Q PIC2 NINE PIC1 J PIC3 K NINE PIC2
          0 | PIC4 NINE PIC2 J PIC4 J WILD WILD WILD K PIC1 J PIC4 K PIC1 J PIC4 K PIC1 J PIC2 K PIC1 Q SCAT2 SCAT2 Q
              PIC1 K WILD Q PIC4 J WILD TEN PIC3 NINE PIC1 J PIC4 PIC1 K PIC4 J WILD K WILD TEN PIC4 J PIC1 K PIC2 J
              PIC3 NINE WILD WILD WILD TEN
          0 | PIC1 K WILD Q PIC3 J PIC1 J PIC4 Q WILD K PIC2 Q WILD K PIC2 J PIC1 K SCAT2 SCAT2 SCAT2 J PIC3 NINE
              WILD J PIC4 TEN PIC1 J PIC3 Q PIC4 J PIC2 K PIC4 PIC2 Q WILD J PIC3 K WILD J PIC2 NINE J PIC4 K PIC1
              PIC4 TEN WILD WILD WILD K
          0 | TEN PIC3 J PIC2 PIC4 TEN PIC3 Q PIC4 J WILD Q PIC2 K PIC4 J SCAT2 SCAT2 K PIC1 NINE PIC4 J PIC2 K PIC3
              Q PIC4 TEN WILD J PIC2 K PIC1 J WILD NINE PIC4 Q WILD TEN PIC3 K PIC4 Q WILD NINE PIC1 Q PIC4 NINE WILD
              Q PIC4 TEN PIC1 NINE WILD WILD WILD
          0 | TEN PIC4 K SCAT2 J PIC3 NINE PIC1 Q NINE PIC2 J PIC3 Q SCAT2 K Q PIC4 K WILD WILD NINE PIC4 TEN SCAT2 Q
              J PIC4 K SCAT2 TEN PIC3 Q WILD NINE PIC2 K TEN PIC4 J PIC1 K PIC3 TEN WILD Q PIC4 J TEN PIC1 K TEN PIC2
              J WILD WILD WILD NINE PIC3 Q TEN PIC1 K SCAT2 NINE PIC3 Q J PIC2 TEN PIC1 K PIC4 J PIC1 K NINE PIC4 Q
              PIC3 TEN WILD WILD WILD
    )");
    // One cell in nine shows a door plate, and one in 72 a bell.
    reels("respins", R"(
          0 | PIC1:7 SCAT3_1:8 K:7 PIC2:7 TEN:7 PIC3:7 SCAT1:1 J:7 PIC4:7 NINE:7 Q:7
          0 | = respins 1
          0 | = respins 1
          0 | = respins 1
          0 | = respins 1
    )");
    lines(50, R"(
        run with WILD  5    4    3    2
        PIC1           3    1    0.2  0.04
        PIC2           2    0.6  0.1  -
        PIC3           2    0.5  0.1  -
        PIC4           2    0.5  0.1  -
        K              1.5  0.4  0.1  -
        Q              1    0.2  0.1  -
        J              1    0.2  0.1  -
        TEN            1    0.2  0.1  -
        NINE           1    0.2  0.1  -
    )");
    // Five or more of either symbol are missing here because they start a feature instead.
    anywhere(R"(
        any    4  3
        SCAT1  2  1
        SCAT2  2  1
    )")
        .in("base");
    // The rows ask for exact numbers, and nine is the most there can be. The strips let the five
    // reels show up to 1, 2, 3, 2 and 1 of these symbols in their three rows. Longer stacks on a
    // reel would need further rows here and in PicksFor.
    anywhere(R"(
        MEGA   160  any=9  SCAT2
        GRAND  80   any=8  SCAT2
        MAJOR  20   any=7  SCAT2
        MINOR  10   any=6  SCAT2
        MINI   6    any=5  SCAT2
    )");
    // The amounts are those of the bucket table above, from 6 for MINI to 160 for MEGA, and should
    // be changed along with it.
    add(Jackpots{.Tiers = "MINI 6 0.01, MINOR 10 0.01, MAJOR 20 0.005, GRAND 80 0.002, MEGA 160 0.001",
                 .CountsAtOnce = true});  // before the door plates
    // The base reels hold neither bells nor buckets, just MYSTERY. One draw is shared by all of
    // these places, which is why the two don't meet in a spin: 59 in 100 draws give bells, 41
    // buckets.
    add(DrawnSymbols{.Places = "MYSTERY", .Draws = "SCAT1:590 SCAT2:410", .In = "base", .IsShared = true});
    // Each value stands before its weight. The weights add up to 862,600, so about seven plates in
    // ten pay 1, a 25 comes once in 8,626, and the average is about 1.36.
    add(ValuedCoins{.Coin = "SCAT3_1",
                    .Values = "25:100 20:500 15:1000 10:1000 5:2000 4:3000 3:5000 2:250000 1:600000",
                    .In = "Respins"});
    // The five in When has to agree with From in JackpotLift, which takes the first five bells as
    // the first jackpot.
    add(HoldAndRespin{.When = "any>=5 SCAT1", .Renewing = "SCAT1", .Reels = "respins"});
    // Five bells give MINI, six MINOR, seven MAJOR, eight GRAND and nine MEGA. Further bells in
    // the respins stay at MEGA. The other music begins with the eighth.
    add(JackpotLift{.Symbol = "SCAT1", .Jackpots = "MINI MINOR MAJOR GRAND MEGA", .Tense = "GRAND"});
    // The name sets this part apart from the coins of the respins and is what the pick board below
    // refers to.
    add(ValuedCoins{.Name = "Buckets", .Coin = "SCAT2", .In = "FreeSpins", .Pays = true});
    // Each number of buckets stands before the number of doors to open, so five buckets open two,
    // and nine open all ten of the two rows. What they hide is added up: a 3 and a 5 make each
    // bucket pay 8 in the free spins.
    add(PickBoard{.When = "any>=5 SCAT2",
                  .PicksFor = "5:2 6:4 7:6 8:8 9:10",
                  .Prizes = "25:20 20:50 15:550 10:900 5:2000 4:4000 3:7000 2:9000 1:2000",
                  .For = "Buckets",
                  .In = "base",
                  .Title = "WHAT SHALL EACH BUCKET PAY?",
                  .Cover = "door",
                  .Rows = "5 5",
                  .Sum = "EACH BUCKET PAYS",
                  .TellsCoins = true});
    add(FreeSpins{.When = "any>=5 SCAT2", .Count = "8", .More = "5", .Reels = "free"});
    add(CountedSymbols{.Symbol = "SCAT1", .GreetedFrom = 3});
    add(CountedSymbols{.Name = "CountedBuckets", .Symbol = "SCAT2", .GreetedFrom = 3});
    add(Tips{.Says = R"(
        FIVE BELLS WIN RESPINS, AND EACH FURTHER ONE LIFTS YOUR JACKPOT TO THE NEXT FLOOR
        FIVE CHAMPAGNE BUCKETS WIN FREE SPINS
    )"});
    add(Greeting{.Symbols = "SCAT1 SCAT2", .IsBeforeMusic = true});
    // The numbers are places on the strips, counted from 0, that stop in the middle row. 5 24 10
    // 14 14 shows 1, 2, 2, 0 and 0 MYSTERY, five in all, and 11 on the third reel brings its whole
    // stack of three and so the sixth. A symbol put into a base strip or taken out of it shifts
    // these places.
    presets(R"(
        SCATs x5: 5 24 10 14 14, SCATs x6: 5 24 11 14 14, SCATs x7: 5 24 11 15 14, SCATs x8: 5 24 11 16 14,
        SCATs x9: 5 24 11 16 25
    )");
    presets("free", "No Win: 12 12 12 12 12");
    // One number for each of the 15 cells, on the strip of the respins: 6 is the bell there, 1 the
    // door plate and 2 a plain K.
    presets("Respins", "BELL: 2 2 2 2 2 2 2 6 2 2 2 2 2 2 2, DOOR PLATES: 1 1 1 1 1 1 1 1 1 1 1 1 1 1 1");
    tell("WILD", "Stands for any symbol but the special ones.");
    tell("SCAT1 SCAT2", "Each spin brings either the porter's bells or champagne buckets, never both.");
    tell(
        "SCAT1",
        "Five or more win respins. Their number chooses a jackpot, and each further bell lifts it to the next one. You "
        "win it at the end.");
    tell("SCAT3_1",
         "Lands in respins, stays, and pays what is written on it. Door plates and bells give all three respins back.");
    tell("SCAT2",
         "Five or more win a jackpot and 8 free spins, and in these 5 more. First you open doors: what is behind them "
         "is what every bucket pays there.");
    returns(0.9142, 0x4a9ec9d323d18a39);
}

namespace pyxa {
namespace {

// What the rule has decided for one spin, and all that the show learns of the lift's movement.
// HasRisen means that the spin brought bells, even if the top had been reached before.
struct LiftMoved : Decision {
    std::size_t Jackpot = 0;  // from the lowest up
    bool HasRisen = false;

    void members(engine::Members& m) override { m("Jackpot", Jackpot)("HasRisen", HasRisen); }
};

// Adds up the bells from the spin that starts the respins to the last of them and turns their
// number into a place in the list of jackpots.
class JackpotLiftRule : public Deciding<LiftMoved> {
public:
    JackpotLiftRule(Rules& rules, const JackpotLift& options)
        : Deciding(rules, options.Name),
          _options(options),
          _symbol(rules.Tables.symbol(options.Symbol)),
          _jackpots(split(options.Jackpots)) {
        rules.Tables.record(options.Symbol, options.From, options.Jackpots);
    }

    Symbol symbol() const { return _symbol; }
    bool lifts(const SlotSymbol& symbol) const { return symbol.is(_symbol); }
    std::string_view jackpot(std::size_t index) const { return _jackpots[index]; }
    const HoldAndRespinRule& respins() const { return *_respins; }

    // The respins are looked up here and not in the constructor, so _respins is null until join
    // has run. Both move and respins() count on it.
    void join(Order& order) override {
        _respins = &_rules.part<HoldAndRespinRule>(_options.Respins);
        order.at<&JackpotLiftRule::move>(Step::Board, *this);
    }

private:
    void move(Spin& spin) {
        if (!_respins->in(spin)) return;
        // The spin that starts the respins belongs to them but isn't played as one. It sets the
        // count back, and its own bells are then the first to be added.
        if (!_respins->isPlayed(spin)) _bells = 0;
        const int before = _bells;
        // The count grows by what the reels of the present spin show, so a bell counts once for
        // each spin in whose Reels it stands.
        for (const SpunReel& reel : spin.Reels)
            _bells += static_cast<int>(std::ranges::count_if(reel.symbols(), [this](Symbol s) { return lifts(*s); }));
        LiftMoved& moved = decide(spin);
        // Seven bells give 7 - 5 = 2, the third jackpot, and min holds larger numbers at the last
        // one. From mustn't be above the number that starts the respins: a difference below 0
        // would turn into a huge std::size_t and end at the top jackpot.
        moved.Jackpot = std::min(static_cast<std::size_t>(_bells - _options.From), _jackpots.size() - 1);
        moved.HasRisen = _bells > before;
        const std::string_view jackpot = _jackpots[moved.Jackpot];
        // True from the jackpot named in Tense upwards. If the list doesn't have that name, find
        // gives its end, which no jackpot reaches.
        if (_jackpots.begin() + moved.Jackpot >= std::ranges::find(_jackpots, _options.Tense))
            _respins->becomeTense(spin);
        // Paid once, with the last respin, so the jackpots passed on the way up aren't paid. Each
        // name in the list needs a worth.
        if (_respins->isLast(spin)) spin.pay(jackpot, _rules.worth(jackpot).value());
    }

    // A copy, because the options passed to add are a temporary. The views in it and in _jackpots
    // just point at their text, which has to outlast the rule, as literals do.
    const JackpotLift _options;
    const Symbol _symbol;
    const std::vector<std::string_view> _jackpots;
    HoldAndRespinRule* _respins = nullptr;
    // Kept from one spin to the next, unlike the decision, which is made anew for each.
    int _bells = 0;
};

// A plate beside the reels names the jackpot that the lift has reached, and its meter shines.
class JackpotLiftShow : public Show {
public:
    JackpotLiftShow(SlotGameController& game, JackpotLiftRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& plate = Skin::addObject(game.object(), "JackpotLift", {568, -8}, {136, 120});
        plate.add<Canvas>(55);
        addPicture(plate, "counter", {{"main", game.Look.Main}});
        // The cheer lasts as long as the wait after each floor in settle.
        plate.add<AnimationMachine>("Idle loop; Up: cheer 0.8 then Idle");
        Skin::addText(plate, "YOU WIN THE", {0, 34}, {112, 28}, Skin::plain(16)).shrinksTo = 10;
        _name = Skin::addText(plate, "", {0, -12}, {90, 50}, Skin::golden(32));
        _name->shrinksTo = 14;
        _plate = plate.add<GameWidget>();
        plate.setActive(false);
    }

    // Nothing has been drawn yet: bells greet whoever comes.
    void arrive() override {
        // Made at the first arrival and kept, so that coming again doesn't add a second set.
        if (_lights.empty()) _lights = addMeterLights(game());
        for (const auto& reel : game().BaseReels->ReelControllers) {
            std::vector<Symbol> strip;
            // Only MYSTERY is exchanged and the strip keeps its length, so each stop still shows
            // what it did.
            for (const ReelSymbol& symbol : reel->View->strip())
                strip.push_back(symbol->Symbol->Name == "MYSTERY" ? _rule.symbol() : symbol->Symbol);
            reel->View->modifyStrip(strip, true);
        }
    }

    Routine begin(const Spin& spin) override {
        // The order of the two conditions matters: _isOn is set only when a respin is really
        // played. From the second respin on it is true already, and the plate stays as it is.
        if (!_rule.respins().isPlayed(spin) || std::exchange(_isOn, true)) co_return;
        // The plate gets its name before it appears. The value comes from rest, which kept it
        // after the spin that started the respins.
        reach(_first);
        _plate->appear();
    }

    Routine settle(const Spin& spin) override {
        const LiftMoved* moved = _rule.in(spin);
        // The bells of the starting spin count as a rise too, but the plate isn't out yet then, so
        // they don't fly.
        if (!moved || !moved->HasRisen || !_rule.respins().isPlayed(spin)) co_return;
        game().play("scatter_collect");
        co_await flyPrizes(game().object(), game().reels(), _plate->object(),
                           [this](const SlotSymbol& symbol) { return _rule.lifts(symbol); });
        // Two new bells at MINI go through MINOR to MAJOR, with a cheer for each. The body runs at
        // least once, so a bell that comes when MEGA is reached still gets its cheer, while min
        // keeps the place where it is.
        do {  // floor by floor
            game().play("multiplier_up");
            reach(std::min(_reached + 1, moved->Jackpot));
            _plate->object().get<AnimationMachine>()->trigger("Up");
            co_await seconds(0.8);
        } while (_reached < moved->Jackpot);
    }

    // The jackpot that comes with free spins shines as long as these go on.
    Routine collect(const Spin& spin) override {
        // Bucket wins carry the names of the jackpots, so the combo tells which meter to light.
        // Without a next spin nothing is lit. The index serves both lists, so the lights must be
        // as many as the jackpots at most and in their order.
        for (std::size_t i = 0; i < _lights.size() && spin.HasNext; i++) {
            if (spin.getCombo(_rule.jackpot(i))) light(i);
        }
        co_return;
    }

    void rest(const Spin& spin) override {
        // Taken while the plate is away, that is after the spin that starts the respins. Later
        // ones leave it alone, as _isOn is true by then.
        if (const LiftMoved* moved = _rule.in(spin); moved && !_isOn) _first = moved->Jackpot;
        // Comes after the line above, which still needs to know whether the plate was out.
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        // Also called when no respins were on, as after free spins, and then just the lights go
        // out.
        if (std::exchange(_isOn, false)) _plate->disappear();
        for (const auto& each : _lights) each->setActive(false);
    }

private:
    void reach(std::size_t jackpot) {
        _reached = jackpot;
        _name->setText(std::string(_rule.jackpot(jackpot)));
        light(jackpot);
    }
    // Lights one meter and darkens the rest, so the jackpot before needn't be put out first.
    void light(std::size_t jackpot) {
        for (std::size_t i = 0; i < _lights.size(); i++) _lights[i]->setActive(i == jackpot);
    }

    const JackpotLiftRule& _rule;
    Ref<GameWidget> _plate;
    Ref<Label> _name;
    std::vector<Ref<SceneObject>> _lights;  // round the meters, from the lowest up
    std::size_t _first = 0, _reached = 0;   // the jackpot that the respins begin with, and that on the plate
    bool _isOn = false;
};

// Defined down here because it needs the complete rule and show, while the MACHINE block needs no
// more than the options.
Part* JackpotLift::make(Rules& rules) const {
    return new Shown<JackpotLiftRule, JackpotLiftShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
