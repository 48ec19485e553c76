/*
 * Keeps a window filled with part of a strip that runs round without end, and moves it. Scrolling,
 * landing and jumping to a stop all go through place, which pins one symbol to an offset, lines
 * the others up against it, adds and drops symbols at both ends and lets show update the views.
 * Offsets grow upwards or to the right, so a symbol's begin is its larger edge and its end the
 * smaller. Views come from a pool when first needed and stay with their stop while it is hidden. A
 * stop must have been shown before scroll can be called.
 */
#include "slots/engine/reels/ReelView.h"

#include <stdexcept>

#include "engine/scene/World.h"

namespace pyxa {
namespace {

constexpr float fastStep = 0.12F;  // of a symbol in one frame: from here on the eye sees it smeared
constexpr float strongestBlur = 0.3F;
constexpr float blurringTime = 0.5F;  // seconds
constexpr float touching = 6;         // pixels by which the outlines of neighbours may overlap
constexpr float hairline = 0.01F;     // in pixels: what reaches no further into the window counts as outside

// Up and down from its middle, as a share of its height: a sharper window's pictures have more pixels. Shadows and
// light don't count.
float reachOf(const Picture& picture) {
    // One pixel whose top byte is above 160 is enough for a row to count.
    const auto isDrawn = [&](int y) {
        return std::any_of(picture.row(y), picture.row(y) + picture.width,
                           [](std::uint32_t pixel) { return pixel >> 24 > 160; });
    };
    // Both edges are searched together and the first drawn row on either side ends it, so the
    // longer half decides. With 200 rows, 30 blank ones above and 40 below, margin stops at 30 and
    // the result is 0.5 - 0.15 = 0.35.
    int margin = 0;
    while (margin < picture.height / 2 && !isDrawn(margin) && !isDrawn(picture.height - 1 - margin)) margin++;
    return 0.5F - static_cast<float>(margin) / static_cast<float>(picture.height);
}

}  // namespace

ReelSymbolData::ReelSymbolData(ReelView& reel, int stop, SlotSymbol& symbol)
    : Stop(stop), Symbol(&symbol), _reel(reel) {
    const SymbolView& example = reel.symbolsPool->example(symbol);
    const Vec2 size = example.object().place.size;
    _length = reel.spinType == SpinType::Vertical ? size.y : size.x;
    _outline = example.Outline;
    // Holds the full height for now; reach() multiplies it by the drawn share later. Without an
    // outline it stays 0 and the symbol claims no room from its neighbours.
    if (_outline) _reach = example.picture->object().rectSize().y;
    _layerIndex = example.DefaultZOrder;
}

std::optional<float> ReelSymbolData::reach() {
    if (_outline) {
        if (!_outline->isThere()) return std::nullopt;
        // The exchange empties _outline, so the share is multiplied in once and later calls return
        // the stored result: 300 pixels with a share of 0.35 stay at 105.
        _reach *= reachOf(*std::exchange(_outline, nullptr));
    }
    return _reach;
}

bool ReelSymbolData::isInWindow() const {
    const Rect window = _reel.symbolsContainer->rect();
    const bool isVertical = _reel.spinType == SpinType::Vertical;
    const float first = isVertical ? window.y : window.x;
    // The middle has to lie inside, so a symbol of which less than half shows is not counted.
    return _offset > first && _offset < first + (isVertical ? window.height : window.width);
}

SymbolView& ReelSymbolData::view() {
    if (!_view) {
        _view = _reel.symbolsPool->get(*Symbol);
        // It starts switched off, because show() takes an inactive view as one that has just come
        // in, and gives it its place among its siblings then.
        _view->object().setActive(false);
        _view->object().setParent(&_reel.getLayer(_layerIndex));
    }
    return *_view;
}

void ReelView::initialize(std::span<const Symbol> strip) {
    if (reelBackground) _backgroundColor = reelBackground->color;
    // Repeated copies live in _displayed alone, so their views have to go back to the pool here,
    // before the strip's own views do.
    clear();
    for (const auto& symbol : _strip) giveBack(*symbol);
    _strip.clear();
    for (std::size_t i = 0; i < strip.size(); i++) {
        _strip.push_back(std::make_shared<ReelSymbolData>(*this, static_cast<int>(i), *strip[i]));
    }
    // This needs a strip with at least one symbol, as wrap divides by its length. It chooses the
    // current stop but places nothing yet.
    aimAt(0);
}

void ReelView::onLateUpdate() {
    // The flag is raised before the loop because roomFor lowers it again when a reach is still
    // unknown. So the work is repeated in each late update until the pictures are there, and then
    // ceases.
    if (std::exchange(_isSettled, true)) return;
    for (std::size_t i = 0; i < _displayed.size(); i++) {
        if (_displayed[i]->_view) _displayed[i]->_view->drawBack(roomFor(i));
    }
}

std::size_t ReelView::wrap(int stop) const {
    const int length = static_cast<int>(_strip.size());
    // The remainder of a negative number is negative in C++, hence the second round: with 10
    // stops, -1 gives -1, then 9, and 12 gives 2.
    return static_cast<std::size_t>((stop % length + length) % length);
}

std::vector<ReelSymbol> ReelView::getSymbolsByOffsets(std::span<const int> offsets) const {
    return getTargetSymbolsByOffsets(_current->Stop, offsets);
}

std::vector<ReelSymbol> ReelView::getTargetSymbolsByOffsets(int targetStop, std::span<const int> offsets) const {
    std::vector<ReelSymbol> symbols;
    // These are the strip's own entries, even where the window shows a repeated copy of the same
    // stop.
    for (int offset : offsets) symbols.push_back(_strip[wrap(targetStop + offset)]);
    return symbols;
}

void ReelView::showSymbolsByStopIndex(int stop, float offset) {
    clear();
    // After clear(), place() finds no earlier offset to measure a speed from and leaves _isFast
    // alone. So a reel that jumps to its landing stays smeared, and one put to rest at 0 is sharp.
    _isFast = _isFast && offset != 0;
    aimAt(stop);
    place(_current, offset);
}

void ReelView::scroll(float distance) {
    // The middle symbol is the anchor, since place() never drops its anchor and one near an edge
    // would be the first to leave.
    const ReelSymbol middle = _displayed[_displayed.size() / 2];
    place(middle, middle->_offset + distance);
}

float ReelView::offsetOfCurrentSymbol() const {
    const ReelSymbolData& middle = *_displayed[_displayed.size() / 2];
    float offset = middle._offset, length = 0;
    // Walks down the strip from the middle symbol, and each step lowers the offset by half of both
    // lengths. The stop is wrapped because a symbol still in sight may come from a longer strip
    // than the present one.
    for (std::size_t stop = wrap(middle.Stop); stop != static_cast<std::size_t>(_current->Stop);) {
        const std::size_t next = (stop + 1) % _strip.size();
        offset -= (_strip[stop]->_length + _strip[next]->_length) / 2;
        stop = next;
    }
    for (const auto& symbol : _strip) length += symbol->_length;
    // The walk went downwards; adding the whole length gives the same stop seen upwards. With ten
    // symbols of 100, from stop 2 at offset 0 to stop 9, it is -700 or 300, and 300 is chosen.
    return std::abs(offset) <= std::abs(offset + length) ? offset : offset + length;
}

// Puts one symbol at an offset and its neighbours beside it, as many as it takes to fill the window.
void ReelView::place(ReelSymbol anchor, float offset) {
    auto at = std::ranges::find(_displayed, anchor);
    if (at == _displayed.end()) {
        clear();
        _displayed.push_back(anchor);
        at = _displayed.begin();
    } else {
        // A symbol of 200 pixels counts as fast when it moves by more than 24 at once. The old
        // offset is needed for this, so it is overwritten only afterwards.
        _isFast = std::abs(offset - anchor->_offset) > fastStep * anchor->_length;
    }
    anchor->_offset = offset;
    for (auto next = at + 1; next != _displayed.end(); ++next) {
        (*next)->_offset = (*(next - 1))->end() - (*next)->_length / 2;
    }
    for (auto next = at; next != _displayed.begin();) {
        // Read before stepping back, as the symbol above has to end where this one begins.
        const float begin = (*next)->begin();
        --next;
        (*next)->_offset = begin + (*next)->_length / 2;
    }

    const Rect window = symbolsContainer->rect();
    const bool isVertical = spinType == SpinType::Vertical;
    // From here on last is the lower edge and first the upper one, both drawn in by a hairline.
    // Three symbols of 200 in a window of 600 then fill it exactly, and rounding doesn't bring in
    // a fourth.
    float last = (isVertical ? window.y : window.x) + hairline;
    float first = last + (isVertical ? window.height : window.width) - 2 * hairline;
    if (drum) {
        last = drum->lengthTo(last);
        first = drum->lengthTo(first);
    }
    while (_displayed.front()->begin() < first) {
        // The copy or strip entry comes with no valid offset, so it is set from the edge of the
        // present front before the symbol goes in.
        ReelSymbol next = neighbour(*_displayed.front(), -1);
        next->_offset = _displayed.front()->begin() + next->_length / 2;
        _displayed.insert(_displayed.begin(), std::move(next));
    }
    while (_displayed.back()->end() > last) {
        ReelSymbol next = neighbour(*_displayed.back(), 1);
        next->_offset = _displayed.back()->end() - next->_length / 2;
        _displayed.push_back(std::move(next));
    }
    // The anchor stays even if it has moved out of the window, so _displayed is never empty after
    // this.
    while (_displayed.front() != anchor && _displayed.front()->end() >= first) {
        leave(*_displayed.front());
        _displayed.erase(_displayed.begin());
    }
    while (_displayed.back() != anchor && _displayed.back()->begin() <= last) {
        leave(*_displayed.back());
        _displayed.pop_back();
    }
    show(first, last);
}

void ReelView::show(float first, float last) {
    bool isTopmost = true;
    for (std::size_t i = 0; i < _displayed.size(); i++) {
        const ReelSymbol& symbol = _displayed[i];
        // An anchor that was moved out of the window is still in the list, and its view is hidden
        // here.
        if (symbol->begin() <= last || symbol->end() >= first) {
            if (symbol->_view) symbol->_view->object().setActive(false);
            continue;
        }
        SymbolView& view = symbol->view();
        if (!view.object().active()) {
            view.object().setActive(true);
            view.object().setSiblingIndex(isTopmost ? 0 : -1);  // what stands lower is drawn above
        }
        view.setFast(_isFast, _blur);
        view.drawBack(roomFor(i));
        updateSymbolLocalPosition(view, symbol->_offset);
        isTopmost = false;
    }
}

// Pictures are larger than their places where blanks lie between them. Two that would overlap both draw back.
float ReelView::roomFor(std::size_t displayed) {
    ReelSymbolData& symbol = *_displayed[displayed];
    // At the ends of the list the neighbour is taken from the strip, so a symbol keeps its size
    // when the next one comes in beside it.
    ReelSymbolData& above = displayed > 0 ? *_displayed[displayed - 1] : *_strip[wrap(symbol.Stop - 1)];
    ReelSymbolData& below =
        displayed + 1 < _displayed.size() ? *_displayed[displayed + 1] : *_strip[wrap(symbol.Stop + 1)];
    float room = 1;
    for (ReelSymbolData* next : {&above, &below}) {
        const std::optional<float> own = symbol.reach(), others = next->reach();
        // An unknown reach counts as 0 for now, and the lowered flag makes onLateUpdate measure
        // again.
        _isSettled = _isSettled && own && others;
        const float distance = (symbol._length + next->_length) / 2 + touching;
        const float needed = own.value_or(0) + others.value_or(0);
        // Two symbols 200 long may fill 206 pixels between their middles. If both reach 120, they
        // need 240 and get 206 / 240, about 0.86; each then reaches 103. The tighter of the two
        // neighbours decides.
        if (needed > distance) room = std::min(room, distance / needed);
    }
    return room;
}

void ReelView::updateSymbolLocalPosition(SymbolView& symbolView, float offset) {
    Vec3& position = symbolView.object().place.position;
    (spinType == SpinType::Vertical ? position.y : position.x) = drum ? drum->seenAt(offset) : offset;
    symbolView.bend(drum ? std::optional(Bend{*drum, offset}) : std::nullopt);
}

ReelSymbol ReelView::neighbour(const ReelSymbolData& symbol, int step) {
    const ReelSymbol& next = _strip[wrap(symbol.Stop + step)];
    // An entry can stand at one offset only, so a strip shorter than the window needs a second
    // object for the same stop.
    if (std::ranges::find(_displayed, next) == _displayed.end()) return next;
    auto again = std::make_shared<ReelSymbolData>(*this, next->Stop, *next->Symbol);
    again->_removeAfterTruncate = true;
    return again;
}

void ReelView::clear() {
    for (const ReelSymbol& symbol : _displayed) leave(*symbol);
    _displayed.clear();
}

void ReelView::leave(ReelSymbolData& symbol) {
    // Nothing will show this object again, so its view returns to the pool. A symbol of the strip
    // merely hides its view and has it ready for the next round.
    if (symbol._removeAfterTruncate) return giveBack(symbol);
    if (symbol._view) symbol._view->object().setActive(false);
}

void ReelView::giveBack(ReelSymbolData& symbol) {
    if (symbol._view) symbolsPool->add(*symbol.Symbol, *symbol._view);
    // Forgetting the view makes a second call harmless, and view() fetches a new one if the symbol
    // is shown again.
    symbol._view = nullptr;
}

void ReelView::modifyStrip(std::span<const Symbol> strip, bool updateDisplayedSymbols) {
    const auto retire = [&](const ReelSymbol& symbol) {
        const bool isInSight = std::ranges::find(_displayed, symbol) != _displayed.end();
        // A marked symbol keeps its view until leave() gives it back.
        isInSight && !updateDisplayedSymbols ? void(symbol->_removeAfterTruncate = true) : giveBack(*symbol);
    };
    bool isChanged = strip.size() < _strip.size();
    for (std::size_t i = strip.size(); i < _strip.size(); i++) retire(_strip[i]);
    if (isChanged) _strip.resize(strip.size());
    for (std::size_t i = 0; i < strip.size(); i++) {
        // Entries are compared by the symbol they point to; an equal one keeps its object together
        // with its view.
        if (i < _strip.size() && _strip[i]->Symbol == strip[i]) continue;
        isChanged = true;
        auto symbol = std::make_shared<ReelSymbolData>(*this, static_cast<int>(i), *strip[i]);
        if (i == _strip.size()) {
            _strip.push_back(std::move(symbol));
        } else {
            retire(_strip[i]);
            _strip[i] = std::move(symbol);
        }
    }
    // The current symbol may just have been replaced, so it is looked up again by its stop number.
    if (isChanged && updateDisplayedSymbols) showSymbolsByStopIndex(_current->Stop);
}

SceneObject& ReelView::getLayer(int layerIndex) {
    SceneObject*& layer = _layers[layerIndex];
    if (!layer) {
        layer = &symbolsContainer->addChild("Layer_" + std::to_string(layerIndex));
        layer->place.anchorMin = layer->place.anchorMax = symbolsContainer->place.pivot;
        // The map is sorted and already holds the new index, so its position there is the drawing
        // order: between layers 0 and 5, a new layer 2 gets 1.
        layer->setSiblingIndex(static_cast<int>(std::distance(_layers.begin(), _layers.find(layerIndex))));
    }
    return *layer;
}

void ReelView::startBlurring(float duration) {
    _blurring.kill();
    const auto blur = [this, duration](float progress) {
        const float time = progress * duration;
        // Rises for half a second and falls for the last half. Over 2 seconds it is 0.15 at 0.25,
        // 0.3 from 0.5 to 1.5, and 0.15 again at 1.75. Below one second it never gets to the full
        // strength.
        _blur = strongestBlur * std::clamp(std::min(time, duration - time) / blurringTime, 0.0F, 1.0F);
    };
    // Linear, as the ramps are reckoned in real seconds from the progress.
    _blurring = world().tweens().animate(duration, blur).ease(Ease::Linear).with(*this);
}

void ReelView::endBlurring() {
    _blurring.kill();
    // Killing the tween would leave the last strength in place.
    _blur = 0;
}

void ReelView::darkenBackground() {
    if (reelBackground) reelBackground->color = dimmedColor;
}

void ReelView::resetBackgroundColor() {
    if (reelBackground) reelBackground->color = _backgroundColor;
}

void ReelView::setBackground(PicturePtr picture) {
    constexpr float fadeDuration = 0.3F;
    // Remembered at the first change, before anything replaces it, so that an empty picture can
    // bring it back.
    if (!_ownBackground) _ownBackground = reelBackground->picture;
    if (!picture) picture = _ownBackground;
    if (picture == reelBackground->picture) return;
    SceneObject& before = reelBackground->object().addChild("Before");
    before.place.size = reelBackground->object().rectSize();
    // Takes the old picture before the next line replaces it; the new one is there at full
    // strength from the start and appears as this copy fades.
    auto& fading = before.add<Image>(reelBackground->picture);
    reelBackground->setPicture(std::move(picture));
    world()
        .tweens()
        .value<float>(1, 0, fadeDuration, [&fading](float alpha) { fading.color.a = alpha; })
        .with(fading)
        .onComplete([&before] { before.destroy(); });
}

}  // namespace pyxa
