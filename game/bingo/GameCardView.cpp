/*
 * Builds a bingo card from pictures and texts and shines a light on the patterns that lack the
 * fewest cells. Cells count from 0 to 24, and a set of them is a mask with one bit for each.
 * show() comes first, since it makes the objects that the other calls use. cover() adds balls and
 * has findHints() choose anew, and onUpdate() shines that choice through light(). flash() takes
 * the light over for a while and leaves its own patterns behind as the hints.
 */
#include "game/bingo/GameCardView.h"

#include <bit>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "game/ui/Shapes.h"

namespace pyxa {
namespace {

constexpr int side = 5, cellCount = side * side;
constexpr float hintTime = 4, flashTime = 1.6F;  // seconds in which a pattern comes and goes

// The rows, columns and diagonals of a card, from their first cell to their last.
std::vector<std::pair<std::int32_t, std::int32_t>> linesOf(std::int32_t cells) {
    std::vector<std::pair<std::int32_t, std::int32_t>> lines;
    const auto add = [&](std::int32_t first, std::int32_t by) {
        std::int32_t line = 0;
        // A line is a mask as well: from 0 in steps of 1 it has bits 0 to 4, which is 31. It
        // counts only if cells holds all five, and then its two ends are kept, here 0 and 4.
        for (int i = 0; i < side; i++) line |= 1 << (first + i * by);
        if ((line & ~cells) == 0) lines.emplace_back(first, first + (side - 1) * by);
    };
    for (int i = 0; i < side; i++) {
        // placeOf() sets cells 0 to 4 below one another, so steps of 1 run down a column and steps
        // of 5 along a row.
        add(i * side, 1);
        add(i, side);
    }
    add(0, side + 1);
    // Cells 4, 8, 12, 16 and 20, from the bottom left to the top right.
    add(side - 1, side - 1);
    return lines;
}

// Lamps that run around the card, on its frame.
void addLamps(SceneObject& card) {
    constexpr float width = 517, height = 535, gap = 18.1F;
    auto& lamps = Skin::addObject(card, "Lamps", {0, 11}, {}).add<Lamps>(15.0F);
    // 28 steps across and 29 down. The loops stay two steps away from each corner, which leaves 25
    // lamps on top and at the bottom and 26 on either side. They go clockwise from the top left,
    // so neighbours in the list are neighbours on the frame.
    const int across = static_cast<int>(width / gap), down = static_cast<int>(height / gap);
    const auto put = [&](float x, float y) { lamps.places.push_back({x * width / 2, y * height / 2}); };
    for (int i = 2; i < across - 1; i++) put(2 * static_cast<float>(i) / static_cast<float>(across) - 1, 1);
    for (int i = 2; i < down - 1; i++) put(1, 1 - 2 * static_cast<float>(i) / static_cast<float>(down));
    for (int i = 2; i < across - 1; i++) put(1 - 2 * static_cast<float>(i) / static_cast<float>(across), -1);
    for (int i = 2; i < down - 1; i++) put(-1, 2 * static_cast<float>(i) / static_cast<float>(down) - 1);
}

}  // namespace

void PatternLight::draw(DrawList& list, const Look& look) const {
    for (const auto& [first, last] : linesOf(cells)) {
        const Vec2 line[] = {GameCardView::placeOf(first), GameCardView::placeOf(last)};
        // From wide and faint to narrow and bright, so the strokes add up to a glow with a white
        // core. All four fade with the tint.
        for (const auto& [width, alpha, rgb] : {std::tuple(46.0F, 0.16F, 0xfff6a0U),
                                                {34.0F, 0.28F, 0xfff6a0U},
                                                {22.0F, 0.5F, 0xfffbd0U},
                                                {10.0F, 0.95F, 0xffffffU}}) {
            list.polyline(line, width, look.place, Color::hex(rgb, alpha * look.tint.a));
        }
    }
}

GameCardView& GameCardView::build(SceneObject& parent, Vec2 at) {
    SceneObject& card = Skin::addObject(parent, "Card", at, {532, 550});
    card.add<CanvasGroup>().blocksInput = false;
    return card.add<GameCardView>();
}

// Goes down column by column from the top left: cell 0 lies at (-194, 194), cell 1 at (-194, 97)
// and cell 12 at (0, 0).
Vec2 GameCardView::placeOf(std::int32_t cell) {
    return {step * static_cast<float>(cell / side - 2), step * static_cast<float>(2 - cell % side)};
}

void GameCardView::show(const BingoGameResponseData& card) {
    _card = card;
    _covered = card.coveredCells();
    // Emptied for the next card, because light() finds these pictures by their index, which has to
    // be the cell.
    _lit.clear();
    for (const auto& child : object().children()) child->destroy();
    const CardLook& look = CardLook::of(card.Level);
    const SvgValues colors{{"top", look.top},   {"bottom", look.bottom}, {"light", look.light},
                           {"main", look.main}, {"low", look.low},       {"ink", look.ink}};
    Skin::addImage(object(), "bingo/card", {0, 18}, {560, 600}, colors).takesPointer = false;
    addLamps(object());
    _cells = Skin::addObject(object(), "Cells", {}, {});
    for (int cell = 0; cell < cellCount; cell++) {
        _lit.emplace_back(Skin::addImage(*_cells, "bingo/lit", placeOf(cell), {102, 102}));
        _lit.back()->color.a = 0;
    }
    _light = Skin::addObject(object(), "Light", {}, {}).add<PatternLight>();
    TextStyle style = Skin::plain(43);
    style.color = look.inkColor();
    style.shadow = {0, -1.5F};
    style.shadowColor = {1, 1, 1, 0.8F};
    for (std::size_t i = 0; i < card.CardNumbers.size(); i++) {
        const Vec2 place = placeOf(BingoGameResponseData::cellOf(i));
        Skin::addText(object(), std::to_string(card.CardNumbers[i]), place, {90, 60}, style);
    }
    _marks = Skin::addObject(object(), "Marks", {}, {});
    for (int cell = 0; cell < cellCount; cell++) {
        if ((_covered >> cell & 1) != 0) addMark(cell);
    }
    findHints();
    // Sets the light at once instead of in the next frame, so that hint() already names a pattern
    // of this card.
    onUpdate();
}

void GameCardView::addMark(std::int32_t cell) {
    const bool isFree = cell == BingoGameResponseData::FREE_CELL;
    SceneObject& mark = Skin::addImage(*_marks, "bingo/socket", placeOf(cell), {84, 84},
                                       isFree ? SvgValues{{"star", "inline"}} : SvgValues())
                            .object();
    // The free cell has no number, so the cells after it move up by one: if 12 is free, cell 11
    // takes number 11 and cell 13 takes number 12.
    const auto index = static_cast<std::size_t>(cell - (cell > BingoGameResponseData::FREE_CELL ? 1 : 0));
    if (!isFree) addBall(mark, _card.CardNumbers[index], {}, 70);
}

void GameCardView::cover(std::int32_t cells) {
    // Cells that have their ball already drop out, so the same mask given twice adds no second
    // mark and doesn't restart the hints.
    const std::int32_t added = cells & ~_covered;
    if (added == 0) return;
    _covered |= cells;
    for (int cell = 0; cell < cellCount; cell++) {
        if ((added >> cell & 1) == 0) continue;
        addMark(cell);
        // The new mark is the last child only until the burst joins the same parent.
        _marks->children().back()->add<ClipPlayer>().play("pop", false);
        addParticles(Skin::addObject(*_marks, "Burst", placeOf(cell), {}), "glow burst").play();
    }
    findHints();
}

std::int32_t GameCardView::cellOf(std::int32_t number) const {
    const auto found = std::ranges::find(_card.CardNumbers, number);
    if (found == _card.CardNumbers.end()) return -1;
    return BingoGameResponseData::cellOf(static_cast<std::size_t>(found - _card.CardNumbers.begin()));
}

void GameCardView::findHints() {
    const auto missing = [this](std::int32_t cells) {
        return std::popcount(static_cast<std::uint32_t>(cells & ~_covered));
    };
    // If only cell 12 is covered, an outer column lacks 5 cells and a diagonal 4, so the diagonal
    // is nearer. All patterns that lack as few as the nearest become hints.
    const auto nearest = std::ranges::min_element(_card.WinTemplates, {}, missing);
    _hints.clear();
    _hintedAt = world().time().now;
    if (nearest == _card.WinTemplates.end()) return;
    const int fewest = missing(*nearest);
    std::ranges::copy_if(_card.WinTemplates, std::back_inserter(_hints),
                         [&](std::int32_t cells) { return missing(cells) == fewest; });
}

// They take turns; one alone never goes out.
void GameCardView::onUpdate() {
    if (_isFlashing || _hints.empty()) return;
    const auto turns = static_cast<float>(world().time().now - _hintedAt) / hintTime;
    // Rises in the first quarter of a turn, is cut off at 1 for the next two and falls in the
    // last. Patterns thus change while the light is out: with three hints, second 9 is turn 2.25,
    // which shows the third one at full light.
    const float wave = std::min(1.0F, 1 - std::cos(turns * 2 * std::numbers::pi_v<float>));
    const auto turn = static_cast<std::size_t>(turns) % _hints.size();
    // A single pattern rises likewise, but from half a turn on it sways between 0.7 and 1. Both
    // formulas give 1 there, so nothing jumps.
    light(_hints[turn], _hints.size() > 1 ? wave : turns < 0.5F ? wave : 0.7F + 0.3F * wave);
}

void GameCardView::light(std::int32_t cells, float alpha) {
    _light->cells = cells;
    _light->color.a = alpha;
    for (int cell = 0; cell < cellCount && !_lit.empty(); cell++) {
        _lit[static_cast<std::size_t>(cell)]->color.a = (cells >> cell & 1) != 0 ? alpha : 0;
    }
}

// What the player has won shines once more, one pattern after the other.
Routine GameCardView::flash(std::vector<std::int32_t> patterns) {
    // Keeps onUpdate() off the light, even if cover() finds new hints meanwhile.
    _isFlashing = true;
    for (const std::int32_t cells : patterns) {
        // Bursts are children of the marks' object too, hence the check for a picture.
        for (const auto& mark : _marks->children()) {
            if (mark->get<Image>()) mark->getOrAdd<ClipPlayer>().play("cheer", false);
        }
        for (float t = 0; t < 1; co_await nextFrame()) {
            t = std::min(1.0F, t + world().time().delta / flashTime);
            // Three pulses for each pattern, brightest at t = 1/6, 1/2 and 5/6.
            light(cells, std::abs(std::sin(t * 3 * std::numbers::pi_v<float>)));
        }
        light(cells, 1);
    }
    _isFlashing = false;
    _hints = std::move(patterns);
}

}  // namespace pyxa
