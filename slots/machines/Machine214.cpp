/*
 * Gives a spin that wins with a rocket one or two fireworks. FireworksRule draws them, turns the
 * last one into an amount on top of the win, pays it and notes it in a FireworksLit. FireworksShow
 * takes this record, lets the fireworks burst one after the other with their prizes, and counts up
 * the same coins. Without such a win there is no record, and the show does nothing.
 */
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Prizes.h"

namespace pyxa {
namespace {

// A win with such a symbol lights a firework, rarely a second one. Each has a factor for the win, "X3", or so many bets
// besides, "5". The last one counts.
struct Fireworks {
    std::string_view Name = "Fireworks";
    std::string_view Symbol;
    double SecondChance = 0;
    std::string_view First, AfterFactor, AfterBets;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line by the harbour. A rocket in a win lights a firework over the quay, whose prize comes on top.
MACHINE(Machine214, "Fireworks on the Quay") {
    look({.Main = "#1c2a6a",
          .Accent = "#ffd86a",
          .Buttons = "#e0408a",
          .InfoButton = "#2aa0c8",
          .Paper = "#f4f0fa",
          .BackgroundMain = "#8aa0ff",
          .Symbols = "WILDX skyrocket; SHIP steamer; LANTERN quaylamp; MUSIC brassband; SEVEN color=#d82a6a; BAR3 "
                     "color=#1c2a6a; "
                     "BAR2 color=#1c2a6a; BAR1 color=#1c2a6a",
          .Music = "machine_music_sea",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILDX* SEVEN SHIP LANTERN MUSIC BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          5 | BLANK:35? / BAR1:290 BAR2:230 BAR3:200 SHIP:110 BAR1:260 MUSIC:170 BAR2:208 WILDX:40 MUSIC:152 SEVEN:90
              LANTERN:140
          5 | BLANK:35? / BAR3:200 MUSIC:156 SEVEN:82 LANTERN:128 SHIP:102 BAR2:230 MUSIC:140 BAR1:290 BAR2:208
              WILDX:36 BAR1:260
          5 | BLANK:35? / BAR2:230 BAR1:290 WILDX:34 BAR3:200 BAR2:208 SHIP:92 SEVEN:76 MUSIC:142 LANTERN:118 BAR1:260
              MUSIC:128
    )");
    lines(1, R"(
        WILDX    300  all  WILDX
        SEVEN    100  all  SEVEN WILDX
        SHIP     60   all  SHIP WILDX
        LANTERN  40   all  LANTERN WILDX
        MUSIC    20   all  MUSIC WILDX
        BAR3     15   all  BAR3 WILDX
        BAR2     8    all  BAR2 WILDX
        BAR1     5    all  BAR1 WILDX
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILDX
    )");
    // In First, factors have 16 of 28 parts and bets 12, so 4 in 7 first fireworks multiply. A
    // second one is of the same kind, and the lowest there, X10 and 50, beat the highest here, X5
    // and 25. So it can replace the first without making the prize smaller.
    add(Fireworks{.Symbol = "WILDX",
                  .SecondChance = 0.1,
                  .First = "X2:6 X3:5 X4:3 X5:2 5:5 10:5 15:1 25:1",
                  .AfterFactor = "X10:40 X20:30 X25:10 X50:2 X100:1",
                  .AfterBets = "50:40 100:30 250:8 500:2 1000:1"});
    // FIREWORK stops on MUSIC, WILDX and MUSIC, a win of 20 with a rocket in it.
    presets("FIREWORK: 11 19 15 super_win, WILD: 15 19 5 mega_win, SEVEN: 19 5 13 super_win, SHIP: 7 9 11 super_win");
    tell("WILDX",
         "Stands for any symbol on the line. Each win with it lights a firework, which multiplies the win or adds "
         "5 to 25 times your bet. Sometimes a second one follows: it counts in place of the first, and is worth far "
         "more.");
    returns(0.9283, 0x471050f4fe5ea7f8);
}

namespace pyxa {
namespace {

// Made only for spins that light a firework. All holds them in the order drawn, while Coins comes
// from the last one alone.
struct FireworksLit : Decision {
    struct Firework {
        bool IsFactor = false;
        int Worth = 0;  // a factor, or so many bets
    };
    std::vector<Firework> All;
    std::int64_t Coins = 0;  // on top of the win

    void members(engine::Members& m) override { m("Coins", Coins); }
};

class FireworksRule : public Deciding<FireworksLit> {
public:
    FireworksRule(Rules& rules, const Fireworks& options)
        : Deciding(rules, options.Name),
          _symbol(rules.Tables.symbol(options.Symbol)),
          _secondChance(options.SecondChance),
          _first(rules.Tables.weightedWords(options.First)),
          _afterFactor(rules.Tables.weightedWords(options.AfterFactor)),
          _afterBets(rules.Tables.weightedWords(options.AfterBets)) {
        rules.Tables.record(options.Symbol, _secondChance);
    }

    void join(Order& order) override { order.at<&FireworksRule::light>(Step::Features, *this); }
    std::string_view bonusGame() const override { return "firework_bonus"; }

    // The kind of the first one, and what the second one is worth.
    std::vector<std::string> cheats() const override {
        return {"rnd",          "MULT",     "XBET",         "TWO MULT",     "TWO MULT 50",
                "TWO MULT 100", "TWO XBET", "TWO XBET 250", "TWO XBET 500", "TWO XBET 1000"};
    }
    // The choice is split into words that are looked up one by one: "TWO XBET 250" asks for a
    // second firework, for bets and for 250. With "rnd" the list is empty and chance decides.
    void force(std::string_view text) override { _forced = text == "rnd" ? std::vector<std::string>() : words(text); }

private:
    using Table = WeightedValues<std::string_view>;

    static std::vector<std::string> words(std::string_view text) {
        const auto words = split(text);
        return {words.begin(), words.end()};
    }
    bool isForced(std::string_view word) const { return std::ranges::find(_forced, word) != _forced.end(); }

    void light(Spin& spin) {
        // A rocket on a line that pays nothing lights no firework.
        const auto isLit = [&](const Combo& win) { return win.Factor > 0 && spin.countInWin(_symbol, win) > 0; };
        // Leaves before decide(), so that the show finds no record for this spin.
        if (std::ranges::none_of(spin.reelsCombos(), isLit)) return;
        FireworksLit& lit = decide(spin);
        // Drawn under a testers' choice, too, but then overruled: a choice without TWO has no
        // second firework.
        const bool isSecond = _rules.Randomizer.real() < _secondChance;
        lit.All.push_back(drawFirst());
        if (_forced.empty() ? isSecond : isForced("TWO"))
            lit.All.push_back(drawSecond(lit.All.front().IsFactor ? _afterFactor : _afterBets));
        const auto [isFactor, worth] = lit.All.back();
        // The win itself counts already, so a factor adds one time less: X3 on a win of 20 adds 20
        // × 2 = 40 and makes 60, while a plain 10 adds 10. The total is read before pay() adds to
        // the spin.
        const double bets = isFactor ? spin.totalFactor() * (worth - 1) : worth;
        // The show counts up these coins, so they have to come from the same number of bets that
        // is paid below.
        lit.Coins = inCoins(bets, spin.Bet);
        spin.pay(Name, bets);
    }
    // Under a testers' choice it draws again until the kind fits: factors for MULT, bets for
    // anything else. The table must hold both kinds, or the loop would never end.
    FireworksLit::Firework drawFirst() {
        FireworksLit::Firework firework = read(_rules.draw(_first));
        while (!_forced.empty() && firework.IsFactor != isForced("MULT")) firework = read(_rules.draw(_first));
        return firework;
    }
    // Numbers in a choice have no X, so 50 finds X50 among the factors and 50 among the bets.
    // Without a number, or with one that is not in this table, the drawn value stands.
    FireworksLit::Firework drawSecond(const Table& table) {
        const std::string_view drawn = _rules.draw(table);
        for (std::string_view each : table.Values) {
            if (isForced(each.starts_with('X') ? each.substr(1) : each)) return read(each);
        }
        return read(drawn);
    }
    static FireworksLit::Firework read(std::string_view text) {
        // Also serves as the number of letters to cut off, 1 or 0: "X10" becomes a factor of 10,
        // and "50" stays 50 bets.
        const bool isFactor = text.starts_with('X');
        return {isFactor, wholeNumber(text.substr(isFactor))};
    }

    const Symbol _symbol;
    const double _secondChance;
    const Table _first, _afterFactor, _afterBets;
    std::vector<std::string> _forced;  // words of the testers' choice
};

// They rise from behind the machine and burst before its reels, with their prizes written on the sky.
class FireworksShow : public Show {
public:
    FireworksShow(SlotGameController& game, const FireworksRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        const FireworksLit* lit = _rule.in(spin);
        if (!lit) co_return;
        game().Music->playFanfare("bonus_trigger");
        // Both prizes are shown when there are two, but only the second is in Coins.
        for (const auto& [isFactor, worth] : lit->All) {
            const std::string prize =
                isFactor ? std::to_string(worth) + "X" : "+" + StringUtil::getAmount(inCoins(worth, spin.Bet), 7);
            co_await burst(prize, isFactor ? "#ff5a9a" : "#5ad0ff");
        }
        game().Music->playTune(static_cast<double>(lit->Coins) / static_cast<double>(spin.Bet));
        game().count(lit->Coins);
        // The last burst has destroyed its object already, so breakOff() must not find it here.
        _sky = nullptr;
    }
    void breakOff() override {
        if (_sky) _sky->destroy();
    }

private:
    // Takes its texts by value, so that the coroutine has copies of its own while it waits. One
    // firework lasts 0.9 + 0.4 + 1.4 = 2.7 seconds.
    Routine burst(std::string prize, std::string color) {
        Tweens& tweens = World::current().tweens();
        _sky = Skin::addObject(game().object(), "Firework", {0, -250}, {470, 470});
        _sky->add<Canvas>(150);
        // An object of its own, so that growing from 0.08 to 1 does not scale the prize, which is
        // added to _sky itself.
        SceneObject& sparks = Skin::addObject(*_sky, "Sparks", {}, {470, 470});
        addPicture(sparks, "Machine214/burst", {{"color", color}});
        game().play("side_reel_spin");
        sparks.place.scale = {0.08F, 0.08F, 1};
        co_await tweens.move(*_sky, {0, 40, 0}, 0.9F);
        game().play("win_burst");
        co_await tweens.scale(sparks, {1, 1, 1}, 0.4F).ease(Ease::OutBack);
        // Added only now, as the prize should not be seen before the burst.
        Skin::addText(*_sky, prize, {}, {420, 110}, Skin::golden(84));
        co_await seconds(1.4);
        _sky->destroy();
    }

    const FireworksRule& _rule;
    Ref<SceneObject> _sky;
};

// Stands last because rule and show must both be complete classes here.
Part* Fireworks::make(Rules& rules) const {
    return new Shown<FireworksRule, FireworksShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
