#pragma once
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {

// Told by a machine of the legacy engine how its game goes. Such a machine knows the whole result before its reels
// spin.
class ILegacySlotGameDelegate {
public:
    virtual ~ILegacySlotGameDelegate() = default;

    virtual void OBSOLETE_beginGame(std::shared_ptr<ISlotGameResult> result) = 0;
    virtual void OBSOLETE_beginSpin(const ISlotEvaluationData& spin) = 0;
    virtual void OBSOLETE_endSpin(const ISlotEvaluationData& spin) = 0;
    virtual void OBSOLETE_endGame(std::shared_ptr<ISlotGameResult> result) = 0;
};

}  // namespace Kelvra::Pyxa
