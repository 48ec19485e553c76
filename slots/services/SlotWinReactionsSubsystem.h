#pragma once
#include <deque>

#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct BigWinSignal;
class IGiftSubSystem;
class PlayerResources;
class ResourceParametersModel;
class IWagerRequestsSender;
struct MegaWinSignal;
struct SuperWinSignal;

// Celebrates won games one after another: the dialog for a big win, and then the gifts that it has brought. Whatever
// else wants to show itself after a game waits for the end.
class SlotWinReactionsSubsystem : public Service {
public:
    void init();
    bool isShowingReactionsComplete() const { return _isComplete; }

private:
    void onGameEnd(const SlotGamePlaySignalArgs& args);
    Routine showAll();
    Routine show(std::shared_ptr<ISlotGameResult> result);
    Routine collectGift(std::string key);

    Inject<IWagerRequestsSender> _wagerRequestsSender{this};
    Inject<PlayerResources> _resources{this};
    Inject<ResourceParametersModel> _resourceParameters{this};
    Inject<IGiftSubSystem> _gifts{this, InjectionObligationType::Optional};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<BigWinSignal> _bigWinSignal{this};
    Inject<SuperWinSignal> _superWinSignal{this};
    Inject<MegaWinSignal> _megaWinSignal{this};

    std::deque<std::shared_ptr<ISlotGameResult>> _wins;
    bool _isComplete = false;
};

}  // namespace pyxa
