/*
 * Stretches one 64-bit seed into the four words of a generator's state, and draws that seed from a
 * counter shared by the whole run when the caller gives none.
 */
#include "engine/base/Random.h"

#include <atomic>
#include <random>

namespace engine {
namespace {

std::atomic<std::uint64_t>& runSeed() {
    static std::atomic<std::uint64_t> seed = [] {
        std::random_device device;
        return (std::uint64_t{device()} << 32) | device();
    }();
    return seed;
}

std::uint64_t splitMix(std::uint64_t& state) {
    std::uint64_t z = (state += 0x9e3779b97f4a7c15);
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
    z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
    return z ^ (z >> 31);
}

}  // namespace

void Random::seedRun(std::uint64_t seed) {
    runSeed() = splitMix(seed);  // or runs with neighbouring seeds would share most of their generators
}

// The atomic step gives each generator a seed of its own on any thread, but which one depends on
// the order of creation.
Random::Random() : Random(runSeed().fetch_add(1)) {}

Random::Random(std::uint64_t seed) {
    for (std::uint64_t& word : _state) word = splitMix(seed);
}

std::uint64_t Random::makeFair(std::uint64_t product, std::uint32_t limit) {
    // This is 2^32 modulo limit. For a limit of 10 it is 6: low halves under 6 are drawn again.
    const std::uint32_t threshold = limit == 0 ? 0 : -limit % limit;
    while (static_cast<std::uint32_t>(product) < threshold) product = (next() >> 32) * limit;
    return product;
}

}  // namespace engine
