#pragma once
#include "core/commands/Command.h"

namespace pyxa {

// Asks where the casino is, and whether this version may still play there.
class GetConfigCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<class CommandsExecutor> _commands{this};
    Inject<class IServerAPI> _api{this};
    Inject<struct Config> _config{this};
    Inject<class CustomSkin> _skin{this};
    Inject<struct EnvironmentVariableModel> _environment{this};
    Inject<class LoadingMonitor> _loadingMonitor{this};
};

// Opens the files of the casino, which may look otherwise than the game comes. Nobody waits for it.
class InitAssetSubsystemCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<class AssetManager> _assets{this};
    Inject<Config> _config{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

// Tells the player of a newer version. They may go on with theirs, unless the casino no longer understands it.
class PerformVersionCheckCmd : public RetainedCommand {
    Routine exec_co() override;

    Inject<Config> _config{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<struct RebootSignal> _rebootSignal{this};
    Inject<LoadingMonitor> _loadingMonitor{this};

    bool _isTold = false;  // when the casino was asked before, and then let nobody in
};

// Something to read meanwhile. Nobody waits for it.
class FetchLoadingScreenDataCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IServerAPI> _api{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

}  // namespace pyxa
