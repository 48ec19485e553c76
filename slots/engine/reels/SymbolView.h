#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "slots/engine/symbols/SymbolAnimatorAbstract.h"

namespace Kelvra::Pyxa::Slots {

// A symbol's picture, which smears while its reel runs fast.
class ReelImage : public Image {
public:
    PicturePtr smeared;  // taller than the picture by what it is smeared
    bool isFast = false;
    float blur = 0;  // by how much of its height it is smeared besides

    void draw(DrawList& list, const Look& look) const override;
};

// One symbol on a reel. Its object's size is the room that it takes up there.
class SymbolView : public Component {
public:
    Ref<SymbolAnimatorAbstract> Animator;
    Ref<ReelImage> picture;
    Ref<Label> label;                      // a prize, a factor or a count that the machine writes on it
    std::vector<Ref<Label>> labelEffects;  // say the same
    int DefaultZOrder = 0;                 // the drawing layer it belongs to

    void setLabelText(std::string_view text);
    void setFast(bool isFast, float blur);  // the eye can't follow it

    void members(Members& m) override { m("DefaultZOrder", DefaultZOrder); }
};

}  // namespace Kelvra::Pyxa::Slots
