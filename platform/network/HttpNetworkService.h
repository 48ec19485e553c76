#pragma once
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "platform/network/IHttpNetworkService.h"
#include "platform/network/InetVerifier.h"

namespace pyxa {

// Sends requests, repeats those that fail, and tells everyone when the network is lost and found again.
class HttpNetworkService : public Service, public IHttpNetworkService {
public:
    // The host that proves whether the network can be reached: the one the game plays against. On this computer, where
    // anybody may have taken its port, the game speaks only with who knows the key.
    explicit HttpNetworkService(std::string checkHost, std::string key = "")
        : _checkHost(std::move(checkHost)), _key(std::move(key)) {}

    std::shared_ptr<NetworkOperation> sendRequest(HttpRequest request, NetworkOperationType type) override;
    void breakRequest(NetworkOperation& request) override;
    std::string keyOf(const std::string& url) const override { return isThisComputer(url) ? _key : ""; }
    bool connected() const override { return _lastStatus == InetVerifierStatus::NetVerified; }
    void forceVerifyConnection() override;
    void forceConnectionLostSignal() override;

    void onUpdate() override;

protected:
    void construct() override;

private:
    Routine perform(std::shared_ptr<NetworkOperation> operation);
    void fail(const std::shared_ptr<NetworkOperation>& operation, const HttpResponse& response);
    void updateConnectionStatus(InetVerifierStatus status);
    void setStatus(InetVerifierStatus status);

    Inject<NetworkErrorSignal> _networkErrorSignal{this};
    Inject<HttpErrorSignal> _httpErrorSignal{this};
    Inject<ConnectionLostSignal> _connectionLostSignal{this};
    Inject<ConnectionRestoredSignal> _connectionRestoredSignal{this};

    const std::string _checkHost, _key;
    InetVerifier* _verifier = nullptr;
    InetVerifierStatus _lastStatus = InetVerifierStatus::Offline;
    bool _isForcedVerifying = false;
    double _nextLook = 0;
};

}  // namespace pyxa
