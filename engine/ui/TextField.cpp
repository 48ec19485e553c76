#include "engine/ui/TextField.h"

#include "engine/base/Text.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr double firstWait = 0.45, nextWait = 0.04, blink = 0.5;  // seconds

}  // namespace

void TextField::write(std::string_view text) {
    setText(firstCharacters(text, longest));
    edited();
}

void TextField::onCreate() {
    world().input.add<&TextField::onInput>(*this);
}

void TextField::onInput(const InputEvent& event) {
    if (!isActive()) return;
    const bool isDown = event.kind == InputEvent::Kind::KeyDown;
    if (event.kind == InputEvent::Kind::Text) {
        write(text() + event.text);
    } else if (event.text == "Backspace") {
        _eraseAgain = isDown ? world().time().unscaledNow + firstWait : 0;
        if (isDown) erase();
    } else if (isDown && (event.text == "Return" || event.text == "Keypad Enter")) {
        submitted();
    }
}

void TextField::onUpdate() {
    if (_eraseAgain == 0 || world().time().unscaledNow < _eraseAgain) return;
    _eraseAgain = world().time().unscaledNow + nextWait;
    erase();
}

void TextField::erase() {
    const std::size_t count = characterCount(text());
    if (count > 0) write(firstCharacters(text(), count - 1));
}

void TextField::draw(DrawList& list, const Look& look) const {
    Label::draw(list, look);
    if (std::fmod(world().time().unscaledNow, 2 * blink) > blink) return;
    const Rect area = object().rect();
    const float height = style().size * 1.1F;
    list.rect({area.center().x + textSize().x / 2 + 3, area.center().y - height / 2, 3, height}, look.place, look.tint);
}

}  // namespace engine
