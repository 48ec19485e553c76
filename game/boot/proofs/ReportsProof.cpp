/*
 * Plays visits and then reads the reports that reached the casino, to hold which events are told,
 * with which fields, and what must stay out of them. The fixture gives the tests the reports by
 * kind and, through told(), as a set of short names. The first tests follow ordinary play,
 * purchases and deals; others make chosen calls of the casino fail and expect the error number
 * that belongs to each. A test ends the game or goes on running frames until what it looks for can
 * have arrived.
 */
#include <gmock/gmock.h>

#include "app/api/IAnalyticsProvider.h"
#include "app/session/SessionInfoModel.h"
#include "engine/testing/ExpectErrors.h"
#include "game/account/PlayerProfile.h"
#include "game/account/SettingsDialog.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bonuses/SuperWheel.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/Journey.h"
#include "game/deals/UpliftingDealsSubsystem.h"
#include "game/machine/MachineScreen.h"
#include "game/store/PurchasingSubsystem.h"
#include "platform/device/OpenUDID.h"

namespace pyxa {
namespace {

using testing::HasSubstr;
using testing::IsSupersetOf;

struct Reports : TroubledCasino {
    // A reference, so it shows whatever has come in by the time it is read. Asking for a kind that
    // never came adds an empty text, so a check on it fails instead of throwing.
    std::map<std::string, std::string>& reports = casino.reports;

    // Each once, by what tells it from others of its kind: "flow map_opened".
    std::set<std::string> told() const {
        std::set<std::string> told;
        for (const auto& [kind, body] : casino.reportList) {
            std::string name = kind;
            // These keys give a name its second part, in this order and not that of the body;
            // those that are missing are skipped. They are matched letter for letter, so they have
            // to be spelled as the reports spell them.
            for (const char* key : {"step", "popup_id", "error_code", "bounus_source", "click_id"}) {
                const std::string before = "\"" + std::string(key) + "\":";
                const std::size_t at = body.find(before);
                if (at == body.npos) continue;
                // The value goes from behind the colon to the next comma or brace. In
                // {"step":"map_opened","x":1} the key is found at 1 and is 7 long, the comma is at
                // 20, so 12 characters from 8 on are taken; without quotes that makes "flow
                // map_opened". Values with a comma inside would be cut short.
                std::string value = body.substr(at + before.size(), body.find_first_of(",}", at) - at - before.size());
                std::erase(value, '"');
                name += " " + value;
            }
            told.insert(name);
        }
        return told;
    }
};

// Somebody comes for the first time, looks around, buys coins and plays.
TEST_F(Reports, TellWhatHappensButNotToWhom) {
    LocalDataService device(folder.path);
    // The order matters, as name and address are used by their index below. The session token can
    // join only once there is a session.
    std::vector<std::string> secrets{OpenUDID::get(device), "Ann Example", "ann@example.org"};
    {
        Buyer player(folder.path);
        secrets.push_back(player.game.get<SessionInfoModel>().sessionToken());
        player.game.get<PlayerProfile>().changeName(secrets[1]);
        player.game.get<PlayerProfile>().changeEmail(secrets[2]);
        // The message carries the device's id on purpose: its beginning must arrive in the error
        // report, the id must not.
        player.game.get<IAnalyticsProvider>().postErrorEvent({.ErrorMessage = "Nobody knows " + secrets[0]});
        const auto list = [&] { return player.run.world.find("DialogWorldsNavigation"); };
        player.click("AllMachines");
        player.waitUntil([&] { return list() != nullptr; });
        // One attempt at leaving may not be enough, so it is repeated, with frames in between,
        // until the list itself is gone.
        player.waitUntil([&] {
            player.run.frames(60);
            player.leaveDialog();
            return list() == nullptr;
        });
        player.click("STORE");
        player.waitUntil([&] { return player.run.world.find("coins_3") != nullptr; });
        player.run.frames(60);
        player.click("coins_3");
        // Whatever the purchase asks is answered round by round until the coins are there, which
        // is the sign that it went through.
        player.waitUntil([&] {
            player.answer();
            player.run.frames(10);
            return player.owned(ResourcesKeys::CREDITS) > Buyer::welcome;
        });
        player.game.get<Navigation>().goTo(NavigationState::Slot, "Machine162");
        auto& navigation = player.game.get<Navigation>();
        // Null as long as another screen is the current one, so the wait below has to ask for the
        // machine before it asks whether it is idle. Only after that wait may it be used
        // unchecked.
        const auto machine = [&] { return dynamic_cast<MachineScreen*>(navigation.current()); };
        player.waitUntil([&] { return machine() && machine()->machine().isIdle(); });
        machine()->machine().setCurrentWager(1000);
        machine()->machine().play();
        // Lets the game begin, or the wait that follows could find it not yet busy and be over
        // before anything was played.
        player.run.frames(1);
        player.waitUntil([&] { return !machine()->machine().game()->isBusy(); });
        player.game.end(player.run);
    }
    EXPECT_THAT(reports["transaction"], HasSubstr(R"("price":9.99)"));
    EXPECT_THAT(reports["transaction"], HasSubstr(R"("package_key":"coins_3")"));
    EXPECT_THAT(reports["transaction"], HasSubstr(R"("price_point":3)"));
    // The comma and the space belong to the pattern: without them a bet of 10000 would pass for
    // 1000, just as a tenth session would pass for the first further down.
    EXPECT_THAT(reports["spin"], HasSubstr(R"("bet_amount":1000, )"));
    EXPECT_THAT(reports["spin"], HasSubstr(R"("payer":true)"));
    EXPECT_THAT(reports["install"], HasSubstr(R"("session_count":1, )"));
    EXPECT_THAT(reports["start_session"], HasSubstr(R"("location_name":"map")"));
    EXPECT_THAT(reports["favorites_slots"], HasSubstr(R"("event_trigger":"start_session")"));
    EXPECT_THAT(reports["click_track"], HasSubstr(R"("click_id":"slots_map")"));
    EXPECT_THAT(reports["counter_event"], HasSubstr(R"("mini_game_status":"in_progress")"));
    EXPECT_THAT(reports["monetization_offer"], HasSubstr(R"("state":"completed")"));
    EXPECT_THAT(reports["monetization_offer"], HasSubstr(R"("offer_coins_amount":1100000, )"))
        << "not as the player saw it";
    EXPECT_THAT(reports["error"], HasSubstr("Nobody knows "));
    // Searches the text of all reports and not single kinds, since a secret may slip into any of
    // them.
    for (const std::string& secret : secrets) EXPECT_THAT(casino.allReports, Not(HasSubstr(secret)));
}

// On the first day the player learns their way, on the second they open the next world.
TEST_F(Reports, FollowAPlayerToTheSecondWorld) {
    // With a fixed seed the plays bring the same results on each run. Whether the next world opens
    // depends on them, so the seed and the plays below belong together.
    Random::seedRun(7);
    casino.flags.clear();
    {
        Journey player(folder.path);
        player.click("Settings");
        player.runUntil([&] { return player.run.world.find("UI")->getBelow<SettingsWidget>() != nullptr; });
        player.run.frames(60);
        player.run.click(player.run.world.find("UI")->getBelow<SettingsWidget>()->EditName->object());
        player.run.frames(60);
        player.click("CONFIRM");
        player.run.frames(60);
        player.click("close");
        player.run.frames(60);
        player.click("HOURLY");
        player.runUntil([&] { return player.credits() > Buyer::welcome; });
        player.click("welcome_vegas");
        player.runUntil([&] { return player.isAt(NavigationState::World); });
        player.run.frames(120);  // until they are there
        // The button is pressed directly, not by a click at its place on the screen. The world
        // behind it is still closed on this visit, so a dialog with GOT IT comes up instead of a
        // journey.
        player.get<Navigation>().current()->object().find("downtown")->get<Button>()->click();
        player.runUntil([&] { return player.run.world.find("GOT IT") != nullptr; });
        player.run.frames(120);
        player.click("GOT IT");
        player.run.frames(60);
        player.enter("Machine162");
        player.play(100'000, 8);
        player.play(1000, 12);
        player.game.end(player.run);
    }
    // The second visit, on the folder that the first one left, so the player goes on where they
    // stopped.
    Journey player(folder.path);
    player.enter("Machine162");
    player.play(1000, 30);
    // This dialog comes once the next world is open. If the plays stop short of that, the wait has
    // nothing to end it.
    player.runUntil([&] { return player.run.world.find("TAKE TOUR") != nullptr; });
    player.run.frames(200);
    player.click("TAKE TOUR");
    player.runUntil([&] { return player.isAt(NavigationState::World); });
    player.run.frames(120);
    player.game.end(player.run);
    // Other reports may come as well, and neither order nor number counts. A name without a second
    // part has none of the keys that told() looks for.
    EXPECT_THAT(told(), IsSupersetOf({
                            "flow loading_start",
                            "flow init_assets_start",
                            "flow init_assets_finish",
                            "flow login_start",
                            "flow login_finish",
                            "flow game_init_start",
                            "flow game_init_finish",
                            "flow loading_finish",
                            "install",
                            "start_session",
                            "favorites_slots",
                            "flow map_opened",
                            "popup edit_name",
                            "user_details",
                            "collect_bonus HOURLY",
                            "flow started_world_loading",
                            "flow finished_world_loading",
                            "flow slot_icon_loading_started",
                            "flow slot_icon_loading_finished",
                            "flow all_slots_loaded",
                            "popup navigation_target_popup",
                            "flow open_slot",
                            "flow slot_opened",
                            "open_slot",
                            "spin",
                            "counter_event",
                            "level_up",
                            "achievement_completed",
                            "worlds",
                            "popup World_unlocked_downtown",
                        }));
    // The place of a machine is told together with the world it stands in.
    EXPECT_THAT(casino.allReports, HasSubstr(R"("location_name":"Machine162_welcome_vegas")"));
    EXPECT_EQ(reports["error"], "");
}

// Takes two deals one after the other, the first for money and the second for free, and expects
// each to be told with its own number: the bought one as a transaction, the free one as a
// collected bonus.
TEST_F(Reports, CountTheDealsThatAreTaken) {
    Buyer player(folder.path);
    auto& deals = player.game.get<UpliftingDealsSubsystem>();
    // The operation has already begun when it is handed in; this sees it through. It must be done
    // and the current deal must have moved on, to 1 after the first and to 2 after the second, so
    // that the next one starts from the right place.
    const auto take = [&](std::int32_t taken, const std::shared_ptr<Operation<>>& deal) {
        player.waitUntil([&] {
            player.answer();
            player.run.frames(10);
            return deal->isDone() && deals.currentDeal() == taken;
        });
    };
    player.waitUntil([&] { return deals.isRunning(); });
    take(1, deals.buyDeal({.Origin = "uplifting_deals", .Packages = {"deal_1"}, .IsOneByOne = true}));
    take(2, deals.claimFreeDeal({}));
    player.game.end(player.run);
    // Only the key with its colon, to which the number is added: the first check looks for
    // "uplifting_deals_offer_number":1.
    const std::string number = R"("uplifting_deals_offer_number":)";
    EXPECT_THAT(reports["transaction"], HasSubstr(number + "1"));
    EXPECT_THAT(reports["collect_bonus"], HasSubstr(number + "2"));
}

// Whoever turns back at the till leaves the wheel, too.
TEST_F(Reports, TellThatTheSuperWheelIsLeft) {
    const PurchasableWheelData wheel{"super_wheel_spin", {.Slices = std::vector<WheelSlice>(12, {.Value = 1000})}};
    Buyer player(folder.path);
    // The wheel has to be paid for, so it is offered only once its price is known.
    player.waitUntil([&] { return !player.game.get<PurchasingSubsystem>().priceOf(wheel.PurchasableKey).empty(); });
    const auto offer = player.game.get<SuperWheel>().offer(wheel);
    // The pointer to member says both which dialog to wait for and which button of it to click:
    // with TillWidget::CancelButton it waits for a TillWidget. The dialog is looked up again for
    // the click, as frames have run since it was first seen.
    const auto press = [&]<class TDialog>(Ref<ButtonWidget> TDialog::* button) {
        player.waitUntil([&] { return player.sees<TDialog>() != nullptr; });
        player.run.frames(60);
        player.run.click((player.sees<TDialog>()->*button)->object());
        player.run.frames(60);
    };
    // The wheel's button leads to the till, cancelling there leads back to the wheel, and only
    // closing the wheel ends the offer. Each press waits for its own dialog, so the order can't be
    // changed.
    press(&WheelDialogWidget::Button);
    press(&TillWidget::CancelButton);
    press(&WheelDialogWidget::CloseButton);
    // The offer must come to an end for those who turn it down, too.
    player.waitUntil([&] { return offer->isDone(); });
    player.game.end(player.run);
    EXPECT_THAT(reports["monetization_offer"], HasSubstr(R"("state":"rejected")"));
}

// Those who make the game learn why somebody isn't let in.
TEST_F(Reports, TellWhyAStartFails) {
    const engine::ExpectErrors errors;
    // The trouble is set before the player exists, as the login is part of the start.
    casino.call = "/api/login";
    casino.kind = Trouble::Refusing;
    Player player(folder.path);
    player.waitUntil([&] { return player.isTold(); });
    // The player is told first; the report gets another 120 frames to reach the casino.
    player.run.frames(120);
    EXPECT_THAT(reports["error"], HasSubstr(R"("error_title":"loginFailed")"));
}

// A casino that is short of something lets the player in all the same, and its makers learn what is missing.
TEST_F(Reports, TellWhatTheCasinoRefuses) {
    // Each case names a call, the way it fails and the number expected for it. One call can have
    // several numbers: refused packages give 117, broken ones 118.
    const std::tuple<const char*, Trouble::Kind, const char*> cases[] = {
        {"/assets/manifest.json", Trouble::Broken, "error 5"},  // none is stored yet
        {"/api/getIAPPackages", Trouble::Refusing, "error 117"}, {"/api/getIAPPackages", Trouble::Broken, "error 118"},
        {"/api/getHourlyBonus", Trouble::Silent, "error 18"},    {"/api/getHourlyBonus", Trouble::Refusing, "error 20"},
        {"/api/getDailyBonus", Trouble::Silent, "error 30"},     {"/api/getDailyBonus", Trouble::Refusing, "error 32"},
    };
    for (const auto& [call, kind, report] : cases) {
        const engine::ExpectErrors errors;
        // Set before the player is made, since these calls belong to the way in.
        casino.call = call;
        casino.kind = kind;
        Buyer player(folder.path);
        // Long enough for the silent cases, too, where no answer comes that could be turned into
        // an error sooner.
        player.run.frames(600);
        casino.kind = Trouble::None;
        player.booked(ResourcesKeys::CREDITS);  // it answers again
        player.run.frames(120);
        player.game.end(player.run);
        // The reports of earlier cases are still in the list, so each case needs a number of its
        // own; a shared one would already be there.
        EXPECT_TRUE(told().contains(report)) << call << ": " << report;
    }
}

// At the lowest bet no machine has tokens for the player's boxes.
TEST_F(Reports, TellOfTooLowABet) {
    Buyer player(folder.path);
    auto& navigation = player.game.get<Navigation>();
    const auto machine = [&] { return dynamic_cast<MachineScreen*>(navigation.current()); };
    navigation.goTo(NavigationState::Slot, "Machine162");
    player.waitUntil([&] { return machine() && machine()->machine().isIdle(); });
    machine()->machine().setCurrentWager(100);
    // Each round clears away a dialog that may lie over the machine, then presses all buttons of
    // the panel, until one of the presses has been told. The report's name is the kind followed by
    // its click_id.
    player.waitUntil([&] {
        player.run.frames(60);
        player.leaveDialog();
        for (Button* button : buttonsIn(*player.run.world.find("BoxesPanel"), player.run)) button->click();
        return told().contains("click_track unavailable_counter_increase_bet");
    });
}

// From the lobby, too, the way to the gift boxes is told.
TEST_F(Reports, TellOfThePressOnTheTokens) {
    Buyer player(folder.path);
    // The press is repeated because a dialog that has come up unasked may take its place in a
    // round.
    player.waitUntil([&] {
        player.run.frames(60);
        player.leaveDialog();
        player.click("BoxesMedal");
        return told().contains("click_track available_counter_intro");
    });
}

// A new challenge introduces itself, unless something else has come to the player unasked on that visit.
TEST_F(Reports, TellOfAnIntroduction) {
    // The name that told() makes of a popup report with the popup_id Intro_challenge.
    const auto isTold = [this] { return told().contains("popup Intro_challenge"); };
    {
        // A visit to clear the way: with the first steps seen and the daily bonus taken, less is
        // left that could come before the introduction.
        Buyer player(folder.path);
        player.game.get<FirstSteps>().setAllSeen();
        player.game.get<IServerAPI>().ask(calls::postDailyBonus);  // which would come first
        player.booked(ResourcesKeys::CREDITS);
        player.game.end(player.run);
    }
    // Something else may come first on a visit, so there are up to four of them, and no more once
    // the introduction has been told.
    for (int visit = 0; visit < 4 && !isTold(); visit++) {
        // Before each visit the player gets four worlds and loses the stored challenge, so that
        // there is a new one to introduce. The inner json_set works first, and json_remove on its
        // result.
        server::Database(folder.path + "/casino/players.db")
            .run("UPDATE players SET document = json_remove(json_set(document, '$.Worlds', 4), '$.Challenge')");
        Buyer player(folder.path, {.isNewcomer = true});
        // Ten rounds of sixty frames, each getting rid of what has come up so that the next thing
        // can follow.
        for (int i = 0; i < 10; i++) {
            player.run.frames(60);
            player.click("SKIP");
            player.leaveDialog();
        }
        player.game.end(player.run);
    }
    EXPECT_TRUE(isTold());
}

// What goes wrong later on, too.
TEST_F(Reports, TellWhatIsRefusedToWhoIsThere) {
    // A case that gives only a report and an act needs no troubled call: the act itself is what
    // goes wrong. Where a call is named, it is refused unless another kind is given.
    struct Case {
        const char* report;
        std::function<void(Buyer&)> act;
        const char* call = "";
        Trouble::Kind kind = Trouble::Refusing;
        int refusal = 0;
    };
    const auto turnWheel = [](Buyer& player) { player.game.get<SuperWheel>().offer({}); };
    // Makes an act out of a package's name. The inner function keeps a copy of the pointer, which
    // stays good after buy() returns because the names are literals.
    const auto buy = [](const char* package) {
        return [package](Buyer& player) { player.game.get<PurchasingSubsystem>().buy(package, {}); };
    };
    // The names are chosen to fail by themselves where no call is given: a package that isn't
    // sold, or a word where a level should be a number.
    const Case cases[] = {
        {"error 40", turnWheel, "/api/getAvailableBonusWheel", Trouble::Broken},
        {"error 41", turnWheel, "/api/getAvailableBonusWheel"},
        {"error 121", buy("last_years_offer")},
        {"error 128", buy("coins_2"), "/api/postTransactionValidation", Trouble::Refusing, ResponseCodes::ErrorFraud},
        {"error 217",
         [](Buyer& player) {
             player.game.get<ResourceParametersModel>().mergeParameters({{"slot.big_win_level", "many"}});
         }},
        {"error 224", [](Buyer& player) { player.game.get<BingoSubsystem>().load(); }, "/api/getBingoGame"},
    };
    const engine::ExpectErrors errors;
    // One player goes through all cases, unlike in the test of the start, and is made before the
    // first trouble is set. Each failure must therefore leave the game fit for the next.
    Buyer player(folder.path);
    for (const Case& each : cases) {
        // The trouble has to be in place before the act, which may ask the casino at once.
        casino.call = each.call;
        casino.refusal = each.refusal;
        casino.kind = each.kind;
        each.act(player);
        // Some acts open dialogs, such as those of a purchase, which have to be answered before
        // the failing call is reached. Thirty rounds of thirty frames leave time for that and for
        // the report.
        for (int i = 0; i < 30; i++) {
            player.answer();
            player.run.frames(30);
        }
        // Without trouble again, the casino can be asked for the booked credits and the next case
        // starts from a casino that answers.
        casino.kind = Trouble::None;
        player.booked(ResourcesKeys::CREDITS);
        EXPECT_TRUE(told().contains(each.report)) << each.report;
    }
}

}  // namespace
}  // namespace pyxa
