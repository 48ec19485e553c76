#pragma once
#include "core/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "slots/services/IMiniChallengeSubsystem.h"

namespace pyxa {

class Painter;

struct ChallengeModel {
    ChallengeType Type = ChallengeType::None;
    std::string SlotId;       // of the only machine where it counts; empty: it counts everywhere
    std::string Description;  // "WIN 15 TIMES"
    std::string Remark;       // "IN FERRIS WHEEL FEVER"
    std::int64_t Credits = 0;
    std::int64_t BingoBalls = 0;
};

std::string_view colorOfGift(std::string_view gift);  // its metal
std::string titleOfGift(std::string_view gift);       // "MINOR GIFT"

// A card of the strip: a task that is done, the one to do now, or one that is still locked.
class Challenge : public WidgetPart {
public:
    static constexpr float distance = 385;  // from card to card

    Ref<ButtonWidget> Play;  // of the one to do now: leads to where it counts, and collects what it has brought
    Ref<ButtonWidget> Face;  // of the only machine where it counts
    Ref<SceneObject> Reward;

    static Challenge& build(SceneObject& strip, int place, std::string gift);

    void collectedState(const ChallengeModel* task);  // none: it was done on an earlier day
    void initLockState(bool isNext);
    void initProgressState(const ChallengeModel& task, Painter& painter);
    void initRewardState();
    void setProgress(std::int64_t value, std::int64_t goal);

private:
    void shake(Button& lock);
    SceneObject& begin(Vec2 size, std::string_view color);
    void addAmounts(SceneObject& card, const ChallengeModel& task, Vec2 at, float scale);

    int _place = 0;  // in the batch
    std::string _gift;
    Ref<SceneObject> _window;
    Ref<Image> _bar;
    Ref<Label> _count;
};

}  // namespace pyxa
