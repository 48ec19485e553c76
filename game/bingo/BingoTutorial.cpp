/*
 * Teaches bingo in three steps, rules, balls and play, each kept as a stat once it is done.
 * invite() starts when the player arrives, waits for its turn and, if they agree, clicks the ball
 * in the lobby; in the open hall teach() goes through the steps still unseen. Skipping a spoken
 * line marks all three steps at once, so each is checked just before it begins. The hall can be
 * gone after a wait, hence the repeated tests of its reference.
 */
#include "game/bingo/BingoTutorial.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/IStatsService.h"
#include "app/session/PlayerResources.h"
#include "app/session/StatsKeys.h"
#include "core/presentation/RollingMeter.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Stage.h"
#include "game/bingo/BingoIcon.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bingo/BingoWidget.h"
#include "game/navigation/Navigation.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/progress/FirstSteps.h"
#include "game/tutorial/HostDialog.h"

namespace pyxa {
namespace {

constexpr const char* RULES = StatsKeys::BingoFTUE::STEP_ONE_COMPLETE;
constexpr const char* BALLS = StatsKeys::BingoFTUE::STEP_TWO_COMPLETE;
constexpr const char* PLAY = StatsKeys::BingoFTUE::STEP_THREE_COMPLETE;
constexpr const char* STEPS[] = {RULES, BALLS, PLAY};

constexpr float untilCounted = 1.7F;  // seconds in which they fly

}  // namespace

void BingoTutorial::construct() {
    _playerArrivedSignal->addListener<&BingoTutorial::onArrived>(*this);
}

bool BingoTutorial::hasSeen(const char* step) const {
    return _stats->getStat(step) > 0;
}

// Steps already marked are not posted again, so setDone() may be called after each drawn ball
// without sending them anew.
void BingoTutorial::setSeen(const char* step) {
    if (!hasSeen(step)) _stats->getReliableSender("BingoTutorial").postStat(step, POSTStatOperation::set, 1);
}

// One unseen step is enough: with rules and balls marked but not play, it is still needed, as long
// as mayMoreFollow() agrees.
bool BingoTutorial::isNeeded() const {
    return _firstSteps->mayMoreFollow() &&
           !std::ranges::all_of(STEPS, [this](const char* step) { return hasSeen(step); });
}

// Whoever isn't taught has them at once.
bool BingoTutorial::areBallsKnown() const {
    return hasSeen(BALLS) || !isNeeded();
}

void BingoTutorial::setDone() {
    for (const char* step : STEPS) setSeen(step);
}

// Whoever is busy elsewhere is asked when they are back, unless they have found it by themselves.
Routine BingoTutorial::invite() {
    // Handed over as a function, not as a value, because the answer can change while the
    // invitation waits for its turn.
    const auto suits = [this] { return _guards->isInLobby() && !_hasEntered && _bingo->isOpen() && isNeeded(); };
    const auto turn = _guards->waitToInterrupt({"bingo", suits, Interruption::Lesson});
    co_await turn;
    const auto answer =
        say({.Text = "The bingo hall is open!", .Hint = "Click the ball.", .About = _icon->place()}, true);
    co_await answer;
    if (!answer->isError() && answer->result()) _icon->place().get<Button>()->click();
}

std::shared_ptr<Operation<>> BingoTutorial::teach(Ref<BingoWidget> hall) {
    // Set before the first wait, so that an invitation still in the queue no longer suits.
    _hasEntered = true;
    report("auto", "started");
    if (!hasSeen(RULES)) co_await say({.Text = "Welcome to bingo!", .Hint = "Let me show you how it goes."}, false);
    if (!hasSeen(RULES)) {  // nor opened them meanwhile
        co_await openRules();
        setSeen(RULES);
    }
    if (hall && !hasSeen(BALLS)) {
        co_await showBalls(hall);
        setSeen(BALLS);
    }
    if (hall && !hasSeen(PLAY)) {
        // The hall keeps the button off until drawBalls(), which comes after this lesson, so it
        // must be switched on here for the player to press it.
        hall->BallMachine->PlayButton->setInteractable(true);
        const auto answer =
            say({.Text = "Ready?", .Hint = "Click to draw a ball.", .About = hall->BallMachine->PlayButton->object()},
                true);
        co_await answer;
        // Marked whatever the answer was, so the step isn't shown again.
        setSeen(PLAY);
        // Calls the same listeners as a real press: onPlay() of the hall counts it, and
        // drawBalls() then finds it waiting and draws the first ball.
        if (hall && !answer->isError() && answer->result()) hall->BallMachine->PlayButton->OnClick();
    }
    report("auto", "finished");
    co_return Success{};
}

// They have been the player's all along; here they see them come.
std::shared_ptr<Operation<>> BingoTutorial::showBalls(Ref<BingoWidget> hall) {
    // Read once, before the dialog, so that the message, the analytics and the rolling counter
    // name the same amount.
    const std::int64_t balls = _resources->getBingoBalls();
    co_await ask(*_uiManager, {.Message = StringUtil::getCount(balls, "bingo balls") + " for you.\nLet's play!",
                               .PositiveButtonText = "COLLECT",
                               .Title = "WELCOME TO BINGO",
                               .Symbol = "gift",
                               .DisplayOptions = WidgetDisplayOptions::Additive | WidgetDisplayOptions::Animated});
    if (_analytics) _analytics->postBonusCollect({.bonusSource = "bingo_welcome_bonus"}, {.bingoBallsAmount = balls});
    // Without a hall there is no counter to fly to; teach() marks the step all the same.
    if (!hall) co_return Success{};
    const Stage& stage = Stage::current();
    _showBingoBallsTrailSignal->dispatch({.StartScreenPosition = stage.size * 0.5F,
                                          .EndScreenPosition = stage.toScreen(hall->BallMachine->Count->object()),
                                          .Duration = untilCounted});
    // Waits as long as the trail flies, so that the counter, blank until now, starts to roll when
    // the balls arrive.
    co_await seconds(untilCounted);
    if (hall) co_await RollingMeter::doRoll(hall->BallMachine->Count).toValue(balls).toCoroutine();
    co_return Success{};
}

Routine BingoTutorial::showRules() {
    report("manual", "started");
    co_await openRules();
    report("manual", "finished");
}

Routine BingoTutorial::openRules() {
    const auto rules = _uiManager->present(WidgetName::FTUEBingoInfoWidget,
                                           WidgetDisplayOptions::Additive | WidgetDisplayOptions::Animated);
    co_await rules;
    co_await waitForWidgetDismissed(rules->result());
}

void BingoTutorial::report(const std::string& way, const std::string& moment) const {
    if (_analytics) _analytics->postFlowEvent({.Source = "bingo_feature_" + way, .Step = "bingo_tutorial_" + moment});
}

std::shared_ptr<Operation<bool>> BingoTutorial::say(HostLine line, bool isPressAwaited) {
    // A skip ends the whole tutorial, not just this line, since setDone() marks all the steps.
    return speak(*_uiManager,
                 {.Lines = {std::move(line)}, .IsPressAwaited = isPressAwaited, .Skipped = [this] { setDone(); }});
}

}  // namespace pyxa
