#pragma once
#include "core/ui/ButtonWidget.h"
#include "slots/v2/engine/game/GameWidgetV2.h"
#include "slots/v2/engine/game/SlotThinConfigAssetV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine195 {

using namespace Framework;

// Shows what the tower offers and asks whether the player takes it.
class Machine195Popup : public GameWidgetV2 {
public:
    Ref<Label> PrizeText, OffersText;
    Ref<SceneObject> Arrow;  // at the choice that is mostly the better one
    Ref<ButtonWidget> AcceptButton, RejectButton;

    // Done when the player has answered. So many more offers can be taken or left.
    Routine Ask(std::int64_t prize, int offers, bool isBestOption);
    bool IsAccepted() const { return _answer.value_or(false); }
    void OnAcceptClicked() { _answer = _answer.value_or(true); }  // the first answer counts
    void OnRejectClicked() { _answer = _answer.value_or(false); }

private:
    Routine RollUpPrizeText(std::int64_t prize);

    std::optional<bool> _answer;
};

Machine195Popup& addOfferPopup(SceneObject& place, const SlotThinConfigAssetV2& look);

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine195
