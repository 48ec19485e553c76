/*
 * Puts a store button on the top bar, hangs a tag on it for the best offer, and runs the command
 * that opens the store. The door asks StoreModel for that offer on each update, and reloads the
 * shelves whenever a player arrives. The command shares the model's IsOpen flag with the rest of
 * the game, so one request at a time gets through.
 */
#include "game/store/StoreDoor.h"

#include "app/session/PlayerDataModel.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "game/navigation/Navigation.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreModel.h"
#include "game/topbar/TopBar.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/Question.h"

namespace pyxa {

void StoreDoor::construct() {
    SceneObject& button = _topBar->addPlace("STORE", TopBar::AtStore, {94, 48});
    Skin::paintButton(button, "STORE");
    button.add<Button>().clicked.add<&StoreDoor::onClicked>(*this);
    _button = button;
    _playerArrivedSignal->addListener<&StoreDoor::onArrived>(*this);
}

void StoreDoor::onArrived() {
    _button->setActive(_playerData->hasPurse());
    _store->load();
    _purchasing->tellOfFormer();
}

// A sale may begin or end while the player is here.
void StoreDoor::onUpdate() {
    const StoreOffer offer = _store->bestOffer();
    // The new offer is stored and compared in one step, so the tag is rebuilt only when the offer
    // changes.
    if (std::exchange(_offer, offer) == offer) return;
    if (_tag) _tag->destroy();
    if (offer == StoreOffer::None) return;
    const bool isSale = offer == StoreOffer::Sale;
    _tag =
        Skin::addImage(*_button, "world/tag", {20, -26}, {96, 36}, {{"main", isSale ? "#e0182d" : "#8a20e0"}}).object();
    Skin::addText(*_tag, isSale ? "SALE" : "WHEEL", {0, 1}, {70, 28}, Skin::plain(18));
    _tag->place.scale = {0.65F, 0.65F, 1};
}

Routine ShowStoreCommand::exec_co() {
    // A second request leaves here, before the guard exists, and so can't clear the flag of the
    // first.
    if (std::exchange(_store->IsOpen, true)) co_return;
    // Resets the flag on whichever way the routine ends, also when the shelves never load.
    const Guard open([store = Ref<StoreModel>(*_store)] {
        if (store) store->IsOpen = false;
    });
    // After one successful load the store opens at once with what it has.
    if (!_store->isValid() && !co_await isReady()) co_return;
    using enum WidgetDisplayOptions;
    const auto dialog = _uiManager->present(WidgetName::DialogStore, Stack | Animated, *_data);
    co_await dialog;
    _store->Opened(*_data);
    _triggeredSignal->dispatch({TriggerType::cashier_open});
    co_await waitForWidgetDismissed(dialog->result());
    if (_data->CloseDelegate) _data->CloseDelegate();
    _triggeredSignal->dispatch({TriggerType::cashier_close});
}

Task<bool> ShowStoreCommand::isReady() {
    constexpr double patience = 5;  // seconds
    for (;;) {
        Guard screen = _guards->lockScreen();
        const auto load = _store->load();
        if (co_await within(patience, load) && !load->isError()) co_return true;
        // The lock must go before the question, which the player has to answer.
        screen.release();
        const auto answer = ask(*_uiManager, {.Message = "Store is unavailable. Retry?",
                                              .Type = AlertDialogType::PositiveNegative,
                                              .PositiveButtonText = "RETRY",
                                              .Symbol = "lantern"});
        co_await answer;
        // A question that fails counts as a no, or the loop would go on unasked.
        if (answer->isError() || answer->result() == AlertActionType::Negative) co_return false;
    }
}

}  // namespace pyxa
