/*
 * Puts the whole game together in a fresh injection context, and can tear it down and do so again
 * within the same run. The account, links, machine templates and report queue are members of Game,
 * so they outlast a reboot, while services and signals are resolved from the context of the latest
 * build. At the end it waits a short while for wagers and reports that are still on their way.
 */
#include "game/boot/Game.h"

#include "app/api/ServerAPI.h"
#include "core/audio/IMusicService.h"
#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/base/ClassName.h"
#include "engine/base/Clock.h"
#include "engine/base/Console.h"
#include "game/account/AccountScreens.h"
#include "game/bingo/Bingo.h"
#include "game/boot/Shell.h"
#include "game/boxes/Boxes.h"
#include "game/challenges/Challenges.h"
#include "game/deals/Deals.h"
#include "game/films/Films.h"
#include "game/inbox/Inbox.h"
#include "game/links/DeepLinkService.h"
#include "game/lobby/Lobby.h"
#include "game/navigation/Navigation.h"
#include "game/offers/Offers.h"
#include "game/rating/AppRatingService.h"
#include "game/reminders/Reminders.h"
#include "game/reports/Analytics.h"
#include "game/reports/Reports.h"
#include "game/store/Store.h"
#include "game/topbar/TopBar.h"
#include "game/tournament/Tournament.h"
#include "game/tutorial/Lessons.h"
#include "slots/machines/MachineTemplates.h"
#include "slots/services/IWagerRequestsSender.h"

namespace pyxa {

Game::Game(const std::string& playersFolder, bool isForTesters)
    : _isForTesters(isForTesters), _links(playersFolder), _account(playersFolder, isForTesters) {
    // Filled once; each build hands the same templates to the shell.
    addMachineTemplates(_machines);
}

void Game::begin(Run& run) {
    LogsConfig logs;
    logs.RootLogLevel = LogLevel::Warning;
    if (_isForTesters) {  // who read in their console what the game asks the casino, and what it answers
        logs.Loggers = {{engine::className<ServerAPI>()}, {engine::className<IServerAPI>()}};
        engine::console::printFrom(engine::console::Level::Warning);
    }
    LogMan::initialize(logs);
    // A reboot enters at build(), so the logs are set up only once.
    build();
}

void Game::build() {
    // After a reboot this lets go of the former context, whose Runtime has been disposed of by
    // then.
    _context = std::make_unique<InjectionContext>();
    Runtime& runtime = World::current().addRoot("AppRoot").add<Runtime>(*_context);
    ContextLayer layer(runtime, *_context);
    layer.bind(TopBar::build());  // which hears of the first coins
    _account.addTo(layer);
    addShell(layer, _machines);
    // From here on get() looks into the new context, so Navigation and WidgetPrefabs must have
    // been added before this line.
    addLobby(layer, get<Navigation>(), get<WidgetPrefabs>());
    addAccountScreens(layer, get<WidgetPrefabs>());
    addStore(layer, get<WidgetPrefabs>(), _account.folder() + "/purchases");
    addDeals(layer, get<WidgetPrefabs>());
    addInbox(layer, get<WidgetPrefabs>());
    layer.bind(_links);
    layer.add<DeepLinkService>();
    addBoxes(layer, get<WidgetPrefabs>());
    addBingo(layer, get<WidgetPrefabs>());
    addLessons(layer, get<WidgetPrefabs>());
    layer.add<Reminders>();
    addRating(layer, get<WidgetPrefabs>());
    addFilms(layer, get<WidgetPrefabs>());
    addOffers(layer, get<WidgetPrefabs>());
    addChallenges(layer, get<WidgetPrefabs>());
    addTournament(layer);
    addReports(layer, _events);
    // Called in every build, before the layer starts, so what it adds starts with the rest and is
    // there again after a reboot.
    if (Extras) Extras(layer);
    layer.start();
    // Link isn't cleared here: if reboot() has kept it, the next build follows it again.
    if (!Link.empty()) get<DeepLinkService>().proceedDeepLink(Link);
    get<RebootSignal>().addListener<&Game::reboot>(*this);
    get<IMusicService>().playClip("lobby_music");
}

// Only a new start helps: the player is let in once more. The link that has opened the game is kept for whoever hasn't
// been in yet.
void Game::reboot() {
    // Asked before leaveAll(), which may change the answer.
    if (get<Navigation>().current()) Link.clear();
    get<Navigation>().leaveAll();
    get<Runtime>().dispose();
    // The new game is built from within the reload, once the old Runtime is disposed of.
    World::current().reload([this] { build(); });
}

void Game::end(Run& run) {
    constexpr double longest = 3;  // seconds; a casino that doesn't answer by then is not waited for
    _links.shut();
    get<Navigation>().leaveAll();
    run.frames(2);
    const auto& wagers = get<IWagerRequestsSender>();
    auto& analytics = get<Analytics>();
    const double begin = Clock::seconds();
    // hurry() stands first so that it is called in every pass; behind the wagers it would be
    // skipped as long as one is pending. With nothing left to send, no further frame runs. If the
    // casino stays silent from second 100 on, the loop ends at the first check at 103 or later,
    // and what is still open then is not waited for.
    while ((analytics.hurry() || wagers.hasPendingOrActiveRequests()) && Clock::seconds() < begin + longest)
        run.frames(1);
}

}  // namespace pyxa
