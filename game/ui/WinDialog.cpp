#include "game/ui/WinDialog.h"

#include "engine/base/Random.h"
#include "engine/ui/Stage.h"
#include "game/ui/Rewards.h"

namespace pyxa {

void WinDialogWidget::setTextNumber(std::int64_t credits, float timeOffset) {
    NumberText->setText("0");
    if (credits <= 0) return;
    _isTextRolling = true;
    _lastParams = RollingMeter::doRoll(NumberText);
    start(_lastParams.toValue(credits)
              .withTime(timeOffset + TimeToShow)
              .withCompleteCallback([this] { finishRolling(); })
              .toCoroutine());
    for (const auto& shower : ShowerOfCoins) shower->play();
}

void WinDialogWidget::finishRolling() {
    _isTextRolling = false;
    // Not before: the outlines of letters that count and grow at once are never ready.
    world().tweens().scale(*NumberText->object().parent(), {1.12F, 1.12F, 1}, 0.25F).ease(Ease::OutBack);
    for (const auto& shower : ShowerOfCoins) shower->stop();
    for (const auto& firework : Fireworks) firework->play();
    NumberText->object().getOrAdd<ClipPlayer>().play("cheer", false);
    onTextRollingFinished();
}

// Once the amount has stood still for long enough to be read.
Routine WinDialogWidget::dismissLater() {
    co_await until([this] { return !_isTextRolling; });
    co_await seconds(2);
    if (!isDismissed()) dismiss();
}

void WinDialogWidget::handlePressDismissButton() {
    if (_isTextRolling) {
        _lastParams.finalizeRolling();
    } else {
        SelfDismissingWidget::handlePressDismissButton();
    }
}

void WinDialogController::onCreated() {
    if (_spaceBarSignal) _spaceBarSignal->addListener<&WinDialogController::onSpaceBar>(*this);
    widget().onTextRollingFinished.add<&WinDialogController::onTextRollingFinished>(*this);
    widget().ReasonText->setText(widgetData().Reason);
}

void WinDialogController::onWidgetSeen(Widget&) {
    if (widgetData().OnSeen) widgetData().OnSeen();
    _soundService->stopAll(0.25F);  // what the machine has begun to celebrate goes on here
    _hush.emplace(*_musicService, 0.1F);
    start(celebrate());
}

Routine WinDialogController::celebrate() {
    float pause = 0;
    if (const auto& previews = widget().PreviewClips; !previews.empty()) {
        const auto drawn = Random().below(static_cast<std::uint32_t>(previews.size()));
        pause = _sounds.emplace_back(_soundService->play(previews[drawn])).length() / 2;
    }
    widget().setTextNumber(widgetData().Number, pause);
    if (widgetData().Number > 0) _rollingSound = _soundService->play(widget().RollingSound, true);
    _sounds.push_back(_soundService->play(widget().Clap));
    if (pause > 0) co_await seconds(pause);
    _tune = _soundService->play(widget().AudioClip);
}

// Whoever cuts the counting short hears the last chord at once, even if the tune was only about to begin.
void WinDialogController::onTextRollingFinished() {
    constexpr float nearly = 0.2F;  // seconds; then it comes by itself
    stopAllRoutines();
    _rollingSound.stop();
    if (!_tune) _tune = _soundService->play(widget().AudioClip);
    if (_tune.time() < widget().TimeToShow - nearly) _tune.skipTo(widget().TimeToShow);
}

// While it fades, the next celebration may hush the music for itself.
void WinDialogController::onWidgetDeactivationBegin(Widget& widget) {
    if (widget.isDismissed()) _hush.reset();
}

void WinDialogController::onWidgetDismissed(Widget& widget) {
    stopAllRoutines();
    _rollingSound.stop();
    for (AudioHandler& sound : _sounds) sound.fadeOut(1.5F, ActionType::Kill);
    _tune.fadeOut(1.5F, ActionType::Kill);  // the last chord rings
    if (widgetData().OnDismissed) widgetData().OnDismissed();
}

// Going down the space bar ends the counting, coming up the dialog. Whoever holds it down to play on skips neither.
void WinDialogController::onSpaceBar(const SpaceBarSignalArgs& args) {
    if (widget().IsSkippable && !args.IsRepeated) widget().handlePressDismissButton();
}

void PrizeDialogController::onWidgetSeen(Widget& widget) {
    _isExpected = _rewards->expect();
    WinDialogController::onWidgetSeen(widget);
}

void PrizeDialogController::onWidgetDismissed(Widget& widget) {
    WinDialogController::onWidgetDismissed(widget);
    if (!widget.isDismissed())
        return;  // the game itself has ended; the next one asks the casino for the player's coins
    const Resource prize{ResourcesKeys::CREDITS, widgetData().Number};
    _rewards->give({prize}, Stage::current().size * 0.5F);
}

}  // namespace pyxa
