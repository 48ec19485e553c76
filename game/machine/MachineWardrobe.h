#pragma once
#include <map>

#include "core/audio/AudioHandler.h"
#include "core/injection/Inject.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Content.h"

namespace pyxa {

class LoadingState;

// The faces and sounds that a casino gives its machines in place of those that came with the game. They come in a
// bundle when the player first sits down there, and stay on the device. scripts/bundle packs them.
class MachineWardrobe : public Service {
public:
    // Ends in time: a machine whose dress doesn't come wears what it has. Tells whether it looks different now.
    std::shared_ptr<Operation<bool>> putOn(std::string machine, std::shared_ptr<LoadingState> loading);
    void soundLike(const std::string& machine);  // while it is played; otherwise like the house

private:
    using Sounds = std::map<std::string, AudioClipPtr>;
    struct Files {
        std::map<std::string, std::string> pictures;
        Sounds sounds;
    };
    struct Dress {
        std::unique_ptr<ContentCover> pictures;
        Sounds sounds;
    };
    std::shared_ptr<Operation<Files>> load(std::string folder, std::vector<std::string> names);

    Inject<class AssetManager> _assets{this, InjectionObligationType::Optional};  // testers play without a casino
    Inject<class HttpNetworkService> _network{this, InjectionObligationType::Optional};
    Inject<class ISoundService> _sounds{this};
    std::map<std::string, Dress> _worn;  // by machine
};

}  // namespace pyxa
