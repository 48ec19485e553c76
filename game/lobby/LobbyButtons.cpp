/*
 * Runs three buttons on the top bar: the next world with its ring of progress, the list of
 * machines and the heart that marks a favourite. Signals drive it: progress sets _worldId,
 * entering and leaving a machine set and clear _machineId, and the other handlers go by these two.
 * Reached goals wait in a queue that one coroutine empties, with a popup for a world's first goal
 * and a short message for others. Popups are presented only when the guards and the running game
 * allow it, except for the list.
 */
#include "game/lobby/LobbyButtons.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/IStatsService.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/StatsKeys.h"
#include "core/audio/ISoundService.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/ui/UISubsystem.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldLook.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/progress/FirstSteps.h"
#include "game/topbar/Caption.h"
#include "game/topbar/TopBar.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Shapes.h"
#include "game/ui/Told.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotWinReactionsSubsystem.h"

namespace pyxa {
namespace {

constexpr float beforeMessage = 0.3F, messageTime = 3, flight = 0.5F, heartbeat = 0.25F;  // seconds
constexpr std::size_t longestLine = 72;                                                   // letters

}  // namespace

void LobbyButtons::construct() {
    _goals = _topBar->addPlace("Goals", TopBar::AtGoals, {44, 46}, "THE NEXT WORLD");
    // Hidden until onProgress() finds a world that is still to be opened.
    _goals->setActive(false);
    _goals->add<Button>().clicked.add<&LobbyButtons::onGoalsClicked>(*this);
    _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_NEXT_WORLD, *_goals);
    _list = _topBar->addPlace("AllMachines", TopBar::AtList, {44, 47}, "ALL MACHINES");
    addPicture(*_list, "button", {{"main", "#c02080"}});
    Skin::addImage(*_list, "icon", {0, 2}, {24, 24}, {{"role", "grid"}});
    _list->add<Button>().clicked.add<&LobbyButtons::onListClicked>(*this);

    // The heart is a child of its place. Hiding it leaves the place itself, which fly() looks up
    // by name.
    _heart = Skin::addObject(_topBar->addAtMachines("Favorite", TopBar::AtHeart, {44, 44}), "Heart", {}, {44, 44});
    _heart->add<Caption>("FAVORITE");
    _heart->add<Image>();
    _heart->add<Button>().clicked.add<&LobbyButtons::onHeartClicked>(*this);
    _heart->setActive(false);

    _progressUpdateSignal->addListener<&LobbyButtons::onProgress>(*this);
    _goalReachedSignal->addListener<&LobbyButtons::onGoalReached>(*this);
    _slotGameEnteredSignal->addListener<&LobbyButtons::onMachineEntered>(*this);
    _slotGameExitSignal->addListener<&LobbyButtons::onMachineLeft>(*this);
    _updateFavoritesSignal->addListener<&LobbyButtons::onFavoritesChanged>(*this);
    _needShowTooltipSignal->addListener<&LobbyButtons::onTooltip>(*this);
    _benefitReceivedSignal->addListener<&LobbyButtons::onBenefitReceived>(*this);
}

void LobbyButtons::onProgress(const AchievementProgressUpdateArgs& progress) {
    const WorldData* next = _worldMap->nextOpenedWorld();
    // Set before the early return, so that the list's button follows its parameter even when no
    // world is left to open.
    _list->setActive(_parameters->getResourceParameters<bool>("slot_map_browse_button"));
    _goals->setActive(next != nullptr);
    if (!next) return;
    // The medal is rebuilt only when another world becomes the next one. Otherwise just the ring's
    // share changes, on the ring made here before.
    if (std::exchange(_worldId, next->ID) != next->ID) {
        for (const auto& child : _goals->children()) child->destroy();
        Skin::addImage(*_goals, "world/medal", {}, {44, 46}, {{"main", "#2a6ad0"}});
        Skin::addImage(*_goals, WorldLook::of(next->ID).landmark(), {0, 2}, {30, 29});
        _ring = Skin::addObject(*_goals, "Ring", {0, 1}, {47, 47}).add<Ring>();
        _ring->width = 5;
        _ring->color = Color::hex(0x5ae060);
    }
    _ring->share = progress.TotalPercent;
}

void LobbyButtons::onGoalReached(const WorldAchievementModel& goal) {
    // The goal keeps the world it belongs to, since _worldId may have moved on by the time it is
    // told.
    _reachedGoals.push_back({_worldId, goal.getAchievementText()});
    // A running coroutine finds the new goal by itself, as it looks at the queue after each one. A
    // second would tell the same goals twice.
    if (!_telling.isRunning()) _telling = start(tellOfGoals());
}

// One after another. Of the last one tells the world that opens.
Routine LobbyButtons::tellOfGoals() {
    // A goal leaves the queue only after it is told, so the reference to the front holds through
    // the waits while others are added behind it. A continue drops the goal as well.
    for (; !_reachedGoals.empty(); _reachedGoals.pop_front()) {
        const ReachedGoal& goal = _reachedGoals.front();
        if (!areGoalsLeft(goal.worldId)) continue;
        if (_firstSteps->mayMoreFollow() &&
            _stats->getStat(StatsKeys::FIRST_ACHIEVEMENT_COMPLETE + goal.worldId) == 0) {
            co_await showGoals(goal.worldId);
        } else {
            const auto isQuiet = [this] { return _guards->isQuiet(); };
            // Quiet has to last: if something has come up during the 0.3 seconds, the wait starts
            // over.
            do {  // a dialog that is about to come would wipe it away, such as that of the new level
                co_await until(isQuiet);
                co_await seconds(beforeMessage);
            } while (!isQuiet());
            if (!areGoalsLeft(goal.worldId)) continue;  // the same game has reached them all
            _soundService->play("goal_reached");
            say("Goal reached: " + goal.text, 0x18a038);
        }
    }
}

// The first goal on the way to each world: the player sees what else is to be done, once the bonus that has reached it
// is counted. While they look at something else, the world may open.
Routine LobbyButtons::showGoals(std::string worldId) {
    const auto isQuiet = [this] { return _guards->isQuiet(); };
    co_await until(isQuiet);
    // The turn may take a while to come, so quiet and the goals are checked again after it. It
    // stays in scope until the popup is dismissed.
    const auto turn = _guards->waitForTurn("First goal");
    co_await turn;
    co_await until(isQuiet);
    if (!areGoalsLeft(worldId)) co_return;
    // Noted before the popup comes, so that the next goal for this world gets only a message.
    _stats->getReliableSender("First goal")
        .postStat(StatsKeys::FIRST_ACHIEVEMENT_COMPLETE + worldId, POSTStatOperation::set, 1);
    using enum WidgetDisplayOptions;
    const auto popup = _uiManager->present(WidgetName::TargetPopup, Queue | Animated,
                                           TargetPopupWidgetData{.WorldId = worldId, .Trigger = "Auto"});
    co_await popup;
    co_await waitForWidgetDismissed(popup->result());
}

bool LobbyButtons::areGoalsLeft(std::string_view worldId) const {
    // Also false once another world is the next one. With 3 of 5 goals reached it is true, with 5
    // of 5 false.
    return worldId == _worldId &&
           _achievements->completedAchievements() < std::ssize(_achievements->currentAchievements());
}

void LobbyButtons::onGoalsClicked(Button&) {
    // Further presses do nothing while an answer is waiting or its popup is open.
    if (!_answering.isRunning()) _answering = start(answer());
}

// Once the game is over and celebrated, and the level that it may have reached, which would pass unseen below it. The
// machine waits until the player has read it.
Routine LobbyButtons::answer() {
    // Held until this coroutine ends. Without it, auto spin could begin another game while the
    // popup is still waiting or being read.
    const Guard machine = _guards->holdAutoSpin();
    co_await until([this] {
        return !_slotService->isInPlay() && _winReactions->isShowingReactionsComplete() && !_guards->isCovered();
    });
    using enum WidgetDisplayOptions;
    // _worldId is read after the wait, so the popup is about the world that is next by then.
    const auto popup = _uiManager->present(
        WidgetName::TargetPopup, Stack | Animated,
        TargetPopupWidgetData{.WorldId = _worldId, .Source = _firstSteps->areLeft() ? "tutorial_2" : ""});
    co_await popup;
    co_await waitForWidgetDismissed(popup->result());
}

void LobbyButtons::onListClicked(Button&) {
    if (_analytics) _analytics->postClickTrackEvent("slots_map");
    start(showList());
}

Routine LobbyButtons::showList() {
    using enum WidgetDisplayOptions;
    const auto list = _uiManager->present(WidgetName::DialogWorldsNavigation, Queue | Animated);
    co_await list;
    if (!list->isError()) listOpened(list->result());
}

void LobbyButtons::onMachineEntered(const SlotGameEnterStartArgs& args) {
    _machineId = args.Item->getSlotID();
    // Needs _machineId, which is therefore set first. It shows or hides the heart and paints it.
    onBenefitReceived({});
}

// Favourites may open while the player is there.
void LobbyButtons::onBenefitReceived(const ReceivedBenefitArgs&) {
    _heart->setActive(!_machineId.empty() && _favorites->isOpen() && _worldMap->isAvailable(_machineId));
    onFavoritesChanged();
}

void LobbyButtons::onMachineLeft(const SlotGameExitArgs&) {
    // With no id, a benefit that comes later on the map doesn't bring the heart back.
    _machineId.clear();
    _heart->setActive(false);
}

void LobbyButtons::onHeartClicked(Button&) {
    if (_favorites->isFavorite(_machineId)) {
        // The flight starts at once, while the heart is painted anew only when the signal for
        // changed favourites arrives.
        fly(false);
        _favorites->remove(_machineId);
    } else if (_favorites->hasFreeSlots()) {
        fly(true);
        _favorites->add(_machineId);
    } else {
        onTooltip(FavoriteTooltipType::SpaceIsOut);
    }
}

void LobbyButtons::onFavoritesChanged() {
    const SvgValues marked{{"main", "#f01860"}, {"edge", "#8a0838"}, {"ground", "#fff0f6"}};
    // A machine that isn't a favourite gets the drawing without values, in its own colours.
    const bool isFavorite = _favorites->isFavorite(_machineId);
    _heart->get<Image>()->setPicture(drawPicture("world/heart", {44, 44}, isFavorite ? marked : SvgValues{}));
}

// Between the machine's heart and the menu, behind which all favourites are found.
void LobbyButtons::fly(bool isAdded) {
    SceneObject &heart = *_topBar->place("Favorite"), &menu = *_topBar->place("MENU");
    SceneObject &from = isAdded ? heart : menu, &to = isAdded ? menu : heart;
    SceneObject& flying =
        Skin::addImage(_topBar->object(), "symbol", {}, {40, 40}, {{"role", "heart"}, {"main", "#f01860"}}).object();
    // It passes over other buttons and must not catch their presses.
    flying.get<Image>()->takesPointer = false;
    flying.place.position = from.place.position;
    Tweens& tweens = _topBar->world().tweens();
    // Up to 1.8 in half the flight and back in the other half, so it lands at its normal size.
    tweens.scale(flying, {1.8F, 1.8F, 1}, flight / 2).loops(2, Tween::Loop::BackAndForth);
    // The callback uses both objects half a second later, so the place flown to must still be
    // there.
    tweens.move(flying, to.place.position, flight).onComplete([this, &flying, &to, isAdded] {
        flying.destroy();
        if (isAdded) _soundService->play("coin");
        // A beat for the place that was reached: it jumps to 1.2 and shrinks back.
        to.place.scale = {1.2F, 1.2F, 1};
        world().tweens().scale(to, {1, 1, 1}, heartbeat);
    });
}

void LobbyButtons::onTooltip(const FavoriteTooltipType& type) {
    switch (type) {
        case FavoriteTooltipType::FirstTimeSlotAdded:
            return say("Added To Favorites.", 0x18a038);
        case FavoriteTooltipType::FirstTimeSlotRemoved:
            return say("Removed From Favorites.", 0x18a038);
        case FavoriteTooltipType::SpaceIsOut:
            return say("Your favorites list is full. Remove games to make room for new ones.", 0xb87a08);
        case FavoriteTooltipType::Error:
            return say("Oops, something went wrong. Please try again.", 0xd01830);
        case FavoriteTooltipType::AddSlotHint:
            return say(
                "My Favorites! Create your list of favorites! Tap the heart icon on your favorite game to add "
                "or remove it.",
                0x1c6ad8);
    }
}

void LobbyButtons::say(std::string text, std::uint32_t color) {
    const bool isLong = text.size() > longestLine;
    // A long text is set in two lines, so half its length counts, plus 8 because words don't break
    // evenly. 100 letters count as 58 and give a width of 60 + 9.6 * 58 = 616.8. A text of 19
    // letters gets 242.4.
    const auto letters = static_cast<float>(isLong ? text.size() / 2 + 8 : text.size());
    const Vec2 size{60 + 9.6F * letters, isLong ? 66.0F : 42.0F};
    SceneObject& message = Skin::addImage(_topBar->object(), "world/pill",
                                          {Stage::current().size.x / 2 - 40 - size.x / 2, -29 - size.y / 2}, size,
                                          {{"main", cssColor(color)}})
                               .object();
    message.layer = _layers->getLayer("UI/Trails").object().layer;  // before the list of machines, too
    // What lies below the message can still be pressed.
    message.getOrAdd<CanvasGroup>().blocksInput = false;
    TextStyle style = Skin::plain(17);
    // Only a long text gets a width at which to wrap.
    if (isLong) style.width = size.x - 40;
    Skin::addText(message, text, {0, 1}, size - Vec2{30, 12}, style);
    message.add<Told>(messageTime);
}

}  // namespace pyxa
