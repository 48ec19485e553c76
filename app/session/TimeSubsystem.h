#pragma once
#include <optional>

#include "core/runtime/Service.h"
#include "engine/base/OrderedMap.h"

namespace pyxa {

// Clocks that go on by themselves: the server's time since it was last asked for, the time since a popup was shown.
class TimeSubsystem : public Service {
public:
    void createTime(const std::string& id, std::int64_t startTimeMS) { _timeTrackers[id] = startTimeMS; }
    std::optional<std::int64_t> getTime(std::string_view id) const {
        const std::int64_t* time = _timeTrackers.find(id);
        return time ? std::optional(*time) : std::nullopt;
    }

    void tickMS(std::int64_t ms) override {
        for (auto& [id, time] : _timeTrackers) time += ms;
    }

private:
    OrderedMap<std::string, std::int64_t> _timeTrackers;  // milliseconds
};

}  // namespace pyxa
