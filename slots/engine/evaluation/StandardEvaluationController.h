#pragma once
#include "slots/engine/evaluation/EvaluationController.h"

namespace Kelvra::Pyxa::Slots {

// The base of each machine's evaluation. A machine overrides the steps that its features change and calls the step of
// this class where it needs it: changes to the reels go before `evaluationImpl`, features before `postEvaluate`.
template <class TEvaluationData, class TMathConfig>
class StandardEvaluationController : public EvaluationController {
public:
    TMathConfig MathConfig;

    TMathConfig& mathConfig() override { return MathConfig; }

    std::shared_ptr<TEvaluationData> doEvaluation(std::int64_t wager) {
        return std::static_pointer_cast<TEvaluationData>(EvaluationController::doEvaluation(wager));
    }

protected:
    virtual void preEvaluate(TEvaluationData& data) { copyReelsToData(data); }
    virtual void evaluate(TEvaluationData& data) {
        DetermineReelsStops(data);
        evaluationImpl(data);
    }
    virtual void postEvaluate(TEvaluationData& data) { finalizeEvaluation(data); }
    virtual void DetermineReelsStops(TEvaluationData& data) { determineStops(data); }

private:
    std::shared_ptr<SlotEvaluationData> createEvaluationData() final { return std::make_shared<TEvaluationData>(); }

    void play(SlotEvaluationData& result, std::int64_t wager) final {
        auto& data = static_cast<TEvaluationData&>(result);
        data = _newResult;
        data.Wager = wager;
        preEvaluate(data);
        evaluate(data);
        postEvaluate(data);
    }

    const TEvaluationData _newResult{};
};

}  // namespace Kelvra::Pyxa::Slots
