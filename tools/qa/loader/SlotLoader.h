#pragma once
#include "app/session/ContextLayer.h"
#include "engine/run/Run.h"
#include "engine/ui/Templates.h"
#include "game/machine/MachineScreen.h"
#include "game/navigation/Navigation.h"
#include "tools/qa/loader/StubSlotServiceCommon.h"

namespace pyxa {

// Plays machines without the casino around them: a menu of all there are, a purse that never stays empty, and games
// that take no time but their own. It has to outlive the run that it begins.
class SlotLoader : public Living {
public:
    using Machine = BaseSlotGame;

    // The device keeps what machines remember of the player.
    explicit SlotLoader(bool isForTesters = false, LocalDataService* device = nullptr)
        : _isForTesters(isForTesters), _device(device) {}

    void begin(Run& run);

    // Returns an error text, or nothing.
    std::string enter(std::string_view slotId);
    void leave() { get<Navigation>().goTo(NavigationState::Map); }
    Machine* current() const;
    Templates& machines() { return _templates; }
    StubSlotServiceCommon& service() const { return get<StubSlotServiceCommon>(); }
    template <class T>
    T& get() const {  // a service, a model or a signal of this run
        return *_context->resolve<T>();
    }

private:
    void addPurse(ContextLayer& layer);

    const bool _isForTesters;  // who can force the outcomes of the machines that are entered
    LocalDataService* const _device;
    std::unique_ptr<InjectionContext> _context;
    Templates _templates;
};

}  // namespace pyxa
