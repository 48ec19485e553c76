// An editor of content/server leaves something out, or misspells it, anywhere: the casino says so as it starts and
// names the file, or its players don't notice.

#include <gtest/gtest.h>

#include <boost/json.hpp>
#include <regex>
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Casino.h"
#include "server/rules/Rules.h"
#include "server/tests/Device.h"

namespace server {
namespace {

namespace json = boost::json;

// What may say anything: what players read, versions, and names that nobody else needs.
const std::set<std::string, std::less<>> FREE = {
    "game LoadingTexts", "game OldestVersion", "game NewestVersion", "players Title",       "players Body",
    "jackpots Key",      "bonuses KeyName",    "store KeyName",      "store Title",         "store Type",
    "store Banner",      "store Package",      "store DocType",      "store DisplayFormat", "store MultiplierWheelKey",
    "bingo Name",        "mini-game Type",     "offers ID",          "offers Text",         "offers Token"};

// The calls that are answered, to somebody who has just come and to somebody who knows every world. Nothing of it
// lasts.
std::set<std::string> evening(const std::string& folder) {
    // A new casino for every evening, and no save() at its end: the next evening has to find the
    // same players, or the two couldn't be compared.
    Casino casino(folder, {.playMoney = true});
    std::set<std::string> answered;
    for (const std::string player : {"newcomer", "regular"}) {
        Device device([&](const HttpRequest& request) { return casino.answer(request); }, folder, player);
        // Games 0 and 5 get 1000 as their second number, the other eight get 0.
        for (int game = 0; game < 10; game++) device.play(device.game(50, game % 5 ? 0 : 1000));
        for (const Rule& rule : allRules()) {
            const AnyCall& call = rule.call;
            if (call.Name == "login" || call.Name == "deleteUser") continue;
            // Every call gets the same query and an empty object, whether it suits or not. Those
            // that are refused are simply missing from the result, with this content as with any
            // other.
            const HttpReply reply = casino.answer({.method = std::string(call.Method),
                                                   .target = call.path() + "?wheel_key=super_wheel",
                                                   .body = "{}",
                                                   .sessionToken = device.token});
            if (reply.body.starts_with(R"({"Success":true)")) answered.insert(player + ": " + std::string(call.Name));
        }
    }
    return answered;
}

// Each test takes the text of one content file, changes a single spot, covers the file with the
// result and looks at what the casino says. The parameter is the file's name without folder and
// ending.
struct EditedContent : testing::TestWithParam<const char*> {
    const std::string file = std::string("server/") + GetParam() + ".json", text = engine::readContent(file);
    const engine::StoppedClock clock;
    const engine::TemporaryFolder folder;

    std::string lineAt(std::size_t place) const {
        return " line " + std::to_string(1 + std::ranges::count(text.substr(0, place), '\n')) + ":";
    }

    // What the casino says as it starts, if anything.
    static std::string complaint() try {
        // An empty answer means that the content was accepted. The tests that search it for a line
        // then find nothing and fail, as they should.
        Content::read();
        return "";
    } catch (const std::exception& fault) {
        return fault.what();
    }
};

TEST_P(EditedContent, IsToldWhatIsMisspelt) {
    std::string key;
    // Goes from one quoted word to the next, so it relies on texts without escaped quotation
    // marks. In "Name": "Bingo" the first word is followed by a colon and becomes the key, and the
    // second is judged under that key.
    for (std::size_t begin = 0; (begin = text.find('"', begin)) != std::string::npos;) {
        const std::size_t end = text.find('"', begin + 1);
        const std::string word = text.substr(begin + 1, end - begin - 1);
        const bool isKey = text[end + 1] == ':';
        if (isKey) key = word;
        // Set before the line below may skip the word, or the loop would find the same one
        // forever.
        begin = end + 1;
        if (word.empty() || (!isKey && FREE.contains(std::string(GetParam()) + " " + key))) continue;
        // The letter goes before the closing quotation mark: "Name" becomes "Nameq".
        const engine::ContentCover cover({{file, std::string(text).insert(end, "q")}});
        EXPECT_NE(complaint().find(lineAt(end)), std::string::npos) << key << ": " << word;
    }
}

// Also where it stands in a text, as settings do.
TEST_P(EditedContent, IsToldWhichNumberIsBelowNothing) {
    // The sign behind a number is only looked at, not taken. In "10 20" the space is thus still
    // there to stand before 20, which would be passed over otherwise.
    const std::regex numbers("[ \\[\"]([0-9.]+)(?=[ ,\\]}\"\n])");
    for (std::sregex_iterator found(text.begin(), text.end(), numbers), end; found != end; found++) {
        // The prefix reaches back only to the end of the previous match, not to the beginning of
        // the text.
        const std::string before = found->prefix(), number = found->str(1);
        const auto place = static_cast<std::size_t>(found->position(1));
        // The quotation mark before a number belongs to the match, so this prefix is that of a
        // quoted version, as in "OldestVersion": "1.2".
        if (before.ends_with("Version\": ")) continue;
        const engine::ContentCover cover(
            {{file, std::string(text).replace(place, number.size(), number == "0" ? "-1" : "-" + number)}});
        EXPECT_NE(complaint().find(lineAt(place)), std::string::npos)
            << before.substr(before.rfind('\n') + 1) << '-' << number;
    }
}

TEST_P(EditedContent, IsToldWhatStandsThereTwice) {
    for (std::size_t at = 0; (at = text.find("\": ", at)) != std::string::npos; at++) {
        const std::size_t begin = text.rfind('"', at - 1);
        // Taken with both quotation marks, so that it can be put in again as it is: "Name": 5
        // becomes "Name": null, "Name": 5.
        const std::string key = text.substr(begin, at + 1 - begin);
        const engine::ContentCover cover({{file, std::string(text).insert(begin, key + ": null, ")}});
        EXPECT_NE(complaint().find("stands there twice"), std::string::npos) << key;
    }
}

TEST_P(EditedContent, IsToldWhatIsMissing) {
    const engine::ExpectErrors errors;
    {
        // Makes the regular and saves them. The block closes this casino before the database is
        // changed from outside.
        Casino casino(folder.path, {.playMoney = true});
        const Device regular([&](const HttpRequest& request) { return casino.answer(request); }, folder.path,
                             "regular");
        casino.save();
    }
    Database(folder.path + "/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Worlds', 9, '$.Level.Level', 50)");
    // What is answered with the content as it is, the measure for every attempt below.
    const std::set<std::string> usual = evening(folder.path);

    json::value document = json::parse(text);
    const auto tryIt = [&](const std::string& left) {
        const engine::ContentCover cover({{file, json::serialize(document)}});
        // A complaint at the start is one of the two good ends. Without one, each call that was
        // answered before has to be answered still.
        if (!complaint().empty()) return;
        const std::set<std::string> answered = evening(folder.path);
        for (const std::string& call : usual) {
            const bool isWelcome = left.starts_with("/Welcome") && call.ends_with("BingoBall");  // the first ones
            EXPECT_TRUE(isWelcome || answered.contains(call)) << call << " without " << left;
        }
    };
    // Takes out each part in turn, tries the rest, puts the part back and goes on inside it. For
    // {"A": [{"B": 1}]} the attempts are /A, /A/0 and /A/0/B, each with everything else in place.
    const std::function<void(json::value&, const std::string&)> leaveOut = [&](json::value& part,
                                                                               const std::string& path) {
        if (auto* object = part.if_object()) {
            // Goes over a copy, because the object itself loses and regains a key in every round.
            for (const auto& [key, value] : json::object(*object)) {
                const std::string place = path + "/" + std::string(key);
                object->erase(key);
                tryIt(place);
                // The assignment puts the value back and gives a reference to it in the document,
                // so what is left out further down is missing from the document that tryIt()
                // writes.
                leaveOut((*object)[key] = value, place);
            }
        } else if (auto* list = part.if_array()) {
            for (std::size_t i = 0; i < list->size(); i++) {
                const std::string place = path + "/" + std::to_string(i);
                // Copied before erase() destroys it. It returns to the same index, so the size and
                // the places of the others are right again for the next round.
                const json::value value = (*list)[i];
                list->erase(list->begin() + static_cast<std::ptrdiff_t>(i));
                tryIt(place);
                leaveOut(*list->insert(list->begin() + static_cast<std::ptrdiff_t>(i), value), place);
            }
        }
    };
    leaveOut(document, "");
}

INSTANTIATE_TEST_SUITE_P(Server, EditedContent,
                         testing::Values("game", "players", "map", "jackpots", "bonuses", "store", "challenges",
                                         "tournaments", "bingo", "mini-game", "offers"),
                         [](const auto& file) {
                             std::string name = file.param;
                             // Names of tests may not contain a hyphen: "mini-game" becomes
                             // "minigame".
                             std::erase(name, '-');
                             return name;
                         });

}  // namespace
}  // namespace server
