#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// An opaque picture, row by row from the top, at another size: smooth, and sharper than the mere mixing of neighbours.
void resize(const std::uint32_t* from, int fromWidth, int fromHeight, std::vector<std::uint32_t>& to, int width,
            int height);

}  // namespace engine
