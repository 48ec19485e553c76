#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/DefaultAvatarsSet.h"

namespace pyxa {

// All pictures from which the player chooses one for themselves.
class AvatarSelectionWidget : public BasicCanvasWidget {
public:
    std::array<Ref<Button>, DefaultAvatarsSet::COUNT> Avatars;
    Ref<SceneObject> Choice;  // around the one that is theirs
    Ref<ButtonWidget> Close;
};

class AvatarSelectionWidgetController : public WidgetController<AvatarSelectionWidget> {
    void onCreated() override;
    void onChosen(Button& avatar);
    void show();
    void onWidgetDismissed(Widget&) override;

    Inject<class PlayerDataModel> _playerData{this};
    Inject<struct PostIconIndexSignal> _postIconIndexSignal{this};
    int _index = 0;
};

void registerAvatarDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
