/*
 * Finds the game's sounds by name and loads them when they are first needed. clip asks find, which
 * falls back on load, and then moves a tune to the front of the latest ones. An effect stays in
 * _clips for good, while a tune is held there weakly and lives through _tunes or whoever plays it.
 * makeInBackground starts chains of jobs that share _next, so that no two take the same entry.
 */
#include "engine/audio/SoundLibrary.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/audio/Synthesiser.h"
#include "engine/base/Console.h"
#include "engine/base/Workers.h"

namespace engine {
namespace {

constexpr std::size_t keptTunes = 3;  // a machine's own, that of its free spins and of its bonus

std::string contents(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

}  // namespace

SoundLibrary::SoundLibrary(const std::string& folder) {
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
        const std::string kind = file.path().extension();
        if (kind == ".sound" || kind == ".wav" || kind == ".ogg" || kind == ".mp3") {
            _files[file.path().stem()] = file.path();
        }
    }
    if (error) console::write(console::Level::Error, "The sounds in " + folder + " can't be read: " + error.message());
}

void SoundLibrary::makeInBackground() {
    constexpr int together = 3;  // so that all effects are there before the player has come to a machine
    _isMadeInBackground = true;
    _next = _files.begin();
    for (int i = 0; i < together; i++) makeEffects();
}

// One after another, so that pictures and tunes get their turn between them.
void SoundLibrary::makeEffects() {
    soon([self = weak_from_this()] {
        // A waiting job doesn't keep the library alive: once it is gone, the chain ends. The
        // library has to belong to a shared_ptr, or lock gives nothing and no effect is made
        // beforehand.
        const auto library = self.lock();
        if (!library) return;
        std::unique_lock lock(library->_mutex);
        const bool isLast = library->_next == library->_files.end();
        const std::string name = isLast ? "" : (library->_next++)->first;
        lock.unlock();
        if (isLast) return;
        library->find(name);
        library->makeEffects();
    });
}

std::shared_ptr<const AudioClip> SoundLibrary::clip(const std::string& name) {
    Clip clip = find(name);
    if (clip->isTune()) keepTune(clip);
    return clip;
}

SoundLibrary::Clip SoundLibrary::find(const std::string& name) {
    std::unique_lock lock(_mutex);
    Kept& kept = _clips[name];
    lock.unlock();
    // Whoever asks for the same sound waits here instead of loading it again, while other names go
    // on. The reference outlasts _mutex, since a map doesn't move its elements and none is erased
    // from _clips.
    std::lock_guard making(kept.making);
    Clip clip = kept.effect ? kept.effect : kept.tune.lock();
    if (clip) return clip;
    clip = load(name);
    clip->isTune() ? void(kept.tune = clip) : void(kept.effect = clip);
    return clip;
}

void SoundLibrary::keepTune(const Clip& tune) {
    std::lock_guard lock(_mutex);
    // A tune that is already kept moves to the front and isn't made anew.
    const bool isNew = std::erase(_tunes, tune) == 0;
    _tunes.push_front(tune);
    if (_tunes.size() > keptTunes) _tunes.pop_back();
    if (!isNew || !_isMadeInBackground) return;
    soon([tune] { tune->make(); });
}

SoundLibrary::Clip SoundLibrary::load(const std::string& name) const {
    Clip clip;
    std::string error = "There is no sound called " + name;
    if (const auto file = _files.find(name); file != _files.end()) {
        const bool isWritten = file->second.ends_with(".sound");
        const std::string bytes = contents(file->second);
        error = isWritten ? prepareSound(bytes, name, clip, _isHeard) : decodeAudio(bytes, name, clip);
    }
    if (error.empty()) return clip;
    console::write(console::Level::Error, error);
    // find keeps this silence like an effect, so the error is written once.
    return std::make_shared<AudioClip>(name, std::vector<float>(audioRate));
}

}  // namespace engine
