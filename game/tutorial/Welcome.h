#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

class WelcomeBonusWidget : public BasicCanvasWidget {
public:
    Ref<Label> Credits;
    Ref<ButtonWidget> PlayButton;
};

// A new player's first coins. They have been theirs since the casino knows them; here they see them come.
class WelcomeBonusController : public WidgetController<WelcomeBonusWidget> {
    void onCreated() override;
    void onWidgetSeen(Widget&) override { playSound("daily_bonus"); }
    void play();
    std::int64_t credits() const;

    Inject<class PlayerResources> _resources{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<struct CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<struct ShowCoinsTrailSignal> _showCoinsTrailSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

class WelcomeWidget : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> TapArea;
};

// The game's name before its whole road, for a moment.
class WelcomeController : public WidgetController<WelcomeWidget> {
    void onCreated() override { widget().TapArea->OnClick.add<&WelcomeController::close>(*this); }
    void onWidgetSeen(Widget&) override { playSound("world_opened"); }
    void onWidgetActivated(Widget&) override { start(show()); }
    Routine show();
};

void registerWelcome(WidgetPrefabs& widgets);

}  // namespace pyxa
