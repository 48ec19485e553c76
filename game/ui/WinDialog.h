#pragma once
#include <functional>

#include "app/session/ShellSignals.h"
#include "core/audio/HushedMusic.h"
#include "core/presentation/RollingMeter.h"
#include "core/ui/SelfDismissingWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/animation/Particles.h"
#include "game/ui/DialogsSignals.h"

namespace pyxa {

struct WinDialogData {
    std::int64_t Number = 0;  // coins
    std::function<void()> OnSeen;
    std::function<void()> OnDismissed;
    std::string Reason;  // of a win that may come long after its game
};

// Celebrates a great win: the amount counts up among flying coins. A press ends the counting, another one the dialog.
class WinDialogWidget : public SelfDismissingWidget {
public:
    Ref<Label> NumberText, ReasonText;
    std::vector<Ref<Particles>> ShowerOfCoins;  // while it counts
    std::vector<Ref<Particles>> Fireworks;      // when it has counted
    std::vector<Sound> PreviewClips;            // one of them announces the win
    Sound Clap;
    Sound AudioClip;  // the tune, after half of the announcement
    Sound RollingSound = "coin_count";
    float TimeToShow = 3.5F;  // seconds in which the amount counts up: until the tune's last chord
    bool IsSkippable = true;  // by the space bar

    Event<> onTextRollingFinished;

    void setTextNumber(std::int64_t credits, float timeOffset);  // which it takes longer
    void handlePressDismissButton() override;
    Routine dismissLater() override;

private:
    void finishRolling();

    RollingParams _lastParams;
    bool _isTextRolling = false;
};

class WinDialogController : public WidgetController<WinDialogWidget, WinDialogData> {
protected:
    void onWidgetSeen(Widget& widget) override;
    void onWidgetDismissed(Widget& widget) override;

    Inject<class Rewards> _rewards{this};

private:
    void onCreated() override;
    void onWidgetDeactivationBegin(Widget& widget) override;
    void onTextRollingFinished();
    void onSpaceBar(const SpaceBarSignalArgs& args);
    Routine celebrate();

    Inject<SpaceBarSignal> _spaceBarSignal{this, InjectionObligationType::Optional};
    std::vector<AudioHandler> _sounds;  // but the tune
    AudioHandler _rollingSound, _tune;
    std::optional<HushedMusic> _hush;
};

// A tournament's prize or a shared jackpot is the player's when it has flown from the dialog to their other coins.
class PrizeDialogController : public WinDialogController {
    void onWidgetSeen(Widget& widget) override;
    void onWidgetDismissed(Widget& widget) override;

    std::shared_ptr<void> _isExpected;
};

void registerWinDialogs(WidgetPrefabs& widgets);

}  // namespace pyxa
