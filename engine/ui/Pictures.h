#pragma once
#include <string_view>

#include "engine/draw/Picture.h"
#include "engine/draw/Svg.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Image;

// A picture of content/pictures, drawn at the size at which it will be seen: "tile", "button/round". Values fill
// its open places. A name without a file is logged once and gives a plain panel. Any thread may ask, so that pictures
// which will appear together can be drawn by all cores: inParallel.
PicturePtr drawPicture(std::string_view name, Vec2 size, const SvgValues& values = {});

// An image of that picture in the size of its object.
Image& addPicture(SceneObject& object, std::string_view name, const SvgValues& values = {});

}  // namespace engine
