#pragma once
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// How a prize looks once it is uncovered.
struct PickPrize {
    PicturePtr Picture;
    std::string Text;
};

// A closed thing on a machine's board, such as a chest. The player opens it and sees what it hides.
class PickItem : public Component {
public:
    Ref<Button> Cover;
    Ref<SceneObject> Opened;  // how it looks then, if it stays; the prize rises from it
    Ref<Image> Prize;
    Ref<Label> PrizeText, MissedText;
    Ref<Image> Rays, Plate;  // behind what was picked; under its value
    Event<PickItem&> Picked;

    int Index = -1;           // of the prize that it shows; -1 while it is closed
    bool IsSelected = false;  // it has opened and can be looked at

    void initialize();  // closed, and ready to be picked
    void disable() { Cover->interactable = false; }
    void showIcon(int index, const PickPrize& prize, bool isWon = true);
    void showMissed(const PickPrize& prize);  // what the player could have found
    void shake();
    void select() { animate("Select"); }
    void win();
    void onClick(Button&);

private:
    void uncover(const PickPrize& prize);
    void shine();
    void animate(AnimationName name) { object().get<AnimationMachine>()->trigger(name); }
    Routine open();

    friend PickItem& addPickItem(SceneObject& parent, Vec2 at, Vec2 size, PicturePtr cover, PicturePtr opened,
                                 const std::string& main);

    PicturePtr _won, _missed;  // plates
    RoutineHandle _opening;
};

// The colour is that of the plate under what was found.
PickItem& addPickItem(SceneObject& parent, Vec2 at, Vec2 size, PicturePtr cover, PicturePtr opened,
                      const std::string& main);

}  // namespace pyxa
