#include "engine/audio/SoundLibrary.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/audio/Synthesiser.h"
#include "engine/base/Console.h"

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

SoundLibrary::~SoundLibrary() {
    std::unique_lock lock(_mutex);
    _isOver = true;
    lock.unlock();
    _hasWork.notify_all();
    for (std::thread& maker : _makers) maker.join();
}

void SoundLibrary::makeInBackground() {
    constexpr int together = 3;  // so that all effects are there before the player has come to a machine
    _next = _files.begin();
    for (int i = 0; i < together; i++) _makers.emplace_back([this] { makeAll(); });
}

void SoundLibrary::makeAll() {
    std::unique_lock lock(_mutex);
    while (true) {
        _hasWork.wait(lock, [&] { return _isOver || !_toMake.empty() || _next != _files.end(); });
        if (_isOver) return;
        if (!_toMake.empty()) {
            const Clip tune = std::move(_toMake.front());
            _toMake.pop_front();
            lock.unlock();
            tune->make();
        } else {
            const std::string& name = (_next++)->first;
            lock.unlock();
            find(name);
        }
        lock.lock();
    }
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
    std::lock_guard making(kept.making);
    Clip clip = kept.effect ? kept.effect : kept.tune.lock();
    if (clip) return clip;
    clip = load(name);
    clip->isTune() ? void(kept.tune = clip) : void(kept.effect = clip);
    return clip;
}

void SoundLibrary::keepTune(const Clip& tune) {
    std::lock_guard lock(_mutex);
    const bool isNew = std::erase(_tunes, tune) == 0;
    _tunes.push_front(tune);
    if (_tunes.size() > keptTunes) _tunes.pop_back();
    if (!isNew || _makers.empty()) return;
    _toMake.push_back(tune);
    _hasWork.notify_all();
}

SoundLibrary::Clip SoundLibrary::load(const std::string& name) const {
    Clip clip;
    std::string error = "There is no sound called " + name;
    if (const auto file = _files.find(name); file != _files.end()) {
        const bool isWritten = file->second.ends_with(".sound");
        const std::string bytes = contents(file->second);
        error = isWritten ? prepareSound(bytes, name, clip) : decodeAudio(bytes, name, clip);
    }
    if (error.empty()) return clip;
    console::write(console::Level::Error, error);
    return std::make_shared<AudioClip>(name, std::vector<float>(audioRate));
}

}  // namespace engine
