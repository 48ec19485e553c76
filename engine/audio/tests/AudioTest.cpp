/*
 * Tests voices, mixing and decoding by what comes out of them. In the Audio tests time passes in
 * sixtieths of a second through frames, so that the end of a sound can be expected to the frame.
 * What is heard goes through a WAV file: record opens it before the voice plays, and recorded
 * closes it and decodes it again. The Loudspeakers tests choose an SDL driver through the
 * environment instead, and wait in real time.
 */
#include <gmock/gmock.h>
#include <sndfile.h>

#include <cmath>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Console.h"
#include "engine/testing/TemporaryFolder.h"

namespace engine {
namespace {

using Clip = std::shared_ptr<const AudioClip>;

// The angle grows by 0.05 a frame, so a hum of loudness 0.5 moves by at most 0.025 from one frame
// to the next. The tests for cracks build on that.
Clip hum(double seconds, float loudness = 0.5F, int channels = 1) {
    std::vector<float> samples(static_cast<std::size_t>(seconds * audioRate) * static_cast<std::size_t>(channels));
    for (std::size_t i = 0; i < samples.size(); i++) {
        samples[i] = loudness * std::sin(static_cast<float>(i / static_cast<std::size_t>(channels)) * 0.05F);
    }
    return std::make_shared<AudioClip>("hum", samples, channels);
}

std::string contents(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

struct Audio : testing::Test {
    Audio() { voice.setClip(hum(1)); }

    void frames(int count) {
        for (int i = 0; i < count; i++) device.advance(1.0 / 60);
    }
    std::vector<float> recorded() {
        Clip clip;
        EXPECT_EQ(device.record(path + ".next"), "");  // closes the first file
        EXPECT_EQ(decodeAudio(contents(path), "recorded", clip), "");
        return clip ? clip->samples() : std::vector<float>();
    }

    TemporaryFolder folder;
    const std::string path = folder.path + "/recorded.wav";
    SilentAudio device;
    AudioVoice voice{device};
};

TEST_F(Audio, ASilentClipLastsAsLongAsItWouldBeHeard) {
    voice.play();
    frames(59);
    EXPECT_TRUE(voice.isPlaying());
    EXPECT_NEAR(voice.position(), 59.0 / 60, 1e-6);
    frames(1);
    EXPECT_FALSE(voice.isPlaying());
    EXPECT_EQ(voice.position(), 0);
}

// Ninety frames are 1.5 seconds, which in a loop of one second is the place 0.5. At double pitch
// the other half takes 0.25 seconds, or 15 frames: after 14 it still plays, after one more it has
// ended.
TEST_F(Audio, PitchAndLoopMayChangeWhileItPlays) {
    voice.setLoop(true);
    voice.play();
    frames(90);
    EXPECT_NEAR(voice.position(), 0.5, 1e-6);
    voice.setLoop(false);
    voice.setPitch(2);
    frames(14);
    EXPECT_TRUE(voice.isPlaying());
    frames(1);
    EXPECT_FALSE(voice.isPlaying());
}

TEST_F(Audio, APausedVoiceKeepsItsPlace) {
    voice.seek(0.5);
    voice.play();
    frames(6);
    voice.pause();
    frames(6);
    EXPECT_FALSE(voice.isPlaying());
    EXPECT_NEAR(voice.position(), 0.6, 1e-6);
    voice.play();
    frames(6);
    EXPECT_NEAR(voice.position(), 0.7, 1e-6);
    voice.setClip(hum(2));
    EXPECT_TRUE(voice.isPlaying());
    EXPECT_EQ(voice.position(), 0);
    // This is beyond the end of the two seconds, so the next step has to stop the voice.
    voice.seek(5);
    frames(1);
    EXPECT_FALSE(voice.isPlaying());
    voice.play();
    voice.setClip(nullptr);
    EXPECT_FALSE(voice.isPlaying());
    voice.play();
    EXPECT_FALSE(voice.isPlaying());
}

TEST_F(Audio, AFadeEndsExactlyAndGivesWayToANewVolume) {
    voice.setLoop(true);
    voice.play();
    // From 1 to 0.2 in a second: halfway, after 30 frames, that is 0.6. At the end the volume must
    // be the target itself, without a rest from rounding.
    voice.fade(0.2F, 1);
    frames(30);
    EXPECT_NEAR(voice.volume(), 0.6F, 0.02F);
    frames(30);
    EXPECT_EQ(voice.volume(), 0.2F);
    voice.fade(1, 1);
    frames(10);
    // Fifty frames of the fade to 1 are still to come. The 60 that follow would complete it if the
    // new volume hadn't ended it.
    voice.setVolume(3);
    frames(60);
    EXPECT_EQ(voice.volume(), 3);
}

TEST_F(Audio, ASingleVoiceIsHeardUnchanged) {
    ASSERT_EQ(device.record(path), "");
    voice.play();
    frames(60);
    std::vector<float> heard = recorded();
    const std::vector<float> played = voice.clip()->samples();
    // The hum has one channel and the recording two, so each of its samples is found twice. The
    // tolerance of 1e-4 leaves room for rounding to 16 bits, whose steps are about 3e-5.
    ASSERT_EQ(heard.size(), 2 * played.size());
    for (std::size_t i = 0; i < played.size(); i++) {
        ASSERT_NEAR(heard[2 * i], played[i], 1e-4) << i;
        ASSERT_EQ(heard[2 * i], heard[2 * i + 1]) << i;
    }
}

TEST_F(Audio, ManyLoudVoicesNeverClip) {
    ASSERT_EQ(device.record(path), "");
    std::vector<std::unique_ptr<AudioVoice>> voices;
    for (int i = 0; i < 20; i++) {
        voices.push_back(std::make_unique<AudioVoice>(device));
        voices.back()->setClip(hum(1, 0.9F, 2));
        // Each voice alone reaches 0.9 * 2 = 1.8, and twenty of them could add up to 36. The mix
        // has to stay below full height and yet not become quiet, hence the bounds on both sides.
        voices.back()->setVolume(2);
        voices.back()->setPitch(1 + 0.1F * static_cast<float>(i));
        voices.back()->play();
    }
    frames(60);
    std::vector<float> heard = recorded();
    EXPECT_GT(*std::ranges::max_element(heard), 0.8F);
    EXPECT_LT(*std::ranges::max_element(heard), 0.98F);
    EXPECT_GT(*std::ranges::min_element(heard), -0.98F);
}

TEST_F(Audio, AnInterruptedSoundDoesNotCrack) {
    struct Case {
        const char* name;
        std::function<void(AudioVoice&)> interrupt;
    };
    const Case cases[] = {{"pause", [](AudioVoice& v) { v.pause(); }},
                          {"seek", [](AudioVoice& v) { v.seek(0.2111); }},
                          {"mute", [](AudioVoice& v) { v.setMute(true); }},
                          {"volume", [](AudioVoice& v) { v.setVolume(0); }},
                          {"clip", [](AudioVoice& v) { v.setClip(hum(1)); }}};
    for (const Case& c : cases) {
        ASSERT_EQ(device.record(path), "");
        // Undoes the mute and the volume 0 that earlier cases leave behind.
        voice.setMute(false);
        voice.setVolume(1);
        voice.seek(0);
        voice.play();
        frames(25);
        c.interrupt(voice);
        frames(10);
        std::vector<float> heard = recorded();
        float leap = 0;
        // Compares the left samples of neighbouring frames. The hum itself steps by up to 0.025,
        // so 0.06 allows a quick fade, but not a drop from near its peak of 0.5 to nothing.
        for (std::size_t i = 2; i < heard.size(); i += 2) leap = std::max(leap, std::abs(heard[i] - heard[i - 2]));
        EXPECT_LT(leap, 0.06F) << c.name;
        voice.pause();
        // This frame goes into the file ending in .next, which recorded has left open, and not
        // into the recording of the next case.
        frames(1);
    }
}

// A tune that isn't made yet keeps its time in a silent game; who records it waits for it.
TEST_F(Audio, ATuneIsMadeForListenersOnly) {
    // Counts how often the tune is made: not at all while nobody records, and once for the ten
    // recorded frames together.
    int makings = 0;
    const auto make = [&] {
        makings++;
        return std::vector<float>(2 * audioRate, 0.25F);
    };
    voice.setClip(std::make_shared<AudioClip>("tune", audioRate, make));
    voice.play();
    frames(30);
    EXPECT_NEAR(voice.position(), 0.5, 1e-6);
    EXPECT_EQ(makings, 0);
    ASSERT_EQ(device.record(path), "");
    frames(10);
    EXPECT_EQ(makings, 1);
    // Forty frames are two thirds of the tune's second, so it still sounds at the end, at its
    // constant 0.25.
    EXPECT_NEAR(recorded().back(), 0.25F, 0.01F);
}

TEST_F(Audio, ASoundGoesWithItsVoice) {
    auto passing = std::make_unique<AudioVoice>(device);
    passing->setClip(hum(1));
    passing->play();
    frames(1);
    passing.reset();
    // Nothing is expected here but that the device gets through a frame after a playing voice has
    // been destroyed.
    frames(1);
}

TEST_F(Audio, RecordingsOfThreeKindsAreRead) {
    for (int format : {SF_FORMAT_WAV | SF_FORMAT_PCM_16, SF_FORMAT_OGG | SF_FORMAT_VORBIS,
                       SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III}) {
        // The path ends in .wav for all three formats, and decodeAudio gets no path anyway: it has
        // to tell the kind from the bytes.
        SF_INFO info{.samplerate = audioRate, .channels = 2, .format = format};
        SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
        ASSERT_NE(file, nullptr) << sf_strerror(nullptr);
        Clip source = hum(1, 0.5F, 2);
        sf_writef_float(file, source->samples().data(), static_cast<sf_count_t>(source->frames()));
        sf_close(file);

        Clip clip;
        std::string bytes = contents(path);
        ASSERT_EQ(decodeAudio(bytes, "tune", clip), "");
        EXPECT_EQ(clip->name, "tune");
        EXPECT_EQ(clip->channels, 2);
        // Vorbis and MP3 don't give back exactly what was put in, so length and height are
        // compared loosely.
        EXPECT_NEAR(clip->length(), 1, 0.06);
        const std::vector<float> samples = clip->samples();
        EXPECT_NEAR(*std::ranges::max_element(samples), 0.5F, 0.05F);

        Clip none;
        // Twenty bytes are less than a WAV header. A failed decoding has to leave the clip empty.
        EXPECT_NE(decodeAudio(std::string_view(bytes).substr(0, 20), "cut", none), "");
        EXPECT_EQ(none, nullptr);
    }
    Clip none;
    EXPECT_THAT(decodeAudio("no sound at all", "words", none), testing::StartsWith("The sound words can't be read: "));
    EXPECT_NE(decodeAudio("", "nothing", none), "");
}

struct Loudspeakers : testing::Test {
    // The driver is chosen for the whole process, so it is reset before other tests run.
    ~Loudspeakers() override { unsetenv("SDL_AUDIODRIVER"); }
};

TEST_F(Loudspeakers, PlayInTheirOwnTime) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    auto device = AudioDevice::open();
    AudioVoice voice(*device);
    voice.setClip(hum(0.1));
    voice.play();
    // Nobody calls advance, so the device has to move the voice on by itself. The wait is limited
    // to about five seconds for a sound of 0.1, so that a device that stands still fails the test
    // instead of blocking it.
    for (int i = 0; i < 500 && voice.isPlaying(); i++) {
        voice.setVolume(0.5F);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_FALSE(voice.isPlaying());
}

TEST_F(Loudspeakers, TheirAbsenceLeavesAGameSilentUntilTheyCome) {
    setenv("SDL_AUDIODRIVER", "none such", 1);
    std::vector<console::Line> lines;
    int listener = console::listen([&](const console::Line& line) { lines.push_back(line); });
    auto device = AudioDevice::open();
    // The listener refers to the local lines, so it goes as soon as open has spoken.
    console::stopListening(listener);
    ASSERT_EQ(lines.size(), 1U);
    EXPECT_EQ(lines[0].level, console::Level::Info);
    AudioVoice voice(*device);
    voice.setClip(hum(0.1));
    voice.play();
    // Without loudspeakers time passes through advance, and 0.1 seconds are the whole sound.
    device->advance(0.1);
    EXPECT_FALSE(voice.isPlaying());

    setenv("SDL_AUDIODRIVER", "dummy", 1);  // now there are some
    // Gives the device time to look for loudspeakers again. From here on advance isn't called any
    // more, so the voice can end only if they were found.
    device->advance(2);
    voice.play();
    for (int i = 0; i < 500 && voice.isPlaying(); i++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_FALSE(voice.isPlaying());
}

}  // namespace
}  // namespace engine
