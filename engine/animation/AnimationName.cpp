#include "engine/animation/AnimationName.h"

#include <unordered_map>

namespace engine {
namespace {

// Remembered, so that an animation that is asked for by number only can still be made to fit its name.
std::unordered_map<std::int32_t, std::string>& texts() {
    static std::unordered_map<std::int32_t, std::string> texts;
    return texts;
}

}  // namespace

AnimationName::AnimationName(std::string_view text) {
    std::uint32_t hash = 2166136261U;
    for (char c : text) hash = (hash ^ static_cast<unsigned char>(c >= 'A' && c <= 'Z' ? c + 32 : c)) * 16777619U;
    _hash = static_cast<std::int32_t>(hash);
    texts().try_emplace(_hash, text);
}

const std::string& AnimationName::text() const {
    static const std::string none;
    auto found = texts().find(_hash);
    return found == texts().end() ? none : found->second;
}

}  // namespace engine
