#pragma once
#include "app/api/records/Offers.h"
#include "engine/base/Geometry.h"

namespace pyxa {

// A popup as the casino has composed it. Once shown it rests for a while.
struct DynamicPopupModel : DynamicPopupData {
    std::int64_t RestsUntil = 0;
    std::int64_t NextStartAt = 0;  // what StartAt becomes then; 0: it stays

    bool isGift() const {
        return std::ranges::any_of(ActionButtons,
                                   [](const auto& button) { return button.Action.starts_with("collect_"); });
    }
};

// How the player has left a popup.
enum class DynamicPopupCloseReason { ActionButtonPressed, PurchaseButtonPressed, Dismissed };
struct DynamicPopupCloseArgs {
    DynamicPopupCloseReason Type = DynamicPopupCloseReason::Dismissed;
    std::size_t ButtonIndex = 0;
    engine::Vec2 From;  // where the button was on the screen
};

}  // namespace pyxa
