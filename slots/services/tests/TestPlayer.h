/*
 * Provides a machine that records what it is told to do, and a player made of the session and slot
 * services that talks to a server at a given URL over HTTP. A TestPlayer builds its own context
 * under a root of the given World and opens the machine, so that games can be played directly.
 * login and fetchResources return operations, and the caller has to step the World until they are
 * done. Log in before posting games, as the session token comes from there.
 */
#pragma once
#include "app/api/IServerAPI.h"
#include "app/api/records/Login.h"
#include "app/api/records/Pass.h"
#include "app/session/ContextLayer.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/Session.h"
#include "app/session/SessionInfoModel.h"
#include "core/injection/InjectionContext.h"
#include "core/runtime/Runtime.h"
#include "engine/scene/World.h"
#include "platform/network/CommSubsystem.h"
#include "platform/network/HttpNetworkService.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/LevelConfigSubsystem.h"
#include "slots/services/SlotServices.h"

namespace pyxa {

// A machine without reels: it only has a bet.
struct TestMachine : ISlotGame {
    std::string id = "Machine001";
    std::int64_t wager = 0;
    // Empty means that the machine has gathered nothing, which is not the same as a bet of 0.
    std::optional<std::int64_t> gathered;
    // Tests set these directly, and nothing in the machine changes them. play doesn't end its rest
    // either, so a test that needs a running game must set isAtRest itself.
    bool isAtRest = true, isBonus = false, playsByItself = false;
    // Holds only the calls that tests compare, in order. Activation and changes of the bet leave
    // no entry; the bet shows in wager.
    std::vector<std::string> calls;

    bool isAutoPlay() const override { return playsByItself; }
    bool isIdle() const override { return isAtRest; }
    bool isPlaying() const override { return false; }
    bool isWin() const override { return false; }
    bool isPlayingBonusGame() const override { return isBonus; }
    bool isInteractionLocked() const override { return false; }
    std::int64_t currentWagerAmount() const override { return wager; }
    std::optional<std::int64_t> gatheredBet() const override { return gathered; }
    const std::string& getSlotID() const override { return id; }
    void activate() override {}
    void deactivate() override {}
    void unload() override { calls.emplace_back("unload"); }
    void setCurrentWager(std::int64_t value) override { wager = value; }
    void updateFrontPanelBets() override {}
    void play() override { calls.emplace_back("play"); }
    void stop() override { calls.emplace_back("stop"); }
    std::vector<std::string> getGaffs() const override { return {}; }
    std::vector<std::string> getFeatureGaffs() const override { return {}; }
    void playGaff(std::string_view) override {}
    void playGameGaff(std::string_view) override {}
    void playScriptedSession(WinType type) override {
        // Writes the type as its number, so value 4 becomes "session 4" and renumbering WinType
        // would change what tests expect.
        calls.push_back("session " + std::to_string(static_cast<int>(type)));
    }
    void clearScriptedSession() override { calls.emplace_back("clear"); }
    void playScriptedWin() override { calls.emplace_back("scripted win"); }
    // The machine turns down the first configuration and takes the other two, so callers meet both
    // answers.
    bool setAlternativeMathConfigV1() override { return false; }
    bool setAlternativeMathConfigV2() override { return true; }
    bool setAlternativeMathConfigV3() override { return true; }
};

// All of a run that concerns the player's account, without anything to look at. Several live side by side in one world.
// The folder is the server's; the device has one of its own in there.
class TestPlayer {
public:
    // Without an account the device's name serves as one. With the same account and different
    // devices, two players share an account but keep separate folders. device is copied, not
    // moved, because the root and the folder need it later.
    TestPlayer(World& world, const std::string& url, const std::string& folder, std::string device,
               std::string account = "")
        : _account(account.empty() ? device : std::move(account)),
          _secrets(SharedSecrets::open(folder + "/secrets.json")),
          _runtime(world.addRoot(device).add<Runtime>(context)) {
        ContextLayer layer(_runtime, context);
        layer.addSignals<NetworkErrorSignal, ConnectionLostSignal, ConnectionRestoredSignal>();
        layer.add<HttpNetworkService>(url, passOf(_secrets));
        layer.add<CommSubsystem>();
        layer.add<EnvironmentVariableModel>().Variables = {{"HOST", url}, {"CFG_SRV_HOST", url}};
        layer.bind(_secrets);
        addServerAPI(layer);
        addSession(layer, _settings);
        addSlotServices(layer, folder + "/" + device);
        layer.start();
        get<ISlotServiceCommon>().activateSlot(machine);
    }
    // Runs before the members are destroyed, so the context still exists here. The World must
    // exist too, as _runtime refers to an object in it.
    ~TestPlayer() {
        _runtime.object().setActive(false);  // its last frame would find the context gone
        _runtime.object().destroy();
    }

    template <class T>
    T& get() {
        return *context.resolve<T>();
    }
    std::int64_t credits() { return get<PlayerResources>().getCredits(); }

    // Logs in and learns what the player has. Also during the game, when the session is over.
    std::shared_ptr<Operation<>> login() {
        const auto reply = get<IServerAPI>().ask(
            calls::login, {.AuthProvider = LoginRequestData::ProvidersNames::DeviceId, .ProviderUID = _account});
        co_await reply;
        const std::string failure = reply->error();
        // An empty error means success. On failure the coroutine ends before it touches the
        // session, so the old PID and token stay. It uses this after waiting, so the player must
        // outlive the operation.
        if (!failure.empty()) co_return Failure{failure};
        get<SessionInfoModel>().PID = reply->result().Data->PID;
        get<SessionInfoModel>().setSessionToken(reply->result().Data->SessionToken);
        co_return Success{};
    }
    std::shared_ptr<Operation<>> fetchResources() {
        return get<CommandsExecutor>().execute<SyncPlayerResourcesCmd>(true);
    }

    // Begins and ends the game within the call. The result carries the machine's id, so a test
    // that changes machine.id plays another game with the next call.
    std::shared_ptr<ISlotGameResult> play(std::int64_t bet, std::int64_t win,
                                          std::vector<WagerScalingProgressive> jackpots = {}) {
        auto result = std::make_shared<ISlotGameResult>();
        result->Game = machine.id;
        result->Wager = machine.wager = bet;
        result->TotalWin = win;
        result->ScalingProgressives = std::move(jackpots);
        auto& slots = get<ISlotGameDelegate>();
        slots.beginGame(result);
        slots.endGame();
        return result;
    }

    // Stands before _runtime because members are built in the order of declaration and _runtime is
    // created with it. For the same reason it is the last to be destroyed.
    InjectionContext context;
    TestMachine machine;

private:
    const std::string _account;
    SharedSecrets _secrets;
    SentParameters _settings;
    Runtime& _runtime;
};

}  // namespace pyxa
