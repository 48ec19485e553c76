#pragma once
#include "core/audio/IMusicService.h"

namespace pyxa {

// For as long as it lives, the music of the place is silent or nearly so: something greater is to be heard.
class HushedMusic {
public:
    explicit HushedMusic(const IMusicService& music, float volume = 0) : _music(music.getPlayMusicBackController()) {
        _music.setVolume(volume, 0.3F);
    }
    ~HushedMusic() { _music.setVolume(1, 1); }
    HushedMusic(const HushedMusic&) = delete;

private:
    AudioHandler _music;
};

}  // namespace pyxa
