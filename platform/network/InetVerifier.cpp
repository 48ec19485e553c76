/*
 * Fetches a known page from the check host and derives the connection status from the answer. The
 * loop in netActivity_co turns to PendingVerification when the device's networks change or a pause
 * after a failure is over; that status leads to one fetch, whose result is NetVerified, Mismatch
 * or Error. _status is shared with whoever calls setStatus, and the loop reads it again on each
 * pass, so setting PendingVerification from outside is the way to ask for a check.
 */
#include "platform/network/InetVerifier.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <string_view>

#include "core/logging/LogMan.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

using enum InetVerifierStatus;
using Method = InetCaptivePortalDetectionMethod;

constexpr float checkPeriod = 5, retryTime = 5;  // seconds

// A page that is known to be the same everywhere, and how an answer proves to be it.
struct Check {
    std::string_view path;
    bool (*passes)(const HttpResponse& response);
};

bool isSuccessPage(const HttpResponse& response) {
    // If the text is missing, find gives npos, which is far above 50, so the page fails.
    return response.Text.find("<BODY>Success</BODY>") < 50;
}

const Check& checkOf(Method method) {
    // Indexed by the value of the enum, so the rows must keep its order. The first row has no test
    // and is never picked, because DefaultByPlatform is replaced by Google204.
    static constexpr Check checks[] = {
        {"", nullptr},
        {"/generate_204", [](const HttpResponse& response) { return response.Status == 204; }},
        {"/blank.html", [](const HttpResponse& response) { return response.Text.empty(); }},
        {"/ncsi.txt", [](const HttpResponse& response) { return response.Text.starts_with("Microsoft NCSI"); }},
        {"/library/test/success.html", isSuccessPage},
        {"/connectivity-check",
         [](const HttpResponse& response) { return response.Text.find("Lorem ipsum dolor sit amet") == 109; }},
        {"", isSuccessPage},  // any address
        {"/health", [](const HttpResponse& response) { return response.Status == 200; }},
    };
    return checks[static_cast<int>(method == Method::DefaultByPlatform ? Method::Google204 : method)];
}

std::string randomPath() {
    Random random;
    std::string path = "/12345678/12345678";
    for (char& c : path) c = c == '/' ? c : static_cast<char>('a' + random.below(26));
    return path;
}

}  // namespace

InetVerifier::InetVerifier(std::string checkHost, std::string key, Method method)
    : CaptivePortalDetectionMethod(method), _key(std::move(key)) {
    _url = std::move(checkHost);
    // The path is appended as it is, so the host has to come without a final slash. A random path
    // is drawn once and serves all checks of this verifier.
    _url += method == Method::Apple2 ? randomPath() : checkOf(method).path;
}

void InetVerifier::setStatus(InetVerifierStatus status) {
    static ILog& log = LogMan::getClassLogger<InetVerifier>();
    _status = status;
    log.d("Internet connection status: {0}", {status});
}

void InetVerifier::onStart() {
    start(netActivity_co());
}

Routine InetVerifier::netActivity_co() {
    std::string networks = reachability();
    setStatus(networks.empty() ? Offline : PendingVerification);
    for (;;) {
        if (_status == Error || _status == Mismatch) {
            const double next = world().time().unscaledNow + retryTime;  // unless somebody asks for it earlier
            co_await until([=, this] { return _status == PendingVerification || world().time().unscaledNow > next; });
            setStatus(PendingVerification);
        }
        if (std::string now = reachability(); now != networks) {
            networks = std::move(now);
            setStatus(networks.empty() ? Offline : PendingVerification);
        }
        if (_status == PendingVerification) {
            HttpExchange check({.URL = _url, .Key = _key});
            co_await check;
            const bool isRight = checkCaptivePortalDetectionResult(CaptivePortalDetectionMethod, check.response());
            setStatus(!check.response().Error.empty() ? Error : isRight ? NetVerified : Mismatch);
            // Goes straight to the retry pause at the top, without waiting for checkPeriod as
            // well.
            if (!isRight) continue;
        }
        co_await realSeconds(checkPeriod);
        // Offline is put to the test by a real request after the pause. NetVerified stays until
        // the networks change or somebody calls setStatus.
        if (_status == Offline) setStatus(PendingVerification);
    }
}

// The networks that the device is in. Another one may lead elsewhere, so every change asks for a new check.
std::string InetVerifier::reachability() const {
    if (isThisComputer(_url)) return "this computer";
    std::string names;
    ifaddrs* all = nullptr;
    // Must not be empty, which would mean Offline. This way the fetch decides.
    if (getifaddrs(&all) != 0) return "unknown";
    for (const ifaddrs* each = all; each; each = each->ifa_next) {
        const bool isUp = (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
        const int family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
        // A network with both an IPv4 and an IPv6 address is named twice, so gaining or losing one
        // of the two counts as a change as well.
        if (isUp && (family == AF_INET || family == AF_INET6)) names += std::string(each->ifa_name) + " ";
    }
    freeifaddrs(all);
    return names;
}

bool checkCaptivePortalDetectionResult(Method method, const HttpResponse& response) {
    // The error is looked at first: a failed exchange may have an empty text, which GoogleBlank
    // would accept.
    return response.Error.empty() && checkOf(method).passes(response);
}

}  // namespace pyxa
