/*
 * Keeps a prize for each reel during the spins of one part, pays those that are won, raises them,
 * and shows all this on plates. The rule does its work in the collecting step and writes the
 * prizes before and after, with the reels paid, into the spin's decision. The show plays that
 * decision back: plates appear with the first such spin, are paid and raised as the reels settle,
 * and go after the last. The prizes pass from spin to spin in the rule, and the plates keep their
 * figures likewise, so both must come to the same sums.
 */
#include "slots/engine/parts/ReelPrizes.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/engine/dress/ReelPlates.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

struct PrizesRaised : Decision {
    std::vector<double> Before, After;  // of each reel, in bets
    // Indices from zero, from left to right.
    std::vector<int> Paid;              // the reels whose prizes are won

    void members(engine::Members& m) override { m("Before", Before)("After", After)("Paid", Paid); }
};

class ReelPrizesRule : public Deciding<PrizesRaised> {
public:
    ReelPrizesRule(Rules& rules, const ReelPrizes& options)
        : Deciding(rules, options.Name),
          _options(options),
          _none(rules.Tables.symbols(options.RaisesNone)),
          _one(rules.Tables.symbols(options.RaisesOne)),
          _all(rules.Tables.symbols(options.RaisesAll)) {
        rules.Tables.record(options.In, options.Begins, options.Times, options.RaisesOne, options.RaisesAll);
        if (!_none.empty()) rules.Tables.record(options.RaisesNone);
        if (options.Drawn.empty()) return;
        // One draw for each reel of the base set, under names that count from one: "1=", "2=".
        // Without Drawn there are none, and every reel starts at Begins.
        for (std::size_t reel = 1; reel <= rules.Tables.reels("")->Reels.size(); reel++)
            testersFix(_drawn.emplace_back(rules, options.Drawn), std::to_string(reel) + "=");
    }

    // The part's number is known only once join has run.
    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == _player; }
    bool areDrawn() const { return !_drawn.empty(); }
    double times() const { return _options.Times; }
    bool raisesOne(const SpunReel& reel) const { return shows(reel, _one); }
    bool raisesAll(const SpunReel& reel) const { return shows(reel, _all); }
    // That pay the reel's prize, if it shows one.
    std::span<const Symbol> winning(const SpunReel& reel) const {
        // The first group that the reel shows is the one returned, even if it shows symbols of
        // another too. Raising doesn't depend on this order, since pay asks for each kind by
        // itself. An empty span means that the reel wins nothing.
        for (const auto* symbols : {&_none, &_one, &_all}) {
            if (shows(reel, *symbols)) return *symbols;
        }
        return {};
    }

    void join(Order& order) override {
        _player = _rules.part(_options.In).Number;
        order.at<&ReelPrizesRule::pay>(Step::Collect, *this);
    }

private:
    static bool shows(const SpunReel& reel, const std::vector<Symbol>& symbols) {
        return std::ranges::any_of(symbols, [&](Symbol symbol) { return reel.shows(symbol); });
    }

    void pay(Spin& spin) {
        // A base game spin ends the run, so the next one starts with fresh prizes. Further free
        // spins won without one in between go on with the raised ones.
        if (spin.isBaseGame()) _prizes.clear();
        // Without a decision the show has nothing to settle for this spin.
        if (!isPlayed(spin)) return;
        if (_prizes.empty()) beginPrizes(spin.Reels.size());
        PrizesRaised& raised = decide(spin);
        // This copy is what is paid, so a raise on the left can't change what a reel further right
        // pays in the same spin. With prizes of 5, Times at 2 and symbols that raise all on two
        // reels, each of the two pays 5, and all prizes end at 20.
        raised.Before = _prizes;
        for (std::size_t reel = 0; reel < _prizes.size(); reel++) {
            if (winning(spin.Reels[reel]).empty()) continue;
            raised.Paid.push_back(static_cast<int>(reel));
            spin.pay(Name, raised.Before[reel]);
            if (raisesOne(spin.Reels[reel])) _prizes[reel] *= times();
            const bool all = raisesAll(spin.Reels[reel]);
            for (double& prize : _prizes) prize *= all ? times() : 1;
        }
        raised.After = _prizes;
    }

    // Drawn prizes overwrite the common one, so there must be at least as many reels here as
    // draws.
    void beginPrizes(std::size_t reels) {
        _prizes.assign(reels, _options.Begins);
        for (std::size_t reel = 0; reel < _drawn.size(); reel++) {
            Prizes& prizes = _drawn[reel];
            _prizes[reel] = prizes[prizes.draw()].Factor;
        }
    }

    const ReelPrizes _options;
    const std::vector<Symbol> _none, _one, _all;
    // A deque, because its elements stay where they are as more are added, and references to them
    // hold.
    std::deque<Prizes> _drawn;  // by reels, so that testers can fix each
    std::size_t _player = 0;
    std::vector<double> _prizes;  // none before the first free spin
};

// The plates above the reels, in the place of the title where the machine has none for them. First all prizes of a spin
// are paid, from the left, and then those that rise do. Each time the symbol that does it dances.
class ReelPrizesShow : public Show {
public:
    ReelPrizesShow(SlotGameController& game, ReelPrizesRule& rule) : Show(game, rule), _rule(rule) {
        for (const auto& each : addReelPlates(game)) {
            SceneObject& plate = *each;
            plate.add<AnimationMachine>("Idle loop; Update: pop 0.4 then Idle; Win: cheer 1.2 then Idle");
            auto& counter = plate.add<ProgressiveJackpotCounter>();
            counter.rollupDuration = 0.5F;
            const Vec2 size = plate.place.size;
            // A plate of 200 by 60 leaves 200 - (26 + 12) = 162 for the text; at 14 a digit that
            // is 11 digits, as the cast cuts off the rest.
            const Vec2 room = size - Vec2{26 + size.y / 5, 10};  // high ones are round
            constexpr float smallest = 14;                       // digit, with its part of a comma
            counter.Digits = static_cast<std::size_t>(room.x / smallest);
            Label& text = Skin::addText(plate, "", {0, 2}, room, Skin::golden(34));
            text.shrinksTo = 16;
            counter.valueTexts = {text};
            _plates.push_back({plate.add<GameWidget>(), counter});
            plate.setActive(false);
        }
    }

    Routine begin(const Spin& spin) override {
        const bool isOn = _rule.isPlayed(spin);
        // Only the change into or out of the feature matters. In the spins between, the counters
        // already stand where raise has left them.
        if (isOn == _isOn) co_return;
        _isOn = isOn;
        for (const Plate& plate : _plates) {
            isOn ? plate.widget->appear() : plate.widget->disappear();
            // The prizes then roll up from nothing.
            plate.counter->setValue(0);
        }
        showTitle(!isOn);
        if (!isOn) co_return;
        // Every played spin has its decision, since pay makes one even if no reel wins.
        show(_rule.in(spin)->Before);
        if (!_rule.areDrawn()) co_return;
        game().play("meter_full");  // players want to see what they have drawn
        co_await seconds(1.5);
    }

    void land(const Spin& spin, SlotReelController& reel) override {
        if (!_rule.isPlayed(spin)) return;
        const SpunReel& spun = spin.Reels[static_cast<std::size_t>(reel.reel().Index)];
        const bool raises = _rule.raisesOne(spun) || _rule.raisesAll(spun);
        const auto winning = _rule.winning(spun);
        if (!winning.empty()) game().Landing->greet(reel, winning, raises ? "coin_value_land" : "");
    }

    Routine settle(const Spin& spin) override {
        const PrizesRaised* raised = _rule.in(spin);
        // There is no decision outside the feature, hence the test for null.
        if (!raised || raised->Paid.empty()) co_return;
        for (int reel : raised->Paid) {
            const auto i = static_cast<std::size_t>(reel);
            _plates[i].counter->celebrate();
            dance(spin, i);
            game().Music->playTune(raised->Before[i]);
            game().count(inCoins(raised->Before[i], spin.Bet));
            co_await game().pause(raised->Before[i] < 10 ? 1.25 : 2);  // until a great tune's last chord has sounded
        }
        // After the last spin the plates go, so a raise would be of no use to anyone. With Times
        // at 1 nothing changes and the dance is spared too.
        if (spin.HasNext && raised->After != raised->Before) co_await raise(spin, *raised);
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        // The flag makes a second call harmless, and the title returns only if the plates had
        // taken its place.
        if (std::exchange(_isOn, false)) {
            for (const Plate& plate : _plates) plate.widget->disappear();
            showTitle(true);
        }
    }

private:
    struct Plate {
        Ref<GameWidget> widget;
        Ref<ProgressiveJackpotCounter> counter;
    };
    void dance(const Spin& spin, std::size_t reel) {
        const std::span<const Symbol> winning = _rule.winning(spin.Reels[reel]);
        for (const ReelSymbol& shown : game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols()) {
            const bool isIt = shown->Symbol->isAnyOf(winning);
            if (isIt && shown->isInWindow()) shown->view().Animator->play();
        }
    }

    // Those that raise only their own prize come first. What raises all of them goes from plate to plate.
    Routine raise(const Spin& spin, const PrizesRaised& raised) {
        // Starts from the prizes before the spin and repeats the rule's multiplications. The order
        // differs, but each plate gets equally many: from 5 and 5, all raised by the first reel
        // and one by the second, both ways end at 10 and 20.
        std::vector<double> prizes = raised.Before;
        // Counts on through both passes, so the sound keeps rising.
        int steps = 0;
        for (const bool isForAll : {false, true}) {
            for (int reel : raised.Paid) {
                const auto own = static_cast<std::size_t>(reel);
                const SpunReel& spun = spin.Reels[own];
                if (isForAll ? !_rule.raisesAll(spun) : !_rule.raisesOne(spun)) continue;
                dance(spin, own);
                // Either every plate in turn, or the reel's own alone.
                for (std::size_t i = isForAll ? 0 : own; i < (isForAll ? prizes.size() : own + 1); i++) {
                    playRising(game(), "multiplier_up", steps++);
                    _plates[i].counter->rollupTo(inCoins(prizes[i] *= _rule.times(), game().bet()));
                    // Shorter than a counter's roll of half a second, so the next plate starts
                    // while this one still runs.
                    co_await game().pause(0.35);
                }
                co_await game().pause(0.5);
            }
        }
    }

    void showTitle(bool isSeen) {
        if (game().cabinet().Topper) game().cabinet().Topper->setActive(isSeen);
    }
    void show(const std::vector<double>& prizes) {
        // Needs a prize for each plate.
        for (std::size_t i = 0; i < _plates.size(); i++) _plates[i].counter->rollupTo(inCoins(prizes[i], game().bet()));
    }

    const ReelPrizesRule& _rule;
    std::vector<Plate> _plates;
    bool _isOn = false;
};

}  // namespace

Part* ReelPrizes::make(Rules& rules) const {
    return new Shown<ReelPrizesRule, ReelPrizesShow>(rules, *this);
}

}  // namespace pyxa
