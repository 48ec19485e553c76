#include "platform/device/Global.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <array>

#include "core/utility/Crypto.h"
#include "core/utility/Files.h"

namespace Kelvra::Zimbre {
namespace {

std::string textBetween(const std::string& text, std::string_view begin, char end) {
    const std::size_t at = text.find(begin);
    return at == std::string::npos
               ? ""
               : text.substr(at + begin.size(), text.find(end, at + begin.size()) - at - begin.size());
}

}  // namespace

const std::string& Global::ClientSessionId() {
    static const std::string id = newGuid();
    return id;
}

std::string Global::OS_Version() {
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

// Asked of the device itself: looking up its name could take seconds.
std::string Global::deviceIP() {
    std::array<char, INET_ADDRSTRLEN> text{};
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return "";
    for (const ifaddrs* each = all; each && !text[0]; each = each->ifa_next) {
        if (!each->ifa_addr || each->ifa_addr->sa_family != AF_INET || (each->ifa_flags & IFF_LOOPBACK)) continue;
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(each->ifa_addr)->sin_addr, text.data(), text.size());
    }
    freeifaddrs(all);
    return text.data();
}

std::int64_t Global::systemMemory() {
    return sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20;
}

std::string newGuid() {
    std::string bytes(16, 0);
    drawRandom(bytes.data(), bytes.size());
    bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);  // a random one
    bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);
    std::string text = toHex(bytes);
    for (const std::size_t dash : {8, 13, 18, 23}) text.insert(dash, 1, '-');
    return text;
}

}  // namespace Kelvra::Zimbre
