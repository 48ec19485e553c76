#include "engine/draw/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <optional>
#include <thread>

#include "engine/draw/Resize.h"

namespace engine {

using Clock = std::chrono::steady_clock;

namespace {

// What the player has copied, in one line.
std::string copiedText() {
    char* copied = SDL_GetClipboardText();
    std::string text = copied ? copied : "";
    SDL_free(copied);
    std::erase_if(text, [](char c) { return c >= 0 && c < ' '; });
    return text;
}

// Whether a window of this size fits between the panels of a desktop, together with its title.
bool isRoomFor(int width, int height) {
    constexpr int title = 40;
    SDL_Rect room;
    return SDL_GetDisplayUsableBounds(0, &room) != 0 || (width <= room.w && height + title <= room.h);
}

// A key is called by what it writes, or by its place if that is no Latin letter: Ctrl+A is there in Russian, too.
std::string nameOf(const SDL_Keysym& key) {
    const bool isForeign = key.sym >= 0x80 && !(key.sym & SDLK_SCANCODE_MASK);
    return isForeign ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
}

}  // namespace

struct Window::Display {
    SDL_Window* window;
    Clock::time_point due = Clock::now();
    std::optional<Resizer> resizer;  // where frames are smaller or larger than their place in the window
    bool isStale = true;             // it may not show the last frame any more
    Vec2 shown;                      // the size of that frame
    SDL_Cursor* hand = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    bool isHand = false;
    bool wasMaximized = false;  // before it filled the whole screen
    Vec2 maximized;             // the size that tells it is: SDL forgets that once it has been minimized

    Vec2 size() const {
        int w = 0, h = 0;
        SDL_GetWindowSize(window, &w, &h);
        return {static_cast<float>(w), static_cast<float>(h)};
    }

    // The place of a frame of such proportions in the window, as large as fits.
    SDL_Rect area(Vec2 frame) const {
        const Vec2 all = size();
        const float scale = std::min(all.x / frame.x, all.y / frame.y);
        const int w = std::max(1, static_cast<int>(std::lround(scale * frame.x)));
        const int h = std::max(1, static_cast<int>(std::lround(scale * frame.y)));
        return {(static_cast<int>(all.x) - w) / 2, (static_cast<int>(all.y) - h) / 2, w, h};
    }

    Vec2 toFrame(int x, int y, Vec2 frame) const {
        const SDL_Rect shown = area(frame);
        return {(static_cast<float>(x - shown.x) + 0.5F) * frame.x / static_cast<float>(shown.w),
                frame.y - (static_cast<float>(y - shown.y) + 0.5F) * frame.y / static_cast<float>(shown.h)};
    }

    Filling filling() const {
        const std::uint32_t flags = SDL_GetWindowFlags(window);
        const bool isWhole = flags & SDL_WINDOW_FULLSCREEN;
        const bool isMaximized = flags & SDL_WINDOW_MAXIMIZED || size() == maximized;
        return {.isMaximized = isWhole ? wasMaximized : isMaximized, .isWhole = isWhole};
    }

    // Back from the whole screen, SDL has forgotten that the window was maximized.
    void switchScreen() {
        const Filling now = filling();
        wasMaximized = now.isMaximized;
        SDL_SetWindowFullscreen(window, now.isWhole ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
        if (now.isWhole && wasMaximized) SDL_MaximizeWindow(window);
    }

    std::optional<InputEvent> translate(const SDL_Event& event, Vec2 frame) const;
    void awaitTurn(int framesPerSecond);
    bool needsAll();
    std::vector<SDL_Rect> copy(const Surface& surface, std::vector<Box> parts, SDL_Surface& screen);
    void send(const Surface& surface, const std::vector<Box>& changed);
    void sendAll(const Surface& surface);
};

void Window::Display::awaitTurn(int framesPerSecond) {
    const std::chrono::nanoseconds frame(1'000'000'000 / framesPerSecond);
    std::this_thread::sleep_until(due);
    // After a hitch the frames go on from now: they don't hurry to catch up.
    due = std::max(due, Clock::now() - frame) + frame;
}

// The window may be uncovered or resized at any moment, also while it takes what has changed in a frame.
bool Window::Display::needsAll() {
    SDL_PumpEvents();
    return isStale || SDL_HasEvent(SDL_WINDOWEVENT);
}

// Brings parts of a frame to their place on the screen, and tells where that is.
std::vector<SDL_Rect> Window::Display::copy(const Surface& surface, std::vector<Box> parts, SDL_Surface& screen) {
    const SDL_Rect place = area({static_cast<float>(surface.width), static_cast<float>(surface.height)});
    const std::uint32_t* pixels = surface.pixels();
    if (place.w != surface.width || place.h != surface.height) {
        if (!resizer || resizer->fromWidth != surface.width || resizer->fromHeight != surface.height ||
            resizer->width != place.w || resizer->height != place.h)
            resizer.emplace(surface.width, surface.height, place.w, place.h);
        pixels = resizer->resize(pixels, parts);
    }
    SDL_Surface* frame = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(pixels), place.w, place.h, 32,
                                                            place.w * 4, SDL_PIXELFORMAT_RGB888);
    std::vector<SDL_Rect> copied;
    for (const Box& part : parts) {
        const SDL_Rect from{part.left, place.h - part.top, part.right - part.left, part.top - part.bottom};
        SDL_Rect& to = copied.emplace_back(place.x + from.x, place.y + from.y, from.w, from.h);
        SDL_BlitSurface(frame, &from, &screen, &to);
    }
    SDL_FreeSurface(frame);
    return copied;
}

void Window::Display::send(const Surface& surface, const std::vector<Box>& changed) {
    SDL_Surface* screen = SDL_GetWindowSurface(window);
    isStale = !screen;  // between two sizes
    if (isStale || changed.empty()) return;
    const std::vector<SDL_Rect> copied = copy(surface, changed, *screen);
    SDL_UpdateWindowSurfaceRects(window, copied.data(), static_cast<int>(copied.size()));
}

void Window::Display::sendAll(const Surface& surface) {
    SDL_Surface* screen = SDL_GetWindowSurface(window);
    isStale = !screen;
    if (isStale) return;
    SDL_FillRect(screen, nullptr, 0);
    copy(surface, {{0, 0, surface.width, surface.height}}, *screen);
    SDL_UpdateWindowSurface(window);
}

std::optional<InputEvent> Window::Display::translate(const SDL_Event& event, Vec2 frame) const {
    using Kind = InputEvent::Kind;
    switch (event.type) {
        case SDL_MOUSEMOTION:
            return InputEvent{.kind = Kind::PointerMove, .position = toFrame(event.motion.x, event.motion.y, frame)};
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return std::nullopt;
            return InputEvent{.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                              .position = toFrame(event.button.x, event.button.y, frame)};
        case SDL_MOUSEWHEEL:
            return InputEvent{.kind = Kind::Wheel,
                              .position = toFrame(event.wheel.mouseX, event.wheel.mouseY, frame),
                              .wheel = {event.wheel.preciseX, event.wheel.preciseY}};
        case SDL_KEYDOWN:
            if (event.key.repeat) return std::nullopt;
            if (event.key.keysym.mod & KMOD_CTRL && nameOf(event.key.keysym) == "V") {
                std::string text = copiedText();
                if (text.empty()) return std::nullopt;  // what is selected stays
                return InputEvent{.kind = Kind::Text, .text = std::move(text)};
            }
            return InputEvent{.kind = Kind::KeyDown, .text = nameOf(event.key.keysym)};
        case SDL_KEYUP:
            return InputEvent{.kind = Kind::KeyUp, .text = nameOf(event.key.keysym)};
        case SDL_TEXTINPUT:
            if (SDL_GetModState() & KMOD_CTRL) return std::nullopt;  // many layouts write the letter of a Ctrl+A
            return InputEvent{.kind = Kind::Text, .text = event.text.text};
        case SDL_QUIT:
            return InputEvent{.kind = Kind::Quit};
        case SDL_WINDOWEVENT:
            break;
        default:
            return std::nullopt;
    }
    switch (event.window.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return InputEvent{.kind = Kind::Focus, .on = true};
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return InputEvent{.kind = Kind::Focus, .on = false};
        case SDL_WINDOWEVENT_MINIMIZED:
            return InputEvent{.kind = Kind::Pause, .on = true};
        case SDL_WINDOWEVENT_RESTORED:
            return InputEvent{.kind = Kind::Pause, .on = false};
        default:
            return std::nullopt;
    }
}

std::unique_ptr<Window> Window::open(const std::string& title, Vec2 size, std::string& error, Filling filling) {
    // SDL would otherwise fall back on displays that nobody sees.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, std::getenv("WAYLAND_DISPLAY") ? "x11,wayland" : "x11");
    // Whoever comes back from another window by pressing SPIN wants to spin. Purchases ask once more.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        error = "There is no display to open a window on: start the game on a desktop, or set DISPLAY";
        return nullptr;
    }
    // The frame is finished: copying it is quicker than a detour through an emulated graphics card.
    if (std::strcmp(SDL_GetCurrentVideoDriver(), "x11") == 0) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    filling.isMaximized |= !isRoomFor(width, height);
    const std::uint32_t fills = filling.isWhole       ? SDL_WINDOW_FULLSCREEN_DESKTOP
                                : filling.isMaximized ? SDL_WINDOW_MAXIMIZED
                                                      : 0;
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                          SDL_WINDOW_RESIZABLE | fills);
    if (!window) {
        error = std::string("The window can't be opened: ") + SDL_GetError();
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    SDL_SetWindowMinimumSize(window, width / 4, height / 4);
    auto display = std::make_unique<Display>(window);
    display->wasMaximized = filling.isMaximized;
    return std::unique_ptr<Window>(new Window(std::move(display)));
}

Window::Window(std::unique_ptr<Display> display) : _display(std::move(display)) {}

Window::~Window() {
    SDL_DestroyWindow(_display->window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

std::vector<InputEvent> Window::events(Vec2 frame) {
    if (SDL_GetWindowFlags(_display->window) & SDL_WINDOW_MAXIMIZED) _display->maximized = _display->size();
    std::vector<InputEvent> result;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_WINDOWEVENT) _display->isStale = true;
        if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 && !event.key.repeat)
            _display->switchScreen();
        auto translated = _display->translate(event, frame);
        if (!translated) continue;
        // A quick mouse moves many times in one frame: only where it gets to counts.
        const bool movesOn = translated->kind == InputEvent::Kind::PointerMove && !result.empty() &&
                             result.back().kind == InputEvent::Kind::PointerMove;
        if (movesOn) result.pop_back();
        result.push_back(std::move(*translated));
    }
    return result;
}

void Window::show(const Surface& surface) {
    _display->awaitTurn(isMinimized() ? 12 : 60);  // with still fewer the game's time would fall behind
    const Vec2 size{static_cast<float>(surface.width), static_cast<float>(surface.height)};
    if (std::exchange(_display->shown, size) != size) _display->isStale = true;
    const bool needsAll = _display->needsAll();
    if (isMinimized()) return;
    if (!needsAll) _display->send(surface, surface.changed());
    if (_display->needsAll()) _display->sendAll(surface);
}

Vec2 Window::size() const {
    return _display->size();
}

Filling Window::filling() const {
    return _display->filling();
}

void Window::showHand(bool isHand) {
    if (std::exchange(_display->isHand, isHand) != isHand)
        SDL_SetCursor(isHand ? _display->hand : SDL_GetDefaultCursor());
}

void Window::letScreenSleep(bool mayItSleep) {
    mayItSleep ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

bool Window::isMinimized() const {
    return SDL_GetWindowFlags(_display->window) & SDL_WINDOW_MINIMIZED;
}

void Window::raise() {
    if (isMinimized()) SDL_RestoreWindow(_display->window);
    SDL_RaiseWindow(_display->window);
}

}  // namespace engine
