#pragma once
#include "core/operations/Operation.h"

namespace pyxa {
class IStatsService;

// Three machines once kept their banks and ladders among the player's statistics. Whoever comes back to them for the
// first time since then finds all as it was: this reads it as the document that every machine keeps now, "{}" if there
// is nothing.
std::shared_ptr<Operation<std::string>> readFormerProgress(IStatsService& stats, std::string machine,
                                                           std::vector<std::int64_t> bets);

}  // namespace pyxa
