/*
 * Tries the real audio subsystem on a silent device while time passes frame by frame. The tests go
 * through IAudioManager and judge by the handles they get back: whether one has ended, whether it
 * plays, its volume and place, and whether two are the same. The last test listens to the device
 * itself by recording it. Sounds of the same moment may be shared or dropped, so the tests let
 * time pass between those that must stay apart.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <iterator>

#include "core/audio/AudioSubsystem.h"
#include "engine/audio/Loudness.h"
#include "engine/run/Run.h"
#include "engine/testing/TemporaryFolder.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace pyxa {
namespace {

struct Audio : testing::Test {
    // Declared before audio, which lives in its world.
    engine::Run run;
    IAudioManager& audio = run.world.addRoot("App").add<AudioSubsystem>();

    // Rounded to the nearest frame: a length of 0.33 seconds makes 20 frames, not 19.
    void seconds(float count) { run.frames(static_cast<int>(count * 60 + 0.5F)); }
    // In the last frame: then one more of the same is that one.
    bool hasBegun(const Sound& sound) { return audio.play(sound, false).time() > 0; }
};

TEST_F(Audio, ASoundEndsOnceAndIsThenBeyondReach) {
    const float length = audio.length("coin");
    // Two voices of one clip: the looped one isn't shared with the first, although they begin
    // together.
    AudioHandler natural = audio.play("coin", false), looping = audio.play("coin", true);
    seconds(length + 0.1F);
    EXPECT_FALSE(natural);
    EXPECT_TRUE(looping.isPlaying());

    // The fade of setVolume() is refused because the sound is dying. fadeIn() silences it at once,
    // but its rise is refused as well.
    looping.fadeOut(0.5F, ActionType::Kill).setVolume(1, 0.1F).fadeIn(0.1F);  // it can't be called back
    seconds(0.25F);
    EXPECT_NEAR(looping.getVolume(), 0, 0.55F);
    seconds(0.3F);
    EXPECT_FALSE(looping);

    // The next sound is another one, whoever still holds the old.
    AudioHandler next = audio.play("coin", true);
    looping.stop();
    // Calls on an ended handle return that handle, so the chain runs through without effect.
    natural.setVolume(0).pause().unpause();
    EXPECT_TRUE(next.isPlaying());
}

TEST_F(Audio, FadesEndWhereTheyShould) {
    AudioHandler sound = audio.play("reel_spin", true);
    sound.setVolume(2);
    EXPECT_EQ(sound.getVolume(), 2);
    // The same 2 as a fade is clamped, and brings the volume down to 1.
    sound.setVolume(2, 0.5F);
    seconds(0.6F);
    EXPECT_EQ(sound.getVolume(), 1);

    sound.pause(0.5F);
    seconds(0.4F);
    EXPECT_TRUE(sound.isPlaying());
    seconds(0.2F);
    EXPECT_FALSE(sound.isPlaying());
    const float place = sound.time();
    seconds(1);
    // Paused is not ended: a second of frames hasn't removed it.
    EXPECT_TRUE(sound);
    EXPECT_EQ(sound.time(), place);
    sound.unpause();
    seconds(0.1F);
    // It was put back to 1 when the pause took hold, so no fade is needed here.
    EXPECT_EQ(sound.getVolume(), 1);
    EXPECT_GT(sound.time(), place);

    for (const float fadeIn : {0.2F, 0.0F}) {
        // Both calls fall in one frame, so the pause never happens. With 0.2 the sound rises again
        // from silence; with 0 it is at full volume at once.
        sound.fadeOut(0.2F, ActionType::Pause).unpause(fadeIn);  // changed its mind
        seconds(1);
        EXPECT_TRUE(sound.isPlaying());
        EXPECT_EQ(sound.getVolume(), 1);
    }
}

TEST_F(Audio, MusicOfPlacesWithinEachOther) {
    AudioHandler lobby = audio.playClip("lobby_music");
    seconds(2);
    AudioHandler machine = audio.playClip("machine_music_temple", true, 0.5F);
    seconds(0.5F);
    // Halfway through the default fades of one second both are heard.
    EXPECT_TRUE(lobby.isPlaying() && machine.isPlaying());
    seconds(0.6F);
    EXPECT_FALSE(lobby.isPlaying());
    EXPECT_EQ(machine.getVolume(), 0.5F);
    const float place = lobby.time();

    // Silence is a piece like any other and lies on top of the machine's music, so leaving it
    // takes a playLowerChannel() of its own.
    AudioHandler silence = audio.playClip({});
    seconds(3);
    EXPECT_TRUE(silence.isPlaying());
    // Equal handles share one playback: the old piece goes on, and no new one is begun.
    EXPECT_EQ(audio.playLowerChannel(), machine);
    EXPECT_EQ(audio.playLowerChannel(), lobby);
    seconds(1.1F);
    EXPECT_FALSE(silence || machine);
    EXPECT_EQ(lobby.getVolume(), 1);
    // It goes on from where it was paused; the seconds it spent below the others don't count.
    EXPECT_NEAR(lobby.time(), place + 1.1F, 0.1F);

    // Nothing lies below the lobby, so the result is empty, though the lobby itself still fades
    // out for a second.
    EXPECT_FALSE(audio.playLowerChannel());
    seconds(1.1F);
    EXPECT_FALSE(lobby);
    EXPECT_FALSE(audio.playLowerChannel());
}

TEST_F(Audio, TheSameMusicGoesOnWhereItIs) {
    AudioHandler base = audio.playClip("lobby_music");
    seconds(3);
    // The 0.2 is not kept, as the tune is already on the stack: below, the volume has reached 1.
    AudioHandler bonus = audio.playClip("lobby_music", true, 0.2F);
    EXPECT_NEAR(bonus.time(), 3, 0.1F);
    seconds(2);
    EXPECT_EQ(bonus.getVolume(), 1);
    bonus.setVolume(0.6F);
    audio.playLowerChannel();
    // Ended at once and not after a fade, since base takes over the same tune.
    EXPECT_FALSE(bonus);
    EXPECT_TRUE(base.isPlaying());
    EXPECT_NEAR(base.time(), 5, 0.1F);
    // No frame has passed yet: base starts from the volume that bonus had, and rises to 1 from
    // there.
    EXPECT_EQ(base.getVolume(), 0.6F);
    seconds(2);  // no fade of before comes after
    EXPECT_TRUE(base.isPlaying());

    audio.playClip("lobby_music").setVolume(0);  // hushed
    audio.playLowerChannel();
    seconds(2);
    EXPECT_EQ(base.getVolume(), 1);
}

TEST_F(Audio, MusicStaysReadyForTheNextTime) {
    // Watches the clip without keeping it alive, so once the handle has ended it survives only if
    // something else holds it.
    const std::weak_ptr<const AudioClip> music = audio.playClip("free_spins_music").getClip();
    audio.playLowerChannel();
    seconds(2);
    EXPECT_FALSE(music.expired());
}

TEST_F(Audio, MusicStepsBackForWhatMattersMore) {
    AudioHandler music = audio.playClip("silence");
    seconds(1.1F);
    audio.play("coin", false);
    seconds(0.3F);
    EXPECT_EQ(music.loudness(), 1);
    audio.play("scatter_landing_2", false);
    // More than the 0.2 seconds that the music takes to step back.
    seconds(0.3F);
    EXPECT_EQ(music.loudness(), 0.5F);
    EXPECT_EQ(music.getVolume(), 1);  // whoever sets that needn't know
    // The music began to return a second before the sound's end, so it is back soon after it.
    seconds(audio.length("scatter_landing_2") + 0.1F);
    EXPECT_EQ(music.loudness(), 1);
}

TEST_F(Audio, WhatIsHeardOftenVaries) {
    const float first = audio.play("reel_stop_1", false).getVolume();
    // Any sooner than 0.03 seconds, and the second call would return the first sound.
    seconds(0.1F);
    EXPECT_NE(audio.play("reel_stop_1", false).getVolume(), first);
    EXPECT_EQ(audio.play("win_big", false).getVolume(), 1);
}

TEST_F(Audio, EqualSoundsThatBeginTogetherAreOne) {
    const AudioHandler wild = audio.play("expanding_wild", false);
    // One frame is about 0.017 seconds, which still counts as together.
    run.frames(1);
    EXPECT_EQ(audio.play("expanding_wild", false), wild);
    EXPECT_FALSE(audio.play("coin_count", true) == audio.play("coin_count", true));  // each ends by itself
    seconds(0.1F);
    EXPECT_FALSE(audio.play("expanding_wild", false) == wild);
}

TEST_F(Audio, EveryButtonIsHeardUnlessItDoesSomethingAudible) {
    struct Gift {
        IAudioManager& audio;
        Sound sound;
        void open(Button&) { audio.play(sound, false); }
    } gift{audio, "box_open"};
    SceneObject& object = run.world.addRoot("Button");
    object.place.size = {100, 100};
    object.add<Panel>();
    auto& button = object.add<Button>();
    run.click(object);
    EXPECT_TRUE(hasBegun("button_click"));
    // Lets the click grow old, so the next check can't mistake it for a new one.
    seconds(1);
    button.clicked.add<&Gift::open>(gift);
    // box_open begins in the same frame as the click's own sound and outranks it.
    run.click(object);
    EXPECT_TRUE(hasBegun("box_open"));
    seconds(1);
    button.interactable = false;
    run.click(object);
    // If nothing was playing, the check itself starts the sound, whose time is then 0: that counts
    // as not begun.
    EXPECT_FALSE(hasBegun("button_click"));

    // A window that opens at a click is heard, but not the click; what matters more isn't replaced by either.
    seconds(1);
    const AudioHandler click = audio.play("button_click", false), window = audio.play("window_open", false);
    EXPECT_TRUE(!click && window);
    // Still the same frame. This sound isn't one of the answers, so it stops the window's, and a
    // second window_open is refused with an empty handle.
    const AudioHandler world = audio.play("world_opened", false);
    EXPECT_TRUE(!window && world && !audio.play("window_open", false));

    // The ground beside a window makes no sound, but the window that closes by it does.
    seconds(1);
    // A new frame, so the ranks begin afresh: silence outranks the click, and window_close
    // outranks silence.
    const AudioHandler press = audio.play("button_click", false), ground = audio.play("silence", false);
    EXPECT_FALSE(press);
    EXPECT_TRUE(audio.play("window_close", false));
}

TEST_F(Audio, PlacesGoOnWithTheirTuneAndFeaturesBeginAnew) {
    for (const auto& [tune, from] : {std::pair{"world_music_1", 3.0F}, {"free_spins_music", 0.0F}}) {
        audio.playClip(tune);
        seconds(3);
        audio.playLowerChannel();
        // These seconds must not count, as the place is noted when the piece is left.
        seconds(5);
        EXPECT_NEAR(audio.playClip(tune).time(), from, 0.1F) << tune;
        audio.playLowerChannel();
    }
}

TEST_F(Audio, AllSoundsEndForSomethingNew) {
    AudioHandler music = audio.playClip("silence");
    AudioHandler win = audio.play("win_big", false);
    audio.stopAll(0.25F);
    // Begun after stopAll(), which reaches only the sounds that play at that moment.
    AudioHandler next = audio.play("coin", true);
    seconds(0.3F);
    EXPECT_FALSE(win);
    EXPECT_TRUE(next && music);
}

TEST_F(Audio, SwitchesHoldForWhatPlaysAndWhatIsToCome) {
    audio.muteSound(true);
    EXPECT_TRUE(audio.muteSound() && !audio.muteMusic());

    AudioHandler lobby = audio.playClip("lobby_music");
    audio.pauseMusic(true);
    // Begun while music is paused, so it is held at once and not heard.
    AudioHandler machine = audio.playClip("machine_music_neon");
    seconds(2);
    EXPECT_FALSE(lobby.isPlaying() || machine.isPlaying());
    audio.playClip("free_spins_music");
    // Leaving a piece must not set the one below going while music is switched off.
    audio.playLowerChannel();
    seconds(2);
    EXPECT_FALSE(machine.isPlaying());
    audio.pauseMusic(false);
    seconds(2);
    // Only the latest piece comes back; the lobby's stays paused beneath it.
    EXPECT_FALSE(lobby.isPlaying());
    EXPECT_TRUE(machine.isPlaying());
}

TEST_F(Audio, NobodyHearsAGameThatTheyHaveLeft) {
    const engine::TemporaryFolder folder;
    auto& device = dynamic_cast<engine::SilentAudio&>(run.audio());
    const auto isHeard = [&] {
        seconds(0.1F);  // what was switched dies away
        const std::string path = folder.path + "/heard.wav";
        EXPECT_EQ(device.record(path), "");
        seconds(0.5F);
        EXPECT_EQ(device.record(folder.path + "/rest.wav"), "");  // which ends the other one
        // Read only after the second recording has begun, since that is what completes this file.
        std::ifstream file(path, std::ios::binary);
        AudioClipPtr heard;
        EXPECT_EQ(engine::decodeAudio({std::string(std::istreambuf_iterator<char>(file), {})}, "heard", heard), "");
        // Up to -50 counts as silence, so a faint rest doesn't pass for sound.
        return engine::loudnessOf(heard->samples(), false) > -50;
    };
    auto& service = dynamic_cast<AudioSubsystem&>(audio);
    audio.playClip("lobby_music");
    seconds(2);
    EXPECT_TRUE(isHeard());
    service.pause();
    EXPECT_FALSE(isHeard());
    // Begun while the player is away, so it has to start muted.
    audio.play("reel_spin", true);  // the game goes on
    // Changes only the player's own switch; being away still mutes the sound until resume().
    audio.muteSound(false);
    EXPECT_FALSE(isHeard());
    EXPECT_FALSE(audio.muteMusic());  // the player's own switches stay as they are
    service.resume();
    EXPECT_TRUE(isHeard());

    audio.muteSound(true);
    audio.muteMusic(true);
    service.pause();
    // Coming back must not lift the two switches that the player has set.
    service.resume();
    EXPECT_FALSE(isHeard());
}

}  // namespace
}  // namespace pyxa
