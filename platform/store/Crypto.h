#pragma once
#include <string>
#include <string_view>

namespace Kelvra::Zimbre {

void drawRandom(void* bytes, std::size_t count);  // nobody can guess them
std::string sha256(std::string_view bytes);       // 64 hexadecimal digits

}  // namespace Kelvra::Zimbre
