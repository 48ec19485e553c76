#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace pyxa {

// Pages and people outside the game.
class UrlUtil {
public:
    // Opens a web page, a letter or the game's page in its store. Some addresses come from the server, so
    // everything else is refused.
    static void openURL(const std::string& url);

    // How the device opens an address. The program sets it; without it nothing opens.
    static void setOpener(std::function<void(const std::string& url)> opener);
};

}  // namespace pyxa
