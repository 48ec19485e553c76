#pragma once
#include "app/session/PlayerSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "game/ui/CommandExecutedNotInSpinMode.h"

namespace pyxa {

class VIPBenefitsWidget : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> CloseButton, ShroudButton;
};

// All tiers beside each other, with what each adds; the player's own shines.
class VIPBenefitsWidgetController : public WidgetController<VIPBenefitsWidget> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onWidgetActivated(Widget& widget) override { _showing = start(show()); }
    void showClub();
    void addTier(VipTier tier, bool isOwn, float x);
    void addWay();
    Routine show();
    void close();

    Inject<class PlayerResources> _resources{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<VipTierConfig> _vipTiers{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    std::vector<Ref<SceneObject>> _shares;  // that each tier adds
    Ref<SceneObject> _club, _glow;
    Ref<Image> _way;
    RoutineHandle _showing;
    std::int64_t _shownPoints = -1;
};

struct VipUpgradeWidgetData {
    VipTier OldVipLevel = {};
    VipTier NewVipLevel = {};
};

class VipUpgradeWidget : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> TapArea;
};

// A new tier takes the place of the old one. It goes by itself.
class VipUpgradeController : public WidgetController<VipUpgradeWidget, VipUpgradeWidgetData> {
    void onCreated() override;
    void onWidgetSeen(Widget& widget) override { playSound("vip_up"); }
    void onWidgetActivated(Widget& widget) override { start(show()); }
    Routine show();

    Inject<PlayerDataModel> _playerData{this};
    Inject<VipTierConfig> _vipTiers{this};
    Ref<SceneObject> _old, _new;
    std::vector<Ref<SceneObject>> _benefits;
};

// Tells of a tier that the player has reached, and counts it for those worlds that ask for one.
class HandleVIPTierChangedCmd : public CommandExecutedNotInSpinMode {
    Routine startExecutionNotInSpinMode() override;

    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class PurchasingSubsystem> _purchasing{this};
    Inject<class Rewards> _rewards{this};
    Inject<struct WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Argument<VIPTierChangedArgs> _args{this};
};

void registerVipDialogs(WidgetPrefabs& widgets);

}  // namespace pyxa
