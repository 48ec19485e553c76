#pragma once
#include "core/ui/Widget.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace pyxa {

// A button of a widget, which clicks audibly.
class ButtonWidget : public WidgetPart {
public:
    Event<> OnClick;
    Sound ClickSound = "button_click";

    void showOrHide(bool isShown) { object().setActive(isShown); }
    void setInteractable(bool isInteractable) { _button->interactable = isInteractable; }
    void setTitle(std::string_view title);
    void highlight(bool isHighlighted);  // asks to be pressed

    void members(Members& m) override { m("ClickSound", ClickSound); }
    void onCreate() override;

private:
    void clickHandler(Button& button);

    Ref<Button> _button;
};

}  // namespace pyxa
