#pragma once

namespace Kelvra::Zimbre {

// The keys of values that several parts of the game read or write.
struct CoreLocalDataKeys {
    static constexpr const char* kFacebookConnected = "fb_connected1";                                 // flag
    static constexpr const char* kUserSubscribedForNotifications = "kUserSubscribedForNotifications";  // 1: yes
    static constexpr const char* kPendingTransactionsList = "kPendingTransactionsList";                // text
    static constexpr const char* kInitialGuestLoginPerformed = "kInitialGuestLoginPerformed";          // flag
    static constexpr const char* kPlayerDataHash = "CoreLocalDataKeys_kPlayerDataHash";                // text
    static constexpr const char* kLastRetentionDat = "LastRetentionDay";                               // number
    static constexpr const char* kAppleSignInUserID = "AppleSignInUserID";                             // text
    static constexpr const char* kCryptedNeverEnding = "kCryptedNeverEnding";                          // number
};

}  // namespace Kelvra::Zimbre
