/*
 * Makes its object a button that plays a sound and then tells its listeners, and paints one in the
 * common look if nothing is drawn there yet.
 */
#include "core/ui/ButtonWidget.h"

#include "core/ui/Skin.h"
#include "engine/animation/ClipPlayer.h"

namespace pyxa {

void ButtonWidget::onCreate() {
    if (!object().get<Graphic>()) Skin::paintButton(object(), object().name);
    _button = object().getOrAdd<Button>();
    _button->clicked.add<&ButtonWidget::clickHandler>(*this);
}

void ButtonWidget::setTitle(std::string_view title) {
    if (auto* label = object().getBelow<Label>(true)) label->setText(title);
}

void ButtonWidget::highlight(bool isHighlighted) {
    auto& player = object().getOrAdd<ClipPlayer>();
    // A running clip counts as highlighted, so repeated calls leave the player alone.
    if (isHighlighted == player.isPlaying()) return;
    isHighlighted ? void(player.play("glow", true)) : player.stop();
}

void ButtonWidget::clickHandler(Button& button) {
    playSound(ClickSound);
    OnClick();
}

}  // namespace pyxa
