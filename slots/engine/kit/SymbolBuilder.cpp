#include "slots/engine/kit/SymbolBuilder.h"

#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {
namespace {

constexpr float smearing = 0.3F;  // of a picture's height

bool isBlank(const SlotSymbol* symbol) {
    return SymbolLook(*symbol).role == "blank";
}

void addAnimator(SceneObject& view, const SymbolLook& look) {
    if (view.get<SymbolAnimatorAbstract>()) return;
    if (!look.isSpecial()) {
        view.add<CompoundSymbolAnimator>();
        return;
    }
    view.add<AnimationMachine>("Idle loop; Win: cheer 2 then Idle; Stop: jelly 0.8 then Idle");
    view.add<OverlayingSymbolAnimator>().stopDuration = 0.8F;
}

// As large as the picture allows: where blanks leave room, that is larger than its place on the reel.
void addLabel(SceneObject& view, Vec2 picture) {
    const TextStyle style{.font = "League Spartan",
                          .size = picture.y * 0.23F,
                          .bold = true,
                          .color = Color::hex(0xfff6c0),
                          .bottom = Color::hex(0xffc030),
                          .outline = 3,
                          .outlineColor = Color::hex(0x401000)};
    SceneObject& object = view.addChild("Label");
    object.place.size = {picture.x * 0.79F, picture.y * 0.4F};
    auto& label = object.add<Label>("", style);
    label.shrinksTo = picture.y * 0.1F;
    view.get<SymbolView>()->label = label;
}

}  // namespace

// Pictures are larger where blanks leave room for them, but not on a narrow reel beside the others.
SymbolBuilder::Sizes SymbolBuilder::sizesFor(const SlotReelsSet& reels, Vec2 cell) {
    const auto& strip = reels.Reels.front().strip();
    const bool hasRoom =
        cell.x >= cell.y && std::ranges::count_if(strip, isBlank) * 3 > static_cast<std::ptrdiff_t>(strip.size());
    const Vec2 size{std::min(cell.x, cell.y * 1.2F), cell.y};
    return {size, hasRoom ? size * 1.24F : size};
}

SymbolBuilder::SymbolBuilder(const SlotReelsSet& reels, std::string_view table, SymbolsPool::Build adorn, Sizes sizes)
    : _table(table), _adorn(std::move(adorn)), _sizes(sizes) {
    for (const SlotReel& reel : reels.Reels) {  // which show most of them only once they turn
        for (const SlotSymbol* symbol : reel.strip()) draw(*symbol);
    }
}

void SymbolBuilder::operator()(SceneObject& view, const SlotSymbol& symbol) {
    const Drawn& drawn = draw(symbol);
    const SymbolLook& look = drawn.look;
    view.place.size = _sizes.cell;
    view.add<SymbolView>();
    if (look.role != "blank") addPicture(view, drawn);
    if (look.role == "prize" && !look.values.contains("name")) addLabel(view, _sizes.picture);
    if (_adorn) _adorn(view, symbol);
    addAnimator(view, look);
}

// Once for each name: coins of all values share their views, and all of them look like the strip's own.
const SymbolBuilder::Drawn& SymbolBuilder::draw(const SlotSymbol& symbol) {
    const auto known = _drawn.find(symbol.Name);
    if (known != _drawn.end()) return known->second;
    Drawn drawn{.look = SymbolLook(symbol, _table), .picture = {}, .smeared = {}};
    if (drawn.look.role != "blank") {
        drawn.picture = drawn.look.picture(_sizes.picture);
        drawn.smeared = smear(drawn.picture, static_cast<int>(static_cast<float>(drawn.picture->height) * smearing));
    }
    return _drawn.emplace(symbol.Name, std::move(drawn)).first->second;
}

void SymbolBuilder::addPicture(SceneObject& view, const Drawn& drawn) const {
    SceneObject& object = view.addChild("Picture");
    object.place.size = _sizes.picture;
    object.place.position = {_sizes.shift.x, _sizes.shift.y, 0};
    auto& image = object.add<ReelImage>();
    image.picture = drawn.picture;
    image.smeared = drawn.smeared;
    view.get<SymbolView>()->picture = image;
    // Such as "hoop-top", which the hoop goes on from: the pieces of one picture don't draw back from each other.
    const bool isPiece = drawn.look.file.ends_with("-top") || drawn.look.file.ends_with("-bottom");
    if (!isPiece && _sizes.picture.y > _sizes.cell.y) view.get<SymbolView>()->Outline = drawn.picture;
}

}  // namespace pyxa
