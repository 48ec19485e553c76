#pragma once
#include <memory>
#include <span>

#include "engine/base/Members.h"

namespace pyxa {

// A record of a type that only the table of calls knows.
struct AnyRecord {
    std::shared_ptr<void> holder;
    engine::Field field;  // all of it

    // The record itself, or none where it is of another type.
    template <class T>
    std::shared_ptr<T> as() const {
        return field.type() == typeid(T) ? std::static_pointer_cast<T>(holder) : nullptr;
    }
};

// One call that the server answers. Both sides build their dispatch from these lines: the game its
// requests, the server its routes.
struct ServerCall {
    std::string_view Name;
    std::string_view Method;          // "GET", "POST" or "DELETE"
    AnyRecord (*Reply)();             // makes an empty reply
    AnyRecord (*Body)() = nullptr;    // makes an empty body, where the call has one
    std::string_view Variables = {};  // what the game adds to the address: "dp_id dp_action"
    bool BeforeLogin = false;         // goes out while there is no session token yet

    std::string path() const;      // "/api/dynamic-popups"
    std::string endpoint() const;  // "{HOST}/api/dynamic-popups?dp_id={dp_id}&dp_action={dp_action}"
};

// The header in which every call after the login carries its session token.
inline constexpr const char* SESSION_TOKEN_HEADER = "Pyxa-Session-Token";

std::span<const ServerCall> serverCallsV1();
std::span<const ServerCall> serverCallsV2();

}  // namespace pyxa
