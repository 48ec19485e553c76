#pragma once
#include "core/signals/ErrorAnalyticsData.h"
#include "core/signals/Signal.h"

namespace pyxa {

class NetworkOperation;

struct ConnectionLostSignal : Signal<> {};
struct ConnectionRestoredSignal : Signal<> {};

// A request has failed for good: the server was not reached, or it answered with an HTTP error.
struct BaseNetworkErrorInfo {
    std::shared_ptr<NetworkOperation> OriginalOperation;
    std::string Error;
    std::int64_t ErrorCode = 0;  // the HTTP status, where there is one
    std::string URL;
};
struct NetworkErrorInfo : BaseNetworkErrorInfo {};
struct HttpErrorInfo : BaseNetworkErrorInfo {
    bool IsHttpError = false;
};
struct NetworkErrorSignal : Signal<NetworkErrorInfo> {};
struct HttpErrorSignal : Signal<HttpErrorInfo> {};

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
