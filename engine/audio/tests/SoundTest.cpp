/*
 * Tests written sounds from their text to what is heard. The Score tests compare the notes or the
 * error that reading gives; the Synthesiser tests measure finished samples by pitch, loudness and
 * the steps between frames. The Library tests go through SoundLibrary, with the game's own sounds
 * or with files in a temporary folder. Such files have to be written before the library is
 * created, since its constructor lists the folder once.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <thread>

#include "engine/audio/Loudness.h"
#include "engine/audio/Score.h"
#include "engine/audio/SoundLibrary.h"
#include "engine/audio/Synthesiser.h"
#include "engine/base/Content.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"

namespace engine {
namespace {

using Clip = std::shared_ptr<const AudioClip>;

Clip synthesised(const std::string& score) {
    Clip clip;
    EXPECT_EQ(synthesise(score, "test", clip), "");
    return clip;
}

// How strongly a clip sounds at a frequency.
float strength(const AudioClip& clip, float frequency) {
    const std::vector<float> samples = clip.samples();
    double x = 0;
    double y = 0;
    for (std::size_t i = 0; i < clip.frames(); i++) {
        const double angle = 2 * std::numbers::pi * frequency * static_cast<double>(i) / clip.rate;
        // Sums the left channel against a cosine and a sine, so that the result doesn't depend on
        // where in its swing the tone begins. It isn't divided by the number of frames and so
        // grows with the clip: compare strengths within one clip, or their ratios.
        x += samples[2 * i] * std::cos(angle);
        y += samples[2 * i] * std::sin(angle);
    }
    return static_cast<float>(std::hypot(x, y));
}

float peak(const AudioClip& clip) {
    float peak = 0;
    for (float sample : clip.samples()) peak = std::max(peak, std::abs(sample));
    return peak;
}

// Writes each note as start+length:pitch, with >pitch behind it for a glide. A c4 is 60 and a
// semitone is 1, so c4>c5:3 at the beginning becomes 0+3:60>72.
std::string printed(const Score& score) {
    std::string text;
    for (const Score::Note& note : score.notes) {
        char line[64];
        std::snprintf(line, sizeof line, "%g+%g:%g", note.start, note.length, note.pitch);
        text += line;
        if (note.lastPitch != note.pitch) text += ">" + std::to_string(static_cast<int>(note.lastPitch));
        text += " ";
    }
    return text;
}

TEST(Score, IsReadAsItIsWritten) {
    // Octave and length carry over to the next note: after g:1/2 and f#5, bb is 82 and half a beat
    // long. In the bass line numbers pick notes of the chord above, and 4 in a chord of three is
    // the first an octave higher: 48 becomes 60. The * without a number repeats until the chords
    // end. In a+b b the passages sound together at 0, then b again at 2.
    const std::pair<const char*, const char*> cases[] = {
        {"bell: c4 e g:1/2 f#5 bb", "0+1:60 1+1:64 2+0.5:67 2.5+0.5:78 3+0.5:82 "},
        {"bell: [c4 e]:2 . c", "0+2:60 0+2:64 4+2:60 "},
        {"bell: (c4 (d:1/2)*2)*2", "0+1:60 1+0.5:62 1.5+0.5:62 2+0.5:60 2.5+0.5:62 3+0.5:62 "},
        {"bell: c4>c5:3 d # the end", "0+3:60>72 3+3:74 "},
        {"bell: c4\nharp: c4 d\n\n# next\nbell: e4", "0+1:60 0+1:60 1+1:62 2+1:64 "},
        {"bar 3\nbell: c4:2 d:1 | e:3 |", "0+2:60 2+1:62 3+3:64 "},
        {"kick: x", "0+1:31 "},
        {"chords: [c3 g e4]:2 [d3 a f4]\nbass: (1:1 2:1/2 4)*",
         "0+1:48 1+0.5:55 1.5+0.5:60 2+1:50 3+0.5:57 3.5+0.5:62 "},
        {"passage a\nbell: c4 d\n\npassage b\nharp: e4:2\n\nplay a+b b", "0+1:60 1+1:62 0+2:64 2+2:64 "},
        {"swing 0.75\nbell: c4:1/2 d e:1", "0+0.75:60 0.75+0.25:62 1+1:64 "},
    };
    for (const auto& [text, notes] : cases) {
        Score score;
        EXPECT_EQ(readScore(text, score), "") << text;
        EXPECT_EQ(printed(score), notes) << text;
    }
}

TEST(Score, LoudnessComesFromFileLineAndNote) {
    Score score;
    // The first line gives the bell 0.5, which ! leaves as it is and ? halves to 0.25. The last
    // line has its own loudness, falling from 1 to 0 over two beats: its notes begin at 1 and,
    // halfway, at 0.5.
    ASSERT_EQ(readScore("bell 0.5 left 0.2\nbell: c4! c?\nbell 1>0 right 1: c4! c!", score), "");
    std::vector<float> loudness;
    for (const Score::Note& note : score.notes) loudness.push_back(note.loudness);
    EXPECT_THAT(loudness, testing::ElementsAre(0.5F, 0.25F, 1, 0.5F));
    EXPECT_EQ(score.notes[0].place, -0.2F);
    EXPECT_EQ(score.notes[2].place, 1);
}

TEST(Score, AMistakeIsNamedWithItsLine) {
    // The piece of 2000000000 tiny notes would last about two beats, and the empty brackets none,
    // yet both are refused: repetitions are limited as well as time. What concerns the whole piece
    // has no line, as with 99 beats at tempo 10, which are 594 seconds. A mistake in a passage is
    // named where it is written, not where it is played.
    const std::pair<const char*, const char*> cases[] = {
        {"bell: c4\nhrap: c4", "line 2: there is no instrument called hrap"},
        {"tempo fast", "line 1: a number should follow tempo"},
        {"tempo 0", "line 1: no setting or instrument: tempo 0"},
        {"bell: c4 h4", "line 1: no note: h4"},
        {"bell: c44", "line 1: no note: c44"},
        {"bell: c4:0", "line 1: no length: c4:0"},
        {"bell: c4:1/0", "line 1: no length: c4:1/0"},
        {"bell: [c4 e", "line 1: a ] is missing after [c4 e"},
        {"bell: (c4 e", "line 1: no ( )*2 around c4 e"},
        {"bell: (c4 e)", "line 1: no ( )*2 around c4 e"},
        {"bell: c4:3 | d", "line 1: the bar isn't full before | d"},
        {"bell: (c4:99)*99", "line 1: it lasts too long"},
        {"bell: (c4:1/999999999)*2000000000", "line 1: it lasts too long"},
        {"bell: ()*2000000000", "line 1: it lasts too long"},
        {"tempo 10\nbell: c4:99", "it lasts too long"},
        {"length 9999999\nbell: c4", "it lasts too long"},
        {"", "no note is written"},
        {"loop\nbell: c4:4\nharp: c4:3", "line 3: it lasts 3 beats, those before it 4"},
        {"passage a\nbell: c4\n\nplay a b", "line 4: there is no passage called b"},
        {"passage a\nbell: h4\n\nplay a", "line 2: no note: h4"},
        {"bell: 1", "line 1: no note: 1"},
        {"bell: (c4)*", "line 1: no ( )*2 around c4"},
    };
    for (const auto& [text, error] : cases) {
        Score score;
        EXPECT_EQ(readScore(text, score), error) << text;
    }
}

TEST(Synthesiser, PlaysTheWrittenPitch) {
    for (const char* instrument : {"bell", "harp", "piano", "flute"}) {
        Clip clip = synthesised(std::string(instrument) + ": a4");
        // 415.3 and 466.2 Hz are the semitones below and above a4, so an instrument that is out of
        // tune by one fails.
        EXPECT_GT(strength(*clip, 440), 8 * strength(*clip, 415.3F)) << instrument;
        EXPECT_GT(strength(*clip, 440), 8 * strength(*clip, 466.2F)) << instrument;
        // A sound that began away from zero would click.
        EXPECT_LT(std::abs(clip->sample(0)), 0.01F) << instrument;
    }
}

// A full tone at a quarter of its greatest height is heard at -12 decibels in each ear, and two ears hear 3 more.
TEST(Synthesiser, PlaysAsLoudAsWritten) {
    std::vector<float> tone(2 * audioRate);
    for (std::size_t i = 0; i < tone.size(); i++) tone[i] = 0.25F * std::sin(static_cast<float>(i / 2) * 0.14248F);
    EXPECT_NEAR(loudnessOf(tone, false), -12, 0.1F);
    EXPECT_NEAR(loudnessOf(tone, true), -12, 0.1F);

    for (const char* score : {"loudness -20\nkick: x", "loudness -20\nstrings: c4:4", "loudness -20\nglass: c7:1/8"})
        EXPECT_NEAR(loudnessOf(synthesised(score)->samples(), false), -20, 0.1F) << score;
    EXPECT_NEAR(peak(*synthesised("volume 0.5\nbell: c5")), 0.5F, 1e-4F);
    // Nine beats at the usual tempo of 120 would be 4.5 seconds; the written length cuts them off.
    EXPECT_NEAR(synthesised("length 0.8\nbell: c5:9")->length(), 0.8, 1e-4);
}

// Whoever tells of a jackpot stays until then.
TEST(Synthesiser, KnowsWhenMostIsHeardAtOnce) {
    // At beat 2 the three notes of the harp and the c6 begin together, at beat 3 three notes
    // without the bell. Two beats at tempo 120 are one second.
    EXPECT_EQ(synthesised("tempo 120\nharp: [c4 e] c [c e g] [c e g] c\nbell: .:2 c6 .:2")->climax, 1);
}

// What is struck harder is brighter, not only louder.
TEST(Synthesiser, AHardTouchOpensTheTone) {
    // The share of a high tone, at about five times the frequency of c4. As a ratio it stays the
    // same when the whole sound is louder.
    const auto brightness = [](const AudioClip& clip) { return strength(clip, 1318.5F) / strength(clip, 261.6F); };
    EXPECT_GT(brightness(*synthesised("keys: c4!")), 1.3F * brightness(*synthesised("keys: c4?")));
}

TEST(Synthesiser, ALoopHasNoSeam) {
    Clip clip = synthesised("tempo 90\nloop\nroom 0.4\necho 0.3\nharp: c4 e g c5\nstrings: [c4 g]:4");
    EXPECT_NEAR(clip->length(), 4 * 60 / 90.0, 1e-4);
    const std::vector<float> samples = clip->samples();
    float largestStep = 0;
    for (std::size_t i = 2; i < samples.size(); i += 2) {
        largestStep = std::max(largestStep, std::abs(samples[i] - samples[i - 2]));
    }
    // The step from the last left sample back to the first may be no larger than the largest one
    // inside the loop.
    EXPECT_LE(std::abs(samples[0] - samples[samples.size() - 2]), largestStep);
    EXPECT_GT(std::abs(samples[0]) + std::abs(samples[200]), 0.001F);  // what still rings from the end
}

struct Library : testing::Test {
    void write(const std::string& name, const std::string& text) { std::ofstream(folder + "/" + name) << text; }

    TemporaryFolder temporary;
    // Refers to a member of temporary, which therefore has to be declared before it.
    const std::string& folder = temporary.path;
};

TEST_F(Library, EverySoundOfTheGameIsPlayable) {
    SoundLibrary library(contentPath("sounds"));
    int tunes = 0;
    for (const auto& file : std::filesystem::directory_iterator(contentPath("sounds"))) {
        if (file.path().extension() != ".sound") continue;
        const std::string name = file.path().stem();
        Clip clip = library.clip(name);
        EXPECT_EQ(clip->name, name);
        EXPECT_GT(clip->length(), 0.3) << name;
        // Tunes are judged by their length alone, which is known without making them.
        if (clip->isTune()) {  // whoever plays for an hour hears it forty times
            EXPECT_GT(clip->length(), name.starts_with("machine") || name.starts_with("world") ? 100 : 60) << name;
            tunes++;
        } else {
            // Just above highestPeak, the limit for sounds that are levelled by loudness. A
            // written volume isn't held to it, so this catches one that is too high.
            EXPECT_LT(peak(*clip), 0.9F) << name;
        }
    }
    EXPECT_GE(tunes, 18);
}

// Twenty beats at tempo 60 are 20 seconds. It has to loop and last longer than
// AudioClip::longestEffect, or it would be kept as an effect.
constexpr const char* tune = "tempo 60\nloop\nbell: c5:20";

TEST_F(Library, TunesAreMadeWhenTheyAreAskedForAndTheLatestAreKept) {
    for (int i = 0; i < 6; i++) write("tune" + std::to_string(i) + ".sound", tune);
    // Owned by a shared_ptr, as the background jobs reach the library through weak_from_this.
    const auto library = std::make_shared<SoundLibrary>(folder);
    Clip first = library->clip("tune0");
    EXPECT_EQ(first->length(), 20);
    EXPECT_FALSE(first->isMade());
    library->makeInBackground();
    Clip second = library->clip("tune1");
    for (int i = 0; i < 3000 && !second->isMade(); i++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_GT(peak(*second), 0);

    const std::weak_ptr<const AudioClip> dropped = second;
    second = nullptr;
    // Four newer tunes push tune1 out of the three that are kept.
    for (int i = 2; i < 6; i++) library->clip("tune" + std::to_string(i));
    EXPECT_EQ(library->clip("tune0"), first);  // somebody still plays it
    // The job that made the tune holds it too, and may let go of it a little later.
    for (int i = 0; i < 3000 && !dropped.expired(); i++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(dropped.expired());
}

TEST_F(Library, ASilentGameMakesNoneAndKeepsTheirTime) {
    SoundLibrary heard(contentPath("sounds")), silent(contentPath("sounds"));
    silent.makeNone();
    for (const char* name : {"coin_count", "win_medium", "free_spins_trigger", "level_up"}) {
        EXPECT_FALSE(silent.clip(name)->isMade()) << name;
        // The silent length is an estimate, the written beats and 0.8 seconds of ringing, while
        // the heard sound ends where it falls quiet. Hence the wide tolerance.
        EXPECT_NEAR(silent.clip(name)->length(), heard.clip(name)->length(), 0.4) << name;
    }
}

TEST_F(Library, AMissingSoundIsAnErrorAndSilence) {
    ExpectErrors errors;
    SoundLibrary library(folder);
    EXPECT_EQ(peak(*library.clip("gong")), 0);
    // The silence from the first time is found again, so no second error is written.
    library.clip("gong");
    EXPECT_THAT(errors.lines(), testing::ElementsAre("There is no sound called gong"));
}

TEST_F(Library, AFaultySoundIsReportedAndSilent) {
    write("win.sound", "bell: c4\n\nbell: q4");
    write("coin.ogg", "nothing of the kind");
    ExpectErrors errors;
    SoundLibrary library(folder);
    EXPECT_EQ(peak(*library.clip("win")), 0);
    EXPECT_EQ(peak(*library.clip("coin")), 0);
    // Sounds are loaded when they are asked for, so the errors come in the order of the two calls.
    EXPECT_THAT(errors.lines(), testing::ElementsAre("The sound win, line 3: no note: q4",
                                                     testing::StartsWith("The sound coin can't be read: ")));
}

}  // namespace
}  // namespace engine
