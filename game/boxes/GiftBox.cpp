/*
 * Builds a box from layered pictures and takes it from closed, where it rises under the pointer
 * and reports clicks, through a burst of light and prize to a settled state with a small label.
 * The other methods use the parts that build() stores, so a box has to come from there. A click
 * only raises the event; calling open() or show() is left to the listener. Both set _isOpen, which
 * nothing resets, so hovering and clicking end there. prizeWords() and prizeIcons() turn the same
 * resources into the texts and pictures of both states.
 */
#include "game/boxes/GiftBox.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

using StringUtil::getPriceFormat;

struct Look {
    const char *light, *main, *dark, *ribbon;
};
constexpr Look LOOKS[GiftBox::looks] = {{"#ff5ab4", "#d8187c", "#7a0648", "gold"},
                                        {"#b070ff", "#7a22e0", "#34067a", "gold"},
                                        {"#5ab8ff", "#1668e0", "#06267a", "red"},
                                        {"#ff7a6a", "#e0202c", "#780616", "gold"}};

struct Gift {
    const char *key, *text, *color;
};
constexpr Gift GIFTS[] = {{ResourcesKeys::HUGE_GIFT, "HUGE GIFT", "#9a4cff"},
                          {ResourcesKeys::GRAND_GIFT, "GRAND GIFT", "#f0a818"},
                          {ResourcesKeys::MAJOR_GIFT, "MAJOR GIFT", "#b8c4dc"},
                          {ResourcesKeys::MINOR_GIFT, "MINOR GIFT", "#d08a4a"}};

constexpr float lidHeight = 144;  // of its middle, while it is closed

}  // namespace

std::vector<std::string> prizeWords(const std::vector<Resource>& prize) {
    std::vector<std::string> words;
    if (const std::int64_t coins = sum(prize, ResourcesKeys::CREDITS)) words.push_back(getPriceFormat(coins));
    if (const std::int64_t balls = sum(prize, ResourcesKeys::BINGO_BALLS))
        words.push_back(StringUtil::getCount(balls, "BALLS"));
    // The order matters: addAmount() writes the first word large, and the label in show() has room
    // for that one only.
    for (const Gift& gift : GIFTS) {
        if (sum(prize, gift.key) > 0) words.emplace_back(gift.text);
    }
    // Callers use front() without a check, so the list must hold at least one word.
    if (words.empty()) words.emplace_back("EMPTY");
    return words;
}

std::vector<PrizeIcon> prizeIcons(const std::vector<Resource>& prize) {
    std::vector<PrizeIcon> icons;
    for (const Gift& gift : GIFTS) {
        if (sum(prize, gift.key) > 0) icons.push_back({"symbol", {{"role", "gift"}, {"main", gift.color}}});
    }
    if (sum(prize, ResourcesKeys::CREDITS) > 0) icons.push_back({"symbol", {{"role", "coin"}, {"main", "#f6a010"}}});
    if (sum(prize, ResourcesKeys::BINGO_BALLS) > 0) icons.push_back({"bingo/ball", {{"name", "52"}, {"size", "40"}}});
    return icons;
}

void PrizeIcon::add(SceneObject& parent, Vec2 at, float size) const {
    Skin::addImage(parent, picture, at, {size, size}, values).takesPointer = false;
}

GiftBox& GiftBox::build(SceneObject& parent, Vec2 foot, float scale, int look) {
    // Looks repeat after the last, so 5 gives the second one; the number must not be negative.
    const Look& paper = LOOKS[look % looks];
    const SvgValues values{
        {"light", paper.light}, {"main", paper.main}, {"dark", paper.dark}, {"ribbon", paper.ribbon}};
    SceneObject& object = Skin::addObject(parent, "GiftBox", foot, {});
    object.place.scale = Vec3{1, 1, 1} * scale;
    auto& box = object.add<GiftBox>();
    box._scale = scale;
    SceneObject& body = Skin::addObject(object, "Box", {0, 90}, {180, 196});
    body.add<Panel>().color.a = 0;  // feels the pointer
    box._body = body;
    // Heights are given from the foot of the box, while the body has its middle at 90, hence the
    // subtraction.
    const auto add = [&](const char* picture, float y, Vec2 size, const SvgValues& colors) -> Image& {
        Image& image = Skin::addImage(body, picture, {0, y - 90}, size, colors);
        // Only the panel of the body is to feel the pointer, not the pictures upon it.
        image.takesPointer = false;
        return image;
    };
    box._rim = add("boxes/rim", 92, {200, 216}, {});
    box._rim->color.a = 0;
    box._beam = add("boxes/beam", 216, {320, 232}, {});
    box._beam->color.a = 0;
    box._inside = add("boxes/inside", 115, {168, 30}, {}).object();
    box._inside->setActive(false);
    // Added before the front of the box and after its inside, so that the prize rises from between
    // the two.
    box._prize = Skin::addObject(body, "Prize", {0, 134 - 90}, {});
    add("boxes/body", 53, {168, 114}, values);
    box._lid = add("boxes/lid", lidHeight, {180, 104}, values).object();
    return box;
}

void GiftBox::onUpdate() {
    const bool isChosen = _isOver && canBeClicked();
    // Each frame covers a share of the way that is left, about 0.23 at 60 frames a second. The
    // limit of 1 keeps a long frame from overshooting.
    const float step = std::min(1.0F, world().time().unscaledDelta * 14);
    _rim->color.a += ((isChosen ? 1.0F : 0.0F) - _rim->color.a) * step;
    _body->place.position.y += (90 + (isChosen ? 14.0F : 0.0F) - _body->place.position.y) * step;
}

bool GiftBox::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::Enter || kind == Kind::Exit || kind == Kind::Click;
}

bool GiftBox::canBeClicked() const {
    return !_isOpen && isInteractable(object());
}

void GiftBox::onPointer(const PointerEvent& event) {
    if (event.kind != PointerEvent::Kind::Click) {
        _isOver = event.kind == PointerEvent::Kind::Enter;
    } else if (canBeClicked()) {
        clicked(*this);
    }
}

Routine GiftBox::hop() {
    // The second loop runs backwards and brings the lid down to where it was.
    co_await world().tweens().moveBy(*_lid, {0, 16, 0}, 0.14F).loops(2, Tween::Loop::BackAndForth);
}

void GiftBox::come(float delay) {
    // Set at once, so that the box stays unseen during the delay.
    object().place.scale = {0, 0, 1};
    world().tweens().scale(object(), Vec3{1, 1, 1} * _scale, 0.35F).ease(Ease::OutBack).delay(delay);
}

void GiftBox::leave() {
    world().tweens().scale(object(), {0, 0, 1}, 0.4F).ease(Ease::InBack);
}

Vec2 GiftBox::prizePlace() const {
    return Stage::current().toScreen(*_prize);
}

// The lid flies off, light comes out, and the prize rises into it.
Routine GiftBox::open(std::vector<Resource> prize) {
    // Set before the first wait, so that a second click can't open the box again while it plays.
    // The prize is taken by value because it is read again after a wait, when the caller's own may
    // be gone.
    _isOpen = true;
    object().setSiblingIndex(-1);
    Tweens& tweens = world().tweens();
    tweens.scale(object(), Vec3{1, 1, 1} * (_scale * 1.2F), 0.3F);
    _inside->setActive(true);
    _inside->get<Image>()->light = 3;
    // The space above the foot, in units of the enlarged box. With the foot at 0 and a scale of 1
    // it is 264 / 1.2 = 220, so the lid stops at 220 instead of 310 and moves aside to 8 + 90 *
    // 0.9 = 89, out of the way of the prize.
    const float room = (object().place.position.y * -1 + 360 - 96) / (_scale * 1.2F);  // up to the sign
    const float height = std::min(310.0F, room);
    tweens.move(*_lid, {8 + (310 - height) * 0.9F, height - 90, 0}, 0.4F);
    tweens.turn(*_lid, 13, 0.4F);
    tweens.scale(*_lid, {0.74F, 0.74F, 1}, 0.4F);
    tweens.value<float>(0, 1, 0.3F, [beam = _beam](float alpha) { beam->color.a = alpha; }).with(*_beam);
    addPrize(prize);
    _prize->place.scale = {0.2F, 0.2F, 1};
    tweens.scale(*_prize, {1.3F, 1.3F, 1}, 0.5F).ease(Ease::OutBack);
    tweens.moveBy(*_prize, {0, 52, 0}, 0.5F);
    addParticles(*_prize, sum(prize, ResourcesKeys::CREDITS) > 0 ? "coins" : "stars").play();
    co_await seconds(0.4F);
    // The words come while the prize is still finishing its rise of 0.5 seconds; the second wait
    // outlasts both tweens.
    addAmount(prizeWords(prize));
    co_await seconds(0.4F);
}

// Before the mouth of the box: the first as large as it can be, the others below.
void GiftBox::addAmount(const std::vector<std::string>& words) {
    _amount = Skin::addObject(*_body, "Amount", {0, 124 - 90}, {});
    Skin::addText(*_amount, words.front(), {0, 0}, {230, 64}, Skin::golden(50));
    std::string others;
    // With "250,000", "2 BALLS" and "MINOR GIFT" the lower line reads "+ 2 BALLS + MINOR GIFT ";
    // with one word it stays empty.
    for (std::size_t i = 1; i < words.size(); i++) others += "+ " + words[i] + " ";
    Skin::addText(*_amount, others, {0, -38}, {230, 30}, Skin::golden(22));
    _amount->place.scale = {0.3F, 0.3F, 1};
    world().tweens().scale(*_amount, {1, 1, 1}, 0.3F).ease(Ease::OutBack);
}

void GiftBox::show(const std::vector<Resource>& prize) {
    _isOpen = true;
    if (_amount) _amount->destroy();
    world().tweens().scale(object(), Vec3{1, 1, 1} * _scale, 0.3F);
    // After open() the pictures are there already; only a box that comes here closed needs them.
    if (_prize->children().empty()) addPrize(prize);
    _inside->setActive(true);
    _inside->get<Image>()->light = 1;
    _beam->color.a = 0;
    _prize->place.position = {0, 134 - 90, 0};
    _prize->place.scale = {1, 1, 1};
    // It leans beside the box, half behind it.
    _lid->setSiblingIndex(0);
    // The scale is left out, so the 0.74 that open() gave the lid falls back to the default, while
    // its size is kept.
    _lid->place = {.position = {78, 50 - 90, 0}, .rotation = {0, 0, 104}, .size = _lid->place.size};
    for (Image* image : _body->getAllBelow<Image>()) {
        // Only pictures directly on the body are dimmed. Those of the prize lie one level deeper
        // and stay bright, as does the label, which is added afterwards.
        if (image->object().parent() == _body) image->light = 0.6F;
    }
    SceneObject& label = Skin::addImage(*_body, "world/pill", {0, 46 - 90}, {132, 38}, {{"main", "#2a0440"}}).object();
    Skin::addText(label, prizeWords(prize).front(), {0, 1}, {112, 28}, Skin::golden(20));
}

void GiftBox::addPrize(const std::vector<Resource>& prize) {
    struct Piece {
        float x, y, size;
    };
    static constexpr Piece PLACES[] = {{-25, 0, 64}, {27, 2, 64}, {0, 16, 70}};
    const std::vector<PrizeIcon> icons = prizeIcons(prize);
    // Without this an empty prize would divide by zero below.
    if (icons.empty()) return;
    for (std::size_t i = 0; i < std::size(PLACES); i++) {
        // Filled from the back, so the dearest picture lands in the last place, large and in
        // front. One icon fills all three places, two give first, second, first, and from the
        // fourth on they are left out.
        icons[(std::size(PLACES) - 1 - i) % icons.size()].add(*_prize, {PLACES[i].x, PLACES[i].y}, PLACES[i].size);
    }
}

}  // namespace pyxa
