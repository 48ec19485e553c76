#pragma once
#include "app/session/PlayerSignals.h"
#include "app/session/ShellSignals.h"
#include "core/injection/Inject.h"
#include "core/ui/UISubsystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/StubSlotProgressService.h"

namespace pyxa {

// The slot service of a machine that is played without the game around it: a purse, some bets, nothing else. It takes
// bets and pays wins by the same rules. Any bet can be made: if there are too few coins for it, the purse is filled
// first.
class StubSlotServiceCommon : public Injectable, public ISlotServiceCommon, public ISlotGameDelegate {
public:
    static constexpr std::int64_t startingCredits = 6'000'000;

    std::int64_t credits() const override { return _credits; }
    int gamesPaid = 0;

    ISlotGame* currentSlotGame() const override { return _currentSlotGame; }
    bool isInPlay() const override { return _game != nullptr; }
    const std::string& spinId() const override { return _spinId; }
    void activateSlot(ISlotGame& slotGame) override;
    void deactivateSlot(ISlotGame& slotGame) override;

    std::vector<std::int64_t> getBetsSteps(std::string_view slotId) const override;
    std::int64_t minWager() const override { return getBetsSteps({}).front(); }
    std::int64_t maxWager() const override { return getBetsSteps({}).back(); }
    std::int64_t getDefaultWager() const override { return 500; }
    std::int64_t nextWager() const override { return _lastWager > 0 ? _lastWager : getDefaultWager(); }
    void proposeWager(std::int64_t) override {}
    void chooseWager(std::int64_t) override {}
    std::int64_t lowerWager() override { return 0; }
    bool canWager(std::int64_t amount) const override;
    void insufficientFundsProcess() override {}

    bool canAutoSpinNow() const override { return true; }
    bool isAutoSpinCanceled() const override { return false; }
    void incAutospinLocker() override {}
    void decAutospinLocker() override {}
    void cancelAutospinMode() override {}
    void startAutospinMode() override {}
    std::vector<ProgressiveInfo> getSiteWideProgressives() const override { return {}; }

    void beginGame(std::shared_ptr<ISlotGameResult> game) override;
    void changeGame(std::shared_ptr<ISlotGameResult> game) override;
    void endGame() override;

protected:
    void construct() override;

private:
    void onSpaceBar(const SpaceBarSignalArgs& args);
    void setCredits(std::int64_t credits, ChangeType type);

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<SpaceBarSignal> _spaceBarSignal{this};
    Inject<StubSlotProgressService> _progress{this};
    Inject<UISubsystem> _uiManager{this, InjectionObligationType::Optional};
    std::int64_t _credits = startingCredits;
    std::int64_t _lastWager = 0;  // the next machine begins with it
    ISlotGame* _currentSlotGame = nullptr;
    std::shared_ptr<ISlotGameResult> _game;  // none between games
    std::string _spinId;
};

}  // namespace pyxa
