/*
 * Encrypts and decrypts text in a chain of blocks (CBC): each block is mixed with the hidden one
 * before it, and the first with IV. encrypt draws a new IV and leaves it in the object. decrypt
 * reads it from there, so the IV has to be kept along with the hidden text.
 */
#include "platform/store/AES.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

#include "core/utility/Crypto.h"

namespace pyxa {
namespace {

using Block = Rijndael::Block;

void mixWith(Block& block, const Block& other) {
    for (std::size_t i = 0; i < block.size(); i++) block[i] ^= other[i];
}

}  // namespace

std::string AES::encrypt(std::string_view text) {
    drawRandom(IV.data(), IV.size());
    // Between 1 and a whole block: with blocks of 16 bytes, a text of 20 gets 12 more, and one of
    // 32 gets 16. So the last byte always tells how many to remove.
    const std::size_t fill = IV.size() - text.size() % IV.size();
    std::string bytes(text);
    bytes.append(fill, static_cast<char>(fill));
    Block last = IV;
    for (std::size_t i = 0; i < bytes.size(); i += last.size()) {
        Block block;
        std::memcpy(block.data(), &bytes[i], block.size());
        mixWith(last, block);
        _cipher.encrypt(last);
        std::memcpy(&bytes[i], last.data(), last.size());
    }
    return bytes;
}

std::string AES::decrypt(std::string_view bytes) const {
    if (bytes.empty() || bytes.size() % IV.size() != 0) throw std::invalid_argument("The hidden text is cut off");
    std::string text(bytes);
    Block last = IV;
    for (std::size_t i = 0; i < text.size(); i += last.size()) {
        Block hidden;
        std::memcpy(hidden.data(), &text[i], hidden.size());
        Block block = hidden;
        _cipher.decrypt(block);
        mixWith(block, last);
        std::memcpy(&text[i], block.data(), block.size());
        // Taken from the copy, because the hidden bytes in text have just been overwritten.
        last = hidden;
    }
    const auto fill = static_cast<unsigned char>(text.back());
    // The last fill bytes must all have the value fill. If all bytes of the text are equal, npos +
    // 1 wraps to 0, and the comparison still holds.
    if (fill == 0 || fill > last.size() || text.find_last_not_of(text.back()) + 1 > text.size() - fill) {
        throw std::invalid_argument("The text was hidden under another key, or is damaged");
    }
    text.resize(text.size() - fill);
    return text;
}

}  // namespace pyxa
