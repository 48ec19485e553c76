#pragma once
#include "core/signals/ErrorAnalyticsData.h"
#include "core/signals/Signal.h"

namespace pyxa {

struct ConnectionLostSignal : Signal<> {};
struct ConnectionRestoredSignal : Signal<> {};

// A request has failed for good: the server was not reached, or it answered with an HTTP error.
struct NetworkErrorInfo {
    std::string Error;
    std::int64_t ErrorCode = 0;  // the HTTP status; 0: no answer came
    std::string URL;
};
struct NetworkErrorSignal : Signal<NetworkErrorInfo> {};

// A bundle of assets could not be downloaded or loaded.
struct BundleErrorSignalInfo {
    ErrorAnalyticsData Data;
};
struct BundleErrorSignal : Signal<BundleErrorSignalInfo> {};

// Something was thrown that nobody caught.
struct UnhandledExceptionSignalArguments {
    std::string Message;
    std::string StackTrace;
};
struct UnhandledExceptionSignal : Signal<UnhandledExceptionSignalArguments> {};

// The assets of a widget could not be loaded.
struct BaseGameUIWidgetErrorArgs {
    std::string WidgetName;
    std::string Error;
};
struct BaseGameUIWidgetErrorSignal : Signal<BaseGameUIWidgetErrorArgs> {};

// Begin the whole run anew: another player, an expired session, a step of the boot sequence that keeps failing.
struct RebootSignal : Signal<> {};

}  // namespace pyxa
