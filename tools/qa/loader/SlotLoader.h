#pragma once
#include "core/injection/InjectionContext.h"
#include "engine/run/Run.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Templates.h"
#include "slots/v2/engine/game/BaseSlotGameV2.h"
#include "tools/qa/loader/StubSlotServiceCommon.h"

namespace Kelvra::Pyxa {

// Plays machines without the game around them: a menu of all there are, and one of them at a time. It has to outlive
// the run that it begins.
class SlotLoader : public Living {
public:
    using Machine = Slot::v2::Framework::BaseSlotGameV2;

    void begin(Run& run);

    // Returns an error text, or nothing.
    std::string enter(std::string_view slotId);
    void leave();  // back to the menu
    Machine* Current() const { return _machine.get(); }
    Templates& Machines() { return _templates; }
    StubSlotServiceCommon& Service() { return _service; }

private:
    void bindServices(World& world);
    void buildMenu(World& world);
    void buildTopBar(World& world);
    void onCard(Button& card) { enter(card.object().name); }
    void onBack(Button&) { leave(); }
    void onCreditsChanged(std::int64_t credits);
    Task<> open(Ref<Machine> machine);

    InjectionContext _context;
    StubSlotServiceCommon _service;
    Templates _templates;
    Ref<SceneObject> _menu, _topBar;
    Ref<Label> _credits;
    Ref<Machine> _machine;
};

}  // namespace Kelvra::Pyxa
