#pragma once
#include <string>
#include <string_view>

// Texts that nobody may guess, and how they are kept.
namespace server {

std::string drawSecret();                   // 128 random bits as hexadecimal digits
std::string digest(std::string_view text);  // under which a secret is stored: it proves the secret and doesn't tell it

}  // namespace server
