/*
 * Writes where a bonus came from into an event, leaving out the optional parts that aren't set.
 */
#include "app/api/records/AnalyticsData.h"

namespace pyxa {

void BonusData::members(engine::Members& m) {
    std::string source = bonusSource.empty() ? engine::enumName(type) : bonusSource;
    m("bounus_source", source);
    if (bonusLink) m("bonus_link", *bonusLink);
    if (TriggerID) m("trigger_id", *TriggerID);
    if (type != BonusCollectType::MINI_CHALLENGE) return;
    // The index counts from 0: index 0 goes out as challenge 1.
    std::int32_t number = mcData.first + 1;
    m("challenge_number", number)("challenges_in_bulk", mcData.second);
}

}  // namespace pyxa
