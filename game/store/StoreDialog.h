#pragma once
#include "app/session/ShellSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/store/PackageOffer.h"

namespace pyxa {

class StoreWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Background, Tabs, Shelf;
    Ref<Label> Title;
    Ref<ButtonWidget> VIPButton, CloseButton;
};

// The coin store: a shelf for each tab, the player's VIP tier with what it adds, and their play money. It stays open
// until something is bought.
class StoreWidgetController : public WidgetController<StoreWidget, ShowStoreData> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onWidgetActivationBegin(Widget& widget) override;
    std::string title() const;
    void showTier();
    void showTabs();
    void showShelf();
    void onTabClicked(Button& tab);
    void onPackageClicked(Button& tile);
    Routine buy(std::string package);
    PackageOffer offer() const;
    void showBenefits();
    void leave();
    void close();

    Inject<class CasinoPictures> _pictures{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class NeverEndingBonus> _neverEndingBonus{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class PurchasingSubsystem> _purchasing{this};
    Inject<class StoreModel> _store{this};
    Inject<class TopBar> _topBar{this};
    Inject<class VipTierConfig> _vipTiers{this};
    Ref<Label> _purse;
    std::string _tab;                // by its key
    std::int64_t _shownPoints = -1;  // of the VIP tiers
    std::pair<int, float> _shownEdition;
    std::int64_t _shownPurse = 0;
    bool _isSeen = false;
};

void registerStoreDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
