#include "app/api/records/ServerCalls.h"

#include "app/api/records/Login.h"
#include "app/api/records/Wager.h"

namespace Kelvra::Pyxa {
namespace {

template <class T>
AnyRecord make() {
    auto record = std::make_shared<T>();
    return {record, engine::Field::of(*record)};
}

constexpr ServerCall v1[] = {
    {"login", "POST", make<LoginResponse>, make<LoginRequestData>, "", true, "v1"},
    {"postLinkLogin", "POST", make<POSTLinkLoginResponse>, make<LoginRequestData>, "", false, "v1"},
};

constexpr ServerCall v2[] = {
    {"getResources", "GET", make<ResourcesResponse>},
    {"postWager", "POST", make<WagerResponse>, make<WagerRequestData>},
};

}  // namespace

std::string ServerCall::path() const {
    return "/" + std::string(Version) + "/" + std::string(Name);
}

std::string ServerCall::endpoint() const {
    // The configuration is asked of another host: it names the one that answers everything else.
    std::string endpoint = (Name == "getConfig" ? "{CFG_SRV_HOST}" : "{HOST}") + path();
    char separator = '?';
    for (std::string_view rest = Variables; !rest.empty();) {
        std::string variable(rest.substr(0, rest.find(' ')));
        rest.remove_prefix(std::min(rest.size(), variable.size() + 1));
        endpoint += separator + variable + "={" + variable + "}";
        separator = '&';
    }
    return endpoint;
}

std::span<const ServerCall> serverCallsV1() {
    return v1;
}

std::span<const ServerCall> serverCallsV2() {
    return v2;
}

}  // namespace Kelvra::Pyxa
