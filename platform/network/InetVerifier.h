#pragma once
#include "engine/scene/Component.h"
#include "platform/network/HttpExchange.h"

namespace pyxa {

PYXA_ENUM(InetVerifierStatus, std::int32_t, Offline, PendingVerification, Error, Mismatch, NetVerified);
PYXA_ENUM(InetCaptivePortalDetectionMethod, std::int32_t, DefaultByPlatform, Google204, GoogleBlank, MicrosoftNcsi,
          Apple, Ubuntu, Apple2, Kelvra);

// Finds out whether the game's server can really be reached. Networks of hotels answer every request, but with their
// own page; so a known page is fetched and compared.
class InetVerifier : public Component {
public:
    const InetCaptivePortalDetectionMethod CaptivePortalDetectionMethod;

    explicit InetVerifier(std::string checkHost,  // "https://pyxa-slots.example"
                          std::string key = "", InetCaptivePortalDetectionMethod method = {});

    InetVerifierStatus status() const { return _status; }
    void setStatus(InetVerifierStatus status);  // for others who know better: an answer of any server proves it, too

    void onStart() override;

private:
    Routine netActivity_co();
    std::string reachability() const;

    std::string _url;
    const std::string _key;  // that its host knows, if it has one
    InetVerifierStatus _status = InetVerifierStatus::Offline;
};

bool checkCaptivePortalDetectionResult(InetCaptivePortalDetectionMethod method, const HttpResponse& response);

}  // namespace pyxa
