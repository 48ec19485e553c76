/*
 * Turns an exception on the game's thread into a dialog. A console listener notes the text, the
 * next tick takes it up, and tell() reports and shows it. From then until the player answers,
 * further exceptions are not noted, so one dialog stands at a time.
 */
#include "game/ui/ErrorHandleService.h"

#include "core/signals/FrameworkSignals.h"
#include "engine/base/Console.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

constexpr const char* sorry =
    "Sorry, Pyxa is currently unavailable! Come back soon to play the best classic slot games!";

constexpr std::size_t mostSeen = 180;  // characters; the testers' console has the rest

}  // namespace

void ErrorHandleService::construct() {
    // Lines are compared with this thread, so construct has to run on the game's own.
    _thread = std::this_thread::get_id();
    _listener = console::listen([this](const console::Line& line) {
        const bool isNew = !_isTold && !_error;  // telling it may fail, too
        if (line.level == console::Level::Exception && std::this_thread::get_id() == _thread && isNew)
            _error = line.text;
    });
}

void ErrorHandleService::onDestroy() {
    // The listener holds this service's pointer and must not outlive it.
    console::stopListening(_listener);
}

void ErrorHandleService::tickMS(std::int64_t) {
    // Without an error the exchange isn't reached and the flag stays as it is. With one, the flag
    // is set before tell() runs, so that an exception raised by the telling starts no second
    // round.
    if (!_error || std::exchange(_isTold, true)) return;
    tell(*_error);
    _error.reset();
}

void ErrorHandleService::tell(const std::string& message) {
    using enum WidgetDisplayOptions;
    // The signal gets the whole text, even where the dialog shows a part or a general apology.
    if (_unhandledExceptionSignal) _unhandledExceptionSignal->dispatch({.Message = message});
    const auto answer = [this](AlertActionType action) {
        // From here on a new exception may be noted, also when a tester has chosen to go on.
        _isTold = false;
        if (action == AlertActionType::Positive && _rebootSignal) _rebootSignal->dispatch();
    };
    // Additive, so it doesn't queue behind an open dialog.
    _uiManager->present(
        WidgetName::DialogAlert, Additive | Animated,
        ShowAlertArgs{.Message = IsForTesters ? message.substr(0, mostSeen) : sorry,
                      .Type = IsForTesters ? AlertDialogType::PositiveNegative : AlertDialogType::Positive,
                      .Callback = answer,
                      .PositiveButtonText = "RELOAD",
                      .NegativeButtonText = "CLOSE",
                      .Title = "ONE MOMENT",
                      .Symbol = "lantern",
                      .IgnoreOutsideClick = true,
                      .IsGrave = true});
}

}  // namespace pyxa
