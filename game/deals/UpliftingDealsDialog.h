#pragma once
#include "core/operations/Operation.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/ScrollView.h"
#include "game/deals/PackageWidget.h"
#include "game/store/PackageOffer.h"

namespace pyxa {

class CasinoPictures;
struct GlobalBenefitsData;
class IAnalyticsProvider;
class IPlayerResources;
class PurchasingSubsystem;
class Rewards;
class ScreenPositionsModel;
class StoreModel;
class TopBar;
class UpliftingDealsSubsystem;

struct UpliftingDealsWidgetData {
    bool IsManual = false;  // the player has opened it
};

class UpliftingDealsWidget : public BasicCanvasWidget {
public:
    Ref<ScrollView> View;
    Ref<SceneObject> Background, Row, Overview, Padlock, Balls;
    Ref<Label> BallsText, TimeText, PurseText;
    Ref<ButtonWidget> LeftArrow, RightArrow, CloseButton;
};

// The chain of deals as a row of cards, the open one in front. Whatever opens the next one, the row moves on to it.
class UpliftingDealsWidgetController : public WidgetController<UpliftingDealsWidget, UpliftingDealsWidgetData> {
public:
    void onUpdate() override;

private:
    void onCreated() override;

    void buildChain();
    void addCard(std::size_t index);
    void fill();
    UpliftingPackageModel describe(const Deals& deal) const;
    void paint();
    void paintLinks();
    void paintOverview();
    void arrange();
    void showTime();

    Routine play();
    Routine moveOn();
    Routine openPadlock();
    void hint();
    void onSelected(PackageWidget& card);
    void onTooltipPressed(PackageWidget& card);
    void onLeft() { scrollTo(front() - 1); }
    void onRight() { scrollTo(front() + 1); }
    void scrollTo(int card, float seconds = 0.35F);
    int front() const;  // the card in the middle
    void close();

    PackageOffer offer() const;
    void report(std::int32_t deal, MonetizationOfferStates state) const;

    Inject<CasinoPictures> _pictures{this};
    Inject<UpliftingDealsSubsystem> _deals{this};
    Inject<StoreModel> _store{this};
    Inject<IPlayerResources> _resources{this};
    Inject<PurchasingSubsystem> _purchasing{this};
    Inject<Rewards> _rewards{this};
    Inject<ScreenPositionsModel> _screenPositions{this};
    Inject<TopBar> _topBar{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<Ref<PackageWidget>> _cards;
    std::vector<Ref<SceneObject>> _links;  // each from a card to the next
    std::string _uid;                      // of the chain that is shown
    std::int32_t _shownDeal = 0;
    std::size_t _open = 0;
    std::pair<int, float> _shownEdition;  // of the store
    std::shared_ptr<Operation<>> _taking;
    bool _isMoving = true;
    bool _isOver = false;
};

void registerUpliftingDeals(WidgetPrefabs& widgets);

}  // namespace pyxa
