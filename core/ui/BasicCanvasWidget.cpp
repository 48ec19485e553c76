#include "core/ui/BasicCanvasWidget.h"

#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

// What comes at once has a sound of its own, and what first waits whether it is needed at all has none.
bool isHeard(const BasicCanvasWidget& widget) {
    return !widget.ActivationClip.empty() && widget.PauseBeforeShowing == 0;
}

}  // namespace

void BasicCanvasWidget::members(Members& m) {
    Widget::members(m);
    m("ActivationClip", ActivationClip)("DeactivationClip", DeactivationClip)("PauseBeforeShowing", PauseBeforeShowing);
}

void BasicCanvasWidget::onCreated() {
    object().getOrAdd<Canvas>();
    _canvasGroup = object().getOrAdd<CanvasGroup>();
    _player = (Content ? *Content : object()).add<ClipPlayer>();
}

void BasicCanvasWidget::setInteractable(bool isInteractive) {
    _canvasGroup->interactable = _canvasGroup->blocksInput = isInteractive;
}

Routine BasicCanvasWidget::activate_co(bool animated) {
    _canvasGroup->blocksInput = true;
    const auto mayCome = [this] { return Stage::current().isReady(object()) && world().time().now >= NotBefore; };
    while (animated && !mayCome()) co_await nextFrame();
    if (animated && PauseBeforeShowing > 0) co_await seconds(PauseBeforeShowing);
    see();
    if (animated && isHeard(*this)) playSound("window_open");  // which gives way to a fanfare
    if (animated) co_await animate_co(ActivationClip, 1);
    _player->stop();
    setVisible(true);
    setInteractable(true);
}

Routine BasicCanvasWidget::deactivate_co(bool animated) {
    setInteractable(false);
    if (animated && isHeard(*this)) playSound("window_close");
    if (animated) co_await animate_co(DeactivationClip, 0);
    setVisible(false);
}

Routine BasicCanvasWidget::animate_co(std::string clip, float alpha) {
    if (clip.empty()) co_return;
    const auto playing = _player->play(clip, false);
    const float pace = alpha > 0 ? 2 : 1;  // who follows is there before it has gone
    for (const float before = _canvasGroup->alpha; !playing->isComplete; co_await nextFrame()) {
        _canvasGroup->alpha = std::lerp(before, alpha, std::min(1.0F, pace * playing->time / playing->length));
    }
}

}  // namespace pyxa
