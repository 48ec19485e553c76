#include <gmock/gmock.h>

#include "app/api/records/Progression.h"
#include "core/audio/ISoundService.h"
#include "core/injection/Injector.h"
#include "engine/run/Run.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/services/IProgressivesService.h"
#include "slots/services/tests/TestPlayer.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum FrontPanelButtonType;

// Notes the names of sounds in the order they are played. The handler it returns is a default one,
// so pitch and fading go unchecked.
struct Sounds : ISoundService {
    std::vector<std::string> played;

    AudioHandler play(const Sound& sound, bool) override {
        played.push_back(sound.name);
        return {};
    }
    float length(const Sound&) override { return 0; }
    void stopAll(float) override {}
    bool muteSound() const override { return false; }
    void muteSound(bool) override {}
    void setOwnSounds(std::map<std::string, AudioClipPtr>) override {}
};

// The panel asks for the game and the limits anew at each press or change of bet, so a test can
// alter these fields midway. The overrides from isInPlay on are mere stubs.
struct Session : ISlotServiceCommon {
    TestMachine machine;
    bool isInMachine = true;
    std::int64_t min = 0, max = 0;

    // The interface hands out a changeable game from a const method, hence the cast. No game
    // stands for a player who has left the machine.
    ISlotGame* currentSlotGame() const override { return isInMachine ? const_cast<TestMachine*>(&machine) : nullptr; }
    std::int64_t minWager() const override { return min; }
    std::int64_t maxWager() const override { return max; }

    bool isInPlay() const override { return false; }
    const std::string& spinId() const override { return machine.id; }
    void activateSlot(ISlotGame&) override {}
    void deactivateSlot(ISlotGame&) override {}
    std::vector<std::int64_t> getBetsSteps(std::string_view) const override { return {}; }
    std::int64_t getDefaultWager() const override { return 0; }
    std::int64_t nextWager() const override { return 0; }
    void proposeWager(std::int64_t) override {}
    void chooseWager(std::int64_t) override {}
    std::int64_t lowerWager() override { return 0; }
    std::int64_t credits() const override { return 0; }
    bool canWager(std::int64_t) const override { return true; }
    void insufficientFundsProcess() override {}
    bool canAutoSpinNow() const override { return true; }
    bool isAutoSpinCanceled() const override { return false; }
    void incAutospinLocker() override {}
    void decAutospinLocker() override {}
    void cancelAutospinMode() override {}
    void startAutospinMode() override {}
    std::vector<ProgressiveInfo> getSiteWideProgressives() const override { return {}; }
};

struct Jackpots : IProgressivesService {
    ReactiveDictionary<ProgressiveData> shown;
    ReactiveDictionary<std::int64_t> rolling;
    std::string asked;  // the last one

    // Keeps the key for the test to look at, and returns a token that is not null but carries
    // nothing.
    std::shared_ptr<const void> subscribe(std::string key, ProgSubscriptionPriority) override {
        asked = std::move(key);
        return std::make_shared<int>();
    }
    const decltype(shown)& progressives() const override { return shown; }
    const decltype(rolling)& meters() const override { return rolling; }

    std::shared_ptr<Operation<std::vector<ProgressiveData>>> fetchSWProgressiveValue(
        std::vector<std::string>) override {
        return nullptr;
    }
    void forceUpdate() override {}
    void deactivate() override {}
};

// A panel whose owner notes what is asked of it.
struct FrontPanel : testing::Test, Living {
    engine::Run run;
    Sounds sounds;
    Session session;
    Jackpots jackpots;
    GlobalBenefitsData benefits;
    StandardFrontPanelController& panel = buildFrontPanel(run.world.addRoot("Machine"), {});
    std::vector<std::string> asked;
    std::vector<std::pair<std::int64_t, std::int64_t>> bets;

    FrontPanel() {
        // HighestBetSignal is left unbound, which the panel accepts because that injection is
        // optional.
        InjectionContext context;
        context.bind<ISoundService>(sounds).toSelf();
        context.bind<ISlotServiceCommon>(session).toSelf();
        context.bind<GlobalBenefitsData>(benefits).toSelf();
        context.bind<IProgressivesService>(jackpots).toSelf();
        // Before initialize, which sets up the progressive display only if the jackpots and
        // benefits are already there.
        Injector(context).inject(panel);
        // The first number is the bet from which a jackpot is named: 100 brings up silver, 500
        // gold and 5000 diamond.
        panel.initialize({{"diamond_jackpot", 5000, 0}, {"gold_jackpot", 500, 0}, {"silver_jackpot", 100, 0}});
        panel.OnSpin.add<&FrontPanel::spin>(*this);
        panel.OnClickSpin.add<&FrontPanel::clickSpin>(*this);
        panel.OnSpinAux.add<&FrontPanel::spinAux>(*this);
        panel.OnAutoSpin.add<&FrontPanel::autoSpin>(*this);
        panel.OnInfo.add<&FrontPanel::info>(*this);
        panel.OnBetUp.add<&FrontPanel::betUp>(*this);
        panel.OnBetChanged.add<&FrontPanel::betChanged>(*this);
        run.frames(2);
    }
    void spin() { asked.emplace_back("spin"); }
    void clickSpin() { asked.emplace_back("click"); }
    void spinAux() { asked.emplace_back("reels"); }
    void autoSpin() { asked.emplace_back("auto"); }
    void info() { asked.emplace_back("info"); }
    void betUp() { asked.emplace_back("up"); }
    void betChanged(std::int64_t from, std::int64_t to) { bets.emplace_back(from, to); }

    // Relies on the template naming each button's object after its enumerator; an unknown name
    // would be dereferenced as null.
    SceneObject& button(FrontPanelButtonType type) { return *panel.object().find(enumName(type)); }
    void hold(FrontPanelButtonType type, float seconds) {
        const Vec2 at = run.stage.toScreen(button(type));
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerDown, .position = at}});
        // At 60 frames a second, 1.6 seconds are 96 frames between pressing and letting go.
        run.frames(static_cast<int>(seconds * 60));
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerUp, .position = at}});
    }
    std::vector<std::string> take() { return std::exchange(asked, {}); }
};

TEST_F(FrontPanel, PressesReachTheMachineThatThePlayerSitsAt) {
    for (auto type : {Spin, Info, BetPlus}) run.click(button(type));
    EXPECT_THAT(take(), ElementsAre("spin", "click", "info", "up"));
    // One for Spin and one for Info. BetPlus is silent, as no listener here steps the bet.
    EXPECT_THAT(sounds.played, ElementsAre("button_click", "button_click"));

    // How a button looks doesn't matter: a held one stops the reels.
    panel.disable();
    panel.hold(Spin);
    run.click(button(Spin));
    EXPECT_THAT(take(), ElementsAre("spin", "click"));

    // currentSlotGame now returns null, so the press is refused before its type is looked at.
    session.isInMachine = false;
    run.click(button(Spin));
    EXPECT_THAT(take(), IsEmpty());
}

TEST_F(FrontPanel, ATapOnTheReelsSpinsUnlessSomethingThereTakesIt) {
    SceneObject& reels = run.world.addRoot("Reels");
    // Not 1, so that the last check would notice if the tap had reset the scale of the reels.
    reels.place.scale = {0.5F, 0.5F, 1};
    const auto add = [&](float x) -> SceneObject& {
        SceneObject& symbol = reels.addChild("Symbol");
        symbol.place.position.x = x;
        symbol.place.size = {100, 100};
        symbol.add<Panel>();
        return symbol;
    };
    SceneObject &symbol = add(0), &gift = add(200);
    // The gift has the same shape as the symbol; the Button alone makes it keep the tap from the
    // reels.
    gift.add<Button>();
    panel.addSpinArea(reels);
    run.click(gift);
    EXPECT_THAT(take(), IsEmpty());
    run.click(symbol);
    run.frames(10);
    EXPECT_THAT(take(), ElementsAre("reels"));
    EXPECT_EQ(reels.place.scale.x, 0.5F);
}

TEST_F(FrontPanel, AHeldSpinButtonAsksForAutoSpin) {
    // Too short to count as held, so letting go is an ordinary press.
    hold(Spin, 1);
    EXPECT_THAT(take(), ElementsAre("spin", "click"));
    hold(Spin, 1.6F);
    // No "spin" follows on release, because the panel ended the hold once it had asked for auto
    // spin.
    EXPECT_THAT(take(), ElementsAre("auto"));
    // Shows that the ended hold silenced that one release and not the next click.
    run.click(button(Spin));
    session.machine.playsByItself = true;
    hold(Spin, 1.6F);  // which is a press like any other then
    // The first pair comes from the click above, the second from letting go after the hold, which
    // the panel ignored as auto spin was already running.
    EXPECT_THAT(take(), ElementsAre("spin", "click", "spin", "click"));
    // handleButtonHold passes over all but Spin, so here too the release is a press.
    hold(Info, 1.6F);
    EXPECT_THAT(take(), ElementsAre("info"));
}

TEST_F(FrontPanel, BetsKeepToTheLevelsAndLimits) {
    // The levels are 100, 200, 500 and 1000. Without limits, 300 goes up to 500, and 5000 falls
    // back to the highest. A minimum of 250 lifts 100 to 500, and a maximum of 600 lowers 1000 to
    // 500. A maximum of 50 lies below all levels, so the lowest is used.
    const struct {
        std::int64_t min, max, wanted, bet;
    } cases[] = {{0, 0, 300, 500},    {0, 0, 5000, 1000}, {0, 0, 50, 100},     {250, 0, 100, 500},
                 {0, 600, 1000, 500}, {0, 50, 1000, 100}, {250, 400, 200, 200}};
    panel.setBetLevels({100, 200, 500, 1000});
    // The bet starts at 0, to which 100 is the nearest level.
    EXPECT_THAT(bets, ElementsAre(std::pair(0, 100)));
    for (const auto& c : cases) {
        session.min = c.min;
        session.max = c.max;
        panel.setBetMeter(c.wanted);
        EXPECT_EQ(panel.currentBetLevel(), c.bet) << c.wanted << " within " << c.min << " and " << c.max;
    }
    // The limits of the last case, 250 to 400, still hold; setBetMeter would have turned this 100
    // into 200.
    panel.holdBetMeter(100);
    EXPECT_EQ(panel.currentBetLevel(), 100) << "where something was won at it";
}

TEST_F(FrontPanel, TheBetSurvivesNewLevels) {
    panel.setBetLevels({100, 300, 500});
    panel.setBetMeter(300);
    // The bet of 300 moves from index 1 to index 2, so keeping the index would have turned it into
    // 100.
    panel.setBetLevels({50, 100, 300, 500});
    EXPECT_EQ(panel.currentBetLevel(), 300);
    panel.setBetLevels({200, 400});  // both as near
    EXPECT_EQ(panel.currentBetLevel(), 200);
    {
        const engine::ExpectErrors errors;
        // One error is logged, and the levels 200 and 400 remain for the steps below.
        panel.setBetLevels({});
        EXPECT_EQ(errors.lines().size(), 1U);
    }
    sounds.played.clear();
    bets.clear();
    panel.stepBetMeter(+1);
    panel.stepBetMeter(+1);
    // The second step has nowhere to go but is still reported, as a change from 400 to 400.
    EXPECT_THAT(bets, ElementsAre(std::pair(200, 400), std::pair(400, 400)));
    EXPECT_THAT(sounds.played, ElementsAre("bet_up", "error"));
}

TEST_F(FrontPanel, NamesTheGreatestJackpotForTheBet) {
    // Gold alone has a running amount, so the other two are shown by name only.
    jackpots.rolling.set("gold_jackpot", 5'000'123);
    panel.setBetLevels({60, 100, 500, 10'000});
    const auto shown = [&](std::int64_t bet) {
        panel.setBetMeter(bet);
        // The text is read a frame after the bet changes.
        run.frames(1);
        return panel.object().getBelow<FrontPanelProgressiveDisplay>()->text->text();
    };
    EXPECT_EQ(shown(500), "") << "no world has brought them yet";
    // Changed after initialize, so the display has to look at the benefits again and not keep what
    // it saw at first.
    benefits.SiteWideProgressives = true;
    // Below the 100 that silver asks for.
    EXPECT_EQ(shown(60), "");
    EXPECT_EQ(shown(100), "SILVER JACKPOT");
    EXPECT_EQ(shown(500), "GOLD JACKPOT  5,000,123");
    EXPECT_EQ(shown(10'000), "DIAMOND JACKPOT");
    // The subscription follows the jackpot shown last.
    EXPECT_EQ(jackpots.asked, "diamond_jackpot");
}

TEST_F(FrontPanel, WinsAreCountedUpAndMayBeSkipped) {
    int counted = 0;
    const auto count = [&] { counted++; };
    panel.bangMeter(200, 1000, 1, count);
    std::int64_t last = 0;
    // Fifty of the sixty frames of a one-second count, during which the meter may not run
    // backwards or arrive.
    for (int i = 0; i < 50; i++) {
        run.frames(1);
        EXPECT_GE(panel.winMeterValue(), last);
        last = panel.winMeterValue();
    }
    EXPECT_TRUE(panel.isBanging());
    EXPECT_LT(last, 1000);
    // Makes 65 frames in all, a few past the end.
    run.frames(15);
    EXPECT_EQ(panel.winMeterValue(), 1000);
    EXPECT_FALSE(panel.isBanging());
    EXPECT_EQ(counted, 1);

    // This is 2^53 + 1, which as a double rounds to a number ending in 992. The check fails if the
    // last step is calculated and not taken from the target.
    constexpr std::int64_t fortune = 9'007'199'254'740'993;  // more than a double tells apart
    panel.bangMeter(0, fortune, 5, count);
    run.frames(10);
    // Ten frames into a count of about 300: it must jump to the target and call count at once.
    panel.stopWinMeterBang();
    run.frames(1);
    EXPECT_EQ(panel.winMeterValue(), fortune);
    EXPECT_EQ(counted, 2);
    // Longer than the whole count would have taken, so a tween still running would show up as a
    // third call.
    run.frames(400);
    EXPECT_EQ(counted, 2);

    panel.bangMeter(0, 100, 1);
    // The count is completed at 100 first and 0 is written over it; the frames after that would
    // reveal a tween that still writes.
    panel.setWinMeter(0);  // by whoever leaves the machine meanwhile
    run.frames(100);
    EXPECT_EQ(panel.winMeterValue(), 0);

    // With nothing to count, the value is set directly and the callback is left out.
    panel.bangMeter(500, 500, 1, count);
    EXPECT_EQ(panel.winMeterValue(), 500);
    EXPECT_FALSE(panel.isBanging());
    EXPECT_EQ(counted, 2);
}

}  // namespace
}  // namespace pyxa
