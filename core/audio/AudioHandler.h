#pragma once
#include <memory>

namespace engine {
class AudioClip;
class AudioDevice;
}  // namespace engine

namespace pyxa {

using namespace engine;

using AudioClipPtr = std::shared_ptr<const AudioClip>;

// What happens to a sound that has faded out.
enum class ActionType { None, Kill, Pause };

// A sound or a piece of music that somebody has started. Copies stand for the same one. Once it has ended there is
// nothing to hold any more, and calls do nothing:
//
//   _spinSound = _soundService->play("reel_spin", true);
//   _spinSound.fadeOut(0.25F, ActionType::Kill);
//
// Times are in seconds, whatever the game's time scale.
class AudioHandler {
public:
    AudioHandler() = default;  // nothing

    explicit operator bool() const;  // it has not ended: it plays or is paused
    bool operator==(const AudioHandler&) const = default;
    bool isPlaying() const;
    float time() const;
    float length() const;
    float climax() const;  // see AudioClip
    float getVolume() const;
    float loudness() const;  // what more important sounds leave of that volume
    AudioClipPtr getClip() const;

    AudioHandler& stop();
    AudioHandler& pause(float fadeOut = 0);
    AudioHandler& unpause(float fadeIn = 0);  // to full volume, if it fades

    AudioHandler& setVolume(float volume, float seconds = 0);
    AudioHandler& setPitch(float pitch);
    AudioHandler& skipTo(float seconds);
    AudioHandler& fadeIn(float seconds, float volume = 1);
    AudioHandler& fadeOut(float seconds, ActionType then);  // one that is fading away for good can't be called back

private:
    friend class AudioSubsystem;
    struct Playback;

    AudioHandler(AudioDevice& device, AudioClipPtr clip, bool loop, float from, bool mute);
    void fade(float volume, float seconds, ActionType then);
    void endFade();
    void continueFrom(const AudioHandler& other);
    void advance(float seconds);
    void setMute(bool mute);
    void setShare(float share);
    void forget();  // ends it without a word

    std::shared_ptr<Playback> _playback;
};

}  // namespace pyxa
