#pragma once
#include <functional>

#include "engine/scene/RefField.h"
#include "engine/ui/Image.h"

namespace pyxa {

using namespace engine;

// A wheel of fortune that lies on its side: its prizes roll from above through a window in the machine.
class PrizeDrum : public Component {
public:
    std::vector<Ref<SceneObject>> Faces;

    Routine spin(int toFace, float duration = 3.5F);
    void show(float face);  // in the middle; between two faces, too
    Routine win(int face);  // whose number beats

private:
    float _shown = 0;
};

PrizeDrum& addPrizeDrum(SceneObject& machine, const Rect& window, const std::vector<std::string>& prizes);
// With so many faces of that height, each of which is painted by its number. The window may show but a part of it.
PrizeDrum& addPrizeDrum(SceneObject& machine, const Rect& window, std::size_t faces, float height,
                        const std::function<void(SceneObject&, std::size_t)>& paint);

}  // namespace pyxa
