#pragma once
#include <stdexcept>
#include <vector>

namespace Kelvra::Zimbre {

// Cuts a flat list into consecutive pieces, such as a window of symbols into reels. The last one may be shorter.
template <class T>
std::vector<std::vector<T>> SplitList(const std::vector<T>& list, int chunkSize) {
    if (chunkSize < 1) throw std::invalid_argument("chunkSize is incorrect!");
    std::vector<std::vector<T>> pieces;
    for (std::size_t i = 0; i < list.size(); i++) {
        if (i % static_cast<std::size_t>(chunkSize) == 0) pieces.emplace_back();
        pieces.back().push_back(list[i]);
    }
    return pieces;
}

}  // namespace Kelvra::Zimbre
