/*
 * Reads facts about the device from Linux files and system calls, with a substitute where a name
 * is missing, and makes random ids.
 */
#include "platform/device/Global.h"

#include <sys/utsname.h>
#include <unistd.h>

#include "core/utility/Crypto.h"
#include "core/utility/Files.h"

namespace pyxa {
namespace {

std::string textBetween(const std::string& text, std::string_view begin, char end) {
    const std::size_t at = text.find(begin);
    // If the end character is missing, the length becomes huge and the rest of the text is taken.
    return at == std::string::npos
               ? ""
               : text.substr(at + begin.size(), text.find(end, at + begin.size()) - at - begin.size());
}

}  // namespace

const std::string& Global::clientSessionId() {
    // Drawn at the first call and then the same until the game ends.
    static const std::string id = newGuid();
    return id;
}

std::string Global::oS_Version() {
    std::string name = textBetween(readFile("/etc/os-release").value_or(""), "PRETTY_NAME=\"", '"');
    if (!name.empty()) return name;
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.release;
}

std::string Global::deviceModel() {
    const std::string name = readFile("/sys/class/dmi/id/product_name").value_or("");
    return name.empty() ? "PC" : name.substr(0, name.find('\n'));
}

std::int64_t Global::systemMemory() {
    // The shift comes after the product: 2,097,152 pages of 4096 bytes give 8192.
    return sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20;
}

std::string newGuid() {
    std::string bytes(16, 0);
    drawRandom(bytes.data(), bytes.size());
    // Sets the version digit to 4, so 0xAB becomes 0x4B.
    bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);  // a random one
    bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);
    std::string text = toHex(bytes);
    // The positions count the dashes already inserted, so they must ascend.
    for (const std::size_t dash : {8, 13, 18, 23}) text.insert(dash, 1, '-');
    return text;
}

}  // namespace pyxa
