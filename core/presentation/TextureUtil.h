#pragma once
#include "core/operations/Namespaces.h"
#include "engine/base/Geometry.h"
#include "engine/draw/Picture.h"

// Plain backgrounds that are worked out, not drawn.
namespace Kelvra::Zimbre::TextureUtil {

PicturePtr generateFlatTexture(Color color);  // one pixel

// Shades from the first colour at the top towards the second and, below the center (0 to 1), back again; extend
// shifts everything towards the second.
PicturePtr generateLinearGradient(int width, int height, Color color1, Color color2, float center, float extend);

// The second colour in the middle, the first around it: the sooner, the lower the threshold.
PicturePtr generateRadialGradient(int width, int height, Color color1, Color color2, float threshold);

}  // namespace Kelvra::Zimbre::TextureUtil
