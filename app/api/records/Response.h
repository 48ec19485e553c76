#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Members.h"

namespace pyxa {

// What every reply of the server says about itself. A reply that needs no more is just this.
struct BaseResponseData {
    bool Success = false;
    std::int64_t ActionID = 0;
    std::string Error;
    std::string ClientAction;
    std::int32_t Code = 0;  // one of ResponseCodes, or 0

    void members(engine::Members& m) {
        m("Success", Success)("ActionID", ActionID)("Error", Error)("ClientAction", ClientAction)("Code", Code);
    }
};

// A reply that carries a record, unless the server has nothing to tell.
template <class T>
struct Response : BaseResponseData {
    std::optional<T> Data;

    void members(engine::Members& m) {
        BaseResponseData::members(m);
        m("Data", Data);
    }
};

// What a reply carries when that is a list and no more.
template <class T>
struct ListOf {
    std::vector<T> Items;

    void members(engine::Members& m) { m("Items", Items); }
};

// The reasons for a refusal that the game acts on.
struct ResponseCodes {
    static constexpr std::int32_t ErrorHourlyBonusTimeOut = 1103;  // ask again a second later
    static constexpr std::int32_t ErrorNotMergeable = 1105;        // two accounts can't become one
    static constexpr std::int32_t ErrorRewardExpired = 1106;
    static constexpr std::int32_t ErrorRewardClaimed = 1107;
    static constexpr std::int32_t ErrorCheat = 1111;  // a wrong checksum, or goals that aren't reached
    static constexpr std::int32_t ErrorAbuse = 1113;  // a bet that the balance doesn't allow
    static constexpr std::int32_t ErrorTransactionProcessed = 1116;
    static constexpr std::int32_t SessionReplaced = 1202;  // the player has come in elsewhere since
    static constexpr std::array<std::int32_t, 4> InvalidToken = {1200, 1201, SessionReplaced, 1203};
    static constexpr std::int32_t ErrorFraud = 1300;
    static constexpr std::int32_t ErrorPurchaseFraud = 1301;
    static constexpr std::int32_t ErrorResourceFraud = 1302;

    static constexpr bool isInvalidToken(std::int64_t code) { return std::ranges::count(InvalidToken, code) > 0; }
    static constexpr bool isFraudPurchaseError(std::int64_t code) {
        return code == ErrorFraud || code == ErrorPurchaseFraud || code == ErrorResourceFraud;
    }
};

}  // namespace pyxa
