/*
 * Sets up a machine with three reels and one line, and the train of multipliers that its free
 * spins use up. Train::make pairs TrainRule, which decides, with TrainShow, which plays what was
 * decided. In a free spin the rule first multiplies the wins by one wagon, then lets a numbered
 * wild in the middle of the line push out the oldest wagon, and after the last free spin sets all
 * wagons back to 2X. The show gets the result of a spin as a TrainMoved, because the rule's own
 * wagons may have changed again by the time it is shown.
 */
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// The last seven multipliers that have landed in the middle of the line, which each bet keeps. In free spins each of
// them multiplies one spin, the oldest first.
struct Train {
    std::string_view Name = "Train";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of sevens and bars. Every multiplier in its middle becomes a wagon, and free spins are paid as often as the
// wagons say.
MACHINE(Machine103, "Seven Wagon Limited") {
    look({.Main = "#14502e",
          .Accent = "#ffd36a",
          .Buttons = "#b82c24",
          .InfoButton = "#245c9c",
          .BackgroundMain = "#ffd0a0",
          .FreeGameMain = "#9ab0ff",
          .Symbols = "* ink=#10241a; W2 wildx name=2X; W3 wildx name=3X; W5 wildx name=5X; W10 wildx name=10X; "
                     "W100 wildx name=100X",
          .Music = "machine_music_clockwork",
          .FreeGameMusic = "free_spins_music",
          .FeaturesTurnQuietly = true});
    symbols("W W2=2 W3=3 W5=5 W10=10 W100=100 R7 B7 B3 B2 B1 BN BL");
    group("WILDS", "W W2 W3 W5 W10 W100");
    // Among the wilds the outer strips have only the plain W and the middle one only W2, so a line
    // of three wilds has exactly one multiplier. BN is on the third strip alone.
    reels(R"(
          1 | BL:3 W:7 BL:2 B1:6 BL:2 R7:2 BL:2 B7:10 BL:2 B2:4 BL:2 B1:7 BL:2 B3:4 BL:2 B2:3 BL:2 B3:4
          1 | BL:3 W2:4 BL:4 B1:5 BL:2 R7 BL:2 B7:7 BL:2 B2:5 BL:2 B1:5 BL:2 B3:4 BL:2 B2:4 BL:2 B3:4
          1 | BL:3 W:10 BL:3 B1:9 BL:2 R7:2 BL:2 B7:9 BL:2 B1:8 BL:3 BN BL:3 B3:4 BL:2 B2:3 BL:3 B3
    )");
    // There is no BN on these strips, which is why the presets for them have no FG either.
    reels("free", R"(
          1 | BL:3 W:7 BL:3 B1:5 BL:3 R7 BL:2 B7:10 BL:2 B2:4 BL:2 B1:7 BL:2 B3:4 BL:2 B2:3 BL:2 B3:4
          1 | BL:3 W2:6 BL:2 B1:5 BL:2 R7 BL:2 B7:7 BL:2 B2:5 BL:2 B1:5 BL:2 B3:4 BL:2 B2:4 BL:2 B3:4
          1 | BL:3 W:9 BL:2 B1:9 BL:3 R7:2 BL:2 B7:10 BL:2 B1:8 BL:3 B2:2 BL:4 B3:2 BL:3 B2:2 BL:4 B3
    )");
    // B7 counts both as a seven and as a bar: B7 R7 B7 is ANYSEVEN, B7 B2 B1 is ANYBAR, and B7 B7
    // B1 is even BAR1.
    lines(1, R"(
        GRAND     10  all  W W100
        MAJOR     10  all  W W10
        MINOR     10  all  W W5
        MINI      10  all  W W3
        WILD      10  all  WILDS
        RED7      10  all  WILDS R7
        BAR7      6   all  WILDS B7
        BAR3      5   all  WILDS B3
        BAR2      4   all  WILDS B2
        BAR1      3   all  WILDS B7 B1
        ANYSEVEN  2   all  WILDS R7 B7
        ANYBAR    1   all  WILDS B7 B3 B2 B1
    )");
    symbolsMultiply();
    awaits("all WILDS on line");
    // The strips know only W2; the other multipliers come about here. The weights add up to 1000,
    // so W100 takes the place of one W2 in a thousand.
    add(DrawnSymbols{.Places = "W2", .Draws = "W2:639 W3:300 W5:50 W10:10 W100:1"});
    add(Landings{.When = "any=1 W2 W3 W5 W10 W100 on line"});
    // Comes before FreeSpins although it needs it: the rule looks that part up in join(), not in
    // its constructor.
    add(Train{});
    // Count has to agree with the length of the train, for the number of spins left picks the
    // wagon.
    add(FreeSpins{.When = "any=1 BN on line", .Count = "7", .More = "none", .Reels = "free"});
    // The tiers are what the line rules pay times the wild in the middle: MINI is 10 x 3 = 30 and
    // GRAND 10 x 100 = 1000. Change one and the other has to follow.
    add(Jackpots{.Tiers = "MINI 30 0.001, MINOR 50 0.001, MAJOR 100 0.001, GRAND 1000 0.001"});
    add(Tips{.Says = "A WHISTLE ON THE LINE WINS 7 FREE SPINS"});
    add(Greeting{.Symbols = "WILDS", .After = 2, .IsBeforeMusic = true});
    // Positions are strip entries on the line, counted from 0. The seventh spin, 1 1 11, puts BN
    // there and so wins the free spins.
    add(WelcomeSpins{.Stops = "1: 3 5 3, 2: 1 1 13, 3: 15 1 15, 4: 3 5 3, 5: 17 1 17, 6: 1 1 7, 7: 1 1 11"});
    presets(R"(
        FG: 10 10 11, WILD: 1 1 1, RED7: 5 5 5, BAR7: 7 7 7, BAR3: 13 13 13, BAR2: 15 15 15, BAR1: 3 3 3
        ANYSEVEN: 15 7 5, ANYBAR: 3 15 17
    )");
    presets("free", R"(
        WILD: 1 1 1, RED7: 5 5 5, BAR7: 7 7 7, BAR3: 13 13 13, BAR2: 15 15 15, BAR1: 3 3 3, ANYSEVEN: 15 7 5
        ANYBAR: 3 15 17
    )");
    tell("W", "Stands for any seven or bar on the line.");
    tell("W2 W3 W5 W10 W100",
         "Stand for any seven or bar, and multiply the win. In the middle of the line each of them becomes a new wagon "
         "of that bet's train. Between two wilds, 3X, 5X, 10X and 100X win a jackpot.");
    tell("BN",
         "On the line it wins 7 free spins. Each is multiplied by one wagon, and each new wagon brings another free "
         "spin.");
    returns(0.9145, 0x5dba5cd563feb441);
}

namespace pyxa {
namespace {

// One wagon for each free spin of a fresh win: the seven spins leave 6, 5 and so on down to 0
// after them, and these are the indices into the train.
constexpr std::size_t length = 7;
constexpr int usual = 2;

// What the train did in one spin. TrainShow reads it without asking whether it is there, so each
// spin must have one, also those in which nothing moves.
struct TrainMoved : Decision {
    std::vector<int> Wagons;  // after this spin, the newest first
    bool IsLonger = false;    // a new one has come
    int Paying = -1;          // the wagon that has multiplied it, in free spins
    int Times = 1;            // so often

    void members(engine::Members& m) override { m("Wagons", Wagons)("IsLonger", IsLonger)("Paying", Paying); }
};

// Keeps the train of the current bet, newest wagon first. It must have exactly seven wagons before
// a spin is decided; check() sees to that for what was kept, and couple() takes one away for each
// that it adds.
class TrainRule : public Deciding<TrainMoved> {
public:
    TrainRule(Rules& rules, const Train& options) : Deciding(rules, options.Name) {}

    const std::vector<int>& wagons() const { return _wagons; }

    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        // The wagon has to multiply before a new one joins, or the new one would shift the train
        // and another wagon would pay.
        order.at<&TrainRule::multiply>(Step::Factors, *this);
        order.at<&TrainRule::couple>(Step::Collect, *this);
        order.at<&TrainRule::arrive>(Step::End, *this);
    }
    void keptPerBet(engine::Members& m) override { m("Multipliers@arrMaxSum", _wagons); }
    // A train that is empty, too short or too long, or has a number that no wild carries, is
    // replaced as a whole by seven wagons of 2X. multiply() relies on this for its index.
    void check() override {
        const auto isKnown = [](int times) {
            return times == 2 || times == 3 || times == 5 || times == 10 || times == 100;
        };
        if (_wagons.size() != length || !std::ranges::all_of(_wagons, isKnown)) _wagons.assign(length, usual);
    }

private:
    // The last free spin has the newest wagon.
    void multiply(Spin& spin) {
        // Before the check for free spins, so that a base game spin gets its decision too, with
        // Paying still -1.
        TrainMoved& moved = decide(spin);
        if (!_rules.isPlaying(*_freeSpins)) return;
        // The first of seven free spins leaves 6 and takes the oldest wagon, the last leaves 0 and
        // takes the newest.
        moved.Paying = _freeSpins->leftAfterThis();
        moved.Times = _wagons[static_cast<std::size_t>(moved.Paying)];
        for (Combo& win : spin.reelsCombos()) win.Factor *= moved.Times;
    }
    void couple(Spin& spin) {
        // The middle cell of the middle reel, which is where the line runs. Symbols without a
        // multiplier do not get past the next check.
        const double times = spin.Reels[1].symbols()[1]->factor();
        if (times > 1) {
            _wagons.pop_back();
            _wagons.insert(_wagons.begin(), static_cast<int>(times));
            decide(spin).IsLonger = true;
            // The extra spin makes up for the shift. If wagon 3 pays and a new one comes, the next
            // in turn moves from 2 to 3; with one more spin, 3 are left after the next one too,
            // and it finds its wagon. Without it a wagon would be skipped.
            if (_rules.isPlaying(*_freeSpins)) _freeSpins->award(spin, 1);
        }
        decide(spin).Wagons = _wagons;
    }
    void arrive(Spin& spin) {
        // A wagon that came in the last free spin has already added another, so Left is not 0 then
        // and the train stays.
        const FreeSpinsPlayed* played = _freeSpins->in(spin);
        if (played && played->Left == 0) _wagons.assign(length, usual);
    }

    FreeSpinsRule* _freeSpins = nullptr;
    std::vector<int> _wagons;
};

// The wagons on the viaduct. The one that multiplies a free spin is lit; until then one or another rocks.
class TrainShow : public Show {
public:
    TrainShow(SlotGameController& game, TrainRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        // The art must have marks from wagon1 to wagon7, as value() throws without one. The mark
        // with number 1 is for the newest wagon.
        for (std::size_t i = 1; i <= length; i++) {
            const Rect place = art.mark("wagon" + std::to_string(i)).value();
            SceneObject& wagon = Skin::addObject(game.object(), "Wagon", place.center(), {place.width, place.height});
            wagon.add<Canvas>(46);
            wagon.add<AnimationMachine>(
                "Idle loop; Couple: pop 0.4 then Idle; Pay: cheer 1.2 then Idle; Rock: shake 0.5 then Idle");
            _wagons.emplace_back(Skin::addText(wagon, "", {}, wagon.place.size, Skin::golden(24)));
        }
    }

    void arrive() override { start(rock()); }
    void refresh() override { write(_rule.wagons()); }

    Routine begin(const Spin& spin) override {
        const TrainMoved* moved = _rule.in(spin);
        _isPaying = moved->Paying >= 0;
        // Lights count from 1 and wagons from 0. In the base game Paying is -1, and light 0 means
        // none.
        game().Lights->only("wagon", moved->Paying + 1);
        if (moved->Paying >= 0) game().play("multiplier_up");
        co_return;
    }
    Routine settle(const Spin& spin) override {
        const TrainMoved& moved = *_rule.in(spin);
        if (moved.Paying < 0 || spin.lineWin() == 0) co_return;
        animate(moved.Paying, "Pay");
        co_await game().pause(0.8);  // before its sign covers the train
        // The line win has been multiplied already, so it is divided again for the sign: 100 with
        // a wagon of 5X reads as 20 X 5.
        const std::string plain = StringUtil::getPriceFormat(spin.lineWin() / moved.Times);
        co_await game().PopUp->announce("THE WAGON PAYS", plain + " X " + std::to_string(moved.Times));
    }
    // The multiplier flies to the head of the train, and all wagons move up.
    Routine collect(const Spin& spin) override {
        const TrainMoved* moved = _rule.in(spin);
        if (!moved->IsLonger) co_return;
        const auto isNumbered = [](const SlotSymbol& symbol) { return symbol.factor() > 1; };
        const Tween flight = flyPrizes(game().object(), game().reels(), *_wagons[0]->object().parent(), isNumbered);
        // In a hurry the flight is not waited for, but the new numbers are still written.
        if (!game().isHurried()) co_await flight;
        game().play("meter_step");
        write(moved->Wagons);
        for (std::size_t i = 0; i < length; i++) animate(static_cast<int>(i), "Couple");
        co_await game().pause(0.4);
    }

    // After the last free spin plain wagons take the place of all, one after another.
    Routine play(const Spin& spin) override {
        const TrainMoved* moved = _rule.in(spin);
        if (moved->Paying != 0 || moved->IsLonger) co_return;
        game().Lights->only("wagon", 0);
        game().play("multiplier_reset");
        // The rule has already reset its train in arrive(); this only lets the labels follow. The
        // numbers come from the constant, since moved->Wagons is the train before the reset.
        for (std::size_t i = 0; i < length; i++) {
            write(i, usual);
            animate(static_cast<int>(i), "Couple");
            co_await game().pause(0.1);
        }
        co_await game().pause(0.5);
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    // Whatever was cut short, the labels end up with the rule's present wagons, no light is on,
    // and rocking may go on.
    void breakOff() override {
        _isPaying = false;
        game().Lights->only("wagon", 0);
        write(_rule.wagons());
    }

private:
    // Runs for as long as the show does. It keeps counting seconds while free spins pay and merely
    // moves nothing, so it need not be started again.
    Routine rock() {
        while (true) {
            if (!_isPaying) animate(static_cast<int>(_random.below(length)), "Rock");
            co_await seconds(1);
        }
    }

    void write(const std::vector<int>& wagons) {
        for (std::size_t i = 0; i < length; i++) write(i, wagons[i]);
    }
    void write(std::size_t wagon, int times) { _wagons[wagon]->setText(std::to_string(times) + "X"); }
    void animate(int wagon, const char* what) {
        // The list holds the labels, while the animation belongs to the wagon object above each of
        // them.
        _wagons[static_cast<std::size_t>(wagon)]->object().parent()->get<AnimationMachine>()->trigger(what);
    }

    const TrainRule& _rule;
    std::vector<Ref<Label>> _wagons;
    bool _isPaying = false;  // in free spins
    Random _random;
};

// Defined down here because it needs both classes complete, while MACHINE above needs only the
// declaration.
Part* Train::make(Rules& rules) const {
    return new Shown<TrainRule, TrainShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
