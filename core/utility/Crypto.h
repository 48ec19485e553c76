#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace pyxa {

void drawRandom(void* bytes, std::size_t count);  // nobody can guess them
std::string sha256(std::string_view bytes);       // 64 hexadecimal digits

std::string toHex(std::string_view bytes);  // "0a1f"
std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);  // none where it is no such text

}  // namespace pyxa
