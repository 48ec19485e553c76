/*
 * Tests what log lines look like and how the configuration sets levels, by listening to the
 * console and comparing the collected texts. The logger registry outlives each test, so classes
 * made for one purpose stand for loggers requested before, after and during configuration. The
 * suite's setup requests the early one before a test can configure anything.
 */
#include <gmock/gmock.h>

#include <thread>

#include "core/logging/LogMan.h"
#include "engine/base/Console.h"
#include "engine/base/Json.h"
#include "engine/base/Locale.h"
#include "engine/testing/ExpectErrors.h"

namespace pyxa {

// Declared outside the unnamed namespace, so that their full names are plain, such as
// pyxa.EarlyClass, as the configuration and the expected lines spell them.
struct EarlyClass {};
struct LateClass {};
struct SharedClass {};

namespace {

using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;

class Logging : public testing::Test {
protected:
    // Before the first configuration, whichever test comes first.
    static void SetUpTestSuite() { EXPECT_TRUE(LogMan::getClassLogger<EarlyClass>().isD()); }

    Logging() {
        // Raises the level from which the console prints; the listener still receives lower ones,
        // as the expected debug lines show.
        engine::console::printFrom(engine::console::Level::Exception);
        _listener = engine::console::listen([this](const engine::console::Line& line) { lines.push_back(line.text); });
    }
    ~Logging() override {
        // The listener captured this and writes to lines, so it has to go before the fixture does.
        engine::console::stopListening(_listener);
        engine::console::printFrom(engine::console::Level::Info);
    }

    std::vector<std::string> lines;

private:
    engine::ExpectErrors _errors;
    int _listener;
};

TEST_F(Logging, ALineTellsTimeClassLevelAndText) {
    using namespace std::chrono_literals;
    // 11:05:09 plus an offset of 120 minutes is 13:05:09, shown as 1:05:09 PM.
    engine::StoppedClock clock(std::chrono::sys_days(2024y / 5 / 1) + 11h + 5min + 9s, 120min);
    ILog log("pyxa.Runtime", LogLevel::All);
    log.d("from {0} to {1}", {3, 5});
    // No values are given, so the braces are not read as placeholders.
    log.w("a {literal} {0} text");
    // One value fills only {0}, so {1} can't be formatted. This gives two lines: the complaint,
    // then the raw text.
    log.e("{1}", {7});
    EXPECT_THAT(lines, ElementsAre("[1:05:09 PM] [pyxa.Runtime] [DEBUG]: from 3 to 5",
                                   "[1:05:09 PM] [pyxa.Runtime] [WARNING]: a {literal} {0} text",
                                   HasSubstr("[ERROR]: Could not format log message {1}. Error: "),
                                   "[1:05:09 PM] [pyxa.Runtime] [ERROR]: {1}"));
}

TEST_F(Logging, LevelsFollowTheConfiguration) {
    ILog& early = LogMan::getClassLogger<EarlyClass>();
    LogsConfig config;
    // Two entries for the same class: the later Warning has to beat None.
    EXPECT_EQ(engine::fromJson(R"({"RootLogLevel":"Error","Loggers":[{"Class":"pyxa.LateClass","Level":"None"},)"
                               R"({"Class":"pyxa.LateClass","Level":"Warning"}]})",
                               config),
              "");
    LogMan::initialize(config);
    early.d("hidden");
    early.w("hidden");
    early.e("shown");
    // First requested after initialize, so it starts at Warning and debug lines are off.
    ILog& late = LogMan::getClassLogger<LateClass>();
    EXPECT_FALSE(late.isD());
    late.w("shown");

    // Silences the early logger, but the late one keeps its Warning from the first configuration
    // and still prints.
    LogMan::initialize({.RootLogLevel = LogLevel::None});
    early.e("hidden");
    late.w("shown");
    EXPECT_THAT(lines, ElementsAre(HasSubstr("[pyxa.EarlyClass] [ERROR]: shown"),
                                   HasSubstr("[pyxa.LateClass] [WARNING]: shown"),
                                   HasSubstr("[pyxa.LateClass] [WARNING]: shown")));
}

TEST_F(Logging, ThreadsMayLogWhileTheLevelsChange) {
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; i++) {
        threads.emplace_back([] {
            for (int n = 0; n < 200; n++) LogMan::getClassLogger<SharedClass>().e("{0}", {n});
        });
    }
    // Even rounds ask for all lines and odd ones for none, while the threads request the logger
    // and write to it.
    for (int n = 0; n < 200; n++) LogMan::initialize({.RootLogLevel = n % 2 ? LogLevel::None : LogLevel::All});
    for (std::thread& thread : threads) thread.join();
    // How many lines arrive depends on timing, so only the form of each is checked, after all
    // threads have been joined.
    EXPECT_THAT(lines, Each(HasSubstr("] [pyxa.SharedClass] [ERROR]: ")));
}

}  // namespace
}  // namespace pyxa
