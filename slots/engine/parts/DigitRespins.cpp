/*
 * Turns the reels again after a spin whose line ends in a nought, or now and then after one that
 * shows little but blanks. decideNext() looks at each finished line: after a base game it may
 * begin a mode and note which stops to keep, and after a respin it ends the mode or grants one
 * more turn. In the next respin hold() uses what was noted to pick a table and draw the line from
 * it. The show reads held reels and wins from the spins and adds lights, sounds and a counter.
 */
#include "slots/engine/parts/DigitRespins.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"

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

// Carries its state from one spin to the next. begin() clears _stops and _isAgain after each base
// game, while _last is set only along with a held last reel and is read only while that reel is
// held.
class DigitRespinsRule : public Deciding<DigitsTurned> {
public:
    DigitRespinsRule(Rules& rules, const DigitRespins& options)
        : Deciding(rules, options.Name),
          _options(options),
          _noughts(rules.Tables.symbols(options.Noughts)),
          _blank(rules.Tables.symbol(options.Blank)) {
        // Text i of Two, First and Again belongs to nought i, so Noughts may name at most the two
        // symbols that the options have room for.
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
    // Indexes the three tables of a nought, so the order must match the one in which the
    // constructor fills them.
    enum Chance { Two, First, Again };
    using Table = WeightedValues<Pair>;

    // Flattens the grid into pairs and weights of equal length. The first row has no cell above
    // the row headings, hence the i + 1: in the row "0 10 10 500" below "1 2 BL", the pair of 1
    // and 0 weighs 10 and that of BL and 0 weighs 500. A row that is too short makes at() throw.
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

    // Picks the table by what is held besides the last reel. Again goes before First, because the
    // second reel is held in the other chance too. If only the first and last reels are held, the
    // table is still Two.
    void hold(Spin& spin) {
        if (!_rules.isPlaying(*this) || !isHeld(reelsCount - 1)) return;  // all reels turn in a lucky one
        const Pair& drawn = _rules.draw(_tables[_last][_isAgain ? Again : isHeld(1) ? First : Two]);
        std::vector<int> stops;
        for (std::size_t reel = 0; reel < reelsCount; reel++) {
            if (isHeld(reel)) _rules.hold(spin, reel, *_stops[reel]);
            const auto strip = spin.Reels[reel].reel().strip();
            // This is the first place of the symbol on the strip. Held reels add a stop as well,
            // so that the list has one for each reel, in their order.
            const auto at = std::ranges::find(strip, reel == 0 ? drawn.First : drawn.Second) - strip.begin();
            stops.push_back(static_cast<int>(at));
        }
        _rules.stopAt(std::move(stops));
    }

    // Runs after base games and respins alike, but leaves the respins of other parts alone.
    void decideNext(Spin& spin) {
        if (spin.isBaseGame()) return begin(spin);
        if (spin.Modes.back().Part != Number) return;
        const bool isNearly =
            isHeld(reelsCount - 1) && *inMiddle(spin, 0) == *_blank && isFirstNought(inMiddle(spin, 1));
        // The other chance comes once in a row: BL 0 0 after a first respin sets _isAgain, and the
        // same line after the next one clears it and ends the mode. A lucky respin holds no last
        // reel, so it ends after one turn.
        _isAgain = isNearly && !_isAgain;
        decide(spin).HasNext = _isAgain;
        if (_isAgain)
            _stops[1] = spin.Reels[1].stop();
        else
            _rules.end(*this);
    }
    bool isFirstNought(Symbol symbol) const { return *symbol == *_noughts.front(); }

    // Noughts elsewhere count only if the last reel shows one. For "0 00", a line of 5 0 00 keeps
    // the stops of the second and third reels, sets _last to 1 and so leads to the table First[1].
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
            // Luck is drawn only for lines without a nought on the last reel, and only if they are
            // empty, since the conditions are checked in this order.
            decide(spin).HasNext = true;
        } else if (isEmpty(spin) && drawsLuck()) {
            _rules.begin(*this, _luckyMode);
            decide(spin).HasNext = true;
        }
    }
    bool isEmpty(const Spin& spin) const {
        const Symbol second = inMiddle(spin, 1);
        return *inMiddle(spin, 0) == *_blank && *inMiddle(spin, 2) == *_blank &&
               (*second == *_blank || isFirstNought(second));
    }
    // The random number is drawn before the testers' wish is looked at, so forcing luck uses up as
    // many numbers as leaving it to chance.
    bool drawsLuck() {
        const bool isDrawn = _rules.Randomizer.real() < _options.Luck;
        return isDrawn || _isLucky;
    }

    // The struct is copied but its string views are not, so the texts they point to must outlive
    // the rule: prepare() still reads LuckyReels.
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

    // Chooses the set of lights by the spin to come, which has no held reel if it is a lucky one.
    // begin() and darkenLights() then work on this set.
    Routine enter(const Spin&) override {
        const bool isLucky = std::ranges::none_of(game().nextSpin()->Reels, &SpunReel::IsHeld);
        _lights = isLucky ? &_lucky : &_held;
        co_await game().PopUp->announce(isLucky ? "HOW LUCKY!" : "NOUGHTS STAY", "RESPIN");
    }

    Routine begin(const Spin& spin) override {
        // Comes before the check, so that a new base game also clears the number and the lit
        // digits of the last win.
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
        // The count is started, not awaited: it waits for the Win phase itself, and settle() must
        // not keep the game from getting there.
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
    // Takes the cell that the line of a win crosses on this reel, and asks whether the win covers
    // it. Combinations without a factor above zero don't count.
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
        // Writes the exact sum at the end, whatever the last step of the tween has shown.
        write(static_cast<double>(coins));
        co_await seconds(1);
        _counter->disappear();
    }
    void hideNumber() {
        game().BaseReels->layGrounds({});
        // The count is stopped before the counter is hidden; otherwise one that still waits for
        // the Win phase could bring it back.
        _counting.stop();
        if (_counter->object().active()) _counter->disappear();
    }
    void darkenLights() {
        for (const auto& light : *_lights) light->setActive(false);
    }

    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == Part; }

    const std::vector<Ref<SceneObject>> _held, _lucky;      // by reel
    // Points to a set from the start, so that breakOff() can darken the lights even if no respin
    // was ever entered.
    const std::vector<Ref<SceneObject>>* _lights = &_held;  // in use
    const std::vector<PicturePtr> _litGrounds;              // by reel
    Ref<GameWidget> _counter;
    Ref<Label> _worth;
    RoutineHandle _counting;
};

}  // namespace

Part* DigitRespins::make(Rules& rules) const {
    return new Shown<DigitRespinsRule, DigitRespinsShow>(rules, *this);
}

}  // namespace pyxa
