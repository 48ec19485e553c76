#pragma once
#include "core/ui/SubWidget.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Kelvra::Zimbre {

// A button of a widget, which clicks audibly.
class ButtonWidget : public SubWidget {
public:
    Event<> OnClick;
    Sound ClickSound = "button_click";

    void SetInteractiable(bool isInteractable) { _button->interactable = isInteractable; }
    void SetTitle(std::string_view title);
    void Highlight(bool isHighlighted);  // asks to be pressed

    void members(Members& m) override { m("ClickSound", ClickSound); }
    void onCreate() override;

private:
    void ClickHandler(Button& button);

    Ref<Button> _button;
};

}  // namespace Kelvra::Zimbre
