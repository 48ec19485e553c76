/*
 * Checks the JSON of an event, then runs the queue against a local server that works in a thread
 * of its own. The fixture gives its events running numbers, and the reader stores the target and
 * body of each request it accepts in a set, whose size is then compared with the number of events
 * expected. Troubles are made with two flags, or by taking the reader away. Rounds follow each
 * other after a millisecond instead of a second, so that the pauses pass quickly.
 */
#include "game/reports/ReportEventQueue.h"

#include <gtest/gtest.h>

#include <mutex>
#include <optional>
#include <set>
#include <thread>

#include "server/http/Http.h"

namespace pyxa {
namespace {

TEST(ReportEvent, LeavesOutWhatIsAbsent) {
    struct Package {
        float price = 0;
        void members(engine::Members& m) { m("price", price); }
    };
    ReportEvent event("spin");
    event("a", 1)("none", std::optional<int>())("text", "")("quote", "\"")("list", std::vector{2, 3});
    event("share", 0.1F)("packages", std::vector<Package>{{4.99F}})("seven", std::optional(7));
    EXPECT_EQ(
        event.text(),
        R"({"a":1, "text":"", "quote":"\"", "list":[ 2, 3 ], "share":0.1, "packages":[ {"price":4.99} ], "seven":7})");
}

constexpr const char* KEY = "of the reader";

// A server that reads events, or has its troubles with them.
struct Reader {
    std::mutex mutex;
    std::set<std::string> read;
    std::atomic<bool> isSilent = false, isRefusing = false;
    server::Http http;
    // Declared after the server, because members are built in this order and the thread uses the
    // server at once.
    std::thread thread{[this] { http.run(); }};

    explicit Reader(std::uint16_t port = 0)
        : http(
              port, KEY, [this](const server::HttpRequest& request) { return answer(request); }, [] { return true; }) {}
    ~Reader() {
        // The thread is inside run(), so the server has to stop before join() can return.
        http.stop();
        thread.join();
    }
    server::HttpReply answer(const server::HttpRequest& request) {
        while (isSilent) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        if (isRefusing) return {500, ""};
        const std::lock_guard lock(mutex);
        read.insert(request.target + request.body);
        return {204, ""};
    }
};

struct Queue : testing::Test {
    std::optional<Reader> reader{std::in_place};
    // Port 0 lets the system choose. The choice is remembered here so that a second reader can
    // listen where the first one did.
    const std::uint16_t port = reader->http.port();
    const std::string url = "https://127.0.0.1:" + std::to_string(port);
    ReportEventQueue queue;

    void add(int count) {
        for (int i = 0; i < count; i++) queue.add(ReportEvent("spin")("number", _next++));
    }
    void send(int times) {
        for (int i = 0; i < times; i++) {
            queue.send(url, KEY);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void expectAll(std::size_t count) {
        while (queue.size() > 0) send(1);
        EXPECT_EQ(reader->read.size(), count);
        // The newest event must have come, whichever older ones were given up.
        EXPECT_TRUE(reader->read.contains("/spin/send{\"number\":" + std::to_string(_next - 1) + "}"));
    }

private:
    // Runs on over all calls of add(), as two events with the same number would be one in the
    // reader's set.
    int _next = 0;
};

TEST_F(Queue, LosesNothingWhateverTheServerDoes) {
    constexpr int events = 12, seconds = 30;
    for (std::atomic<bool>* trouble : {&reader->isSilent, &reader->isRefusing}) {
        *trouble = true;
        add(events);
        send(seconds);
        // Events under way count as well, so the size stays at twelve whether requests hang or
        // come back refused.
        EXPECT_EQ(queue.size(), events);
        *trouble = false;
        while (queue.size() > 0) send(1);
    }
    expectAll(2 * events);

    reader.reset();
    add(events);
    send(seconds);
    EXPECT_EQ(queue.size(), events);
    reader.emplace(port);
    // The new reader starts with an empty set and so knows only the last twelve events.
    expectAll(events);
}

TEST_F(Queue, GivesUpErrorsThatAreRefused) {
    reader->isRefusing = true;
    add(1);
    queue.add(ReportEvent("error")("number", 1));
    // The error needs six refusals with growing pauses between them. The limit ends the loop if it
    // is never given up.
    for (int i = 0; i < 1000 && queue.size() > 1; i++) send(1);
    EXPECT_EQ(queue.size(), 1) << "a game waits until it is taken";
    reader->isRefusing = false;
    expectAll(1);
}

TEST_F(Queue, KeepsTheLatestWhenTooManyWait) {
    // Of 1200 events the first 200 are dropped while the others are added.
    add(ReportEventQueue::longest + 200);
    EXPECT_EQ(queue.size(), ReportEventQueue::longest);
    expectAll(ReportEventQueue::longest);
}

}  // namespace
}  // namespace pyxa
