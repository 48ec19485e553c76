/*
 * Checks that a casino can send a machine a new background and sound, and that the device keeps
 * them. OtherCasino builds a content folder that differs from the usual one in a single bundle,
 * and Guest visits the machine and reads off a pixel and the length of a sound. A second visit,
 * after the bundles are deleted, can only get them from the device.
 */
#include <fstream>

#include "core/audio/ISoundService.h"
#include "engine/base/Content.h"
#include "engine/ui/Image.h"
#include "game/boot/proofs/Journey.h"
#include "game/boot/proofs/MortalCasino.h"
#include "platform/assets/AssetManager.h"

namespace pyxa {
namespace {

namespace fs = std::filesystem;

constexpr const char* dressed = "Machine162";

// A casino elsewhere has content of its own: all as with us, but for what it gives to one machine.
struct OtherCasino {
    // Must stay before content, whose initial value is built from this path.
    engine::TemporaryFolder folder;
    std::string content = folder.path + "/content";

    // The assets folder is a real one with links inside, so that the new bundle is written here
    // and not through a link into the shared content. The script is named by a relative path, so
    // the test must run from the folder that holds scripts.
    OtherCasino() {
        fs::create_directories(content + "/assets");
        for (const auto& each : fs::directory_iterator(contentPath(""))) {
            if (each.path().filename() != "assets")
                fs::create_symlink(each.path(), content + "/" + each.path().filename().string());
        }
        for (const char* sent : {"popups", "skins"})
            fs::create_symlink(contentPath("assets/") + sent, content + "/assets/" + sent);
        const fs::path face = folder.path + "/" + dressed;
        fs::create_directories(face);
        std::ofstream(face / "place.svg")
            << R"(<svg viewBox="0 0 1280 720"><rect width="1280" height="720" fill="#12c46a"/></svg>)";
        // A copy of the coin sound under another name: equal lengths later show that the
        // replacement is in use.
        fs::copy(contentPath("sounds/coin.sound"), face / "reel_spin.sound");
        std::ofstream(face / "place.svg~") << "what an editor leaves behind";
        EXPECT_EQ(std::system(("scripts/bundle " + content + "/assets " + face.string()).c_str()), 0);
    }
};

struct Guest : Journey {
    using Journey::Journey;

    // One pixel is enough, since the new background is a single colour; #12c46a with full opacity
    // reads as 0xFF12C46A.
    std::uint32_t place() {  // its colour
        enter(dressed);
        return get<Navigation>().current()->object().find("Background")->get<Image>()->picture->row(100)[100];
    }
    float spinLength() { return get<ISoundService>().length("reel_spin"); }
};

TEST(Dress, ACasinoElsewhereGivesAMachineANewFaceThatStaysOnTheDevice) {
    constexpr std::uint32_t green = 0xFF12C46A;
    const OtherCasino other;
    // Set only while the casino is built and removed before a Guest starts. The game thus does not
    // find the other content by itself and has to get it from the casino.
    setenv("PYXA_CONTENT", other.content.c_str(), true);
    const std::string home = other.folder.path;
    MortalCasino casino(home + "/casino");
    unsetenv("PYXA_CONTENT");
    // The list of bundles arrives some time after the start; a machine entered earlier could still
    // wear its old face.
    const auto knowsCasino = [](Guest& guest) {
        guest.runUntil([&] { return !guest.get<AssetManager>().manifest().Bundles.empty(); });
    };
    {
        Guest guest(home);
        knowsCasino(guest);
        EXPECT_EQ(guest.place(), green);
        EXPECT_EQ(guest.spinLength(), guest.get<ISoundService>().length("coin"));
        guest.look("dressed");
        guest.enter("Machine098");
        EXPECT_NE(guest.spinLength(), guest.get<ISoundService>().length("coin")) << "other machines sound as before";
        guest.game.end(guest.run);
    }
    fs::remove_all(other.content + "/assets/bundles");
    Guest guest(home);
    knowsCasino(guest);
    EXPECT_EQ(guest.place(), green) << "from the device, as the casino has lost it";
}

}  // namespace
}  // namespace pyxa
