#pragma once
#include "platform/network/NetworkOperation.h"

namespace pyxa {

// The way to all servers.
//
//   auto reply = _network->sendRequest({.URL = url, .RetriesCount = 5});
//   co_await reply;
//   if (!reply->isError()) read(reply->response().Text);
class IHttpNetworkService {
public:
    static constexpr float TimeToCheckConnection = 1;  // seconds to wait before asking again whether it is Connected

    virtual ~IHttpNetworkService() = default;

    // Waits until the network can be reached, and then makes one attempt and as many more as there are retries.
    virtual std::shared_ptr<NetworkOperation> sendRequest(
        HttpRequest request, NetworkOperationType type = NetworkOperationType::WebRequest) = 0;
    virtual void breakRequest(NetworkOperation& request) = 0;  // it ends without an error and without a response

    virtual std::string keyOf(const std::string& url) const = 0;  // for whoever sends something there by another way

    virtual bool connected() const = 0;
    virtual void forceVerifyConnection() = 0;  // looks again, and signals what it finds even if nothing has changed
    virtual void forceConnectionLostSignal() = 0;
};

}  // namespace pyxa
