#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"

namespace pyxa {

// A short message: it goes as soon as it has fully come. How long that takes is up to the activation of the derived
// class, which shows what there is to show.
class SelfDismissingWidget : public BasicCanvasWidget {
protected:
    void onCreated() override;
    virtual void dismissAfterActivation(Widget& widget) { dismiss(false); }
};

// A message that stays for a while, or until the player closes it.
class SelfDismissingWidgetWithMultipleAnimations : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> alternativeCloseButton;
    float loopInterval = 4.5F;  // seconds after it has fully come

    virtual void handlePressDismissButton();

    void members(Members& m) override;

protected:
    void onCreated() override;
    virtual Routine dismissLater();

private:
    void dismissAfterActivation(Widget& widget);
};

}  // namespace pyxa
