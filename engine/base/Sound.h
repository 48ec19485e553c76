#pragma once
#include "engine/base/Members.h"

namespace engine {

// A sound as the game's parts name it: "win_big" is a file of content/sounds. One without a name is silence.
struct Sound {
    std::string name;

    Sound() = default;
    Sound(const char* name) : name(name) {}
    Sound(std::string name) : name(std::move(name)) {}
    explicit operator bool() const { return !name.empty(); }
    bool operator==(const Sound&) const = default;
};

template <>
struct FieldTypeOf<Sound> {
    static_assert(std::is_standard_layout_v<Sound>, "a field reaches the name at the sound's address");
    static FieldType make() { return {.kind = Field::Kind::Text, .type = typeid(Sound), .clear = clearField<Sound>}; }
};

}  // namespace engine
