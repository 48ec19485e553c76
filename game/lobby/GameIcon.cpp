/*
 * Offers a timed promotion as a preview world on the map and as a sign with a countdown. The first
 * map starts load, which asks the server, waits for the beginning, fills _world and calls build.
 * When the timer ends, onFinished removes the sign, and close waits until the player is elsewhere
 * before it clears _world and starts load again. Both the lock on the world and the answer to a
 * click follow from mayEnter.
 */
#include "game/lobby/GameIcon.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "app/session/TimersManager.h"
#include "app/session/VipTierConfig.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/ui/Skin.h"
#include "core/utility/TimeUtil.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/MachineFace.h"
#include "game/navigation/Navigation.h"
#include "game/store/CasinoPictures.h"
#include "game/topbar/SignRow.h"
#include "game/worlds/Machines.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {

void GameIcon::construct() {
    _mapInitializedSignal->addListener<&GameIcon::onMapInitialized>(*this);
    _navigationMoveFinishedSignal->addListener<&GameIcon::onMoved>(*this);
}

// A new map doesn't know the promotion's world yet.
void GameIcon::onMapInitialized() {
    // Only the first map starts the request. Later ones get back the world that is already known.
    if (std::exchange(_isAsked, true)) {
        addPreviewWorld();
    } else {
        start(load());
    }
}

Reply<GameIconResponseData> GameIcon::ask() {
    const auto reply = _api->ask(calls::getGameIconConfig);
    co_await reply;
    if (reply->isError()) {
        LogMan::getClassLogger<GameIcon>().w("Load game icon config error - {0}", {reply->error()});
        if (_analytics) {
            _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                        .ErrorCode = CmdErrorCodes::GET_GAME_ICON_ERROR,
                                        .ErrorTitle = "Game icon error",
                                        .ErrorMessage = reply->error()});
        }
        co_return Failure{reply->error()};
    }
    co_return reply->result();
}

// A promotion that isn't on, or shows a machine that isn't built, is none.
Routine GameIcon::load() {
    Reply<GameIconResponseData> reply;
    // The lambda stores the latest reply in this routine, which keeps it alive: promotion refers
    // into it, even across the wait for the start.
    co_await untilAnswered([&] { return reply = ask(); });
    const auto& promotion = reply->result().Data;
    // Without a usable promotion the routine ends here, and later maps don't start it again.
    if (!promotion || promotion->Games.empty() || promotion->CurrentTime >= promotion->EndAt) co_return;
    if (!std::ranges::all_of(promotion->Games, [](const SlotData& slot) { return isBuilt(slot.ID); })) co_return;
    if (promotion->CurrentTime < promotion->StartAt) {
        // With a CurrentTime of 1000 and a StartAt of 1600, the timer runs for 600 seconds.
        const auto start = _timersManager->createNewTimer(promotion->StartAt - promotion->CurrentTime,
                                                          promotion->StartAt, TimeCheatType::None);
        co_await until([start] { return start->isExpired(); });
    }
    _world.ID = "game_icon_" + promotion->Type + "_" + promotion->WorldID;
    _world.Background = promotion->WorldBackground;
    _world.IsPreviewWorld = true;
    _world.Games = promotion->Games;
    _isForVips = promotion->Type == "vip_preview";
    for (SlotData& slot : _world.Games) slot.Name = titleOf(slot.ID);
    addPreviewWorld();
    build(*promotion);
}

void GameIcon::addPreviewWorld() {
    // An empty ID means that there is no promotion, so the callers needn't check. Otherwise the
    // preview takes its lowest bet from the first world, which means that the map must have one by
    // now.
    if (_world.ID.empty()) return;
    _world.Locked = !mayEnter();
    _world.MinBet = _worldMap->worlds().front().MinBet;
    _worldMap->setPreviewWorld(_world);
}

// Popups and links lead there, too, as soon as the player has reached the tier.
void GameIcon::onUpdate() {
    // Locked should be the opposite of mayEnter, so equal values mean that the lock is out of
    // date. When a player reaches the tier, Locked is still true and mayEnter turns true, and the
    // world is set again, now open.
    if (_world.Locked == mayEnter()) addPreviewWorld();
}

void GameIcon::build(const GameIconResponseData& promotion) {
    SceneObject& icon = world().addRoot("GameIcon");
    SignRow::in(world()).add(icon, Sign::Promotion);
    icon.place.size = {80, 96};
    icon.add<Canvas>(200);
    icon.add<Button>().clicked.add<&GameIcon::onClicked>(*this);
    SceneObject& window = Skin::addObject(icon, "Window", {0, 12}, {66, 56});
    addMachineFace(*_painter, window, promotion.Games.front().ID);
    if (promotion.Games.size() > 1) _pictures->hang(window, promotion.GameIconBackground);
    Skin::addImage(icon, "reel_border", {0, 12}, {72, 62}, {{"main", "#c01c7c"}});
    SceneObject& pill = Skin::addImage(icon, "world/pill", {0, -32}, {78, 27}, {{"main", "#c01c7c"}}).object();
    _time = Skin::addText(pill, "", {0, 1}, {66, 20}, Skin::plain(14));
    const bool isNew = promotion.Type == "new_slot";
    SceneObject& tag =
        Skin::addImage(icon, "world/tag", {0, 36}, {62, 25}, {{"main", isNew ? "#e0182d" : "#e0501c"}}).object();
    Skin::addText(tag, isNew ? "NEW" : _isForVips ? "VIP" : "TRY IT", {0, 1}, {50, 20}, Skin::plain(12));
    tag.add<ClipPlayer>("call: glow 3 loop").startingClip = "call";
    _icon = icon;
    // After a wait for the start, CurrentTime is out of date, so the later of the two counts. With
    // 1000, a start at 1600 and an end at 5200, 3600 seconds are left. Had the promotion begun
    // before the reply, CurrentTime would be the later one.
    const std::int64_t now = std::max(promotion.CurrentTime, promotion.StartAt);
    _timer = _timersManager->createNewTimer(promotion.EndAt - now, promotion.EndAt, TimeCheatType::None);
    _timer->OnTimerElapsed.add<&GameIcon::onElapsed>(*this);
    _timer->OnTimerFinished.add<&GameIcon::onFinished>(*this);
    // Both handlers are called once by hand: the text would otherwise stay empty until the timer
    // reports, and the sign would show even if the player is in a machine just now.
    onElapsed(_timer->remainingSeconds());
    onMoved(_navigation->place());
}

bool GameIcon::mayEnter() const {
    if (!_isForVips) return true;
    // Until the tiers are known, a promotion for VIPs stays locked for everybody.
    return _vipTiers->isInitialized() &&
           _vipTiers->vipTierFromPoints(_resources->getVIPPoints()) >= VipTier::BlackDiamond;
}

void GameIcon::onClicked(Button&) {
    if (!mayEnter())
        return _showAlertSignal->dispatch({.Message = "Players from the Black Diamond tier up may play here."});
    // With a single machine there is nothing to choose, so the click leads straight into it
    // instead of the world.
    if (_world.Games.size() == 1) {
        _navigation->visit(_world.ID, _world.Games.front().ID);
    } else {
        _navigation->goTo(NavigationState::World, _world.ID);
    }
}

void GameIcon::onElapsed(std::int32_t seconds) {
    _time->setText(TimeUtil::toTimerFormat(std::chrono::seconds(seconds)));
}

void GameIcon::onFinished() {
    _icon->destroy();
    // Until close has done its work, _world stays filled, so a map that is made anew meanwhile
    // still gets the world that the player may be in.
    start(close());
}

// Whoever is inside may stay until they leave. Another promotion follows.
Routine GameIcon::close() {
    // Both the current world and the navigation's destination have to be elsewhere before the
    // world is taken away.
    co_await until([this] {
        const WorldData* world = _worldMap->currentWorld();
        return (!world || world->ID != _world.ID) && _navigation->place().DestinationId != _world.ID;
    });
    // Emptied before the next request, so that addPreviewWorld doesn't bring the ended promotion
    // back while load waits for an answer or a start.
    _world = {};
    _worldMap->setPreviewWorld({});
    start(load());
}

void GameIcon::onMoved(const WorldNavigationMoveArgs& place) {
    // The sign is hidden in machines and in the promotion's own world, where it would lead to the
    // place the player is in. Between two promotions there is no sign to switch.
    if (_icon) _icon->setActive(place.Destination != NavigationState::Slot && place.DestinationId != _world.ID);
}

}  // namespace pyxa
