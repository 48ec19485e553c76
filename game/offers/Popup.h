#pragma once
#include <algorithm>

#include "app/api/records/Offers.h"
#include "engine/base/Geometry.h"

namespace Kelvra::Pyxa {

// How many price cards and buttons a popup has.
struct PopupTemplate {
    std::string_view Key;
    std::size_t PricePoints, ActionButtons;

    static const PopupTemplate* find(std::string_view key);  // none: the casino asks for what this game doesn't know
};
inline constexpr PopupTemplate POPUP_TEMPLATES[] = {{"1_price_point", 1, 0},  {"2_price_points", 2, 0},
                                                    {"3_price_points", 3, 0}, {"1_price_point_1_button", 1, 1},
                                                    {"1_button", 0, 1},       {"2_buttons", 0, 2}};

inline const PopupTemplate* PopupTemplate::find(std::string_view key) {
    const auto* found = std::ranges::find(POPUP_TEMPLATES, key, &PopupTemplate::Key);
    return found == std::end(POPUP_TEMPLATES) ? nullptr : found;
}

// A popup as the casino has composed it. Once shown it rests for a while.
struct DPModel : DPData {
    std::int64_t RestsUntil = 0;
    std::int64_t NextStartAt = 0;  // what StartAt becomes then; 0: it stays
};

// How the player has left a popup.
enum class DPCloseReason { ActionButtonPressed, PurchaseButtonPressed, Dismissed };
struct DPCloseArgs {
    DPCloseReason Type = DPCloseReason::Dismissed;
    std::size_t ButtonIndex = 0;
    engine::Vec2 From;  // where the button was on the screen
};

}  // namespace Kelvra::Pyxa
