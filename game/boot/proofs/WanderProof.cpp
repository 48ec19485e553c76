/*
 * Presses random buttons for minutes of game time to prove that the player neither gets stuck nor
 * loses coins. The wanderer picks among the buttons that can be reached and remembers its last
 * ones for the failure message. The fixture steps the frames, switches troubles of the casino on
 * and off and watches for errors, while the test lets the player leave and come back to the same
 * folder and compares the coins.
 */
#include <deque>

#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Buyer.h"
#include "game/ui/Guards.h"
#include "server/rules/Rules.h"

namespace pyxa {
namespace {

// Somebody who presses whatever can be pressed, without any plan.
struct Wanderer : Buyer {
    engine::Random random;
    std::deque<std::string> pressed;  // the last ones

    Wanderer(const std::string& folder, std::uint64_t seed) : Buyer(folder, {.seesOffers = true}), random(seed) {}
    std::int64_t credits() { return owned(ResourcesKeys::CREDITS); }

    std::vector<Button*> buttons() {
        std::vector<Button*> found;
        for (const auto& root : run.world.roots()) std::ranges::copy(buttonsIn(*root, run), std::back_inserter(found));
        return found;
    }
    void pressAny() {
        const auto all = buttons();
        if (all.empty()) return;
        const SceneObject& chosen = all[random.below(static_cast<std::uint32_t>(all.size()))]->object();
        // The name is noted before the click, because the click may delete the object.
        pressed.push_back((chosen.parent() ? chosen.parent()->name + "/" : "") + chosen.name);
        if (pressed.size() > 25) pressed.pop_front();
        run.click(chosen);
    }
    std::string way() const {
        std::string way = "(held:";
        for (const std::string& holder : game.get<Guards>().popups().currentLockersIDs()) way += " " + holder;
        way += ")";
        for (const std::string& name : pressed) way += " > " + name;
        return way;
    }
};

// PYXA_MINUTES of game time and PYXA_SEED lead to other places.
struct Wandering : TroubledCasino {
    static constexpr int pressEvery = 45, troubleEvery = 600;  // frames

    engine::Random random{setting("PYXA_SEED", 1)};

    static std::uint64_t setting(const char* name, std::uint64_t usual) {
        // Text without digits counts as 0; the usual value is taken only if the variable is not
        // set.
        const char* chosen = std::getenv(name);
        return chosen ? std::strtoull(chosen, nullptr, 10) : usual;
    }
    // Called every 600 frames, it turns trouble on and off in turn, so the call changes only while
    // there is none. The kind is set last, since that is what makes the casino read the call.
    void changeTrouble() {
        if (casino.kind != Trouble::None) {
            casino.kind = Trouble::None;
            return;
        }
        const server::Rules rules = server::allRules();
        casino.call = rules[random.below(static_cast<std::uint32_t>(rules.size()))].call.path();
        // Broken is 5, so below() gives 0 to 4 and the sum 1 to 5: each trouble but None.
        casino.kind = static_cast<Trouble::Kind>(1 + random.below(Trouble::Broken));
    }
    void wander(Wanderer& player, int frames, bool isTroubled) {
        const engine::ExpectErrors errors;
        double since = Clock::seconds();
        for (int frame = 0; frame < frames; frame++) {
            if (isTroubled && frame % troubleEvery == 0) changeTrouble();
            if (frame % pressEvery == 0) {
                // Starts the wait anew whenever there is something to press, so only an unbroken
                // time without buttons counts against the patience.
                if (!player.buttons().empty()) since = Clock::seconds();
                ASSERT_LT(Clock::seconds() - since, patience) << "Nothing can be pressed any more:" << player.way();
                player.pressAny();
                player.run.stage.frame();
                for (const std::string& error : errors.lines()) {  // whoever deletes their account leaves calls behind
                    ASSERT_TRUE(isTroubled || error.ends_with("The session has ended")) << error << player.way();
                }
            }
            player.run.frames(1);
        }
        // Lets go of a call that is still held in silence, so that the coins can be settled
        // afterwards.
        casino.kind = Trouble::None;
    }
};

// They leave at any moment and come back, every second time to a casino that has its troubles.
TEST_F(Wandering, NeverEndsAndLosesNoCoin) {
    constexpr std::uint64_t longest = 30;  // minutes that they stay
    // With 8 minutes, 8 / 30 is 0 and two visits remain, of 60 * 60 * 8 / 2 = 14400 frames each;
    // 90 minutes make three visits of 30. The loop runs once more than that, only to count the
    // coins after the last one.
    const std::uint64_t minutes = setting("PYXA_MINUTES", 8), visits = std::max(minutes / longest, std::uint64_t(2));
    std::int64_t credits = 0;
    for (std::uint64_t visit = 0; visit <= visits; visit++) {
        SCOPED_TRACE("visit " + std::to_string(visit));
        Wanderer player(folder.path, random.next());
        player.run.hasPlayer = true;
        player.run.isWatched = true;  // pictures and letters are drawn beside the game, screens wait for them
        // Coins are compared only when the game and the casino agree, as calls may still be on
        // their way.
        player.waitUntil([&] { return player.credits() == player.booked(ResourcesKeys::CREDITS); });
        EXPECT_GE(player.credits(), credits) << "They had more when they left";
        if (visit == visits) break;
        wander(player, static_cast<int>(60 * 60 * minutes / visits), visit % 2 == 1);
        if (HasFatalFailure()) return;
        credits = player.credits();
        player.game.end(player.run);
    }
    std::printf("%lld coins\n", static_cast<long long>(credits));
}

}  // namespace
}  // namespace pyxa
