#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"

namespace pyxa {

// A message that stays for a while, or until the player closes it.
class SelfDismissingWidget : public BasicCanvasWidget {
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
