// Fifty claims of one bonus reach the casino at the same moment: from a player who presses as fast as they can, from a
// device that repeats what got no answer, or from somebody who tries their luck. It is paid once.

#include <gtest/gtest.h>

#include <barrier>
#include <thread>

#include "app/api/records/Bonuses.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Database.h"
#include "server/Server.h"
#include "server/testing/HttpClient.h"
#include "server/tests/Device.h"

namespace server {
namespace {

constexpr int CLAIMS = 50;

struct Claim {
    std::string call;
    std::string needs;  // a resource that it uses up
    std::string body = {};
};

// Each call tells in its own words what it has paid.
struct Payment {
    // A reply fills some of these lists; those it lacks stay empty.
    std::vector<Resource> DeltaResources, GiftResources, Resources;

    void members(engine::Members& m) {
        m("DeltaResources", DeltaResources)("GiftResources", GiftResources)("Resources", Resources);
    }
    std::int64_t credits() const {
        // The first list that isn't empty counts, in this order, so a payment that is told in two
        // of them isn't added up twice.
        const auto& paid = !DeltaResources.empty()  ? DeltaResources
                           : !GiftResources.empty() ? GiftResources
                                                    : Resources;
        return sum(paid, ResourcesKeys::CREDITS);
    }
};

TEST(Server, PaysEachBonusOnceHoweverManyClaimsComeAtOnce) {
    const engine::TemporaryFolder folder;
    Server server({.dataFolder = folder.path});
    HttpClient client(server.port(), folder.path);
    // Repeated claims all bear one id, as a device sends them again, and all 50 have to be told of
    // success. Otherwise the ids end in 0 to 49, which makes them 50 claims of which one may
    // succeed.
    for (const bool isRepeated : {true, false}) {
        Device device(std::ref(client), folder.path, isRepeated ? "patient" : "greedy");
        // Written straight into the database, past the server, and to every player in it.
        Database(folder.path + "/players.db").run("UPDATE players SET document = json_set(document, '$.Worlds', 9)");
        NeverEndingClaimRequestData grown;
        grown.Credits = 250'000;
        // The key is made of the counter in digits with the session token behind it, so this body
        // fits only this device.
        grown.encrypt(std::to_string(device.secrets.NEVER_ENDING_ENCRYPTION_COUNTER) + device.token,
                      device.secrets.NeverEndingSalt);
        for (const Claim& claim : {Claim{"postHourlyBonus", ""}, Claim{"postDailyBonus", ""},
                                   Claim{"postClaimGift?gift_resource_key=minor_gift", "minor_gift"},
                                   Claim{"playSuperWheel?wheel_key=super_wheel", "wheel"},
                                   Claim{"postNeverEndingClaim", "", engine::toJson(grown)}}) {
            SCOPED_TRACE(claim.call);
            if (!claim.needs.empty()) {
                // Exactly 1, enough for a single claim. The name is joined to the path, as in
                // $.Resources.wheel.
                Database(folder.path + "/players.db")
                    .run("UPDATE players SET document = json_set(document, '$.Resources.' || ?, 1)", {claim.needs});
            }
            const std::int64_t before = device.credits();
            // Every thread makes its client first and then waits here for the other 49, so that
            // the requests leave together.
            std::barrier together(CLAIMS);
            std::atomic<int> accepted = 0;
            std::atomic<std::int64_t> told = 0;
            std::vector<std::jthread> claims;
            for (int i = 0; i < CLAIMS; i++) {
                // The number is taken by value, since the loop goes on counting. The rest may be
                // referred to, because the threads are joined before it goes out of scope.
                claims.emplace_back([&, i] {
                    HttpClient connection(server.port(), folder.path);
                    together.arrive_and_wait();
                    const HttpReply answer = connection({.method = "POST",
                                                         .target = "/api/" + claim.call,
                                                         .body = claim.body,
                                                         .sessionToken = device.token,
                                                         .id = claim.call + (isRepeated ? "" : std::to_string(i))});
                    Response<Payment> reply;
                    engine::fromJson(answer.body, reply, engine::JsonMissing::Keep);
                    if (!reply.Success) return;
                    accepted++;
                    // Overwritten, not added up: 50 replies to one repeated claim tell of the same
                    // single payment.
                    told = reply.Data->credits();
                });
            }
            // Joins all threads. Before that, the counts below wouldn't be final.
            claims.clear();
            EXPECT_EQ(accepted, isRepeated ? CLAIMS : 1);
            EXPECT_GT(told, 0);
            EXPECT_EQ(device.credits(), before + told);
            // A latecomer: the old id gets its success once more, a new one such as
            // "postHourlyBonus again" is refused. The credits stay as they are in both cases.
            const auto again = device.post(claim.call, claim.body, claim.call + (isRepeated ? "" : " again"));
            EXPECT_EQ(again.Success, isRepeated);
            EXPECT_EQ(device.credits(), before + told);
        }
    }
}

}  // namespace
}  // namespace server
