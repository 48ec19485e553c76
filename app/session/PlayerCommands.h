#pragma once
#include "app/session/ShellSignals.h"
#include "core/commands/Command.h"

// Steps that bring the device and the server together about the player.
namespace pyxa {

class BatchSubsystem;
class PlayerResources;
class IServerAPI;
class IUnbookedGames;
class LoadingMonitor;
class PlayerDataModel;
class ResourceParametersModel;
class SessionInfoModel;
class StatsService;
class VipTierConfig;

// What the player has: the server's amounts replace those of the device, with the games that it doesn't know yet.
class SyncPlayerResourcesCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IServerAPI> _api{this};
    Inject<PlayerResources> _resources{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<VipTierConfig> _vipTiers{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<IUnbookedGames> _games{this, InjectionObligationType::Optional};
};

// Who the player is.
class FetchPlayerDataCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IServerAPI> _api{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

// What the VIP tiers bring. Without it, or until then, everyone has the lowest.
class UpdateVipTierConfigCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IServerAPI> _api{this};
    Inject<VipTierConfig> _vipTiers{this};
};

// What the game remembers about the player.
class FetchAllPlayerStatsCmd : public RetainedCommand {
    Routine exec_co() override;

    Inject<StatsService> _stats{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

// All of these at once, since another account was linked to the player.
class UpdateAllPlayerInfoCmd : public RetainedCommand {
    Routine exec_co() override;

    Inject<CommandsExecutor> _commands{this};
    Inject<PlayerResources> _resources{this};
    Inject<PlayerReplacedSignal> _playerReplacedSignal{this};
};

// Between these two the reads of the game's start travel together. They wait until the server has booked what the last
// run has left behind.
class StartBatchRequestsCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<BatchSubsystem> _batch{this};
    Inject<IUnbookedGames> _games{this, InjectionObligationType::Optional};
};
class EndBatchRequestsCmd : public Command {
    void startExecution() override;

    Inject<BatchSubsystem> _batch{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

class SyncResourceAttributesWithServerCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IServerAPI> _api{this};
    Inject<ResourceParametersModel> _parameters{this};
};

class HandleResourceAttributesErrorCmd : public Command {
    void startExecution() override;

    Inject<ResourceParametersModel> _parameters{this};
};

class PostIconIndexCommand : public RetainedCommand {
    Routine exec_co() override;

    Inject<IServerAPI> _api{this};
    Inject<PlayerDataModel> _playerData{this};
    Argument<PostIconIndexArgs> _args{this};
};

class PostEmailCommand : public RetainedCommand {
    Routine exec_co() override;

    Inject<IServerAPI> _api{this};
    Inject<PlayerDataModel> _playerData{this};
    Argument<PostEmailArgs> _args{this};
};

}  // namespace pyxa
