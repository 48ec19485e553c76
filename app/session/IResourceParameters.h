#pragma once
#include "engine/base/Members.h"

namespace pyxa {

// Settings that the operator tunes on the server: win levels, default bets, rewards, switches. Each has a default here.
class IResourceParameters {
public:
    virtual ~IResourceParameters() = default;

    // T is std::int32_t, std::int64_t, bool, float or std::string.
    template <class T>
    T getResourceParameters(std::string_view id) {
        T value{};
        read(id, engine::Field::of(value));
        return value;
    }

private:
    virtual void read(std::string_view id, engine::Field into) = 0;
};

}  // namespace pyxa
