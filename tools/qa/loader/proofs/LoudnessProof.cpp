#include <algorithm>
#include <fstream>
#include <iterator>

#include "engine/audio/Loudness.h"
#include "engine/testing/TemporaryFolder.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

// Each sound is right by itself, but wilds, coins and a fanfare may begin together, on several reels at once.
TEST_F(PlayedMachine, NeverStartlesWhoeverListens) {
    const engine::TemporaryFolder folder;
    const std::string path = folder.path + "/game.wav";
    for (const char* title : {"Machine018", "Machine020", "Machine043", "Machine135", "Machine219"}) {
        enter(title);
        auto& device = dynamic_cast<engine::SilentAudio&>(run.audio());
        float loudest = -100;
        for (const std::string& preset : loader.current()->getGaffs()) {
            ASSERT_EQ(device.record(path), "");
            loader.current()->playGaff(preset);
            ASSERT_GT(finishGame(), 0) << title << ", " << preset;
            ASSERT_EQ(device.record(folder.path + "/rest.wav"), "");  // which ends the other one
            std::ifstream file(path, std::ios::binary);
            std::shared_ptr<const engine::AudioClip> heard;
            ASSERT_EQ(engine::decodeAudio({std::string(std::istreambuf_iterator<char>(file), {})}, title, heard), "");
            loudest = std::max(loudest, engine::loudnessOf(heard->samples(), false));
        }
        EXPECT_LT(loudest, -11) << title;
        EXPECT_GT(loudest, -25) << title << " is hardly heard";
    }
}

}  // namespace
}  // namespace pyxa
