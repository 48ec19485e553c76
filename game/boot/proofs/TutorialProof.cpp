#include "app/api/IServerAPIv2.h"
#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Journey.h"
#include "game/inbox/InboxDialog.h"
#include "game/lobby/TargetPopup.h"
#include "game/tutorial/HostDialog.h"
#include "game/tutorial/Welcome.h"

namespace Kelvra::Pyxa {
namespace {

// Somebody who has never played and does what Glim tells them.
struct Newcomer : Journey {
    explicit Newcomer(const std::string& folder) : Journey(folder, true) {}

    template <class T>
    T* sees() const {
        const SceneObject* ui = run.world.find("UI");
        T* widget = ui ? ui->getBelow<T>() : nullptr;
        return widget && widget->State() == WidgetState::Activated ? widget : nullptr;
    }
    bool knowsAll() const { return get<IStatsService>().getStat(StatsKeys::FTUE_STEP_THREE_COMPLETE) > 0; }

    // The next thing that there is to press; none: they have to wait.
    ButtonWidget* next() const {
        if (const auto* bonus = sees<WelcomeBonusWidget>()) return bonus->PlayButton.get();
        if (const auto* wheel = sees<WheelDialogWidget>())
            return wheel->TotalText ? wheel->Button.get() : wheel->CloseButton.get();
        if (const auto* host = sees<HostWidget>())
            return host->Place->object().active() ? host->Place.get() : nullptr;
        if (const auto* goals = sees<TargetPopupWidget>()) return goals->CloseButton.get();
        return nullptr;
    }
    // Does one thing, and tells whether there was one before all was said.
    bool follow(const std::string& name) {
        if (isAt(NavigationState::Slot)) {
            get<Navigation>().goTo(NavigationState::Map);
            run.frames(10);
            return true;
        }
        runUntil([this] {
            if (next() || knowsAll() || isAt(NavigationState::Slot)) return true;
            run.frames(20);
            return false;
        });
        look(name);
        ButtonWidget* button = next();
        if (!button) return !knowsAll();
        run.click(button->object());
        run.frames(60);
        return true;
    }
};

TEST(Tutorial, LeadsFromTheFirstCoinsToTheLastWord) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    for (int step = 0; player.follow("step" + std::to_string(step)); step++) ASSERT_LT(step, 30);
}

}  // namespace
}  // namespace Kelvra::Pyxa
