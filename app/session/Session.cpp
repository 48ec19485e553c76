/*
 * Fills a layer with what a session consists of. addServerAPI brings the server's calls;
 * addSession brings signals, then models, then the services that use them, and last the commands
 * that answer signals. The services for stats and for the server's time inject IServerAPI, so a
 * layer with addSession needs that as well.
 */
#include "app/session/Session.h"

#include "app/api/BatchSubsystem.h"
#include "app/api/ServerAPI.h"
#include "app/api/records/Configuration.h"
#include "app/api/records/Progression.h"
#include "app/session/ContextLayer.h"
#include "app/session/InboxModel.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/StatsService.h"
#include "app/session/TimeSubsystem.h"
#include "app/session/TimersManager.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/signals/FrameworkSignals.h"

namespace pyxa {

void addServerAPI(ContextLayer& layer) {
    layer.addSignals<InvalidSessionTokenSignal>();
    layer.add<Config>();
    // Bound as IServerAPI, the type by which StatsService and ServerTimeSubsystem inject it.
    layer.add<ServerAPI, IServerAPI>();
    layer.add<BatchSubsystem>();
}

void addSession(ContextLayer& layer, SentParameters& settings) {
    // A signal that a class below injects has to be known to the layer: ServerTimeUpdatedSignal,
    // for one, links ServerTimeSubsystem to TimersManager.
    layer.addSignals<RebootSignal, WagerClaimedSignal, WinRefusedSignal, GameNotKeptSignal, CreditsChangedSignal,
                     BingoBallsChangedSignal, VIPTierChangedSignal, InboxModelUpdateSignal, ServerTimeUpdatedSignal,
                     PlayerReplacedSignal, NavigationMoveFinishedSignal, OutOfCoinsSignal, ShowStoreSignal,
                     ShowInboxSignal, BigWinSignal, SuperWinSignal, MegaWinSignal, UILockingOperationSignal,
                     SpaceBarSignal>();

    layer.add<LoadingMonitor>();
    layer.add<GlobalBenefitsData>();
    layer.add<VipTierConfig>();
    layer.add<PlayerDataModel>();
    layer.add<SessionInfoModel>();
    layer.add<InboxModel>();
    layer.add<LoginDestinationModel>();
    layer.add<PlayerResources>();
    // Bound and not added, since the caller owns it. ResourceParametersModel writes into it, so it
    // has to live longer than the layer.
    layer.bind(settings);
    layer.add<ResourceParametersModel>();

    layer.add<StatsService, IStatsService>();
    layer.add<TimeSubsystem>();
    layer.add<ServerTimeSubsystem>();
    layer.add<TimersManager>();

    layer.bindCommand<PostIconIndexSignal, PostIconIndexCommand>();
    layer.bindCommand<PostEmailSignal, PostEmailCommand>();
}

}  // namespace pyxa
