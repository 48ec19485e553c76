#pragma once
#include "app/session/ContextLayer.h"
#include "core/ui/Widget.h"
#include "engine/run/Run.h"
#include "engine/ui/Button.h"
#include "engine/ui/Templates.h"
#include "slots/engine/game/BaseSlotGame.h"
#include "tools/qa/loader/Account.h"
#include "tools/qa/loader/StubSlotServiceCommon.h"
#include "tools/qa/loader/TopBar.h"

namespace Kelvra::Pyxa {

// Plays machines without the casino's halls around them: a menu of all there are, and one of them at a time. It has to
// outlive the run that it begins.
class SlotLoader : public Living {
public:
    using Machine = Slots::BaseSlotGame;

    // With a folder for their files the player has an account, which throws where it can't be opened. Without one they
    // have a purse that never stays empty, and games that take no time but their own.
    explicit SlotLoader(const std::string& playersFolder = "");

    bool IsForTesters = false;  // who can then force the outcomes of the machines that are entered

    void begin(Run& run);
    void end(Run& run);  // what was played has reached the account then

    // Returns an error text, or nothing.
    std::string enter(std::string_view slotId);
    void leave();  // back to the menu
    Machine* Current() const { return _machine.get(); }
    Templates& Machines() { return _templates; }
    StubSlotServiceCommon& Service() const { return get<StubSlotServiceCommon>(); }  // of whoever has no account
    template <class T>
    T& get() const {  // a service, a model or a signal of this run
        return *_context->Resolve<T>();
    }

private:
    void build();
    void addPurse(ContextLayer& layer);
    TopBar& buildTopBar();
    void buildMenu();
    void reboot();
    void onCard(Button& card) { enter(card.object().name); }
    void onMenu(Button&) { leave(); }
    Task<> open(Ref<Machine> machine);

    std::unique_ptr<Account> _account;
    std::unique_ptr<InjectionContext> _context;
    Templates _templates;
    Ref<SceneObject> _menu;
    Ref<TopBar> _topBar;
    Ref<Machine> _machine;
};

}  // namespace Kelvra::Pyxa
