#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/InputEvent.h"
#include "engine/draw/Surface.h"

namespace engine {

// How a window fills the screen, by its frame or beyond it.
struct Filling {
    bool isMaximized = false;  // also once it leaves the whole screen
    bool isWhole = false;
};

// The game's window. It shows finished frames as large as fits, and tells what the player does. F11 fills the whole
// screen.
class Window {
public:
    // None, and one line that says why, where there is no display.
    static std::unique_ptr<Window> open(const std::string& title, Vec2 size, std::string& error, Filling filling = {});
    ~Window();

    Vec2 size() const;
    Filling filling() const;
    std::vector<InputEvent> events(Vec2 frame);  // since the last call; a frame is so large in their units
    void show(const Surface& surface);           // waits for its turn: 60 a second, 12 while minimized
    void showHand(bool isHand);                  // as the pointer, instead of an arrow
    void letScreenSleep(bool mayItSleep);        // at first it may not
    bool isMinimized() const;                    // or hidden: then nobody sees what it shows
    void raise();                                // before other windows

private:
    struct Display;

    explicit Window(std::unique_ptr<Display> display);

    std::unique_ptr<Display> _display;
};

}  // namespace engine
