/*
 * Runs a three-reel machine whose free spins lead through twelve jackpots in rising order. The
 * rule turns the keys of a winning base spin into a first door, adds up the points of coins over
 * the free spins, and pays the door reached when no spins are left. For each of these spins it
 * writes a DoorsOpened, from which the show replays the same steps: it sends keys and coins
 * flying, lights points and doors, and names the prize. The rule counts doors from 0, the marks in
 * the art from 1. Coins are walked reel by reel on both sides, so that each one meets its own
 * number of spins.
 */
#include <numeric>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/FreeSpinsCounter.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

// The machine's jackpots stand behind doors. The keys that win the free spins open the first of them, and every five
// points of the coins that land there the next one. When the free spins are over, the last door that opened pays.
struct JackpotDoors {
    std::string_view Name = "Doors";
    // Key names one symbol, Coins a group of them.
    std::string_view Key, Coins;  // each coin has as many points as its number says
    // Each pair is a number and its weight.
    std::string_view Spins;       // free spins that a coin adds: "0:880 1:110"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars. Four keys or more win free spins, in which coins open the way to twelve jackpots.
MACHINE(Machine120, "Twelve Door Manor") {
    look({.Main = "#3a2a54",
          .Accent = "#b8ff9a",
          .Buttons = "#e07a1c",
          .InfoButton = "#3a6ac8",
          .BackgroundMain = "#b0a0ff",
          .FreeGameMain = "#90ffb0",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#180e2a; COIN1 name=1; COIN2 name=2; COIN3 name=3; COIN5 name=5",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .FeaturesTurnQuietly = true});
    symbols(
        "BLANK SEVEN BAR7 BAR3 BAR2 BAR1 KEY* WILD* WILD2X=2* WILD3X=3* WILD5X=5* COIN1=1* COIN2=2* COIN3=3* COIN5=5*");
    group("WILDS", "WILD WILD2X WILD3X WILD5X");
    group("COINS", "COIN1 COIN2 COIN3 COIN5");
    // A WILD3X between two SEVENs makes 10 into 30. The WILDs are on the middle strip alone, so a
    // line has at most one multiplier.
    symbolsMultiply();
    // WILD5X stands for every WILD on these strips; the part Wilds below draws which one it
    // becomes.
    reels(R"(
        30 | BLANK SEVEN BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR2 BLANK BAR1 BLANK BAR3 BLANK BAR2 BLANK BAR3 BLANK
             SEVEN BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR2 BLANK KEY KEY KEY BLANK BAR3 BLANK BAR2 BLANK BAR3 BLANK
             SEVEN BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR2 BLANK BAR1 BLANK BAR3 BLANK BAR2 BLANK BAR3
         1 | BLANK WILD5X BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR2 BLANK BAR1 BLANK WILD5X BLANK BAR2 BLANK BAR3
             BLANK WILD5X BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK WILD5X BLANK KEY KEY KEY BLANK BAR3 BLANK WILD5X BLANK
             BAR3 BLANK WILD5X BLANK BAR1 BLANK SEVEN BLANK WILD5X BLANK BAR2 BLANK BAR1 BLANK WILD5X BLANK BAR2 BLANK
             BAR3
        30 | BLANK SEVEN BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR1 BLANK KEY BLANK BAR3 BLANK BAR2 BLANK BAR3 BLANK
             SEVEN BLANK BAR2 BLANK SEVEN BLANK BAR7 BLANK BAR1 BLANK KEY KEY KEY BLANK BAR3 BLANK BAR2 BLANK BAR3 BLANK
             SEVEN BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR1 BLANK KEY BLANK BAR3 BLANK BAR2 BLANK BAR3
    )");
    // There is no KEY here, so more spins can come only from coins. COIN5 holds the place of each
    // coin until the part Coins draws its number.
    reels("free", R"(
         0 | BLANK SEVEN BLANK COIN5 BLANK SEVEN BLANK BAR7 COIN5 BAR2 BLANK BAR1 BLANK COIN5 BLANK BAR7 BLANK BAR3
             BLANK SEVEN BLANK COIN5 BLANK SEVEN BLANK BAR7 BLANK BAR2 BLANK COIN5 COIN5 COIN5 BLANK BAR7 BLANK BAR7
             BLANK BAR3 BLANK COIN5 BLANK BAR1 BLANK SEVEN BLANK BAR7 BLANK BAR2 COIN5 COIN5 BLANK BAR3 BLANK BAR2 BLANK
             BAR3
         0 | BLANK WILD5X BLANK BAR1 COIN5 SEVEN BLANK BAR7 BLANK COIN5 BLANK BAR7 BLANK WILD5X BLANK WILD5X BLANK BAR3
             BLANK WILD5X BAR7 BAR1 COIN5 SEVEN WILD5X BAR7 WILD5X WILD5X WILD5X COIN5 COIN5 COIN5 BLANK BAR3 WILD5X
             WILD5X WILD5X BAR3 BLANK WILD5X BLANK BAR1 BLANK SEVEN WILD5X WILD5X WILD5X BAR2 BAR7 BAR1 WILD5X WILD5X
             WILD5X BAR2 BLANK BAR3
         0 | BLANK SEVEN BLANK COIN5 BLANK SEVEN BLANK BAR7 COIN5 COIN5 COIN5 COIN5 BLANK BAR3 BLANK COIN5 BLANK BAR3
             BAR7 SEVEN BLANK COIN5 BLANK SEVEN BLANK BAR7 BLANK BAR1 BLANK COIN5 COIN5 COIN5 BLANK BAR7 BLANK BAR2
             BLANK BAR3 COIN5 COIN5 BAR7 BAR1 BLANK SEVEN BLANK BAR7 BLANK COIN5 BAR7 COIN5 BLANK BAR3 COIN5 COIN5 BLANK
             BAR3
    )");
    // BAR7 counts as a seven and as a bar: BAR7 BAR7 SEVEN fits ANY_7, while BAR7 BAR7 BAR3 fits
    // ANY_BAR.
    lines(5, R"(
        SEVEN    10   all  SEVEN WILDS
        BAR7     5    all  BAR7 WILDS
        BAR3     2    all  BAR3 WILDS
        BAR2     1    all  BAR2 WILDS
        BAR1     0.8  all  BAR1 WILDS
        ANY_7    0.6  all  SEVEN BAR7 WILDS
        ANY_BAR  0.4  all  BAR7 BAR3 BAR2 BAR1 WILDS
    )");
    // The weights add up to 1000. With a plain WILD counted as 1, the mean multiplier is 2: 0.4 +
    // 0.8 + 0.3 + 0.5.
    add(DrawnSymbols{
        .Name = "Wilds", .Places = "WILD5X", .Draws = "WILD:400 WILD2X:400 WILD3X:100 WILD5X:100", .In = "base"});
    // Also 1000 in all, but with a mean of 2.75, so the WILDs are worth more in free spins.
    add(DrawnSymbols{.Name = "FreeWilds",
                     .Places = "WILD5X",
                     .Draws = "WILD:150 WILD2X:350 WILD3X:300 WILD5X:200",
                     .In = "FreeSpins"});
    // Out of 1480, so a COIN5, which opens a door alone, comes once in 148 coins. The mean is
    // about 1.16 points, so a door takes between four and five coins.
    add(DrawnSymbols{
        .Name = "Coins", .Places = "COIN5", .Draws = "COIN1:1320 COIN2:100 COIN3:50 COIN5:10", .In = "FreeSpins"});
    // The least number of keys is also written in keysOfTheFirst, from which the first door is
    // counted. The two have to change together.
    add(FreeSpins{.When = "any>=4 KEY thrilling 3", .Count = "7", .Reels = "free", .AwaitsPress = true});
    // 120 coins in 1000 bring spins, and the mean is 0.133 for each coin. Raising it lengthens the
    // free spins twice over, as the added spins bring coins too.
    add(JackpotDoors{.Key = "KEY", .Coins = "COINS", .Spins = "0:880 1:110 2:7 3:3"});
    // The order is that of the doors, from the lowest to the highest: the rule uses the number of
    // a door as an index into these tiers. There have to be twelve, as many as the constant doors
    // says.
    add(Jackpots{.Tiers = R"(
        MINI_A 5 as static_a, MINI_B 8 as static_b, MINI_C 10 as static_c, MINI_D 15 as static_d
        MINOR_A 15 0.023, MINOR_B 20 0.019, MINOR_C 40 0.011
        MAJOR_A 75 0.0034, MAJOR_B 100 0.0017, MAJOR_C 150 0.00057, GRAND_A 300 0.000285, GRAND_B 400 0.000143
    )",
                 .Keys = "machine120-jackpot-*"});
    // The stops 30, 16 and 11 show three, no and one KEY. That makes four, just enough for the
    // free spins.
    add(WelcomeSpins{.Stops = "12: 30 16 11"});
    add(Tips{.Says = "FOUR KEYS IN FULL VIEW WIN 7 FREE SPINS"});
    add(Greeting{.Symbols = "*"});
    // Stops count from 0 and name the middle row. The three keys in a row stand at 29 to 31 on
    // each strip, so 30 shows three, 31 two and 32 one: KEYSx4 has 3 + 1 + 0.
    presets(R"(
        KEYSx4: 30 32 33, KEYSx5: 30 31 33, KEYSx6: 30 30 33, KEYSx7: 30 30 49, KEYSx8: 30 30 31, KEYSx9: 30 30 30
    )");
    tell("WILD", "Stands for any seven or bar on a line.");
    tell("WILD2X WILD3X WILD5X", "Stand for any seven or bar on a line and multiply the win.");
    tell("KEY",
         "Four or more of them in full view win 7 free spins. They also open the first door to the jackpots: the more "
         "keys, the higher it is.");
    tell("COIN1 COIN2 COIN3 COIN5",
         "Land in free spins, and may bring more of them. Every five points open the next door. When the free spins "
         "are over, you win the jackpot behind the last one that opened.");
    returns(0.8750, 0xbad9e3b4d753ff1a);
}

namespace pyxa {
namespace {

// The art has to have as many marks, from point1 to point5.
constexpr int pointsOfADoor = 5;
// With this many keys the first door is number 0, and each further key moves it up by one.
constexpr int keysOfTheFirst = 4;
// The show counts with this one, while the rule takes the number of tiers. They have to agree.
constexpr int doors = 12;

// The state of the doors for one spin: the base spin that wins the free spins, or one of these. It
// has the points before and after, so that the show can count up between them without looking at
// the rule's running totals.
struct DoorsOpened : Decision {
    int First = 0;           // of the doors, by the keys
    int Before = 0;          // points, up to this spin
    int Points = 0;          // and with it
    std::vector<int> Spins;  // that each of its coins brings, reel by reel

    void members(engine::Members& m) override { m("First", First)("Before", Before)("Points", Points)("Spins", Spins); }
};

// Carries the first door and the points from spin to spin. They start anew when a base spin has
// keys that count, and stay as they are through the free spins.
class JackpotDoorsRule : public Deciding<DoorsOpened> {
public:
    JackpotDoorsRule(Rules& rules, const JackpotDoors& options)
        : Deciding(rules, options.Name),
          Key(rules.Tables.symbol(options.Key)),
          _coins(rules.Tables.symbols(options.Coins)),
          _spins(rules, rules.Tables.weightedNumbers(options.Spins)) {}

    const Symbol Key;
    bool isCoin(const SlotSymbol& symbol) const { return symbol.isAnyOf(_coins); }

    // Expects a door from 0 to the last tier; callers limit it themselves.
    std::string_view jackpot(int door) const { return _jackpots->tiers()[static_cast<std::size_t>(door)].Name; }

    // The other parts are looked up here and not in the constructor, as the machine adds its
    // Jackpots after the doors. Collecting and paying are separate steps, since pay needs the
    // points of the last spin as well.
    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        _jackpots = &_rules.part<JackpotsRule>("Jackpots");
        order.at<&JackpotDoorsRule::open>(Step::Collect, *this);
        order.at<&JackpotDoorsRule::pay>(Step::Modes, *this);
    }
    // What the first coin brings. If each of them brought spins, a game would last for hundreds.
    std::vector<std::string> cheats() const override { return {"rnd", "0", "1 rnd", "2 rnd", "3 rnd"}; }
    // Fixes the draws of collect, coin after coin: with "1 rnd" the first brings one spin, and the
    // next is drawn by chance.
    void force(std::string_view spins) override { _spins.fix(spins); }

private:
    void open(Spin& spin) {
        // Free spins skip this block and so go on with the door and the points they have.
        if (spin.isBaseGame()) {
            const int keys = _freeSpins->When.count(spin);
            // Nothing is decided on such a spin, and the show finds no DoorsOpened and stays
            // still.
            if (keys == 0) return;
            // Four keys give 0, nine give 5. A count of one to three would give a door below 0, so
            // count has to give 0 or at least four.
            _first = keys - keysOfTheFirst;
            _points = 0;
        }
        DoorsOpened& opened = decide(spin);
        opened.First = _first;
        // Taken before collect adds to _points, and Points after it. If they are equal, no coin
        // has landed.
        opened.Before = _points;
        if (!spin.isBaseGame()) collect(spin, opened);
        opened.Points = _points;
    }

    // Adds the points of each coin in view and draws its spins. Spins gets one entry per coin,
    // zeros too, because the show matches entries to coins by their order.
    void collect(Spin& spin, DoorsOpened& opened) {
        opened.Spins.clear();
        for (const SpunReel& reel : spin.Reels) {
            for (Symbol symbol : reel.symbols()) {
                if (!isCoin(*symbol)) continue;
                _points += static_cast<int>(symbol->factor());
                opened.Spins.push_back(static_cast<int>(_spins.draw()));
            }
        }
        const int spins = std::accumulate(opened.Spins.begin(), opened.Spins.end(), 0);
        // Awarded as one sum for all coins of the spin, and not at all if it is 0.
        if (spins > 0) _freeSpins->award(spin, spins);
    }

    void pay(Spin& spin) {
        // Pays once, on the free spin after which none is left. Spins that coins have added put it
        // off.
        if (spin.isBaseGame() || _freeSpins->in(spin)->Left > 0) return;
        const auto& jackpots = _jackpots->tiers();
        // Whole groups of five points count, and the rest is lost. Five keys and 12 points give 1
        // + 12 / 5 = 3, which is MINI_D. Past the end the highest door stays: 5 + 40 / 5 = 13
        // becomes 11.
        const auto door = std::min(static_cast<std::size_t>(_first + _points / pointsOfADoor), jackpots.size() - 1);
        spin.pay(jackpots[door].Name, jackpots[door].Factor);
    }

    // The symbols of the group, of which each is worth its factor in points.
    const std::vector<Symbol> _coins;
    FixedDraw<double> _spins;
    FreeSpinsRule* _freeSpins = nullptr;
    const JackpotsRule* _jackpots = nullptr;
    // Number of the door that the keys have opened, counted from 0.
    int _first = 0;
    int _points = 0;  // in these free spins
};

// The door that is open shines, and those below it are dark. So do the points shine on the way to the next one.
class JackpotDoorsShow : public Show {
public:
    JackpotDoorsShow(SlotGameController& game, JackpotDoorsRule& rule)
        : Show(game, rule),
          _rule(rule),
          _art(MachineArt::of(game.Look.Art)),
          _target(Skin::addObject(game.object(), "Target", {}, {})) {}

    // Greets a reel as it stops if it has a coin. Base spins are left out.
    void land(const Spin& spin, SlotReelController& reel) override {
        const auto landed = spin.Reels[static_cast<std::size_t>(reel.reel().Index)].symbols();
        if (!spin.isBaseGame() && std::ranges::any_of(landed, [this](Symbol symbol) { return _rule.isCoin(*symbol); }))
            game().Landing->greet(reel, landed);
    }

    // Before the free spins are announced.
    Routine collect(const Spin& spin) override {
        const DoorsOpened* opened = _rule.in(spin);
        if (!opened || spin.isBaseGame() || opened->Points == opened->Before) co_return;
        // Spins can't be empty here, which max would not allow: the points have risen, so there
        // was at least one coin.
        if (std::ranges::max(opened->Spins) > 0) co_await giveSpins(*opened);
        int points = opened->Before;
        for (const auto& reel : game().reels().ReelControllers) {
            for (const ReelSymbol& coin : reel->getCurrentDisplayedSymbols()) {
                if (!_rule.isCoin(*coin->Symbol)) continue;
                co_await take(*coin, points, opened->First);
                points += static_cast<int>(coin->Symbol->factor());
            }
        }
    }

    // On the base spin that wins, the keys fly to the door they open. Free spins are shown by
    // collect.
    Routine play(const Spin& spin) override {
        const DoorsOpened* opened = _rule.in(spin);
        if (!opened || !spin.isBaseGame()) co_return;
        const Vec2 to = placeOf("rung" + std::to_string(opened->First + 1));
        // All flights share this one object as their aim, so it has to be moved before each of
        // them.
        _target->place.position = {to.x, to.y, 0};
        const auto isKey = [this](const SlotSymbol& symbol) { return symbol.is(_rule.Key); };
        const Tween flight = flyPrizes(game().object(), game().reels(), *_target, isKey);
        // A hurried game doesn't wait for the flight, but the door opens all the same.
        if (!game().isHurried()) co_await flight;
        co_await openDoor(opened->First);
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        game().Lights->only("rung", 0);
        game().Lights->only("point", 0);
        // With 0 no door is below the open one, so all plates are bright again.
        darkenBelow(0);
    }

private:
    // It flies to the next of the points. One that is worth all of them opens a door by itself, and leaves them alone.
    Routine take(ReelSymbolData& coin, int points, int first) {
        // lit is how many points shine already: 7 points are one door and 2 lights.
        const int worth = static_cast<int>(coin.Symbol->factor()), lit = points % pointsOfADoor;
        const bool isKey = worth == pointsOfADoor;
        const Vec2 to = placeOf("point" + std::to_string(isKey ? pointsOfADoor : lit + 1));
        _target->place.position = {to.x, to.y, 0};
        coin.view().Animator->play();
        game().play("scatter_collect");
        const Tween flight = flyFrom(game().object(), {&coin.view().object()}, *_target, coin.view().picture->picture);
        if (!game().isHurried()) co_await flight;
        // The door that the next full five opens. A coin that isn't worth five crosses that mark
        // at most once, since 4 + 3 = 7 stays below 10, so one number will do for the whole coin.
        const int door = first + points / pointsOfADoor + 1;
        if (isKey) {
            co_await climb(door);
            // Opening a door puts out the points. This coin took none of them, so those that shone
            // before are lit again.
            co_return game().Lights->upTo("point", lit);
        }
        // From 4 points, a COIN3 runs through 5, 6 and 7: the fifth light comes on and the door
        // opens, then the lights begin again with 1 and 2.
        for (int point = lit + 1; point <= lit + worth; point++) {
            game().Lights->upTo("point", (point - 1) % pointsOfADoor + 1);
            game().play("meter_step");
            co_await game().pause(0.3);
            if (point == pointsOfADoor) co_await climb(door);
        }
    }

    // The key has to arrive before the door opens, so each part is awaited.
    Routine climb(int door) {
        co_await carryKey(door);
        co_await openDoor(door);
    }

    // Coins that bring free spins say how many, and send them to their counter.
    Routine giveSpins(const DoorsOpened& opened) {
        SceneObject& said = Skin::addObject(game().object(), "CoinSpins", {}, {});
        said.add<Canvas>(60);
        FreeSpinsCounter& counter = *game().object().find("FreeSpinsCounter")->get<FreeSpinsCounter>();
        // Moves on with each coin, also with those that bring nothing; otherwise a later coin
        // would show the number of another.
        auto spins = opened.Spins.begin();
        for (const auto& reel : game().reels().ReelControllers) {
            for (const ReelSymbol& coin : reel->getCurrentDisplayedSymbols()) {
                if (!_rule.isCoin(*coin->Symbol)) continue;
                const int count = *spins++;
                if (count == 0) continue;
                Label& text = Skin::addText(said, "+" + std::to_string(count), {}, {120, 70}, Skin::golden(54));
                text.object().setWorldPosition(coin->view().object().worldPosition());
                text.object().place.position.x += 34;  // beside its points
                text.object().place.position.y += 28;
                text.object().place.scale = {0.3F, 0.3F, 1};
                // The text grows at once, rests, and starts for the counter after 0.7 seconds.
                world().tweens().scale(text.object(), {1, 1, 1}, 0.35F).ease(Ease::OutBack);
                world()
                    .tweens()
                    .move(text.object(), counter.object().place.position, 0.6F)
                    .delay(0.7F)
                    .ease(Ease::InQuad);
            }
        }
        game().play("scatter_collect");
        // As long as the delay of 0.7 and the flight of 0.6 together, so the texts are removed on
        // arrival and not before.
        co_await game().pause(1.3);
        said.destroy();
        game().play("reward_arrive");
        // One sum for all the texts, the same that the rule has awarded.
        counter.bring(std::accumulate(opened.Spins.begin(), opened.Spins.end(), 0));
    }

    // From the last of the points to the door that they open.
    Routine carryKey(int door) {
        const Vec2 from = placeOf("point" + std::to_string(pointsOfADoor));
        SceneObject& key = Skin::addObject(game().object(), "Key", from, {90, 90});
        key.add<Canvas>(61);
        key.add<Image>(SymbolLook(*_rule.Key, game().Look.Symbols).picture({90, 90}));
        // Beyond the last door the key still flies to the twelfth, as the rule pays that one.
        const Vec2 to = placeOf("rung" + std::to_string(std::min(door, doors - 1) + 1));
        world().tweens().scale(key, {1.3F, 1.3F, 1}, 0.3F).ease(Ease::OutBack);
        world().tweens().move(key, {to.x, to.y, 0}, 0.5F).delay(0.3F).ease(Ease::InOutQuad);
        game().play("scatter_collect");
        // Fits the delay of 0.3 and the flight of 0.5.
        co_await game().pause(0.8);
        key.destroy();
    }

    // The middle of a mark in the machine's art, or the zero point if the art has no such mark.
    Vec2 placeOf(std::string_view mark) const {
        const auto place = _art.mark(mark);
        return place ? place->center() : Vec2{};
    }

    // Players are told what it would pay.
    Routine openDoor(int door) {
        // The same limit as in pay, so that the prize announced is the one that would be paid.
        door = std::min(door, doors - 1);
        game().play("meter_full");
        // The marks count from 1: door 0 is rung1.
        game().Lights->only("rung", door + 1);
        game().Lights->only("point", 0);
        darkenBelow(door);
        co_await game().pause(0.5);
        // The amount is read from the meter's own text, so players hear what they see there. A
        // hurried game leaves the announcement out.
        if (!game().isHurried()) co_await game().PopUp->announce("YOUR PRIZE IS NOW", plateOf(door).text());
    }

    ProgressiveJackpotCounter& plateOf(int door) const { return meterOf(game().object(), _rule.jackpot(door)); }
    // Sets every plate and not just the one that changes, so it also brightens those that an
    // earlier game has left dark.
    void darkenBelow(int open) {
        for (int door = 0; door < doors; door++)
            plateOf(door).object().getOrAdd<CanvasGroup>().alpha = door < open ? 0.35F : 1;
    }

    const JackpotDoorsRule& _rule;
    const MachineArt _art;
    // An empty object without a size, which marks where the next flight ends.
    const Ref<SceneObject> _target;
};

Part* JackpotDoors::make(Rules& rules) const {
    return new Shown<JackpotDoorsRule, JackpotDoorsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
