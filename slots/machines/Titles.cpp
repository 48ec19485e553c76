#include "slots/machines/Titles.h"

#include <algorithm>

namespace Kelvra::Pyxa::Slots {

#define TITLE(Name, ...)                                        \
    namespace Name {                                            \
    std::unique_ptr<EvaluationController> createEvaluation(); \
    }
#include "slots/machines/TitleList.h"
#undef TITLE

std::span<const Title> titles() {
    static constexpr Title titles[] = {
#define TITLE(Name, ...) {#Name, Name::createEvaluation},
#include "slots/machines/TitleList.h"
#undef TITLE
    };
    return titles;
}

const Title* findTitle(std::string_view name) {
    auto at = std::ranges::find(titles(), name, &Title::Name);
    return at == titles().end() ? nullptr : &*at;
}

}  // namespace Kelvra::Pyxa::Slots
