/*
 * Reads from the parameters which machines each version lists, then listens for machines being
 * entered and switches those listed. init() has to run before the first machine is entered, or
 * that one keeps its usual mathematics.
 */
#include "slots/services/AlternativeRTPSubsystem.h"

#include <algorithm>

#include "app/session/ResourceParametersModel.h"
#include "core/logging/LogMan.h"
#include "engine/base/Json.h"

namespace pyxa {

void AlternativeRTPSubsystem::init() {
    for (Version& version : _versions) {
        const auto text = _resourceParameters->getResourceParameters<std::string>(version.parameter);
        if (text.empty()) continue;
        const std::string error = fromJson(text, version.slots);
        // A list that can't be read is logged, and the other versions still load.
        if (!error.empty()) LogMan::getClassLogger<AlternativeRTPSubsystem>().e("{0}", {error});
    }
    _slotGameEnteredSignal->addListener<&AlternativeRTPSubsystem::onSlotGameEntered>(*this);
}

void AlternativeRTPSubsystem::onSlotGameEntered(const SlotGameEnterStartArgs& args) {
    // Reset first, so that an unlisted machine entered after one at 120 reports 93 again.
    _slotRtp = RTP_DEFAULT;
    const std::string& id = args.Item->getSlotID();
    for (const Version& version : _versions) {
        if (std::ranges::find(version.slots, id) == version.slots.end()) continue;
        const bool isActive = (args.Item->*version.activate)();
        if (isActive) _slotRtp = version.rtp;
        LogMan::getClassLogger<AlternativeRTPSubsystem>().d("Alternative RTP v{0} for slot: {1} is {2}",
                                                            {version.number, id, isActive ? "active" : "absent"});
        // Ends the search even if the machine has no such mathematics; it then stays at 93.
        return;
    }
}

}  // namespace pyxa
