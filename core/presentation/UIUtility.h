#pragma once

// The names by which the game finds the layers of its screen.
namespace pyxa::UIUtility {

constexpr const char* SYSTEM_DIALOGS_LAYER = "UI/SystemDialogs";
constexpr const char* HUD_LAYER = "UI/HUD";
constexpr const char* GAME_DIALOGUES_LAYER = "UI/GameDialogs";
constexpr const char* PAYTABLES_LAYER = "UI/Paytables";

}  // namespace pyxa::UIUtility
