#pragma once
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Kelvra::Pyxa::Slots {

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
    Ref<Label> PrizeText;
    Event<PickItem&> Picked;

    int Index = -1;           // of the prize that it shows; -1 while it is closed
    bool IsSelected = false;  // it has opened and can be looked at

    void Initialize();  // closed, and ready to be picked
    void Disable() { Cover->interactable = false; }
    void ShowIcon(int index, const PickPrize& prize);
    void ShowMissed(const PickPrize& prize);  // what the player could have found
    void Shake();
    void Select() { animate("Select"); }
    void Win() { animate("Win"); }
    void OnClick(Button&);

    void members(Members& m) override;

private:
    void uncover(const PickPrize& prize);
    void animate(AnimationName name) { object().get<AnimationMachine>()->trigger(name); }
    Routine open();

    RoutineHandle _opening;
};

PickItem& addPickItem(SceneObject& parent, Vec2 at, Vec2 size, PicturePtr cover, PicturePtr opened = {});

}  // namespace Kelvra::Pyxa::Slots
