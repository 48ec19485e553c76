#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace pyxa {

// Where links come in while the game runs: whoever is asked to open one hands it over, and the game that is open
// already follows it. An empty one only calls the player back to its window. It lies in the player's folder, so nobody
// else reaches it.
class LinkDoor {
public:
    explicit LinkDoor(const std::string& folder);
    LinkDoor(const LinkDoor&) = delete;
    ~LinkDoor() { shut(); }

    void shut();                        // before the game ends: from then on there is none to hand a link to
    bool hear();                        // whether one has come since the last time
    std::optional<std::string> take();  // the next link, if there is one

    static bool handOver(const std::string& folder, std::string_view link);              // false where no game runs
    static bool isHeard(const std::string& folder, std::chrono::milliseconds patience);  // false where one is stuck

private:
    int _pipe = -1;
    std::string _received;
};

}  // namespace pyxa
