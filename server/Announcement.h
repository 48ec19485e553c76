#pragma once
#include <cstdint>
#include <string>

namespace server {

// A casino that runs alone tells the user's own games where its books are, so that they find the secrets which both
// share. Nobody else on this computer can read them.
void announce(std::uint16_t port, const std::string& dataFolder);
std::string announcedFolder(const std::string& url);  // empty where none has been announced

}  // namespace server
