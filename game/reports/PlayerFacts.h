#pragma once
#include "core/injection/Inject.h"
#include "game/reports/ReportEvent.h"

namespace pyxa {

using namespace engine;

// What events tell beside what has happened: who plays, where, and with how much. The player is a number and the device
// a digest, since nobody who reads events needs to know more, and a guest logs in with nothing but their device's name.
class PlayerFacts : public Injectable {
public:
    static constexpr const char* DEVICE_TYPE = "PC";

    std::optional<std::int32_t> level() const;  // like all of these, none until the player is known
    std::optional<std::int64_t> xp() const;
    std::optional<std::int64_t> balance() const;
    std::optional<std::int64_t> bingoBalls() const;
    std::int64_t vipPoints() const;

    std::string slot() const;      // the machine that is played; empty in the lobby
    std::string location() const;  // the world, or "map"
    std::string nameOf(const std::string& worldId) const;
    std::optional<std::string> locationVersion() const;
    std::string place() const;  // the machine, or else the world
    std::optional<std::string> lastUnlockedWorld() const;

    std::vector<std::string> availableSlots() const;

    const std::string& device() const { return _device; }
    const std::string& model() const { return _model; }
    const std::string& system() const { return _system; }

    void addPlayer(ReportEvent& event) const;
    void addWorlds(ReportEvent& event) const;  // with the goals of the next one
    void addGoals(ReportEvent& event) const;
    void addDevice(ReportEvent& event) const;
    void addEnvelope(ReportEvent& event) const;  // what all events end with

    std::string withoutSecrets(std::string text) const;

protected:
    void construct() override;

private:
    std::optional<std::int64_t> owned(std::string_view resource) const;
    bool isPlayerKnown() const;

    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class LevelConfigSubsystem> _levelConfig{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class LocalDataService> _localData{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<class StoreModel> _store{this};
    Inject<class VipTierConfig> _vipTiers{this};
    Inject<class WorldMapSubSystem> _worldMap{this};

    std::string _device, _model, _system;
    std::vector<std::pair<std::string, std::string>> _secrets;  // and what stands in their place
};

}  // namespace pyxa
