#pragma once
#include <cstdint>

namespace engine {

// A small, fast generator of uniform numbers (xoshiro256**). Each owner has one of its own.
// Without a seed it takes the next one of the run, so a run with a fixed seed repeats exactly.
class Random {
public:
    Random();
    explicit Random(std::uint64_t seed);

    // Makes every generator created from now on follow from this seed. Without it each run differs.
    static void seedRun(std::uint64_t seed);

    std::uint64_t next() {
        const std::uint64_t result = rotate(_state[1] * 5, 7) * 9;
        const std::uint64_t shifted = _state[1] << 17;
        _state[2] ^= _state[0];
        _state[3] ^= _state[1];
        _state[1] ^= _state[2];
        _state[0] ^= _state[3];
        _state[2] ^= shifted;
        _state[3] = rotate(_state[3], 45);
        return result;
    }

    // A whole number from 0 up to, not including, limit; 0 when there is no room.
    std::uint32_t below(std::uint32_t limit) {
        std::uint64_t product = (next() >> 32) * limit;
        if (static_cast<std::uint32_t>(product) < limit) [[unlikely]]
            product = makeFair(product, limit);
        return static_cast<std::uint32_t>(product >> 32);
    }

    int between(int from, int to) {
        return to <= from ? from : from + static_cast<int>(below(static_cast<std::uint32_t>(to - from)));
    }
    double real() { return static_cast<double>(next() >> 11) * 0x1p-53; }

private:
    std::uint64_t makeFair(std::uint64_t product, std::uint32_t limit);  // draws again what would favour some numbers
    static std::uint64_t rotate(std::uint64_t x, int by) { return (x << by) | (x >> (64 - by)); }

    std::uint64_t _state[4];
};

}  // namespace engine
