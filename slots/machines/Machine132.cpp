/*
 * Builds a five-reel slot machine and three parts for it: bonus wheels, a rain of coins and
 * symbols that hop between games. Each part pairs a rule with a show; the rules of the wheels and
 * the rain decide and pay, and their shows play the stored decision back. Three SCAT1 make the
 * wheels' rule draw its wedges, and a rain wedge hands a number of coins to the rain's rule, which
 * is found by name. Wedges and prizes are stored in the order in which the shows use them up, so
 * both sides must keep to the same order.
 */
#include <numeric>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// The great wheel wins a jackpot, a prize that a small wheel multiplies, or a rain of coins. How many coins fall then a
// small wheel tells, too.
struct WeatherWheels {
    std::string_view Name = "Wheels";
    std::string_view When;   // see Trigger
    // Pairs of prize and weight. A prize may stand on several wedges, each with a weight of its
    // own.
    std::string_view Great;  // see Prizes; RAIN: see CoinRain
    std::string_view Times;  // or AGAIN: the prize is paid once, and the great wheel turns again
    std::string_view Coins;

    Part* make(Rules& rules) const;
};

// The player catches coins as they fall, each worth a number of bets, or takes what they are worth on average.
struct CoinRain {
    // WeatherWheelsRule::join looks the rain up by this very name, so the two must stay the same.
    std::string_view Name = "CoinRain";
    // Pairs of bets and weight, drawn from anew for each coin.
    std::string_view Prizes;

    Part* make(Rules& rules) const;
};

// Between games the symbols can't stand still: every few seconds some of them hop, these always.
struct RestlessSymbols {
    std::string_view Name = "RestlessSymbols";
    std::string_view Always;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// 15 lines over five reels, without a wild. Three rainclouds turn a wheel with four jackpots and a rain of coins on it.
MACHINE(Machine132, "Umbrella Boulevard") {
    look({.Main = "#3a5a8a",
          .Accent = "#ffe08a",
          .Buttons = "#d8405a",
          .InfoButton = "#2a9a8a",
          .BackgroundMain = "#b0c8e8",
          .FreeGameMain = "#ffd0e0",
          .Symbols = "* ink=#16243e",
          .Wheel = "silver lamps @scatter #d8405a #3a5a8a; Small silver lamps #3a5a8a #e8a030 #7a4a9a",
          .Music = "machine_music_classic"});
    symbols("PIC1 PIC2 PIC3 PIC4 K Q J SCAT1*");
    // SCAT1 stands on the first, third and fifth strips alone, and two on one strip are at least
    // four stops apart. A window of up to four rows so shows three at most, and that is why the
    // wheels and the scatter pay need to look for exactly three only.
    reels(R"(
         6 | PIC3 J PIC2 K J Q SCAT1 Q PIC3 J Q PIC2 J PIC3 Q PIC1 Q PIC3 J PIC4 Q J Q PIC2 K PIC3 Q SCAT1 Q PIC2 J PIC3
             Q PIC1 Q PIC2 Q PIC3 Q J PIC1 PIC3 Q PIC2 Q PIC4 Q PIC2 J SCAT1 J PIC3 K J PIC2 K J PIC2
         2 | PIC4 J PIC2 J PIC1 J K PIC2 J PIC4 K J PIC1 K PIC4 Q PIC2 PIC4 K K Q PIC1 Q PIC4 J PIC2 Q PIC3 J PIC1 J
             PIC4 PIC1 K PIC4 J K Q PIC4 J PIC1 K PIC2 Q Q PIC4 J PIC1 K PIC2 J PIC3 PIC1 Q
         2 | PIC1 K SCAT1 Q PIC3 J PIC1 J PIC4 K K PIC2 Q PIC1 K PIC2 J SCAT1 K J PIC3 J J PIC4 Q J PIC1 K PIC4 PIC2 Q
             PIC1 J PIC3 K PIC4 J PIC2 J SCAT1 PIC1 K PIC1 PIC4 Q PIC1 K PIC4 PIC2 Q PIC1 J PIC3 K
         6 | Q PIC3 J PIC4 J PIC1 Q PIC2 K PIC1 J K PIC2 J PIC4 J PIC2 K PIC1 Q PIC4 Q J PIC2 K PIC1 J J PIC4 Q PIC2 Q
             PIC1 K PIC4 Q PIC3 J PIC1 Q PIC4 J PIC3 Q PIC1 Q PIC1 J Q PIC4 J PIC3 Q PIC1
         7 | Q PIC4 K PIC2 J PIC3 J SCAT1 Q J PIC1 J PIC3 Q SCAT1 K Q PIC4 K SCAT1 K PIC4 Q PIC1 Q PIC3 Q J SCAT1 K Q
             PIC1 J PIC1 K PIC3 Q PIC2 Q PIC1 J Q PIC1 SCAT1 Q PIC2 J J PIC1 Q Q PIC1 K SCAT1 J PIC3 Q J SCAT1 Q PIC1 K
             SCAT1 J PIC1 K J PIC4 Q PIC3 Q K PIC1 J PIC1
    )");
    // No strip holds a wild, so a run consists of one symbol. J is the only one that pays for two.
    lines(15, R"(
        run   5       4       3     2
        PIC1  20.833  16.667  12.5  -
        PIC2  8.333   6.667   5     -
        PIC3  4.167   3.333   2.5   -
        PIC4  1.667   1.333   1     -
        K     0.833   0.667   0.5   -
        Q     0.417   0.333   0.25  -
        J     0.083   0.067   0.05  0.033
    )");
    anywhere(R"(
        any    3
        SCAT1  1
    )");
    // The great wheel's weights add up to 12,200: 4,400 for jackpots, 5,900 for numbers and 1,900
    // for rain, which so comes in about 16 of 100 turns. AGAIN has 60 of the 525 of its wheel. The
    // best number is 25 x 5 = 125 bets, which the text for SCAT1 tells, too.
    add(WeatherWheels{.When = "any=3 SCAT1",
                      .Great = "GRAND:100 MAJOR:300 MINOR:1000 MINI:3000 25:200 15:250 12:500 10:2000 RAIN:400 "
                               "RAIN:500 RAIN:500 RAIN:500 25:200 15:250 12:500 10:2000",
                      .Times = "5:15 4:100 3:150 2:200 AGAIN:60",
                      .Coins = "20:5000 100:10 50:50 40:100 30:1000"});
    // The weights add up to 19,410 and the prizes times their weights to 168,500, so a coin is
    // worth about 8.68 bets on average.
    add(CoinRain{.Prizes = "250:10 100:100 50:500 20:800 10:5000 5:13000"});
    add(Jackpots{.Tiers = "MINI 15 0.005, MINOR 30 0.002, MAJOR 50 0.0015, GRAND 75 0.001"});
    // Stops 6, 2 and 7 are SCAT1 on the first, third and fifth strips, so these turn the wheels.
    // They have to be found anew when the strips change.
    add(WelcomeSpins{.Stops = "8: 6 0 2 0 7"});
    add(Greeting{.Symbols = "*"});
    add(RestlessSymbols{.Always = "SCAT1"});
    // Stops count from zero along each strip: 15 4 0 5 10 is PIC1 on all five.
    presets(R"(
        PIC1: 15 4 0 5 10, PIC2: 2 2 11 7 3, PIC3: 0 27 4 1 5, PIC4: 19 0 8 3 1
        K: 24 6 1 8 15, Q: 5 15 12 0 0, J: 1 1 5 2 4, SCAT1: 6 9 2 9 7
    )");
    tell("SCAT1",
         "Three of them turn the wheel, at times more than once: for one of four jackpots, for up to 125 times your "
         "bet, or for rain. When it rains, catch the coins and keep them all, or take a sure sum instead.");
    returns(0.9399, 0x4cfdc34f08519bde);
}

namespace pyxa {
namespace {

// --- The wheels ----------------------------------------------------------------------------------------------------

struct WheelsTurned : Decision {
    // For example 7, 4, 8, 0: the wedge 10 with AGAIN, then RAIN with 20 coins. A jackpot needs no
    // small wheel, so it leaves an odd number of entries.
    std::vector<int> Wedges;  // on which the wheels stop: the great one, a small one, and again
    // Rain isn't in it either, since CoinRain pays that under its own name.
    double Factor = 0;        // that they pay in bets, without jackpots

    void members(engine::Members& m) override { m("Wedges", Wedges)("Factor", Factor); }
};

// Settles all turns within one step of the spin, drawing, paying and recording them, so that
// nothing is left for the show to decide.
class WeatherWheelsRule : public Deciding<WheelsTurned> {
public:
    WeatherWheelsRule(Rules& rules, const WeatherWheels& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          Great(rules, options.Great),
          Times(rules, options.Times),
          Coins(rules, options.Coins) {
        // All three wheels carry numbers, so the small ones get a prefix to be told apart, as in
        // "times 5" or "coins 20".
        testersFix(Great);
        testersFix(Times, "times ");
        testersFix(Coins, "coins ");
    }

    const Trigger When;
    Prizes Great, Times, Coins;
    static bool isRain(const Prizes::Prize& prize) { return prize.Text == "RAIN"; }

    void join(Order& order) override {
        Great.connect("RAIN");
        Times.connect("AGAIN");
        // The machine must add a CoinRain part beside the wheels, or a RAIN wedge has nobody to
        // hand its coins to.
        _rain = &_rules.part("CoinRain");
        order.at<&WeatherWheelsRule::turn>(Step::Features, *this);
    }
    void force(std::string_view text) override {
        Part::force(std::string(text) + (text.ends_with("AGAIN") ? " rnd" : ""));  // or the wheels would never stop
    }
    std::string_view bonusGame() const override { return "wheel_bonus"; }

private:
    void turn(Spin& spin) {
        // No decision is made then, and by its absence the show knows that it has nothing to play.
        if (!When.in(spin)) return;
        WheelsTurned& turned = decide(spin);
        while (turnOnce(spin, turned)) {
        }
    }

    // Whether the great wheel turns again.
    bool turnOnce(Spin& spin, WheelsTurned& turned) {
        // Rain and jackpots are dealt with first and end the feature; only a number goes on to the
        // wheel of factors, and only AGAIN there brings another turn.
        const Prizes::Prize& prize = stop(Great, turned);
        if (isRain(prize)) {
            _rain->award(spin, static_cast<int>(stop(Coins, turned).Factor));
            return false;
        }
        if (!prize.Name.empty()) {
            Great.give(spin, prize, Name);
            return false;
        }
        const Prizes::Prize& times = stop(Times, turned);
        const bool isAgain = times.Text == "AGAIN";
        // 12 with the factor 3 pays 36. 12 with AGAIN pays 12, and the next turn adds its own win
        // to that.
        const double factor = prize.Factor * (isAgain ? 1 : times.Factor);
        turned.Factor += factor;
        spin.pay(Name, factor);
        return isAgain;
    }

    // Records the wedge and not its prize, because equal prizes stand on several wedges and the
    // show has to stop on the one that was drawn.
    static const Prizes::Prize& stop(Prizes& wheel, WheelsTurned& turned) {
        const std::size_t wedge = wheel.draw();
        turned.Wedges.push_back(static_cast<int>(wedge));
        return wheel[wedge];
    }

    Part* _rain = nullptr;
};

// The great wheel steps aside for the small one, which is only seen when it is its turn.
class WeatherWheelsShow : public Show {
public:
    WeatherWheelsShow(SlotGameController& game, WeatherWheelsRule& rule) : Show(game, rule), _rule(rule) {
        WheelLook its = wheelLook(game.Look, rule.Name);
        its.wedges = texts(rule.Great, "X");
        its.size = 820;
        _great = addWheelPlace(game.object(), game.Look, std::move(its));
        // What moveGreat shifts as one. The boards don't move along, so turnSmall hides them
        // instead.
        _greatOnes = {_great->Wheel->object(), *_great->object().find("wheel_stand"),
                      *_great->object().find("wheel/shadow")};
        _stand = Skin::addImage(_great->object(), "wheel_stand", {430, -307}, {420, 434}, {{"main", game.Look.Main}})
                     .object();
        _stand->setActive(false);
        _times = addSmall(texts(rule.Times, "X"));
        _coins = addSmall(texts(rule.Coins, " COINS"));
    }

    Routine play(const Spin& spin) override {
        const WheelsTurned* turned = _rule.in(spin);
        if (!turned) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        game().Music->begin("wheel_music");
        co_await game().PopUp->announce("YOU WIN", "WHEEL BONUS");
        moveGreat(0, 0);  // it may have been left aside
        hideSmall();
        // turnSmall hides the boards and shows them again only at its end, so a show that was cut
        // short may have left them hidden.
        _great->Boards->setActive(true);
        _great->tell(1, 0);
        _great->ask(*_great->Wheel);
        co_await _great->lookUp();
        co_await _great->awaitPress(*_great->Wheel);
        std::int64_t won = 0;
        // Even entries belong to the great wheel, odd ones to a small one. Take 7, 4, 6, 3: 10
        // with AGAIN brings won to 10 bets, then 12 with the factor 2 makes 34 in all, and the
        // count after the loop runs from 10 to 34.
        for (std::size_t i = 0; i < turned->Wedges.size(); i += 2) {
            const Prizes::Prize& prize = _rule.Great[static_cast<std::size_t>(turned->Wedges[i])];
            _great->tell(0, won);
            co_await _great->spin(turned->Wedges[i], game());
            // Missing after a jackpot, which has no small wheel.
            if (i + 1 < turned->Wedges.size())
                co_await turnSmall(WeatherWheelsRule::isRain(prize), turned->Wedges[i + 1]);
            // The last win is left to the count after the loop, where it goes with the
            // celebration.
            if (i + 2 >= turned->Wedges.size()) break;
            // Another turn follows only on AGAIN, so the number counts once here, just as turnOnce
            // has paid it.
            const std::int64_t more = inCoins(prize.Factor, spin.Bet);
            _great->tell(1, won);  // AGAIN
            co_await _great->count(won, won + more);
            won += more;
        }
        _great->celebrate(std::max(turned->Factor, 10.0));  // as much as other wheels do for jackpots and bonus games
        co_await _great->count(won, inCoins(turned->Factor, spin.Bet));
        co_await seconds(1);
        co_await _great->lookDown();
        game().Music->end();
        // Zero if the first turn brought a jackpot or rain: neither is part of Factor, so this
        // show has nothing to count.
        if (turned->Factor == 0) co_return;
        game().count(inCoins(turned->Factor, spin.Bet));  // the wheel's board has told it
    }

private:
    // Only plain numbers get the unit: "25X" or "20 COINS", but "GRAND", whose prize has a name.
    static std::vector<std::string> texts(const Prizes& wheel, std::string_view unit) {
        std::vector<std::string> texts;
        for (const Prizes::Prize& prize : wheel)
            texts.push_back(std::string(prize.Text) + std::string(prize.Factor > 0 && prize.Name.empty() ? unit : ""));
        return texts;
    }

    // Both small wheels lie in the same place on the same stand, so no more than one may be active
    // at a time. They start hidden.
    Ref<WheelController> addSmall(std::vector<std::string> wedges) {
        WheelLook its = wheelLook(game().Look, "Small");
        its.wedges = std::move(wedges);
        its.position = {430, -90};
        its.size = 480;
        WheelController& wheel = addWheel(_great->object(), its);
        wheel.object().setActive(false);
        return wheel;
    }

    // The great wheel has to be aside before the small one appears, and the small one gone before
    // the great one comes back, or they would overlap.
    Routine turnSmall(bool isRain, int wedge) {
        WheelController& wheel = isRain ? *_coins : *_times;
        _great->Boards->setActive(false);  // the small one stands before them
        co_await moveGreat(-250, 0.5F);
        for (SceneObject* shown : {&*_stand, &wheel.object()}) shown->setActive(true);
        game().play("window_open");
        co_await seconds(0.6);
        co_await _great->spin(wheel, wedge, game());
        co_await seconds(0.8);
        wheel.forget();
        hideSmall();
        co_await moveGreat(0, 0.5F);
        _great->Boards->setActive(true);
    }
    // Starts one tween for each object and returns the last. As all take equally long, awaiting
    // that one is enough. Height is kept, so each object only slides sideways.
    Tween moveGreat(float x, float seconds) {
        Tween move;
        for (const auto& object : _greatOnes) {
            const Vec3 to{x, object->place.position.y, 0};
            move = world().tweens().move(*object, to, seconds).ease(Ease::InOutQuad).with(*this);
        }
        return move;
    }
    void hideSmall() {
        for (SceneObject* shown : {&*_stand, &_times->object(), &_coins->object()}) shown->setActive(false);
    }

    const WeatherWheelsRule& _rule;
    Ref<WheelPlace> _great;
    Ref<WheelController> _times, _coins;
    std::vector<Ref<SceneObject>> _greatOnes;  // the great wheel and its stand
    Ref<SceneObject> _stand;                   // of either small one
};

// Defined down here because Shown needs both classes complete, while the machine above needs only
// the options.
Part* WeatherWheels::make(Rules& rules) const {
    return new Shown<WeatherWheelsRule, WeatherWheelsShow>(rules, *this);
}

// --- The rain ------------------------------------------------------------------------------------------------------

enum SeaAnswer { Catch, TakeAverage };

struct CoinsFallen : Decision {
    std::vector<double> Prizes;  // in bets, in the order in which they are caught
    double Average = 0;          // that so many are worth
    bool IsTaken = false;        // in place of them

    // Coins of 5, 5 and 20 make 30 bets when caught; once IsTaken is set, the prizes no longer
    // matter.
    double factor() const { return IsTaken ? Average : std::accumulate(Prizes.begin(), Prizes.end(), 0.0); }
    void members(engine::Members& m) override { m("Prizes", Prizes)("Average", Average)("IsTaken", IsTaken); }
};

// Takes no step of its own in the spin, hence the empty join: it acts only when the wheels call
// award.
class CoinRainRule : public Deciding<CoinsFallen> {
public:
    CoinRainRule(Rules& rules, const CoinRain& options)
        : Deciding(rules, options.Name), _prizes(rules.Tables.weightedNumbers(options.Prizes)) {}

    void join(Order&) override {}
    void award(Spin& spin, int coins) override {
        CoinsFallen& fallen = decide(spin);
        // All coins are drawn before the player is asked, so the answer chooses between two
        // settled sums and skill in catching changes nothing.
        for (int i = 0; i < coins; i++) fallen.Prizes.push_back(_rules.draw(_prizes));
        // Rounded to whole bets: 20 coins at about 8.68 make 173.6, so 174 are offered.
        fallen.Average = std::round(coins * mean());
        fallen.IsTaken = _rules.ask(spin, *this, Catch, Catch) == TakeAverage;
        spin.pay(Name, fallen.factor());
    }
    std::string_view bonusGame() const override { return "wheel_bonus+pick_bonus"; }

private:
    // The mean weighted by chance. It divides by the sum of the weights, so at least one of them
    // must be above zero.
    double mean() const {
        double sum = 0;
        for (std::size_t i = 0; i < _prizes.Values.size(); i++) sum += _prizes.Values[i] * _prizes.Weights[i];
        return sum / static_cast<double>(_prizes.Weights.sum());
    }

    const WeightedValues<double> _prizes;
};

// Where no coin falls.
class Air : public Component, public PointerTarget {
public:
    Event<> missed;

    // Presses alone count as trying; merely moving the pointer doesn't put off the automatic
    // catch.
    bool wants(PointerEvent::Kind kind) const override { return kind == PointerEvent::Kind::Down; }
    void onPointer(const PointerEvent&) override { missed(); }
};

// Coins fall before the machine. Whoever doesn't try to catch any for a while has one caught for them each second.
class CoinRainShow : public Show {
public:
    CoinRainShow(SlotGameController& game, CoinRainRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& place = Skin::addObject(game.object(), "BonusGame", {}, screen);
        place.add<Canvas>(150);
        Skin::addShroud(place, 0.45F).add<Air>().missed.add<&CoinRainShow::wait>(*this);
        _place = place.add<GameWidget>();
        // These sixteen are used over and over, since a coin that is caught or falls out of sight
        // goes back to the top. Their number has nothing to do with how many prizes there are.
        for (int i = 0; i < 16; i++) addCoin(place);
        _burst = Skin::addObject(place, "Burst", {}, {});
        _burst->add<ParticlesView>();
        _burst->add<Particles>(ParticleEffect{
            .picture = "star",
            .burst = 26,
            .life = {0.4F, 0.9F},
            .speed = {80, 300},
            .gravity = 300,
            .size = {12, 34},
            .spin = 240,
            .colors = {Color::hex(0xffe27a), Color::hex(0xffb02a), Color::hex(0xfff8d8)},
        });
        _sign = Skin::addObject(place, "Caught", {0, 296}, {640, 84});
        addPicture(*_sign, "meter", {{"main", game.Look.Main}});
        _caught = Skin::addText(*_sign, "", {}, {580, 70}, Skin::golden(50));
        _sign->setActive(false);
        // The buttons must keep the order of SeaAnswer, because the answer goes to the rule as it
        // is: 0 is Catch, 1 is TakeAverage.
        _question = addQuestion(place, {}, "IT IS GOING TO RAIN COINS", {"CATCH THEM", "TAKE IT"}, game.Look.Main);
        place.setActive(false);
    }

    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        game().Music->begin("bonus_music");
        _place->appear();
        co_await ask();
        // Read from the game's spin only after the question, because the answer settles IsTaken.
        const CoinsFallen& fallen = *_rule.in(game().spin());
        if (!fallen.IsTaken) co_await rain(fallen.Prizes);
        finish();
        const std::int64_t win = inCoins(fallen.factor(), game().bet());
        co_await game().PopUp->tell(win);
        game().Music->playTune(fallen.factor());
        game().count(win);
    }

    // Runs each frame: first all coins fall, then one is caught for a player who has let _catchAt
    // go by.
    void onUpdate() override {
        if (!_isRaining) return;
        const auto& time = world().time();
        for (const auto& coin : _coins) {
            coin->place.position.y -= 330 * time.delta;
            // The screen reaches down to -360 and a coin is 104 high, so at -420 it is wholly out
            // of sight and can jump unseen.
            if (coin->place.position.y < -420) lift(*coin);
        }
        if (time.now < _catchAt) return;
        const auto& coin = _coins[_random.below(static_cast<std::uint32_t>(_coins.size()))];
        // _catchAt stays as it is, so the next frame tries another coin at random until one is
        // well within the screen.
        if (std::abs(coin->place.position.y) > 250) return;  // the next one will be in sight
        catchCoin(*coin);
        // A second and not the full patience: if nobody touches the screen, 20 coins are caught
        // from the 5th to about the 24th second.
        _catchAt = time.now + 1;
    }

    // finish does all the clearing up, so a rain that is cut short leaves no coins, sign or music
    // behind.
    void breakOff() override { finish(); }

private:
    static constexpr Vec2 screen{1280, 720};
    static constexpr double patience = 5;  // seconds

    void addCoin(SceneObject& place) {
        SceneObject& coin = Skin::addObject(place, "Coin", {}, {104, 104});
        addPicture(coin, "symbol", {{"role", "coin"}, {"main", "#f0a818"}});
        coin.add<Button>().clicked.add<&CoinRainShow::press>(*this);
        coin.setActive(false);
        _coins.emplace_back(coin);
    }

    Routine ask() {
        const CoinsFallen& fallen = *_rule.in(game().spin());
        const std::string sum = StringUtil::getPriceFormat(inCoins(fallen.Average, game().bet()));
        const std::string coins = std::to_string(fallen.Prizes.size());
        game().play("offer");
        co_await _question->ask(sum, "TAKE THAT AT ONCE, OR CATCH " + coins + " FALLING COINS.");
        game().answer(_question->Answer);
    }

    // Takes the prizes by value, as the routine goes on over many frames and catchCoin reads them
    // all the while.
    Routine rain(std::vector<double> prizes) {
        _prizes = std::move(prizes);
        _next = 0;
        _sum = 0;
        write();
        _sign->setActive(true);
        for (const auto& coin : _coins) {
            // Lifted before it is shown, or it would flash up where the last rain left it.
            lift(*coin);
            coin->setActive(true);
        }
        _catchAt = world().time().now + patience;
        _isRaining = true;
        co_await until([this] { return _next == _prizes.size(); });
        _isRaining = false;
        for (const auto& coin : _coins) coin->setActive(false);
        // Long enough to read the total, and for the last prize's label, which floats for 1.1
        // seconds, to be gone.
        co_await seconds(1.5);
    }

    // Each press, on a coin or beside one, puts the automatic catch off to five seconds from now.
    void wait() { _catchAt = world().time().now + patience; }
    void press(Button& button) {
        wait();
        catchCoin(button.object());
    }

    void catchCoin(SceneObject& coin) {
        // Coins stay up until the routine wakes, so a press can still come after the last prize;
        // without this check it would read past the end.
        if (!_isRaining || _next == _prizes.size()) return;
        // Prizes go out in the order drawn, whichever coin is touched, so no coin is better than
        // another.
        const std::int64_t prize = inCoins(_prizes[_next++], game().bet());
        _sum += prize;
        write();
        game().play("symbol_reveal_coin");
        // The burst and the label need the place where the coin was caught, so lift has to come
        // last.
        _burst->place.position = coin.place.position;
        _burst->get<Particles>()->play();
        tell(prize, coin.place.position.xy());
        lift(coin);
    }

    void tell(std::int64_t prize, Vec2 at) {
        // A label is 200 wide, so at 540 it just touches the screen's edge at 640.
        at.x = std::clamp(at.x, -540.0F, 540.0F);
        // From 140 a label rises by 70, and with half its height of 40 ends at 250; the sign
        // begins at 296 - 42 = 254.
        at.y = std::clamp(at.y, -280.0F, 140.0F);  // below the sign
        SceneObject& object = Skin::addObject(_place->object(), "Prize", at, {200, 80});
        Skin::addText(object, StringUtil::getAmount(prize, 6), {}, {200, 80}, Skin::golden(56));
        world().tweens().moveBy(object, {0, 70, 0}, 1.1F).with(object).onComplete([&object] { object.destroy(); });
    }

    void write() {
        const auto left = static_cast<std::int64_t>(_prizes.size() - _next);
        _caught->setText(left > 0 ? StringUtil::getCount(left, "COINS") + " LEFT"
                                  : "YOU CAUGHT " + StringUtil::getPriceFormat(_sum));
    }

    // Above the screen, somewhere else.
    void lift(SceneObject& coin) {
        // This chance only places coins. What they are worth was drawn by the rule.
        const auto anywhere = [this](float from, float to) {
            return from + (to - from) * static_cast<float>(_random.real());
        };
        // Heights differ by up to 730, which at 330 a second spreads the coins over about 2.2
        // seconds, so they don't come down in one row.
        coin.place.position = {anywhere(-560, 560), anywhere(420, 1150), 0};
    }

    // Serves both the normal end and breakOff, so it must work at whatever point the rain has
    // reached.
    void finish() {
        _isRaining = false;
        _sign->setActive(false);
        for (const auto& coin : _coins) coin->setActive(false);
        _place->disappear();
        game().Music->end();
    }

    const CoinRainRule& _rule;
    Ref<GameWidget> _place;
    Ref<Question> _question;
    Ref<SceneObject> _burst, _sign;
    Ref<Label> _caught;  // on the sign
    std::vector<Ref<SceneObject>> _coins;
    std::vector<double> _prizes;
    std::size_t _next = 0;  // of the prizes
    std::int64_t _sum = 0;
    double _catchAt = 0;  // in the world's time, if the player doesn't
    bool _isRaining = false;
    Random _random;
};

Part* CoinRain::make(Rules& rules) const {
    return new Shown<CoinRainRule, CoinRainShow>(rules, *this);
}

// --- The symbols ---------------------------------------------------------------------------------------------------

class RestlessSymbolsRule : public Part {
public:
    RestlessSymbolsRule(Rules& rules, const RestlessSymbols& options)
        : Part(rules, options.Name), Always(rules.Tables.symbol(options.Always)) {}

    const Symbol Always;

    // Only keeps the symbol for the show; it neither draws nor pays.
    void join(Order&) override {}
};

class RestlessSymbolsShow : public Show {
public:
    RestlessSymbolsShow(SlotGameController& game, const RestlessSymbolsRule& rule) : Show(game, rule), _rule(rule) {}

    // The loop is started once here and runs on by itself through all games.
    void arrive() override { start(hop()); }

private:
    // Wins are shown in peace.
    Routine hop() {
        while (true) {
            co_await seconds(3);
            // Goes back to the wait above, so the reels are looked at again only three seconds
            // later, not at once.
            if (game().isBusy() || game().counted() > 0) continue;
            // The second function picks the symbols and the first moves them. The chosen symbol
            // hops each time, any other in about half of the rounds.
            game().reels().forEachSymbolInCurrentDisplayed(
                [](ReelSymbolData& symbol) { symbol.view().Animator->playLanding(); },
                [this](const SlotSymbol& symbol) { return symbol.is(_rule.Always) || _random.below(2) == 0; });
        }
    }

    const RestlessSymbolsRule& _rule;
    Random _random;
};

Part* RestlessSymbols::make(Rules& rules) const {
    return new Shown<RestlessSymbolsRule, RestlessSymbolsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
