#pragma once
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/audio/AudioVoice.h"

namespace engine {

// Mixes the voices of a run. There is one device, and it outlives its voices.
class AudioDevice {
public:
    // The loudspeakers, which are silent while there are none.
    static std::unique_ptr<AudioDevice> open();
    virtual ~AudioDevice() = default;

    // Tells how much time has passed in the game. Loudspeakers keep their own.
    virtual void advance(double seconds) {}

protected:
    // Fills in the next frames, left and right in turns. Without a place to fill, time only passes.
    void mix(float* stereo, int frames);
    void makeClips();  // of all that plays, instead of letting them begin when they are made

private:
    friend class AudioVoice;

    void mixPiece(float* stereo, int frames);
    void limit(float* stereo, int frames);

    std::mutex _mutex;  // loudspeakers ask for sound from a thread of their own
    std::vector<AudioVoice*> _playing;
    std::vector<Playhead> _cut;  // what was stopped in mid-sound and still dies away
    float _peak = 0;
};

// Needs no sound hardware and follows the game's time: a clip lasts as long as it would be heard.
class SilentAudio : public AudioDevice {
public:
    SilentAudio();
    ~SilentAudio() override;

    // Writes what would be heard from now on to a WAV file. The result is an error text, or empty.
    std::string record(const std::string& path);
    void advance(double seconds) override;

private:
    struct Recording;

    std::unique_ptr<Recording> _recording;
    double _due = 0;  // frames that have passed but aren't mixed yet
};

}  // namespace engine
