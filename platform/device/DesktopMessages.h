#pragma once
#include "core/operations/Operation.h"

namespace pyxa {

// Messages on the player's desktop, for when the game is out of sight. Another program shows them, which most desktops
// have; where it is missing, nobody is told anything.
class DesktopMessages {
public:
    // A program that takes a title and a text. Without one there are no messages, as in tests and off-screen.
    static void setProgram(std::string name);

    static bool arePossible();
    static std::shared_ptr<Operation<>> show(std::string title, std::string text);  // fails where it isn't seen
};

}  // namespace pyxa
