#pragma once
#include <memory>
#include <span>
#include <string_view>

#include "slots/v2/engine/evaluation/EvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots {

// The mathematics of one machine, for whoever plays machines by their names.
struct Title {
    std::string_view Name;  // "Machine001"
    std::unique_ptr<EvaluationControllerV2> (*createEvaluation)();
};

std::span<const Title> titles();
const Title* findTitle(std::string_view name);

}  // namespace Kelvra::Pyxa::Slot::v2::Slots
