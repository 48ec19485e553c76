#pragma once
#include "engine/draw/Picture.h"

// The pictures from which players choose one for themselves. The server keeps a player's choice as a number.
namespace pyxa::DefaultAvatarsSet {

constexpr std::int32_t COUNT = 12;

engine::PicturePtr draw(std::int32_t iconIndex, float size);  // none for a number that names none of them

}  // namespace pyxa::DefaultAvatarsSet
