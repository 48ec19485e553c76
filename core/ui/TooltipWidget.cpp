/*
 * Wraps plain showing and hiding in clips: the object is switched on before it pops in, and off
 * only once it has popped out.
 */
#include "core/ui/TooltipWidget.h"

#include "core/ui/ButtonWidget.h"

namespace pyxa {

void TooltipWidget::onCreate() {
    _player = object().add<ClipPlayer>();
    object().getOrAdd<ButtonWidget>().OnClick.add<&TooltipWidget::onClicked>(*this);
}

void TooltipWidget::show() {
    if (isShown()) return;
    SubWidget::show();
    _player->play("pop in", false);
}

void TooltipWidget::hide() {
    // A call during either clip is dropped, so hide_co can't overlap itself.
    if (isShown() && !_player->isPlaying()) start(hide_co());
}

Routine TooltipWidget::hide_co() {
    const auto playing = _player->play("pop out", false);
    co_await until([&] { return playing->isComplete; });
    SubWidget::hide();
}

}  // namespace pyxa
