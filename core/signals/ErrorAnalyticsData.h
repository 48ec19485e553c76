#pragma once
#include <string>

#include "engine/base/Enum.h"

namespace pyxa {

PYXA_ENUM(EventErrorType, std::int32_t, PurchaseError, AppLoadingError, BundleDownloadError, AssetsManifestError,
          ServerError, GameError, UnhandledError, ErrorLimit, DynamicPopup, MiniChallenge, BingoGame);

// A fault of the game as its makers get to read it.
struct ErrorAnalyticsData {
    EventErrorType ErrorType = EventErrorType::GameError;
    std::int64_t ErrorCode = 0;  // mostly one of CmdErrorCodes
    std::string ErrorTitle;
    std::string ErrorMessage;
    std::string ErrorMetaData;
    std::string ErrorStackTrace;
};

}  // namespace pyxa
