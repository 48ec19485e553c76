#pragma once
#include "platform/network/NetworkOperation.h"

namespace Kelvra::Zimbre {

// The way to all servers.
//
//   auto reply = _network->SendRequest({.URL = url, .RetriesCount = 5});
//   co_await reply;
//   if (!reply->IsError()) read(reply->Response().Text);
class IHttpNetworkService {
public:
    static constexpr float TimeToCheckConnection = 1;  // seconds to wait before asking again whether it is Connected

    virtual ~IHttpNetworkService() = default;

    // Waits until the network can be reached, and then makes one attempt and as many more as there are retries.
    virtual std::shared_ptr<NetworkOperation> SendRequest(
        HttpRequest request, NetworkOperationType type = NetworkOperationType::WebRequest) = 0;
    virtual void BreakRequest(NetworkOperation& request) = 0;  // it ends without an error and without a response

    virtual bool Connected() const = 0;
    virtual void ForceVerifyConnection() = 0;  // signals what is found next, even if nothing has changed
    virtual void ForceConnectionLostSignal() = 0;
};

}  // namespace Kelvra::Zimbre
