/*
 * Checks how a link's text is taken apart, and how links travel through a LinkDoor. The first test
 * runs a table of links, where empty text stands for a part that isn't found. The second hands
 * links over before, during and after the life of a door, with both ends in one process.
 */
#include <gtest/gtest.h>

#include "engine/testing/TemporaryFolder.h"
#include "game/links/DeepLinkContainer.h"
#include "game/links/LinkDoor.h"

namespace pyxa {
namespace {

TEST(DeepLink, TellsWhatItAsksFor) {
    // A slot wins over a world, %74 is read as t, an unfinished escape such as %2 stays as
    // written, and what follows # counts like the query. A pair with a second = gives no token,
    // and a slot without a value gives no destination.
    const struct {
        const char *url, *token, *destination, *source;
        bool isSlot;
    } cases[] = {{"pyxaslots://open?reward_link=T&kt_st1=mail&slot=S", "T", "S", "mail", true},
                 {"pyxaslots://open?slot=S&world=W", "", "S", "", true},
                 {"pyxaslots://open?world=down%74own", "", "downtown", "", false},
                 {"pyxaslots://open?a=1#reward_link=T", "T", "", "", false},
                 {"pyxaslots://open?reward_link=T=U&kt_st1=a+b&slot", "", "", "a b", false},
                 {"pyxaslots://open?reward_link=%2&", "%2", "", "", false},
                 {"pyxaslots://open?target_url=https%3A%2F%2Fpyxa-slots.example%2Fgo%3Fslot%3DS", "", "S", "", true},
                 {"pyxaslots", "", "", "", false}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.url);
        const auto link = DeepLinkContainer::of(each.url);
        EXPECT_EQ(link.RewardToken, each.token);
        EXPECT_EQ(link.Source, each.source);
        const auto destination = link.destination().value_or(LinkDestination{});
        EXPECT_EQ(destination.Id, each.destination);
        EXPECT_EQ(destination.IsSlot, each.isSlot);
    }
    // The address inside keeps its own query, & included, instead of being cut there.
    EXPECT_EQ(DeepLinkContainer::of("pyxaslots://open?target_url=https://a.example/b?c=d&e").ShortUrl,
              "https://a.example/b?c=d&e");
}

TEST(DeepLink, IsHandedToTheGameThatRuns) {
    const engine::TemporaryFolder folder;
    const std::string link = "pyxaslots://open?slot=Machine001";
    EXPECT_FALSE(LinkDoor::handOver(folder.path, link));
    {
        LinkDoor door(folder.path);
        EXPECT_EQ(door.take(), std::nullopt);
        EXPECT_TRUE(LinkDoor::handOver(folder.path, link));
        EXPECT_TRUE(LinkDoor::handOver(folder.path, link + "&world=W"));
        EXPECT_FALSE(LinkDoor::handOver(folder.path, "two\nlines"));
        // With its line end this is 5001 bytes, more than the 4096 of PIPE_BUF on Linux.
        EXPECT_FALSE(LinkDoor::handOver(folder.path, std::string(5000, 'a')));
        EXPECT_FALSE(LinkDoor::isHeard(folder.path, {})) << "the game is stuck";
        EXPECT_EQ(door.take(), link);
        // The take before has read both links out of the pipe, so nothing is unheard, though the
        // second link still waits inside the door.
        EXPECT_TRUE(LinkDoor::isHeard(folder.path, {}));
        EXPECT_EQ(door.take(), link + "&world=W");
        EXPECT_EQ(door.take(), std::nullopt);
    }
    EXPECT_FALSE(LinkDoor::handOver(folder.path, link));
}

}  // namespace
}  // namespace pyxa
