/*
 * Plays the game up to its rewarded films and compares the coins before and after. One test skips
 * a film and then watches one through, one follows when films are on offer as the casino books
 * their coins and a day goes by, and one damages the casino's answer to the booking. In each the
 * reward is 250,000 coins.
 */
#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/Journey.h"
#include "game/films/Film.h"
#include "game/ui/IAdsSubsystem.h"
#include "game/ui/SystemDialogs.h"

namespace pyxa {
namespace {

TEST(Films, BringCoinsToThoseWhoWatchThemToTheEnd) {
    const engine::TemporaryFolder folder;
    Journey guest(folder.path);
    // The pointer is null and merely names the type, as a lambda can't be called with a type in
    // angle brackets.
    const auto sees = [&]<class T>(T*) { return guest.run.world.find("UI")->getBelow<T>(); };
    const auto film = [&] { return sees(static_cast<FilmWidget*>(nullptr)); };
    const auto thanks = [&] { return sees(static_cast<AlertWidget*>(nullptr)); };
    const std::int64_t before = guest.credits();
    for (const bool isSkipped : {true, false}) {
        EXPECT_TRUE(guest.get<IAdsSubsystem>().showRewardedVideo(AdVideoTrigger::DynamicPopup));
        // While one film is on its way, a second is refused.
        EXPECT_FALSE(guest.get<IAdsSubsystem>().showRewardedVideo(AdVideoTrigger::DynamicPopup));
        guest.runUntil([&] { return film() != nullptr; });
        EXPECT_FALSE(film()->Screen->children().empty()) << "It would open as a black screen";
        guest.look("film-begins");
        guest.run.frames(400);
        guest.look("film-goes-on");
        if (isSkipped) guest.run.click(film()->SkipButton->object());
        guest.runUntil([&] { return film() == nullptr; });
        // Gives the thanks time to come up, so that their absence after a skipped film means
        // something.
        guest.run.frames(60);
        EXPECT_EQ(thanks() == nullptr, isSkipped);
    }
    guest.runUntil([&] { return thanks() != nullptr; });
    // Neither the skipped film nor the finished one has paid so far: the coins come when the
    // thanks are confirmed.
    EXPECT_EQ(guest.credits(), before);
    guest.run.click(thanks()->PositiveButton->object());
    guest.runUntil([&] { return guest.credits() == before + 250'000; });
}

TEST(Films, AreOfferedWhileTheCasinoPaysForThem) {
    const engine::TemporaryFolder folder;
    StoppedClock clock;
    Journey guest(folder.path);
    const auto areOffered = [&] {
        return guest.get<IAdsSubsystem>().isRewardedVideoAvailable(AdVideoTrigger::DynamicPopup);
    };
    const auto collectUntil = [&](bool areExpected) {
        guest.runUntil([&] {
            // runUntil() asks once before each frame, so the claim is repeated until the offer
            // changes.
            guest.get<HourlyBonus>().claim();
            return areOffered() == areExpected;
        });
    };
    guest.runUntil(areOffered);
    for (int i = 0; i < 5; i++) {  // all are booked before the game asks with the hour's only bonus
        const auto reply = guest.get<IServerAPI>().ask(
            calls::postResource, {enumName(POSTResourceOperation::incr), 250'000}, ResourcesKeys::CREDITS);
        guest.runUntil([&] { return reply->isDone(); });
    }
    collectUntil(false);
    guest.run.frames(60);                   // until the bonus counts down to the next one
    clock.advance(std::chrono::hours(24));  // the game is left open
    collectUntil(true);
}

struct FilmsOfACasino : BusyCasino {};

TEST_F(FilmsOfACasino, BringTheirCoinsAlsoWhereTheAnswerIsLost) {
    const engine::ExpectErrors errors;
    // Set before the guest arrives, so that the first booking already meets the trouble.
    casino.call = "/api/postResource";
    casino.kind = Trouble::Damaged;
    Buyer guest(folder.path);
    EXPECT_TRUE(guest.game.get<IAdsSubsystem>().showRewardedVideo(AdVideoTrigger::DynamicPopup));
    guest.waitUntil([&] { return guest.owned(ResourcesKeys::CREDITS) == Buyer::welcome + 250'000; });
}

}  // namespace
}  // namespace pyxa
