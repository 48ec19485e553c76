/*
 * Plays three reels for line wins and reads a fourth for a prize of its own. The rule finds its
 * partner parts by name in join; at the features step open asks won what stands in the middle,
 * then pays a jackpot tier or awards one spin. The show asks the same won before it holds back,
 * greets or celebrates the golden reel, so both agree on what counts. Camera and silence are
 * states that begin and collect set, and that settle, rest and breakOff must undo.
 */
#include "engine/ui/Canvas.h"
#include "slots/camera/WorldCameraController.h"
#include "slots/engine/dress/Fireworks.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// The last reel, which lies on no line. What it shows in its middle wins the jackpot of that name, or opens the part of
// that name.
struct GoldenReel {
    std::string_view Name = "GoldenReel";
    // Takes a group as well as single names; the rule turns the text into symbols when it is
    // built.
    std::string_view Symbols;
    std::string_view Greatest;  // wild

    // Only declared here, because the machine needs the options before the two classes that the
    // body uses are defined.
    Part* make(Rules& rules) const;
};

// Shared by the Greeting part and greet(), so that the symbols and the fireworks start together.
constexpr double welcome = 1.5;  // seconds until the player is welcomed

}  // namespace
}  // namespace pyxa

// Five lines over three reels, and a golden fourth one. It wins jackpots, or one more spin on better reels.
MACHINE(Machine122, "Gilda the Golden Goose") {
    look({.Main = "#4a4a8a",
          .Accent = "#ffe27a",
          .Buttons = "#c83a58",
          .InfoButton = "#2a8a5a",
          .BackgroundMain = "#ffd8f0",
          .FreeGameMain = "#ffe08a",
          .Symbols = "* ink=#1e1a40",
          .Music = "machine_music_blossom",
          .Tunes = "W100 features 5 10"});
    // The short name before the colon is used in strips and tables. A number after the equals sign
    // is the factor of a wild: W5 makes a GILDA win of 3 into 15.
    symbols("B:BLANK P1:PIC1 P2:PIC2 P3:PIC3 P4:PIC4 W:WILD W2:WILD2X=2 W5:WILD5X=5 W10:WILD10X=10 W100:WILD100X=100");
    symbols("RESPIN* ADD_WILDS* SUPER_MULTI* JACKPOT_MINI* JACKPOT_MINOR* JACKPOT_MEGA* JACKPOT_GRAND*");
    group("WILDS", "W W2 W5 W10 W100");
    group("GOLD", "RESPIN ADD_WILDS SUPER_MULTI JACKPOT_MINI JACKPOT_MINOR JACKPOT_MEGA JACKPOT_GRAND");
    symbolsMultiply();
    // W5, W10 and W100 lie on the second reel alone. The entries of the golden strip carry
    // weights: nine blanks of 300 and 181 for all the rest make 2881, so it stops on something
    // golden about once in 16 spins.
    reels(R"(
         9 | B W B P4 B P2 B P1 B W2 B P3 B P4 B P4 B P3 B P4 B P4 B P4 B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B P4 B
             P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B W B P3 B P2 B P4 B P1 B P4 B P1 B P4 B P3 B P4 B P4 B P4 B P3 B P2
             B P4 B P1 B P4
        21 | B W B P4 B P2 B P1 B W2 B P3 B W5 B P4 B W10 B P1 B W100 B P4 B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B P4
             B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B P4 B P1 B P4 B P1 B P4 B P3 B P4 B P4 B P4 B P3 B
             P2 B P4 B P1 B P4 B P4 B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4
             B P4 B P3 B P2 B P4 B P1 B P4 B P1 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B P4 B P1 B P4
         9 | B W B P4 B P2 B P1 B W2 B P3 B P4 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B P4 B
             P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B P4 B P1 B P4 B P1 B P4 B P3 B P4 B P4 B P4 B P3 B P2
             B P4 B P1 B P4
         1 | B:300 JACKPOT_GRAND:1 B:300 RESPIN:25 B:300 JACKPOT_MEGA:2 B:300 ADD_WILDS:50 B:300 JACKPOT_MINOR:3 B:300
             SUPER_MULTI:15 B:300 RESPIN:30 B:300 JACKPOT_MINI:30 B:300 RESPIN:25
    )");
    reels("respin", R"(
         0 | B W B P4 B P2 B P1 B W2 B P3 B P4 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B W B P1 B W B P3 B P1 B P4 B W B P3 B
             P2 B P4 B P1 B W B P3 B P1 B P4 B W B P3 B P2 B W B P1 B P4 B P1 B W B P3 B W B P4 B W B P3 B P2 B W B P1 B
             P4
         0 | B W B P4 B W B P1 B W2 B P3 B W5 B P4 B W10 B P1 B W100 B P4 B P3 B P2 B W B P1 B W B P3 B W B P4 B W B P3
             B P2 B P4 B P1 B W B P3 B W B P4 B W B P3 B P2 B W B P1 B P4 B P1 B W B P3 B W B P4 B W B P3 B P2 B W B P1
             B P4 B W B P3 B P2 B P4 B P1 B P4 B P3 B P1 B P4 B W B P3 B P2 B P4 B P1 B P4 B P3 B P1 B W B P4 B P3 B P2
             B P4 B P1 B W B P1 B P4 B P3 B P1 B W B P4 B P3 B P2 B W B P1 B P4
         0 | B W B P4 B P2 B P1 B W2 B P3 B P4 B P4 B P3 B P1 B P4 B P4 B P3 B P2 B W B P1 B W B P3 B P1 B P4 B W B P3 B
             P2 B P4 B P1 B W B P3 B P1 B P4 B W B P3 B P2 B W B P1 B P4 B P1 B W B P3 B W B P4 B W B P3 B P2 B W B P1 B
             P4
         1 | = 4
    )");
    // The second strip alternates blank and W, so half of its positions put a wild in the middle.
    // No wild here multiplies.
    reels("wilds", R"(
         0 | W W B P4 W W B P1 B W B P3 B W B P2 B W B P1 B W B P4 B W W W B W B W B W B P3 B W B P4 B W W W B W
         0 | B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W B W
         0 | B W W P4 B W B P1 B W B W W W B P4 B W B P1 W W W P4 B W B P2 B W W W B W B P3 B W B P4 B W B P3 B W
         1 | = 4
    )");
    // Each wild on these strips multiplies; plain W is left out. The golden reel is again the base
    // one.
    reels("multi", R"(
         0 | B W2 B P4 B P2 B P1 B W2 B P3 B W2 B P4 W2 P3 B P1 B P4 W2 P4 B P3 B P2
         0 | B W2 B W2 B W2 B W2 B W2 W2 P3 B W5 W2 P4 B W10 W2 P1 B W100 B P4 W2 B W2 P2
         0 | B W2 B P4 B P2 B P1 B W2 B P3 B W2 B P4 W2 P3 B P1 B P4 W2 P4 B P3 B P2
         1 | = 4
    )");
    // Rows overlap: three P2 fit TRIPLE_7 as well as ANY_7, while a mix such as P3 P2 P3 fits only
    // ANY_7 and pays 0.2.
    lines(5, R"(
        WILD      6    all  WILDS
        GILDA     3    all  P1 WILDS
        TRIPLE_7  2    all  P2 WILDS
        BLUE_7    1    all  P3 WILDS
        ANY_7     0.2  all  P2 P3 WILDS
        BAR       0.4  all  P4 WILDS
    )");
    add(GoldenReel{.Symbols = "GOLD", .Greatest = "W100"});
    // The second number is the factor times the chance on the golden strip. MINI has weight 30 of
    // 2881, and 5 * 30 / 2881 is 0.0521; GRAND has weight 1, and 50 / 2881 is 0.0174. Whoever
    // changes a weight there must work these out again.
    add(Jackpots{.Tiers = "MINI 5 0.0521, MINOR 10 0.0104, MEGA 25 0.0174, GRAND 50 0.0174"});
    // The names of these three parts must equal the symbols on the golden strip, because
    // GoldenReelRule finds each part by the name of its symbol.
    add(Respin{.Name = "RESPIN", .Holds = "GOLD", .Reels = "respin", .Title = "RESPIN"});
    add(Respin{.Name = "ADD_WILDS", .Holds = "GOLD", .Reels = "wilds", .Title = "MORE WILDS"});
    add(Respin{.Name = "SUPER_MULTI", .Holds = "GOLD", .Reels = "multi", .Title = "SUPER WILDS"});
    // Position 3 of the golden strip is RESPIN, as in the preset of that name.
    add(WelcomeSpins{.Stops = "9: - - - 3"});
    add(Greeting{.Symbols = "WILDS", .After = welcome, .IsBeforeMusic = true});
    add(Landings{.When = "all WILDS on line"});
    add(Tips{.Says = "YOU WIN WHAT STOPS IN THE MIDDLE OF THE GOLDEN REEL"});
    // Stops count from 0, the golden reel last. MEGA WIN2 shows P1 P1 W2, which pays 3 * 2, and
    // adds the GRAND of 50 from golden position 1.
    presets(R"(
        GILDA: 7 7 7 0, TRIPLE_7: 5 5 5 0, BLUE_7: 11 11 11 0, ANY_7: 11 5 11 0, BAR: 3 3 3 0
        WILD: 1 1 1 0, WILD2X: 9 9 9 0, WILD5X: 1 13 1 0, WILD10X: 1 17 1 0, WILD100X: 1 21 1 0
        RESPIN: 0 0 0 3, ADD_WILDS: 0 0 0 7, SUPER_MULTI: 0 0 0 11
        MEGA WIN1: 9 17 7 0 scripted_win, MEGA WIN2: 7 7 9 1 scripted_win, MEGA WIN3: 9 13 7 9 scripted_win
    )");
    tell("W", "Stands for any symbol on a line.");
    tell("W2 W5 W10 W100", "Stand for any symbol on a line and multiply the win.");
    tell("RESPIN ADD_WILDS SUPER_MULTI",
         "In the middle of the golden reel they give you one more spin, with more wilds on the other reels.");
    tell("JACKPOT_MINI JACKPOT_MINOR JACKPOT_MEGA JACKPOT_GRAND",
         "In the middle of the golden reel they win the jackpot of that name.");
    returns(0.8409, 0x479644de24cbda2e);
}

namespace pyxa {
namespace {

class GoldenReelRule : public Part {
public:
    GoldenReelRule(Rules& rules, const GoldenReel& options)
        : Part(rules, options.Name),
          Symbols(rules.Tables.symbols(options.Symbols)),
          Greatest(rules.Tables.symbol(options.Greatest)) {}

    const std::vector<Symbol> Symbols;
    const Symbol Greatest;
    // What has won, if anything.
    Symbol won(const Spin& spin) const {
        // Index 1 is the middle row. The base game check matters because the golden reel is held
        // during the spin it has given: without it the same symbol would win again there. Null
        // means that nothing was won, which callers must test.
        const Symbol shown = spin.Reels.back().symbols()[1];
        return spin.isBaseGame() && std::ranges::find(Symbols, shown) != Symbols.end() ? shown : nullptr;
    }

    void join(Order& order) override {
        // Looked up here and not in the constructor, since the machine adds GoldenReel before the
        // parts it needs.
        _jackpots = &_rules.part<JackpotsRule>("Jackpots");
        for (Symbol symbol : Symbols) {
            if (!symbol->Name.starts_with("JACKPOT_")) _opens[symbol] = &_rules.part(symbol->Name);
        }
        order.at<&GoldenReelRule::open>(Step::Features, *this);
    }

private:
    void open(Spin& spin) {
        const Symbol symbol = won(spin);
        if (!symbol) return;
        for (const JackpotsRule::Tier& tier : _jackpots->tiers()) {
            // JACKPOT_MINI matches the tier MINI and pays its factor, 5. Tiers and symbols must
            // therefore keep the same endings.
            if (symbol->Name == "JACKPOT_" + tier.Name) return spin.pay(tier.Name, tier.Factor);
        }
        // Reached by symbols that are no jackpot. A JACKPOT_ symbol without a tier would get here
        // too, and at() would throw, as join leaves those out of the map.
        _opens.at(symbol)->award(spin, 1);
    }

    const JackpotsRule* _jackpots = nullptr;
    std::map<Symbol, Part*> _opens;
};

class GoldenReelShow : public Show {
public:
    GoldenReelShow(SlotGameController& game, GoldenReelRule& rule)
        : Show(game, rule), _rule(rule), _sky(game.object().addChild("Fireworks")) {
        _sky->add<Canvas>(58);
    }

    void arrive() override { _welcome = start(greet()); }

    // Half of the time what the golden reel brings is worth waiting for. The one spin that it gives turns longer, and
    // the player comes closer.
    Routine begin(const Spin& spin) override {
        // Must come first: the welcome may still be turning the golden reel that this spin needs.
        co_await endWelcome();
        _isTeased = _random.below(2) == 0;
        if (spin.isBaseGame()) co_return;
        comeClose(true);
    }
    // A win of the one spin that it has given is worth fireworks, and so is one with the greatest wild.
    Routine settle(const Spin& spin) override {
        if (_camera) comeClose(false);
        // Index 1 is the second reel, the only one with W100 on its strips.
        const bool isGreat = !spin.isBaseGame() || spin.Reels[1].shows(_rule.Greatest);
        if (isGreat && spin.lineWin() > 0) raiseFireworks();
        co_return;
    }
    // What it wins shines alone, after the lines. Nobody wants to hear music until that is over.
    Routine collect(const Spin& spin) override {
        const Symbol won = _rule.won(spin);
        if (!won) co_return;
        _isSilent = true;
        game().Music->begin("silence");
        // Lives in the frame of this routine, so the pointer to it stays valid until showTrigger
        // is done.
        const Combo shown{.RuleName = won->Name, .Line = _middle.get(), .Hits = 1};
        co_await game().showTrigger(&shown, isJackpot(won) ? "bonus_trigger" : "feature_trigger");
    }
    void rest(const Spin& spin) override {
        // While another spin follows, the flag stays set and the silence lasts through it. The
        // exchange then clears the flag, so that each silence is ended once.
        if (!spin.HasNext && std::exchange(_isSilent, false)) game().Music->end();
    }
    void breakOff() override {
        _isSilent = false;  // the game ends all music that its shows have begun
        _welcome.stop();
        if (_camera) comeClose(false);
    }
    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        // Only a reel that has won is held back, so the wait never ends in a blank. In the spin
        // that it gives, won is null and nothing is held.
        return _isTeased && reel + 1 == spin.Reels.size() && _rule.won(spin);
    }
    bool covers(const Spin&, std::size_t) const override { return _welcome.isRunning(); }  // it doesn't land yet
    void land(const Spin& spin, SlotReelController& reel) override {
        const bool isLast = reel.reel().Index + 1 == static_cast<int>(spin.Reels.size());
        if (!isLast || !_rule.won(spin)) return;
        game().Landing->greet(reel, _rule.Symbols);
        game().play(isJackpot(_rule.won(spin)) ? "money_stack" : "gold_reel");
    }

private:
    // The same prefix by which the rule tells jackpots from symbols that open a part.
    static bool isJackpot(Symbol won) { return won->Name.starts_with("JACKPOT_"); }

    // The golden reel turns once while the eggs dance, and fireworks rise over the castle.
    Routine greet() {
        co_await seconds(welcome);
        raiseFireworks();
        SlotReelController& golden = *game().BaseReels->ReelControllers.back();
        // Turning to the stop it already shows leaves the reel as the player found it.
        const int stop = golden.View->currentSymbol()->Stop;
        // A copy, so the short time doesn't reach the shared profiles that comeClose changes.
        ReelsSpinData timing = game().BaseReels->SpinProfiles.back();
        timing.SpinningDuration = 0.33F;  // players are waiting
        co_await game().BaseReels->processReelSpin(golden, stop, timing, SpinDirection::DOWN);
    }

    // Whoever can't wait begins a game while the golden reel still turns. It lands first.
    Routine endWelcome() {
        // Before the golden reel turns, the routine can simply be stopped. Once it turns, the reel
        // is forced to land and the routine runs to its own end, so that it isn't cut off in the
        // middle of a turn.
        if (!game().BaseReels->isSpinning()) _welcome.stop();
        if (!_welcome.isRunning()) co_return;
        game().BaseReels->forceStop();
        co_await until([this] { return !_welcome.isRunning(); });
    }

    void raiseFireworks() {
        constexpr Vec2 places[] = {{-430, 190}, {470, 150}, {-300, 290}, {330, 280}, {-520, 40}};
        raiseRockets(*_sky, places, lightsOf(game().Look));
    }

    // Calls must alternate, because the time is added to the shared profiles and taken off again:
    // two closings in a row would leave each reel 4 seconds slower. _camera tells which state
    // holds, and callers check it before they pass false, which needs it set.
    void comeClose(bool isClose) {
        constexpr float longer = 2;
        for (auto& profile : game().BaseReels->SpinProfiles) profile.SpinningDuration += isClose ? longer : -longer;
        if (!isClose) return void(std::exchange(_camera, {})->revertTranslate(1.5F));
        _camera = WorldCameraController::forMachine(game().object());
        _camera->translate({0.145F, -0.082F, 0.2F}, 2.5F);  // towards STOP, which stays in sight with the meter
    }

    const GoldenReelRule& _rule;
    const Ref<SceneObject> _sky;
    const Line _middle = createLine("GOLD", "---1");  // of the golden reel
    RoutineHandle _welcome;
    engine::Random _random;
    Ref<WorldCameraController> _camera;  // while it is close
    bool _isTeased = false;
    bool _isSilent = false;
};

// Defined last, where both classes are complete.
Part* GoldenReel::make(Rules& rules) const {
    return new Shown<GoldenReelRule, GoldenReelShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
