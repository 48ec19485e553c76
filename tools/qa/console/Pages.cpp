/*
 * Fills the testers' console with pages and lines for the parts of the game. Each page is a
 * function that lists its entries when the menu is opened, and an entry carries an action that
 * runs later, when it is pressed. Actions hold the game, the slots and the test by reference, so
 * these must outlive the console. What may be gone by the time of the press, such as the machine,
 * is looked up again then. One addConsole needs only the slots; the other builds on it and adds
 * what needs the whole game.
 */
#include "tools/qa/console/Pages.h"

#include <filesystem>

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/ContextLayer.h"
#include "app/session/IStatsService.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/StatsKeys.h"
#include "core/audio/ISoundService.h"
#include "core/commands/CommandsExecutor.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/utility/Clipboard.h"
#include "core/utility/TimeUtil.h"
#include "engine/base/Content.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/storage/Folders.h"
#include "game/account/InputDialog.h"
#include "game/account/PlayerProfile.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/GiftDialog.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/SuperWheel.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/ConfigCommands.h"
#include "game/boot/Game.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/challenges/MiniChallengeSubsystem.h"
#include "game/deals/UpliftingDealsDialog.h"
#include "game/deals/UpliftingDealsSubsystem.h"
#include "game/films/Film.h"
#include "game/lobby/AdsPanel.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/navigation/Navigation.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/rating/RateGameDialog.h"
#include "game/reminders/Reminders.h"
#include "game/store/TransactionComplete.h"
#include "game/store/VipDialogs.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/WinDialog.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/assets/AssetManager.h"
#include "platform/network/CommSubsystem.h"
#include "platform/network/HttpNetworkService.h"
#include "slots/engine/game/BaseSlotGame.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/machines/Titles.h"
#include "slots/services/LevelConfigSubsystem.h"
#include "slots/services/ScriptedWinsSubSystem.h"
#include "tools/qa/console/AutoTest.h"
#include "tools/qa/console/Console.h"

namespace pyxa {
namespace {

using Entries = std::vector<ConsoleEntry>;
using enum WidgetDisplayOptions;

// Whoever has left the machine by then asks for nothing.
Entries outcomes(const ISlotServiceCommon& slots) {
    // Built from what the current machine offers: its named outcomes, then the choices for its
    // features, then two switches. Without a machine the list is empty, and the page isn't listed.
    Entries entries;
    if (!slots.currentSlotGame()) return entries;
    for (const std::string& name : slots.currentSlotGame()->getGaffs()) {
        entries.push_back({name, [&slots, name] {
                               // Asked for again, since the machine that the list was made from
                               // may have been left by the time of the press.
                               if (ISlotGame* machine = slots.currentSlotGame()) machine->playGaff(name);
                           }});
    }
    // Copied into each entry below, as the entries live on when this function has returned.
    const auto choose = [&slots](const std::string& choice) {
        if (ISlotGame* machine = slots.currentSlotGame()) machine->playGameGaff(choice);
    };
    const std::vector<std::string> choices = slots.currentSlotGame()->getFeatureGaffs();
    // Numbers, and what is drawn one after the other, are too many for buttons.
    if (!choices.empty())
        entries.push_back({"Write a choice, such as \"Coins: GRAND 5 rnd\" or \"Meter: count 45\"", {}, false, choose});
    for (const std::string& name : choices) entries.push_back({name, [=] { choose(name); }});
    for (const bool isOn : {true, false}) {
        entries.push_back({isOn ? "Enable Gaffing" : "Disable Gaffing", [&slots, isOn] {
                               if (ISlotGame* machine = slots.currentSlotGame()) machine->setReelGaffingEnabled(isOn);
                           }});
    }
    return entries;
}

// What each jackpot of the machine begins with at this bet, and has gathered since: "GRAND: 1475 * 500 + 20".
std::string jackpots(const ISlotServiceCommon& slots) {
    // The cast gives null both without a machine and for one that isn't a BaseSlotGame; the text
    // is then empty, and the line takes no room.
    const auto* machine = dynamic_cast<const BaseSlotGame*>(slots.currentSlotGame());
    const SlotGameController* game = machine ? machine->game() : nullptr;
    if (!game || !game->rules().Jackpots) return {};
    std::string text;
    for (const auto& part : game->rules().parts()) {
        const auto* rule = dynamic_cast<const JackpotsRule*>(part.get());
        if (!rule) continue;
        for (const JackpotsRule::Tier& tier : rule->tiers() | std::views::reverse) {
            // Pays holds indexes into the same list of tiers, and what those have gathered is
            // added up. With 20 and 30 in two such tiers, the text ends in + 50.
            std::int64_t gathered = 0;
            for (std::size_t paid : tier.Pays)
                gathered += game->rules().Jackpots->gathered(rule->tiers()[paid].Key, game->bet());
            text += format("{0}: {1} * {2} + {3}   ", {tier.Name, tier.Factor, game->bet(), gathered});
        }
    }
    return text;
}

// As much of each line as can be read; a press copies all of it.
Entries log(const LogLines& lines) {
    // Titles of more than 40 characters get a row for themselves in the console, which has to hold
    // this many. A shorter line is shown whole.
    constexpr std::size_t readable = 120;
    Entries entries;
    for (const std::string& line : lines.latest())
        entries.push_back({line.substr(0, readable), [line] { Clipboard::copy(line); }});
    return entries;
}

std::string framesPerSecond(Time& last) {
    // The caller keeps the time of the previous look in last, and the rate is the mean since then:
    // 30 frames in 0.5 seconds are 60.0 FPS. After a while out of sight, the first number covers
    // all of that while. Unscaled time keeps the speed of the game out of it.
    const Time& now = World::current().time();
    const double time = now.unscaledNow - last.unscaledNow, frames = static_cast<double>(now.frame - last.frame);
    last = now;
    char text[24];
    std::snprintf(text, sizeof text, "%.1f FPS", time > 0 ? frames / time : 0);
    return text;
}

// Makes an action that shows a dialog, either for an entry or to be called at once, as openBingo
// does. The data is copied into it and keeps its exact type in std::any, so it has to be given as
// the very type that the dialog reads.
auto present(const Game& game, WidgetName name, std::any data = {}) {
    return [&game, name, data] { game.get<PyxaUISubsystem>().present(name, Stack | Animated, data); };
}

void flyCoins(const Game& game) {
    const Vec2 end = game.get<ScreenPositionsModel>().getPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN);
    game.get<ShowCoinsTrailSignal>().dispatch({.StartScreenPosition = {}, .EndScreenPosition = end, .Duration = 2});
}

// It stops at the last wedge, where hardly any player ever sees it.
void turnWheel(const Game& game, std::string title, std::vector<std::string> wedges, WheelPrize prize) {
    // Counted before the wedges are moved away below. Wedges count from 0, so 18 of them give 17.
    prize.Wedge = static_cast<int>(wedges.size()) - 1;
    // The prize is known beforehand and returned at once, so this turn asks the casino for
    // nothing.
    const auto turn = [prize]() -> std::shared_ptr<Operation<WheelPrize>> { co_return prize; };
    showWheel(game.get<PyxaUISubsystem>(), {.Title = std::move(title), .Wedges = std::move(wedges), .Turn = turn});
}

void turnToJackpot(const Game& game) {
    constexpr std::int64_t jackpot = 15'000'000'000;
    // Eighteen slices of the same value, but the last one is then left without coins: there the
    // wheel stops, and the jackpot alone makes up the total.
    std::vector<WheelSlice> slices(18, {.Value = 800'000});
    slices.back().Value = 0;
    turnWheel(game, "DAILY BONUS", wedgesOf(slices), {.Jackpot = jackpot, .Total = jackpot});
}

// That of lucky packages, without buying one.
void turnLuckyWheel(const Game& game) {
    std::vector<std::string> wedges;
    // Sixteen wedges, 1X to 16X. The wheel stops at 16X, which agrees with the lines below:
    // 1,000,000 coins times 16 are 16,000,000.
    for (int factor = 1; factor <= 16; factor++) wedges.push_back(std::to_string(factor) + "X");
    turnWheel(game, "LUCKY WHEEL", wedges,
              {.Lines = {{"coin", "#f6a010", "YOUR COINS", "1,000,000"}, {"wheel", "#f0a010", "THE WHEEL", "16X"}},
               .Total = 16'000'000});
}

// With its card, which players of the first levels don't have yet.
Task<> openBingo(const Game& game) {
    // The dialog waits until the bingo is loaded. present() only returns the action, and the
    // second pair of brackets runs it.
    co_await game.get<BingoSubsystem>().load();
    present(game, WidgetName::BingoGame)();
}

// With a task, which players of the first world don't have yet.
Task<> openChallenge(const Game& game) {
    // Switches the challenges on in the shared data, and nothing here takes that back afterwards.
    game.get<GlobalBenefitsData>().Challenges = true;
    auto& challenges = game.get<MiniChallengeSubsystem>();
    // A challenge that is already active is shown as it is; they are loaded only when there is
    // none.
    if (!challenges.isMiniChallengeActive()) co_await challenges.load();
    present(game, WidgetName::MCDialogCurrentInfo, MiniChallengeDialogData())();
}

// Not every casino has some.
void openDeals(const Game& game) {
    if (game.get<UpliftingDealsSubsystem>().isRunning())
        present(game, WidgetName::UpliftingDeals, UpliftingDealsWidgetData{.IsManual = true})();
}

void tellNewVersion(const Game& game) {
    // Has to be set before the check runs, and stays set in the shared configuration afterwards.
    game.get<Config>().OptionalUpdate = true;
    game.get<CommandsExecutor>().execute<PerformVersionCheckCmd>(false);
}

Entries dialogs(const Game& game) {
    using enum WidgetName;
    // The data of these dialogs is made up, and built anew each time the page is listed. Some
    // entries do more than show something: the address that is entered at Email Sign Up goes to
    // changeEmail of the player's profile.
    const WinDialogData win{.Number = 9'999'999};
    const HostLine greeting{.Text = "Hello, I am Glim!"};
    const auto signUp = [&game](const std::string& address) { game.get<PlayerProfile>().changeEmail(address); };
    return {
        {"Big Win", present(game, DialogWinBig, win)},
        {"Mega Win", present(game, DialogWinMega, win)},
        {"Super Win", present(game, DialogWinSuper, win)},
        {"Prog Win", present(game, DialogWinProgressive, win)},
        {"Tournament Win", present(game, DialogWinTournament, win)},
        {"Daily Wheel", present(game, DialogWinDailyWheelJackpot, win)},
        {"Wheel of the day: JACKPOT", [&game] { turnToJackpot(game); }},
        {"Lucky Wheel", [&game] { turnLuckyWheel(game); }},
        {"Update", [&game] { tellNewVersion(game); }},
        {"Store", [&game] { game.get<ShowStoreSignal>().dispatch({.Origin = "Debug"}); }},
        {"Transaction Complete", present(game, DialogTransactionComplete, TransactionCompleteWidgetData{123, 123, 23})},
        {"Transaction Failed",
         present(game, DialogAlert,
                 ShowAlertArgs{.Message = "The casino doesn't answer.", .Title = "NOTHING BOUGHT", .Symbol = "chest"})},
        {"Deals", [&game] { openDeals(game); }},
        {"New Player", present(game, FTUEBonusNewPlayerPopup)},
        {"Welcome", present(game, FTUEWelcomeVegasPopup)},
        {"Host", present(game, FTUEHost, HostData{.Lines = {greeting}})},
        {"Level Up", present(game, DialogLevelUp, ShowLevelUpArgs{2'222'222, 111'111'111, 333'333'333})},
        {"VIP Upgrade", present(game, DialogVipUpgrade, VipUpgradeWidgetData{VipTier::Diamond, VipTier::BlackDiamond})},
        {"VIP Benefits", present(game, DialogVIPBenefits)},
        {"Email Sign Up",
         present(game, InputDialog,
                 InputWidgetData{
                     .Title = "EMAIL", .Label = "Email", .IsValid = PlayerProfile::isEmail, .Confirmed = signUp})},
        {"Push Notifications", [&game] { game.get<Reminders>().askNow(); }},
        {"Rate Application", present(game, DialogRateGame, RateGameDialogData{.BasicCredits = 777})},
        {"Settings", present(game, DialogSettings)},
        {"Inbox", present(game, DialogInbox)},
        {"Gift", present(game, GiftRewardPopup, GiftWidgetData{.Gift = ResourcesKeys::HUGE_GIFT, .Credits = 777'000})},
        {"Challenge", [&game] { openChallenge(game); }},
        {"Boxes", [&game] { game.get<MiniGameSubsystem>().showGame("Debug"); }},  // if there are some
        {"Bingo", [&game] { openBingo(game); }},
        {"Film", present(game, Film, FilmData{.Machines = {"Machine001", "Machine003"}})},
        {"Alert", present(game, DialogAlert, ShowAlertArgs{.Message = "Is all well?", .Title = "ALERT"})},
        {"Test CoinsTrail", [&game] { flyCoins(game); }},
    };
}

// A purchase that nobody has made, for those who read what the game reports.
void reportPurchase(const Game& game) {
    const MonetizationEventOfferData offer{
        .OfferReward = {100, 2}, .OfferPrice = 0.99F, .PackageKey = "22222222-f710-4650-8c6f-0e466bc0041f"};
    // Only the key differs, so that what was bought can be told from what was offered.
    MonetizationEventOfferData purchased = offer;
    purchased.PackageKey = "11111111-f710-4650-8c6f-0e466bc0041f";
    game.get<IAnalyticsProvider>().postMonetizationEvent({.offerOrigin = "CASHIER",
                                                          .triggerId = "MANUAL",
                                                          .saleId = "my_little_store",
                                                          .offers = {offer},
                                                          .purchased = purchased,
                                                          .vipPointsGain = 10,
                                                          .purchaseCount = 88},
                                                         {1000, 2});
}

// Also while they are shown, so that each can be compared with the next.
Entries sounds(const Game& game) {
    Entries entries;
    // The names are read from the folder, so a new sound needs no line here. The order in which a
    // folder is read isn't defined, hence the sort below.
    for (const auto& file : std::filesystem::directory_iterator(engine::contentPath("sounds"))) {
        if (file.path().extension() != ".sound") continue;
        const std::string name = file.path().stem();
        entries.push_back({name, [&game, name] { game.get<ISoundService>().play(name); }, true});
    }
    std::ranges::sort(entries, {}, &ConsoleEntry::Title);
    return entries;
}

// What the board between the machines of a world can tell.
Entries board(const Game& game) {
    Entries entries;
    // Without a screen there are no panels, so the list is empty and the page isn't listed.
    const Screen* screen = game.get<Navigation>().current();
    for (AdsPanel* panel : screen ? screen->object().getAllBelow<AdsPanel>() : std::vector<AdsPanel*>()) {
        for (const std::string& title : panel->titles())
            entries.push_back({title,
                               [panel = Ref<AdsPanel>(*panel), title] {
                                   // The panel may have gone with its screen since the page was
                                   // listed, and the Ref tells whether it is still there.
                                   if (panel) panel->show(title);
                               },
                               true});
    }
    return entries;
}

Entries offers(const Game& game) {
    Entries entries;
    auto& offers = game.get<DynamicPopupSubsystem>();
    // The entries point to the offers themselves, so the elements of popUps() have to stay in
    // place while the page is open.
    for (DynamicPopupModel& popup : offers.popUps())
        entries.push_back({popup.ID, [&] { offers.show(popup, nullptr); }});
    return entries;
}

Entries worlds(const Game& game) {
    Entries entries;
    for (const WorldData& world : game.get<WorldMapSubSystem>().worlds()) {
        const std::string name(WorldLook::of(world.ID).name);
        entries.push_back({name + " is open",
                           present(game, WidgetName::WorldOpenedPopup, WorldOpenedWidgetData{.WorldId = world.ID})});
        entries.push_back({name + ": goals", present(game, WidgetName::TargetPopup, TargetPopupWidgetData{world.ID})});
    }
    return entries;
}

// The casino does such favours only to testers.
template <class T>
Task<bool> isGranted(const Game& game, std::shared_ptr<Operation<T>> call) {
    // Waits for the answer and shows a refusal to the tester, so callers have only to stop when
    // this returns false.
    co_await call;
    if (call->isError()) game.get<ShowAlertSignal>().dispatch({.Message = call->error()});
    co_return !call->isError();
}

Task<> makeHourReady(const Game& game) {
    // The change was made at the casino, and the game's own bonus learns of it by sync().
    if (co_await isGranted(game, game.get<IServerAPI>().ask(calls::postHourlyBonusReady)))
        game.get<HourlyBonus>().sync();
}

// The casino counts one day on when it is claimed.
Task<> makeDayReady(const Game& game, int day) {
    auto& api = game.get<IServerAPI>();
    const auto now = static_cast<std::int32_t>(DateTimeUtil::timestamp() / 1000);
    // Day 1 can't be set as a streak, as that would be 1 - 2 = -1, so the start of the streak is
    // set to now. Day 2 sets 0 and day 21 sets 19, and the claim counts on from there.
    const bool isSet = day == 1 ? co_await isGranted(game, api.ask(calls::setDailyStreakStart, {now}))
                                : co_await isGranted(game, api.ask(calls::setDailyStreak, {.Value = day - 2}));
    // The bonus is made ready only once the streak is set; after a refusal the second call isn't
    // made.
    if (isSet && co_await isGranted(game, api.ask(calls::postDailyBonusReady))) game.get<DailyBonus>().sync();
}

Task<> giveWheel(const Game& game) {
    if (co_await isGranted(game, game.get<IServerAPI>().ask(calls::postSuperWheel, {})))
        game.get<SuperWheel>().offer({});
}

Entries bonuses(const Game& game) {
    constexpr int days = 21;
    Entries entries{{"Hourly Bonus", [&game] { makeHourReady(game); }}, {"Bonus Wheel", [&game] { giveWheel(game); }}};
    for (int day = 1; day <= days; day++) {
        entries.push_back({"Daily Bonus - Day " + std::to_string(day), [&game, day] { makeDayReady(game, day); }});
    }
    return entries;
}

// The next of some values, and after the last one the first.
template <class T>
ConsoleEntry choice(const std::string& title, T& value, std::vector<T> values) {
    // The values must be in ascending order, as the next one is the first that is greater: a bet
    // of 1000 goes to 10,000, one of 1,000,000 back to 0, and 500, which isn't listed, to 1000.
    // The value is held by reference and must outlive the entry. The menu stays and is built anew,
    // so the title shows the change.
    return {title + ": " + std::to_string(value),
            [&value, values] {
                const auto next = std::ranges::upper_bound(values, value);
                value = next == values.end() ? values.front() : *next;
            },
            true};
}

Entries autoTest(const Game& game, AutoTest& test) {
    Entries entries;
    // During a test only Stop is offered beside the results, so the settings can't be changed here
    // while machines are played.
    if (test.isPlaying()) {
        entries.push_back({"Stop", [&test] { test.stop(); }, true});
    } else {
        entries.push_back({"Test all machines", [&test] {
                               std::vector<std::string> all;
                               for (const MachineEntry* machine : titles()) all.emplace_back(machine->Name);
                               test.play(std::move(all));
                           }});
        const std::string here = game.get<ISlotServiceCommon>().getCurrentSlotID();
        if (!here.empty()) entries.push_back({"Test " + here, [&test, here] { test.play({here}); }});
        entries.push_back(
            {"Write machines to test, such as \"Machine001 Machine014\"", {}, false, [&test](const std::string& names) {
                 // The names aren't checked here: one that belongs to no machine gets its place in
                 // the report and fails with "doesn't exist".
                 const auto words = split(names);
                 test.play({words.begin(), words.end()});
             }});
        entries.push_back(choice("Bet", test.Bet, {0, 1000, 10'000, 100'000, 1'000'000}));
        // With 0 spins and no outcomes a machine is only entered, and passes if it comes to rest
        // and logs no error.
        entries.push_back(choice("Spins", test.SpinCount, {0, 10, 100, 1000}));
        entries.push_back(choice("Speed", test.Speed, {1, 4, 16}));
        entries.push_back(
            {test.UseGaffs ? "With outcomes" : "Without outcomes", [&test] { test.UseGaffs = !test.UseGaffs; }, true});
    }
    if (test.results().empty()) return entries;
    entries.push_back({"Copy the report", [&test] { Clipboard::copy(test.report()); }});
    // Listed during a test too, for the machines so far. A machine without faults has no entry
    // here, and one with several has an entry for each.
    for (const auto& [machine, faults] : test.results()) {
        for (const std::string& fault : faults) {
            entries.push_back({machine + ": " + fault, [&game, machine] {
                                   // A name that the tester has written may belong to no machine,
                                   // and then there is nowhere to go.
                                   if (findTitle(machine)) game.get<Navigation>().goTo(NavigationState::Slot, machine);
                               }});
        }
    }
    return entries;
}

Entries network(const Game& game) {
    auto& calls = game.get<CommSubsystem>();
    using enum CommSubsystem::Traffic;
    // Makes an entry that switches one treatment of calls on, or back to Flows if it is on
    // already. While calls wait, the page reads "Resume calls" and "Refuse calls", and pressing
    // the second goes straight from waiting to refusing.
    const auto direct = [&calls](std::string title, CommSubsystem::Traffic traffic) -> ConsoleEntry {
        if (calls.traffic() == traffic) return {"Resume calls", [&calls] { calls.direct(Flows); }, true};
        return {std::move(title), [&calls, traffic] { calls.direct(traffic); }, true};
    };
    return {direct("Pause calls", Waits),
            direct("Refuse calls", IsRefused),
            {"Stop calls", [&calls] { calls.breakOff(); }},
            {"Lose the connection", [&game] { game.get<HttpNetworkService>().forceConnectionLostSignal(); }}};
}

std::string scriptedWins(const ScriptedWinsSubSystem& wins) {
    if (!wins.available()) return "Scripted wins: not available";
    return format("Scripted win: spin {0}, trigger on {1}", {wins.counter(), wins.triggerSpinNumber()});
}

std::string usualDay(const SessionInfoModel& player) {
    // An average that isn't known reads as 0, just like one that is 0.
    return format(
        "Usual day: {0} coins, {1} spins of {2}",
        {player.DailyBetAmount.value_or(0), player.AverageDailySpins.value_or(0), player.AverageDailyBet.value_or(0)});
}

void clearFolder(const std::string& folder) {
    // With the error code, a folder that doesn't exist gives an empty walk instead of an
    // exception, and a file that can't be removed is left where it is. Only files go; the folders
    // stay.
    std::error_code ignored;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder, ignored)) {
        if (file.is_regular_file(ignored)) std::filesystem::remove(file, ignored);
    }
}

Entries system(const Game& game) {
    Entries entries{{"Reboot", [&game] { game.get<RebootSignal>().dispatch(); }},
                    {"Copy PID", [&game] { Clipboard::copy(game.get<SessionInfoModel>().PID); }},
                    {"Clear downloads", [&game] { game.get<AssetManager>().clearDownloads(); }},
                    {"Clear drawn pictures", [] { clearFolder(engine::userFolders().cache); }}};
    // The speed holds until something else sets it, such as AutoTest, which sets its own at each
    // machine and 1 at the end.
    for (const float speed : {0.1F, 0.5F, 1.0F, 4.0F})
        entries.push_back({format("Speed: {0:0.0}", {speed}), [speed] { World::current().setTimeScale(speed); }});
    return entries;
}

void addLines(Console& console, const Game& game, const AutoTest& test) {
    // These functions run only while their line is shown, at each look of the console.
    console.addLine("Player Info", [&game] {
        return "Spin index: " + std::to_string(game.get<IStatsService>().getStat(StatsKeys::WAGER_COUNT));
    });
    console.addLine("Scripted wins", [&game] { return scriptedWins(game.get<ScriptedWinsSubSystem>()); });
    console.addLine("average data", [&game] { return usualDay(game.get<SessionInfoModel>()); });
    // Switched on from the start, but it is empty and takes no room until a test has begun.
    console.addLine("Auto-test", [&test] { return test.results().empty() ? "" : test.progress(); }, true);
}

}  // namespace

Console& addConsole(ContextLayer& layer, const ISlotServiceCommon& slots) {
    // The first page that is added is the one chosen at first, so the menu begins with Outcomes.
    // The first line brings the Display page with it, which therefore stands second.
    auto& console = layer.add<Console>();
    console.addPage("Outcomes", [&slots] { return outcomes(slots); });
    // The function owns last and changes it at each look, hence mutable.
    console.addLine("FPS", [last = World::current().time()]() mutable { return framesPerSecond(last); });
    console.addLine("JP", [&slots] { return jackpots(slots); });
    // Lines are gathered from here on, not from when the page is first opened. LogLines can't be
    // copied, but std::function needs what can, so a shared pointer holds it.
    console.addPage("Log",
                    [lines = std::make_shared<LogLines>(engine::console::Level::Warning)] { return log(*lines); });
    return console;
}

void addConsole(ContextLayer& layer, const Game& game) {
    Console& console = addConsole(layer, game.get<ISlotServiceCommon>());
    // Added before the lines and the last page, which keep references to it.
    auto& test = layer.add<AutoTest>();
    addLines(console, game, test);
    console.addPage("Dialogs", [&game] { return dialogs(game); });
    console.addPage("BI", [&game] { return Entries{{"Monetization Offer", [&game] { reportPurchase(game); }}}; });
    console.addPage("Sounds", [&game] { return sounds(game); });
    console.addPage("Board", [&game] { return board(game); });
    console.addPage("Offers", [&game] { return offers(game); });
    console.addPage("Bonuses", [&game] { return bonuses(game); });
    console.addPage("Worlds", [&game] { return worlds(game); });
    console.addPage("System", [&game] { return system(game); });
    console.addPage("Network", [&game] { return network(game); });
    // The filter works on the text: it keeps lines from Info on that contain "API]".
    console.addPage("Calls",
                    [lines = std::make_shared<LogLines>(engine::console::Level::Info, "API]")] { return log(*lines); });
    console.addPage("AutoTesting", [&game, &test] { return autoTest(game, test); });
}

}  // namespace pyxa
