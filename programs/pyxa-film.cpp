#include <algorithm>
#include <cstdio>
#include <exception>
#include <functional>

#include "engine/base/Json.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/paytable/PaytableWidget.h"
#include "tools/qa/loader/SlotLoader.h"

namespace {

using namespace pyxa;
using pyxa::SlotGameController;

constexpr int MOST_PICTURES = 60;
constexpr const char* HELP =
    "pyxa-film MACHINE FILE.png [WORD]...\n"
    "\n"
    "Plays games of a machine and shows them as a sheet of pictures. Each WORD is taken in turn:\n"
    "\n"
    "  PRESET       plays an outcome that the machine names, such as \"3xFG\"; a wrong name lists them all\n"
    "  \"free: BAR3\" keeps one for the next free spin; name it before the outcome that wins these\n"
    "  \"Coins: GRAND 5 rnd\"\n"
    "               chooses what a part of it draws in each game, one thing after the other\n"
    "  14,7,8,11,19 forces the stops of the next spin, or of one more\n"
    "  30           a picture every 30 frames from now on; there are 60 frames a second\n"
    "  @1000        bets 1000 coins\n"
    "  #5           shows the fifth picture alone, and large\n"
    "  pages        leafs through the pay table\n";

// Others would go round the strips, or leave the game to chance.
void checkStops(const std::vector<int>& stops, const StandardMathConfig& tables) {
    const auto isOn = [](int stop, const SlotReel& reel) { return stop == reel.wrap(stop); };
    const auto haveThem = [&](const SlotReelsSet& set) { return std::ranges::equal(stops, set.Reels, isOn); };
    if (std::ranges::any_of(tables.allReels(), haveThem)) return;
    std::string last;
    for (const SlotReel& reel : tables.reels("")->Reels)
        last += (last.empty() ? "" : ",") + std::to_string(reel.strip().size() - 1);
    throw std::runtime_error("The reels don't have these stops; the last ones are " + last);
}

// Plays games of one machine and keeps a picture of it again and again.
class Film {
public:
    explicit Film(std::string_view title) {
        _loader.begin(_run);
        _run.frames(2);
        if (const std::string error = _loader.enter(title); !error.empty()) throw std::runtime_error(error);
        _run.frames(120);
        if (!_loader.current() || !_loader.current()->game())  // what is wrong with it has been told by then
            throw std::runtime_error(std::string(title) + " can't be entered");
        shoot();
    }

    void follow(std::string_view word) {
        BaseSlotGame& machine = *_loader.current();
        const auto names = [&](const std::vector<std::string>& all) { return std::ranges::count(all, word) > 0; };
        if (names(machine.getFeatureGaffs()))
            machine.playGameGaff(word);
        else if (names(machine.getGaffs()))  // first, since some are called "7" or "100"
            play([&] { machine.playGaff(word); });
        else if (const auto frames = engine::readInteger(word))
            _between = static_cast<int>(*frames);
        else if (word.starts_with('#'))
            _enlarged = static_cast<std::size_t>(wholeNumber(word.substr(1)));
        else if (const auto bet = word.starts_with('@') ? engine::readInteger(word.substr(1)) : std::nullopt)
            machine.frontPanel().setBetMeter(*bet);
        else if (word == "pages")
            leafThrough();
        else if (word.find_first_not_of("0123456789,") == word.npos)
            _stops.push_back(readStops(word));
        else if (isChoice(word))
            choose(word);
        else
            throw std::runtime_error("The machine has no '" + std::string(word) + "'; it has " + all(machine));
    }

    engine::PicturePtr develop() {
        if (!_hasPages && (_pictures.size() == 1 || !_stops.empty())) play([&] { _loader.current()->play(); });
        const std::size_t place = _enlarged - 1;  // beyond all, if none is wanted
        if (place < _pictures.size()) return _pictures[place];
        if (_loader.current()->game()->isBusy())
            std::fputs(
                "The film was full before the game was over. A greater number before the outcome, such as 120, "
                "takes fewer pictures.\n",
                stderr);
        return contactSheet();
    }

private:
    // "Coins: GRAND 5", though the machine only lists "Coins: GRAND" and "Coins: 5".
    bool isChoice(std::string_view word) const {
        const std::string_view part = word.substr(0, word.find(':') + 1);
        return !part.empty() && std::ranges::any_of(_loader.current()->getFeatureGaffs(),
                                                    [part](const std::string& name) { return name.starts_with(part); });
    }

    // A word that the part doesn't know ends the film here, before an alert would cover all of its pictures.
    void choose(std::string_view choice) {
        _loader.current()->game()->rules().obey(choice);
        _loader.current()->playGameGaff(choice);
    }

    void play(const std::function<void()>& start) {
        SlotGameController& game = *_loader.current()->game();
        if (!_stops.empty()) {
            checkStops(_stops.front(), game.rules().Tables);
            game.rules().force(std::exchange(_stops, {}));
        }
        start();
        do {
            _run.frames(_between);
            shoot();
            press();
        } while (game.isBusy() && _pictures.size() < MOST_PICTURES);
    }

    // What the machine tells of itself, large enough to be read.
    void leafThrough() {
        while (_loader.current()->isInteractionLocked()) _run.frames(1);  // it may greet whoever comes with a show
        _run.click(*_loader.current()->frontPanel().object().find("Info"));
        _run.frames(60);
        const auto& pages = *_run.world.find("Paytable")->get<PaytableWidget>();
        _pictures.clear();
        _hasPages = true;
        for (std::size_t page = 0; page < pages.Pages.size(); page++) {
            shoot();
            if (page + 1 < pages.Pages.size()) _run.click(pages.NextPageButton->object());
            _run.frames(30);
        }
    }

    void shoot() { _pictures.push_back(_run.picture()); }

    // The player presses whatever a bonus offers, one thing after the other.
    void press() {
        if (!_loader.current()->isPlayingBonusGame()) return;
        const auto things = _loader.current()->bonusButtons();
        const auto open = std::ranges::find_if(things, [](const engine::Button* thing) { return thing->interactable; });
        if (open != things.end()) (*open)->click();
    }

    static std::vector<int> readStops(std::string_view word) {
        std::vector<int> stops;
        for (std::string_view stop : split(word, ",")) stops.push_back(wholeNumber(stop));
        return stops;
    }

    static std::string all(const BaseSlotGame& machine) {
        std::string names;
        for (const auto& some : {machine.getGaffs(), machine.getFeatureGaffs()}) {
            for (const std::string& name : some) names += (names.empty() ? "'" : ", '") + name + "'";
        }
        return names.empty() ? "nothing to choose but its stops" : names;
    }

    engine::PicturePtr contactSheet() const {
        const auto small = [this](std::size_t i) {
            const engine::PicturePtr half = _pictures[i]->half();
            return _hasPages ? half : half->half();
        };
        const int width = small(0)->width, height = small(0)->height;
        const int columns = _hasPages ? 3 : 5;
        const int rows = (static_cast<int>(_pictures.size()) + columns - 1) / columns;
        std::vector<std::uint32_t> pixels(static_cast<std::size_t>(columns * width) * (rows * height));
        for (std::size_t i = 0; i < _pictures.size(); i++) {
            const std::size_t left = i % columns * width, top = i / columns * height;
            const engine::PicturePtr picture = small(i);
            for (int y = 0; y < height; y++) {
                std::copy_n(picture->row(y), width, pixels.data() + (top + y) * columns * width + left);
            }
        }
        return std::make_shared<engine::Picture>(columns * width, rows * height, std::move(pixels));
    }

    SlotLoader _loader;
    engine::Run _run;
    std::vector<engine::PicturePtr> _pictures;
    bool _hasPages = false;
    std::size_t _enlarged = 0;             // the number of the one that is wanted alone, as large as the game
    std::vector<std::vector<int>> _stops;  // for the next spins
    int _between = 45;                     // frames from one picture to the next
};

}  // namespace

// Games of one machine as a sheet of pictures, for those who build its features:
//     pyxa-film MACHINE FILE.png [WORD]…
// A word is a preset, which is played; a testers' choice; the stops of a spin, "7,1,3"; the frames between two
// pictures; "@5000" for the bet; "#12" for the twelfth picture alone, but large; or "pages" for its pay table. Without
// a preset any game is played.
int main(int count, char** arguments) try {
    if (count > 1 && std::string_view(arguments[1]) == "--help") return std::fputs(HELP, stdout) < 0;
    if (count < 3)
        throw std::runtime_error("pyxa-film needs a machine and a file, such as Machine001 x.png; --help tells more");
    engine::keepPicturesIn(engine::userFolders().cache + "/pictures");
    Film film(arguments[1]);
    for (int i = 3; i < count; i++) film.follow(arguments[i]);
    if (const std::string error = film.develop()->writePng(arguments[2]); !error.empty()) {
        throw std::runtime_error(error);
    }
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 2;
}
