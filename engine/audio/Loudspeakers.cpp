#include <SDL.h>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Console.h"

namespace engine {
namespace {

class Loudspeakers : public AudioDevice {
public:
    ~Loudspeakers() override {
        if (_device) SDL_CloseAudioDevice(_device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    bool start() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        if (SDL_GetNumAudioDevices(0) == 0) return SDL_SetError("no loudspeakers were found") == 0;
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

private:
    static void fill(void* self, Uint8* bytes, int size) {
        static_cast<Loudspeakers*>(self)->mix(reinterpret_cast<float*>(bytes),
                                              size / static_cast<int>(2 * sizeof(float)));
    }

    SDL_AudioDeviceID _device = 0;
};

}  // namespace

std::unique_ptr<AudioDevice> AudioDevice::open() {
    auto loudspeakers = std::make_unique<Loudspeakers>();
    if (loudspeakers->start()) return loudspeakers;
    console::write(console::Level::Info, std::string("The game is silent: ") + SDL_GetError());
    return std::make_unique<SilentAudio>();
}

}  // namespace engine
