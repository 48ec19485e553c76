#pragma once
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "platform/network/InetVerifier.h"
#include "platform/network/NetworkOperation.h"

namespace pyxa {

// The way to all servers: sends requests, repeats those that fail, and tells everyone when the network is lost and
// found again.
//
//   auto reply = _network->sendRequest({.URL = url, .RetriesCount = 5});
//   co_await reply;
//   if (!reply->isError()) read(reply->response().Text);
class HttpNetworkService : public Service {
public:
    static constexpr float TimeToCheckConnection = 1;  // seconds to wait before asking again whether it is connected

    // The host that proves whether the network can be reached: the one the game plays against. On this computer, where
    // anybody may have taken its port, the game speaks only with who knows the key.
    explicit HttpNetworkService(std::string checkHost, std::string key = "")
        : _checkHost(std::move(checkHost)), _key(std::move(key)) {}

    // Waits until the network can be reached, and then makes one attempt and as many more as there are retries.
    std::shared_ptr<NetworkOperation> sendRequest(HttpRequest request,
                                                  NetworkOperationType type = NetworkOperationType::WebRequest);
    void breakRequest(NetworkOperation& request);  // it ends without an error and without a response

    // For whoever sends something there by another way.
    std::string keyOf(const std::string& url) const { return isThisComputer(url) ? _key : ""; }

    bool connected() const { return _lastStatus == InetVerifierStatus::NetVerified; }
    void forceVerifyConnection();  // looks again, and signals what it finds even if nothing has changed
    void forceConnectionLostSignal();

    void onUpdate() override;

protected:
    void construct() override;

private:
    Routine perform(std::shared_ptr<NetworkOperation> operation);
    void fail(const std::shared_ptr<NetworkOperation>& operation, const HttpResponse& response);
    void updateConnectionStatus(InetVerifierStatus status);
    void setStatus(InetVerifierStatus status);

    Inject<NetworkErrorSignal> _networkErrorSignal{this};
    Inject<ConnectionLostSignal> _connectionLostSignal{this};
    Inject<ConnectionRestoredSignal> _connectionRestoredSignal{this};

    const std::string _checkHost, _key;
    InetVerifier* _verifier = nullptr;
    InetVerifierStatus _lastStatus = InetVerifierStatus::Offline;
    bool _isForcedVerifying = false;
    double _nextLook = 0;
};

}  // namespace pyxa
