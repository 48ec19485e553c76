/*
 * Shows what opens a world and what that world brings. The builder makes the bare widget, and the
 * controller fills it when created: goals and benefits for the next world, otherwise a line naming
 * the world before it. Progress signals rebuild the list of goals while the popup is up, and a
 * lesson from outside can play invented progress over it for a while. All ways of closing meet in
 * leave(), which dismisses the widget and then reports the answer.
 */
#include "game/lobby/TargetPopup.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "core/presentation/UiExtension.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/DailyBonus.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldParts.h"
#include "game/navigation/Navigation.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

constexpr Vec2 popupSize{900, 540};
constexpr float goalHeight = 58, benefitsHeight = 128;
constexpr float flight = 0.3F, lesson = 2, beforeLesson = 0.5F;  // seconds

void buildTargetPopup(SceneObject& dialog) {
    auto& popup = dialog.add<TargetPopupWidget>();
    SceneObject& panel = Skin::addPanel(popup, "", popupSize);
    popup.ShroudButton = Skin::addTapArea(dialog);
    // The tap area was added after the panel and would lie over it; at the panel's index it goes
    // behind, and the buttons can be pressed.
    popup.ShroudButton->object().setSiblingIndex(panel.siblingIndex());
    popup.GotItButton = Skin::addButton(panel, "GOT IT", {195, -206}, {250, 76});
    popup.CloseButton = Skin::addCloseButton(panel);
}

}  // namespace

void TargetPopupController::onCreated() {
    SceneObject& panel = *widget().Content;
    const WorldData* world = _worldMap->getWorldData(widgetData().WorldId);
    const WorldLook& look = WorldLook::of(widgetData().WorldId);
    // The data may be null for an unknown id, and that must not count as equal to a missing next
    // world.
    const bool isNext = world && world == _worldMap->nextOpenedWorld();
    Skin::addImage(panel, look.landmark(), {-235, 10}, {400, 390},
                   {{"stage", "inline"}, {"look", isNext ? "url(#dusk)" : "url(#night)"}});
    SceneObject& sign =
        Skin::addImage(panel, "topper", {-235, -186}, {360, 72}, {{"main", std::string(look.sign)}}).object();
    Skin::addText(sign, upperCase(look.name), {0, 1}, {290, 44}, Skin::golden(24));
    if (isNext) {
        showGoals(panel);
    } else if (const int place = _worldMap->indexOf(widgetData().WorldId); place > 0) {
        const WorldLook& before = WorldLook::of(_worldMap->worlds()[static_cast<std::size_t>(place) - 1].ID);
        TextStyle style = Skin::plain(28);
        style.width = 380;
        Skin::addText(panel, "This world opens after " + std::string(before.name) + ".", {195, 144}, {380, 120}, style);
        showBenefits(panel, {195, -24});
    }
    widget().CloseButton->OnClick.add<&TargetPopupController::close>(*this);
    widget().GotItButton->OnClick.add<&TargetPopupController::agree>(*this);
    widget().ShroudButton->OnClick.add<&TargetPopupController::onShroudClicked>(*this);
}

void TargetPopupController::onWidgetSeen(Widget&) {
    if (widgetData().Trigger == "Auto") playSound("goal_reached");
    // On the map home() is the centre itself, so this flight has no length there.
    widget().Content->place.position = home();
    widget().world().tweens().move(*widget().Content, {}, flight);
}

void TargetPopupController::onWidgetDeactivationBegin(Widget&) {
    // The place is asked for again, since the player or the sign may be elsewhere by now.
    widget().world().tweens().move(*widget().Content, home(), flight);
}

// Outside the map it comes out of the next world's sign in the top bar, and goes back there.
Vec3 TargetPopupController::home() const {
    if (_navigation->place().Destination == NavigationState::Map) return {};
    const Vec2 sign = _screenPositions->getPosition(ScreenPositionKey::TOP_BAR_NEXT_WORLD);
    const Vec2 place = Stage::current().toObject(*widget().Content->parent(), sign);
    return {place.x, place.y, 0};
}

// Down to the button, however many there are.
void TargetPopupController::showGoals(SceneObject& panel) {
    constexpr float top = 237, room = 400;
    const auto& goals = _achievements->currentAchievements();
    // One row more than there are goals, for the heading.
    const float height = goalHeight * static_cast<float>(goals.size() + 1);
    SceneObject& column = Skin::addObject(panel, "Column", {195, top}, {});
    // The column hangs from its top, so shrinking pulls up its lower end. Three goals need 232 +
    // 128 = 360 and keep their size; four need 418 and are scaled to 400 / 418, about 0.96. The
    // end at 237 - 400 = -163 just clears the button, whose upper edge is at -168.
    column.place.scale = Vec3{1, 1, 1} * std::min(1.0F, room / (height + benefitsHeight));
    widget().Goals = Skin::addObject(column, "Goals", {0, -height / 2}, {420, height});
    listGoals(goals);
    showBenefits(column, {0, -height - benefitsHeight / 2});
    // Connected here alone, so a popup without goals does not react to lessons.
    widget().OnLesson.add<&TargetPopupController::onLesson>(*this);
    _progressUpdateSignal->addListener<&TargetPopupController::onProgress>(*this);
}

void TargetPopupController::listGoals(const std::vector<WorldAchievementModel>& goals) {
    SceneObject& list = *widget().Goals;
    for (const auto& child : list.children()) child->destroy();
    // Rows are placed by the height set in showGoals(), not by the number of goals given, so they
    // do not jump while a lesson lists only some of them. A height of 232 gives 87 for the
    // heading, then 29, -29 and -87.
    float y = (list.place.size.y - goalHeight) / 2;
    Skin::addText(list, "TO OPEN IT", {0, y}, {400, 36}, Skin::golden(24));
    for (const WorldAchievementModel& goal : goals) {
        SceneObject& row = addGoal(list, goal, {0, y -= goalHeight}, 420);
        if (goal.ID != AchievementID::daily_bonus || goal.isComplete()) continue;
        _nextBonus = Skin::addText(row, "", {86, 16}, {140, 28}, Skin::plain(16, 0xe0c8ff, TextStyle::Align::Right));
    }
    // The new label is still empty; filling it now spares it a blank frame.
    countDown();
}

// Whoever has claimed today's can only wait for this goal.
void TargetPopupController::countDown() {
    const std::int32_t left = _dailyBonus->secondsLeft();
    if (_nextBonus)
        _nextBonus->setText(left > 0 ? "next in " + TimeUtil::toTimerFormat(std::chrono::seconds(left)) : "");
}

// A game that is still played behind it may reach one, or a bonus that has just been claimed. Once the world is open,
// its goals stay as they were reached: those that are told now are the next one's.
void TargetPopupController::onProgress(const AchievementProgressUpdateArgs&) {
    const WorldData* next = _worldMap->nextOpenedWorld();
    // A lesson shows invented progress that real numbers would wipe out in the middle. The list
    // catches up at the next call of onLesson().
    if (next && next->ID == widgetData().WorldId && !_lesson.isRunning())
        listGoals(_achievements->currentAchievements());
}

void TargetPopupController::showBenefits(SceneObject& parent, Vec2 at) {
    SceneObject& prizes = Skin::addObject(parent, "Benefits", at, {420, benefitsHeight});
    const auto benefits = benefitsOf(*_worldMap->getWorldData(widgetData().WorldId), *_player);
    if (!benefits.empty()) Skin::addText(prizes, "IT BRINGS", {0, 49}, {400, 30}, Skin::golden(20));
    // No more than five are shown. Five tiles of 82 with gaps of 2 take 418 of the 420 pixels,
    // where tiles of 100 would take 508; four of those take 406.
    const auto count = std::min<std::size_t>(benefits.size(), 5);
    const Vec2 tile{count < 5 ? 100.0F : 82, 90};
    for (std::size_t i = 0; i < count; i++) {
        const float x = (tile.x + 2) * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        _benefits.emplace_back(addBenefit(prizes, benefits[i], {x, -15}, tile));
    }
    widget().Benefits = prizes;
}

void TargetPopupController::onLesson(TargetPopupWidget::Lesson lesson) {
    // The old routine has to end first, or it would go on changing the list. Then the true goals
    // and all benefits come back, also those that a lesson broken off halfway had hidden; for Over
    // that is all there is to do.
    _lesson.stop();
    listGoals(_achievements->currentAchievements());
    for (const Ref<SceneObject>& benefit : _benefits) benefit->setActive(true);
    if (lesson == TargetPopupWidget::Lesson::Goals) _lesson = start(reachGoals());
    if (lesson == TargetPopupWidget::Lesson::Benefits) _lesson = start(bringBenefits());
}

// One after another, as if the player had done it all.
Routine TargetPopupController::reachGoals() {
    // A copy, because the routine sleeps between its steps and the subsystem's list may change
    // meanwhile.
    const auto goals = _achievements->currentAchievements();
    // Each goal takes two steps, at zero and at its target, so three goals change every third of a
    // second and the whole takes 2 seconds after the first wait. Without goals the pause is not
    // used.
    const float pause = lesson / static_cast<float>(2 * goals.size());
    co_await seconds(beforeLesson);
    std::vector<WorldAchievementModel> shown;
    for (const WorldAchievementModel& goal : goals) {
        for (const std::int64_t value : {std::int64_t{0}, goal.TargetValue}) {
            if (value == 0) shown.push_back(goal);
            shown.back().CurrentValue = value;
            listGoals(shown);
            co_await seconds(pause);
        }
    }
}

Routine TargetPopupController::bringBenefits() {
    for (const Ref<SceneObject>& benefit : _benefits) benefit->setActive(false);
    co_await seconds(beforeLesson);
    for (const Ref<SceneObject>& benefit : _benefits) {
        doShow(benefit, flight);
        // Five benefits come 0.4 seconds apart, each after the 0.3 of the one before. The division
        // is reached only when there is at least one.
        co_await seconds(lesson / static_cast<float>(_benefits.size()));
    }
}

void TargetPopupController::agree() {
    leave(0);
}

void TargetPopupController::close() {
    leave(-1);
}

// It may come by itself, while the player is about to press SPIN.
void TargetPopupController::onShroudClicked() {
    if (!widget().isTooNewToClose()) close();
}

// The number is the index in the reported list of buttons, so 0 is GOT IT and -1 means that it was
// closed without it.
void TargetPopupController::leave(int pressed) {
    // A second press while the popup is leaving must not report it again.
    if (widget().isDismissed()) return;
    widget().dismiss();
    // Goals are set only for the next world, so a popup about a later one is not reported.
    if (!_analytics || !widget().Goals) return;
    const std::string place = _navigation->place().DestinationId, source = widgetData().Source;
    _analytics->postPopUpEvent({.popup_id = widgetData().ReportedAs,
                                .popup_source = !source.empty() ? source
                                                : place.empty() ? "map"
                                                                : place,
                                .trigger_id = widgetData().Trigger,
                                .buttons = {"GOT IT"},
                                .pressed = pressed});
}

void ShowTargetPopupCommand::startExecution() {
    using enum WidgetDisplayOptions;
    _uiManager->present(WidgetName::TargetPopup, Stack | Animated, *_data);
}

void registerTargetPopup(WidgetPrefabs& widgets) {
    // The name comes from the same enum value that the command presents; the two have to stay
    // alike.
    widgets.add<TargetPopupController>(enumName(WidgetName::TargetPopup), buildTargetPopup);
}

}  // namespace pyxa
