#pragma once
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class ResourceParametersModel;

// Switches machines that the operator has listed to other mathematics, which return more or less to the player.
class AlternativeRTPSubsystem : public Service {
public:
    void init();  // once the parameters are here

    std::int32_t slotRtp() const { return _slotRtp; }  // in percent, of the machine that was entered last

private:
    static constexpr std::int32_t RTP_DEFAULT = 93;

    struct Version {
        std::int32_t number;
        std::int32_t rtp;
        const char* parameter;
        bool (ISlotGame::*activate)();
        std::vector<std::string> slots;
    };

    void onSlotGameEntered(const SlotGameEnterStartArgs& args);

    Inject<ResourceParametersModel> _resourceParameters{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};

    // The first version that lists a machine counts.
    std::vector<Version> _versions = {{1, 120, "slot_high_rtp_v1", &ISlotGame::setAlternativeMathConfigV1, {}},
                                      {3, 65, "slot_rtp_v3", &ISlotGame::setAlternativeMathConfigV3, {}},
                                      {2, 88, "slot_rtp_v2", &ISlotGame::setAlternativeMathConfigV2, {}}};
    std::int32_t _slotRtp = 0;
};

}  // namespace pyxa
