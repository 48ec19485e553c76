/*
 * Scrolls by moving the content itself: the offset is read from its position and written there,
 * with no copy to keep in step. A drag sets it directly and leaves a speed behind. While nobody
 * drags, each update does one of three things, in this order: it brings the content back from
 * beyond an end, lets it run out, or draws it to the nearest step. A tween from scrollTo writes
 * the same offset, so a new tween or a drag ends the one before.
 */
#include "engine/ui/ScrollView.h"

#include "engine/scene/RefField.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr float give = 140;  // how far it can be drawn beyond its ends

// The further out, the less it gives way.
float drawn(float offset, float moved, float range) {
    const float end = std::clamp(offset, 0.0F, range);
    // Undoes the damping to find how far the pointer has really gone, adds the new movement and
    // damps the sum again. From offset 0 a pull of -100 gives about -48, and no pull gets beyond
    // 140. The clamp keeps atanh from becoming infinite.
    const float wished = end + 2 * give * std::atanh(std::clamp((offset - end) / give, -0.99F, 0.99F)) + moved;
    const float nextEnd = std::clamp(wished, 0.0F, range);
    return nextEnd + give * std::tanh((wished - nextEnd) / (2 * give));
}

}  // namespace

void ScrollView::members(Members& m) {
    m("content", content)("horizontal", horizontal);
}

float ScrollView::offset() const {
    if (!content) return 0;
    return horizontal ? -content->place.position.x : content->place.position.y;
}

float ScrollView::range() const {
    if (!content) return 0;
    const Vec2 spare = content->rectSize() * content->place.scale.xy() - object().rectSize();
    // Content that is smaller than the view has no way to go.
    return std::max(0.0F, horizontal ? spare.x : spare.y);
}

void ScrollView::setOffset(float offset) {
    if (content) (horizontal ? content->place.position.x : content->place.position.y) = horizontal ? -offset : offset;
}

Tween ScrollView::scrollTo(float target, float seconds) {
    _speed = 0;
    // Until then onUpdate doesn't pull towards a step, which would work against the tween.
    _ledUntil = world().time().unscaledNow + seconds;
    world().tweens().killAll(*this);
    return world()
        .tweens()
        .value<float>(offset(), std::clamp(target, 0.0F, range()), seconds, [this](float value) { setOffset(value); })
        .with(*this);
}

void ScrollView::onUpdate() {
    if (_isDragged) return;
    const float delta = world().time().unscaledDelta;
    const float now = offset(), inside = std::clamp(now, 0.0F, range());
    if (now != inside) {  // swings back
        _speed = 0;
        // The last half unit is a jump, because lerp alone only gets nearer. The cap at 1 keeps a
        // long frame from overshooting.
        setOffset(std::abs(now - inside) < 0.5F ? inside : std::lerp(now, inside, std::min(1.0F, delta * 12)));
    } else if (_speed != 0) {
        setOffset(std::clamp(now + _speed * delta, -give, range() + give));
        // Falls to about a twentieth in a second, whatever the frame rate.
        _speed *= std::exp(-3 * delta);
        // With steps it stops while still fairly fast, so that the pull to a step takes over
        // sooner.
        if (std::abs(_speed) < (step > 0 ? 120 : 5)) _speed = 0;
    } else if (const float rest = std::min(std::round(now / std::max(1.0F, step)) * step, range());
               step > 0 && now != rest && world().time().unscaledNow > _ledUntil) {
        // With step 100 and a range of 180, an offset of 170 rounds to 200 and comes to rest at
        // 180, the end.
        setOffset(std::abs(now - rest) < 0.5F ? rest : std::lerp(now, rest, std::min(1.0F, delta * 9)));
    }
}

bool ScrollView::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::BeginDrag || kind == Kind::Drag || kind == Kind::EndDrag || kind == Kind::Scroll;
}

void ScrollView::onPointer(const PointerEvent& event) {
    const float moved = horizontal ? -event.moved.x : event.moved.y;
    const float notches = horizontal ? event.notchesBack() : event.moved.y;
    switch (event.kind) {
        case PointerEvent::Kind::Scroll:
            // With steps a turn of the wheel goes on by one step, however large its notches are.
            scrollTo(offset() - (step > 0 ? std::copysign(step, notches) : notches * 90), step > 0 ? 0.25F : 0.15F);
            break;
        case PointerEvent::Kind::BeginDrag:
            world().tweens().killAll(*this);
            _isDragged = true;
            [[fallthrough]];
        case PointerEvent::Kind::Drag:
            setOffset(drawn(offset(), moved, range()));
            // The lower bound avoids a division by zero in a frame that took no time.
            _speed = moved / std::max(0.001F, world().time().unscaledDelta);
            _movedAt = world().time().unscaledNow;
            break;
        case PointerEvent::Kind::EndDrag:
            _isDragged = false;
            if (world().time().unscaledNow - _movedAt > 0.1) _speed = 0;  // it was put down, not thrown
            break;
        default:
            break;
    }
}

}  // namespace engine
