#pragma once
#include <map>

#include "core/audio/AudioHandler.h"
#include "engine/base/Sound.h"

namespace pyxa {

// Plays the game's sound effects.
class ISoundService {
public:
    virtual ~ISoundService() = default;

    virtual AudioHandler play(const Sound& sound, bool loop = false) = 0;
    virtual float length(const Sound& sound) = 0;  // in seconds
    virtual void stopAll(float fadeOut) = 0;       // for something that begins anew

    // These take the place of the house's sounds and music of the same names, until others are set.
    virtual void setOwnSounds(std::map<std::string, AudioClipPtr> sounds) = 0;

    // For those that play now and, when muted, for those to come.
    virtual bool muteSound() const = 0;
    virtual void muteSound(bool mute) = 0;
};

}  // namespace pyxa
