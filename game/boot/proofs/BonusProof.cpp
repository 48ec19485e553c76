/*
 * Presses the hourly and daily bonuses, gifts and wheels of a running game while the casino behind
 * it is silent, slow, broken or restarted, and compares the player's coins with what was shown or
 * booked. A Claimer plays the person: it enters, presses until the coins are there, and settles
 * until the game and the server agree. The fixture makes players and edits their records in the
 * casino's database, between visits and not during them. In most proofs the trouble begins just
 * before one press and ends soon after, so that the recovery is what gets measured.
 */
#include <gmock/gmock.h>

#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "core/utility/StringUtil.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/GiftDialog.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/navigation/Navigation.h"
#include "game/offers/PopupDialog.h"
#include "game/store/StoreDialog.h"
#include "game/ui/WinDialog.h"
#include "server/Database.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

// One running game with a person at it. Its helpers repeat presses until a state is reached, so
// they can start from wherever a trouble has left the player. Where a home folder is used twice,
// the first Claimer's block ends before the second one opens it.
struct Claimer : Buyer {
    using Buyer::Buyer;

    void enter() {  // and see their bonuses
        // A bonus counts as known once it is ready or has a countdown running; before that,
        // neither is true and a press would come too early.
        for (const char* name : {"HOURLY", "DAILY"})
            waitUntil([&] { return bonus(name).isReady() || bonus(name).secondsLeft() > 0; });
        run.frames(60);
    }
    ClaimBonus& bonus(const std::string& name) {
        // The cast gives both branches the common base type, as the conditional operator can't
        // find it for two sibling classes.
        return name == "DAILY" ? static_cast<ClaimBonus&>(game.get<DailyBonus>()) : game.get<HourlyBonus>();
    }
    std::int64_t credits() { return owned(ResourcesKeys::CREDITS); }
    // An offered wheel has no TotalText yet but an active button. A wheel that is still turning
    // for a prize lacks the active button, and one that has stopped has the text.
    bool isOfferedWheel() const {
        const auto* wheel = sees<WheelDialogWidget>();
        return wheel && !wheel->TotalText && wheel->Button->object().active();
    }
    // As somebody who wants their coins: presses what there is to press until they have them.
    void collect(const std::string& name) {
        // Each pass presses one thing at most, and a message comes first, then the wheel, then the
        // bonus itself. A claim that failed leaves the bonus ready, so a later pass simply presses
        // it again.
        waitUntil([&] {
            if (const auto* message = sees<AlertWidget>()) {
                press(message->PositiveButton);
            } else if (const auto* wheel = sees<WheelDialogWidget>()) {
                // Without a TotalText there is no prize to take yet, and pressing would take up
                // the offer of another spin.
                if (wheel->TotalText) press(wheel->Button);
            } else if (bonus(name).isReady()) {
                run.click(*run.world.find(name));
            }
            run.frames(10);
            // Three things must hold at once: the countdown runs, no wheel is left but one that is
            // merely offered, and the coins exceed those of the welcome. The last one holds from
            // the start for a player who already had more, so such callers compare the amounts
            // themselves.
            return bonus(name).secondsLeft() > 0 && (!sees<WheelDialogWidget>() || isOfferedWheel()) &&
                   credits() > welcome;
        });
        settle();
    }
    // Closes what is told to them, and waits until they have what the server has booked.
    void settle() {
        // The server is asked again in each pass that shows no message or gift, so coins still on
        // their way only make the wait longer. If the two sums stayed apart, the wait could not
        // end well.
        waitUntil([&] {
            if (const auto* message = sees<AlertWidget>()) press(message->PositiveButton);
            run.frames(30);
            return !isTold() && !sees<GiftWidget>() && credits() == booked(ResourcesKeys::CREDITS);
        });
    }
    void expectFree() {  // to go where they like, whatever else they are offered
        waitUntil([this] { return !isTold(); });
        // The offer is declined with its close button, so a wheel the player owns stays theirs.
        if (isOfferedWheel()) press(sees<WheelDialogWidget>()->CloseButton);
        waitUntil([this] { return !sees<WheelDialogWidget>(); });
        // Clicked again and again, as the way to the other worlds may still be covered for some
        // frames. The dialog itself is the proof that a click got through.
        waitUntil([this] {
            run.click(*run.world.find("AllMachines"));
            run.frames(10);
            return run.world.find("DialogWorldsNavigation") != nullptr;
        });
    }
};

// Its players share one casino, whose call and kind fields say which request goes wrong and how. A
// proof sets both, and puts kind back to None before it expects the player to get on.
struct Bonuses : BusyCasino {
    static void SetUpTestSuite() { Random::seedRun(3); }  // one wheel in 160 pays the jackpot, which shows otherwise

    // Somebody who has never been here, with all worlds open and a bag in their hands, on the eighth day in a row.
    std::string richNewcomer(int wheels = 0) {
        const std::string home = newcomer();
        {
            // This first visit comes before the update, which takes the row with the highest
            // number for the newcomer's.
            Claimer player(home);
            player.enter();
            player.game.end(player.run);
        }
        // DailyReadyAt is in milliseconds and lies a minute back, so the daily bonus is ready at
        // the next visit. The parameter sets how many spins of the super wheel the player owns,
        // none by default.
        server::Database(folder.path + "/casino/players.db")
            .run(
                "UPDATE players SET document = json_set(document, '$.Worlds', 9, '$.Resources.grand_gift', 1,"
                " '$.Resources.wheel', ?, '$.Bonuses.StreakDay', 6,"
                " '$.Bonuses.DailyReadyAt', (strftime('%s') - 60) * 1000)"
                " WHERE number = (SELECT max(number) FROM players)",
                {wheels});
        return home;
    }
};

TEST_F(Bonuses, EndWithCoinsWhateverTheCasinoDoes) {
    for (const auto& [name, call] : {std::pair("HOURLY", "/api/postHourlyBonus"), {"DAILY", "/api/postDailyBonus"}}) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(name) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            // Only the request is named here. The trouble starts after the player has entered, so
            // that it meets the press and not the way in.
            casino.call = call;
            Claimer player(newcomer());
            player.enter();
            casino.kind = kind;
            player.run.click(*player.run.world.find(name));
            // A message, a wheel or coins will do, as the outcome depends on the kind of trouble.
            // What may not happen is that the press leads to nothing.
            player.waitUntil([&] {
                return player.isTold() || player.sees<WheelDialogWidget>() || player.credits() > Buyer::welcome;
            });
            casino.kind = Trouble::None;
            player.collect(name);
            player.expectFree();
        }
    }
}

// The night has ended the player's session, and they press before the game has noticed.
TEST_F(Bonuses, AreThereWhenTheComputerWakes) {
    Claimer player(richNewcomer());
    player.enter();
    // Settled first, so that the gift which opens on entering is already part of the sum taken
    // below.
    player.settle();
    for (const char* name : {"HOURLY", "CollectGrown"}) {
        SCOPED_TRACE(name);
        const std::int64_t before = player.credits();
        // The place is worked out before the clock moves. Then no frame runs between the thirteen
        // hours and the press, and the game has no chance to notice them first.
        const Vec2 at = player.run.stage.toScreen(*player.run.world.find(name));
        StoppedClock::advance(std::chrono::hours(13));
        // Move, press and release arrive in a single frame, the very first one after the pause.
        player.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerMove, .position = at},
                                     {.kind = InputEvent::Kind::PointerDown, .position = at},
                                     {.kind = InputEvent::Kind::PointerUp, .position = at}});
        player.waitUntil([&] { return player.isTold() || player.credits() > before; });
        // The ended session has to be renewed without a word to the player: coins come, and no
        // message.
        EXPECT_FALSE(player.isTold());
        player.settle();
    }
}

// After so many frames they are in a machine, somewhere in the game's next start, or at home.
TEST_F(Bonuses, AreThereForThoseWhoLeaveAtAnyMoment) {
    for (const std::string name : {"HOURLY", "DAILY"}) {
        // The counts go from a press whose request has hardly left to one whose coins have long
        // been counted.
        for (const int frames : {0, 1, 3, 10, 40, 150, 450, 700, 900}) {
            SCOPED_TRACE(name + " after " + std::to_string(frames));
            const engine::ExpectErrors errors;
            const std::string home = newcomer();
            std::int64_t credits = 0;
            {
                Claimer player(home);
                player.enter();
                player.run.click(*player.run.world.find(name));
                player.run.frames(frames);
                // The first player walks off into a machine while the claim is under way, and has
                // to get the coins there.
                player.game.get<Navigation>().goTo(NavigationState::Slot, "Machine162");
                player.waitUntil(
                    [&] { return player.game.get<Navigation>().place().Destination == NavigationState::Slot; });
                player.collect(name);
                credits = player.credits();
            }
            {
                Claimer again(home);
                again.enter();
                // The second visit asks for nothing and must find the same sum, so what the first
                // one showed was really booked.
                EXPECT_EQ(again.credits(), credits);
            }
            const std::string other = newcomer();
            {
                Claimer player(other);
                player.enter();
                player.run.click(*player.run.world.find(name));
                player.run.frames(frames);
                // The second player ends the whole game instead. Whether the claim was booked by
                // then or not, collect leads to the same end at the next start: coins above the
                // welcome and a running countdown.
                player.game.end(player.run);
            }
            Claimer back(other);
            back.enter();
            back.collect(name);
        }
    }
}

// The casino is started anew after so many frames.
TEST(Bonus, OutlivesTheCasino) {
    for (const std::string name : {"HOURLY", "DAILY"}) {
        for (const int frames : {0, 1, 2, 5, 20, 300}) {
            SCOPED_TRACE(name + " after " + std::to_string(frames));
            const engine::ExpectErrors errors;
            const engine::TemporaryFolder folder;
            // This casino belongs to the one proof, unlike the fixture's, so it can be closed and
            // opened again.
            LoneCasino casino(folder.path + "/casino");
            Claimer player(folder.path);
            player.enter();
            player.run.click(*player.run.world.find(name));
            player.run.frames(frames);
            casino.close();
            // For these frames nobody answers, and the claim may fail in the game before the
            // casino returns.
            player.run.frames(30);
            casino.open();
            player.collect(name);
            player.expectFree();
        }
    }
}

// Both pay in the end, if not at once.
TEST_F(Bonuses, KeepWhatCouldNotBeOpened) {
    for (const std::string call : {"/api/postClaimGift", "/api/postNeverEndingClaim"}) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(call + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            const std::string home = richNewcomer();
            // Two visits to the same home: the first meets the trouble, the second doesn't and has
            // to pay what the first could not.
            for (const auto trouble : {kind, Trouble::None}) {
                casino.call = call;
                // Set before the game starts, because the gift opens by itself on entering and its
                // request has to meet the trouble as well.
                casino.kind = trouble;
                Claimer player(home);
                player.run.click(*player.run.world.find("CollectGrown"));
                player.run.frames(100);
                casino.kind = Trouble::None;
                player.settle();
                // Pressed once more, since the first press may have failed with the trouble.
                player.run.click(*player.run.world.find("CollectGrown"));
                player.settle();
                player.expectFree();
            }
            Claimer player(home);
            player.enter();
            EXPECT_GT(player.credits(), Buyer::welcome + 2'000'000 + 250'000);  // at least, of bag and counter
            // The one gift that the record began with is used up, so it can't pay again.
            EXPECT_EQ(player.game.get<PlayerResources>().getResource("grand_gift"), 0);
        }
    }
}

// A spin that was paid for is turned in the end, and once.
TEST_F(Bonuses, NeverLoseASuperWheel) {
    casino.call = "/api/playSuperWheel";
    for (const auto kind :
         {Trouble::None, Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
        SCOPED_TRACE(kind);
        const engine::ExpectErrors errors;
        Claimer player(richNewcomer(1));
        player.enter();
        player.settle();
        // The daily wheel has to be turned first; the super wheel is offered in its place
        // afterwards.
        player.collect("DAILY");
        player.waitUntil([&] { return player.isOfferedWheel(); });
        player.run.frames(30);
        player.look("7-super-wheel");
        // Taken after the daily prize, so that the bounds below measure the super wheel alone.
        const std::int64_t before = player.credits();
        casino.kind = kind;
        player.press(player.sees<WheelDialogWidget>()->Button);
        player.run.frames(100);
        casino.kind = Trouble::None;
        // The wheel is read before anything is pressed. The pass that closes it therefore goes
        // round once more, and the wait ends when a later pass finds no wheel.
        player.waitUntil([&] {
            const auto* wheel = player.sees<WheelDialogWidget>();
            if (const auto* message = player.sees<AlertWidget>()) {
                player.press(message->PositiveButton);
            } else if (wheel) {
                player.press(wheel->Button);
            }
            return !wheel;
        });
        player.settle();
        // Both bounds are 100'000 times those for the spin sold in the first world: 1'500'000
        // becomes 150'000'000'000, and 15'100'000 becomes 1'510'000'000'000.
        EXPECT_GE(player.credits(), before + 150'000'000'000);  // as the last world pays
        EXPECT_LE(player.credits(), before + 1'510'000'000'000) << "more than the jackpot";
        player.expectFree();
    }
}

// The spin is owned but not pressed. In the second visit the daily bonus is already taken, so the
// wheel has to be offered without any press.
TEST_F(Bonuses, OfferTheSuperWheelAgainToWhoeverLeavesBeforeItTurns) {
    const std::string home = richNewcomer(1);
    for (const bool isFirst : {true, false}) {
        Claimer player(home);
        // Only the first visit claims the daily bonus, which is what brings the offer.
        if (isFirst) {
            player.enter();
            player.settle();
            player.collect("DAILY");
        }
        player.waitUntil([&] { return player.isOfferedWheel(); });
        player.game.end(player.run);
    }
}

// Store and bonuses together: a spin is sold after the daily wheel, paid once and turned once.
TEST_F(Bonuses, SellASpinOfTheSuperWheel) {
    // The trouble strikes either the payment or the turn that follows it.
    for (const char* call : {"/api/postTransactionValidation", "/api/playSuperWheel"}) {
        for (const auto kind : {Trouble::None, Trouble::Silent, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            Claimer player(newcomer());
            player.enter();
            player.collect("DAILY");
            player.waitUntil([&] { return player.isOfferedWheel(); });
            const std::int64_t before = player.credits();
            casino.kind = kind;
            // This player owns no spin, so the same button that turns an owned wheel opens the
            // till here.
            player.press(player.sees<WheelDialogWidget>()->Button);
            player.waitUntil([&] { return player.sees<TillWidget>() != nullptr; });
            player.look("9-spin");
            player.press(player.sees<TillWidget>()->BuyButton);
            player.run.frames(100);
            casino.kind = Trouble::None;
            player.waitUntil([&] {  // presses the wheel's button until they have its prize
                auto* wheel = player.sees<WheelDialogWidget>();
                // A message is answered first, and the wheel is pressed only in a pass that had
                // none.
                if (!player.answer() && wheel) player.press(wheel->Button);
                return !wheel && !player.isTold();
            });
            player.settle();
            EXPECT_GE(player.credits(), before + 1'500'000);
            EXPECT_LE(player.credits(), before + 15'100'000) << "more than the jackpot";
            player.expectBooked();
            // The price of 699 has left the purse once. A repeated purchase would take it twice
            // and show here.
            EXPECT_EQ(player.owned(ResourcesKeys::PLAY_MONEY), Buyer::purse - 699);
            // The bought spin was booked as a wheel and used up by the turn.
            EXPECT_EQ(player.booked(ResourcesKeys::WHEEL), 0);
            player.expectFree();
        }
    }
}

// Compares the amounts on the screen with the coins that arrive, first for a gift and then for the
// daily wheel. Nothing is pressed before the gift, which has to open by itself.
TEST_F(Bonuses, BringWhatIsSeen) {
    Claimer player(richNewcomer());
    player.waitUntil([&] { return player.sees<GiftWidget>() != nullptr; });
    player.run.frames(40);
    player.look("1-gift");
    player.run.click(player.sees<GiftWidget>()->TapArea->object());
    player.run.frames(2);
    EXPECT_FALSE(player.sees<GiftWidget>()->HintText->object().active()) << "A press on the gift opens it";
    player.look("2-opened");
    std::string gift;
    player.waitUntil([&] {
        const auto* widget = player.sees<GiftWidget>();
        // The text is copied in each pass, as the widget is gone when the wait ends. What remains
        // is the last amount it showed.
        if (widget) gift = widget->CreditsText->text();
        return widget == nullptr;
    });
    player.settle();
    EXPECT_EQ(StringUtil::getPriceFormat(player.credits() - Buyer::welcome), gift);
    player.enter();

    // Taken after settling, so the gift's coins don't count towards the wheel's prize.
    const std::int64_t before = player.credits();
    player.run.click(*player.run.world.find("DAILY"));
    player.waitUntil([&] { return player.sees<WheelDialogWidget>() != nullptr; });
    player.run.frames(240);
    player.look("3-turning");
    player.run.frames(500);
    player.look("4-wheel");
    // After 240 + 500 = 740 frames the wheel must have stopped, because its total is read straight
    // away. collect then closes it, so the text has to be taken before.
    const std::string prize = player.sees<WheelDialogWidget>()->TotalText->text();
    player.collect("DAILY");
    EXPECT_EQ(StringUtil::getPriceFormat(player.credits() - before), prize);
    player.run.click(*player.run.world.find("DAILY"));
    player.run.frames(40);
    player.look("5-map");
}

// Two dialogs are queued, a win of 32'000 and then a gift, which may appear only when the win has
// reached the purse.
TEST_F(Bonuses, OpenAGiftOnceThePrizeBeforeItIsCounted) {
    using enum WidgetDisplayOptions;
    Claimer player(newcomer());
    auto& uiManager = player.game.get<PyxaUISubsystem>();
    uiManager.present(WidgetName::DialogWinTournament, Queue | Animated, WinDialogData{.Number = 32'000});
    uiManager.present(WidgetName::GiftRewardPopup, Queue | Animated, GiftWidgetData{.Gift = ResourcesKeys::MINOR_GIFT});
    player.waitUntil([&] { return player.sees<GiftWidget>() != nullptr; });
    // Space goes down and up in the first frame after the gift is there, before it is Activated.
    // Somebody who was hurrying the win along must not open the gift by it.
    player.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"},
                                 {.kind = InputEvent::Kind::KeyUp, .text = "Space"}});
    player.waitUntil([&] { return player.sees<GiftWidget>()->state() == WidgetState::Activated; });
    EXPECT_TRUE(player.sees<GiftWidget>()->HintText->object().active()) << "It was opened before anybody saw it";
    // The gift is still closed, so the welcome and the win are all they have.
    EXPECT_EQ(player.credits(), Buyer::welcome + 32'000);
    EXPECT_EQ(player.game.get<Rewards>().untilCounted(), 0) << "it covers their purse";
}

// The daily wheel is asked for 30 frames after the hourly bonus, while its coins may still be
// flying. By the time the wheel is Activated, nothing may be left to count.
TEST_F(Bonuses, CountTheHourBeforeTheWheelOfTheDay) {
    Claimer player(newcomer());
    player.enter();
    player.run.click(*player.run.world.find("HOURLY"));
    player.run.frames(30);
    player.run.click(*player.run.world.find("DAILY"));
    player.waitUntil([&] {
        const auto* wheel = player.sees<WheelDialogWidget>();
        return wheel && wheel->state() == WidgetState::Activated;
    });
    EXPECT_EQ(player.game.get<Rewards>().untilCounted(), 0) << "it covers their purse";
}

TEST_F(Bonuses, CelebrateTheJackpot) {
    // Set before the player comes, so that the jackpot doesn't depend on the luck of the seed.
    casino.flags.insert("Jackpot");
    Claimer player(newcomer());
    player.enter();
    player.run.click(*player.run.world.find("DAILY"));
    player.waitUntil([&] { return player.run.world.find("DialogWinDailyWheelJackpot") != nullptr; });
    player.run.frames(150);
    player.look("8-jackpot");
    player.collect("DAILY");
    player.expectFree();
}

// With one press: first by a bonus, then at a smaller bet, by a second chance, and at last in the store.
TEST_F(Bonuses, HelpThoseWhoRunOutOfCoins) {
    const std::string home = newcomer();
    // One visit with a changed record: the change is written first, then a game starts, enters a
    // machine and bets 100'000, and play checks what the player is offered. The update has no
    // WHERE, so it applies to all players of this casino.
    const auto visit = [&](const std::string& changes, const std::function<void(Claimer&, ISlotGame&)>& play) {
        server::Database(folder.path + "/casino/players.db")
            .run(("UPDATE players SET document = json_set(document, " + changes + ")").c_str());
        Claimer player(home);
        player.enter();
        player.game.get<Navigation>().goTo(NavigationState::Slot, "Machine029");
        // Asked for anew each time, since there is no slot game until the machine has loaded.
        const auto machine = [&] { return player.game.get<ISlotServiceCommon>().currentSlotGame(); };
        player.waitUntil([&] { return machine() && machine()->isIdle(); });
        machine()->setCurrentWager(100'000);
        machine()->play();
        play(player, *machine());
        player.game.end(player.run);
    };
    // Waits for a message, checks a part of its words, and takes up its offer with the positive
    // button.
    const auto tell = [](Claimer& player, const char* text, const char* name) {
        player.waitUntil([&] { return player.sees<AlertWidget>() != nullptr; });
        player.run.frames(40);
        player.look(name);
        EXPECT_THAT(player.sees<AlertWidget>()->MessageText->text(), testing::HasSubstr(text));
        player.press(player.sees<AlertWidget>()->PositiveButton);
    };
    {
        // The player's record comes with the first visit, and the updates below need a row to
        // change.
        Claimer newcomer(home);
        newcomer.game.end(newcomer.run);
    }
    visit("'$.Resources.credits', 30", [&](Claimer& player, ISlotGame& machine) {
        tell(player, "hourly bonus", "6-out-of-coins");
        player.waitUntil([&] {
            // More than 30 coins means that the hourly bonus has begun to arrive, and only then
            // does the pressing stop.
            if (player.credits() > 30) return true;
            machine.play();  // while the coins fly, and not with them: it might hold reels, and their bet
            return false;
        });
        player.run.frames(40);
        EXPECT_FALSE(player.sees<AlertWidget>()) << "they have coins, and need no wheel yet";
    });
    // Both bonuses become ready only decades from now, in milliseconds, so that neither can help
    // and the next kind of help has to come.
    const std::string later =
        ", '$.Bonuses.HourlyReadyAt', 4102444800000,"
        " '$.Bonuses.DailyReadyAt', 4102444800000";
    // The 60'000 coins don't cover a bet of 100'000 but do cover the 5'000 that the message names,
    // and the machine must really have changed to it.
    visit("'$.Resources.credits', 60000" + later, [&](Claimer& player, ISlotGame& machine) {
        tell(player, "It is now 5,000", "7-smaller-bet");
        EXPECT_EQ(machine.currentWagerAmount(), 5'000);
    });
    // Play is pressed in every pass until the popup comes, and these presses may not bring up a
    // message as well. The offer adds 1'000'000 to the 30 coins, which gives 1'000'030.
    visit("'$.Resources.credits', 30" + later, [&](Claimer& player, ISlotGame& machine) {
        player.waitUntil([&] {
            machine.play();  // as with a held space bar
            return player.sees<PopupWidget>() != nullptr;
        });
        player.run.frames(40);
        EXPECT_FALSE(player.sees<AlertWidget>()) << "though the next gift is far off, this one is here";
        player.press(player.sees<PopupWidget>()->ActionButtons[0]);
        player.waitUntil([&] { return player.credits() == 1'000'030; });
    });
    // With the second chance put off too, the store is all that is left.
    const std::string afterIt = later + ", '$.Offers.Popups.second_chance', 4102444800000";
    visit("'$.Resources.credits', 30" + afterIt, [&](Claimer& player, ISlotGame&) {
        tell(player, "your 20.00 play money", "9-to-the-store");
        player.waitUntil([&] { return player.sees<StoreWidget>() != nullptr; });
    });
    // Written between two visits, so that the machine starts with reels held at the bet of
    // 100'000. The coins are the same 60'000 as in the visit with the smaller bet, but now the bet
    // has to stay, because the held reels belong to it.
    server::Database(folder.path + "/casino/players.db")
        .run(
            "REPLACE INTO progress SELECT number, 'Machine029',"
            " '{\"PerBet\":{\"100000\":{\"HeldStops\":[3,-1,-1],\"GamesLeft\":[3,1,1]}}}' FROM players");
    visit("'$.Resources.credits', 60000" + afterIt, [&](Claimer& player, ISlotGame& machine) {
        tell(player, "Others take smaller ones", "10-held-bet");
        EXPECT_EQ(machine.currentWagerAmount(), 100'000);
    });
}

}  // namespace
}  // namespace pyxa
