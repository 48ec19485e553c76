/*
 * Encrypts and decrypts one block in place, with tables that are worked out at compile time. The
 * constructor stretches the key into a round key for each addKey(), and both directions then only
 * read these. A block is eight columns of four bytes, so a byte is found at column * 4 + row.
 */
#include "platform/store/Rijndael.h"

#include <bit>
#include <cstring>

namespace pyxa {
namespace {

using Byte = std::uint8_t;
using Block = Rijndael::Block;
static_assert(std::endian::native == std::endian::little, "columns are read as whole words");

// What overflows is folded back: 0x80 becomes 0x100, with 0x1B mixed in 0x11B, and the cast leaves
// 0x1B.
constexpr Byte doubled(Byte a) {
    return static_cast<Byte>(a << 1 ^ (a & 0x80 ? 0x1B : 0));
}

constexpr Byte product(Byte a, int b) {
    Byte sum = 0;
    // Adds up a's doublings for the bits of b, where adding is XOR: three times a is a ^
    // doubled(a).
    for (; b; b >>= 1, a = doubled(a)) sum ^= b & 1 ? a : 0;
    return sum;
}

struct Substitution {
    std::array<Byte, 256> forward{}, backward{};
};

// Steps through all bytes by p, which triples, and q, which a division by three takes back: q is p's inverse.
constexpr Substitution substitution = [] {
    Substitution s;
    Byte p = 1, q = 1;
    do {
        p = product(p, 3);
        q = product(q, 0xF6);
        // For p = 1, which comes last, q is 1 as well: 1 ^ 2 ^ 4 ^ 8 ^ 16 is 0x1F, and 0x63 makes
        // it 0x7C.
        const int mixed = q ^ std::rotl(q, 1) ^ std::rotl(q, 2) ^ std::rotl(q, 3) ^ std::rotl(q, 4) ^ 0x63;
        s.forward[p] = static_cast<Byte>(mixed);
    } while (p != 1);
    // Zero has no inverse and p never gets there, so its entry is set by hand.
    s.forward[0] = 0x63;
    for (int i = 0; i < 256; i++) s.backward[s.forward[i]] = static_cast<Byte>(i);
    return s;
}();

// What one byte contributes to its column when columns are mixed, by the factors of the first row.
using Mixing = std::array<std::uint32_t, 256>;
// f0 lands in the lowest byte, which is the column's first in memory: mix[1] is 0x03010102.
constexpr Mixing mixing(int f0, int f1, int f2, int f3) {
    Mixing table{};
    for (int i = 0; i < 256; i++) {
        const Byte byte = static_cast<Byte>(i);
        table[i] = std::uint32_t{product(byte, f0)} | std::uint32_t{product(byte, f1)} << 8 |
                   std::uint32_t{product(byte, f2)} << 16 | std::uint32_t{product(byte, f3)} << 24;
    }
    return table;
}
constexpr Mixing mix = mixing(2, 1, 1, 3);
constexpr Mixing unmix = mixing(14, 9, 13, 11);

void mixColumns(Block& block, const Mixing& table) {
    for (std::size_t i = 0; i < block.size(); i += 4) {
        const std::uint32_t column = table[block[i]] ^ std::rotl(table[block[i + 1]], 8) ^
                                     std::rotl(table[block[i + 2]], 16) ^ std::rotl(table[block[i + 3]], 24);
        std::memcpy(&block[i], &column, 4);
    }
}

// A row's bytes come from so many columns further on.
constexpr int shifted(int column, int row) {
    // Column 7 of row 2 comes from column (7 + 3) % 8 = 2, which is byte 10.
    constexpr int shift[] = {0, 1, 3, 4};
    return (column + shift[row]) % 8 * 4 + row;
}

void substitute(Block& block) {
    const Block old = block;
    for (int column = 0; column < 8; column++) {
        for (int row = 0; row < 4; row++) block[column * 4 + row] = substitution.forward[old[shifted(column, row)]];
    }
}

void substituteBack(Block& block) {
    const Block old = block;
    for (int column = 0; column < 8; column++) {
        for (int row = 0; row < 4; row++) block[shifted(column, row)] = substitution.backward[old[column * 4 + row]];
    }
}

}  // namespace

Rijndael::Rijndael(const Key& key) {
    Byte* bytes = _keys[0].data();
    std::memcpy(bytes, key.data(), key.size());
    Byte constant = 1;
    for (std::size_t i = key.size(); i < sizeof(_keys); i++) {
        Byte next = bytes[i - 4];
        // The first four of every 16 bytes take the four before them, turned by one and
        // substituted: byte 16 uses byte 13, and byte 19 uses byte 12.
        if (i % 16 < 4) next = substitution.forward[bytes[i % 16 == 3 ? i - 7 : i - 3]];
        if (i % 16 == 0) {
            next ^= constant;
            constant = doubled(constant);
        }
        bytes[i] = bytes[i - 16] ^ next;
    }
}

void Rijndael::encrypt(Block& block) const {
    addKey(block, 0);
    for (int round = 1; round <= rounds; round++) {
        substitute(block);
        // The last round isn't mixed, and decrypt() has to leave out the same one.
        if (round < rounds) mixColumns(block, mix);
        addKey(block, round);
    }
}

void Rijndael::decrypt(Block& block) const {
    for (int round = rounds; round > 0; round--) {
        addKey(block, round);
        if (round < rounds) mixColumns(block, unmix);
        substituteBack(block);
    }
    addKey(block, 0);
}

void Rijndael::addKey(Block& block, int round) const {
    for (std::size_t i = 0; i < block.size(); i++) block[i] ^= _keys[round][i];
}

}  // namespace pyxa
