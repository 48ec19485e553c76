#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/draw/Svg.h"

namespace engine {
class Image;
class SceneObject;
}  // namespace engine

namespace pyxa {

using namespace engine;

// The face of one machine: the pieces in content/pictures/<Title>/, each of which lies on the screen where its viewBox
// says. Its frame tells where the reels are. content/pictures/README.md has the pieces and how to draw them.
//
//   if (const auto art = MachineArt::of("Machine136")) art.add(machine, "frame");
class MachineArt {
public:
    // Without art of its own a machine looks as its colours say: CabinetLook.
    static MachineArt of(std::string_view title);
    explicit operator bool() const { return Window.width > 0; }

    // Around the middle of the screen.
    Rect Window;  // all reels
    Rect Cell;    // the room that one symbol of the first reel takes up
    Rect Symbol;  // its picture there, which may be larger

    bool has(std::string_view piece) const;
    std::string name(std::string_view piece) const { return _title + "/" + std::string(piece); }  // for drawPicture
    Rect area(std::string_view piece) const;                                                      // on the screen
    std::optional<Rect> mark(std::string_view id) const;                               // a place on the frame
    PicturePtr cut(std::string_view piece, const Rect&, const SvgValues& = {}) const;  // what a piece shows there

    // Puts a piece where it belongs; a machine that doesn't have it gets nothing.
    Image* add(SceneObject& parent, std::string_view piece, const SvgValues& values = {}) const;

    // What lies behind the symbols of a reel, also in a light that the piece has besides its usual one: "url(#dusk)".
    PicturePtr ground(const Rect& reel, const std::string& light = {}) const;
    // Begins with all pieces but the card, so that they are there when the machine is; its place in each light that it
    // is seen in.
    void draw(const std::vector<std::string>& lights) const;

private:
    std::string _title;
};

}  // namespace pyxa
