#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// How code names a state, a trigger or a clip: by its text, or by the number that stands for the text, which may be
// kept. Upper and lower case count as the same. For the main thread only.
class AnimationName {
public:
    AnimationName(std::string_view text);
    AnimationName(const std::string& text) : AnimationName(std::string_view(text)) {}
    AnimationName(const char* text) : AnimationName(std::string_view(text)) {}
    AnimationName(std::int32_t hash) : _hash(hash) {}

    std::int32_t hash() const { return _hash; }
    const std::string& text() const;  // empty for a number that was never made from a name
    bool isEmpty() const { return text().empty(); }
    bool operator==(const AnimationName&) const = default;

private:
    std::int32_t _hash;
};

}  // namespace engine
