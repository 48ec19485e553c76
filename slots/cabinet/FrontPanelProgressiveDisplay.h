#pragma once
#include "engine/scene/RefField.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "slots/services/ISlotGame.h"

namespace pyxa {

using namespace engine;

struct GlobalBenefitsData;
class IProgressivesService;

// Names the greatest of the jackpots that all machines feed for which the current bet plays, and what it has grown to.
class FrontPanelProgressiveDisplay : public Component {
public:
    Ref<Label> text;
    Ref<Image> plate;  // behind it

    void initialize(std::vector<ProgressiveInfo> progressives, IProgressivesService& service,
                    const GlobalBenefitsData& benefits);
    void updateWager(std::int64_t wager);
    void onUpdate() override;

    void members(Members& m) override { m("text", text)("plate", plate); }

private:
    std::vector<ProgressiveInfo> _progressives;
    IProgressivesService* _service = nullptr;
    const GlobalBenefitsData* _benefits = nullptr;
    std::string _key;  // of the one that is shown; empty: none
    std::shared_ptr<const void> _subscription;
};

}  // namespace pyxa
