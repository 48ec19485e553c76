#pragma once
#include <functional>

#include "core/signals/Signal.h"
#include "core/ui/WidgetDisplayOptions.h"
#include "engine/base/Geometry.h"

// What any part of the game may ask to be shown.
namespace pyxa {

enum class AlertDialogType { Positive, PositiveNegative, Negative };  // which buttons it has
enum class AlertActionType { Positive, Negative };

// A message that the player has to answer. A press beside it counts as its last button, unless that is to be ignored.
struct ShowAlertArgs {
    std::string Message;
    AlertDialogType Type = AlertDialogType::Positive;
    std::function<void(AlertActionType)> Callback;
    std::string PositiveButtonText = "OK";
    std::string NegativeButtonText = "CANCEL";
    std::string Title;
    std::string Symbol = "bell";  // beside the message: one of the pictures' roles
    WidgetDisplayOptions DisplayOptions = WidgetDisplayOptions::Queue | WidgetDisplayOptions::Animated;
    bool IgnoreOutsideClick = false;
    bool IsGrave = false;  // yes is the answer to think about
};
struct ShowAlertSignal : Signal<ShowAlertArgs> {};

// When something has failed that the player can't help.
inline constexpr const char* SORRY = "Sorry, we have encountered an error. Please try again later.";

// Stands before everything until the connection is back. The player may be allowed to try again at once.
struct ShowNoConnectionArgs {
    bool ManualRetryAllowed = false;
    std::function<void()> OnManualRetry;  // also when it has come back by itself
};
struct ShowNoConnectionSignal : Signal<ShowNoConnectionArgs> {};

// A jackpot that the inbox has brought. Its message is claimed once the player sees it celebrated.
struct ProgressiveWinSignalArg {
    std::string Key;
    std::int64_t Number = 0;  // coins
    std::function<void()> OnSeen;
};
struct ProgressiveWinSignal : Signal<ProgressiveWinSignalArg> {};

// The same for the prize of a tournament.
struct TournamentWinSignalArg {
    std::int32_t Place = 0;
    std::int64_t Credits = 0;
    std::function<void()> OnSeen;
};
struct TournamentWinSignal : Signal<TournamentWinSignalArg> {};

// Coins or bingo balls fly across the screen, mostly to the meter that counts them. The callback runs once, when they
// arrive, or at once where they can't fly.
struct TrailData {
    Vec2 StartScreenPosition;
    Vec2 EndScreenPosition;
    float Duration = 1;  // seconds
    std::function<void()> CompletionCallback;
};
struct ShowCoinsTrailSignal : Signal<TrailData> {};
struct ShowBingoBallsTrailSignal : Signal<TrailData> {};

}  // namespace pyxa
