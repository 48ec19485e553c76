/*
 * Shows the site-wide jackpots by turns, with the bets or the opening world in the title and the
 * amount below. Each update picks one by the clock and looks up its meter and its record by the
 * same key. The amount is written each time, the title and layout only when the jackpot or the
 * player's access to it has changed.
 */
#include "game/lobby/JackpotSign.h"

#include "app/api/records/Progression.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldParts.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/topbar/TopBar.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/IProgressivesService.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr double turn = 6;  // seconds for each

// With which it may be won.
std::string betsText(const ProgressiveData& jackpot) {
    const std::string least = StringUtil::getPriceFormat(jackpot.MinBet);
    const std::string most = StringUtil::getPriceFormat(jackpot.MaxBet);
    // A MaxBet below 1 counts as no upper limit. Otherwise 100 and 500 give a range, 500 and 500 a
    // single bet, and 0 and 500 only the upper end.
    if (jackpot.MaxBet < 1) return jackpot.MinBet > 0 ? "BETS FROM " + least : "ANY BET";
    if (jackpot.MinBet == jackpot.MaxBet) return "BETS OF " + least;
    return jackpot.MinBet > 0 ? "BETS FROM " + least + " TO " + most : "BETS UP TO " + most;
}

}  // namespace

void JackpotSign::construct() {
    SceneObject& sign = _topBar->sign();
    _title = Skin::addText(sign, "", {0, 14}, {280, 20}, Skin::plain(13.5F, 0xffe9b0));
    _title->shrinksTo = 9;
    _value = Skin::addText(sign, "PYXA SLOTS", {0, 1}, {280, 44}, Skin::golden(28));
    _lock = Skin::addImage(sign, "icon", {-112, -9}, {24, 24}, {{"role", "lock"}, {"main", "#ffd860"}}).object();
    _lock->setActive(false);
}

void JackpotSign::onUpdate() {
    // opener() searches the worlds. Without them it would find none, and that title would stay
    // until the next change.
    if (_worldMap->worlds().empty()) return;
    const auto jackpots = _slotService->getSiteWideProgressives();
    if (jackpots.empty()) return;
    if (_subscriptions.empty()) {
        for (const ProgressiveInfo& each : jackpots)
            _subscriptions.push_back(_progressives->subscribe(each.Key, ProgSubscriptionPriority::High));
    }
    // Whole turns so far, wrapped round the list: with three jackpots, 14 seconds give 2, the
    // third, and 20 seconds give 3, so the first again.
    const int now = static_cast<int>(world().time().now / turn) % static_cast<int>(jackpots.size());
    const std::string& key = jackpots[static_cast<std::size_t>(now)].Key;
    const std::int64_t* value = _progressives->meters().find(key);
    const ProgressiveData* data = _progressives->progressives().find(key);
    // Until both are there, the sign keeps what it showed before.
    if (!value || !data) return;
    const std::pair shown(now, _benefits->SiteWideProgressives);  // a casino may have only one
    // The exchange stores the new pair and hands back the old one. The initial -1 matches no
    // jackpot, so the first one is written in any case.
    if (std::exchange(_shown, shown) != shown) show(StringUtil::getTitle(key), *data);
    _value->setText(StringUtil::getPriceFormat(*value));
}

void JackpotSign::show(const std::string& title, const ProgressiveData& jackpot) {
    const bool isOpen = _benefits->SiteWideProgressives;
    _title->setText(std::string(title) + " · " + (isOpen ? betsText(jackpot) : opener()));
    // From its middle, the narrower text reaches left to 14 - 106 = -92, clear of the padlock that
    // ends at -100.
    _value->object().place.position = {isOpen ? 0.0F : 14.0F, -6, 0};  // beside the padlock
    _value->object().place.size.x = isOpen ? 280 : 212;
    _lock->setActive(!isOpen);
}

// The first world that brings them.
std::string JackpotSign::opener() const {
    const auto bringsThem = [](const WorldData& world) {
        const auto benefits = BenefitItemModel::convert(world.VisualBenefits);
        return std::ranges::count(benefits, BenefitType::SiteWideProgressive, &BenefitItemModel::Type) > 0;
    };
    const auto world = std::ranges::find_if(_worldMap->worlds(), bringsThem);
    return world == _worldMap->worlds().end() ? "COMING SOON" : upperCase(WorldLook::of(world->ID).name);
}

}  // namespace pyxa
