/*
 * Turns one more reel beside the machine and lets the symbol on which it rests multiply the line
 * wins, pay a jackpot or set off another part. The rule draws everything while the spin is worked
 * out: `turn` records places and factor in the spin's decision, and `multiply` and `win` read them
 * from there. The show replays that decision. Its `begin` starts a reel that turns along with the
 * others, `settle` starts one that waits for a win, and lands either. The resting place outlives
 * the spin, so a reel that doesn't turn still has a symbol.
 */
#include "slots/engine/parts/SideReel.h"

#include <algorithm>
#include <map>

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/NudgeShow.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

struct SideReelTurned : Decision {
    std::vector<int> Turns;  // where each of them ends; none while it is held
    int Stop = 0;            // where it rests, maybe moved on from there
    // The sum of the numbers of all turns, at least 1; `multiply` applies it to the wins.
    double Times = 1;
    // Stays 1 unless `win` pays a jackpot that a number on another reel multiplies.
    double JackpotTimes = 1;

    void members(engine::Members& m) override {
        m("Turns", Turns)("Stop", Stop)("Times", Times)("JackpotTimes", JackpotTimes);
    }
};

class SideReelRule : public Deciding<SideReelTurned> {
public:
    SideReelRule(Rules& rules, const SideReel& options)
        : Deciding(rules, options.Name),
          Reels(*rules.Tables.reels(options.Reel)),
          IsAfterWins(options.IsAfterWins),
          BuildsUp(options.BuildsUp),
          _options(options),
          _besideReels(options.Beside.empty() ? Reels : *rules.Tables.reels(options.BesideReel)),
          _fixed(rules) {
        rules.Tables.record(options.Reel, options.Opener, options.Opens, options.HeldIn, options.Beside);
        if (IsAfterWins) rules.Tables.record("after wins");
        if (!options.AddsTo.empty()) rules.Tables.record(options.AddsTo);
        if (!options.TurnedBy.empty()) rules.Tables.record(options.TurnedBy, options.TurnsForEach);
        if (options.IsForShow) rules.Tables.record("for show");
        _turners = rules.Tables.symbols(options.TurnedBy);
        for (std::string_view word : split(options.Nudges)) {
            const auto [from, to] = divide(word, ':');
            _nudges[wholeNumber(from)] = wholeNumber(to);
            rules.Tables.record(word);
        }
        if (options.JackpotTimesFrom > 0) rules.Tables.record(options.JackpotTimesFrom);
        if (!options.Opener.empty()) _opener = rules.Tables.symbol(options.Opener);
    }

    const SlotReelsSet& Reels;
    const bool IsAfterWins;
    const float BuildsUp;
    // Goes by the recorded Stop, which is the place after a nudge, so `turn` must have decided
    // this spin before.
    bool isOpen(const Spin& spin) const { return symbolAt(in(spin)->Stop)->is(_opener); }

    void join(Order& order) override {
        if (!_options.HeldIn.empty()) _holder = &_rules.part(_options.HeldIn);
        if (!_options.Beside.empty()) _beside = &_rules.part<SideReelRule>(_options.Beside);
        if (!_options.AddsTo.empty()) _addsTo = &_rules.part<SideReelRule>(_options.AddsTo);
        // "FreeSpins*7" is split into the part FreeSpins and the 7 that `win` hands to its
        // `award`; without a number the count is 1.
        const auto [part, count] = divide(_options.Opens, '*');
        if (_opener) _opens = &_rules.part(part);
        _count = count.empty() ? 1 : wholeNumber(count);
        // `multiply` reads the Times that `turn` writes, so `turn` has to come first, even where
        // both belong to Step::Factors.
        order.at<&SideReelRule::turn>(IsAfterWins ? Step::Factors : Step::Strips, *this);
        order.at<&SideReelRule::multiply>(Step::Factors, *this);
        order.at<&SideReelRule::win>(Step::Features, *this);
    }
    // Another part has decided on which place its next turn ends.
    void award(Spin&, int place) override { _awarded = place; }
    bool counts() const { return !isClosed() && !_options.IsForShow; }  // at this bet
    const std::string& shown(const Spin& spin) const { return symbolAt(in(spin)->Stop)->Name; }
    bool winsJackpot(const Spin& spin) const { return _rules.worth(shown(spin)).has_value(); }
    int jackpotTimesFrom() const { return _options.JackpotTimesFrom; }  // which reel; 0: none
    double timesAt(int stop) const {
        const double factor = symbolAt(stop)->factor();  // which not every symbol has
        return factor > 1 ? factor : 1;
    }
    double timesBefore(const Spin& spin) const { return _addsTo ? _addsTo->in(spin)->Times : 1; }  // to be added up
    std::vector<std::string> cheats() const override {
        std::vector<std::string> names{"rnd"};
        for (Symbol symbol : strip()) {
            if (std::ranges::find(names, symbol->Name) == names.end()) names.push_back(symbol->Name);
        }
        return names;
    }
    // Of several places with that name, one on which the reel stays: testers want to see what they have chosen.
    void force(std::string_view names) override {
        std::vector<std::string> places;
        for (Symbol symbol : strip()) places.push_back(symbol->Name);
        // A place that moves on is taken out of the choice only while another one bears its name.
        // The count is made anew for each nudge: if the same name is on 4 and 7 and both move on,
        // 4 is cleared, but 7 is then the last and keeps it.
        for (const auto& [from, to] : _nudges) {
            std::string& name = places.at(static_cast<std::size_t>(from));
            if (std::ranges::count(places, name) > 1) name.clear();
        }
        _fixed.fix(names, places);
    }

private:
    std::span<const Symbol> strip() const { return Reels.Reels.front().strip(); }
    Symbol symbolAt(int stop) const { return strip()[static_cast<std::size_t>(stop)]; }

    // Small bets may not play for it: then it has nothing but its first place, and rests there.
    bool isClosed() const {
        const WeightList& weights = Reels.Reels.front().Weights;
        // True if the weights of all other places are 0, as with 64, 0, 0.
        return weights[0] == weights.sum();
    }

    // A reel that turns with the others gets its one turn before any win is known. One that waits
    // gets none without a win, and one for any win if no turners are named. Otherwise the turners
    // in the middle row count: three of them give three turns with TurnsForEach and a single one
    // without, while none of them gives none.
    int turnsIn(const Spin& spin) const {
        if (isClosed() || isHeld()) return 0;
        if (!IsAfterWins) return 1;
        if (spin.totalFactor() == 0) return 0;
        if (_turners.empty()) return 1;
        const auto turns = std::ranges::count_if(spin.Reels, [this](const SpunReel& reel) {
            const Symbol middle = reel.symbols()[reel.symbols().size() / 2];
            return middle->isAnyOf(_turners);
        });
        return _options.TurnsForEach ? static_cast<int>(turns) : std::min(static_cast<int>(turns), 1);
    }
    bool isHeld() const { return _holder && _rules.isPlaying(*_holder); }
    // What testers have fixed, but not what would bring more and more free spins: such a game might never end.
    int fixedOr(int drawn) {
        const auto place = static_cast<int>(_fixed.next(static_cast<std::size_t>(drawn)));
        // Once the feature is running, a fixed place that shows the opener is dropped in favour of
        // the drawn one.
        return symbolAt(place)->is(_opener) && _rules.isPlaying(*_opens) ? drawn : place;
    }

    void turn(Spin& spin) {
        // Decided even if the reel doesn't turn, because `multiply`, `win` and the show use the
        // decision without asking whether there is one.
        SideReelTurned& turned = decide(spin);
        double times = 0;
        for (int turns = turnsIn(spin); turns > 0; turns--) {
            // Only the weights come from the other reels. The place is still looked up on the
            // strip of `Reels`, so the places of both have to match.
            const SlotReelsSet& reels = _beside && _beside->isOpen(spin) ? _besideReels : Reels;
            const int drawn = _rules.draw(reels.Reels.front().Weights);
            // An awarded place replaces the drawn one for a single turn, as the exchange empties
            // `_awarded`. A place fixed by testers goes before both.
            const int place = fixedOr(std::exchange(_awarded, std::nullopt).value_or(drawn));
            turned.Turns.push_back(place);
            // Looked up once, so a nudge that ends on a place with a nudge of its own goes no
            // further. Turns keeps the place before the nudge, for the show to start from.
            _stop = _nudges.contains(place) ? _nudges.at(place) : place;
            times += timesAt(_stop);
        }
        turned.Stop = _stop;
        // While held it has no turns, and the sum would be 0. The number on which it rests counts
        // again in each of those spins instead.
        if (isHeld()) times = timesAt(_stop);
        // Two turns on 10 and 3 give 13. Without a turn the sum of 0 becomes 1, so a number left
        // over from an earlier spin multiplies nothing.
        turned.Times = _options.IsForShow ? 1 : std::max(times, 1.0);
    }
    void multiply(Spin& spin) {
        const double times = in(spin)->Times, others = timesBefore(spin);
        const bool isAdded = times > 1 && others > 1;
        // Where both numbers count, the win already contains the other reel's factor, so that
        // one's `multiply` must have run before. It is divided out and replaced by the sum: with
        // 10 there and 3 here, a factor of 2 has become 20 and now becomes 20 / 10 * 13 = 26, not
        // 60.
        for (Combo& win : spin.reelsCombos())
            win.Factor = isAdded ? win.Factor / others * (others + times) : win.Factor * times;
    }
    void win(Spin& spin) {
        // The opener needs a win on a line. A jackpot, below, is paid without one.
        if (isOpen(spin) && spin.lineWin() > 0) _opens->award(spin, _count);
        const auto jackpot = _rules.worth(shown(spin));
        if (!jackpot) return;
        const double times = decide(spin).JackpotTimes = jackpotTimes(spin);
        spin.pay(shown(spin), *jackpot * times);
    }
    double jackpotTimes(const Spin& spin) const {
        if (_options.JackpotTimesFrom == 0) return 1;
        // The option counts reels from 1, so 3 means index 2, and 0 has been dealt with above.
        const SpunReel& reel = spin.Reels[static_cast<std::size_t>(_options.JackpotTimesFrom - 1)];
        const double times = reel.symbols()[1]->factor();  // which not every symbol has
        return times > 1 ? times : 1;
    }

    // A copy, since `join` and later spins still need the options. Its string views don't own
    // their text, which has to outlive the rule.
    const SideReel _options;
    // The same as `Reels` if no other side reel is named; `Reels` is declared further up and
    // therefore bound before it.
    const SlotReelsSet& _besideReels;
    Symbol _opener = nullptr;
    const Part* _holder = nullptr;
    const SideReelRule* _beside = nullptr;
    const SideReelRule* _addsTo = nullptr;
    Part* _opens = nullptr;
    int _count = 1;
    std::vector<Symbol> _turners;
    // From the drawn place to the resting place: with "0:21" a turn that ends on 0 has 0 in Turns
    // and 21 in Stop.
    std::map<int, int> _nudges;
    // Kept from spin to spin, so that a reel without a turn stays where the last one left it.
    int _stop = 0;
    FixedOrder _fixed;            // by testers
    std::optional<int> _awarded;  // by another part
};

// It stands at the left of the machine, the next one beside it, and lands last. A plate below it tells from which bet
// on it counts, that it stays as it is, adds up several numbers, or would have opened something with a win. It is dark
// while it has no say.
class SideReelShow : public Show {
public:
    SideReelShow(SlotGameController& game, SideReelRule& rule) : Show(game, rule), _rule(rule) {
        constexpr Vec2 size{96, 270};
        const auto isSide = [](const auto& part) { return dynamic_cast<const SideReelRule*>(part.get()) != nullptr; };
        const auto& parts = game.rules().parts();
        // Side reels earlier in the list of parts push this one further left by 116 each: the
        // first stands at -418, the second at -534, the third at -650.
        const auto before =
            std::count_if(parts.begin(), parts.begin() + static_cast<std::ptrdiff_t>(rule.Number), isSide);
        const Vec2 at{-418 - 116 * static_cast<float>(before), -20};
        SceneObject& place = Skin::addObject(game.object(), "SideReel", at, size);
        Skin::addImage(place, "reel_border", {}, size + Vec2{14, 14}, {{"main", game.Look.Accent}});
        ReelsLook look{.symbols = game.Look.Symbols, .area = size, .paper = game.Look.Paper};
        look.areDrums = game.rules().isOldTimer();
        _reels = addReels(place, rule.Reels, look);
        _reels->initialize(rule.Reels);
        _reels->showDefaultReelStops();
        _shade = addReelShade(place);
        ReelsSpinData& timing = _reels->SpinProfiles.front();
        if (!rule.IsAfterWins) timing.SpinningDuration = 1e9F;  // until the others stop
        // Comes after the endless duration above and overrides it: the reel speeds up evenly for
        // the whole time, and `buildUp` ends the spin.
        if (rule.BuildsUp > 0) {
            timing.AccelerationDuration = rule.BuildsUp;
            timing.StartEasing = Ease::Linear;
            timing.SpinningDuration = 0;
        }
        _lights = addReelLights(game.object(), *_reels, game.Look.Accent);
        _hopes = addReelLights(game.object(), *_reels, game.Look.BackgroundMain);
        addPlate(place, {0, -size.y / 2 - 26});
        if (const int reel = rule.jackpotTimesFrom(); reel > 0) {
            const SlotReelController& multiplier = game.BaseReels->getReelByIndex(reel - 1);
            const Rect window = rectIn(game.object(), *multiplier.View->symbolsContainer);
            _timesLight = addReelLight(game.object(), "TimesLight", window, game.Look.Accent);
            _timesLight->add<Canvas>(50);
            _timesLight->setActive(false);
        }
    }
    void refresh() override {
        // `_countsFrom` is 0 if the reel already counted when the plate was made or counts at no
        // bet, as one for show. Either way it is open here.
        const bool isOpen = game().bet() >= _countsFrom;
        if (game().hasNewBet()) {  // nobody should raise it for what is over
            light(false);
            _lacksWin = false;
        }
        tell(!isOpen ? format("FROM {0:N0}", {_countsFrom}) : _lacksWin ? "NEEDS A WIN" : "");
        // One that waits for a win is dark until its lights are on, which `shine` sees to.
        darken(!isOpen || (_rule.IsAfterWins && !_lights.front()->active()));
    }

    Routine begin(const Spin& spin) override {
        light(false);
        _lacksWin = false;
        // Has to come before STAYS is told, because it writes the plate anew.
        refresh();
        const std::vector<int>& turns = _rule.in(spin)->Turns;
        if (_rule.IsAfterWins) co_return;
        if (!turns.empty()) {
            // A reel that turns with the others has one turn at most, so the first place is the
            // whole story.
            _spin = _reels->spin({{0, turns.front()}});
        } else if (game().bet() >= _countsFrom) {
            tell("STAYS");
        }
    }
    Routine settle(const Spin& spin) override {
        const SideReelTurned& turned = *_rule.in(spin);
        // Starts with the other reel's number, so that `addUp` can show both: 10 there and 3 here
        // read "10+3 = 13X".
        std::vector<double> numbers{_rule.timesBefore(spin)};
        for (std::size_t i = 0; i < turned.Turns.size(); i++) {
            light(false);
            if (_rule.IsAfterWins) {
                darken(false);
                hope(true);
                _turning = game().play("side_reel_spin", _rule.BuildsUp > 0);
                _spin = _reels->spin({{0, turned.Turns[i]}});
            }
            if (_rule.BuildsUp > 0) co_await buildUp();
            // Its own duration is practically endless. If the other reels stood still, `onUpdate`
            // has not stopped it, and the wait below would hardly end.
            if (!_rule.IsAfterWins) _reels->forceStop();  // if no other has turned
            if (_spin) co_await _spin;
            hope(false);
            _turning.fadeOut(0.15F, ActionType::Kill);
            game().play("side_reel_stop");
            if (_rule.isOpen(spin)) game().play("scatter_landing_1");
            _spin = nullptr;
            const bool isLast = i + 1 == turned.Turns.size();
            // Stop is where the last turn comes to rest, so it is compared with that turn only.
            if (isLast && turned.Turns[i] != turned.Stop) co_await nudge(turned.Turns[i], turned.Stop);
            numbers.push_back(_rule.timesAt(isLast ? turned.Stop : turned.Turns[i]));
            addUp(numbers);
            if (!isLast) co_await shine(turned.Turns[i]);
        }
        // The opener is there, but the rule has awarded nothing for want of a line win. The plate
        // says so until the next spin or a new bet.
        _lacksWin = _rule.isOpen(spin) && spin.lineWin() == 0;
        if (_lacksWin) refresh();
        const bool counts = spin.lineWin() > 0 && (turned.Times > 1 || _rule.isOpen(spin));
        if (turned.JackpotTimes > 1) multiplyJackpot(spin);
        if (counts || _rule.winsJackpot(spin)) {
            co_await shine(turned.Stop);
        } else if (_rule.IsAfterWins) {
            darken(true);
        }
    }
    Routine collect(const Spin& spin) override {
        // The same condition as for the award in the rule's `win`, so the fanfare sounds just when
        // something has been opened.
        if (!_rule.isOpen(spin) || spin.lineWin() == 0) co_return;
        game().Music->playFanfare("free_spins_trigger");
        co_await game().pause(1);
    }
    void breakOff() override {
        _reels->forceStop();
        _turning.fadeOut(0.15F, ActionType::Kill);
        hope(false);
        light(false);
    }

    // It stops with the last of the others, whether that one is held back or the player has stopped them all.
    void onUpdate() override {
        const SlotReelsGroupController& others = game().reels();
        const auto turns = [](const auto& reel) {
            return !reel->isIdle() && reel->currentState() != ReelSpinState::STOP;
        };
        // Without asking whether the others are spinning, idle reels would pass for stopped ones,
        // and this reel would halt although none of them has begun.
        if (_spin && others.isSpinning() && std::ranges::none_of(others.ReelControllers, turns)) _reels->forceStop();
    }

private:
    // Higher and higher, too. Whoever has stopped the other reels by hand is in a hurry here as well.
    Routine buildUp() {
        constexpr float highest = 1.6F;
        const auto sound = [this](float pitch) { _turning.setPitch(pitch); };
        Tween rise = world().tweens().value<float>(1, highest, _rule.BuildsUp, sound).with(*this);
        co_await seconds(1);
        // Needs a running `_spin`. After at least one second it waits for the end of the spin or
        // for the player's stop, and the rising pitch is ended in both cases.
        co_await until([this] { return _spin->isDone() || game().reels().isForceStop(); });
        rise.kill();
        _reels->ReelControllers.front()->finishSpin();
    }

    // "GRAND X 5", and what has the number shines.
    void multiplyJackpot(const Spin& spin) {
        tell(_rule.shown(spin) + " X " + numberText(_rule.in(spin)->JackpotTimes));
        // Only reached with JackpotTimes above 1, which requires a reel to take the number from;
        // for such a reel the constructor has made this light.
        _timesLight->setActive(true);
        const auto& reel = game().BaseReels->getReelByIndex(_rule.jackpotTimesFrom() - 1);
        reel.getCurrentDisplayedSymbols()[1]->view().Animator->play();
    }

    void addPlate(SceneObject& place, Vec2 at) {
        const Rules& rules = game().rules();
        for (std::int64_t bet : rules.levels()) {
            if (_countsFrom > 0 || _rule.counts()) break;
            // Whether it counts depends on the weights at a bet, so rules are built for one level
            // after another until it does. They are temporary, and just the answer is kept.
            if (Rules(rules.entry(), bet).part<SideReelRule>(_rule.Name).counts()) _countsFrom = bet;
        }
        _plate = Skin::addObject(place, "Plate", at, {112, 32});
        addPicture(*_plate, "card", {{"main", game().Look.Main}});
        _text = Skin::addText(*_plate, "", {}, {92, 26}, Skin::plain(16));
    }
    void tell(const std::string& text) {
        _text->setText(text);
        _plate->setActive(!text.empty());
    }
    // "10+3 = 13X"
    void addUp(const std::vector<double>& numbers) {
        std::string text;
        double sum = 0;
        for (double number : numbers) {
            if (number == 1) continue;  // nothing was there
            text += (sum > 0 ? "+" : "") + numberText(number);
            sum += number;
        }
        // Without a plus there is at most one number and nothing to add, so the plate is left as
        // it is.
        if (text.find('+') != text.npos) tell(text + " = " + numberText(sum) + "X");
    }
    Routine nudge(int from, int to) {
        const bool isHurried = game().reels().isForceStop();
        game().play(isHurried ? "reel_nudge" : "nudge_wild_landing");
        co_await nudgeReel(*_reels, 0, from, to, isHurried);
    }
    // Great numbers sound higher.
    Routine shine(int stop) {
        playRising(game(), "multiplier_up", _rule.timesAt(stop) > 10);
        light(true);
        co_await game().pause(0.5);
    }
    void darken(bool isDark) { _shade->setActive(isDark); }
    void hope(bool isOn) {
        for (const auto& light : _hopes) light->setActive(isOn);
    }
    void light(bool isOn) {
        for (const auto& light : _lights) light->setActive(isOn);
        // Goes out with the others, but `light(true)` doesn't switch it on: that is left to
        // `multiplyJackpot`.
        if (_timesLight && !isOn) _timesLight->setActive(false);
    }

    const SideReelRule& _rule;
    std::int64_t _countsFrom = 0;  // this bet
    bool _lacksWin = false;
    Ref<SceneObject> _plate;
    Ref<Label> _text;
    Ref<SlotReelsGroupController> _reels;
    Ref<SceneObject> _shade;
    std::vector<Ref<SceneObject>> _lights, _hopes;  // while it counts, and while it turns for a win
    Ref<SceneObject> _timesLight;                   // on the reel that multiplies its jackpots
    OperationPtr _spin;
    AudioHandler _turning;
};

}  // namespace

Part* SideReel::make(Rules& rules) const {
    return new Shown<SideReelRule, SideReelShow>(rules, *this);
}

}  // namespace pyxa
