/*
 * Compares the names in the machines' files with the pictures, sounds, symbols, wheels and lights
 * that exist. One test builds the rules and the look of each title and hands them to the expect
 * functions, which report through Named. Another searches source code for calls that play sounds,
 * and the last goes the other way and asks of each picture whether anything names it. All paths
 * are relative, so the tests must run in the folder that holds slots and content. Slips are
 * reported without ending the test, so one run can tell many of them.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "engine/base/Content.h"
#include "engine/base/Errand.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/PickBoardRule.h"
#include "slots/engine/parts/WheelRule.h"
#include "slots/engine/paytable/PayTable.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// What one machine's file names.
class Named {
public:
    // The name of the art is kept here, since pictures of symbols are looked for in its folder
    // first.
    explicit Named(const MachineEntry& machine) : _machine(machine), _art(SlotThinConfigAsset::of(machine).Art) {}

    // Each slip is told with the line where the word stands.
    void expect(bool exists, std::string_view kind, std::string_view word) const {
        // GoogleTest evaluates what is streamed only after a failure, so the machine's file is not
        // searched as long as all is well.
        EXPECT_TRUE(exists) << placeOf(word) << ": there is no " << kind << " '" << word << "'";
    }
    void expectSound(std::string_view name) const {
        expect(engine::hasContent("sounds/" + std::string(name) + ".sound"), "sound", name);
    }
    void expectShape(std::string_view name) const { expect(SymbolLook::isShape(name), "shape for symbols", name); }
    void expectSymbolPicture(std::string_view name) const {
        // The machine's own picture, a common one or a drawn shape will do. Without art the first
        // is left out, or the name would be looked up behind a bare slash.
        const bool isPiece = !_art.empty() && hasPicture(_art + "/" + std::string(name));
        expect(isPiece || hasPicture(std::string(name)) || SymbolLook::isShape(name), "picture", name);
    }

private:
    // Gives the first line that contains the word, be it only as a part of a longer one. A word
    // that is put together in code, or a file that can't be read, leaves the file's name without a
    // number.
    std::string placeOf(std::string_view word) const {
        const std::string file = "slots/machines/" + std::string(_machine.Name) + ".cpp";
        std::ifstream lines(file);
        int number = 1;
        for (std::string line; std::getline(lines, line); number++) {
            if (line.find(word) != std::string::npos) return file + ":" + std::to_string(number);
        }
        return file;
    }

    // Only a reference: the entry must live longer than this object.
    const MachineEntry& _machine;
    const std::string _art;
};

// Each entry of the table starts with a symbol, or with * in its place, and goes on with its
// looks. Of "A bar size=2", A must be a symbol and bar a picture or shape, while size=2 is a
// setting and is passed over.
void expectSymbols(const Named& named, const Rules& rules, std::string_view table) {
    // A name that the tables don't know may come back as an exception or as an empty list, and
    // both mean that there is no such symbol.
    const auto isSymbol = [&](std::string_view name) {
        try {
            return !rules.Tables.symbols(name).empty();
        } catch (const std::invalid_argument&) {
            return false;
        }
    };
    for (std::string_view line : split(table, ";\n")) {
        const auto words = split(line);
        if (words.empty()) continue;
        if (words[0] != "*") named.expect(isSymbol(words[0]), "symbol", words[0]);
        for (std::string_view word : std::span(words).subspan(1)) {
            if (word.find('=') == std::string_view::npos) named.expectSymbolPicture(word);
        }
    }
    // A text that is empty stands for symbols that are told of without a rule, and is a slip as
    // well.
    for (const auto& [symbols, text] : rules.told()) {
        named.expect(!text.empty(), "rule for", symbols);
        for (std::string_view symbol : split(symbols)) named.expect(isSymbol(symbol), "symbol", symbol);
    }
}

void expectDrawn(const Named& named, const StandardMathConfig& tables, std::string_view table) {
    // The same picture lies on many strips, so its file is noted here and drawn only the first
    // time.
    std::set<std::string> drawn;
    for (const SlotReelsSet& set : tables.allReels()) {
        for (const SlotReel& reel : set.Reels) {
            for (Symbol symbol : reel.strip()) {
                const SymbolLook look(*symbol, table);
                // In this case there is no file to draw, and the role has to be the name of a
                // shape.
                if (look.file == "symbol") {
                    named.expectShape(look.role);
                } else if (drawn.insert(look.file).second) {
                    look.picture({60, 60});  // a picture that can't be drawn is logged, and that fails this test
                }
            }
        }
    }
}

// Nobody could tell why three equal wilds pay so much more than three others.
void expectFactorsToBeSeen(const Named& named, const StandardMathConfig& tables, std::string_view table) {
    // Collects the symbols of the reels and of the rules, draws each, and demands that those which
    // look the same also multiply by the same factor.
    std::set<Symbol> symbols;
    for (const SlotReelsSet& set : tables.allReels()) {
        if (set.Reels.size() != tables.reels("")->Reels.size()) continue;  // drums write their numbers themselves
        for (const SlotReel& reel : set.Reels) symbols.insert(reel.strip().begin(), reel.strip().end());
    }
    // Rules may name symbols that lie on none of the strips taken above.
    for (const RuleSet* set : tables.context().Rules) {
        for (const SlotRule& rule : set->Rules) symbols.insert(rule.Symbols.begin(), rule.Symbols.end());
    }
    // A symbol without a factor has NaN, which equals nothing, not even itself. Counted as 1, it
    // can be compared below.
    const auto factorOf = [](Symbol symbol) { return std::isnan(symbol->factor()) ? 1 : symbol->factor(); };
    // Where nothing multiplies, equal pictures mislead nobody, and the drawing can be spared.
    if (std::ranges::all_of(symbols, [&](Symbol symbol) { return factorOf(symbol) == 1; })) return;
    std::map<std::vector<std::uint32_t>, double> factors;  // by the picture
    for (Symbol symbol : symbols) {
        const SymbolLook look(*symbol, table);
        const PicturePtr picture = look.role == "blank" ? nullptr : look.picture({40, 40});
        if (!picture) continue;
        // The pixels themselves are the key, and the first symbol with them sets the factor. If a
        // symbol of 2 is followed by one of 3 that looks the same, nothing is inserted, 2 is
        // found, and the slip is told with the name of the second. The key takes width times
        // height pixels from the first row on, so the rows must lie without gaps.
        const auto same = factors.try_emplace({picture->row(0), picture->row(0) + picture->width * picture->height},
                                              factorOf(symbol));
        named.expect(same.first->second == factorOf(symbol), "picture of its own for", symbol->Name);
    }
}

void expectWheels(const Named& named, const Rules& rules, const SlotThinConfigAsset& look) {
    std::set<std::string_view> wheels{"Small"};  // which turns after a great one
    for (const auto& part : rules.parts()) {
        if (!dynamic_cast<const WheelRule*>(part.get())) continue;
        wheels.insert(part->Name);
        // Each wheel among the rules must have a look that can be read.
        EXPECT_NO_THROW(wheelLook(look, part->Name));
    }
    if (wheels.empty()) return;  // the machine's file puts its own together, by names of its own
    const auto told = split(look.Wheel, ";");
    // The part before the first semicolon is no entry for a single wheel, so the check starts with
    // the second. Each entry begins with the name of its wheel.
    for (std::size_t i = 1; i < told.size(); i++) {
        const std::string_view wheel = split(told[i]).front();
        named.expect(wheels.contains(wheel), "wheel", wheel);
    }
}

// The ground of the reels stays as it is in a light that it doesn't know.
void expectLights(const Named& named, const SlotThinConfigAsset& look) {
    // If the file is missing, the text stays empty, and each light that is named gets reported.
    std::ostringstream ground;
    ground << std::ifstream(engine::contentPath("pictures/" + look.Art + "/reels.svg")).rdbuf();
    for (std::string_view word : split(look.FreeGamePaper)) {
        const std::size_t id = word.find("url(#");
        if (id == word.npos) continue;
        // Cuts the name out of a word that ends with the bracket: "url(#glow)" has 10 letters, 5
        // stand before the name and 1 behind it, which leaves the 4 of "glow".
        const std::string light(word.substr(id + 5, word.size() - id - 6));
        named.expect(ground.str().find("id=\"" + light + "\"") != std::string::npos, "light of the reels", light);
    }
}

// A slip of the pen in a machine's file would go unseen: all is drawn and heard all the same, only not as it was meant.
TEST(Looks, OfEveryMachineNameWhatThereIs) {
    std::set<std::string> titles;
    for (const MachineEntry* title : pyxa::titles()) {
        const Named named(*title);
        const Rules rules(*title);
        const auto look = SlotThinConfigAsset::of(rules);
        // insert tells by its second value whether the title is new, so the later of two equal
        // ones is reported.
        EXPECT_TRUE(titles.insert(look.Title).second) << title->Name << " is called like another machine";
        named.expect(hasPicture(look.Background), "picture", look.Background);
        for (std::string_view music : {look.Music, look.FreeGameMusic}) named.expectSound(music);
        expectSymbols(named, rules, look.Symbols);
        expectDrawn(named, rules.Tables, look.Symbols);
        expectFactorsToBeSeen(named, rules.Tables, look.Symbols);
        expectWheels(named, rules, look);
        expectLights(named, look);
        // Pick boards name pictures of their own, for the cover and for what lies under it, which
        // the table of symbols need not contain.
        for (const auto& part : rules.parts()) {
            const auto* board = dynamic_cast<const PickBoardRule*>(part.get());
            if (!board) continue;
            named.expectSymbolPicture(board->Look.Cover);
            for (std::string_view role : split(board->Look.Inside)) named.expectSymbolPicture(role);
        }
        if (const auto art = MachineArt::of(look.Art)) {
            art.draw(look.Lights);
            if (art.has("card"))  // names only what is paid
                drawPicture(art.name("card"), {60, 100}, PayTable(rules.Tables.context()).wholeLines());
            // The middle of a cell must lie within the window, or the symbols would be drawn
            // outside of it.
            EXPECT_TRUE(art.Window.contains(art.Cell.center())) << title->Name;
        }
    }
    engine::Errand::awaitAll();  // faulty pictures are told when they are drawn
}

// Returns the sounds that a line of code names after a call that plays them. From play(isBig ?
// "big" : "small") it takes both, since everything up to the end of the line is searched.
std::vector<std::string> soundsPlayedIn(const std::string& line) {
    // Calls count on game(), on Music, or with nothing before them. The play of any other object
    // is passed over, as its words need not be sounds.
    static const std::regex call(R"((game\(\)\.|Music->|[^\w>.])(play|playFanfare|begin|startMusic|showTrigger)\(.*)");
    static const std::regex name("\"(\\w+)\"");
    std::vector<std::string> sounds;
    std::smatch played;
    if (!std::regex_search(line, played, call)) return sounds;
    const std::string words = played.str();
    for (std::sregex_iterator word(words.begin(), words.end(), name), end; word != end; ++word) {
        const std::string sound = word->str(1);
        sounds.push_back(sound.ends_with('_') ? sound + "1" : sound);  // "reel_stop_" goes on with a number
    }
    return sounds;
}

// Some are heard so seldom that nobody would miss them.
TEST(Sounds, ThatShowsPlayAreThere) {
    // These folders are read without those below them, and line by line, so that a slip can be
    // told with its number.
    for (const char* folder : {"slots/machines", "slots/engine/parts", "slots/engine/dress", "slots/engine/game"}) {
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            std::ifstream lines(file.path());
            int number = 1;
            for (std::string line; std::getline(lines, line); number++) {
                for (const std::string& sound : soundsPlayedIn(line)) {
                    EXPECT_TRUE(engine::hasContent("sounds/" + sound + ".sound"))
                        << file.path().string() << ":" << number << ": there is no sound '" << sound << "'";
                }
            }
        }
    }
}

// All words of a text in small letters, or only those between its quotation marks.
void addWords(std::set<std::string, std::less<>>& words, std::string_view text, bool isCode) {
    // In code, counting is switched at each quotation mark: show("Big_Win 2") yields "big_win" and
    // "2", but not "show". Other texts count from the start.
    bool counts = !isCode;
    std::string word;
    // Goes one step past the end and reads a space there, so that a word at the very end is stored
    // too.
    for (std::size_t i = 0; i <= text.size(); i++) {
        const char letter = i < text.size() ? text[i] : ' ';
        // A quotation mark that is a character of its own, between single quotes, opens no text
        // and must not switch the counting.
        if (isCode && letter == '"' && text.substr(i - 1, 3) != "'\"'") counts = !counts;
        if (counts && (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_' || letter == '-')) {
            word += static_cast<char>(std::tolower(letter));
        } else if (!word.empty()) {
            // exchange hands over the word and leaves an empty one for the next.
            words.insert(std::exchange(word, {}));
        }
        // Skips the letter after a backslash, so an escaped quotation mark doesn't end the text.
        if (isCode && letter == '\\') i++;
    }
}

// What stands in the files of a folder and those below it, but for tests.
template <class Take>
void readAll(const std::filesystem::path& folder, std::string_view ending, Take take) {
    // Tests are left out, because a picture that only a test names is still shown to nobody.
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string path = file.path().string();
        if (!path.ends_with(ending) || path.find("/tests/") != path.npos) continue;
        std::ostringstream text;
        text << std::ifstream(path).rdbuf();
        take(file.path(), text.str());
    }
}

// A picture that nobody names any more is loaded by every player for nothing.
TEST(Pictures, AreAllNamedSomewhere) {
    std::set<std::string, std::less<>> words, included;
    std::map<std::string, std::string> machines;
    for (const char* folder : {"slots", "game", "core", "app", "tools"}) {
        for (const char* ending : {".cpp", ".h"}) {
            readAll(folder, ending, [&](const auto& path, const std::string& text) {
                // Machines are kept apart from the other code: their words shall count for the
                // pictures in their own folder, not for those of all.
                if (path.parent_path() == "slots/machines")
                    machines[path.stem()] = text;
                else
                    addWords(words, text, true);
            });
        }
    }
    readAll("content/server", ".json", [&](const auto&, const std::string& text) { addWords(words, text, false); });
    // The first finds pictures that are set into others, as in {{>name}}, the second the machine
    // that another one is modelled on.
    static const std::regex inclusion(R"(\{\{>(.*?)\}\})"), model(R"(LIKE\((\w+)\))");
    for (const char* folder : {"content/pictures", "content/assets"}) {
        readAll(folder, ".svg", [&](const auto&, const std::string& text) {
            for (std::sregex_iterator each(text.begin(), text.end(), inclusion), end; each != end; ++each)
                included.insert(each->str(1));
        });
    }
    std::map<std::string, std::set<std::string, std::less<>>> own;
    for (const auto& [machine, text] : machines) {
        std::smatch like;
        addWords(own[machine], text, true);
        // Such a machine may show pictures of its own folder under names that stand only in its
        // model's file. Should the model be unknown, the brackets add an empty text, which leaves
        // the running loop over the map intact.
        if (std::regex_search(text, like, model)) addWords(own[machine], machines[like.str(1)], true);
        // The folder of prints is shared, so a word from any machine counts there.
        addWords(own["prints"], text, true);
    }
    readAll("content/pictures", ".svg", [&](const std::filesystem::path& path, const std::string&) {
        const std::string name = path.stem(), folder = path.parent_path().filename();
        std::string word;
        // The words were collected in small letters, so the name must be turned into them too.
        // Inclusions are compared as they are written.
        for (char letter : name) word += static_cast<char>(std::tolower(letter));
        // A name of digits alone leaves this empty, and as no empty word is ever stored, it
        // matches nothing.
        const std::string kind = word.substr(0, word.find_last_not_of("0123456789") + 1);  // "prize1"
        const std::string part = word.substr(0, word.find('-'));                           // "chest-open"
        // A picture counts as named by common code or content, or by the machine whose folder it
        // lies in.
        const auto isNamed = [&](const std::string& each) {
            return words.contains(each) || own[folder].contains(each);
        };
        // Pictures directly in the upper folder are included by their bare name, the others with
        // their folder before it.
        EXPECT_TRUE(included.contains(folder == "pictures" ? name : folder + "/" + name) || isNamed(word) ||
                    isNamed(kind) || isNamed(part))
            << "Nothing shows " << path.string();
    });
}

}  // namespace
}  // namespace pyxa
