/*
 * Takes typed text and keys from the world's input and draws the line with its selection or a
 * blinking caret. Typing and erasing both end in write(), which cuts the text to its longest,
 * drops the selection and fires edited, even if the text is the same as before. onUpdate() goes on
 * erasing while Backspace is held.
 */
#include "engine/ui/TextField.h"

#include "engine/base/Text.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"

namespace engine {
namespace {

constexpr double firstWait = 0.45, nextWait = 0.04, blink = 0.5;  // seconds

}  // namespace

void TextField::write(std::string_view text) {
    setText(firstCharacters(text, longest));
    _isSelected = false;
    edited();
}

void TextField::onCreate() {
    world().input.add<&TextField::onInput>(*this);
}

void TextField::onInput(const InputEvent& event) {
    if (!isActive()) return;
    const bool isDown = event.kind == InputEvent::Kind::KeyDown;
    if (event.kind == InputEvent::Kind::Text) {
        write(_isSelected ? event.text : text() + event.text);
    } else if (event.text == "Left Ctrl" || event.text == "Right Ctrl") {
        _isControlHeld = isDown;
    } else if (isDown && _isControlHeld && event.text == "A") {
        selectAll();
    } else if (event.text == "Backspace") {
        // Held from second 10 on, it erases at once, again from 10.45 and then at most once a
        // frame, at least 0.04 seconds apart.
        _eraseAgain = isDown ? world().time().unscaledNow + firstWait : 0;
        if (isDown) erase();
    } else if (isDown && (event.text == "Return" || event.text == "Keypad Enter") && isInteractable(object())) {
        submitted();
    }
}

void TextField::onUpdate() {
    if (_eraseAgain == 0 || world().time().unscaledNow < _eraseAgain) return;
    _eraseAgain = world().time().unscaledNow + nextWait;
    erase();
}

void TextField::erase() {
    // A selection counts as a single character, so taking one away leaves nothing. An empty text
    // is left alone, without edited.
    const std::size_t count = _isSelected ? 1 : characterCount(text());
    if (count > 0) write(firstCharacters(text(), count - 1));
}

void TextField::draw(DrawList& list, const Look& look) const {
    const Rect area = object().rect();
    const float height = style().size * 1.1F;
    // Comes before the letters, so that they lie on top of it; the 8 units more leave 4 on each
    // side.
    if (_isSelected) {
        const Vec2 size{textSize().x + 8, height};
        list.rect({area.center().x - size.x / 2, area.center().y - size.y / 2, size.x, size.y}, look.place,
                  Color::hex(0x2a8cf0, 0.7F * look.tint.a));
    }
    Label::draw(list, look);
    // The caret shows for the first half of each second, and not at all beside a selection.
    if (_isSelected || std::fmod(world().time().unscaledNow, 2 * blink) > blink) return;
    list.rect({area.center().x + textSize().x / 2 + 3, area.center().y - height / 2, 3, height}, look.place, look.tint);
}

}  // namespace engine
