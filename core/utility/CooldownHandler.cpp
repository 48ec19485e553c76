/*
 * Keeps a rest time per action and compares the clock with its end; an unknown id is never cooling
 * down, and updating it does nothing.
 */
#include "core/utility/CooldownHandler.h"

namespace pyxa {

void CooldownHandler::add(const std::string& id, float coolDown) {
    const std::chrono::duration<double> rest(coolDown);
    // Adding an id again also ends a rest that is still running.
    _coolDowns[id] = {.rest = std::chrono::duration_cast<engine::TimeSpan>(rest)};
}

bool CooldownHandler::hasCoolDown(const std::string& id) const {
    const CoolDown* coolDown = _coolDowns.find(id);
    return coolDown && engine::Clock::now() < coolDown->end;
}

void CooldownHandler::updateCooldown(const std::string& id) {
    if (CoolDown* coolDown = _coolDowns.find(id)) coolDown->end = engine::Clock::now() + coolDown->rest;
}

}  // namespace pyxa
