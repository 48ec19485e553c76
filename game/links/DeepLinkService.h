#pragma once
#include <set>

#include "app/api/records/Resources.h"
#include "core/runtime/Service.h"
#include "game/links/DeepLinkContainer.h"

namespace Kelvra::Pyxa {

struct ShowAlertSignal;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class IServerAPIv1;
class LoadingMonitor;
class Rewards;

// Follows the links that open the game. They lead to a machine or a world, and may bring a gift, which the server gives
// once.
class DeepLinkService : public Service {
public:
    static constexpr std::string_view SCHEME = "pyxaslots";

    void ProceedDeepLink(std::string_view url);
    const DeepLinkContainer& AppLinkContainer() const { return _link; }  // the last one

private:
    Routine claim(DeepLinkContainer link);
    Routine give(DeepLinkContainer link, std::vector<Resource> gift);

    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IServerAPIv1> _api{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<Rewards> _rewards{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    DeepLinkContainer _link;
    std::set<std::string> _answered;  // tokens that the server has decided about
};

}  // namespace Kelvra::Pyxa
