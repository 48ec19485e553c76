/*
 * Sets up a machine of three reels with two parts of its own. JarsRule gathers the coins of each
 * base game spin in a jar per reel, counts down the spins that a jar lasts and pays it when the
 * fetching symbol lands; GoldenCoinsRule turns some new coins of the respins golden and lets them
 * raise the others. Each rule leaves its result in a decision, JarsFilled or CoinsGrown, and the
 * show paired with it plays that decision later. A spin that does not concern a part has no
 * decision from it, so the shows ask for null first.
 */
#include <algorithm>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Over each reel hangs a jar that gathers the worth of its coins. It must be fetched in before it fades: each new coin
// gives it so many spins again.
struct Jars {
    std::string_view Name = "Jars";
    std::string_view Coins = "Coins";
    std::string_view FetchedBy;  // the symbol that pays the jar of its reel
    // Spins that a jar lasts after its newest coin; also the number of lights below it.
    int Last = 7;

    Part* make(Rules& rules) const;
};

// Some of the coins that join the others in respins are golden. After each respin they add what they are worth to every
// plain one.
struct GoldenCoins {
    std::string_view Name = "GoldenCoins";
    // Name of the HoldAndRespin part to work with, looked up when the rules are joined.
    std::string_view Respins = "Respins";
    std::string_view Symbol;
    // From 0 to 1, for each new coin by itself.
    double Chance = 0;
    std::string_view Values;  // see Prizes

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars. Stars fall into the jar over their reel; one on each reel starts the respins.
MACHINE(Machine105, "Starjar Rooftops") {
    look({.Main = "#1c2a6a",
          .Accent = "#ffe98a",
          .Buttons = "#e0602c",
          .InfoButton = "#2a9a8a",
          .BackgroundMain = "#8aa0ff",
          .FreeGameMain = "#ffb070",
          .Symbols = "* ink=#0e1438",
          .Music = "machine_music_night"});
    symbols("BLANK WILD H7 BAR3 BAR2 BAR1 COLLECT STAR* GOLD_STAR*");
    // STAR has one entry on each strip, between blanks, so three stars at once means one on every
    // reel. GOLD_STAR is on no strip at all; it comes about in GoldenCoinsRule::gild().
    reels(R"(
         17 | BLANK:5 H7:20 BLANK:34 WILD:65 BLANK:10 BAR2:20 BLANK:10 BAR3:20 BLANK:5 BAR2:10 BLANK:10 BAR1:10
              BLANK:24 WILD:45 BLANK:25 BAR3:20 BLANK:35 STAR:40 BLANK:35 H7:33 BLANK:5 COLLECT:5
         21 | BLANK:5 H7:20 BLANK:27 WILD:60 BLANK:10 BAR2:10 BLANK:10 BAR3:20 BLANK:5 BAR2:10 BLANK:11 BAR1:10
              BLANK:30 WILD:55 BLANK:25 BAR3:10 BLANK:35 STAR:40 BLANK:35 H7:33 BLANK:5 COLLECT:5
         17 | BLANK:5 H7:20 BLANK:41 WILD:50 BLANK:10 BAR2:10 BLANK:10 BAR3:10 BLANK:6 BAR2:10 BLANK:10 BAR1:10
              BLANK:30 WILD:55 BLANK:25 BAR3:10 BLANK:35 STAR:40 BLANK:35 H7:20 BLANK:5 COLLECT:5
    )");
    // The second and third strips repeat the first. COLLECT is not on them, and jars are left
    // alone during respins anyway.
    reels("respins", R"(
          0 | BLANK H7 BLANK WILD BLANK BAR2 BLANK BAR3 BLANK BAR2 BLANK BAR1
              BLANK WILD BLANK BAR3 BLANK STAR BLANK H7 BLANK BAR1
          0 | = respins 1
          0 | = respins 1
    )");
    lines(5, R"(
        WILD     5    all  WILD
        H7       2.5  all  H7 WILD
        BAR3     1.5  all  BAR3 WILD
        BAR2     1    all  BAR2 WILD
        BAR1     0.5  all  BAR1 WILD
        ANY_BAR  0.2  all  BAR3 BAR2 BAR1 WILD
    )");
    add(Jackpots{.Tiers = "MINI 50, MINOR 125, MAJOR 250, GRAND 500"});
    // Keeps the default name, under which Jars looks for it. The worth of a coin is all that a jar
    // remembers, so no plain value here may equal that of a jackpot: a plain 50 could not be told
    // from a MINI.
    add(ValuedCoins{.Coin = "STAR",
                    .Alike = "GOLD_STAR",
                    .Values = "0.5:3750 1:1500 1.5:450 2:75 2.5:50 MINI:2 MINOR:1 MAJOR:1 GRAND:1",
                    .In = "base"});
    // The richer table for respins. Its weights add up to 631, so GRAND is one coin in 631,
    // against one in 5830 in the base game.
    add(ValuedCoins{.Name = "RespinCoins",
                    .Coin = "STAR",
                    .Values = "0.5:10 1:50 1.5:100 2:100 2.5:150 3.5:100 5:50 10:30 12.5:20 25:10 MINI:5 MINOR:3 "
                              "MAJOR:2 GRAND:1",
                    .In = "Respins"});
    add(Jars{.FetchedBy = "COLLECT"});
    add(HoldAndRespin{.When = "any>=3 STAR",
                      .New = "3: 800 180 19 1, 4: 650 300 49 1, 5: 470 425 100 5, 6: 300 550 140 10, 7: 1, 8: 1",
                      .Reels = "respins",
                      .FullTimes = 2,
                      .LastIsAwaited = true});
    // The weights add up to 720: a golden coin is worth 2 bets in 300 of 720 cases, and 10 bets in
    // 20.
    add(GoldenCoins{.Symbol = "GOLD_STAR", .Chance = 0.1, .Values = "0.5:50 1:150 2:300 2.5:150 5:50 10:20"});
    add(Tips{.Says = R"(
        JARS FADE 7 SPINS AFTER THEIR LAST STAR
        COLLECT WINS ALL THAT IS IN THE JAR ABOVE IT
    )"});
    // Entry 17 is STAR on each strip, so the seventh spin starts the respins.
    add(WelcomeSpins{.Stops = "7: 17 17 17"});
    add(Greeting{.Symbols = "STAR COLLECT", .IsBeforeMusic = true});
    presets(R"(
        No win: 2 6 1, Small win: 4 1 18, Medium win: 14 3 2, Bonus: 17 17 17, H7x3: 1 1 1, WILDx3: 3 3 3,
        BAR2x3: 5 5 5, BAR3x3: 7 7 7, BAR1x3: 11 11 11
    )");
    tell("WILD", "Stands for any seven or bar on a line.");
    tell("STAR",
         "Falls into the jar over its reel. One on each reel holds all three, and the other cells spin again: three "
         "times, and three times anew after each new star. Then all stars pay, some a jackpot, and nine pay twice.");
    tell("COLLECT",
         "Empties the jar over its reel: all stars in it pay. Without a new star a jar fades after 7 spins. Each bet "
         "has its own jars.");
    tell("GOLD_STAR",
         "A red star only lands in respins. After each of them it adds what it is worth to every yellow star.");
    returns(0.9324, 0xf177714e9d742328);
}

namespace pyxa {
namespace {

// The state of all jars as one base game spin leaves them, for the show. A jar that was paid or
// has faded still has its Sum here, though the rule has emptied it by then.
struct JarsFilled : Decision {
    struct Jar {
        double Sum = 0;        // in bets, before it is paid or fades
        std::string Jackpots;  // that are among them: "MINI+"
        double Others = 0;     // of the bets
        int Left = 0;          // spins; none: it is empty now
        bool IsPaid = false;

        void members(engine::Members& m) { m("Sum", Sum)("Left", Left)("IsPaid", IsPaid); }
    };
    std::vector<Jar> Jars;

    void members(engine::Members& m) override { m("Jars", Jars); }
};

// Holds, for each reel, the coins in the jar and the spins it has left. Between spins both are
// empty or neither is: a jar with 0 spins has no coins, and one with coins has from 1 to Last
// spins.
class JarsRule : public Deciding<JarsFilled> {
public:
    JarsRule(Rules& rules, const Jars& options)
        : Deciding(rules, options.Name),
          Last(options.Last),
          Fetch(rules.Tables.symbol(options.FetchedBy)),
          _options(options),
          _left(rules.Tables.reels("")->Reels.size()),
          _stars(_left.size()) {
        rules.Tables.record(options.FetchedBy, options.Last);
    }

    const int Last;
    const Symbol Fetch;
    // Set in join(), so not to be asked for before.
    const ValuedCoinsRule& coins() const { return *_coins; }
    // Compares doubles exactly, which works because the worth of a coin is taken from this same
    // table and not calculated. Gives end() for anything else; jar() and pay() do not ask for that
    // and rely on check().
    auto find(double bets) const { return std::ranges::find(_coins->values(), bets, &Prizes::Prize::Factor); }
    // As they stand now, after all spins that are decided.
    std::size_t count() const { return _left.size(); }
    // With coins of 0.5, 2 and a MINI of 50 in the jar, Sum is 52.5, Others 2.5 and Jackpots
    // "MINI+". The last plus sign stays, for the show to add Others behind it or take it off.
    JarsFilled::Jar jar(std::size_t reel) const {
        JarsFilled::Jar jar{.Left = _left[reel]};
        for (double bets : _stars[reel]) {
            const std::string_view jackpot = find(bets)->Name;
            jar.Sum += bets;
            jackpot.empty() ? void(jar.Others += bets) : void(jar.Jackpots.append(jackpot) += '+');
        }
        return jar;
    }

    void join(Order& order) override {
        _coins = &_rules.part<ValuedCoinsRule>(_options.Coins);
        order.at<&JarsRule::collect>(Step::Collect, *this);
    }
    // One list for the spins left and one for each reel's coins, named from Reel1Collected on.
    // What is kept is found by these names, so they should stay as they are.
    void keptPerBet(engine::Members& m) override {
        m("Counters@arrMaxSum", _left);
        for (std::size_t reel = 0; reel < _stars.size(); reel++)
            m("Reel" + std::to_string(reel + 1) + "Collected@arrMaxSum", _stars[reel]);
    }
    // A jar with anything in it that no coin is worth is empty.
    void check() override {
        // The kept list may have another length. Added entries are 0, which counts as an empty jar
        // below.
        _left.resize(_stars.size());
        for (std::size_t reel = 0; reel < _stars.size(); reel++) {
            const auto isCoin = [this](double bets) { return find(bets) != _coins->values().end(); };
            // The spins left must be from 1 to Last and each coin one of the table. One wrong coin
            // empties the whole jar, since find() would have no prize for it later.
            const bool isSound = _left[reel] > 0 && _left[reel] <= Last && std::ranges::all_of(_stars[reel], isCoin);
            if (isSound && !_stars[reel].empty()) continue;
            _left[reel] = 0;
            _stars[reel].clear();
        }
    }
    std::vector<std::string> cheats() const override { return {"full"}; }
    // Takes no notice of the text, as there is one cheat. Both values have to be in the coin
    // table, or the next check() would clear the jars again.
    void force(std::string_view) override {
        for (std::size_t reel = 0; reel < _stars.size(); reel++) {
            _left[reel] = Last;
            _stars[reel] = {0.5, 2};
        }
    }

private:
    // In its last spin a jar can still be fetched in.
    void collect(Spin& spin) {
        // Respins neither age the jars nor fill them.
        if (!spin.isBaseGame()) return;
        JarsFilled& filled = decide(spin);
        for (std::size_t reel = 0; reel < _stars.size(); reel++) {
            // First one spin less, then a coin may set it back to Last. A jar with 1 left goes to
            // 0 here, yet its coins are still there for the symbol that fetches them in this same
            // spin.
            _left[reel] = std::max(_left[reel] - 1, 0);
            for (Symbol symbol : spin.Reels[reel].symbols()) {
                if (!_coins->isCoin(symbol)) continue;
                _left[reel] = Last;
                _stars[reel].push_back(symbol->factor());
            }
            // Copied before anything is paid or cleared, so that the show knows what was in it.
            // The reference holds only until the next emplace_back, that is, for this turn of the
            // loop.
            JarsFilled::Jar& jar = filled.Jars.emplace_back(this->jar(reel));
            // An empty jar is not paid, even if the symbol lands below it.
            if (spin.Reels[reel].shows(Fetch) && jar.Sum > 0) pay(spin, reel, jar);
            // Empties both jars that were paid, as pay() sets their count to 0, and those that
            // have just faded.
            if (_left[reel] == 0) _stars[reel].clear();
        }
    }

    // Those that are jackpots are told as such.
    void pay(Spin& spin, std::size_t reel, JarsFilled::Jar& jar) {
        // Coin by coin rather than as one sum, so that each jackpot is paid under its own name:
        // 0.5, 2 and a MINI make two wins of the jars and one MINI.
        for (double bets : _stars[reel]) {
            const std::string_view jackpot = find(bets)->Name;
            spin.pay(jackpot.empty() ? Name : jackpot, bets);
        }
        jar.IsPaid = true;
        // In the copy for the show and in the rule alike. The coins themselves are cleared by
        // collect() afterwards.
        jar.Left = _left[reel] = 0;
    }

    const Jars _options;
    const ValuedCoinsRule* _coins = nullptr;
    // Must stay above _stars, which takes its size from it in the constructor.
    std::vector<int> _left;                   // by reel
    std::vector<std::vector<double>> _stars;  // the same, in bets
};

// The sum in each jar, and a light for each spin that it lasts. The cats on the roof are glad of wins and sorry for
// jars that fade.
class JarsShow : public Show {
public:
    JarsShow(SlotGameController& game, JarsRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        // The art needs a mark for each reel, meter1 to meter3, since value() throws without it.
        for (std::size_t reel = 0; reel < rule.count(); reel++)
            addJar(art.mark("meter" + std::to_string(reel + 1)).value());
    }

    void refresh() override {
        // A sum that was fetched belongs to the bet it was won with. With another bet chosen it
        // goes back, and all jars are written anew.
        if (game().bet() != _fetchedAt) putBack();
        for (std::size_t reel = 0; reel < _jars.size(); reel++) {
            // A sum that is still away keeps its text; it would otherwise change to the rule's
            // jar, which is empty by now.
            if (!_jars[reel].isFetched) write(reel, _rule.jar(reel));
        }
    }

    void land(const Spin& spin, SlotReelController& reel) override {
        if (!spin.isBaseGame()) return;
        const SpunReel& landed = spin.Reels[static_cast<std::size_t>(reel.reel().Index)];
        if (landed.shows(_rule.Fetch)) game().Landing->greet(reel, {&_rule.Fetch, 1});
        if (showsCoin(landed)) game().Landing->greetCoins(reel, _rule.coins().Coin);
    }

    Routine begin(const Spin&) override {
        feel("");
        putBack();
        co_return;
    }

    // What is in a jar moves to the symbol that fetches it, and stands there until the next spin.
    Routine settle(const Spin& spin) override {
        const JarsFilled* filled = _rule.in(spin);
        std::vector<Tween> flights;
        // In respins there is no decision, and the loop ends at once.
        for (std::size_t reel = 0; filled && reel < _jars.size(); reel++) {
            if (filled->Jars[reel].IsPaid) flights.push_back(fetch(reel));
        }
        if (flights.empty()) co_return;
        game().play("coin_value_collect");
        // Remembered for refresh(), which has to notice when the bet is changed while a sum is
        // still away.
        _fetchedAt = game().bet();
        // All flights start together and take equally long, so the last one stands for all.
        co_await flights.back();
    }

    // The coins have to arrive and the lost sums sink before the labels are written, or the new
    // state would show too early. Sounds for lights that go out come first. At the end the paid
    // jars are counted up together, as one win.
    Routine collect(const Spin& spin) override {
        const JarsFilled* filled = _rule.in(spin);
        if (!filled) co_return;
        hearLights(*filled);
        co_await gather(spin);
        co_await fade(*filled);
        std::int64_t won = 0;
        for (std::size_t reel = 0; reel < _jars.size(); reel++) {
            const JarsFilled::Jar& jar = filled->Jars[reel];
            write(reel, jar);
            if (jar.IsPaid) won += inCoins(jar.Sum, spin.Bet);
        }
        if (won == 0) co_return;
        feel("joy");
        // As a number of bets: a win of 250 coins at a bet of 100 gives 2.5.
        game().Music->playTune(static_cast<double>(won) / static_cast<double>(spin.Bet));
        game().count(won);
        co_await game().pause(1.2);
    }

private:
    struct Jar {
        Ref<SceneObject> object;
        Ref<Label> sum;
        std::vector<Ref<Image>> lights;
        bool isFetched = false;
    };
    static constexpr Vec2 inJar{0, 6};

    bool showsCoin(const SpunReel& reel) const {
        return std::ranges::any_of(reel.symbols(), [this](Symbol symbol) { return _rule.coins().isCoin(symbol); });
    }

    // Turns one feeling on and the other off, so the two do not show together. Any other word
    // turns both off.
    void feel(std::string_view what) {
        for (std::string_view feeling : {"joy", "woe"}) game().Lights->upTo(feeling, feeling == what ? 2 : 0);
    }

    // One that goes out is only a tick, but with the last one a jar fades.
    void hearLights(const JarsFilled& filled) {
        // A jar that got a coin in this spin is back at Last and so does not count. With 3 left it
        // ticks, with 0 it fades.
        const auto isLess = [&](const JarsFilled::Jar& jar) {
            return jar.Sum > 0 && !jar.IsPaid && jar.Left < _rule.Last;
        };
        const auto isFading = [&](const JarsFilled::Jar& jar) { return isLess(jar) && jar.Left == 0; };
        // Fading goes first, and at most one sound is played, however many jars lose a light.
        if (std::ranges::any_of(filled.Jars, isFading)) {
            feel("woe");
            game().play("multiplier_reset");
        } else if (std::ranges::any_of(filled.Jars, isLess)) {
            game().play("wheel_tick");
        }
    }

    // What nobody fetched in sinks out of sight.
    Routine fade(const JarsFilled& filled) {
        constexpr float duration = 0.7F;
        // Nothing sinks in a hurry; collect() then simply writes an empty text.
        if (game().isHurried()) co_return;
        std::vector<Tween> falls;
        for (std::size_t reel = 0; reel < _jars.size(); reel++) {
            const JarsFilled::Jar& jar = filled.Jars[reel];
            if (jar.Sum == 0 || jar.IsPaid || jar.Left > 0) continue;
            SceneObject& sum = _jars[reel].sum->object();
            World::current().tweens().scale(sum, {0, 0, 1}, duration);
            falls.push_back(World::current().tweens().moveBy(sum, {0, -30, 0}, duration));
            // Marked like a fetched one although nobody got it, because its label has been moved
            // and shrunk too and putBack() must restore it.
            _jars[reel].isFetched = true;
        }
        if (falls.empty()) co_return;
        _fetchedAt = game().bet();
        co_await falls.back();
    }

    void addJar(const Rect& place) {
        constexpr float light = 20;
        SceneObject& jar = Skin::addObject(game().object(), "Jar", place.center(), {place.width, place.height});
        jar.add<Canvas>(60);
        jar.add<AnimationMachine>("Idle loop; Fill: pop 0.4 then Idle");
        Jar& added = _jars.emplace_back(jar);
        added.sum = Skin::addText(jar, "", inJar, {place.width - 4, place.height - 14}, Skin::golden(28));
        added.sum->shrinksTo = 10;
        // Spreads the lights evenly around the middle. With a width of 140 and 7 lights the step
        // is 20, and x runs from -60 to 60.
        const float step = place.width / static_cast<float>(_rule.Last);
        for (int i = 0; i < _rule.Last; i++) {
            const float x = (static_cast<float>(i) - static_cast<float>(_rule.Last - 1) / 2) * step;
            added.lights.emplace_back(Skin::addImage(jar, "world/bulb", {x, 6 - place.height / 2}, {light, light}));
        }
    }

    // Sends the sum of a jar down to the symbol that fetches it and gives back the flight to wait
    // for. The lights go out at once, since the jar is empty from now on.
    Tween fetch(std::size_t reel) {
        constexpr float duration = 0.5F, below = 29;  // the symbol's letters, within its cell
        Jar& jar = _jars[reel];
        jar.isFetched = true;
        for (const auto& light : jar.lights) light->object().setActive(false);
        // Stays at the label's own place if the symbol is not among those on display.
        Vec2 to = inJar;
        for (const ReelSymbol& symbol : game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols()) {
            if (!symbol->Symbol->is(_rule.Fetch)) continue;
            symbol->view().Animator->play();
            // The symbol has another parent than the label, so its place goes through world
            // coordinates into those of the jar.
            to = jar.object->toWorld().inverse()(symbol->view().object().worldPosition().xy());
        }
        Tweens& tweens = World::current().tweens();
        tweens.scale(jar.sum->object(), {1.5F, 1.5F, 1}, duration);
        return tweens.move(jar.sum->object(), {to.x, to.y - below, 0}, duration);
    }

    // Restores text, place and size of each label that fetch() or fade() has moved. It clears the
    // mark as it goes, so calling it twice does no harm, and leaves the text empty for write() to
    // fill.
    void putBack() {
        for (Jar& jar : _jars) {
            if (!std::exchange(jar.isFetched, false)) continue;
            jar.sum->setText("");
            jar.sum->object().place.position = {inJar.x, inJar.y, 0};
            jar.sum->object().place.scale = {1, 1, 1};
        }
    }

    Routine gather(const Spin& spin) {
        bool isAny = false;
        std::vector<Tween> flights;
        for (std::size_t reel = 0; reel < _jars.size(); reel++) {
            if (!showsCoin(spin.Reels[reel])) continue;
            // The mask has just the bit of this reel, so its coins fly to its own jar and those of
            // other reels do not: reel 2 gives binary 100.
            flights.push_back(flyPrizes(game().object(), game().reels(), *_jars[reel].object, carriesPrize,
                                        std::uint64_t{1} << reel));
            _jars[reel].object->get<AnimationMachine>()->trigger("Fill");
            isAny = true;
        }
        if (!isAny) co_return;
        game().play("scatter_collect");
        if (!game().isHurried()) co_await flights.back();
    }

    // At a bet of 100, "MINI+" with 2.5 bets of others reads as MINI+250, and without others as
    // MINI. A paid jar shows its sum though it has no spins left; one that has faded shows
    // nothing.
    void write(std::size_t reel, const JarsFilled::Jar& jar) {
        const bool isSeen = jar.Left > 0 || jar.IsPaid;
        std::string text = jar.Jackpots;
        // The check for an empty text also keeps pop_back() from being called on an empty string.
        if (jar.Others > 0 || text.empty())
            text += StringUtil::getUSFormat4Symbols(inCoins(jar.Others, game().bet()));
        else
            text.pop_back();
        _jars[reel].sum->setText(isSeen ? text : "");
        for (std::size_t i = 0; i < _jars[reel].lights.size(); i++)
            _jars[reel].lights[i]->object().setActive(static_cast<int>(i) < jar.Left);
    }

    const JarsRule& _rule;
    std::vector<Jar> _jars;
    // The bet at which a label was last sent away, by fetch() or fade().
    std::int64_t _fetchedAt = 0;  // this bet
};

// --- Golden coins --------------------------------------------------------------------------------------------------

struct CoinsGrown : Decision {
    std::uint64_t Golden = 0;        // bit i: cell i
    std::vector<Symbol> Coins = {};  // the others as they are worth now; none on cells without one
};

// Works on the respin board, where each cell is a reel of its own. gild() swaps some of the coins
// that have just landed for golden ones, and grow() then adds the worth of all golden coins held
// to each plain one. New golden coins have to be on the board before grow() runs, or they would
// start to add one respin late.
class GoldenCoinsRule : public Deciding<CoinsGrown> {
public:
    GoldenCoinsRule(Rules& rules, const GoldenCoins& options)
        : Deciding(rules, options.Name),
          Gold(rules.Tables.symbol(options.Symbol)),
          _respinsName(options.Respins),
          _chance(options.Chance),
          _values(rules, options.Values) {
        rules.Tables.record(options.Symbol, options.Chance);
    }

    const Symbol Gold;

    void join(Order& order) override {
        _respins = &_rules.part<HoldAndRespinRule>(_respinsName);
        _values.connect();
        order.at<&GoldenCoinsRule::gild>(Step::Values, *this);
        order.at<&GoldenCoinsRule::grow>(Step::Board, *this);
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> texts = _values.cheats();
        texts.insert(texts.begin(), {"always", "never"});
        return texts;
    }
    // Who chooses what they are worth wants to see them.
    void force(std::string_view text) override {
        _values.fix(text, cheats());
        // "rnd" leaves it to chance again, and "never" means no golden coins. Every other text, a
        // chosen worth as well, makes each new coin golden.
        _fixed.reset();
        if (text != "rnd") _fixed = text != "never";
    }

private:
    void gild(Spin& spin) {
        if (!_respins->isPlayed(spin)) return;
        for (SpunReel& cell : spin.Reels) {
            // Held coins are passed over, so a coin has one chance to be golden, when it lands.
            if (cell.IsHeld || !_respins->coins().isCoin(cell.symbols()[0])) continue;
            // Drawn even if a tester has fixed the answer, so that this step takes one random
            // number either way.
            const bool isGolden = _rules.Randomizer.real() < _chance;
            if (_fixed.value_or(isGolden))
                cell.replace(0, _rules.Tables.withFactor(Gold, _values[_values.draw()].Factor));
        }
    }

    // Two passes, because the sum must be complete before the first coin grows. Golden coins of 1
    // and 2.5 turn a plain 0.5 into 4, and as they stay on the board, into 7.5 after the next
    // respin. They do not raise each other or themselves.
    void grow(Spin& spin) {
        if (!_respins->isPlayed(spin)) return;
        double sum = 0;
        std::uint64_t golden = 0;
        for (std::size_t cell = 0; cell < spin.Reels.size(); cell++) {
            const Symbol coin = _respins->held(cell);
            if (!coin || !coin->is(Gold)) continue;
            golden |= std::uint64_t{1} << cell;
            sum += coin->factor();
        }
        // No decision without a golden coin, which tells the show that there is nothing to play.
        if (golden == 0) return;
        CoinsGrown& grown = decide(spin);
        grown.Golden = golden;
        grown.Coins.resize(spin.Reels.size());
        for (std::size_t cell = 0; cell < spin.Reels.size(); cell++) {
            const Symbol coin = _respins->held(cell);
            if (!coin || coin->is(Gold)) continue;
            grown.Coins[cell] = _respins->coins().valued(coin, coin->factor() + sum);
            // The grown coin takes the place of the held one, so the next respin adds to the new
            // worth.
            _respins->exchange(cell, grown.Coins[cell]);
        }
    }

    const std::string_view _respinsName;
    const double _chance;
    Prizes _values;
    HoldAndRespinRule* _respins = nullptr;
    std::optional<bool> _fixed;  // by testers: whether new coins are golden
};

// A light flies from each golden coin to all others.
class GoldenCoinsShow : public Show {
public:
    GoldenCoinsShow(SlotGameController& game, GoldenCoinsRule& rule)
        : Show(game, rule), _rule(rule), _light(drawPicture("particle/star", {60, 60})) {}

    void land(const Spin& spin, SlotReelController& reel) override {
        const bool isGolden = spin.Reels[static_cast<std::size_t>(reel.reel().Index)].shows(_rule.Gold);
        if (isGolden) game().play("gold_reel");
    }
    Routine settle(const Spin& spin) override {
        const CoinsGrown* grown = _rule.in(spin);
        if (!grown) co_return;
        game().play("multiplier_up");
        // A cell is a reel with its symbol in front, so the same number leads to the rule's cell
        // and to its view.
        const auto viewOf = [this](std::size_t cell) -> SymbolView& {
            return game().reels().ReelControllers[cell]->getCurrentDisplayedSymbols().front()->view();
        };
        Tween flight;
        for (std::size_t cell = 0; cell < grown->Coins.size(); cell++) {
            if ((grown->Golden >> cell & 1) != 0) viewOf(cell).Animator->playLanding();
            if (!grown->Coins[cell]) continue;
            // The mask of golden cells says where the lights start, and the view where they land,
            // so each plain coin gets one from every golden one.
            flight = flyFromReels(game().object(), game().reels(), viewOf(cell).object(), _light, grown->Golden);
        }
        // The numbers must not change before the lights have arrived.
        co_await seconds(prizeFlight);
        for (std::size_t cell = 0; cell < grown->Coins.size(); cell++) {
            if (!grown->Coins[cell]) continue;
            // Writes the new worth onto the symbol that is already on display, without a turn of
            // the reel.
            game().reels().ReelControllers[cell]->View->symbolsPool->write(viewOf(cell), *grown->Coins[cell]);
            viewOf(cell).Animator->playLanding();
        }
        co_await seconds(0.5);
    }

private:
    const GoldenCoinsRule& _rule;
    const PicturePtr _light;
};

// Both make functions stand at the end because they need their rule and show complete, while
// MACHINE needs only the options.
Part* Jars::make(Rules& rules) const {
    return new Shown<JarsRule, JarsShow>(rules, *this);
}

Part* GoldenCoins::make(Rules& rules) const {
    return new Shown<GoldenCoinsRule, GoldenCoinsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
