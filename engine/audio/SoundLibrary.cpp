#include "engine/audio/SoundLibrary.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <sstream>

#include "engine/audio/Synthesiser.h"
#include "engine/base/Console.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

std::string contents(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::vector<std::string> wordsOf(const std::string& text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

// Three notes that always fit together, the same for the same name.
std::string figure(const std::string& name) {
    constexpr const char* instruments[] = {"bell", "glass", "harp", "marimba", "piano"};
    constexpr const char* notes[] = {"c5", "d5", "e5", "g5", "a5", "c6", "d6", "e6"};
    Random chance(std::hash<std::string>()(name));
    std::string score = "volume 0.4\n" + std::string(instruments[chance.below(5)]) + ":";
    for (const char* length : {":1/4 ", ":1/4 ", ":1"}) score += std::string(" ") + notes[chance.below(8)] + length;
    return score;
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
    readStandIns(contents(folder + "/stand-ins"));
}

SoundLibrary::~SoundLibrary() {
    _isOver = true;
    if (_maker.joinable()) _maker.join();
}

void SoundLibrary::makeAll() {
    _maker = std::thread([this] {
        for (auto file = _files.begin(); file != _files.end() && !_isOver; ++file) clip(file->first);
    });
}

std::shared_ptr<const AudioClip> SoundLibrary::clip(const std::string& name) {
    const std::string known = _files.contains(name) ? name : standIn(name);
    std::unique_lock lock(_mutex);
    Kept& kept = _clips[known];
    lock.unlock();
    std::lock_guard making(kept.making);
    if (!kept.clip) kept.clip = load(known);
    return kept.clip;
}

// Each line: words that occur in the missing sound's name, a colon, and the sounds to choose from.
void SoundLibrary::readStandIns(std::string_view text) {
    std::istringstream lines{std::string(text)};
    for (std::string line; std::getline(lines, line);) {
        const std::size_t colon = line.find(':');
        if (line.starts_with('#') || colon == line.npos) continue;
        _standIns.push_back({wordsOf(line.substr(0, colon)), wordsOf(line.substr(colon + 1))});
    }
}

std::string SoundLibrary::standIn(const std::string& name) const {
    std::string lower = name;
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return std::tolower(c); });
    for (const StandIn& standIn : _standIns) {
        const bool fits =
            std::ranges::all_of(standIn.words, [&](const std::string& word) { return lower.find(word) != lower.npos; });
        if (fits && !standIn.sounds.empty())
            return standIn.sounds[std::hash<std::string>()(name) % standIn.sounds.size()];
    }
    return name;
}

std::shared_ptr<const AudioClip> SoundLibrary::load(const std::string& name) const {
    std::shared_ptr<const AudioClip> clip;
    if (auto file = _files.find(name); file != _files.end()) {
        const bool written = file->second.ends_with(".sound");
        const std::string bytes = contents(file->second);
        const std::string error = written ? synthesise(bytes, name, clip) : decodeAudio(bytes, name, clip);
        if (error.empty()) return clip;
        console::write(console::Level::Error, error);
    }
    synthesise(figure(name), name, clip);
    return clip;
}

}  // namespace engine
