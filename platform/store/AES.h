#pragma once
#include <string>
#include <string_view>

#include "platform/store/Rijndael.h"

namespace pyxa {

// Hides texts of any length under a key: each block is mixed with the one before (CBC), and the last one is filled
// up (PKCS7). The first block is mixed with IV, which is drawn anew for each text and needed to read it.
class AES {
public:
    Rijndael::Block IV{};

    explicit AES(const Rijndael::Key& key) : _cipher(key) {}

    std::string encrypt(std::string_view text);
    std::string decrypt(std::string_view bytes) const;  // throws where they are no such text

private:
    Rijndael _cipher;
};

}  // namespace pyxa
