#include "platform/store/AES.h"

#include <algorithm>
#include <charconv>
#include <cstring>
#include <stdexcept>

#include "core/utility/Crypto.h"

namespace pyxa {
namespace {

using Block = Rijndael::Block;

Rijndael::Key toKey(std::string_view passphrase) {
    Rijndael::Key key;
    if (passphrase.size() != key.size()) throw std::invalid_argument("A passphrase has 16 characters");
    std::ranges::copy(passphrase, key.begin());
    return key;
}

void mixWith(Block& block, const Block& other) {
    for (std::size_t i = 0; i < block.size(); i++) block[i] ^= other[i];
}

Block readIV(std::string_view numbers) {
    Block iv;
    const char *at = numbers.data(), *end = at + numbers.size();
    for (std::size_t i = 0; i < iv.size(); i++) {
        const auto [next, fault] = std::from_chars(at, end, iv[i]);
        const bool isLast = i + 1 == iv.size();
        if (fault != std::errc() || (isLast ? next != end : next == end || *next != ',')) {
            throw std::invalid_argument("The IV of a hidden text is not 32 numbers from 0 to 255");
        }
        at = next + 1;
    }
    return iv;
}

}  // namespace

AES::AES(std::string_view passphrase) : AES(toKey(passphrase)) {}

std::string AES::encrypt(std::string_view text) {
    drawRandom(IV.data(), IV.size());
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
        last = hidden;
    }
    const auto fill = static_cast<unsigned char>(text.back());
    if (fill == 0 || fill > last.size() || text.find_last_not_of(text.back()) + 1 > text.size() - fill) {
        throw std::invalid_argument("The text was hidden under another passphrase, or is damaged");
    }
    text.resize(text.size() - fill);
    return text;
}

std::string encryptEntry(std::string_view text, std::string_view passphrase) {
    AES cipher(passphrase);
    std::string entry = toBase64(cipher.encrypt(text));
    char mark = ':';
    for (const std::uint8_t byte : cipher.IV) {
        entry += mark + std::to_string(byte);
        mark = ',';
    }
    return entry;
}

std::string decryptEntry(std::string_view entry, std::string_view passphrase) {
    const std::size_t colon = std::min(entry.find(':'), entry.size());
    AES cipher(passphrase);
    cipher.IV = readIV(entry.substr(std::min(colon + 1, entry.size())));
    const auto bytes = fromBase64(entry.substr(0, colon));
    if (!bytes) throw std::invalid_argument("The hidden text is not Base64");
    return cipher.decrypt(*bytes);
}

}  // namespace pyxa
