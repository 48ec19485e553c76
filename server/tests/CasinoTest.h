#pragma once
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Casino.h"
#include "server/tests/Device.h"

namespace server {

// A server without sockets, a clock that stands still, and one player.
struct CasinoTest : testing::Test {
    explicit CasinoTest(HouseRules house = {}) : casino(folder.path, house) {}

    // As if the player had opened them, and had so much left.
    void openWorlds(std::int64_t count) { change("$.Worlds", count); }
    void leaveCredits(std::int64_t credits) { change("$.Resources.credits", credits); }
    void change(std::string_view what, std::int64_t to) {
        Database(folder.path + "/players.db").run("UPDATE players SET document = json_set(document, ?, ?)", {what, to});
    }

    engine::StoppedClock clock;
    engine::TemporaryFolder folder;
    Casino casino;
    int answered = 0, savedTogether = 1;  // a crowd's requests are made to last by one writing
    Http::Answer server = [this](const HttpRequest& request) {
        HttpReply reply = casino.answer(request);
        if (++answered % savedTogether == 0) EXPECT_TRUE(casino.save());
        return reply;
    };
    Device device{server, folder.path};
    const std::int64_t start = device.credits();
};

}  // namespace server
