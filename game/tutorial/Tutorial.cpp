#include "game/tutorial/Tutorial.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/ResourceParametersModel.h"
#include "core/operations/WaitUntil.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/lobby/MapScreen.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldLook.h"
#include "game/progress/FirstSteps.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/Rewards.h"
#include "game/ui/Told.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

using enum WidgetDisplayOptions;

constexpr float tour = 9, hurry = 0.8F;   // seconds
constexpr float untilCounted = 1.7F;      // seconds in which the first coins fly into the purse
constexpr float breath = 0.5F;            // seconds without anything else, before Glim goes on
constexpr double untilBonusIsKnown = 20;  // seconds

}  // namespace

void Tutorial::construct() {
    _navigationMoveFinishedSignal->addListener<&Tutorial::onMoved>(*this);
}

bool Tutorial::isNewcomer() const {
    return _playerData->SessionCount < 2 && !_firstSteps->hasSeen(FirstSteps::COINS);
}

void Tutorial::skip() {
    _firstSteps->setAllSeen();
    _firstSteps->hush();
    _lesson.stop();
}

// Whoever is led elsewhere goes on when they are back on the map, and whoever was quicker than Glim isn't shown the
// road again. Those who came by a link have seen their first coins in their purse by then.
void Tutorial::onMoved(const WorldNavigationMoveArgs& place) {
    _lesson.stop();
    if (_knowsRoad) _firstSteps->setSeen(FirstSteps::ROAD);
    const bool isStart = !std::exchange(_hasArrived, true);
    if (_firstSteps->areLeft()) {
        Screen* map = place.Destination == NavigationState::Map ? _navigation->current() : nullptr;
        if (map) {
            _lesson = map->start(play());  // it ends with the map
        } else {
            _firstSteps->setSeen(FirstSteps::COINS);
        }
    } else if (isStart && _firstSteps->mayMoreFollow()) {
        start(greet());
    }
}

// Where nothing is explained, new players see at least what they begin with.
Routine Tutorial::greet() {
    if (!_parameters->getResourceParameters<bool>("tutorial_enabled") && isNewcomer()) {
        const auto turn = _guards->waitForTurn("Welcome");
        co_await turn;
        co_await showWelcomeBonus();
    }
    _showInboxSignal->dispatch();
}

// Not every casino gives some.
Routine Tutorial::showWelcomeBonus() {
    if (_parameters->getResourceParameters<std::int64_t>("starting_credits.credits") < 1) co_return;
    const auto bonus = _uiManager->present(WidgetName::FTUEBonusNewPlayerPopup, Queue | Animated);
    co_await bonus;
    _firstSteps->setSeen(FirstSteps::COINS);
    co_await waitForWidgetDismissed(bonus->result());
}

Routine Tutorial::play() {
    const auto turn = _guards->waitForTurn(Guards::TOUR);
    co_await turn;
    co_await until([this] { return !_guards->isStarting(); });
    _map = dynamic_cast<MapScreen*>(_navigation->current());
    if (!_map) co_return;                            // the player has not waited, and is on the way to somewhere else
    if (!_guards->isQuiet()) co_await untilQuiet();  // they have claimed a bonus, and come to the map before its coins
    if (!_firstSteps->hasSeen(FirstSteps::ROAD)) {
        co_await showRoad();
        co_return;  // which has led to a machine
    }
    if (!_firstSteps->hasSeen(FirstSteps::NEXT_WORLD)) co_await showNextWorld();
    if (!_firstSteps->hasSeen(FirstSteps::GOALS)) co_await explainGoals();
    if (!_firstSteps->hasSeen(FirstSteps::BONUSES)) co_await showBonuses();
    _showInboxSignal->dispatch();
}

// From its far end, where all worlds are lit, back to the first one.
Routine Tutorial::showRoad() {
    const auto& worlds = _worldMap->worlds();
    const std::string first = worlds.front().ID;
    Guard asOneDay = _map->showAllOpen();
    _map->lookAt(worlds.back().ID, 0);
    if (isNewcomer()) {
        co_await showWelcomeBonus();
        co_await seconds(untilCounted - breath);
        co_await untilQuiet();  // they may have claimed a bonus meanwhile
    }
    report("1", "started");
    const auto welcome = _uiManager->present(WidgetName::FTUEWelcomeVegasPopup, Queue | Animated);
    co_await welcome;
    co_await waitForWidgetDismissed(welcome->result());

    const auto travel = [this, first, last = worlds.back().ID] {  // anew in a window of another shape
        if (!_map) return;
        _map->lookAt(last, 0).complete();
        _map->lookAt(first, tour).ease(Ease::InOutSine);
    };
    co_await say({{.Text = "Each Sight is a journey to a unique classic slots selection, exclusive features, and "
                           "higher rewards.",
                   .Pause = 4,
                   .Begun = travel}});
    _knowsRoad = true;
    co_await hurryTo(first);
    asOneDay.release();
    co_await say({{.Text = "Let's start your journey!",
                   .Hint = "Click " + WorldLook::of(first).spoken() + ".",
                   .About = _map->worldPlace(first)}},
                 true);
    _firstSteps->setSeen(FirstSteps::ROAD);
    report("1", "ended");
    auto machine = _parameters->getResourceParameters<std::string>("ftue_first_slot_we_lead_user_to");
    const WorldData* home = _worldMap->getSlotWorld(machine);
    if (!home || home->ID != first) machine = worlds.front().Games.front().ID;
    _navigation->visit(first, machine);
}

// Whoever still clicks to hear more would open a world on the way, and Glim would point at what covers the map.
Routine Tutorial::hurryTo(std::string world) {
    const Guard screen = _guards->lockScreen(false);
    co_await _map->lookAt(world, hurry);
}

// None once it is open, or where there is only one.
std::string Tutorial::secondWorld() const {
    const WorldData* next = _worldMap->nextOpenedWorld();
    return next && _worldMap->indexOf(next->ID) == 1 ? next->ID : "";
}

Routine Tutorial::showNextWorld() {
    if (const std::string world = secondWorld(); !world.empty()) {
        report("2", "started");
        co_await hurryTo(world);
        co_await say({{.Text = "Ready to unlock " + WorldLook::of(world).spoken() + "?",
                       .Hint = "Click it to see how.",
                       .About = _map->worldPlace(world)}},
                     true);
        report("2", "ended");
    }
    _firstSteps->setSeen(FirstSteps::NEXT_WORLD);
}

Routine Tutorial::explainGoals() {
    if (const std::string world = secondWorld(); !world.empty()) {
        const auto popup = _uiManager->present(WidgetName::TargetPopup, Queue | Animated,
                                               TargetPopupWidgetData{.WorldId = world, .Source = "tutorial_2"});
        co_await popup;
        const WidgetMonitor shown = popup->result();
        co_await until([shown] { return !shown || shown->state() == WidgetState::Activated; });
        if (const auto* goals = dynamic_cast<TargetPopupWidget*>(shown.get())) {
            using enum TargetPopupWidget::Lesson;
            const auto teach = [shown](TargetPopupWidget::Lesson lesson) {
                return [=] {
                    if (shown) dynamic_cast<TargetPopupWidget&>(*shown).OnLesson(lesson);
                };
            };
            const auto end = teach(Over);  // also for whoever skips it
            co_await speak(
                *_uiManager,
                {.Lines = {{.Text = "Complete these goals", .About = goals->Goals, .Begun = teach(Goals)},
                           {.Text = "To unlock your rewards", .About = goals->Benefits, .Begun = teach(Benefits)}},
                 .Skipped = [=, this] {
                     end();
                     skip();
                 }});
            end();
        }
        _firstSteps->setSeen(FirstSteps::GOALS);
        co_await waitForWidgetDismissed(shown);
    }
    _firstSteps->setSeen(FirstSteps::GOALS);
}

// Whoever has found them by themselves needs no lesson.
Routine Tutorial::showBonuses() {
    const auto isKnown = [](const ClaimBonus& bonus) { return bonus.isReady() || bonus.secondsLeft() > 0; };
    co_await WaitUntilWithTimeout([&] { return isKnown(*_hourlyBonus) && isKnown(*_dailyBonus); }, untilBonusIsKnown);
    if (_hourlyBonus->isNew() || _dailyBonus->isNew()) {
        report("3", "started");
        co_await showBonus(*_hourlyBonus, "It's time to claim your first Hourly Bonus!");
        co_await showBonus(*_dailyBonus, "And now it's time to claim your first Daily Bonus!");
        if (_worldMap->nextOpenedWorld())
            co_await say({{.Text = "Let’s see if you can make it to the next Sight! Keep going, you’ve got this!"}});
        report("3", "ended");
    }
    _firstSteps->setSeen(FirstSteps::BONUSES);
}

Routine Tutorial::showBonus(ClaimBonus& bonus, std::string text) {
    if (!bonus.isNew()) co_return;
    co_await say({{.Text = std::move(text), .Hint = "Click it.", .About = bonus.place()}}, true);
    co_await bonus.claim();
    co_await untilQuiet();
}

// They read which goal it was. It may have opened a world, and that brings a gift.
Routine Tutorial::untilQuiet() {
    for (float quiet = 0; quiet < breath; quiet += world().time().delta) {
        co_await nextFrame();
        if (!_guards->isQuiet()) quiet = 0;
    }
}

std::shared_ptr<Operation<bool>> Tutorial::say(std::vector<HostLine> lines, bool isPressAwaited) {
    return speak(*_uiManager,
                 {.Lines = std::move(lines), .IsPressAwaited = isPressAwaited, .Skipped = [this] { skip(); }});
}

void Tutorial::report(const std::string& step, const char* moment) const {
    const std::string source = "tutorial_2_step_" + step;
    if (_analytics) _analytics->postFlowEvent({.Source = source, .Step = source + "_" + moment});
}

}  // namespace pyxa
