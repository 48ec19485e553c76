/*
 * Collects what other services know of the player, their place and their device, and writes it
 * into events. construct has to run first, since it makes the device's digest and the list of
 * replacements that withoutSecrets works through. Nearly everything else is read from the models
 * at each call, so it needs no refreshing, and many values are empty optionals while they aren't
 * known. The add methods append groups of fields to an event that the caller owns and posts.
 */
#include "game/reports/PlayerFacts.h"

#include "app/api/records/AnalyticsData.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/SessionInfoModel.h"
#include "core/utility/Crypto.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/store/StoreModel.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/device/Global.h"
#include "platform/device/OpenUDID.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {

void PlayerFacts::construct() {
    const std::string device = OpenUDID::get(*_localData);
    // The prefix makes this differ from a plain digest of the same name. Changing it, or the
    // length kept, would make each device look like a new one in the reports.
    _device = sha256("reports " + device).substr(0, 32);
    _model = Global::deviceModel();
    _system = Global::oS_Version();
    // The name is replaced by the same digest that events carry, so a text can still be matched to
    // its device.
    _secrets = {{device, _device}};
    // HOME may be unset, and getenv then gives null. A single character such as "/" is left out,
    // because replacing it would turn each slash in a text into "~".
    if (const char* home = std::getenv("HOME"); home && std::string_view(home).size() > 1)
        _secrets.emplace_back(home, "~");
}

bool PlayerFacts::isPlayerKnown() const {
    // Level, xp and the payer field depend on this. Amounts that are owned go by whether the
    // resource is there.
    return _playerData->SessionCount > 0;
}

std::optional<std::int32_t> PlayerFacts::level() const {
    if (!isPlayerKnown()) return std::nullopt;
    return static_cast<std::int32_t>(_levelConfig->currentLevel());
}

std::optional<std::int64_t> PlayerFacts::xp() const {
    return isPlayerKnown() ? std::optional(_levelConfig->xp()) : std::nullopt;
}

std::optional<std::int64_t> PlayerFacts::owned(std::string_view resource) const {
    const std::int64_t* amount = _resources->resources().find(resource);
    // A missing resource gives an empty optional, while one that is there with an amount of 0
    // gives 0.
    return amount ? std::optional(*amount) : std::nullopt;
}

std::optional<std::int64_t> PlayerFacts::balance() const {
    return owned(ResourcesKeys::CREDITS);
}

std::optional<std::int64_t> PlayerFacts::bingoBalls() const {
    return owned(ResourcesKeys::BINGO_BALLS);
}

std::int64_t PlayerFacts::vipPoints() const {
    return owned(ResourcesKeys::VIP_POINTS).value_or(0);
}

std::string PlayerFacts::slot() const {
    return _slotService->getCurrentSlotID();
}

std::string PlayerFacts::location() const {
    const WorldData* world = _worldMap->currentWorld();
    return world ? nameOf(world->ID) : "map";
}

std::string PlayerFacts::nameOf(const std::string& worldId) const {
    const WorldData* world = _worldMap->getWorldData(worldId);
    // An id without a world behind it comes back unchanged; a featured world w3 becomes
    // w3_featured.
    return worldId + (world && world->Featured ? "_featured" : "");
}

std::optional<std::string> PlayerFacts::locationVersion() const {
    const WorldData* world = _worldMap->currentWorld();
    // Neither the map nor a preview world has a version.
    return world && !world->IsPreviewWorld ? std::optional(std::to_string(world->Version)) : std::nullopt;
}

std::string PlayerFacts::place() const {
    const std::string machine = slot();
    return machine.empty() ? location() : machine;
}

std::optional<std::string> PlayerFacts::lastUnlockedWorld() const {
    const WorldData* world = _worldMap->lastOpenedWorld();
    return world ? std::optional(world->ID) : std::nullopt;
}

std::vector<std::string> PlayerFacts::availableSlots() const {
    std::vector<std::string> slots;
    for (const WorldData& world : _worldMap->worlds()) {
        for (const SlotData& slot : world.Games) {
            // A machine that stands in two unlocked worlds is listed twice.
            if (!world.Locked) slots.push_back(slot.ID);
        }
    }
    return slots;
}

void PlayerFacts::addPlayer(ReportEvent& event) const {
    // PlayerData gets plain numbers here, so what isn't known is sent as 0.
    event.with(PlayerData{xp().value_or(0), level().value_or(0), balance().value_or(0)});
}

void PlayerFacts::addWorlds(ReportEvent& event) const {
    event("world_version", locationVersion())("location_name", location())("last_unlocked_world", lastUnlockedWorld());
    addGoals(event);
}

// A goal that isn't there is called 0.
void PlayerFacts::addGoals(ReportEvent& event) const {
    // The number of fields stays the same however many goals there are: with two goals, places 3
    // and 4 are filled with zeros, and a fifth goal is left out.
    constexpr std::size_t places = 4;
    const auto& goals = _achievements->currentAchievements();
    for (std::size_t i = 0; i < places; i++) {
        const std::string goal = "achievement_" + std::to_string(i + 1);
        if (i < goals.size()) {
            event(goal + "_name", goals[i].ID)(goal + "_progress", static_cast<std::int32_t>(goals[i].progress()));
            event(goal + "_target", goals[i].TargetValue);
        } else {
            event(goal + "_name", 0)(goal + "_progress", 0)(goal + "_target", 0);
        }
    }
}

void PlayerFacts::addDevice(ReportEvent& event) const {
    event("device_type", DEVICE_TYPE)("ram_size", Global::systemMemory())("network_type", "WIFI")("model", _model);
    event("version", AppInfo::Version)("build_number", AppInfo::BuildNumber)("client_id", _device);
}

void PlayerFacts::addEnvelope(ReportEvent& event) const {
    // Each call makes a new event_id, so an event should pass through here once.
    event("event_id", newGuid())("user_id", ifAny(_sessionInfo->PID))("session_id", ifAny(_sessionInfo->sessionId()));
    event("platform_id", Global::platformInReports)("client_ts", DateTimeUtil::timestamp())("first_deposite_ts", 0);
    if (isPlayerKnown()) {
        const auto threshold = _parameters->getResourceParameters<std::int32_t>("player.non_payer_threshold");
        // Reaching the threshold is enough: with 5 as the threshold, a total of 5 makes a payer
        // and 4 doesn't.
        event("payer", _playerData->TotalSpendUSD >= threshold);
        // The tier is worked out from the tier configuration and the points, so the field is left
        // out until both are there.
        if (_vipTiers->isInitialized() && owned(ResourcesKeys::VIP_POINTS)) {
            event("vip_level", static_cast<std::int32_t>(_playerData->getCurrentTier(*_resources, *_vipTiers)));
        }
    }
    event("session_count", _playerData->SessionCount)("platform_user_id", _device);
    event("client_session_id", Global::clientSessionId());
    // 0 means that there is no number yet.
    if (_playerData->NumericID != 0) event("numeric_user_id", _playerData->NumericID);
    const auto& segments = _store->storeData().Segments;
    if (!segments.empty()) event("segments", segments);
}

std::string PlayerFacts::withoutSecrets(std::string text) const {
    auto secrets = _secrets;
    // Read at each call and added to a copy of the list, so the token is the session's present one
    // and no old one is kept.
    secrets.emplace_back(_sessionInfo->sessionToken(), "token");
    for (const auto& [secret, word] : secrets) {
        // find matches an empty string at once, so the loop below would insert the word without
        // end.
        if (secret.empty()) continue;
        // The search goes on behind the inserted word, so a word that held its own secret wouldn't
        // be replaced again. With /home/u as the home, /home/u/x becomes ~/x and the search
        // continues at index 1.
        for (std::size_t at = text.find(secret); at != std::string::npos; at = text.find(secret, at + word.size())) {
            text.replace(at, secret.size(), word);
        }
    }
    return text;
}

}  // namespace pyxa
