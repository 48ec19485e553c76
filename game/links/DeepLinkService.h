#pragma once
#include <set>

#include "app/api/records/Resources.h"
#include "core/runtime/Service.h"
#include "engine/scene/Task.h"
#include "game/links/DeepLinkContainer.h"

namespace pyxa {

struct ShowAlertSignal;

// Follows the links that open the game, or reach it while it runs. They lead to a machine or a world, and may bring a
// gift, which the server gives once.
class DeepLinkService : public Service {
public:
    static constexpr std::string_view SCHEME = "pyxaslots";

    void proceedDeepLink(std::string_view url);
    const DeepLinkContainer& appLinkContainer() const { return _link; }  // the last one

    // Where it leads, once there is a way. Whoever takes it brings the player there: the start, or else this service.
    std::optional<LoginDestinationModel::Destination> takeDestination();

    void tickMS(std::int64_t ms) override;
    void pause() override { _isAway = true; }
    void resume() override { _isAway = false; }

private:
    Routine follow(DeepLinkContainer link);
    static Task<DeepLinkContainer> resolve(std::string shortUrl);
    Routine lead(LoginDestinationModel::Destination place);
    Routine refuse(LinkDestination place);
    Routine claim(DeepLinkContainer link);
    Routine give(DeepLinkContainer link, std::vector<Resource> gift);

    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class IServerAPI> _api{this};
    Inject<class LinkDoor> _door{this};
    Inject<class Navigation> _navigation{this};
    Inject<class Rewards> _rewards{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    DeepLinkContainer _link;
    std::optional<LinkDestination> _destination;
    std::set<std::string> _answered;  // tokens that the server has decided about
    bool _isAway = false;             // the player
};

}  // namespace pyxa
