#pragma once
#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace engine {

// The game's sounds by name: the files of one folder, written in notes or recorded. A sound is made when it
// is first asked for, and kept.
class SoundLibrary {
public:
    explicit SoundLibrary(const std::string& folder);
    ~SoundLibrary();

    // Begins to make all sounds. A tune takes longer than a frame, so a player would notice if it were made when it is
    // to be heard.
    void makeAll();

    // Never none: a sound that nobody has written borrows another (see the file "stand-ins"), or is a short
    // figure that its name decides.
    std::shared_ptr<const AudioClip> clip(const std::string& name);

private:
    struct StandIn {
        std::vector<std::string> words;
        std::vector<std::string> sounds;
    };

    struct Kept {
        std::mutex making;
        std::shared_ptr<const AudioClip> clip;
    };

    void readStandIns(std::string_view text);
    std::string standIn(const std::string& name) const;
    std::shared_ptr<const AudioClip> load(const std::string& name) const;

    std::map<std::string, std::string> _files;  // by the sound's name
    std::vector<StandIn> _standIns;
    std::mutex _mutex;
    std::map<std::string, Kept> _clips;

    std::atomic<bool> _isOver = false;
    std::thread _maker;
};

}  // namespace engine
