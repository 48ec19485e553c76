#include "game/links/DeepLinkService.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPIv1.h"
#include "app/api/records/Inbox.h"
#include "app/session/LoadingMonitor.h"
#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Stage.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"

namespace Kelvra::Pyxa {

void DeepLinkService::ProceedDeepLink(std::string_view url) {
    if (url.find(SCHEME) == std::string_view::npos) {
        LogMan::getClassLogger<DeepLinkService>().w("A link is none of ours and isn't followed");
        return;
    }
    _link = DeepLinkContainer::of(url);
    if (!_link.RewardToken.empty()) start(claim(_link));
}

// A server that can't be reached has decided nothing: the same link may be followed again.
Routine DeepLinkService::claim(DeepLinkContainer link) {
    co_await until([this] { return _loadingMonitor->getCurrentLoadingStep() == GameCodes::Complete; });
    const auto turn = _guards->waitForTurn("Link");
    co_await turn;
    std::int32_t code = ResponseCodes::ErrorRewardClaimed;
    if (!_answered.contains(link.RewardToken)) {
        const auto isExpected = _rewards->expect();
        const auto reply = _api->PostLinksRewardClaimResult(link.RewardToken);
        co_await reply;
        if (reply->IsError()) co_return;
        code = reply->Result().Code;
        const bool isDecided = reply->Result().Success || code == ResponseCodes::ErrorRewardClaimed ||
                               code == ResponseCodes::ErrorRewardExpired;
        if (isDecided) _answered.insert(link.RewardToken);
        if (reply->Result().Success && reply->Result().Data)
            co_await give(link, reply->Result().Data->RewardResources);
    }
    if (code == ResponseCodes::ErrorRewardClaimed)
        co_await ask(*_uiManager, {.Message = "This bonus has already been claimed", .IgnoreOutsideClick = true});
}

Routine DeepLinkService::give(DeepLinkContainer link, std::vector<Resource> gift) {
    const std::int64_t credits = Sum(gift, ResourcesKeys::CREDITS);
    co_await ask(*_uiManager,
                 {.Message = "Congratulations! You got a bonus of " + StringUtil::GetPriceFormat(credits) + " Credits",
                  .PositiveButtonText = "COLLECT",
                  .Symbol = "coin",
                  .IgnoreOutsideClick = true});
    _rewards->give(gift, Stage::current().size * 0.5F);
    if (_analytics) {
        _analytics->postBonusCollect(
            {.bonusSource = link.Source, .bonusLink = link.Link, .type = BonusCollectType::NOTIFICATIONS}, {credits, 0});
    }
}

}  // namespace Kelvra::Pyxa
