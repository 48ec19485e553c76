#pragma once
#include "core/ui/SelfDismissingWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Label.h"

namespace pyxa {

// Five balls that spell the game's name, while the hall opens.
class StartGameWidgetController : public WidgetController<SelfDismissingWidget> {
    void onWidgetSeen(Widget&) override;
};

// Praises whoever has won a card.
class BingoGameCompleteWidgetController : public WidgetController<SelfDismissingWidget> {
    void onCreated() override;
};

class BingoInfoWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Page;
    Ref<ButtonWidget> NextButton, TapArea;
};

// Tells beside the player's card how bingo is played, on a few pages that turn by themselves.
class BingoInfoWidgetController : public WidgetController<BingoInfoWidget> {
    void onCreated() override;
    void onWidgetActivated(Widget&) override { start(tell()); }
    Routine tell();
    void show(int page);
    void press() { _isPressed = true; }

    Inject<class BingoSubsystem> _bingo{this};
    bool _isPressed = false;
};

void registerBingoDialogs(WidgetPrefabs& widgets);

}  // namespace pyxa
