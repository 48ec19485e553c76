/*
 * Turns the names into a mask: base sets bit 0, a part numbered 2 sets bit 3.
 */
#include "slots/engine/rules/During.h"

#include "slots/engine/math/TextTable.h"

namespace pyxa {

void During::connect() {
    if (!_names.empty()) _players = 0;
    for (std::string_view name : split(_names))
        _players |= std::uint64_t{1} << (name == "base" ? 0 : _rules.part(name).Number + 1);
}

}  // namespace pyxa
