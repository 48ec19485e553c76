#pragma once
#include "core/ui/SubWidget.h"
#include "engine/animation/ClipPlayer.h"

namespace pyxa {

// A hint that pops up beside what it explains. A press on it is told to its owner. While it comes or goes it can't be
// called back.
class TooltipWidget : public SubWidget {
public:
    Event<TooltipWidget&> OnClick;

    void show() override;
    void hide() override;

    void onCreate() override;

private:
    void onClicked() { OnClick(*this); }
    Routine hide_co();

    Ref<ClipPlayer> _player;
};

}  // namespace pyxa
