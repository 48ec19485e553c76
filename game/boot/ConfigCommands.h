#pragma once
#include "core/commands/Command.h"

namespace pyxa {

class AssetManager;
class CommandsExecutor;
struct Config;
class CustomSkin;
class IAnalyticsProvider;
struct EnvironmentVariableModel;
class IPyxaUIManager;
class IServerAPIv2;
class LoadingMonitor;
struct RebootSignal;

// Asks where the casino is, and whether this version may still play there.
class GetConfigCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<CommandsExecutor> _commands{this};
    Inject<IServerAPIv2> _api{this};
    Inject<Config> _config{this};
    Inject<CustomSkin> _skin{this};
    Inject<EnvironmentVariableModel> _environment{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

// Opens the files of the casino, which may look otherwise than the game comes. Nobody waits for it.
class InitAssetSubsystemCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<AssetManager> _assets{this};
    Inject<Config> _config{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

// Tells the player of a newer version. They may go on with theirs, unless the casino no longer understands it.
class PerformVersionCheckCmd : public RetainedCommand {
    Routine exec_co() override;

    Inject<Config> _config{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<RebootSignal> _rebootSignal{this};
    Inject<LoadingMonitor> _loadingMonitor{this};

    bool _isTold = false;  // when the casino was asked before, and then let nobody in
};

// Something to read meanwhile. Nobody waits for it.
class FetchLoadingScreenDataCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IServerAPIv2> _api{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

}  // namespace pyxa
