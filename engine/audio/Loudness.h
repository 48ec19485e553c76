#pragma once
#include <span>

namespace engine {

// How loud the ear finds left and right samples in turns, in LUFS (ITU-R BS.1770): of a tune all that isn't a pause
// counts, of any other sound the loudest 0.4 seconds.
float loudnessOf(std::span<const float> stereo, bool isTune);

}  // namespace engine
