#pragma once
#include "engine/ui/Button.h"
#include "game/navigation/Navigation.h"

namespace pyxa {

// All machines side by side, to scroll through and choose from.
class MachineMenu : public Screen {
public:
    void onCreate() override;

private:
    void onCard(Button& card) { _navigation->goTo(NavigationState::Slot, card.object().name); }

    Inject<Navigation> _navigation{this};
};

}  // namespace pyxa
