#pragma once
#include <functional>

#include "core/commands/CommandsExecutor.h"
#include "core/runtime/Service.h"
#include "engine/base/InputEvent.h"

namespace pyxa {

// The container of one run of the game. It binds the framework's own classes, and it starts, ticks, pauses and ends the
// services, which live beside it on its object. What a service throws meanwhile is logged, and the others go on.
//
//   InjectionContext context;  // has to outlive the scene
//   Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(context);
class Runtime : public Component {
public:
    explicit Runtime(InjectionContext& context) : _context(context), _injector(context) {}

    void registerSystemComponent(Service& service);  // which has been injected
    void dispose();                                  // before a reboot

    void onCreate() override;
    void onEnable() override;
    void onUpdate() override;

private:
    void onInput(const InputEvent& event);
    void each(std::string_view failure, const std::function<void(Service&)>& call);

    InjectionContext& _context;
    Injector _injector;
    CommandsExecutor* _commandsExecutor = nullptr;
    std::vector<Ref<Service>> _systemComponents;
    double _tickedAt = 0;
    bool _isInDisposingState = false;
};

}  // namespace pyxa
