#include <deque>

#include "app/session/IPlayerResources.h"
#include "engine/scene/World.h"
#include "game/boot/proofs/Trouble.h"
#include "game/ui/Guards.h"

namespace Kelvra::Pyxa {
namespace {

// Somebody who presses whatever can be pressed, without any plan.
struct Wanderer : Player {
    engine::Random random;
    std::deque<std::string> pressed;  // the last ones

    Wanderer(const std::string& folder, std::uint64_t seed) : Player(folder, {.seesOffers = true}), random(seed) {
        waitUntil([this] { return isIn(); });
    }

    // What the pointer reaches.
    std::vector<Button*> buttons() {
        std::vector<Button*> found;
        for (const auto& root : run.world.roots()) {
            for (Button* button : root->getAllBelow<Button>()) {
                if (!button->isActive() || !button->interactable) continue;
                const SceneObject* seen = run.stage.at(run.stage.toScreen(button->object()));
                while (seen && seen != &button->object()) seen = seen->parent();
                if (seen) found.push_back(button);
            }
        }
        return found;
    }
    void pressAny() {
        const auto all = buttons();
        if (all.empty()) return;
        const SceneObject& chosen = all[random.below(static_cast<std::uint32_t>(all.size()))]->object();
        pressed.push_back((chosen.parent() ? chosen.parent()->name + "/" : "") + chosen.name);
        if (pressed.size() > 25) pressed.pop_front();
        run.click(chosen);
    }
    std::string way() const {
        std::string way = "(held:";
        for (const std::string& holder : game.get<Guards>().Popups().CurrentLockersIDs()) way += " " + holder;
        way += ")";
        for (const std::string& name : pressed) way += " > " + name;
        return way;
    }
};

// PYXA_MINUTES of game time and PYXA_SEED lead to other places.
TEST(Wanderer, IsNeverStuck) {
    constexpr double longest = 20;  // seconds, of which each is many at the game's speed
    const char *minutes = std::getenv("PYXA_MINUTES"), *seed = std::getenv("PYXA_SEED");
    const int frames = 60 * 60 * (minutes ? std::atoi(minutes) : 8);
    const engine::TemporaryFolder folder;
    Wanderer player(folder.path, seed ? std::strtoull(seed, nullptr, 10) : 1);
    double since = Clock::seconds();
    for (int frame = 0; frame < frames; frame++) {
        if (frame % 45 == 0) {
            if (!player.buttons().empty()) since = Clock::seconds();
            ASSERT_LT(Clock::seconds() - since, longest) << "Nothing can be pressed any more:" << player.way();
            player.pressAny();
            ASSERT_FALSE(testing::Test::HasFailure()) << player.way();
        }
        player.frame();
    }
    std::printf("%d coins\n", static_cast<int>(player.game.get<IPlayerResources>().GetCredits()));
}

}  // namespace
}  // namespace Kelvra::Pyxa
