#include "game/machine/MachineSides.h"

#include "app/session/ShellSignals.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Stage.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Told.h"

namespace pyxa {
namespace {

constexpr int order = 140;  // above the machine, below its own screens and all dialogs
constexpr float distance = 534, height = 530;
constexpr float scenery = 360;                    // what is larger belongs to the machine's place or body
constexpr float step = 12;                        // pixels between the points that are looked at
constexpr int few = 4;                            // of them may be hidden
constexpr double betweenLooks = 0.2, rest = 0.8;  // seconds
constexpr double arriving = 0.25;                 // the panels find their places then, and ornaments give way

SceneObject& addSide(SceneObject& sides, const char* name, float x) {
    SceneObject& side = sides.addChild(name);
    side.place.position = {x, 34, 0};
    side.place.size = {194, height};
    side.add<Canvas>(order);
    side.setActive(false);
    return side;
}

// As it is drawn, whatever the window's width.
Rect placeOf(const SceneObject& object) {
    const Rect own = object.rect();
    const float scale = 1 / Stage::current().scale();
    const Affine place = Affine::place({}, 0, {scale, scale}) * object.toWorld();
    const Vec2 a = place({own.x, own.y}), b = place({own.x + own.width, own.y + own.height});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// Ladders and towers beside the machine are large, but no scenery. Fireworks only pass by.
bool isOwn(const Graphic& graphic, const Rect& place) {
    const std::string& name = graphic.object().name;
    if (name.ends_with("/firework")) return false;
    const auto* label = dynamic_cast<const Label*>(&graphic);
    return (place.width < scenery || name.ends_with("/left") || name.ends_with("/right")) && graphic.color.a > 0 &&
           !(label && label->text().empty());
}

bool isCard(const Graphic& graphic) {
    return graphic.object().name.ends_with("/card");
}

bool isOrnament(const Graphic& graphic) {
    const std::string_view name = graphic.object().name;
    return isCard(graphic) || name.ends_with("/near-left") || name.ends_with("/near-right");
}

bool isOpaque(const Picture& picture, Vec2 share) {  // from its lower left corner
    const int x = static_cast<int>(share.x * static_cast<float>(picture.width));
    const int y = static_cast<int>((1 - share.y) * static_cast<float>(picture.height));
    return picture.at(std::clamp(x, 0, picture.width - 1), std::clamp(y, 0, picture.height - 1)) >> 24 > 127;
}

}  // namespace

void MachineSides::onCreate() {
    _sides = world().addRoot("MachineSides");
    _left = addSide(*_sides, "LeftSide", -distance);
    _right = addSide(*_sides, "RightSide", distance);
}

void MachineSides::construct() {
    _navigationMoveFinishedSignal->addListener<&MachineSides::onMoved>(*this);
}

void MachineSides::onMoved(const WorldNavigationMoveArgs& place) {
    const bool isAtMachine = place.Destination == NavigationState::Slot;
    _left->setActive(isAtMachine);
    _right->setActive(isAtMachine);
    _taken.clear();
    _nextLook = 0;
    _settled = world().time().unscaledNow + arriving;
}

void MachineSides::onUpdate() {
    _sides->place.scale = Vec3{1, 1, 1} * Stage::current().scale();
    const double now = world().time().unscaledNow;
    const Screen* machine = _navigation->current();  // none once the player has left the game
    if (!machine || !_right->active() || now < _nextLook) return;
    _nextLook = now < _settled ? now : now + betweenLooks;
    std::erase_if(_taken, [now](const Piece& each) { return each.until < now; });
    for (Graphic* graphic : machine->object().getAllBelow<Graphic>()) {
        if (isOrnament(*graphic)) {
            graphic->color.a = isHidden(static_cast<const Image&>(*graphic)) ? 0 : 1;
            if (!isCard(*graphic)) continue;
        }
        const Rect place = placeOf(graphic->object());
        const bool isBeside = place.x < 97 - distance || place.x + place.width > distance - 97;
        if (!isBeside || !(isCard(*graphic) || isOwn(*graphic, place))) continue;
        const auto* image = dynamic_cast<const Image*>(graphic);
        _taken.push_back({place, image ? image->picture : nullptr, now + rest});
    }
    _isLookingUp = machine->object().place.position != Vec3();
    if (!_isLookingUp) _folded.clear();
}

// Half a card looks worse than none, unless something is only told before it.
bool MachineSides::isHidden(const Image& ornament) const {
    const Rect own = placeOf(ornament.object());
    std::vector<Rect> panels;
    for (const auto& side : {_left, _right}) {
        for (const Image* image : side->getAllBelow<Image>()) {
            if (!image->object().getInParents<Told>()) panels.push_back(placeOf(image->object()));
        }
    }
    int seen = 0, hidden = 0;
    for (float x = step / 2; x < own.width; x += step) {
        for (float y = step / 2; y < own.height; y += step) {
            if (!isOpaque(*ornament.picture, {x / own.width, y / own.height})) continue;
            seen++;
            hidden +=
                std::ranges::any_of(panels, [&](const Rect& each) { return each.contains({own.x + x, own.y + y}); });
        }
    }
    return hidden * 8 > seen;
}

// While the player looks up to a wheel, nothing unfolds beside it only to fold once more.
bool MachineSides::isTaken(const SceneObject& panel) {
    if (_folded.contains(&panel)) return true;
    const Rect own = placeOf(panel);
    const bool isTaken = std::ranges::any_of(_taken, [&](const Piece& piece) {
        int hidden = 0;
        for (float x = own.x + step / 2; x < own.x + own.width; x += step) {
            for (float y = own.y + step / 2; y < own.y + own.height; y += step) {
                if (!piece.place.contains({x, y})) continue;
                const Vec2 share{(x - piece.place.x) / piece.place.width, (y - piece.place.y) / piece.place.height};
                hidden += !piece.picture || isOpaque(*piece.picture, share) ? 1 : 0;
            }
        }
        return hidden > few;
    });
    if (isTaken && _isLookingUp) _folded.insert(&panel);
    return isTaken;
}

}  // namespace pyxa
