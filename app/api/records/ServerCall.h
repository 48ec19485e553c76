#pragma once
#include "app/api/records/Response.h"

namespace pyxa {

// How the game asks for one thing that the server does.
struct AnyCall {
    std::string_view Name;
    std::string_view Method = "GET";                 // or "POST" or "DELETE"
    std::array<std::string_view, 2> Variables = {};  // that the address may carry: "dp_id" and "dp_action"
    int Retries = 3;                                 // where no answer comes
    bool BeforeLogin = false;                        // goes out while there is no session token yet

    std::string path() const { return "/api/" + std::string(Name); }
};

// The same with its records. Each stands beside them, and both sides begin with it: the game sends it through
// IServerAPI, and a rule of the server answers it.
template <std::derived_from<BaseResponseData> Reply, class Body = void>
struct ServerCall : AnyCall {};

// The header in which every call after the login carries its session token.
inline constexpr const char* SESSION_TOKEN_HEADER = "Pyxa-Session-Token";

}  // namespace pyxa
