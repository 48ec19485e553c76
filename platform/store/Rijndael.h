#pragma once
#include <array>
#include <cstdint>

namespace pyxa {

// The Rijndael cipher with a block of 256 bits and a key of 128. The well-known AES is the same with a smaller
// block, which is why no library has this one.
class Rijndael {
public:
    using Key = std::array<std::uint8_t, 16>;
    using Block = std::array<std::uint8_t, 32>;

    explicit Rijndael(const Key& key);

    void encrypt(Block& block) const;
    void decrypt(Block& block) const;

private:
    static constexpr int rounds = 14;

    void addKey(Block& block, int round) const;

    std::array<Block, rounds + 1> _keys;
};

}  // namespace pyxa
