#include "core/audio/ISoundService.h"
#include "game/boot/proofs/Journey.h"

namespace pyxa {
namespace {

// Someone who listens whether each of their presses is answered.
struct Listener : Journey {
    using Journey::Journey;

    void press(const SceneObject& object) {
        run.click(object);
        // One more click in the same frame is the one that is heard already, or gives way to what is.
        const AudioHandler again = get<ISoundService>().play("button_click");
        EXPECT_TRUE(!again || again.time() > 0) << object.name << " is silent";
        run.frames(60);
    }
    void press(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            SceneObject* object = run.world.find(name);
            ASSERT_TRUE(object && object->activeInHierarchy()) << name;
            press(*object);
        }
    }
};

TEST(Sound, AnswersEachPressOnMapWorldListAndMachine) {
    const engine::TemporaryFolder folder;
    Listener player(folder.path);
    player.press({"downtown", "GOT IT", "InboxButton", "close", "AllMachines"});
    SceneObject& list = *player.run.world.find("DialogWorldsNavigation");
    player.press(*list.find("1"));
    player.press(*list.find("Machine061"));
    player.runUntil([&] { return player.run.world.find("GOT IT") != nullptr; });  // its lock is tried before
    player.run.frames(60);
    player.press({"GOT IT", "close", "welcome_vegas"});
    player.runUntil([&] { return player.isAt(NavigationState::World); });
    player.press(player.signOf("Machine162"));
    player.runUntil([&] { return player.isAt(NavigationState::Slot) && player.machine().isIdle(); });
    player.press({"BetMinus", "BetPlus", "Spin"});
    player.runUntil([&] { return player.machine().isIdle(); });
    player.press({"MENU", "LOBBY"});
    player.game.end(player.run);
}

}  // namespace
}  // namespace pyxa
