/*
 * Serves as the gift dialog of the tests. The build function lays out the panel and hands its
 * parts to the widget's references; once the dialog is presented, the controller fills these from
 * the data and waits for the button. A press reports the coins and then dismisses the widget.
 */
#pragma once
#include "core/ui/Skin.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"

// How a dialog is written: what it is told, what it shows, what it does, and how it looks. The rest is the framework's.
namespace pyxa {

struct GiftData {
    std::string From;
    std::int64_t Coins = 0;
    std::function<void(std::int64_t)> Collected;
};

class GiftWidget : public BasicCanvasWidget {
public:
    Ref<Label> From;
    Ref<Label> Coins;
    Ref<ButtonWidget> Collect;
};

class GiftController : public WidgetController<GiftWidget, GiftData> {
    void onCreated() override {
        widget().From->setText(format("{0} has sent you a gift!", {widgetData().From}));
        widget().Coins->setText(StringUtil::getPriceFormat(widgetData().Coins));
        widget().Collect->OnClick.add<&GiftController::collect>(*this);
    }
    void onWidgetActivated(Widget&) override { playSound("win_medium"); }
    void collect() {
        // Collected must be set before the button can be pressed, since calling an empty
        // std::function throws and the dialog would stay open.
        widgetData().Collected(widgetData().Coins);
        widget().dismiss();
    }
};

inline void buildGift(SceneObject& dialog) {
    auto& gift = dialog.add<GiftWidget>();
    SceneObject& panel = Skin::addPanel(gift, "A GIFT", {800, 450});
    Skin::addImage(panel, "symbol", {-240, 16}, {210, 210}, {{"role", "gift"}});
    // Both texts start empty, as the data only comes with the controller.
    gift.From = Skin::addText(panel, "", {110, 76}, {460, 50}, Skin::plain(30));
    gift.Coins = Skin::addText(panel, "", {110, -6}, {460, 120}, Skin::golden(88));
    gift.Collect = Skin::addButton(panel, "COLLECT", {0, -140});
}

inline void registerGiftWidgets(WidgetPrefabs& widgets) {
    widgets.add<GiftController>("GiftDialog", buildGift);
}

}  // namespace pyxa
