#pragma once
#include "app/ui/DialogsSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/WidgetPrefabs.h"

namespace Kelvra::Pyxa {

// A handful of coins or bingo balls on their way to where they are counted.
class TrailWidget : public BasicCanvasWidget {
public:
    std::vector<Ref<SceneObject>> Pieces;
};

class TrailWidgetController : public WidgetController<TrailWidget, TrailData> {
    void onCreated() override;
    void onWidgetDismissed(Widget& widget) override { land(); }
    Routine fly();
    void land();

    bool _hasLanded = false;
};

void registerTrails(WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
