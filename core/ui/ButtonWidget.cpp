#include "core/ui/ButtonWidget.h"

#include "core/ui/Skin.h"

namespace Kelvra::Zimbre {

void ButtonWidget::onCreate() {
    if (!object().get<Graphic>()) Skin::paintButton(object(), object().name);
    _button = object().getOrAdd<Button>();
    _button->clicked.add<&ButtonWidget::ClickHandler>(*this);
}

void ButtonWidget::SetTitle(std::string_view title) {
    if (auto* label = object().getBelow<Label>(true)) label->setText(title);
}

void ButtonWidget::ClickHandler(Button& button) {
    PlaySound(ClickSound);
    OnClick();
}

}  // namespace Kelvra::Zimbre
