/*
 * Builds the popup with the tower's offer and runs it as one question. Ask fills in the texts,
 * shows the panel and waits until a click has set _answer, which the caller then reads through
 * IsAccepted. The prize counts up on its own meanwhile.
 */
#include "slots/machines/Machine195/Machine195Popup.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Pyxa::Slots::Machine195 {

Routine Machine195Popup::Ask(std::int64_t prize, int offers, bool isBestOption) {
    // An answer left from the offer before would end the wait below at once.
    _answer.reset();
    OffersText->setText(offers == 0   ? "LAST OFFER"
                        : offers == 1 ? "1 OFFER REMAINING"
                                      : std::to_string(offers) + " OFFERS REMAINING");
    // The arrow stands between the buttons and is mirrored to point left at TAKE IT, or left as it
    // is for SPIN AGAIN.
    Arrow->place.scale.x = isBestOption ? -1 : 1;
    object().setActive(true);
    AcceptButton->Highlight(isBestOption);
    RejectButton->Highlight(!isBestOption);
    // Started without waiting for it, so the player can answer before the prize has finished
    // counting.
    start(RollUpPrizeText(prize));
    co_await show();
    co_await until([this] { return _answer.has_value(); });
    co_await hide();
    object().setActive(false);
}

Routine Machine195Popup::RollUpPrizeText(std::int64_t prize) {
    const auto write = [this](double coins) {
        PrizeText->setText(StringUtil::GetPriceFormat(static_cast<std::int64_t>(coins)));
    };
    write(0);
    co_await world().tweens().value<double>(0, static_cast<double>(prize), 1, write).ease(Ease::Linear).with(*this);
    // The steps in between are cut down to whole coins. This last one writes the prize from the
    // integer itself, so it is exact.
    PrizeText->setText(StringUtil::GetPriceFormat(prize));
}

Machine195Popup& addOfferPopup(SceneObject& place, const SlotThinConfigAsset& look) {
    SceneObject& object = Skin::addObject(place, "OfferPopup", {400, 0}, {700, 600});
    addPicture(object, "panel", {{"main", look.Main}});
    auto& popup = object.add<Machine195Popup>();
    Skin::addText(object, "THE TOWER OFFERS", {0, 210}, {620, 60}, Skin::plain(44));
    popup.PrizeText = Skin::addText(object, "", {0, 95}, {620, 150}, Skin::golden(120));
    // Lets a long prize shrink from 120 down to 50 to fit its 620.
    popup.PrizeText->shrinksTo = 50;
    popup.OffersText = Skin::addText(object, "", {0, -30}, {620, 50}, Skin::plain(34));
    popup.AcceptButton = Skin::addButton(object, "TAKE IT", {-192, -175}, {260, 120});
    popup.RejectButton = Skin::addButton(object, "SPIN AGAIN", {192, -175}, {260, 120}, Skin::BLUE);
    popup.AcceptButton->OnClick.add<&Machine195Popup::OnAcceptClicked>(popup);
    popup.RejectButton->OnClick.add<&Machine195Popup::OnRejectClicked>(popup);
    popup.Arrow =
        Skin::addImage(object, "icon", {0, -175}, {90, 90}, {{"role", "next"}, {"main", look.Accent}}).object();
    object.setActive(false);
    return popup;
}

}  // namespace Kelvra::Pyxa::Slots::Machine195
