#pragma once
#include "app/session/ShellSignals.h"
#include "core/commands/Command.h"
#include "core/runtime/Service.h"
#include "engine/scene/Task.h"
#include "engine/ui/Button.h"

namespace pyxa {

enum class StoreOffer : std::int32_t;

// The way into the store: a button on the top bar, which tells of special offers. A casino that sells nothing has none.
class StoreDoor : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void onClicked(Button&) { _showStoreSignal->dispatch({.Origin = "TOP_BAR", .Trigger = PurchaseTrigger::manual}); }
    void onArrived();

    Inject<class PlayerDataModel> _playerData{this};
    Inject<class PurchasingSubsystem> _purchasing{this};
    Inject<class StoreModel> _store{this};
    Inject<class TopBar> _topBar{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Ref<SceneObject> _button, _tag;
    StoreOffer _offer = {};  // that the tag tells of
};

// Opens it once its shelves are filled. A player who has waited for long enough decides whether to go on.
class ShowStoreCommand : public RetainedCommand {
    Routine exec_co() override;
    Task<bool> isReady();

    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<StoreModel> _store{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Argument<ShowStoreData> _data{this};
};

}  // namespace pyxa
