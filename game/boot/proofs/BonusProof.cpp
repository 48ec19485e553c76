#include "app/api/IServerAPIv2.h"
#include "app/session/IPlayerResources.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Trouble.h"
#include "game/navigation/Navigation.h"
#include "server/Server.h"

namespace Kelvra::Pyxa {
namespace {

constexpr std::int64_t welcome = 6'000'000;

struct Claimer : Player {
    using Player::Player;

    void enter() {
        waitUntil([this] { return isIn() && game.get<Navigation>().Current(); });
        run.frames(60);
    }
    ClaimBonus& bonus(const std::string& name) {
        return name == "DAILY" ? static_cast<ClaimBonus&>(game.get<DailyBonus>()) : game.get<HourlyBonus>();
    }
    std::int64_t credits() { return game.get<IPlayerResources>().GetCredits(); }
    std::int64_t booked() {  // by the server
        const auto resources = game.get<IServerAPIv2>().GetResources();
        waitUntil([&] { return resources->IsDone(); });
        return resources->IsError() ? -1 : Sum(resources->Result().Data->Items, ResourcesKeys::CREDITS);
    }
    // As somebody who wants their coins: presses what there is to press until they have them.
    void collect(const std::string& name) {
        waitUntil([&] {
            if (const auto* message = sees<AlertWidget>()) {
                press(message->PositiveButton);
            } else if (const auto* wheel = sees<WheelDialogWidget>()) {
                if (wheel->TotalText) press(wheel->Button);
            } else if (bonus(name).IsReady()) {
                run.click(*run.world.find(name));
            }
            run.frames(10);
            return bonus(name).SecondsLeft() > 0 && !sees<WheelDialogWidget>() && credits() > welcome;
        });
        run.frames(200);  // until all of them have landed
        EXPECT_EQ(credits(), booked());
    }
    void expectFree() {  // to go where they like
        waitUntil([this] { return !isTold(); });
        run.click(*run.world.find("welcome_vegas"));
        waitUntil([this] { return game.get<Navigation>().Place().Destination == NavigationState::World; });
    }
    void look(const std::string& name) {
        if (const char* folder = std::getenv("PYXA_PICTURES")) {
            run.picture()->writePng(std::string(folder) + "/" + name + ".png");
        }
    }
};

struct Bonuses : TroubledCasino {
    // Somebody who has never been here.
    std::string newcomer() {
        const std::string home = folder.path + "/" + std::to_string(_newcomers++);
        std::filesystem::create_directories(home + "/casino");
        std::filesystem::copy(folder.path + "/casino/secrets.json", home + "/casino");
        return home;
    }

private:
    int _newcomers = 0;
};

TEST_F(Bonuses, EndWithCoinsWhateverTheCasinoDoes) {
    for (const auto& [name, call] : {std::pair("HOURLY", "/api/postHourlyBonus"), {"DAILY", "/api/postDailyBonus"}}) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(name) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            Claimer player(newcomer());
            player.enter();
            casino.kind = kind;
            player.run.click(*player.run.world.find(name));
            player.waitUntil(
                [&] { return player.isTold() || player.sees<WheelDialogWidget>() || player.credits() > welcome; });
            casino.kind = Trouble::None;
            player.collect(name);
            player.expectFree();
        }
    }
}

// After so many frames they are in a machine, somewhere in the game's next start, or at home.
TEST_F(Bonuses, AreThereForThoseWhoLeaveAtAnyMoment) {
    for (const std::string name : {"HOURLY", "DAILY"}) {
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
                player.game.get<Navigation>().goTo(NavigationState::Slot, "Machine162");
                player.waitUntil(
                    [&] { return player.game.get<Navigation>().Place().Destination == NavigationState::Slot; });
                player.collect(name);
                credits = player.credits();
            }
            {
                Claimer again(home);
                again.enter();
                EXPECT_EQ(again.credits(), credits);
            }
            const std::string other = newcomer();
            {
                Claimer player(other);
                player.enter();
                player.run.click(*player.run.world.find(name));
                player.run.frames(frames);
                player.game.end(player.run);
            }
            Claimer back(other);
            back.enter();
            back.collect(name);
        }
    }
}

TEST_F(Bonuses, Looks) {
    Claimer player(folder.path);
    player.enter();
    player.look("map");
    player.run.click(*player.run.world.find("DAILY"));
    player.waitUntil([&] { return player.sees<WheelDialogWidget>() != nullptr; });
    for (int i = 0; i < 10; i++) {
        player.run.frames(80);
        player.look("wheel" + std::to_string(i));
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
