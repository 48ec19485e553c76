/*
 * Fetches the pictures and sounds made for one machine and keeps them by its name. putOn() finds
 * the files in the manifest, loads them within a time limit and stores them in _worn, where
 * soundLike() later looks for the sounds. A dress is put on whole or not at all: one file that
 * fails leaves what was worn before.
 */
#include "game/machine/MachineWardrobe.h"

#include "app/session/LoadingMonitor.h"
#include "core/audio/ISoundService.h"
#include "core/logging/LogMan.h"
#include "engine/scene/World.h"
#include "platform/assets/AssetManager.h"

namespace pyxa {
namespace {

constexpr double longestDownload = 10, longestLook = 2;  // seconds; the latter on the device alone

std::vector<std::string> filesIn(const std::string& folder, const AssetsManifest& manifest) {
    std::vector<std::string> names;
    for (const BundleDescription& bundle : manifest.Bundles) {
        for (const AssetDescription& asset : bundle.Assets) {
            if (asset.Name.starts_with(folder)) names.push_back(asset.Name);
        }
    }
    return names;
}

}  // namespace

std::shared_ptr<Operation<bool>> MachineWardrobe::putOn(std::string machine, std::shared_ptr<LoadingState> loading) {
    // The slash keeps a machine "cat" from taking the files of "cat2".
    const std::string folder = machine + "/";
    const auto names = _assets ? filesIn(folder, _assets->manifest()) : std::vector<std::string>();
    // Without files in the manifest an earlier dress comes off. True means that there was one, so
    // the machine has to be configured anew.
    if (names.empty()) co_return _worn.erase(machine) > 0;
    const auto files = load(folder, names);
    const double end = world().time().unscaledNow + (_network->connected() ? longestDownload : longestLook);
    // Looked at in each frame instead of awaited, so that it can give up at the end time and
    // report progress meanwhile.
    while (!files->isDone() && world().time().unscaledNow < end) {
        loading->setProgress(_assets->progressOf(names.front()));
        co_await nextFrame();
    }
    if (!files->isDone() || files->isError()) {
        LogMan::getClassLogger<MachineWardrobe>().w("{0} wears what it has: {1}", {machine, files->error()});
        co_return false;
    }
    _worn[machine] = {std::make_unique<ContentCover>(files->result().pictures), files->result().sounds};
    co_return true;
}

void MachineWardrobe::soundLike(const std::string& machine) {
    const auto dress = _worn.find(machine);
    // A machine without a dress gets an empty set, or the sounds of the one before would stay.
    _sounds->setOwnSounds(dress == _worn.end() ? Sounds() : dress->second.sounds);
}

std::shared_ptr<Operation<MachineWardrobe::Files>> MachineWardrobe::load(std::string folder,
                                                                         std::vector<std::string> names) {
    const AssetOptions once{.requestRetries = 0};
    Files files;
    for (const std::string& name : names) {
        if (name.ends_with(".svg")) {
            const auto picture = _assets->loadAsset<std::string>(name, once);
            co_await picture;
            // The first error ends the whole load, so that no half dress is ever stored.
            if (picture->isError()) co_return Failure{picture->error()};
            files.pictures["pictures/" + name] = *picture->result();
        } else {
            const auto sound = _assets->loadAsset<AudioClip>(name, once);
            co_await sound;
            if (sound->isError()) co_return Failure{sound->error()};
            // A sound goes by its bare name: "cat/spin.ogg" loses the 4 characters of its folder
            // and its ending, which leaves "spin". A picture keeps its whole path.
            files.sounds[name.substr(folder.size(), name.rfind('.') - folder.size())] = sound->result();
        }
    }
    co_return files;
}

}  // namespace pyxa
