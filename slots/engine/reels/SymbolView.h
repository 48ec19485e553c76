#pragma once
#include <optional>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "slots/engine/symbols/SymbolAnimatorAbstract.h"

namespace pyxa {

// A round reel, seen from the front: what lies on it draws together towards its upper and lower end, and darkens.
struct Drum {
    float Radius;
    float Height;      // of its window
    PicturePtr Shade;  // that lies on its paper there, at any resolution

    float seenAt(float length) const;    // from the middle, of a point that lies so far from it along the strip
    float lengthTo(float seen) const;    // the other way round
    float heightAt(float length) const;  // that is seen of what is 1 high there
    float lightAt(float length) const;   // that falls there, up to 1
};

// Where on a drum a symbol lies.
struct Bend {
    Drum On;
    float Length;  // from the drum's middle to the symbol's
};

// A symbol's picture, which smears while its reel runs fast.
class ReelImage : public Image {
public:
    std::optional<Bend> bend;
    PicturePtr smeared;  // taller than the picture by what it is smeared
    bool isFast = false;
    float blur = 0;  // by how much of its height it is smeared besides

    void draw(DrawList& list, const Look& look) const override;
    float light() const;  // that falls on the symbol's middle, up to 1

private:
    bool isLifted() const;
    void show(DrawList& list, const PicturePtr& shown, const Rect& area, const Affine& place, Color tint,
              Blend blended = Blend::Over) const;
};

// One symbol on a reel. Its object's size is the room that it takes up there.
class SymbolView : public Component {
public:
    Ref<SymbolAnimatorAbstract> Animator;
    Ref<ReelImage> picture;
    Ref<Label> label;                      // a prize, a factor or a count that the machine writes on it
    std::vector<Ref<Label>> labelEffects;  // say the same
    int DefaultZOrder = 0;                 // the drawing layer it belongs to
    PicturePtr Outline;                    // by which its neighbours keep away from it; none: they may touch

    void setLabelText(std::string_view text);
    void bend(std::optional<Bend> bend);
    void onLateUpdate() override;
    void setFast(bool isFast, float blur);  // the eye can't follow it
    void drawBack(float scale);             // its picture, from the symbols beside it

private:
    void bendLabel();
};

}  // namespace pyxa
