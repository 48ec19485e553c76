#include "server/Announcement.h"

#include <filesystem>

#include "engine/storage/Folders.h"

namespace server {
namespace {

namespace fs = std::filesystem;

fs::path signOf(const std::string& port) {
    return fs::path(engine::sharedFolder()) / port;
}

}  // namespace

void announce(std::uint16_t port, const std::string& dataFolder) {
    const fs::path sign = signOf(std::to_string(port));
    std::error_code fault;    // a casino without such a folder still serves those whose own books it keeps
    fs::remove(sign, fault);  // of an earlier casino
    fs::create_directory_symlink(fs::absolute(dataFolder), sign, fault);
}

std::string announcedFolder(const std::string& url) {
    const std::string port = url.substr(url.rfind(':') + 1);
    const fs::path sign = signOf(port.substr(0, port.find('/')));
    std::error_code none;
    return fs::is_directory(sign, none) ? fs::canonical(sign).string() : "";
}

}  // namespace server
