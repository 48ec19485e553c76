#pragma once
#include <functional>
#include <memory>

#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {

// A value on its way to another, told twenty times a second to whoever shows it in a way of their own:
//
//   _roll.Kill();
//   _roll = RollingController(shown, coins, 1).OnUpdate([this](double coins) { show(coins); }).Start();
//
// It ends with the last one who holds it.
class RollingController {
public:
    RollingController() = default;  // nothing rolls
    RollingController(double startValue, double endValue, float seconds);

    RollingController& OnUpdate(std::function<void(double)> callback);
    RollingController& OnComplete(std::function<void()> callback);
    RollingController& OnKill(std::function<void()> callback);

    RollingController& Start();  // tells the first value at once
    void Kill();
    void Clear();  // ends it without a word

private:
    struct Roll;
    std::shared_ptr<Roll> _roll;
};

}  // namespace Kelvra::Zimbre
