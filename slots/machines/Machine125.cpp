#include <algorithm>
#include <map>

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/LitCells.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/RespinPlates.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/ValuedCoinsRule.h"

namespace pyxa {
namespace {

// A coin stays as long as each spin brings another one to its reel. Three of them on a reel pay what they are worth
// together, and leave. Special ones among them win respins, in which coins stay anyway, fall into any open cell, and
// full reels pay more and more.
struct ShoreCoins {
    std::string_view Name = "ShoreCoins";
    std::string_view Coins = "Coins", Special;  // symbols that land in their places
    std::string_view Reels;                     // of the respins
    int Respins = 7;                            // for each special coin
    std::string_view MoreRespins;               // that special coins add in respins: "3:150 2:100 1:50"
    int OneIn = 5;                              // open cells gets a coin in each respin

    Part* make(Rules& rules) const;
};

// What respins are called where games are reported.
struct ShoreRespins {
    std::string_view Name = "ShoreRespins";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars. Shells stay on the beach while the tide brings more of them, and golden ones win
// respins.
MACHINE(Machine125, "Sandcastle Sevens") {
    look({.Main = "#e0a860",
          .Accent = "#ffffff",
          .Buttons = "#f0584a",
          .InfoButton = "#1c9ab8",
          .BackgroundMain = "#9af0f0",
          .FreeGameMain = "#ffc0a8",
          .Symbols = "* ink=#5a3014; SCAT prize; SCAT_RESPIN scat_respin; WILD2 wildx name=2X; WILD5 wildx name=5X",
          .Music = "machine_music_sea",
          .FeaturesTurnQuietly = true});
    symbols("BLANK WILD5=5 WILD2=2 WILD H7 M7 B7 BAR3 BAR2 BAR1 SCAT* SCAT_RESPIN*");
    group("WILDS", "WILD5 WILD2 WILD");
    reels(R"(
         10 | WILD:10 BLANK:5 BAR3:20 BLANK:6 BAR2:6 BLANK:20 H7:20 BLANK:15 BAR3:15 BLANK:5 WILD5:5 BLANK:5 B7:20
              BLANK:50 SCAT:50 BLANK:50 BAR1:25 BLANK:5 WILD2:10 BLANK:5 M7:10 BLANK:20
         18 | WILD:10 BLANK:5 BAR3:40 BLANK:8 WILD2:8 BLANK:8 H7:30 BLANK:50 SCAT:30 BLANK:50 WILD2:10 BLANK:20 B7:60
              BLANK:10 BAR2:75 BLANK:10 BAR1:75 BLANK:20 WILD5:10 BLANK:20 M7:55 BLANK:20
          0 | WILD5:20 BLANK:5 BAR3:2 BLANK:5 BAR2:5 BLANK:25 H7:25 BLANK:15 BAR3:7 BLANK:15 WILD2:15 BLANK:10 B7:35
              BLANK:40 SCAT:50 BLANK:40 BAR1:20 BLANK:10 WILD:10 BLANK:10 M7:8 BLANK:25
    )");
    reels("respins", R"(
          0 | WILD:1 BLANK:1 BAR3:1 BLANK:1 BAR2:1 BLANK:1 H7:1 BLANK:1 BAR3:1 BLANK:1 WILD5:1 BLANK:1 B7:1 BLANK:0
              SCAT:0 BLANK:0 BAR1:1 BLANK:1 WILD2:1 BLANK:1 M7:1 BLANK:1
          0 | WILD:1 BLANK:1 BAR3:1 BLANK:1 WILD2:1 BLANK:1 H7:1 BLANK:0 SCAT:0 BLANK:0 WILD2:1 BLANK:1 B7:1 BLANK:1
              BAR2:1 BLANK:1 BAR1:1 BLANK:1 WILD5:1 BLANK:1 M7:1 BLANK:1
          0 | WILD5:1 BLANK:1 BAR3:1 BLANK:1 BAR2:1 BLANK:1 H7:1 BLANK:1 BAR3:1 BLANK:1 WILD2:1 BLANK:1 B7:1 BLANK:0
              SCAT:0 BLANK:0 BAR1:1 BLANK:1 WILD:1 BLANK:1 M7:1 BLANK:1
    )");
    lines(5, R"(
        WILD       4    all  WILDS
        H7         3    all  H7 WILDS
        M7         2    all  M7 WILDS
        B7         1.4  all  B7 WILDS
        BAR3       1    all  BAR3 WILDS
        BAR2       0.6  all  BAR2 WILDS
        BAR1       0.4  all  BAR1 WILDS
        ANY_SEVEN  0.2  all  H7 M7 B7 WILDS
        ANY_BAR    0.1  all  BAR3 BAR2 BAR1 WILDS
    )");
    symbolsMultiply();
    add(Jackpots{.Tiers = "MINI 20, MINOR 40, MAJOR 100 0.002, GRAND 200 0.001"});
    add(DrawnSymbols{.Places = "SCAT", .Draws = "SCAT:14660 SCAT_RESPIN:3530", .In = "base"});
    add(DrawnSymbols{
        .Name = "RespinSymbols", .Places = "SCAT", .Draws = "SCAT:15160 SCAT_RESPIN:250", .In = "ShoreCoins"});
    add(ValuedCoins{.Coin = "SCAT",
                    .Values = "GRAND:10 MAJOR:50 MINOR:200 MINI:500 15:200 10:200 8:500 5:500 3:1000 2:2000 1:9500",
                    .In = "base"});
    add(ValuedCoins{.Name = "RespinCoins",
                    .Coin = "SCAT",
                    .Values = "GRAND:10 MAJOR:50 MINOR:200 MINI:500 15:200 10:200 8:500 5:500 3:1000 2:2000 1:10000",
                    .In = "ShoreCoins"});
    add(ShoreCoins{.Special = "SCAT_RESPIN", .Reels = "respins", .MoreRespins = "3:150 2:100 1:50"});
    add(ShoreRespins{});
    add(WelcomeSpins{.Stops = "24: 5 9 3, 25: 9 8 10, 26: 12 7 18 DrawnSymbols=SCAT_RESPIN"});
    add(Greeting{.Symbols = "SCAT WILDS"});
    add(Tips{.Says = R"(
        SHELLS LEAVE UNLESS THEIR REEL BRINGS ANOTHER
        THREE SHELLS ON A REEL PAY WHAT IS WRITTEN ON THEM
    )"});
    presets(R"(
        WILD: 0 0 18, WILDx2: 18 10 10, WILDx5: 10 18 0, WILD ALL: 0 10 0, BAR1: 16 16 16, BAR2: 4 14 4, BAR3: 2 2 2,
        BAR ANY: 16 14 2, H7: 6 6 6, B7: 12 12 12, M7: 20 20 20, 7 ANY: 6 12 20, SHELLS: 14 8 14
    )");
    tell("WILD WILD2 WILD5", "Stand for any seven or bar on a line. 2X and 5X multiply its win.");
    tell("SCAT",
         "Stays as long as each spin brings another shell to its reel. Three on a reel pay together what is written on "
         "them, and leave. They wait for you at the bet that brought them.");
    tell(
        "SCAT_RESPIN",
        "In a full reel each golden shell wins 7 respins. There, only shells pay. They stay anyway, and each full reel "
        "pays once more than the one before: 1X, 2X, 3X. Each golden shell in it adds 1 to 3 respins.");
    returns(0.9466, 0x3a398d74ae7806a0);
}

namespace pyxa {
namespace {

constexpr std::size_t rows = 3;

struct CoinsOnShore : Decision {
    std::vector<Symbol> Before, After;  // by cell, down the first reel first; none where nothing is held
    std::vector<std::size_t> Full;      // reels that are paid
    std::vector<std::int64_t> Paid;     // what each of these is worth in coins, without what jackpots have gathered
    std::vector<int> Won;               // respins, by each special coin on these reels
    int Respins = 0;                    // left after this spin
    int Times = 1;                      // that the next full reel pays

    void members(engine::Members& m) override { m("Full", Full)("Respins", Respins)("Times", Times); }
};

class ShoreCoinsRule : public Deciding<CoinsOnShore> {
public:
    ShoreCoinsRule(Rules& rules, const ShoreCoins& options)
        : Deciding(rules, options.Name),
          Blank(rules.Tables.symbol("BLANK")),
          _options(options),
          _special(rules.Tables.symbol(options.Special)),
          _more(rules, rules.Tables.weightedNumbers(options.MoreRespins)),
          _kept(rules.Tables.reels("")->Reels.size() * rows, NOTHING),
          _held(_kept.size()) {
        rules.Tables.record(options.Special, options.Respins, options.OneIn);
    }

    const Symbol Blank;
    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == Number; }
    const std::vector<Symbol>& held() const { return _held; }  // after all spins that are decided
    bool isHeld(Symbol symbol) const { return _coins->isCoin(symbol) || symbol->is(_special); }

    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels(_options.Reels), false); }
    void join(Order& order) override {
        _coins = &_rules.part<ValuedCoinsRule>(_options.Coins);
        order.at<&ShoreCoinsRule::drop>(Step::Stops, *this);
        order.at<&ShoreCoinsRule::cover>(Step::Values, *this);
        order.at<&ShoreCoinsRule::collect>(Step::Collect, *this);
    }

    // Each cell is kept by what its coin is worth, and one without by -1.
    void keptPerBet(engine::Members& m) override {
        for (std::size_t cell = 0; cell < _held.size(); cell++) _kept[cell] = worthOf(_held[cell]);
        m("CoinsData@arrMaxSum", _kept);
    }
    // What is no coin's worth begins anew, and so does a full reel, which would have been paid.
    void check() override {
        _kept.resize(_held.size(), NOTHING);
        for (std::size_t cell = 0; cell < _held.size(); cell++) _held[cell] = coinOf(_kept[cell]);
        for (std::size_t reel = 0; reel < _held.size() / rows; reel++) {
            if (countOn(reel) == rows) clear(reel);
        }
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> texts{"two on each reel", "respins pay 1", "respins pay 3"};
        for (const std::string& respins : _more.cheats()) texts.push_back("more: " + respins);
        return texts;
    }
    void force(std::string_view text) override {
        if (const auto [what, respins] = divide(text, ':'); what == "more") return _more.fix(respins);
        constexpr std::string_view times = "respins pay ";
        if (text.starts_with(times)) {
            _firstTimes = std::max(wholeNumber(text.substr(times.size())), 1);
            return;
        }
        for (std::size_t cell = 0; cell < _held.size(); cell++) _held[cell] = cell % rows == 1 ? nullptr : _special;
    }

private:
    static constexpr double NOTHING = -1;

    double worthOf(Symbol coin) const { return !coin ? NOTHING : coin->is(_special) ? 0 : coin->factor(); }
    Symbol coinOf(double worth) const {
        if (worth == 0) return _special;
        const auto found = std::ranges::find(_coins->values(), worth, &Prizes::Prize::Factor);
        return found == _coins->values().end()
                   ? nullptr
                   : _coins->coin(static_cast<std::size_t>(found - _coins->values().begin()));
    }
    std::size_t countOn(std::size_t reel) const {
        const auto first = _held.begin() + static_cast<std::ptrdiff_t>(reel * rows);
        return rows - static_cast<std::size_t>(std::count(first, first + rows, nullptr));
    }
    void clear(std::size_t reel) {
        std::fill_n(_held.begin() + static_cast<std::ptrdiff_t>(reel * rows), rows, nullptr);
    }

    // In respins coins fall from the sky.
    void drop(Spin& spin) {
        if (!isPlayed(spin)) return;
        for (std::size_t cell = 0; cell < _held.size(); cell++) {
            if (!_held[cell] && _rules.Randomizer.below(static_cast<std::uint32_t>(_options.OneIn)) == 0)
                spin.Reels[cell / rows].replace(cell % rows, _coins->Coin);
        }
    }

    // What lies beneath a coin neither pays nor counts.
    void cover(Spin& spin) {
        decide(spin).Before = _held;
        for (std::size_t cell = 0; cell < _held.size(); cell++) {
            if (_held[cell]) spin.Reels[cell / rows].replace(cell % rows, _held[cell]);
        }
    }

    void collect(Spin& spin) {
        CoinsOnShore& shore = decide(spin);
        if (!isPlayed(spin) && spin.isBaseGame()) _times = _firstTimes;
        int won = 0;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            if (!takeNew(spin.Reels[reel], reel) && !isPlayed(spin)) clear(reel);
            if (countOn(reel) < rows) continue;
            won += pay(spin, reel, shore);
            clear(reel);
        }
        if (isPlayed(spin)) {
            _respins += won - 1;
            if (_respins == 0) {
                _held = std::exchange(_waiting, {});
                _rules.end(*this);
            }
        } else if (won > 0) {
            _respins = won;
            _waiting = std::exchange(_held, std::vector<Symbol>(_held.size()));
            _rules.begin(*this, _mode);
        }
        shore.Respins = _respins;
        shore.Times = _times;
        shore.After = _held;
    }

    bool takeNew(const SpunReel& reel, std::size_t index) {
        bool isAny = false;
        for (std::size_t row = 0; row < rows; row++) {
            Symbol& held = _held[index * rows + row];
            if (held || !isHeld(reel.symbols()[row])) continue;
            held = reel.symbols()[row];
            isAny = true;
        }
        return isAny;
    }

    // What it has gathered it pays once, however often the reel counts.
    static void payJackpot(Spin& spin, const SlotSymbol& coin, int times) {
        spin.pay(coin.Title, coin.factor());
        if (times == 1) return;
        spin.pay(coin.Title, coin.factor() * (times - 1));
        spin.allCombos().back().IsMore = true;
    }

    // Tells how many respins it wins.
    int pay(Spin& spin, std::size_t reel, CoinsOnShore& shore) {
        int respins = 0;
        const int times = isPlayed(spin) ? _times++ : 1;
        double plain = 0, all = 0;
        for (std::size_t cell = reel * rows; cell < (reel + 1) * rows; cell++) {
            const Symbol coin = _held[cell];
            if (coin->is(_special)) {
                shore.Won.push_back(isPlayed(spin) ? static_cast<int>(_more.draw()) : _options.Respins);
                respins += shore.Won.back();
                continue;
            }
            all += coin->factor() * times;
            if (coin->Title.empty())
                plain += coin->factor() * times;
            else
                payJackpot(spin, *coin, times);
        }
        if (plain > 0) spin.pay(Name, plain);
        shore.Full.push_back(reel);
        shore.Paid.push_back(inCoins(all, spin.Bet));
        return respins;
    }

    const ShoreCoins _options;
    const Symbol _special;
    FixedDraw<double> _more;
    const ValuedCoinsRule* _coins = nullptr;
    std::vector<double> _kept;
    std::vector<Symbol> _held, _waiting;  // by cell; what waits until the respins are over
    std::size_t _mode = 0;
    int _respins = 0, _times = 1;
    int _firstTimes = 1;  // by testers
};

class ShoreRespinsRule : public Deciding<Decision> {
public:
    using Deciding::Deciding;

    void join(Order& order) override {
        _shore = &_rules.part<ShoreCoinsRule>("ShoreCoins");
        order.at<&ShoreRespinsRule::report>(Step::End, *this);
    }
    std::string_view bonusGame() const override { return "free_games"; }

private:
    void report(Spin& spin) {
        if (_shore->isPlayed(spin) || _shore->in(spin)->Respins > 0) decide(spin);
    }

    const ShoreCoinsRule* _shore = nullptr;
};

Part* ShoreRespins::make(Rules& rules) const {
    return new ShoreRespinsRule(rules, std::string(Name));
}

// Coins that stay lie above the reels, which turn beneath them.
class ShoreCoinsShow : public Show {
public:
    ShoreCoinsShow(SlotGameController& game, ShoreCoinsRule& rule) : Show(game, rule), _rule(rule), _hoped(game) {
        const auto& reels = game.BaseReels->ReelControllers;
        for (std::size_t cell = 0; cell < rule.held().size(); cell++) {
            const Rect window = rectIn(game.object(), *reels[cell / rows]->View->symbolsContainer);
            const float height = window.height / rows;
            const Vec2 at{window.center().x,
                          window.y + window.height - height * (static_cast<float>(cell % rows) + 0.5F)};
            SceneObject& place = Skin::addObject(game.object(), "ShoreCoin", at, {window.width, height});
            place.add<Canvas>(45);
            _places.push_back({place});
        }
        _counter = addRespinsCounter(game.object(), {568, 150}, game.Look.Main, 7);
        _times = addMultiplierSign(game, "FULL REELS");
        _sum = addSumPlate(game.object(), game.Look.Main);
        for (const char* light : {"url(#evening)", "url(#gold)"}) _grounds.push_back(drawGrounds(game, light));
    }

    // Whoever comes back or plays at another bet finds other shells than those that the reels have brought last. Only
    // those that stay are in sight, and none of them shines for a line that has won before.
    void refresh() override {
        const std::vector<Symbol>& coins = _rule.held();
        const bool isAny = std::ranges::any_of(coins, [](Symbol coin) { return coin != nullptr; });
        if (isAny && game().hasNewBet()) start(game().clearWins());
        cover(coins);
        for (std::size_t reel = 0; reel < coins.size() / rows; reel++) takeOff(reel, coins);
    }

    // Coins are looked at in each spin, but only a reel that pays is a bonus game, also without respins.
    void report(ISlotGameResult& result) override {
        const std::vector<std::int64_t>& paid = _rule.in(*game().rules().game().front())->Paid;
        if (std::ranges::none_of(paid, [](std::int64_t coins) { return coins > 0; })) return;
        const std::string others = std::exchange(result.BonusGameType, "hold_&_respin");
        if (others != "base_game") result.BonusGameType += "+" + others;
    }

    Routine begin(const Spin& spin) override {
        const CoinsOnShore* shore = _rule.in(spin);
        cover(shore->Before);
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) clearBeneath(spin, reel, shore->Before);
        if (_rule.isPlayed(spin)) _counter->write(_counter->left() - 1);
        co_return;
    }

    // A reel that lacks one coin.
    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        return missingOn(reel, _rule.in(spin)->Before).has_value();
    }
    void land(const Spin& spin, SlotReelController& reel) override {
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        const std::vector<Symbol>& before = _rule.in(spin)->Before;
        const auto shown = reel.getCurrentDisplayedSymbols();
        bool isNew = false, isJackpot = false;
        for (std::size_t row = 0; row < rows; row++) {
            SymbolAnimatorAbstract& animator = *shown[row]->view().Animator;
            if (before[index * rows + row] || !_rule.isHeld(shown[row]->Symbol)) {
                if (_rule.isPlayed(spin)) animator.darken();  // lines pay nothing there
                continue;
            }
            animator.playLanding();
            isNew = true;
            isJackpot |= !shown[row]->Symbol->Title.empty();
        }
        if (isNew) game().play(isJackpot ? "money_stack" : "coin_value_land");
        if (const auto cell = missingOn(index, before); cell && isNew) {
            _hopes.erase(*cell);
            _hoped.light(_hopes);
        }
    }

    // A full reel is what players have waited for: its shells shine together before anything is paid.
    Routine settle(const Spin& spin) override {
        const std::vector<std::size_t>& full = _rule.in(spin)->Full;
        if (full.empty()) co_return;
        for (std::size_t reel : full) {
            for (std::size_t row = 0; row < rows; row++) coinAt(reel, row).second->Animator->play();
        }
        game().Music->playTune(1, "symbol_highlight_win");  // it gives way to that of a line or a jackpot
        co_await game().pause(1);
    }

    // Shells of a full reel are paid one by one. In respins the sum stays in sight until the tide goes out.
    Routine collect(const Spin& spin) override {
        const CoinsOnShore* shore = _rule.in(spin);
        if (shore->Full.empty()) co_return;
        if (!_rule.isPlayed(spin)) _collected = 0;
        auto won = shore->Won.begin();
        std::map<std::string_view, std::int64_t> gathered;  // by jackpots; the first coin of each brings it
        for (const Combo& win : spin.allCombos()) gathered[win.RuleName] += win.Coins;
        for (std::size_t i = 0; i < shore->Full.size(); i++) {
            const std::size_t reel = shore->Full[i];
            const int next = shore->Times - static_cast<int>(shore->Full.size() - i - 1);
            if (_rule.isPlayed(spin) && next > 2) co_await multiply(reel, next - 1);
            const int times = _rule.isPlayed(spin) ? next - 1 : 1;
            const std::int64_t before = _collected;
            std::int64_t paid = shore->Paid[i];
            for (std::size_t row = 0; row < rows; row++) {
                const auto& [coin, view] = coinAt(reel, row);
                const std::int64_t more = std::exchange(gathered[coin->Title], 0);
                paid += more;
                view->Animator->play();
                if (coin->factor() > 0)
                    co_await pay(*view, inCoins(coin->factor() * times, spin.Bet) + more, static_cast<int>(row));
                else
                    co_await bring(*view, *won++, _rule.isPlayed(spin));
            }
            _collected = before + paid;
            _sum->write(_collected);
            game().count(paid);
            const bool isLast = shore->Respins == 0 && i + 1 == shore->Full.size();  // no other will pay more
            if (_rule.isPlayed(spin) && !isLast) raise(next);
            co_await game().pause(0.8);
            for (std::size_t row = 0; row < rows; row++) uncover(reel * rows + row);
            takeOff(reel, {});
        }
        if (!_rule.isPlayed(spin)) _sum->disappear();
        if (_rule.isPlayed(spin)) _counter->write(shore->Respins);
    }

    Routine enter(const Spin& spin) override {
        _wonBefore = game().counted();
        game().Music->playFanfare("respins_begin");
        startMusic("respins_music");
        cover({});
        _collected = 0;
        _all = _rule.in(spin)->Respins;
        _counter->write(_all);
        _counter->appear();
        co_await game().PopUp->announce("THE TIDE BRINGS", std::to_string(_all) + " RESPINS");
    }

    Routine leave(const Spin&) override {
        const std::int64_t won = game().counted() - _wonBefore;
        if (won > 0) {
            co_await game().PopUp->tell(won, {.Title = std::to_string(_all) + " RESPINS PAID"});
        } else {
            game().play("respins_end");
            co_await game().PopUp->announce("THE TIDE GOES OUT", "NO FULL REEL");
        }
        finish();
    }

    void rest(const Spin& spin) override {
        const CoinsOnShore* shore = _rule.in(spin);
        if (shore->Respins == 0) washAway(shore->After);  // otherwise they wait until the respins are over
        cover(shore->After);
    }
    void breakOff() override { finish(); }

private:
    struct Place {
        Ref<SceneObject> object;
        Symbol coin = nullptr;
        Ref<SymbolView> view = {};
    };
    static std::optional<std::size_t> missingOn(std::size_t reel, const std::vector<Symbol>& coins) {
        if (coins.empty()) return {};
        const auto first = coins.begin() + static_cast<std::ptrdiff_t>(reel * rows);
        if (std::count(first, first + rows, nullptr) != 1) return {};
        return static_cast<std::size_t>(std::find(first, first + rows, nullptr) - coins.begin());
    }

    // One that stays lies above its reel; one that has only just landed is still on it.
    std::pair<Symbol, Ref<SymbolView>> coinAt(std::size_t reel, std::size_t row) const {
        const Place& place = _places[reel * rows + row];
        if (place.coin) return {place.coin, place.view};
        const ReelSymbol shown = game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols()[row];
        return {shown->Symbol, shown->view()};
    }

    Routine pay(SymbolView& coin, std::int64_t worth, int counted) {
        if (game().isHurried()) co_return;
        if (_collected == 0) _sum->write(0);
        if (!_sum->object().activeInHierarchy()) _sum->appear();
        co_await flyFrom(game().object(), {&coin.object()}, _sum->object(), coin.picture->picture);
        _collected += worth;
        _sum->write(_collected);
        playRising(game(), "coin_value_collect", counted);
    }

    // Respins, which fly to their counter if there is one yet.
    Routine bring(SymbolView& coin, int respins, bool areCounted) {
        game().play("respins_reset");
        if (areCounted) {
            _all += respins;
            SceneObject& said = Skin::addObject(game().object(), "MoreRespins", {}, {120, 70});
            said.add<Canvas>(60);
            Skin::addText(said, "+" + std::to_string(respins), {}, {120, 70}, Skin::golden(54));
            said.setWorldPosition(coin.object().worldPosition());
            const Vec3 to = _counter->object().place.position;
            const Tween flight = world().tweens().move(said, to, 0.6F).delay(0.5F).ease(Ease::InQuad).with(said);
            Tween(flight).onComplete([&said] { said.destroy(); });
            if (!game().isHurried()) co_await flight;
            _counter->write(_counter->left() + respins);
        }
        co_await game().pause(0.6);
    }

    // Players see what each coin pays now. Jackpots keep their names.
    Routine multiply(std::size_t reel, int times) {
        game().play("multiplier_up");
        for (std::size_t row = 0; row < rows; row++) {
            const auto& [coin, view] = coinAt(reel, row);
            if (coin->factor() > 0 && coin->Title.empty())
                view->setLabelText(StringUtil::getAmount(inCoins(coin->factor() * times, game().bet()), 5));
        }
        co_await game().pause(0.6);
    }

    // With what full reels pay the music rises, and the sand shines.
    void raise(int times) {
        _times->show(times);
        const std::size_t light = times >= 5 ? 2 : times >= 3 ? 1 : 0;
        if (std::exchange(_light, light) == light || light == 0) return;
        startMusic(light == 1 ? "free_spins_music" : "gold_free_spins_music");
        game().BaseReels->layGrounds(_grounds[light - 1]);
    }
    void startMusic(const Sound& music) {
        game().Music->begin(music);
        _musics++;
    }

    SymbolsPool& pool() const { return *game().BaseReels->ReelControllers.front()->View->symbolsPool; }

    // Nothing lies under the coins that stay, so that none is seen twice while its reel comes to rest.
    void clearBeneath(const Spin& spin, std::size_t reel, const std::vector<Symbol>& coins) {
        const SpunReel& spun = spin.Reels[reel];
        std::vector<Symbol> strip = game().rules().stripOf(spin, reel, _random);
        for (std::size_t row = 0; row < rows; row++) {
            if (coins[reel * rows + row])
                strip[static_cast<std::size_t>(spun.reel().shownAt(spun.stop())[row])] = _rule.Blank;
        }
        game().BaseReels->ReelControllers[reel]->View->modifyStrip(strip, false);
    }

    // What has only just landed there leaves, too, with all that was written on it.
    void takeOff(std::size_t reel, const std::vector<Symbol>& staying) {
        SlotReelController& below = *game().BaseReels->ReelControllers[reel];
        std::vector<Symbol> strip;
        for (const ReelSymbol& symbol : below.View->strip()) strip.push_back(symbol->Symbol);
        const auto shown = below.getCurrentDisplayedSymbols();
        for (std::size_t row = 0; row < rows; row++) {
            const bool stays = !staying.empty() && staying[reel * rows + row];
            if (stays == _rule.isHeld(shown[row]->Symbol)) continue;
            shown[row]->view().Animator->reset();
            strip[static_cast<std::size_t>(shown[row]->Stop)] = _rule.Blank;
        }
        below.View->modifyStrip(strip, true);
    }

    void cover(const std::vector<Symbol>& coins) {
        _hopes.clear();
        for (std::size_t reel = 0; reel < _places.size() / rows; reel++) {
            if (const auto cell = missingOn(reel, coins)) _hopes[*cell];
        }
        _hoped.light(_hopes);
        for (std::size_t cell = 0; cell < _places.size(); cell++) {
            const Symbol coin = cell < coins.size() ? coins[cell] : nullptr;
            if (_places[cell].coin && _places[cell].coin == coin) {
                pool().write(*_places[cell].view, *coin);  // the bet may be another one
                continue;
            }
            uncover(cell);
            if (!coin) continue;
            SymbolView& view = pool().get(*coin);
            view.object().setParent(&*_places[cell].object);
            view.object().place.position = {};
            view.object().setActive(true);  // a reel may have left it out of sight, smeared and small
            view.setFast(false, 0);
            view.drawBack(1);
            _places[cell].coin = coin;
            _places[cell].view = view;
        }
    }

    // What doesn't stay sinks into the sand, while the next game may begin.
    void washAway(const std::vector<Symbol>& staying) {
        constexpr float duration = 0.7F;
        for (std::size_t cell = 0; cell < _places.size(); cell++) {
            Place& place = _places[cell];
            if (!place.coin || place.coin == staying[cell]) continue;
            SceneObject& sinking = Skin::addObject(game().object(), "Sinking", place.object->place.position.xy(), {});
            sinking.add<Canvas>(44);
            place.view->object().setParent(&sinking);
            place.view->Animator->reset();
            const auto leave = [this, &sinking, coin = std::exchange(place.coin, nullptr), view = place.view] {
                pool().add(*coin, *view);
                sinking.destroy();
            };
            world().tweens().moveBy(sinking, {0, -30, 0}, duration).with(sinking);
            world().tweens().scale(sinking, {0, 0, 1}, duration).with(sinking).onComplete(leave);
        }
    }

    void uncover(std::size_t cell) {
        Place& place = _places[cell];
        if (!place.coin) return;
        place.view->Animator->reset();  // or it would dance on wherever it is seen next
        pool().add(*place.coin, *place.view);
        place.coin = nullptr;
    }

    void finish() {
        _counter->disappear();
        _sum->disappear();
        raise(1);
        game().BaseReels->layGrounds({});
        for (; _musics > 0; _musics--) game().Music->end();
    }

    const ShoreCoinsRule& _rule;
    std::vector<Place> _places;  // by cell
    LitCells _hoped;
    LitCells::Texts _hopes;  // cells that lack the last coin of their reel
    Ref<RespinsCounter> _counter;
    Ref<MultiplierSign> _times;
    Ref<SumPlate> _sum;
    std::vector<std::vector<PicturePtr>> _grounds;  // of the reels, in another light
    std::int64_t _wonBefore = 0, _collected = 0;
    int _all = 0;            // respins, also those that are over
    int _musics = 0;         // that have begun
    std::size_t _light = 0;  // of the grounds, from 1 on
    engine::Random _random;
};

Part* ShoreCoins::make(Rules& rules) const {
    return new Shown<ShoreCoinsRule, ShoreCoinsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
