#pragma once
#include "core/ui/ButtonWidget.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotThinConfigAsset.h"

namespace Kelvra::Pyxa::Slots::Machine195 {


// Shows what the tower offers and asks whether the player takes it.
class Machine195Popup : public GameWidget {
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

Machine195Popup& addOfferPopup(SceneObject& place, const SlotThinConfigAsset& look);

}  // namespace Kelvra::Pyxa::Slots::Machine195
