/*
 * Takes mini-challenges from the first game to the paid reward and disturbs them on the way.
 * Challenger is the player: playUntil() alternates answer(), which deals with open dialogs, and
 * playOn(), which takes one step towards the task, until a condition holds. The tests set up their
 * tasks by writing to the casino's database while no game is running, and the next Challenger on
 * the same folder finds them there. Whether a reward was paid is judged by the credits in the game
 * and those booked by the server.
 */
#include "app/api/IServerAPI.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/GiftDialog.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/boot/proofs/Journey.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/boot/proofs/Trouble.h"
#include "game/challenges/MiniChallengeDialog.h"
#include "game/challenges/MiniChallengeUtility.h"
#include "game/lobby/WorldParts.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/ui/Rewards.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// Somebody who does what the challenges ask for, and presses what there is to press.
struct Challenger : Journey {
    // Without it some tasks would take a whole evening.
    const std::map<ChallengeType, WinType> LUCK = {{ChallengeType::Win_count, WinType::small_win},
                                                   {ChallengeType::Consecutive_win, WinType::small_win},
                                                   {ChallengeType::Single_win, WinType::medium_win},
                                                   {ChallengeType::Big_win_count, WinType::big_win}};
    engine::Random random;

    using Journey::Journey;

    MiniChallengeSubsystem& challenges() const { return get<MiniChallengeSubsystem>(); }
    // Null means either that there is no UI yet or that it holds no such widget, so callers need
    // only one check.
    template <class T>
    T* sees() const {
        const SceneObject* ui = run.world.find("UI");
        return ui ? ui->getBelow<T>() : nullptr;
    }
    // An error gives -1, which keeps a failed request from looking like an account without
    // credits.
    std::int64_t booked() {  // by the server
        const auto resources = get<IServerAPI>().ask(calls::getResources);
        runUntil([&] { return resources->isDone(); });
        return resources->isError() ? -1 : sum(resources->result().Data->Items, ResourcesKeys::CREDITS);
    }
    // Needs the dialog to be open: false can mean an unfinished task as well as a closed dialog.
    bool hasReward() const {
        const auto* dialog = sees<MiniChallengeDialogWidget>();
        return dialog && dialog->Strip->find("COLLECT");
    }
    // The button is held by a Ref because its dialog may go away during the 60 frames, in which
    // case nothing is clicked.
    void press(Ref<ButtonWidget> button) {
        run.frames(60);  // until it is there, if it stays
        if (button) run.click(button->object());
        run.frames(2);
    }
    // Presses one button at most, an alert's before all others. The order of the names matters:
    // with both COLLECT and close on show, the reward is taken before the dialog is closed.
    void answer() {  // and close whatever else has opened
        if (const auto* message = sees<AlertWidget>()) return press(message->PositiveButton);
        const SceneObject* ui = run.world.find("UI");
        for (const char* name : {"COLLECT", "close", "CANCEL"}) {
            for (ButtonWidget* button : ui->getAllBelow<ButtonWidget>()) {
                if (button->object().name == name) return press(button);
            }
        }
    }
    // Does one step and returns, so that playUntil() can look for dialogs in between. Nothing
    // happens while the challenge dialog is open or no challenge is active. A task bound to no
    // machine is played on Machine162, and a busy machine is offered a choice instead of a new
    // game.
    void playOn() {
        if (sees<MiniChallengeDialogWidget>() || !challenges().isMiniChallengeActive()) return;
        if (challenges().type() == ChallengeType::Hourly_bonus_count) return claimBonus();
        const std::string place = challenges().slotId().empty() ? "Machine162" : challenges().slotId();
        if (!isAt(NavigationState::Slot) || get<Navigation>().place().DestinationId != place) enter(place);
        if (!machine().isIdle()) return choose();
        machine().setCurrentWager(challenges().challenge().Variables.average_daily_bet);  // the task was written for it
        // Must come before play(), so that the script is in place when the game starts. Types that
        // are not in LUCK are played as chance has it.
        if (const auto luck = LUCK.find(challenges().type()); luck != LUCK.end())
            machine().playScriptedSession(luck->second);
        machine().play();
    }
    // Picks one of the open buttons at random. If there are none, it has merely let 60 frames
    // pass, which also gives a running game time to end.
    void choose() {  // of what the machine may lay before them
        run.frames(60);
        const auto choices = buttonsIn(machine().object(), run);
        if (!choices.empty()) run.click(choices[random.below(static_cast<std::uint32_t>(choices.size()))]->object());
    }
    // The order counts: the server's reply is awaited first, then sync() gets ten frames to bring
    // the game up to date, and only then is the bonus claimed.
    void claimBonus() {
        const auto ready = get<IServerAPI>().ask(calls::postHourlyBonusReady);
        runUntil([&] { return ready->isDone(); });
        get<HourlyBonus>().sync();
        run.frames(10);
        get<HourlyBonus>().claim();
        run.frames(30);
    }
    // Dialogs are answered before the next game is begun, as playOn() does nothing behind the
    // challenge dialog. The condition is checked first, so nothing is pressed if it already holds.
    void playUntil(const std::function<bool()>& isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            // A failed ASSERT leaves only this function. The test that called it runs on, and its
            // later checks may fail as a consequence.
            ASSERT_LT(Clock::seconds() - begin, 10 * patience)
                << "Nobody gets beyond " << challenges().challenge().Progress << " of " << challenges().goal() << " in "
                << challenges().challenge().Type;
            answer();
            playOn();
            run.frames(1);
        }
    }
};

// A player who has opened four worlds. The fifth asks for three challenges.
struct Challenges : testing::Test {
    const engine::TemporaryFolder folder;
    LoneCasino casino{folder.path + "/casino", true};

    // The first session exists only to have the casino create the player. It is over and destroyed
    // before the row is changed, so no running game holds the old values. Emptying the goals makes
    // the count of finished challenges start afresh.
    Challenges() {
        {
            Challenger first(folder.path);
            first.game.end(first.run);
        }
        server::Database(folder.path + "/casino/players.db")
            .run(
                "UPDATE players SET document = json_set(document, '$.Worlds', 4, '$.Resources.credits', 1000000000, "
                "'$.Goals.Items', json('[]'))");
    }

    // Call it before the Challenger is built, as it changes the database and not a running game.
    // It replaces the whole challenge, and json(?) stores the text as an object instead of a
    // string. The task is a copy, so the caller's own stays as it was.
    void give(MiniChallengeResponseData task) {  // which is done at the first step, and their only one
        if (task.Target.empty()) task.Target = {1};
        task.EndTime = 9'000'000'000'000;
        task.BatchSize = 1;
        task.Status = "started";
        server::Database(folder.path + "/casino/players.db")
            .run("UPDATE players SET document = json_set(document, '$.Challenge', json(?))", {engine::toJson(task)});
    }
    // The game keeps running for the given number of frames while the casino is closed, so
    // whatever it sends in that time meets no server.
    void cutOff(Challenger& player, int frames) {
        casino.close();
        player.run.frames(frames);
        casino.open();
    }
};

// Gives -1 if there is no such goal, to tell that apart from a goal at 0.
std::int64_t challengesDone(const Challenger& player) {
    for (const auto& goal : player.get<AchievementSubsystem>().currentAchievements()) {
        if (goal.ID == AchievementID::challenges) return goal.CurrentValue;
    }
    return -1;
}

// Goes through a whole batch and interrupts the first three tasks at their reward, each in another
// way: the casino is away before COLLECT, or right after it, or the player ends the game and
// returns. The player is optional so that the old game can be destroyed before a new one starts on
// the same folder.
TEST_F(Challenges, AreDoneByPlayingAndPaidOnce) {
    Random::seedRun(3);
    const engine::ExpectErrors errors;
    std::optional<Challenger> player(folder.path);
    const int batch = player->get<MiniChallengeSubsystem>().challenge().BatchSize;
    for (int task = 0; task < batch; task++) {
        SCOPED_TRACE(task);
        // The index wraps at the end of the batch. With a batch of 3, tasks 0, 1 and 2 are over
        // when the index is 1, 2 and 0.
        const auto isNext = [&] { return player->challenges().challenge().Index == (task + 1) % batch; };
        // Stops with the reward on show but not taken, which is the moment to interrupt. Later
        // tasks, if there are any, are played through without a stop.
        if (task < 3) player->playUntil([&] { return player->hasReward(); });
        if (task == 0) cutOff(*player, 300);  // before the player takes it
        if (task == 1) {
            player->answer();
            cutOff(*player, 30);  // while they do
        }
        if (task == 2) {  // and come back later
            player->game.end(player->run);
            player.reset();
            player.emplace(folder.path);
        }
        player->playUntil(isNext);
    }
    player->playUntil([&] { return !player->sees<MiniChallengeDialogWidget>() && !player->sees<AlertWidget>(); });
    EXPECT_EQ(challengesDone(*player), 3);
    // The two may differ for a while as the last reward is counted and booked, so this waits for
    // them to meet instead of comparing once.
    player->runUntil([&] { return player->credits() == player->booked(); });
    player->game.end(player->run);
}

// claimBonus() is called directly and no dialog is answered, so the challenge dialog has to open
// by itself once the bonus counts.
TEST_F(Challenges, AreDoneOnceTheBonusThatTheyAskedForIsCounted) {
    give({.ID = "bonus", .Type = "hourly_bonus_count", .BatchGifts = {""}});
    Challenger player(folder.path);
    player.runUntil([&] { return player.challenges().isMiniChallengeActive(); });
    player.claimBonus();
    player.runUntil([&] {
        const auto* dialog = player.sees<MiniChallengeDialogWidget>();
        // An activated dialog has finished opening; its mere presence would be too early for the
        // checks below.
        return dialog && dialog->state() == WidgetState::Activated;
    });
    EXPECT_TRUE(player.hasReward());
    EXPECT_EQ(player.get<Rewards>().untilCounted(), 0) << "it covers their purse";
    player.game.end(player.run);
}

// The sign is pressed ten frames after the game starts, without waiting for the machine to be
// idle. The dialog must nevertheless come up with COLLECT on it.
TEST_F(Challenges, AreShownWithTheirRewardToWhomPressesTheirSignInTheLastGame) {
    give({.ID = "spin", .Type = "spin_count", .BatchGifts = {""}});
    Challenger player(folder.path);
    player.runUntil([&] { return player.challenges().isMiniChallengeActive(); });
    player.enter("Machine162");
    player.machine().play();
    player.run.frames(10);
    player.click("MCIcon");
    player.runUntil([&] { return player.sees<MiniChallengeDialogWidget>() != nullptr; });
    EXPECT_TRUE(player.hasReward());
    player.game.end(player.run);
}

// The machine has filled some of its keg at a lower bet. It stays there as long as games at that bet count.
TEST_F(Challenges, LeadToMachinesAtABetThatCounts) {
    Random::seedRun(3);
    const std::string place = "Machine130";
    std::int64_t usual = 0;
    {
        Challenger player(folder.path);
        usual = player.get<ISlotServiceCommon>().nextWager();
        player.enter(place);
        // Three games at half the usual bet leave something in the keg, and the stored state
        // carries over to the sessions below, which use the same folder.
        player.play(usual / 2, 3);
        player.game.end(player.run);
    }
    // If the usual bet were 1000, the first round would ask for at least 500, and the machine
    // should stay at 500. The second would ask for 1000, so the bet must leave 500 and be 1000 or
    // more. The keg was filled at 500 and must say so in both rounds.
    for (const std::int64_t least : {usual / 2, usual}) {
        give({.ID = "bets",
              .Type = "spin_above_count",
              .Target = {1, least},
              .BatchGifts = {""},
              .ActiveForSlots = {place}});
        Challenger player(folder.path);
        player.runUntil([&] { return player.challenges().isMiniChallengeActive(); });
        player.challenges().goToSpecificSlot();
        player.runUntil([&] { return player.isAt(NavigationState::Slot) && player.machine().isIdle(); });
        const std::int64_t bet = player.machine().currentWagerAmount();
        EXPECT_EQ(player.machine().gatheredBet(), usual / 2);
        EXPECT_GE(bet, least);
        EXPECT_EQ(bet == usual / 2, least == usual / 2) << bet;
        player.game.end(player.run);
    }
}

// The machine plays by itself. Whoever closes the dialog instead of pressing COLLECT gets the coins first.
TEST_F(Challenges, LetTheirGiftsCoverNoGame) {
    Random::seedRun(3);
    give({.ID = "gift", .Type = "spin_count", .Reward = 70'000, .BatchGifts = {"minor_gift"}});
    Challenger player(folder.path);
    player.runUntil([&] { return player.challenges().isMiniChallengeActive(); });
    player.enter("Machine162");
    // Holding the button instead of clicking it starts automatic play, as checked below. One
    // counted game then finishes the task.
    player.hold(*player.machine().frontPanel().object().find("Spin"));
    player.runUntil([&] { return player.hasReward(); });
    player.press(player.sees<MiniChallengeDialogWidget>()->Close);
    EXPECT_TRUE(player.machine().isAutoPlay());
    bool hasPlayed = false;
    player.runUntil([&] {
        // Collected at every look, because a game that began and ended before the gift opened
        // would be missed by a single check at the end.
        hasPlayed |= player.machine().game()->isBusy();
        const auto* gift = player.sees<GiftWidget>();
        return gift && gift->state() == WidgetState::Activated;
    });
    EXPECT_FALSE(hasPlayed);
    player.game.end(player.run);
}

// Whatever becomes of the claim, the player has the reward in the end, and once.
TEST_F(TroubledCasino, PaysAChallengeOnce) {
    constexpr std::int64_t reward = 70'000;
    // One more game takes the progress from 1 to the target of 2. As the batch has three tasks,
    // another follows, and a claim that went through shows as index 1.
    const MiniChallengeResponseData almostDone{.ID = "nearly",
                                               .Type = "spin_count",
                                               .Target = {2},
                                               .Reward = reward,
                                               .EndTime = 9'000'000'000'000,
                                               .Progress = 1,
                                               .BatchSize = 3,
                                               .Status = "started",
                                               .BatchGifts = {"", "", "minor_gift"}};
    // The call to be disturbed. The kind of trouble is set just before COLLECT is pressed and
    // lifted 300 frames later, so the game that finishes the task is not affected.
    casino.call = "/api/postClaimInbox";
    for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
        SCOPED_TRACE(kind);
        const engine::ExpectErrors errors;
        // Each kind of trouble gets a new player with a folder of their own, while the casino and
        // its database stay the same. That is why the update below picks the highest player
        // number: it belongs to the one who has just joined.
        const engine::TemporaryFolder home;
        std::filesystem::create_directories(home.path + "/casino");
        std::filesystem::copy(folder.path + "/casino/secrets.json", home.path + "/casino");
        {
            Challenger first(home.path);
            first.game.end(first.run);
        }
        server::Database(folder.path + "/casino/players.db")
            .run(
                "UPDATE players SET document = json_set(document, '$.Worlds', 2, '$.Challenge', json(?)) WHERE number ="
                " (SELECT max(number) FROM players)",
                {engine::toJson(almostDone)});
        std::int64_t before = 0;
        {
            Challenger player(home.path);
            player.playUntil([&] { return player.hasReward(); });
            // They may have begun a game more than the task needed, while the casino was slow to answer.
            player.runUntil([&] { return !player.machine().game()->isBusy(); });
            // Read once the last game is over, so that only the reward can still change it. Paid
            // once, the credits end 70'000 higher; paid twice, it would be 140'000.
            before = player.credits();
            casino.kind = kind;
            player.run.frames(27);  // in a hurry, before the card has counted what was done
            player.run.click(*player.sees<MiniChallengeDialogWidget>()->Strip->find("COLLECT"));
            player.run.frames(300);
            casino.kind = Trouble::None;
            player.run.frames(900);
            player.game.end(player.run);
        }
        // A second session on the same folder must finish whatever the first left open, with the
        // casino answering normally again.
        Challenger player(home.path);
        const auto isPaid = [&] { return player.credits() == before + reward && player.booked() == before + reward; };
        player.runUntil([&] {
            player.answer();
            return isPaid();
        });
        // Being paid is not the end of the test: a second payment that came late would show up
        // during these frames.
        player.run.frames(900);
        EXPECT_EQ(player.credits(), before + reward);
        EXPECT_EQ(player.booked(), before + reward);
        EXPECT_EQ(player.challenges().challenge().Index, 1);
        player.game.end(player.run);
    }
}

// The player looks at a task whose time ends, and is told the one that takes its place.
TEST_F(Challenges, MakeWayForOthers) {
    Challenger player(folder.path);
    player.runUntil([&] { return player.challenges().isMiniChallengeActive(); });
    // The dialog must be open, as it is used without a check. Exactly one label may carry the
    // task's text, so a task shown twice fails as well as one not shown.
    const auto isTold = [&] {
        const MiniChallengeSubsystem& challenges = player.challenges();
        const std::string task =
            upperCase(MiniChallengeUtility::getMcDescription(challenges.type(), challenges.challenge().Target));
        const auto texts = player.sees<MiniChallengeDialogWidget>()->Strip->getAllBelow<Label>();
        return std::ranges::count(texts, task, &Label::text) == 1;
    };
    player.click("MCIcon");
    player.runUntil([&] { return player.sees<MiniChallengeDialogWidget>() != nullptr; });
    EXPECT_TRUE(isTold());
    const std::string first = player.challenges().challenge().ID;
    // Moves the clock by just the time that the task has left, so that it expires without waiting.
    StoppedClock::advance(std::chrono::seconds(player.challenges().secondsLeft()));
    player.runUntil([&] { return player.challenges().challenge().ID != first; });
    // Gives the open dialog a frame to take up the new task before its labels are read.
    player.run.frames(1);
    EXPECT_TRUE(isTold());
    player.game.end(player.run);
}

}  // namespace
}  // namespace pyxa
