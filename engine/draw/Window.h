#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/InputEvent.h"
#include "engine/draw/Surface.h"

namespace engine {

// The game's window. It shows finished frames, as large as it is but in their own proportions, and tells what the
// player does.
class Window {
public:
    // None, and one line that says why, where there is no display.
    static std::unique_ptr<Window> open(const std::string& title, int width, int height, std::string& error);
    ~Window();

    std::vector<InputEvent> events();      // since the last call
    void show(const Surface& surface);     // waits for the frame's turn, 60 a second
    void letScreenSleep(bool mayItSleep);  // at first it may not

private:
    struct Display;

    explicit Window(std::unique_ptr<Display> display);

    std::unique_ptr<Display> _display;
};

}  // namespace engine
