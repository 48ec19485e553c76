/*
 * Takes a symbol between its winning, darkened and plain looks by clips, sorting order and the
 * colours of its graphics. The colours are remembered at creation by index, so the list of
 * graphics must keep its order and length from then on.
 */
#include "slots/engine/symbols/CompoundSymbolAnimator.h"

#include "engine/scene/World.h"

namespace pyxa {

void CompoundSymbolAnimator::onCreate() {
    if (graphics.empty()) {
        for (Graphic* graphic : object().getAllBelow<Graphic>(true)) graphics.emplace_back(graphic);
    }
    for (const auto& graphic : graphics) _originalColors.push_back(graphic->color);
}

void CompoundSymbolAnimator::stopTweeners() {
    _fading.complete();
}

void CompoundSymbolAnimator::resetImages() {
    for (std::size_t i = 0; i < graphics.size(); i++) {
        if (graphics[i]) graphics[i]->color = _originalColors[i];
    }
}

Routine CompoundSymbolAnimator::playImpl_co() {
    co_await resetImpl_co();  // the end of an earlier win would cut this one short
    overrideSorting(true);
    co_await playClip(winClip, 4 * fadeDuration);
    overrideSorting(false);
}

Routine CompoundSymbolAnimator::darkenImpl_co() {
    _win.stop();
    // A win that is stopped midway does not reach its own last line, so the order is put back
    // here.
    overrideSorting(false);
    stopTweeners();
    std::vector<Color> colors;
    // A graphic that is gone still takes a place, so that both lists match by index.
    for (const auto& graphic : graphics) colors.push_back(graphic ? graphic->color : Color());
    const auto darken = [this, colors](float progress) {
        for (std::size_t i = 0; i < colors.size(); i++) {
            if (graphics[i]) graphics[i]->color = lerp(colors[i], darkenColor.withAlpha(colors[i].a), progress);
        }
    };
    _fading = world().tweens().animate(fadeDuration, darken).with(*this);
    co_await _fading;
}

Routine CompoundSymbolAnimator::resetImpl_co() {
    stopAll();
    overrideSorting(false);
    // Must come before the colours are put back, as completing a fade jumps to the dark ones.
    stopTweeners();
    resetImages();
    co_return;
}

}  // namespace pyxa
