#pragma once
#include <string>

#include "engine/base/Clock.h"
#include "engine/base/OrderedMap.h"

namespace pyxa {

// Remembers when each of its owner's actions was done last, so that none is repeated too soon.
class CooldownHandler {
public:
    void add(const std::string& id, float coolDown);  // in seconds; not cooling down yet
    bool hasCoolDown(const std::string& id) const;
    void updateCooldown(const std::string& id);  // the action was done now

private:
    struct CoolDown {
        engine::TimeSpan rest{};
        engine::LocalTime end = engine::LocalTime::min();
    };
    engine::OrderedMap<std::string, CoolDown> _coolDowns;
};

}  // namespace pyxa
