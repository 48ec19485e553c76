#pragma once
#include <memory>

#include "engine/audio/AudioClip.h"

namespace engine {

class AudioDevice;

// Where a voice stands in its clip, and how loud it was heard last.
struct Playhead {
    std::shared_ptr<const AudioClip> clip;
    double position = 0;  // in frames of the clip
    double pitch = 1;
    bool loop = false;
    bool heard = false;
    float gain = 0;

    // Adds the next frames, growing evenly louder or softer towards the new gain. Without a place to add
    // them to it only moves on. False once the clip has ended.
    bool mix(float* stereo, int frames, float newGain);

private:
    bool move(double by);
    float sample(std::ptrdiff_t frame, int channel) const;
    float between(int channel) const;
};

// One source of sound: plays a clip on the device of the run. It may be used at any time, also after
// its sound has ended, and takes its sound along when it goes.
class AudioVoice {
public:
    explicit AudioVoice(AudioDevice& device);
    ~AudioVoice();
    AudioVoice(const AudioVoice&) = delete;
    AudioVoice& operator=(const AudioVoice&) = delete;

    // The new clip stands at its beginning; a playing voice plays it from there. Without a clip it stops.
    void setClip(std::shared_ptr<const AudioClip> clip);
    std::shared_ptr<const AudioClip> clip() const;

    void play();   // from where it stands
    void pause();  // a playing voice holds its place
    bool isPlaying() const;

    void seek(double seconds);
    double position() const;  // in seconds

    void setVolume(float volume);             // 1 is the clip's own; more is allowed, the mix stays clean
    void fade(float volume, double seconds);  // while it plays, slow at both ends
    float volume() const;
    void setShare(float share);  // of that volume, while something else is more important
    float share() const;

    void setPitch(float pitch);  // 2 is an octave up and twice as fast
    void setLoop(bool loop);
    bool loop() const;
    void setMute(bool mute);
    bool mute() const;

private:
    friend class AudioDevice;
    enum class State { Stopped, Paused, Playing };

    void become(State state);
    void jump(double position);
    void dieAway();
    bool mix(float* stereo, int frames);

    AudioDevice& _device;
    Playhead _head;
    State _state = State::Stopped;
    bool _mute = false;
    float _volume = 1;
    float _share = 1;
    float _fadeFrom = 1;
    float _fadeTo = 1;
    double _fadeLength = 0;  // in frames of the device; 0 when none runs
    double _faded = 0;
};

}  // namespace engine
