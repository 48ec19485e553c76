/*
 * Shows a whole number on a row of windows, each with two labels that slide like a reel. show()
 * sets the reels at once, rollTo() tweens them, and both draw through turn(). Both kill the
 * running tweens before they move a reel, so an older roll can't write over a newer amount.
 */
#include "game/bonuses/DigitCounter.h"

#include <algorithm>
#include <cmath>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace pyxa {
namespace {

constexpr float between = 4;  // thousands, which also take turns in their shade

}  // namespace

DigitCounter& DigitCounter::build(SceneObject& parent, Vec2 at, int digits, Vec2 cell) {
    SceneObject& row = Skin::addObject(parent, "Digits", at, {cell.x * static_cast<float>(digits), cell.y});
    auto& counter = row.add<DigitCounter>();
    for (int i = 0; i < digits; i++) {
        const int thousands = i / 3, gaps = (digits - 1) / 3;
        // Centres the row, with the units on the right. Seven digits of width 40 have two gaps, so
        // reel 0 stands at 120 + 4 = 124, reel 3 at 0 and reel 6 at -124.
        const float x = cell.x * (static_cast<float>(digits - 1) / 2 - static_cast<float>(i)) +
                        between * (static_cast<float>(gaps) / 2 - static_cast<float>(thousands));
        SceneObject& window = Skin::addObject(row, "Digit", {x, 0}, {cell.x - 2, cell.y});
        window.add<ClipArea>();
        window.add<Panel>().color = Color::hex(thousands % 2 == 0 ? 0x1c0a48 : 0x2c1466);
        const auto addDigit = [&]() -> Label& {
            return Skin::addText(window, "0", {}, cell, Skin::golden(cell.y * 0.84F));
        };
        counter._reels.push_back({addDigit(), addDigit()});
        counter.turn(static_cast<std::size_t>(i), 0);
    }
    return counter;
}

std::int64_t DigitCounter::limited(std::int64_t value) const {
    // Three reels hold up to 999, so 1200 becomes 999 and -5 becomes 0. The power of ten fits into
    // 64 bits up to 18 reels.
    std::int64_t most = 1;
    for (std::size_t i = 0; i < _reels.size(); i++) most *= 10;
    return std::clamp(value, std::int64_t{0}, most - 1);
}

void DigitCounter::show(std::int64_t value) {
    world().tweens().killAll(*this);
    _value = limited(value);
    hideZeros();
    std::int64_t rest = _value;
    for (std::size_t i = 0; i < _reels.size(); i++, rest /= 10) turn(i, static_cast<float>(rest % 10));
}

void DigitCounter::rollTo(std::int64_t value, float duration) {
    value = limited(value);
    if (value == _value) return;
    const bool isGrowing = value > std::exchange(_value, value);
    world().tweens().killAll(*this);
    hideZeros();
    std::size_t last = 0;  // of those that change
    float shares = 0;
    std::vector<float> targets;
    for (std::size_t i = 0; i < _reels.size(); i++, value /= 10) {
        const float from = _reels[i].place, digit = static_cast<float>(value % 10);
        // From 199 to 205 the units go from 9 to 15, the tens from 9 to 10 and the hundreds from 1
        // to 2; turn() wraps what lies past 9 or, on the way down, below 0.
        const float way = std::fmod((isGrowing ? digit - from : from - digit) + 20, 10.0F);
        targets.push_back(isGrowing ? from + way : from - way);
        if (way > 0.01F) last = i;
    }
    // Three reels share 3 seconds as 1, 2 and 3 parts of 6, so they take 0.5, 1 and 1.5 seconds.
    for (std::size_t i = 0; i <= last; i++) shares += static_cast<float>(i + 1);
    for (std::size_t i = 0; i <= last; i++) {
        const float seconds = duration * static_cast<float>(i + 1) / shares;
        world()
            .tweens()
            .value<float>(_reels[i].place, targets[i], seconds, [this, i](float place) { turn(i, place); })
            .ease(Ease::OutBack)
            .with(*this);
    }
}

// Windows before the amount stay empty.
void DigitCounter::hideZeros() {
    // Goes by the new amount, so from 1000 to 999 the fourth window empties as the roll begins.
    // The units stay, or zero would show nothing.
    std::int64_t least = 1;
    for (std::size_t i = 0; i < _reels.size(); i++, least *= 10) {
        for (const Ref<Label>& digit : {_reels[i].shown, _reels[i].next})
            digit->color.a = i == 0 || _value >= least ? 1 : 0;
    }
}

// The next digit comes from above.
void DigitCounter::turn(std::size_t reel, float to) {
    Reel& turned = _reels[reel];
    turned.place = std::fmod(to + 10, 10.0F);
    // The small addition makes 2.9999 count as 3 despite rounding. At place 3.25 and height 60 the
    // 3 stands at -15 and the 4 at 45.
    const float height = turned.shown->object().place.size.y, digit = std::floor(turned.place + 0.001F);
    const float way = turned.place - digit;
    turned.shown->setText(std::to_string(static_cast<int>(digit) % 10));
    turned.next->setText(std::to_string(static_cast<int>(digit + 1) % 10));
    turned.shown->object().place.position.y = -way * height;
    turned.next->object().place.position.y = (1 - way) * height;
}

}  // namespace pyxa
