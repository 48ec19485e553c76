/*
 * Plays the mix through SDL, or lets time pass in silence while no device is open. With a device
 * open, SDL asks fill for samples; without one, advance hands the time to SilentAudio and calls
 * start every two seconds. AudioDevice::open returns the object in either case, so sound can still
 * begin later.
 */
#include <SDL.h>

#include <utility>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Console.h"

namespace engine {
namespace {

// Silent while there are none: until a headset is plugged in, or the sound server is back.
class Loudspeakers : public SilentAudio {
public:
    ~Loudspeakers() override { close(); }

    bool start() {
        if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());  // another way past a server would block it
        const int found = SDL_GetNumAudioDevices(0);
        // A device is opened only if more are found than at the last look, so one that couldn't be
        // opened isn't tried again until the number grows.
        const bool hasCome = found > std::exchange(_found, found);
        // SDL_SetError returns -1, so this leaves the message for open and gives false.
        if (found == 0) return SDL_SetError("no loudspeakers were found") == 0;
        if (!hasCome) return false;
        SDL_AudioSpec wanted{};
        wanted.freq = audioRate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 512;
        wanted.callback = fill;
        wanted.userdata = this;
        _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (_device) SDL_PauseAudioDevice(_device, 0);
        return _device != 0;
    }

    void advance(double seconds) override {
        if (_device && SDL_GetAudioDeviceStatus(_device) == SDL_AUDIO_STOPPED) close();  // it has gone
        if (_device) return;
        SilentAudio::advance(seconds);
        _silent += seconds;
        if (_silent < patience) return;
        _silent = 0;
        start();
    }

private:
    static constexpr double patience = 2;  // seconds until it looks for loudspeakers again

    static void fill(void* self, Uint8* bytes, int size) {
        // A frame is two floats, so 4096 bytes ask for 512 frames.
        static_cast<Loudspeakers*>(self)->mix(reinterpret_cast<float*>(bytes),
                                              size / static_cast<int>(2 * sizeof(float)));
    }

    void close() {
        if (_device) SDL_CloseAudioDevice(std::exchange(_device, 0));
        if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
        // Forgetting the count lets start open a device again even if no more are there than
        // before.
        _found = 0;
    }

    SDL_AudioDeviceID _device = 0;
    int _found = 0;  // when it looked last
    double _silent = 0;
};

}  // namespace

std::unique_ptr<AudioDevice> AudioDevice::open() {
    auto loudspeakers = std::make_unique<Loudspeakers>();
    if (!loudspeakers->start())
        console::write(console::Level::Info, std::string("The game is silent: ") + SDL_GetError());
    return loudspeakers;
}

}  // namespace engine
