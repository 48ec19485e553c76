#pragma once
#include "core/ui/SubWidget.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace pyxa {

// A button of a widget, which clicks audibly.
class ButtonWidget : public SubWidget {
public:
    Event<> OnClick;
    Sound ClickSound = "button_click";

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
