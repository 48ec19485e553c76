#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/audio/AudioClip.h"

namespace engine {

// Plays a written sound into a clip; a tune, or what nobody hears, only once it is asked to be made. The result is an
// error text, or empty.
std::string prepareSound(std::string_view score, std::string name, std::shared_ptr<const AudioClip>& clip,
                         bool isHeard = true);

// The same, made.
std::string synthesise(std::string_view score, std::string name, std::shared_ptr<const AudioClip>& clip);

}  // namespace engine
