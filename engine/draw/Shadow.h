#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// Puts the shadow of what is drawn under it, to the lower right, with so many pixels for each unit. A filter would do
// the same in thirty times the time.
void castShadow(std::vector<std::uint32_t>& pixels, int width, int height, float scale);

}  // namespace engine
