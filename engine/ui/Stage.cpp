/*
 * Turns the scene into a flat list of graphics from back to front and uses it both ways: frame
 * draws it forwards, and the search for what lies under a point goes backwards, so what is seen in
 * front gets the pointer first. The list holds for one moment only, so whoever needs it has it
 * arranged anew. From the object that was hit, an event climbs to the nearest parent with an
 * active component that wants it. A press is remembered until its release, which decides between a
 * click and the end of a drag. Cameras enlist with the current stage, which has to exist before
 * one is enabled.
 */
#include "engine/ui/Stage.h"

#include <algorithm>
#include <array>
#include <span>
#include <stdexcept>

#include "engine/base/ClassName.h"
#include "engine/base/Clock.h"
#include "engine/base/Console.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {
namespace {

Stage* currentStage = nullptr;
constexpr float dragStart = 10;          // pixels that a press may wander and still be a click
constexpr double doubleClickTime = 0.7;  // seconds: by then a dialog has faded
constexpr double timeToPrepare = 0.008;  // seconds from the beginning of a frame, half of what it may take

// Its root's camera places an object; a layer of its own only orders it.
int layerOf(const SceneObject& object) {
    return object.parent() ? layerOf(*object.parent()) : object.layer;
}

Rect intersect(const Rect& a, const Rect& b) {
    const float left = std::max(a.x, b.x), bottom = std::max(a.y, b.y);
    // Areas that don't meet give a width or height of 0 instead of a negative one.
    return {left, bottom, std::max(0.0F, std::min(a.x + a.width, b.x + b.width) - left),
            std::max(0.0F, std::min(a.y + a.height, b.y + b.height) - bottom)};
}

Rect bounds(const Rect& area, const Affine& place) {
    // All four corners are needed, since any of them can be the outermost once the area is turned.
    // The result is the upright box around it.
    const Vec2 corners[] = {place({area.x, area.y}), place({area.x + area.width, area.y}),
                            place({area.x, area.y + area.height}), place({area.x + area.width, area.y + area.height})};
    Vec2 low = corners[0], high = corners[0];
    for (const Vec2& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

Stage::Stage(World& world, Vec2 frameSize) : size(frameSize), _world(world) {
    currentStage = this;
    world.input.add<&Stage::input>(*this);
}

Stage::~Stage() {
    currentStage = nullptr;
}

Stage& Stage::current() {
    if (!currentStage) throw std::logic_error("The world has no stage");
    return *currentStage;
}

void Camera::onEnable() {
    auto& cameras = Stage::current()._cameras;
    // Keeps the cameras ordered by depth; one of equal depth comes after those that are there
    // already.
    cameras.insert(std::ranges::upper_bound(cameras, depth, {}, &Camera::depth), this);
}

void Camera::onDisable() {
    // A camera may be disabled after the stage has gone.
    if (currentStage) std::erase(currentStage->_cameras, this);
}

int Stage::cameraOf(int layer) const {
    for (std::size_t i = 0; i < _cameras.size(); i++) {
        // The layers are a set of bits: layer 2 is seen if the bit of value 4 is set. The first
        // camera in order of depth that sees the layer gets it.
        if (_cameras[i]->layers >> layer & 1) return static_cast<int>(i);
    }
    return -1;
}

Affine Stage::view(int camera) const {
    const Affine middle = Affine::place(size * 0.5F, 0, {1, 1});
    if (camera < 0) return middle;
    const Camera& looking = *_cameras[static_cast<std::size_t>(camera)];
    // Read from the right: into the camera's own coordinates, then enlarged, then moved so that
    // the camera looks at the middle of the frame. Without a camera only the last step is left.
    return middle * Affine::place({}, 0, {looking.zoom, looking.zoom}) * looking.object().toWorld().inverse();
}

Vec2 Stage::fit(Vec2 window) {
    constexpr float narrow = 0.95F, narrowest = 2;
    // Works with height over width. A window of 400 by 900 has 2.25, which is cut to 2; that is no
    // longer below 0.95, so the frame is three quarters of the drawn width wide and twice as high
    // as that.
    const float height = std::clamp(window.y / window.x, drawn.y / drawn.x, narrowest);
    const float width = height < narrow ? drawn.x : drawn.x * 0.75F;
    return {width, std::round(width * height)};
}

void Stage::reshape(Vec2 frameSize) {
    // An unchanged size tells nobody.
    if (size == frameSize) return;
    size = frameSize;
    reshaped();
}

// Lists what is visible, from back to front.
void Stage::arrange() {
    _items.clear();
    // Clip 0 is the whole frame, and the number 0 stands for unclipped from here on.
    _clips.assign(1, {0, 0, size.x, size.y});
    _isSorted = true;
    for (const auto& root : _world.roots()) {
        const int camera = cameraOf(root->layer);
        collect(*root, {view(camera), {}, {}, 0, 0, true});
    }
    // Mostly a walk through the tree gives the right order already. The sort is stable, as
    // graphics of the same camera and order have to stay as the tree has them: parents behind
    // children, earlier children behind later ones.
    if (!_isSorted) {
        std::ranges::stable_sort(_items, [](const Item& a, const Item& b) {
            return a.camera != b.camera ? a.camera < b.camera : a.order < b.order;
        });
    }
}

void Stage::collect(const SceneObject& object, State state) {
    // Leaves out everything below as well.
    if (!object.activeInHierarchy() || object.isDoomed()) return;
    // The state is a copy, so what is changed here reaches the children but not the siblings.
    state.place = state.place * object.toParentPosed();
    if (const Pose* pose = object.pose()) {
        state.pose = state.pose * *pose;
        state.tint = state.tint * Color{pose->red, pose->green, pose->blue, pose->opacity};
    }
    // One place for each role beyond Graphic; of two active components with the same role the
    // later one counts. The casts below rely on the role telling the class.
    const Component* found[4] = {};
    for (const auto& component : object.components()) {
        if (component->role > Component::Role::Graphic && component->isActive()) {
            found[static_cast<int>(component->role) - 1] = component.get();
        }
    }
    const auto part = [&](Component::Role role) { return found[static_cast<int>(role) - 1]; };
    const auto* canvas = static_cast<const Canvas*>(part(Component::Role::Canvas));
    if (canvas && canvas->overridesSorting) {
        // A canvas with its own order also leaves the clips of its parents. This comes before its
        // own clip is taken, which is therefore cut by the frame alone.
        state.order = canvas->sortingOrder;
        state.clip = 0;
    }
    if (const auto* group = static_cast<const CanvasGroup*>(part(Component::Role::Group))) {
        state.tint.a *= group->alpha;
        // Once a group has turned the pointer off, no group further down can turn it on again.
        state.takesPointer = state.takesPointer && group->blocksInput;
    }
    if (part(Component::Role::Clip)) {
        // Cut with the clip around it already here, so an item needs just one rectangle, however
        // deep the clips are nested.
        _clips.push_back(intersect(_clips[static_cast<std::size_t>(state.clip)], bounds(object.rect(), state.place)));
        state.clip = static_cast<int>(_clips.size()) - 1;
    }
    for (const auto& component : object.components()) {
        if (component->role != Component::Role::Graphic || !component->isActive()) continue;
        const auto& graphic = static_cast<const Graphic&>(*component);
        // The object's own layer gives the place in the order, while state.place still comes from
        // the camera of the root.
        const int camera = cameraOf(object.layer);
        // Any change from one item to the next marks the list, even one that goes upwards; the
        // sort then settles it.
        if (!_items.empty() && (camera != _items.back().camera || state.order != _items.back().order))
            _isSorted = false;
        const Color lit{graphic.light, graphic.light, graphic.light, 1};
        const Graphic::Look look{state.place, graphic.color * lit * state.tint, state.pose.glow, state.pose.shine,
                                 static_cast<int>(state.pose.frame)};
        _items.push_back({&graphic, look, state.clip, camera, state.order, state.takesPointer && graphic.takesPointer});
    }
    for (const auto& child : object.children()) collect(*child, state);
}

bool Stage::fillsFrame(const Item& item) const {
    // A turned item is refused, because the box around it covers more than it paints itself.
    if (item.clip != 0 || item.look.tint.a < 1 || !item.graphic->isOpaque() || item.look.place.b != 0) return false;
    const Rect seen = bounds(item.graphic->object().rect(), item.look.place);
    return seen.x <= 0 && seen.y <= 0 && seen.x + seen.width >= size.x && seen.y + seen.height >= size.y;
}

// Behind a dialog that fills the frame nothing is drawn.
std::size_t Stage::firstSeen() const {
    std::size_t end = _items.size();
    while (end > 1 && !fillsFrame(_items[end - 1])) end--;
    // Goes down from the front to the first item that fills the frame. If that is item 6 of 10,
    // end stops at 7 and drawing starts at 6; if there is none, or the list is empty, it starts at
    // 0.
    return end > 0 ? end - 1 : 0;
}

const DrawList& Stage::frame() {
    arrange();
    _list.clear({0, 0, 0, 1}, zoom);
    _list.waits = waitsForPictures;
    // Counted from the beginning of the frame, but at least 2 milliseconds from now, so that a
    // late frame still gets on with its pictures.
    _list.until = waitsForPictures ? std::numeric_limits<double>::infinity()
                                   : std::max(_world.time().begun + timeToPrepare, Clock::seconds() + 0.002);
    int clip = 0;
    for (const Item& item : std::span(_items).subspan(firstSeen())) {
        // Left out before the clip is looked at, so what is invisible doesn't switch clips.
        if (item.look.tint.a <= 0) continue;
        // At most one clip is open at a time; the old one is closed before the next is opened.
        if (item.clip != clip) {
            if (clip != 0) _list.unclip();
            if (item.clip != 0) _list.clip(_clips[static_cast<std::size_t>(item.clip)]);
            clip = item.clip;
        }
        draw(item, item.look.tint, _list);
    }
    if (clip != 0) _list.unclip();
    return _list;
}

void Stage::draw(const Item& item, Color tint, DrawList& list) try {
    Graphic::Look look = item.look;
    look.tint = tint;
    item.graphic->draw(list, look);
} catch (...) {  // the rest is seen all the same
    console::writeCurrentException("Drawing " + item.graphic->object().name + " failed");
}

bool Stage::isReady(const SceneObject& object) {
    if (waitsForPictures) return true;
    _items.clear();
    const Affine around = object.parent() ? object.parent()->toWorld() : Affine{};
    // Begins at this object, so the place of its parents has to be put in beforehand. The list
    // then holds this object's graphics alone.
    collect(object, {view(cameraOf(object.layer)) * around, {}, {}, 0, 0, true});
    _unseen.clear({}, zoom);
    _unseen.waits = false;
    // A computer for which that is too little gets a little more each time, so that it comes to an end too.
    const double end = std::max(_world.time().begun + timeToPrepare, Clock::seconds() + _overtime);
    for (const Item& item : _items) {
        draw(item, {}, _unseen);  // also what fades in later
        if (Clock::seconds() < end) continue;
        // The next call begins with the first item again and may take a millisecond longer. The
        // extra time is dropped once a call gets through the whole list.
        _overtime += 0.001;
        return false;
    }
    _overtime = 0;
    return _unseen.isWhole();
}

Vec2 Stage::toScreen(const SceneObject& object) const {
    return view(cameraOf(layerOf(object)))(object.worldPosition().xy());
}

// The way of toScreen backwards, and on into the object's own coordinates.
Vec2 Stage::toObject(const SceneObject& object, Vec2 screen) const {
    return (view(cameraOf(layerOf(object))) * object.toWorld()).inverse()(screen);
}

Rect Stage::areaOf(const SceneObject& object) const {
    return bounds(object.rect(), view(cameraOf(layerOf(object))) * object.toWorld());
}

SceneObject* Stage::at(Vec2 screen) {
    arrange();  // the scene may have changed since the last frame
    return topmost(screen);
}

// Things come and go under a pointer that rests.
bool Stage::isOverButton() {
    // Asks at the last known position, since no event comes from a pointer that rests.
    const SceneObject* over = _isInputEnabled ? targetOf(at(_last), PointerEvent::Kind::Click) : nullptr;
    return over && std::ranges::any_of(over->components(), [](const auto& component) {
               const auto* target = dynamic_cast<const PointerTarget*>(component.get());
               return target && component->isActive() && target->canBeClicked();
           });
}

std::vector<Rect> Stage::buttons() {
    constexpr float largest = 40'000;  // square pixels
    // Arranged once for all the buttons, which is why topmost is asked below and not at.
    arrange();
    std::vector<Rect> found;
    for (const auto& root : _world.roots()) {
        for (const Button* button : root->getAllBelow<Button>()) {
            const Rect area = areaOf(button->object());
            if (!button->isActive() || !button->interactable || area.width * area.height > largest) continue;
            // A button counts only if a click in its middle would reach it, so one that is covered
            // there is left out.
            if (targetOf(topmost(area.center()), PointerEvent::Kind::Click) == &button->object()) found.push_back(area);
        }
    }
    return found;
}

SceneObject* Stage::topmost(Vec2 screen) const {
    for (auto item = _items.rbegin(); item != _items.rend(); ++item) {
        // The clip is in frame coordinates, so it is tested before the point is taken into the
        // graphic's own.
        if (!item->takesPointer || !_clips[static_cast<std::size_t>(item->clip)].contains(screen)) continue;
        const Affine& place = item->look.place;
        // A determinant of 0 means that the place can't be inverted, as the next line does.
        const bool isSeen = place.a * place.d != place.b * place.c;  // not shrunk to nothing
        if (isSeen && item->graphic->covers(place.inverse()(screen))) return &item->graphic->object();
    }
    return nullptr;
}

SceneObject* Stage::targetOf(SceneObject* object, PointerEvent::Kind kind) const {
    for (; object; object = object->parent()) {
        for (const auto& component : object->components()) {
            auto* target = dynamic_cast<PointerTarget*>(component.get());
            if (target && component->isActive() && target->wants(kind)) return object;
        }
    }
    return nullptr;
}

bool Stage::send(SceneObject* target, PointerEvent::Kind kind, const InputEvent& event, Vec2 moved, bool endedDrag) {
    if (!target) return false;
    const PointerEvent sent{kind, event.position, moved, target, endedDrag};
    // Counted beforehand, so a component that is added by one of the receivers doesn't get this
    // event. They are reached by index because the list may move in memory when it grows.
    const std::size_t count = target->components().size();
    for (std::size_t i = 0; i < count; i++) {
        Component& component = *target->components()[i];
        auto* receiver = dynamic_cast<PointerTarget*>(&component);
        if (!receiver || !component.isActive() || !receiver->wants(kind)) continue;
        try {
            receiver->onPointer(sent);
        } catch (...) {  // the press has to end all the same
            console::writeCurrentException(className(typeid(component)) + " on " + target->name + " failed");
        }
    }
    // Tells that there was a target, not that a component took the event.
    return true;
}

void Stage::input(const InputEvent& event) {
    // Relies on the order of the kinds: those up to Wheel belong to the pointer.
    if (event.kind <= InputEvent::Kind::Wheel) return pointer(event);
    if (event.kind == InputEvent::Kind::KeyDown && event.text == "Escape" && _isInputEnabled) escape();
}

// Closes what is open: the topmost button that is there for it, unless something covers it.
void Stage::escape() {
    arrange();
    for (auto item = _items.rbegin(); item != _items.rend(); ++item) {
        SceneObject& object = item->graphic->object();
        auto* button = object.get<Button>();
        if (!button || !button->answersEscape || !button->isActive()) continue;
        if (isReached(object, item->look.place)) return button->click();
    }
}

// In its middle, or in a corner: a panel may lie on an area that closes it.
bool Stage::isReached(const SceneObject& object, const Affine& place) {
    constexpr float inside = 4;
    const Rect area = object.rect();
    return std::ranges::any_of(std::array{area.center(), Vec2{area.x + inside, area.y + inside}}, [&](Vec2 point) {
        return targetOf(at(place(point)), PointerEvent::Kind::Click) == &object;
    });
}

// Whoever clicks twice means what was there the first time, not what has opened below the pointer since.
bool Stage::isEndOfDoubleClick(const InputEvent& event, const SceneObject* target) {
    // Both exchanges happen at every press, so each one is measured against the press just before
    // it. A negative time means that there was none.
    const double now = _world.time().unscaledNow, before = std::exchange(_pressedTime, now);
    const SceneObject* last = std::exchange(_lastPressed, target);
    // If a press at 1.0 seconds opens a dialog and the next comes at 1.4 on the same spot, it
    // finds another target and is dropped. On the same target it counts as a press of its own.
    return before >= 0 && now - before < doubleClickTime && last != target &&
           (event.position - _pressedAt).length() < dragStart;
}

void Stage::pointer(const InputEvent& event) {
    using Kind = PointerEvent::Kind;
    // With input turned off nothing is hit, so the object below the pointer gets its Exit, but a
    // press that has begun can still end.
    SceneObject* hit = _isInputEnabled ? at(event.position) : nullptr;
    SceneObject* over = targetOf(hit, Kind::Enter);
    // The old object is left before the new one is entered, also when one of them is none.
    if (_over != over) {
        send(_over.get(), Kind::Exit, event);
        send(over, Kind::Enter, event);
        _over = over;
    }
    const Vec2 moved = event.position - _last;
    _last = event.position;
    switch (event.kind) {
        case InputEvent::Kind::PointerDown: {
            SceneObject* target = targetOf(hit, Kind::Down);
            // Asked before _pressedAt is overwritten, which it compares with. A dropped press
            // leaves nothing pressed, so no Down, drag, Up or click comes of it.
            _pressed = isEndOfDoubleClick(event, target) ? nullptr : hit;
            _pressedAt = event.position;
            if (_pressed) send(target, Kind::Down, event);
            break;
        }
        case InputEvent::Kind::PointerMove:
            if (_dragged) {
                // Goes to the object that began the drag, wherever the pointer is by now.
                send(_dragged.get(), Kind::Drag, event, moved);
            } else if (_pressed && (event.position - _pressedAt).length() > dragStart) {
                // If nobody takes the drag this stays empty, and the next movement asks again.
                _dragged = targetOf(_pressed.get(), Kind::BeginDrag);
                // Carries the whole way since the press, so the pixels before the threshold aren't
                // lost.
                send(_dragged.get(), Kind::BeginDrag, event, event.position - _pressedAt);
            }
            break;
        case InputEvent::Kind::PointerUp: {
            // Noted before any receiver runs, since it is needed for the click after them.
            const bool dragged = static_cast<bool>(_dragged);
            send(targetOf(_pressed.get(), Kind::Up), Kind::Up, event);
            send(_dragged.get(), Kind::EndDrag, event, moved);
            SceneObject* clicked = targetOf(_pressed.get(), Kind::Click);
            // The press and the release may hit different parts, such as the label and the picture
            // of one button, as long as both lead to the same target. A click after a drag is sent
            // too, but marked.
            if (clicked && clicked == targetOf(hit, Kind::Click)) send(clicked, Kind::Click, event, {}, dragged);
            _pressed = _dragged = nullptr;
            break;
        }
        case InputEvent::Kind::Wheel:
            // The wheel needs no press and goes to what lies below the pointer now.
            send(targetOf(hit, Kind::Scroll), Kind::Scroll, event, event.wheel);
            break;
        default:
            break;
    }
}

bool isInteractable(const SceneObject& object) {
    for (const SceneObject* above = &object; above; above = above->parent()) {
        const auto* group = above->get<CanvasGroup>();
        // One active group that forbids it is enough, however far up; a group further down can't
        // allow it again.
        if (group && group->isActive() && !group->interactable) return false;
    }
    return true;
}

}  // namespace engine
