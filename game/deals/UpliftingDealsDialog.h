#pragma once
#include "core/operations/Operation.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/ScrollView.h"
#include "game/deals/PackageWidget.h"
#include "game/store/PackageOffer.h"

namespace pyxa {

struct Deals;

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
    IAPPackage describe(const Deals& deal) const;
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

    Inject<class CasinoPictures> _pictures{this};
    Inject<class UpliftingDealsSubsystem> _deals{this};
    Inject<class StoreModel> _store{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PurchasingSubsystem> _purchasing{this};
    Inject<class Rewards> _rewards{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<class TopBar> _topBar{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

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
