#pragma once
#include <map>

#include "core/audio/IAudioManager.h"
#include "core/runtime/Service.h"
#include "engine/audio/SoundLibrary.h"
#include "engine/base/Random.h"

namespace engine {
class Button;
}

namespace pyxa {

// Plays sounds and music on the device of the run.
class AudioSubsystem : public Service, public IAudioManager {
public:
    AudioSubsystem();

    AudioHandler play(const Sound& sound, bool loop) override;
    float length(const Sound& sound) override;
    void stopAll(float fadeOut) override;
    void setOwnSounds(std::map<std::string, AudioClipPtr> sounds) override { _ownSounds = std::move(sounds); }
    bool muteSound() const override { return _sounds.isMuted; }
    void muteSound(bool mute) override { this->mute(_sounds, mute); }

    AudioHandler playClip(const Sound& music, bool loop, float finishVolume, float fadeIn, float fadeOut,
                          bool fromZero) override;
    AudioHandler playLowerChannel(float fadeIn, float fadeOut) override;
    void end(const AudioHandler& music) override;
    AudioHandler getPlayMusicBackController() const override;
    void prepare(const Sound& music) override { clip(music); }
    bool muteMusic() const override { return _music.isMuted; }
    void muteMusic(bool mute) override { this->mute(_music, mute); }
    bool pauseMusic() const override { return _music.isPaused; }
    void pauseMusic(bool pause) override;

    void pause() override { leave(true); }
    void resume() override { leave(false); }
    void onUpdate() override;
    void onDestroy() override;

private:
    // What is switched together.
    struct Group {
        std::vector<AudioHandler> playing;
        bool isMuted = false;
        bool isPaused = false;
    };

    AudioClipPtr clip(const Sound& sound);
    AudioHandler justBegun(const AudioClipPtr& clip) const;
    bool givesWay(const AudioClipPtr& clip);
    void onClicked(Button& button) { play("button_click", false); }
    AudioHandler begin(Group& group, AudioClipPtr clip, bool loop, float from = 0);
    void mute(Group& group, bool mute);
    void leave(bool isAway);
    void hushMusic(float seconds);

    const std::shared_ptr<SoundLibrary> _library;
    std::map<std::string, AudioClipPtr> _ownSounds;  // of the machine that is played
    Group _sounds, _music;
    bool _isAway = false;  // the player, who then hears nothing of the game
    float _musicShare = 1;
    std::vector<AudioHandler> _channels;   // the music of places within each other, the innermost last
    std::map<std::string, float> _leftAt;  // tunes of places, in seconds

    // The latest frame in which a sound began: how much its most important one matters, and that one if it may be
    // replaced.
    std::uint64_t _frame = 0;
    std::size_t _rank = 0;
    AudioHandler _answer;
    Random _random;
};

}  // namespace pyxa
