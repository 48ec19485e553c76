/*
 * Shows the batch as a strip of cards under a bar with marks, either for the task to do now or for
 * a reward to collect. The controller builds the cards first, gives the one at its index the
 * current face, and once the dialog is active counts up from what the player last saw. For a
 * reward the chest then opens, and collecting claims it and either moves the strip on to the next
 * task or celebrates the finished batch. Leaving goes through close, which claims a reward that is
 * still uncollected. The index, the flag for a reward and the flag for collected steer these paths
 * together.
 */
#include "game/challenges/MiniChallengeDialog.h"

#include "app/api/IAnalyticsProvider.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Stage.h"
#include "game/challenges/MiniChallengeUtility.h"
#include "game/lobby/Painter.h"
#include "game/lobby/WorldParts.h"
#include "game/ui/WidgetName.h"
#include "game/worlds/Machines.h"

namespace pyxa {
namespace {

constexpr Vec2 panelSize{1176, 626};
constexpr float barLength = 936, barHeight = 184;
// On the screen the cards stand 385 * 0.94 = 361.9 apart.
constexpr float scale = 0.94F, aside = 0.91F;  // of the cards; how far the first and the last stand from the middle
constexpr float counting = 1.2F, stepToNext = 0.6F;  // seconds
constexpr float celebration = 4.6F;                  // the last chord of its fanfare comes after 3.5

void buildMiniChallengeDialog(SceneObject& dialog) {
    auto& challenges = dialog.add<MiniChallengeDialogWidget>();
    Skin::addShroud(dialog);
    SceneObject& panel = Skin::addImage(dialog, "panel", {0, -14}, panelSize, {{"main", "#2c0c86"}}).object();
    challenges.Content = panel;
    SceneObject& tube =
        Skin::addImage(panel, "meter", {-6, barHeight}, {barLength + 44, 40}, {{"main", "#140640"}}).object();
    challenges.Bar = Skin::addImage(tube, "bar", {0, 1}, {barLength + 24, 24}, {{"main", "#ffb010"}});
    challenges.Markers = Skin::addObject(panel, "Markers", {0, barHeight}, {});
    SceneObject& view = Skin::addObject(panel, "View", {0, -84}, {panelSize.x - 34, 462});
    // The strip is longer than the panel; cards beyond the edges of this view are cut off.
    view.add<ClipArea>();
    challenges.Strip = Skin::addObject(view, "Strip", {}, {});
    challenges.Strip->place.scale = {scale, scale, 1};
    SceneObject& sign =
        Skin::addImage(panel, "topper", {0, 306}, {476, 100}, {{"main", "#c01860"}, {"light", "#ffd24d"}}).object();
    Skin::addText(sign, "CHALLENGES", {0, 1}, {380, 60}, Skin::golden(44));
    SceneObject& clock = Skin::addImage(panel, "meter", {-440, 256}, {214, 52}, {{"main", "#3a1480"}}).object();
    Skin::addImage(clock, "icon", {-76, 1}, {32, 32}, {{"role", "clock"}, {"main", "#c8a8ff"}});
    challenges.TimeText = Skin::addText(clock, "", {18, 1}, {124, 34}, Skin::plain(23));
    challenges.Close = Skin::addCloseButton(panel);
}

}  // namespace

void MiniChallengeDialogController::onCreated() {
    const MiniChallengeResponseData& challenge = _challenges->challenge();
    _isReward = widgetData().Reward.has_value();
    _gifts = _isReward ? widgetData().Reward->Data.batchGifts : challenge.BatchGifts;
    _index = _isReward ? widgetData().Reward->Data.index : challenge.Index;
    // The index has to have a card and a mark even if the list of gifts is shorter: index 4 with 3
    // gifts makes 5 places, the added ones without a gift.
    _gifts.resize(static_cast<std::size_t>(std::max<int>(_index + 1, static_cast<int>(_gifts.size()))));
    // Has to come before showCurrent, which puts its face on a card of this batch.
    buildBatch();
    showCurrent();
    widget().Close->OnClick.add<&MiniChallengeDialogController::leave>(*this);
    widget().CoversPurse = _isReward;  // which the player doesn't expect
}

void MiniChallengeDialogController::onWidgetSeen(Widget&) {
    _music = playMusic(*_musicService, "challenge_music");
}

// A task whose time ends while the player looks at it makes way for another.
void MiniChallengeDialogController::onUpdate() {
    MiniChallengeUtility::showTime(*widget().TimeText, _challenges->secondsLeft());
    const MiniChallengeResponseData& challenge = _challenges->challenge();
    // Only a challenge at the same place in the batch may take over the card.
    const bool isOther = challenge.ID != _shownId && challenge.Index == _index && _challenges->isMiniChallengeActive();
    if (_isReward || !isOther) return;
    // The count must end before the card gets its new face, as it writes to the bar and the label
    // that are about to go.
    _counting.complete();
    showCurrent();
    showBatchProgress(static_cast<float>(_index) + _challenges->progress());
}

ChallengeModel MiniChallengeDialogController::describe() const {
    const MiniChallengeResponseData& challenge = _challenges->challenge();
    ChallengeModel task{
        .Type = _challenges->type(),
        .SlotId = _challenges->slotId(),
        .Description = upperCase(MiniChallengeUtility::getMcDescription(_challenges->type(), challenge.Target)),
        .Credits = challenge.Reward,
        .BingoBalls = challenge.RewardBingoBall};
    // The challenge may be over when its reward is shown, so the reward itself supplies type and
    // amounts, and the number of the task stands in for the description.
    if (const auto& reward = widgetData().Reward; reward && task.Type == ChallengeType::None) {  // it is out of reach
        task.Type = MiniChallengeUtility::stringToChallengeType(reward->Data.type);
        task.Description = "TASK " + std::to_string(_index + 1);
        task.Credits = reward->getRewardedResourceValue(ResourcesKeys::CREDITS);
        task.BingoBalls = reward->getRewardedResourceValue(ResourcesKeys::BINGO_BALLS);
    }
    if (!task.SlotId.empty()) {
        task.Remark = "IN " + upperCase(titleOf(task.SlotId));
    } else if (task.Type == ChallengeType::Spin_above_count && challenge.Target.size() > 1) {
        task.Remark = "ELIGIBLE FROM BET " + StringUtil::getUSFormat5Symbols(challenge.Target[1]);
    }
    return task;
}

void MiniChallengeDialogController::buildBatch() {
    for (int i = 0; i < std::ssize(_gifts); i++) {
        addMark(i, i < _index);
        Challenge& card = Challenge::build(*widget().Strip, i, _gifts[static_cast<std::size_t>(i)]);
        card.object().place.position.x = Challenge::distance * static_cast<float>(i);
        _cards.emplace_back(card);
        // The card at the index itself stays without a face here; showCurrent gives it one.
        // Finished tasks come without details, so they show only their number.
        if (i < _index) card.collectedState(nullptr);
        if (i > _index) card.initLockState(i == _index + 1);
    }
    arrange(0);
    // For a reward the bar stops before the current task, because collect later fills that part.
    showBatchProgress(static_cast<float>(_index) + (_isReward ? 0 : _challenges->progress()));
}

// On the bar, where the task's part of it ends. The last one is the largest.
SceneObject& MiniChallengeDialogController::addMark(int task, bool isDone) {
    const auto count = static_cast<int>(_gifts.size());
    const std::string& gift = _gifts[static_cast<std::size_t>(task)];
    const bool isLast = task == count - 1;
    // The marks stand at the ends of equal parts. Of 5 tasks the first is at 936 * (0.2 - 0.5) =
    // -280.8, and the last at 468, the end of the bar.
    const float x = barLength * (static_cast<float>(task + 1) / static_cast<float>(count) - 0.5F);
    // Size and place don't depend on isDone, so when a task is collected the new mark lies exactly
    // over the old one.
    const float size = isLast ? 84 : gift.empty() ? 50 : 68;
    SceneObject& mark = Skin::addImage(*widget().Markers, "world/medal", {x, 0}, {size, size * 1.04F},
                                       {{"main", isDone   ? "#18a048"
                                                 : isLast ? "#a01458"
                                                          : "#7a1fc8"}})
                            .object();
    if (isDone) {
        Skin::addImage(mark, "icon", {0, 2}, Vec2{0.55F, 0.55F} * size, {{"role", "check"}});
    } else if (!gift.empty()) {
        Skin::addImage(mark, "symbol", {0, 2}, Vec2{0.66F, 0.66F} * size,
                       {{"role", "gift"}, {"main", std::string(colorOfGift(gift))}});
    } else {
        Skin::addText(mark, std::to_string(task + 1), {0, 2}, {30, 30}, Skin::plain(21));
    }
    return mark;
}

void MiniChallengeDialogController::showCurrent() {
    // Tells onUpdate later whether the subsystem has moved on to another challenge.
    _shownId = _challenges->challenge().ID;
    // Kept as a copy, because the collected face and the report still need it when the next
    // challenge has been loaded.
    _task = describe();
    Challenge& card = *_cards[static_cast<std::size_t>(_index)];
    card.initProgressState(_task, *_painter);
    // The card starts at what the player saw last time, so that countUp can show the rest being
    // added. Asking also marks the present progress as seen.
    _known = _challenges->takeSeenProgress();
    card.setProgress(_known, _challenges->goal());
    if (_isReward) {
        card.Play->setTitle("COLLECT");
        card.Play->object().name = "COLLECT";
    }
    card.Play->OnClick.add<&MiniChallengeDialogController::onPlay>(*this);
    // A task that counts everywhere has no picture of a machine to press.
    if (!card.Face) return;
    card.Face->showOrHide(!_isReward);
    card.Face->OnClick.add<&MiniChallengeDialogController::onFace>(*this);
}

void MiniChallengeDialogController::showBatchProgress(float tasks) {
    // Whole tasks plus the share of the current one: 2.5 of 5 tasks fill half the bar.
    widget().Bar->fill = tasks / static_cast<float>(_gifts.size());
}

// The task to do now is in the middle, unless there is none on one side of it: then two whole ones are on the other.
void MiniChallengeDialogController::arrange(float time) {
    const bool isFirst = _index == 0, isLast = _index + 1 == std::ssize(_gifts);
    // In the middle of a batch the shift is the index itself. At index 0 it is 0.91, which puts
    // the first card at -329 and the next two at 33 and 394; the last card mirrors this at 329. A
    // single card is both first and last, so the two shifts cancel and it stays in the middle.
    const float shift = static_cast<float>(_index) - (isLast ? aside : 0) + (isFirst ? aside : 0);
    const Vec3 place{-Challenge::distance * scale * shift, 6, 0};
    SceneObject& strip = *widget().Strip;
    time > 0 ? void(world().tweens().move(strip, place, time)) : void(strip.place.position = place);
}

void MiniChallengeDialogController::onWidgetActivated(Widget&) {
    start(countUp());
}

// The player sees what they have done since they last looked, and what it has brought.
Routine MiniChallengeDialogController::countUp() {
    Challenge& card = *_cards[static_cast<std::size_t>(_index)];
    // A reward stands for a reached goal, so it counts up to the goal whatever progress the
    // subsystem holds by now.
    const std::int64_t goal = _challenges->goal(), done = _isReward ? goal : _challenges->challenge().Progress;
    // The start is copied, so a later change of _known doesn't bend a count that is running. From
    // 3 to 7, half the time shows 5.
    const auto show = [&card, goal, done, known = _known](float share) {
        card.setProgress(known + std::llround(static_cast<double>(done - known) * share), goal);
    };
    if (_known < done) {
        playSound("coin_count");
        _counting = world().tweens().animate(counting, show).with(card);
        co_await _counting;
    }
    // The player may have collected during the count. The card is then about to change, and a
    // chest would come too late.
    if (!_isReward || _isCollected) co_return;
    playSound("challenge_done");
    card.initRewardState();
}

void MiniChallengeDialogController::onPlay() {
    // A second press while the claim is under way does nothing.
    if (_isReward && _isCollected) return;
    report(0);
    if (_isReward) {
        // Set before the claim starts, so that close doesn't claim the same reward again.
        _isCollected = true;
        start(collect());
        return;
    }
    close();
    _challenges->goToSpecificSlot();
}

// The picture of the machine leads there, too.
void MiniChallengeDialogController::onFace() {
    // The number is the place in the list of buttons that report builds, where 2 is the picture.
    report(2);
    close();
    _challenges->goToSpecificSlot();
}

void MiniChallengeDialogController::leave() {
    // Leaving is reported as -1, no button, and only while the dialog is still open.
    if (!widget().isDismissed()) report(-1);
    close();
}

// The first one of a run that has come by itself introduces the challenges.
void MiniChallengeDialogController::report(int pressed) const {
    // Asked before the analytics are checked, so it is called with each report, even if nothing
    // can be sent.
    const bool isIntroduction = _challenges->takeIsFirst() && widgetData().Trigger == "AUTO";
    if (!_analytics) return;
    std::vector<std::string> buttons{"go_to_slot", "", "slot_icon"};
    // Without a machine to go to, or with a reward, there is a single button, whose place is 0.
    if (_isReward || _task.SlotId.empty()) buttons = {_isReward ? "collect" : "spin"};
    _analytics->postPopUpEvent({.popup_id = _isReward        ? "Finish_challenge"
                                            : isIntroduction ? "Intro_challenge"
                                                             : "Challenge_progress",
                                .popup_source = "Dynamic_popup",
                                .trigger_id = isIntroduction && !_challenges->areNew() ? "LOGIN" : widgetData().Trigger,
                                .buttons = std::move(buttons),
                                .pressed = pressed,
                                .challenge_type = _task.SlotId.empty() ? "regular" : "slot_" + _task.SlotId});
}

Routine MiniChallengeDialogController::collect() {
    _counting.complete();  // the card is about to get another face
    Challenge& card = *_cards[static_cast<std::size_t>(_index)];
    card.Play->setInteractable(false);
    widget().Close->setInteractable(false);
    // The reward sets out from where the card shows its amounts.
    const auto claim = _challenges->claimReward(*widgetData().Reward, Stage::current().toScreen(*card.Reward));
    // Copied, because moveOn raises the index and the bar has to fill from the task just done:
    // index 2 runs from 2 to 3.
    const auto done = static_cast<float>(_index);
    world().tweens().animate(counting, [this, done](float share) { showBatchProgress(done + share); }).with(*this);
    co_await claim;
    widget().Close->setInteractable(true);
    // The next task isn't known for sure, so the dialog ends here. The flag for collected keeps
    // close from claiming again.
    if (claim->isError()) co_return close();
    const MiniChallengeResponseData& next = _challenges->challenge();
    // Only the direct successor in the batch continues in this dialog; anything else counts as the
    // end of the batch.
    const bool isNext = _challenges->isMiniChallengeActive() && next.Index == _index + 1;
    card.collectedState(&_task);
    addMark(_index, true).add<ClipPlayer>("done: slam").play("done", false);
    playSound("goal_reached");
    co_await (isNext ? moveOn() : showComplete());
}

// The strip moves by one card, whose padlock springs open.
Routine MiniChallengeDialogController::moveOn() {
    // Raised first, because arrange and showCurrent work on the card at the index.
    _index++;
    playSound("window_open");
    arrange(stepToNext);
    co_await seconds(stepToNext);
    playSound("challenge_unlock");
    // From here on the dialog shows a task to do. This has to come before showCurrent, or the new
    // card would offer to collect and hide the picture of its machine.
    _isReward = false;
    showCurrent();
    // The card after the new one changes from LOCKED to OPENS NEXT. Behind the last card there is
    // none.
    if (const auto after = static_cast<std::size_t>(_index + 1); after < _cards.size())
        _cards[after]->initLockState(true);
    SceneObject& card = _cards[static_cast<std::size_t>(_index)]->object();
    card.place.scale = {0.7F, 0.7F, 1};
    co_await world().tweens().scale(card, {1, 1, 1}, 0.4F).ease(Ease::OutBack);
}

// The whole batch is done. The next one follows in a dialog of its own.
Routine MiniChallengeDialogController::showComplete() {
    SceneObject& panel = *widget().Content;
    playSound("win_big");
    SceneObject& sign = Skin::addImage(panel, "ribbon", {0, -60}, {620, 112}).object();
    Skin::addText(sign, "ALL DONE!", {0, 11}, {450, 80}, Skin::golden(54));
    addParticles(Skin::addObject(panel, "Confetti", {0, 60}, {}), "confetti").play();
    sign.place.scale = {0.3F, 0.3F, 1};
    co_await world().tweens().scale(sign, {1, 1, 1}, 0.4F).ease(Ease::OutBack);
    // Leaves time for the fanfare before the dialog goes.
    co_await seconds(celebration);
    _challenges->showCurrentInfoPopUp("AUTO");
    close();
}

// What was won is the player's, whether or not they have pressed the button.
void MiniChallengeDialogController::close() {
    // Several paths end here, such as a press during the celebration and the end of it, and only
    // the first has an effect.
    if (widget().isDismissed()) return;
    // The exchange sets the flag as it reads it, so the reward is claimed here once at most, and
    // not at all after the button.
    if (_isReward && !std::exchange(_isCollected, true))
        _challenges->claimReward(*widgetData().Reward, Stage::current().size * 0.5F);
    _music.release();  // before that of another place begins
    widget().dismiss();
}

void registerMiniChallengeDialog(WidgetPrefabs& widgets) {
    // Registered under the name of the enum value by which the subsystem presents the dialog.
    widgets.add<MiniChallengeDialogController>(enumName(WidgetName::MCDialogCurrentInfo), buildMiniChallengeDialog);
}

}  // namespace pyxa
