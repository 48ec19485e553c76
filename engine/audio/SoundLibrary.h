#pragma once
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace engine {

// The game's sounds by name: the files of one folder, written in notes or recorded. Effects are made once and kept.
// Tunes are long: each is made when it is asked for, and only the latest are kept.
class SoundLibrary : public std::enable_shared_from_this<SoundLibrary> {
public:
    explicit SoundLibrary(const std::string& folder);

    // From now on sounds are made beside the game: the tunes that are asked for, and until then all effects. Without it
    // they are made when they are needed, which a player would notice.
    void makeInBackground();

    // Nobody hears them, so none is made. Each lasts about as long as it would be heard.
    void makeNone() { _isHeard = false; }

    // Never none: a sound that doesn't exist is an error, and silence.
    std::shared_ptr<const AudioClip> clip(const std::string& name);

private:
    using Clip = std::shared_ptr<const AudioClip>;
    struct Kept {
        std::mutex making;
        Clip effect;
        std::weak_ptr<const AudioClip> tune;  // while it is kept below or still playing
    };

    void makeEffects();
    Clip find(const std::string& name);
    void keepTune(const Clip& tune);
    Clip load(const std::string& name) const;

    std::map<std::string, std::string> _files;  // by the sound's name
    std::mutex _mutex;
    std::map<std::string, Kept> _clips;
    std::deque<Clip> _tunes;  // the latest first

    std::map<std::string, std::string>::const_iterator _next;  // effect to be made
    bool _isMadeInBackground = false;
    bool _isHeard = true;
};

}  // namespace engine
