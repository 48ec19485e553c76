#pragma once
#include <optional>
#include <string_view>

#include "engine/draw/Picture.h"
#include "engine/draw/Svg.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Image;

// A picture of content/pictures, drawn at the size at which it will be seen: "tile", "button/round". Values fill
// its open places; {{>kit}} stands for all that another picture holds. A name without a file is logged once and gives a
// plain panel. A file that has changed is read again, so that an artist sees it at once. Any thread may ask. All cores
// draw what was asked for beside the game: Picture::soon.
PicturePtr drawPicture(std::string_view name, Vec2 size, const SvgValues& values = {});

// The same for a picture that came from elsewhere, as a text; it may include those of content/pictures. One that can't
// be drawn is none.
PictureOrError drawPictureText(std::string_view svg, Vec2 size, const SvgValues& values = {});

// An image of that picture in the size of its object.
Image& addPicture(SceneObject& object, std::string_view name, const SvgValues& values = {});

// Draws what follows with so many pixels for each unit of its size, and what is in sight once more.
void setPictureScale(float scale);

// Keeps drawn pictures in a folder, where the next run finds them.
void keepPicturesIn(const std::string& folder);

bool hasPicture(std::string_view name);

// What a picture covers of the plane that it was drawn on, counted in pixels from the upper left corner; or a
// rectangle without paint by which it marks a place there.
Rect pictureArea(std::string_view name);
std::optional<Rect> pictureMark(std::string_view name, std::string_view id);

}  // namespace engine
