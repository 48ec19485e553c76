/*
 * Shows a pill with its text below a button once the pointer has rested there for 0.35 seconds.
 * Leaving, pressing or disabling the button takes it away, and after a press it stays away until
 * the pointer enters again.
 */
#include "game/topbar/Caption.h"

#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

constexpr float resting = 0.35F;  // seconds
constexpr int captionOrder = 400;

}  // namespace

bool Caption::wants(PointerEvent::Kind kind) const {
    return kind == PointerEvent::Kind::Enter || kind == PointerEvent::Kind::Exit || kind == PointerEvent::Kind::Down;
}

void Caption::onPointer(const PointerEvent& event) {
    hide();
    if (event.kind == PointerEvent::Kind::Enter) _waiting = start(showLater());
}

void Caption::hide() {
    _waiting.stop();
    if (_pill) _pill->destroy();
}

// Below the button, and whole at the edges of the screen, too.
Routine Caption::showLater() {
    co_await seconds(resting);
    // Eight letters make a width of 102.8. Under a button centred at 1252 in a window 1280 wide, x
    // becomes 1224.6 - 1252 = -27.4. The window has to hold width + 8, or clamp gets crossed
    // bounds.
    const float width = 34 + 8.6F * static_cast<float>(text.size()), most = Stage::current().size.x - width / 2 - 4;
    const Rect button = Stage::current().areaOf(object());
    const float x = std::clamp(button.center().x, width / 2 + 4, most) - button.center().x;
    Image& pill =
        Skin::addImage(object(), "world/pill", {x, -button.height / 2 - 26}, {width, 32}, {{"main", "#1c0c44"}});
    pill.takesPointer = false;
    pill.object().add<Canvas>(captionOrder);
    Skin::addText(pill.object(), text, {0, 1}, {width - 20, 24}, Skin::plain(14.5F)).takesPointer = false;
    _pill = pill.object();
}

}  // namespace pyxa
