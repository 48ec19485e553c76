#pragma once
#include "engine/scene/RefField.h"
#include "engine/ui/Image.h"

namespace Kelvra::Pyxa::Slots {

using namespace engine;

// A wheel of fortune that lies on its side: its prizes roll from above through a window in the machine.
class PrizeDrum : public Component {
public:
    std::vector<Ref<Panel>> Faces;

    Routine Spin(int toFace);
    void Show(float face);  // in the middle; between two faces, too

private:
    float _shown = 0;
};

PrizeDrum& addPrizeDrum(SceneObject& machine, const Rect& window, const std::vector<std::string>& prizes);

}  // namespace Kelvra::Pyxa::Slots
