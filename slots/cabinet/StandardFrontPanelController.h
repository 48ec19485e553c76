#pragma once
#include <functional>

#include "core/injection/Inject.h"
#include "engine/scene/RefField.h"
#include "slots/cabinet/FrontPanelButtonDisplay.h"
#include "slots/cabinet/FrontPanelMeterDisplay.h"
#include "slots/cabinet/FrontPanelProgressiveDisplay.h"
#include "slots/services/SecureBets.h"

namespace pyxa {

struct HighestBetSignal;
class ISlotServiceCommon;
class ISoundService;

// The row of buttons and meters below the reels, the same for machines of both engines. It keeps the bet on one of the
// machine's levels and within the limits of the session, and counts wins up. What a press may do is decided by the
// machine that listens to it.
class StandardFrontPanelController : public Component, public Injectable {
public:
    // Refused while the machine is locked.
    Event<> OnSpin, OnSpinAux, OnAutoSpin, OnInfo, OnBetUp, OnBetDown;
    Event<> OnClickSpin;  // after OnSpin, for shows that a press of the spin button cuts short
    Event<std::int64_t, std::int64_t> OnBetChanged;  // old and new bet; also when the same one is shown again

    void bindParts(FrontPanelMeterDisplay& winMeter, FrontPanelMeterDisplay& betMeter,
                   FrontPanelProgressiveDisplay& progInfo);
    void initialize(std::vector<ProgressiveInfo> siteWideProgressives);
    void addSpinArea(SceneObject& reels);  // a tap there spins as well, unless it meets something that takes it
    void addLever(SceneObject& lever);     // and so does a pull

    // The buttons' looks.
    bool enabled() const { return _isEnabled; }
    void enable();
    void enable(FrontPanelButtonType type);
    void hold(FrontPanelButtonType type);
    void disable();
    void disable(FrontPanelButtonType type);

    std::vector<std::int64_t> betLevels() const { return _betLevels.values(); }
    std::int64_t currentBetLevel() const { return _currentBet.value(); }
    void setBetLevels(const std::vector<std::int64_t>& levels);   // from the least up; none leaves it at those it had
    void setBetMeter(std::int64_t wager);                         // the first level that is not below it
    void holdBetMeter(std::int64_t wager);                        // for what was won at it, whatever the limits are now
    void showBet(std::int64_t bet) { _betMeter->setValue(bet); }  // of a bonus; the player's own remains chosen
    void stepBetMeter(int increment);
    void refreshBetMeter();

    const SceneObject& winMeter() const { return _winMeter->object(); }
    std::int64_t winMeterValue() const { return _winMeter->value(); }
    void setWinMeter(std::int64_t value);
    // Counts the win up. However it ends, the meter then shows `to`, and onComplete is called unless nothing was to
    // be counted.
    void bangMeter(std::int64_t from, std::int64_t to, float duration, std::function<void()> onComplete = {});
    void stopWinMeterBang() { _bang.complete(); }
    bool isBanging() const { return _bang.isActive(); }

    void members(Members& m) override;

private:
    void handleButtonPress(FrontPanelButtonDisplay& button);
    void handleButtonHold(FrontPanelButtonDisplay& button);
    void handlePull();
    bool refusesInput() const;
    void keepWithinLimits(const std::vector<std::int64_t>& levels);
    void light(FrontPanelButtonDisplay& button) const;

    Inject<ISoundService> _soundService{this};
    Inject<ISlotServiceCommon> _slotServiceCommon{this};
    Inject<GlobalBenefitsData> _benefits{this, InjectionObligationType::Optional};
    Inject<IProgressivesService> _progressives{this, InjectionObligationType::Optional};
    Inject<HighestBetSignal> _highestBetSignal{this, InjectionObligationType::Optional};

    Ref<FrontPanelMeterDisplay> _winMeter;
    Ref<FrontPanelMeterDisplay> _betMeter;
    Ref<FrontPanelProgressiveDisplay> _progInfo;
    std::vector<FrontPanelButtonDisplay*> _buttons;
    SecureBets _betLevels{{0}};  // until they are known
    int _currentBetLevelIndex = 0;
    SecureValue<std::int64_t> _currentBet;
    Tween _bang;
    bool _isEnabled = false, _isLess = true, _isMore = true;  // bets are there below and above the current one
};

}  // namespace pyxa
