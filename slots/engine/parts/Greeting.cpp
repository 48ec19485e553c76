/*
 * Greets a player who arrives at the machine with a jingle, dancing symbols and, if there is one,
 * a message. The rule only carries the options and takes no part in the spins. The show runs greet
 * as a routine of its own, which the first spin cuts short through breakOff.
 */
#include "slots/engine/parts/Greeting.h"

#include "engine/scene/World.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"

namespace pyxa {
namespace {

class GreetingRule : public Part {
public:
    GreetingRule(Rules& rules, const Greeting& options)
        : Part(rules, options.Name),
          IsEverybody(options.Symbols == "*"),
          Symbols(IsEverybody ? std::vector<Symbol>() : rules.Tables.symbols(options.Symbols)),
          After(options.After),
          Says(options.Says),
          IsBeforeMusic(options.IsBeforeMusic) {}

    const bool IsEverybody;
    const std::vector<Symbol> Symbols;
    const double After;
    const std::string Says;
    const bool IsBeforeMusic;

    void join(Order&) override {}
};

class GreetingShow : public Show {
public:
    GreetingShow(SlotGameController& game, GreetingRule& rule) : Show(game, rule), _rule(rule) {}

    void arrive() override {
        // Held before the routine starts, so the music is silent during the delay too. Either
        // greet or breakOff lets it go again.
        if (_rule.IsBeforeMusic) game().Music->hold(true);
        _greeting = start(greet());
    }
    Routine begin(const Spin&) override {
        breakOff();
        co_return;
    }
    void breakOff() override {
        // begin calls this on each spin. Once the greeting is over there is nothing to undo, and
        // the music must not be released a second time.
        if (!_greeting.isRunning()) return;
        _greeting.stop();
        _jingle.stop();
        if (_rule.IsBeforeMusic) game().Music->hold(false);
        forEachDancer([](ReelSymbolData& symbol) { symbol.view().Animator->reset(); });
    }
    void onDisable() override { _jingle.stop(); }  // the player has left

private:
    Routine greet() {
        co_await seconds(_rule.After);
        _jingle = game().play("machine_intro");
        // Fixed when the jingle starts: one of 4 seconds begun at 100 is over at 104, however long
        // the dances and the message take.
        const double over = world().time().now + _jingle.length();
        std::vector<OperationPtr> dances;
        forEachDancer([&](ReelSymbolData& symbol) { dances.push_back(symbol.view().Animator->play()); });
        if (!_rule.Says.empty()) co_await game().PopUp->announce("", _rule.Says);
        // The dances have all started together, so waiting for them in turn lasts only as long as
        // the longest.
        for (const OperationPtr& dance : dances) co_await dance;
        forEachDancer([](ReelSymbolData& symbol) { symbol.view().Animator->reset(); });
        if (!_rule.IsBeforeMusic) co_return;
        co_await until([=, this] { return world().time().now >= over; });
        game().Music->hold(false);
    }
    void forEachDancer(const SlotReelsGroupController::Action& action) const {
        game().reels().forEachSymbolInCurrentDisplayed(
            [&](ReelSymbolData& symbol) {
                if (symbol.isInWindow()) action(symbol);
            },
            [this](const SlotSymbol& shown) { return _rule.IsEverybody || shown.isAnyOf(_rule.Symbols); });
    }

    const GreetingRule& _rule;
    RoutineHandle _greeting;
    AudioHandler _jingle;
};

}  // namespace

Part* Greeting::make(Rules& rules) const {
    return new Shown<GreetingRule, GreetingShow>(rules, *this);
}

}  // namespace pyxa
