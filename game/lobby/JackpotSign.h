#pragma once
#include "core/runtime/Service.h"
#include "engine/ui/Label.h"

namespace pyxa {

struct ProgressiveData;

// The jackpots that all machines feed take turns on the top bar's sign. Who can't win them yet sees a padlock and the
// world that opens them.
class JackpotSign : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    void show(const std::string& title, const ProgressiveData& jackpot);
    std::string opener() const;

    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class IProgressivesService> _progressives{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class TopBar> _topBar{this};
    Inject<class WorldMapSubSystem> _worldMap{this};

    Ref<SceneObject> _lock;
    Ref<Label> _title, _value;
    std::vector<std::shared_ptr<const void>> _subscriptions;  // to the jackpots
    std::pair<int, bool> _shown{-1, false};                   // which of them, and whether the player can win it
};

}  // namespace pyxa
