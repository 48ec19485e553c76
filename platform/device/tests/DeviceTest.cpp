/*
 * Tests the installation's id across restarts, deletion and simultaneous starts, the facts about
 * the device, and the escaping of mail addresses.
 */
#include <gmock/gmock.h>

#include <barrier>
#include <future>

#include "core/utility/UrlUtil.h"
#include "engine/testing/TemporaryFolder.h"
#include "platform/device/Global.h"
#include "platform/device/MailPlugin.h"
#include "platform/device/OpenUDID.h"

namespace pyxa {
namespace {

TEST(Device, KeepsItsIdUntilAllDataIsDeleted) {
    engine::TemporaryFolder folder;
    LocalDataService data(folder.path);
    const std::string id = OpenUDID::get(data);
    // The third group must begin with 4 and the fourth with 8, 9, a or b, as newGuid sets those
    // bits.
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]+-[0-9a-f]+-4[0-9a-f]+-[89ab][0-9a-f]+-[0-9a-f]+"));
    EXPECT_EQ(id.size(), 36U);
    // A second service on the same folder stands for the next run.
    LocalDataService later(folder.path);
    EXPECT_EQ(OpenUDID::get(later), id);
    later.deleteAll();
    EXPECT_NE(OpenUDID::get(later), id);
}

TEST(Device, TwoGamesThatBeginAtOnceAgreeOnTheId) {
    // Each round has a fresh folder, so the id is drawn anew and the race happens twenty times.
    for (int i = 0; i < 20; i++) {
        engine::TemporaryFolder folder;
        LocalDataService first(folder.path), second(folder.path);
        std::barrier begin(2);
        const auto ask = [&](LocalDataService& data) {
            begin.arrive_and_wait();
            return OpenUDID::get(data);
        };
        // Needs a thread of its own: run lazily, it would leave the other side waiting at the
        // barrier forever.
        auto other = std::async(std::launch::async, ask, std::ref(second));
        EXPECT_EQ(ask(first), other.get());
    }
}

TEST(Device, TellsAboutItself) {
    EXPECT_EQ(Global::clientSessionId(), Global::clientSessionId());
    EXPECT_NE(Global::oS_Version(), "");
    EXPECT_NE(Global::deviceModel(), "");
}

TEST(Mail, ALetterKeepsItsBlanksAndLines) {
    std::string opened;
    UrlUtil::setOpener([&](const std::string& url) { opened = url; });
    MailPlugin::sendMail("a@b.example", "Two words", "1+1\nZoë & co");
    // The plus sign is escaped, and ë becomes two escapes, one for each UTF-8 byte.
    EXPECT_EQ(opened, "mailto:a@b.example?subject=Two%20words&body=1%2B1%0D%0AZo%C3%AB%20%26%20co");
    // The opener refers to a local variable and mustn't outlive the test.
    UrlUtil::setOpener({});
}

}  // namespace
}  // namespace pyxa
