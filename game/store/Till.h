#pragma once
#include "app/api/records/Store.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/Question.h"

namespace pyxa {

struct TillWidgetData {
    IAPPackage Package;
    std::int64_t Purse = 0;  // play money, in cents
    std::function<void(bool buys)> Callback;
};

class TillWidget : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> BuyButton, CancelButton;
};

// Names the goods, the price and what is in the purse, and that none of it is real money. Only then is anything bought.
class TillController : public QuestionController<TillWidget, TillWidgetData, bool> {
    void onCreated() override;
    void addLine(std::string_view title, std::int64_t cents, float y);
    void buy();
    void cancel() { answer(false); }
    bool silence() const override { return false; }

    Inject<class PlayerDataModel> _playerData{this};
    Inject<class StoreModel> _store{this};
};

void registerTill(WidgetPrefabs& widgets);

}  // namespace pyxa
