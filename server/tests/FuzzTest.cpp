/*
 * Sends altered and oversized requests to the server and checks that it keeps answering and that
 * its records stay small. One Mutator supplies the random choices for the query, the body, the
 * token and the games in between, so the order of draws decides what a given seed produces. A
 * request starts out well formed and is spoiled in stages: first the fields of its record, then
 * the written text. The altered requests run under a player of their own, and the fixture's device
 * shows at the end whether anybody else was affected.
 */
#include <filesystem>

#include "server/rules/Rules.h"
#include "server/tests/CasinoTest.h"

namespace server {
namespace {

// What breaks servers that trust their callers: other languages, other places, numbers and texts beyond all use.
const std::vector<std::string> NASTY = {"' OR '1'='1",
                                        "'; DROP TABLE players; --",
                                        "\" UNION SELECT document FROM players --",
                                        "../../../../etc/passwd",
                                        "%2e%2e%2fsecrets.json",
                                        "%00",
                                        "%",
                                        "%zz",
                                        "\\u0000",
                                        "\\ud800",
                                        "\xff\xfe",
                                        "$(reboot)",
                                        "{STOKEN}",
                                        "[[[[[[[[[[",
                                        "{\"a\":{\"a\":{\"a\":",
                                        "9223372036854775807",
                                        "-9223372036854775808",
                                        "1e999",
                                        "NaN",
                                        "null",
                                        "true",
                                        "0.5",
                                        "\"\"",
                                        std::string(5000, 'A'),
                                        "credits",
                                        "minor_gift",
                                        "device_id",
                                        "Machine103",
                                        "second_chance",
                                        "set",
                                        "incr"};

// All draws come from a single generator. An extra draw anywhere shifts the ones after it, so a
// seed that once showed a failure may then show something else.
class Mutator {
public:
    explicit Mutator(std::uint64_t seed) : _random(seed) {}

    // Callers use the result as an index or a position, so limit must be at least 1. It must also
    // fit into 32 bits, because the cast cuts off the rest.
    std::size_t below(std::size_t limit) { return _random.below(static_cast<std::uint32_t>(limit)); }
    const std::string& nasty() { return NASTY[below(NASTY.size())]; }

    // Makes zero to three edits, each on the outcome of the one before.
    void change(std::string& text) {
        for (std::size_t times = below(4); times > 0; times--) {
            // The added 1 makes the end of the text a possible place, and keeps the limit above
            // zero when the text is empty.
            const std::size_t place = below(text.size() + 1);
            // Cuts the length to what is left: in a text of 10 bytes, place 8 and a drawn length
            // of 5 give 2.
            const std::size_t length = std::min(below(8), text.size() - place);
            switch (below(4)) {
                case 0:
                    text.replace(place, length, nasty());
                    break;
                case 1:
                    text.erase(place, length);
                    break;
                case 2:
                    // Any byte may come, also zero or one that breaks a UTF-8 sequence.
                    text.insert(place, 1, static_cast<char>(below(256)));
                    break;
                case 3:
                    // Doubles a piece: "abcd" with place 1 and length 2 becomes "abcbcd". The
                    // substr is a copy, so the insertion doesn't read from the text that it is
                    // changing.
                    text.insert(place, text.substr(place, length));
                    break;
            }
        }
    }

private:
    engine::Random _random;
};

// Both ends of the 64-bit range are included, where adding or negating overflows if nobody checks.
// playBadly draws with a literal 9, which has to follow the length of this table.
constexpr std::int64_t NUMBERS[] = {
    std::numeric_limits<std::int64_t>::min(), -1, 0, 1, 50, 100'000, 50'000'000, 1'000'000'000'000,
    std::numeric_limits<std::int64_t>::max()};

// Fills a record so that it can be read, and makes no sense.
class Spoiler : public engine::Members {
public:
    explicit Spoiler(Mutator& mutator) : _mutator(mutator) {}

    // Goes through nested records by way of member, which walk calls for each field and which
    // leads back here. Kinds without a case keep the value that they had.
    void spoil(engine::Field field) {
        using enum engine::Field::Kind;
        switch (field.kind()) {
            case Text:
                field.text() = _mutator.nasty();
                break;
            case Integer:
                field.setInteger(NUMBERS[_mutator.below(std::size(NUMBERS))]);
                break;
            case Record:
                field.walk(*this);
                break;
            case List:
                // Adds zero to three elements, each spoiled as soon as it is appended.
                for (std::size_t count = _mutator.below(4); count > 0; count--) spoil(field.append());
                break;
            default:
                break;
        }
    }

private:
    void member(std::string_view, engine::Field field) override { spoil(field); }

    Mutator& _mutator;
};

// A game that knows the secrets and still can't be right.
void playBadly(Device& device, Mutator& mutator) {
    WagerRequestData wager = device.game(NUMBERS[mutator.below(9)], NUMBERS[mutator.below(9)]);
    wager.GameKey = mutator.nasty();
    wager.MiniGameEligible = true;
    wager.Collectables = {"mini_game", "gift_win", "mega_win", mutator.nasty()};
    wager.ProgressiveKeys = {"silver_jackpot", "bonus_wheel", mutator.nasty()};
    // Up to 39 entries with the same key. The flag is drawn once for all of them, so one game may
    // claim the same jackpot many times.
    wager.ScalingProgressives.assign(mutator.below(40), {"machine005-jackpot-mini", mutator.below(2) == 0});
    if (wager.GameKey == "\xff\xfe") return;  // can't be sent
    device.play(wager);

    if (mutator.below(4) > 0) return;  // once more, with a better end
    // Read after the first game has been settled, so that the comparison below covers the second
    // request alone.
    const std::int64_t credits = device.credits();
    // Flipping bit 20 moves the prize by 1,048,576. Unlike an addition, it can't overflow at the
    // ends of the range.
    wager.Prize ^= 1 << 20;
    device.post("postWager", engine::toJson(wager));
    EXPECT_EQ(device.credits(), credits);
}

// Requests as the game sends them, and far from it. Each gets an answer in the server's own words; nobody else
// is touched by it, and it tells no secrets.
TEST_F(CasinoTest, NoRequestBreaksTheServer) {
    const Rules rules = allRules();
    savedTogether = 50;
    // Has an account of its own, so that the balance of device can be compared with start after
    // the loop.
    Device attacker(server, folder.path, "attacker");
    Mutator mutator(
        static_cast<std::uint64_t>(testing::UnitTest::GetInstance()->random_seed()));  // --gtest_random_seed
    for (int i = 0; i < 2000; i++) {
        const Rule& rule = rules[mutator.below(rules.size())];
        const AnyCall& call = rule.call;
        HttpRequest request{.method = std::string(call.Method), .target = call.path(), .sessionToken = attacker.token};
        char separator = '?';
        // Each of the 14 names has a chance of one in three, which makes between four and five
        // parameters on average.
        for (std::string name :
             {"keys", "stat_keys", "SlotID", "ids", "stat_key", "PARAMS", "itemid", "gift_resource_key", "dp_id",
              "dp_action", "OrderID", "wheel_key", "progKey", "token"}) {
            // The values go in without escaping. The separator changes only once a parameter was
            // added, so the first one gets the question mark.
            if (mutator.below(3) == 0) request.target += separator + name + "=" + mutator.nasty(), separator = '&';
        }
        if (rule.body) {
            const AnyRecord body = rule.body();
            if (mutator.below(2) == 0) Spoiler(mutator).spoil(body.field);
            // The cast fits only a body that is a plain text, so the pointer is used only after
            // the check of the kind. Such a body gets readable JSON, whatever the Spoiler has put
            // there.
            auto* text = static_cast<std::string*>(body.holder.get());
            if (body.field.kind() == engine::Field::Kind::Text) *text = R"({"General":{"SpinCount":3}})";
            request.body = engine::writeJson(body.field);
        }
        // Comes after the writing, so that the JSON itself can break. The token is changed least
        // often, one time in twenty, so that most requests still carry the one that the device was
        // given.
        if (mutator.below(2) == 0) mutator.change(request.body);
        if (mutator.below(4) == 0) mutator.change(request.target);
        if (mutator.below(20) == 0) mutator.change(request.sessionToken);

        const HttpReply reply = server(request);
        ASSERT_NE(reply.status, 500) << call.Name << " " << request.target << "\n" << request.body;
        if (reply.status == 200) {
            BaseResponseData envelope;
            ASSERT_EQ(engine::fromJson(reply.body, envelope), "") << call.Name << "\n" << reply.body;
            EXPECT_EQ(reply.body.find(device.token), std::string::npos) << call.Name;
            EXPECT_EQ(reply.body.find(device.secrets.WagerSalt), std::string::npos) << call.Name;
        }
        // A deleteUser may have taken the account. The login every 200 rounds renews the session
        // in any case.
        if (call.Name == "deleteUser" || i % 200 == 0) attacker.login();
        playBadly(attacker, mutator);
    }
    EXPECT_EQ(device.credits(), start);
    EXPECT_TRUE(device.play(device.game(100, 0)).Success);
}

// Puts a text as long as a request may be into a record.
struct Inflater : engine::Members {
    // A list gets one element, which is filled by the same method, and a record passes its fields
    // back here.
    void member(std::string_view, engine::Field field) override {
        if (field.kind() == engine::Field::Kind::Text) field.text() = std::string(900'000, 'A');
        if (field.kind() == engine::Field::Kind::List) member("", field.append());
        if (field.kind() == engine::Field::Kind::Record) field.walk(*this);
    }
};

TEST_F(CasinoTest, NobodyFillsTheServer) {
    for (const Rule& rule : allRules()) {
        if (!rule.body) continue;
        const AnyRecord body = rule.body();
        Inflater().member("", body.field);
        // The second body opens 900,000 brackets and closes none: a reader that recurses without a
        // limit would run out of stack.
        for (const std::string& text : {engine::writeJson(body.field), std::string(900'000, '[')}) {
            server({.method = std::string(rule.call.Method),
                    .target = rule.call.path() + "?SlotID=Machine001&stat_key=wager_count",
                    .body = text,
                    .sessionToken = device.token});
        }
    }
    EXPECT_TRUE(device.play(device.game(100, 0)).Success);
    // Both limits lie far below the 900,000 characters of one text, so a single one kept as it
    // came would exceed them.
    EXPECT_LT(engine::toJson(device.get<PlayerResponse>("getPlayerData")).size(), 2'000);
    EXPECT_LT(std::filesystem::file_size(folder.path + "/players.db"), 200'000);
}

}  // namespace
}  // namespace server
