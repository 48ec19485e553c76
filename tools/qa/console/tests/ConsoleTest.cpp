/*
 * Starts a game with the testers' console added, then works it by clicks and frames as a tester
 * would. The Tester constructor waits for loading to complete before a test body runs. From there
 * press opens pages and picks entries, and runUntil gives the game frames until the awaited state
 * is there. The fixtures with a LoneCasino name it as their first base, so that it exists before
 * Tester begins the game.
 */
#include <gmock/gmock.h>

#include "app/api/IServerAPI.h"
#include "app/api/records/Bonuses.h"
#include "app/session/ContextLayer.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerResources.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/Widget.h"
#include "engine/base/Clock.h"
#include "engine/base/Console.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/boot/proofs/Visit.h"
#include "game/navigation/Navigation.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/offers/PopupDialog.h"
#include "game/ui/SystemDialogs.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/SlotWinReactionsSubsystem.h"
#include "tools/qa/console/AutoTest.h"
#include "tools/qa/console/Pages.h"

namespace pyxa {
namespace {

// Members are built in this order and destroyed in reverse: the game needs the folder's path, and
// hush, which is given the game, goes first. It is optional because it is made only after
// game.begin.
struct Tester : testing::Test {
    const engine::TemporaryFolder folder;
    Game game{folder.path, true};
    engine::Run run;
    std::optional<Hush> hush;

    Tester() {
        game.Extras = [this](ContextLayer& layer) { addConsole(layer, game); };
        game.begin(run);
        hush.emplace(game, Visit());
        runUntil([this] { return game.get<LoadingMonitor>().getCurrentLoadingStep() == GameCodes::Complete; });
        run.frames(60);
    }
    // The condition is checked before the first frame, so a state that is there already costs
    // none. On a timeout ASSERT_LT leaves only this function and the caller goes on, so whoever
    // uses what they waited for has to check it again, as the tests do with shown and popup().
    void runUntil(const std::function<bool()>& isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, patience) << "It never ends";
            run.frames(1);
        }
    }
    void press(std::string_view button) {
        // Searches below the console alone, so an object elsewhere with the same name isn't taken.
        // A missing name fails the test, which makes every press a check as well.
        SceneObject* object = run.world.find("Console")->find(button);
        ASSERT_TRUE(object) << button;
        run.click(*object);
        run.frames(45);  // a second press at once would be a slip
    }
    std::vector<std::string> buttons() {
        std::vector<std::string> names;
        for (const auto& child : run.world.find("Console")->find("Content")->children()) names.push_back(child->name);
        return names;
    }
    std::vector<Widget*> widgets() const { return run.world.find("UI")->getAllBelow<Widget>(); }
};

// Where testers are guests like all others.
struct CasinoForAll {
    const engine::TemporaryFolder books;
    const LoneCasino casino{books.path};
};
struct TesterElsewhere : CasinoForAll, Tester {};

TEST_F(TesterElsewhere, HasNoConsole) {
    // The console object is still found here; it is inactive rather than absent.
    EXPECT_FALSE(run.world.find("Console")->activeInHierarchy());
}

TEST_F(Tester, SeesAnyDialogAtOnce) {
    press("console");
    press("Dialogs");
    // The names are read from the open page, so a dialog added to it later is tested without a
    // change here.
    const auto dialogs = buttons();
    press("console");
    for (const std::string& dialog : dialogs) {
        SCOPED_TRACE(dialog);
        // Taken before the press, because the new dialog is recognised as the widget that isn't in
        // this list.
        const auto before = widgets();
        press("console");
        press(dialog);
        Widget* shown = nullptr;
        runUntil([&] {
            const auto now = widgets();
            const auto added =
                std::ranges::find_if(now, [&](Widget* each) { return !std::ranges::count(before, each); });
            // Looked up afresh in every frame, so shown is null again if the widget goes away
            // before it is activated.
            shown = added == now.end() ? nullptr : *added;
            return shown && shown->state() == WidgetState::Activated;
        });
        if (!shown) return;
        run.frames(30);
        shown->dismiss(false);
        run.frames(90);
    }
}

struct CasinoWithoutDeals {
    const engine::TemporaryFolder books;
    const LoneCasino casino{books.path, true};
};
struct TesterWithoutDeals : CasinoWithoutDeals, Tester {};

TEST_F(TesterWithoutDeals, GoesOnWhenTheyAskForThem) {
    press("console");
    press("Dialogs");
    press("Deals");
    EXPECT_FALSE(run.world.find("UpliftingDeals"));
}

// The casino gives a gift now and then, and some only to those who lack coins.
TEST_F(Tester, SeesAnOfferWithAGiftWheneverTheyAsk) {
    runUntil([this] { return !game.get<DynamicPopupSubsystem>().popUps().empty(); });
    press("console");
    press("Offers");
    press("console");
    // The same offer comes twice to show that dismissing it doesn't use it up.
    for (const char* offer : {"daily_hello", "daily_hello", "second_chance"}) {
        SCOPED_TRACE(offer);
        press("console");
        press(offer);
        // A function rather than a stored pointer, since the popup is gone after its button is
        // clicked and the last wait has to see that.
        const auto popup = [this] { return run.world.find("UI")->getBelow<PopupWidget>(); };
        runUntil([&] { return popup() && popup()->state() == WidgetState::Activated; });
        if (!popup()) return;
        run.click(popup()->DismissButton->object());
        runUntil([&] { return !popup(); });
    }
}

TEST_F(Tester, GoesOnAfterAFault) {
    struct {
        int count = 0;
        void add() { count++; }
    } reboots;
    // Counts reboots, to show at the end that Escape closed the alert without restarting the game.
    game.get<RebootSignal>().addListener<&decltype(reboots)::add>(reboots);
    const engine::ExpectErrors errors;
    engine::console::write(engine::console::Level::Exception, "There is no such choice");
    run.frames(60);
    const auto* alert = run.world.find("UI")->getBelow<AlertWidget>();
    ASSERT_TRUE(alert);
    EXPECT_EQ(alert->MessageText->text(), "There is no such choice");
    run.frame(0.02F, {{.kind = engine::InputEvent::Kind::KeyDown, .text = "Escape"}});
    run.frames(60);
    EXPECT_FALSE(run.world.find("UI")->getBelow<AlertWidget>());
    EXPECT_EQ(reboots.count, 0);
}

TEST_F(Tester, HasTheDailyBonusOfAnyDay) {
    for (const int day : {1, 2, 21}) {
        press("console");
        press("Bonuses");
        press("Daily Bonus - Day " + std::to_string(day));
        auto& api = game.get<IServerAPI>();
        std::shared_ptr<Operation<BonusDailyResponse>> bonus;
        runUntil([&] {
            // One request is under way at a time. The first frame asks, later ones wait for the
            // answer, and an answer that isn't ready yet leads to a new request.
            if (!bonus || bonus->isDone()) {
                if (bonus && bonus->result().Data->IsReady) return true;
                bonus = api.ask(calls::getDailyBonus);
            }
            return false;
        });
        const auto claimed = api.ask(calls::postDailyBonus);
        runUntil([&] { return claimed->isDone(); });
        // The streak counts from zero: the button for day 1 gives 0, and that for day 21 gives 20.
        EXPECT_EQ(claimed->result().Data->Meta.Streak.Day, day - 1);
    }
}

TEST_F(Tester, LetsTheGamePlayByItself) {
    auto& test = game.get<AutoTest>();
    test.SpinCount = 2;
    test.Speed = 16;
    test.Bet = 1500;
    // Opens a dialog and a world's popup on purpose, so that the play begins with both in the way.
    // Further down neither may be left.
    press("console");
    press("Dialogs");
    press("Challenge");
    press("console");
    press("Worlds");
    press("Downtown is open");
    test.play({"Machine162", "Machine198"});
    test.play({"Machine001"});  // which has to wait for another time
    // Without this wait the later check for a scale of 1 would also pass if the game had never
    // been sped up.
    runUntil([&] { return run.world.time().scale == 16; });
    runUntil([&] { return !test.isPlaying(); });
    EXPECT_EQ(run.world.time().scale, 1);
    EXPECT_TRUE(game.get<SlotWinReactionsSubsystem>().isShowingReactionsComplete()) << "Wins are celebrated afterwards";
    for (const char* dialog : {"MCDialogCurrentInfo", "WorldOpenedPopup"})
        EXPECT_FALSE(run.world.find(dialog)) << "It hides the machines";
    // The whole report has to match, so the count of 2 and the two lines also show that Machine001
    // was not added to the running test.
    EXPECT_THAT(test.report(), testing::MatchesRegex("Version .*: bet 1500, 2 games, all outcomes\n"
                                                     "Machine162 Success\nMachine198 Success\n"));
    const auto& slots = game.get<ISlotServiceCommon>();
    EXPECT_GE(slots.currentSlotGame()->currentWagerAmount(), 1500);

    // A wager still under way could change the balance after it has been emptied.
    runUntil([&] { return !game.get<IWagerRequestsSender>().hasPendingOrActiveRequests(); });
    game.get<PlayerResources>().setCredits(0, ChangeType::Instant);
    test.play({"Machine162", "Machine198"});
    runUntil([&] { return !test.isPlaying(); });
    EXPECT_THAT(test.report(),
                testing::MatchesRegex(".*\nMachine162 Fail\n    there are no coins for .*\nMachine198 Fail\n.*"));

    press("console");
    press("AutoTesting");
    press("Write machines to test, such as \"Machine001 Machine014\"");
    run.frame(0.01F, {{.kind = engine::InputEvent::Kind::Text, .text = "Machine999 Machine162"}});
    run.frame(0.01F, {{.kind = engine::InputEvent::Kind::KeyDown, .text = "Return"}});
    // Stopped right after Return, before Machine162 can finish its spins. Machine999 keeps its own
    // reason, and only the machine still to be played is reported as stopped.
    test.stop();
    EXPECT_THAT(test.report(), testing::EndsWith("Machine999 Fail\n    doesn't exist\n"
                                                 "Machine162 Fail\n    Test manually stopped\n"));
    press("console");
    press("AutoTesting");
    press("Machine999: doesn't exist");  // those that do are entered
}

}  // namespace
}  // namespace pyxa
