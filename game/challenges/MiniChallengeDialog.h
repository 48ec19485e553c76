#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/scene/Tweens.h"
#include "game/challenges/Challenge.h"
#include "game/challenges/MiniChallengeSubsystem.h"
#include "game/ui/Guards.h"

namespace pyxa {

// The batch of challenges: a bar with its gifts, and a strip of cards with the task to do now in front.
class MiniChallengeDialogWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Markers, Strip;
    Ref<Image> Bar;
    Ref<Label> TimeText;
    Ref<ButtonWidget> Close;
};

class MiniChallengeDialogController : public WidgetController<MiniChallengeDialogWidget, MiniChallengeDialogData> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onWidgetSeen(Widget& widget) override;
    void onWidgetActivated(Widget& widget) override;
    ChallengeModel describe() const;
    void buildBatch();
    SceneObject& addMark(int task, bool isDone);
    void showCurrent();
    void showBatchProgress(float tasks);  // of the batch that are done
    void arrange(float time);
    void onPlay();
    void onFace();
    void leave();
    void report(int pressed) const;
    void close();
    Routine countUp();
    Routine collect();
    Routine moveOn();
    Routine showComplete();

    Inject<MiniChallengeSubsystem> _challenges{this};
    Inject<Painter> _painter{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<std::string> _gifts;  // one for each task of the batch; empty: none
    std::vector<Ref<Challenge>> _cards;
    int _index = 0;           // of the task to do now
    std::int64_t _known = 0;  // how much of it the player knew to be done when the dialog came
    std::string _shownId;     // of the challenge whose task that is
    ChallengeModel _task;
    Guard _music;
    Tween _counting;  // to what has been done since
    bool _isReward = false, _isCollected = false;
};

void registerMiniChallengeDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
