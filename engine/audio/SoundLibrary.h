#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace engine {

// The game's sounds by name: the files of one folder, written in notes or recorded. A sound is made when it
// is first asked for, and kept for as long as somebody holds it.
class SoundLibrary {
public:
    explicit SoundLibrary(const std::string& folder);

    // Never none: a sound that nobody has written borrows another (see the file "stand-ins"), or is a short
    // figure that its name decides.
    std::shared_ptr<const AudioClip> clip(const std::string& name);

private:
    struct StandIn {
        std::vector<std::string> words;
        std::vector<std::string> sounds;
    };

    void readStandIns(std::string_view text);
    std::string standIn(const std::string& name) const;
    std::shared_ptr<const AudioClip> load(const std::string& name) const;

    std::map<std::string, std::string> _files;  // by the sound's name
    std::vector<StandIn> _standIns;
    std::map<std::string, std::weak_ptr<const AudioClip>> _clips;
};

}  // namespace engine
