/*
 * Lays a frame and a flash over each cell and swaps the picture behind its symbols while a board
 * is open. open() remembers the usual backgrounds and close() puts them back. In between, hold()
 * and release() keep count of the held cells, and as soon as a single one is open, its frame
 * pulses. All the lists share the index of the cell's reel controller.
 */
#include "slots/engine/dress/CellFrames.h"

#include <algorithm>

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

// Frames are built once and stay switched off until set() needs them. The flash is half as large
// again as its cell and starts at alpha 0, so it adds no light before flash() runs.
CellFrames::CellFrames(SceneObject& machine, const SlotReelsGroupController& cells, const MachineLook& look)
    : _cells(cells), _color(look.Main), _paper(look.Paper.empty() ? look.Main : look.Paper) {
    for (const auto& cell : cells.ReelControllers) {
        const Rect window = rectIn(machine, *cell->View->symbolsContainer);
        const Vec2 size{window.width, window.height};
        SceneObject& frame = Skin::addObject(machine, "CellFrame", window.center(), size);
        frame.add<Canvas>(40);
        frame.setActive(false);
        _frames.emplace_back(frame.add<Image>());
        _frames.back()->takesPointer = false;
        Image& flash = Skin::addImage(frame, "light", {}, size * 1.5F);
        flash.blend = Blend::Add;
        flash.color.a = 0;
        flash.takesPointer = false;
        _flashes.emplace_back(flash);
    }
}

PicturePtr CellFrames::draw(std::string_view look, std::size_t cell) const {
    return drawPicture("cell", _frames[cell]->object().rectSize(),
                       {{"look", std::string(look)}, {"main", _color}, {"paper", _paper}});
}

// The pulse of hopeForLast() writes the same light, so it has to be killed before the light is set
// to 1, or it would go on dimming the new frame.
void CellFrames::set(std::size_t cell, std::string_view ground, std::string_view frame) {
    _cells.ReelControllers[cell]->View->setBackground(draw(ground, cell));
    World::current().tweens().killAll(*_frames[cell]);
    _frames[cell]->light = 1;
    _frames[cell]->setPicture(draw(frame, cell));
    _frames[cell]->object().setActive(true);
}

// May be called again on an open board: backgrounds are saved only while none are remembered,
// otherwise the board's own pictures would be taken for the usual ones. After open(false), a later
// open() still shades the cells that aren't held by then.
void CellFrames::open(bool isShaded) {
    if (_usual.empty()) {
        for (const auto& cell : _cells.ReelControllers) _usual.push_back(cell->View->reelBackground->picture);
        _held.assign(_frames.size(), false);
    }
    if (!isShaded || std::exchange(_isShaded, true)) return;
    for (std::size_t cell = 0; cell < _frames.size(); cell++) {
        if (!_held[cell]) release(cell);
    }
}

// Needs open() first, which gives _held its size; the same goes for release().
void CellFrames::hold(std::size_t cell) {
    set(cell, "held", "gold");
    _held[cell] = true;
    hopeForLast();
}

// Leaves _held alone, so the cell still counts as open, and rest() turns it back to iron.
void CellFrames::light(std::size_t cell) {
    set(cell, "held", "gold");
    flash(cell);
}

void CellFrames::release(std::size_t cell) {
    _held[cell] = false;
    set(cell, "open", "iron");
    hopeForLast();
}

// With 9 cells and 8 of them held, the ninth gets the "last" frame, whose light swings between
// 0.55 and 1. Another call starts the pulse afresh rather than adding a second one, since set()
// ends the old one.
void CellFrames::hopeForLast() {
    if (!_isShaded || std::ranges::count(_held, false) != 1) return;
    const auto last = static_cast<std::size_t>(std::ranges::find(_held, false) - _held.begin());
    set(last, "open", "last");
    World::current()
        .tweens()
        .value<float>(0.55F, 1, 0.45F, [&frame = *_frames[last]](float light) { frame.light = light; })
        .with(*_frames[last])
        .loops(-1, Tween::Loop::BackAndForth);
}

void CellFrames::rest() {
    for (std::size_t cell = 0; cell < _held.size(); cell++) {
        if (!_held[cell]) set(cell, "open", "iron");
    }
}

void CellFrames::flash(std::size_t cell) {
    const auto fade = [&flash = *_flashes[cell]](float light) { flash.color.a = light; };
    World::current().tweens().value<float>(1, 0, 0.7F, fade).with(*_flashes[cell]);
}

// Without an open board _usual is empty and nothing happens. Clearing it lets the next open() save
// the backgrounds anew.
void CellFrames::close() {
    for (std::size_t cell = 0; cell < _usual.size(); cell++) {
        _cells.ReelControllers[cell]->View->setBackground(_usual[cell]);
        _frames[cell]->object().setActive(false);
    }
    _usual.clear();
    _isShaded = false;
}

}  // namespace pyxa
