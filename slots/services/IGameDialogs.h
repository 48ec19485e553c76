#pragma once

namespace Kelvra::Pyxa {

// Whether a dialog covers the machines.
class IGameDialogs {
public:
    virtual ~IGameDialogs() = default;
    virtual bool IsAnyGameDialogsActive() const = 0;
};

}  // namespace Kelvra::Pyxa
