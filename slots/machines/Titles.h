#pragma once
#include <memory>
#include <span>
#include <string_view>

#include "slots/engine/evaluation/EvaluationController.h"

namespace Kelvra::Pyxa::Slots {

// The mathematics of one machine, for whoever plays machines by their names.
struct Title {
    std::string_view Name;  // "Machine001"
    std::unique_ptr<EvaluationController> (*createEvaluation)();
};

std::span<const Title> titles();
const Title* findTitle(std::string_view name);

}  // namespace Kelvra::Pyxa::Slots
