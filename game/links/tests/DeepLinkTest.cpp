#include <gtest/gtest.h>

#include "game/links/DeepLinkContainer.h"

namespace Kelvra::Pyxa {
namespace {

TEST(DeepLink, TellsWhatItAsksFor) {
    const struct {
        const char *url, *token, *destination, *source;
        bool isSlot;
    } cases[] = {{"pyxaslots://open?reward_link=T&kt_st1=mail&slot=S", "T", "S", "mail", true},
                 {"pyxaslots://open?slot=S&world=W", "", "S", "", true},
                 {"pyxaslots://open?world=down%74own", "", "downtown", "", false},
                 {"pyxaslots://open?a=1#reward_link=T", "T", "", "", false},
                 {"pyxaslots://open?reward_link=T=U&kt_st1=a+b&slot", "", "", "a b", false},
                 {"pyxaslots://open?reward_link=%2&", "%2", "", "", false},
                 {"pyxaslots", "", "", "", false}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.url);
        const auto link = DeepLinkContainer::of(each.url);
        EXPECT_EQ(link.RewardToken, each.token);
        EXPECT_EQ(link.Source, each.source);
        const auto destination = link.Destination().value_or(LinkDestination{});
        EXPECT_EQ(destination.Id, each.destination);
        EXPECT_EQ(destination.IsSlot, each.isSlot);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
