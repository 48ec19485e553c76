#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

// What a purchase has brought.
struct TransactionCompleteWidgetData {
    std::int64_t CreditsAdded = 0;
    std::int64_t VIPPointsAdded = 0;
    std::int64_t BingoBallsPointsAdded = 0;
    bool IsFormer = false;  // bought before the game was last closed
};

class TransactionCompleteWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Goods;
    Ref<ButtonWidget> CollectButton, ShroudButton;
};

class TransactionCompleteWidgetController
    : public WidgetController<TransactionCompleteWidget, TransactionCompleteWidgetData> {
    void onCreated() override;
    void onWidgetSeen(Widget& widget) override { playSound("purchase_done"); }

    Inject<struct GlobalBenefitsData> _benefits{this};  // players without bingo don't hear of its balls
};

void registerTransactionComplete(WidgetPrefabs& widgets);

}  // namespace pyxa
