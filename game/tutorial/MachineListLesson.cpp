/*
 * Leads the player to the button of the machine list and explains the list once it is open. An
 * arrival or a newly opened world can start offer(), which has Glim point at the button and then
 * clicks it; this click and the player's own both lead to explain() through listOpened. The list
 * and the favorites are two steps, each with a done mark and a count in the stats, from which
 * isOpen() decides. Once the list step is closed, remind() points at the button with a bubble
 * instead.
 */
#include "game/tutorial/MachineListLesson.h"

#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "core/ui/UISubsystem.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/Bubble.h"
#include "game/lobby/LobbyButtons.h"
#include "game/lobby/MachineList.h"
#include "game/lobby/WorldOpening.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/Guards.h"
#include "game/ui/Told.h"
#include "game/worlds/FavoritesSubsystem.h"

namespace pyxa {
namespace {

using Keys = StatsKeys::WorldsNavigation;

constexpr std::int64_t offers = 2;  // that the player may leave alone
constexpr std::int64_t reminders = 3;
constexpr float untilReminder = 2;  // seconds

}  // namespace

const MachineListLesson::Step MachineListLesson::list{Keys::FTUE_WORLDS_NAVIGATION_COMPLETE,
                                                      Keys::FTUE_STEP_1_SKIPP_COUNT};
const MachineListLesson::Step MachineListLesson::favorites{Keys::FTUE_FAVORITE_SLOTS_COMPLETE,
                                                           Keys::FTUE_STEP_2_SKIPP_COUNT};

void MachineListLesson::construct() {
    _playerArrivedSignal->addListener<&MachineListLesson::onArrived>(*this);
    _worldOpeningPopupCloseSignal->addListener<&MachineListLesson::onWorldOpened>(*this);
    _buttons->listOpened.add<&MachineListLesson::onListOpened>(*this);
}

// What was offered in this run for the last time may still be explained in it.
bool MachineListLesson::isOpen(const Step& step) const {
    // Steps are told apart by address, so pass the static members themselves, not copies.
    if (&step == &favorites && !_favorites->isOpen()) return false;
    // In the second run offer() raises the count from 1 to 2 and sets _isOffered: 2 < 3, so the
    // step stays open. In the third run 2 < 2 fails, and it is closed.
    return _stats->getStat(step.isDone) == 0 && _stats->getStat(step.skips) < offers + (_isOffered ? 1 : 0);
}

bool MachineListLesson::isAnythingOpen() const {
    return isListThere() && !_isSkipped && _firstSteps->mayMoreFollow() && (isOpen(list) || isOpen(favorites));
}

// The casino may do without it.
bool MachineListLesson::isListThere() const {
    return _buttons->listButton().active();
}

void MachineListLesson::onArrived() {
    if (isAnythingOpen()) start(offer());
    // With the list closed but the favorites open, both routines start.
    if (!isOpen(list) && _guards->isInLobby()) start(remind());
}

// Those who know the list, for the first few times.
Routine MachineListLesson::remind() {
    const std::int64_t told = _stats->getStat(Keys::EXPLANATION_TOOLTIP_SHOW);
    if (told >= reminders || !isListThere()) co_return;
    co_await seconds(untilReminder);
    // The count goes up only when the bubble really appears, so a reminder dropped here isn't used
    // up.
    if (!_guards->isQuiet()) co_return;
    _stats->postStat(Keys::EXPLANATION_TOOLTIP_SHOW, POSTStatOperation::set, told + 1);
    showBubble(_buttons->listButton(), {0, -86}, "Find every machine here");
}

void MachineListLesson::onWorldOpened() {
    // Only the favorites count here; a list that is still unexplained waits for the next arrival.
    if (!_isOffered && isAnythingOpen() && isOpen(favorites)) start(offer());
}

Routine MachineListLesson::offer() {
    {
        const auto suits = [this] {  // not at a machine, where the button isn't
            return isAnythingOpen() && _guards->isInLobby();
        };
        const auto turn = _guards->waitToInterrupt({"machine_list", suits, Interruption::Lesson});
        co_await turn;
        // Counted before Glim speaks, so that leaving in the middle uses up an offer too.
        // Favorites that aren't open yet keep both of theirs.
        for (const Step* step : {&list, &favorites}) {
            if (isOpen(*step)) _stats->postStat(step->skips, POSTStatOperation::incr, 1);
        }
        _isOffered = true;
        const auto heard = speak(
            *_uiManager,
            {.Lines = {{.Text = "Looking for a machine?", .Hint = "Click here.", .About = _buttons->listButton()}},
             .IsPressAwaited = true,
             .Skipped = [this] { skip(); }});
        co_await heard;
        if (heard->isError() || !heard->result()) co_return;
    }
    _buttons->listButton().get<Button>()->click();
}

Routine MachineListLesson::explain(WidgetMonitor opened) {
    if (!isAnythingOpen()) co_return;
    const Guard popups = _guards->holdPopups("Machine list");
    auto& pages = dynamic_cast<WorldsNavigationWidget&>(*opened);
    {
        const Guard screen = _guards->lockScreen(false);  // until it stands
        co_await pages.View->scrollTo(0);
    }
    // The list may have been closed during the scrolling, and pages refers into it.
    if (!opened) co_return;
    // Read once before the speech, so that the steps completed below are those the lines were
    // about.
    const bool isFirst = isOpen(list), bringsFavorites = isOpen(favorites);
    std::vector<HostLine> lines;  // at one go: between two speeches, whoever is in a hurry would press a machine
    if (isFirst) {
        lines = {{.Text = "Every world and its machines, all in one place!"},
                 {.Text = "Scroll on, or click a place on the road.", .About = pages.Rail}};
    }
    if (bringsFavorites) {
        const Ref<SceneObject> room = pages.Pages->find("Free");
        const char* here = isFirst ? "And this place is for your favorites!" : "Look, a place for your favorites!";
        lines.push_back({.Text = here, .About = room});
        lines.push_back({.Text = "Hold a machine for a moment to keep it here.", .About = room});
    }
    co_await speak(*_uiManager, {.Lines = std::move(lines), .Skipped = [this] { skip(); }});
    // After a skip, complete() would overwrite the counts that skip() has just set.
    if (_isSkipped || !opened) co_return;
    if (isFirst) complete(list);
    if (bringsFavorites) complete(favorites);
    beckon(pages);
}

// One of the machines in sight invites the player.
void MachineListLesson::beckon(WorldsNavigationWidget& list) {
    std::vector<MachineCell*> machines = list.Pages->getAllBelow<MachineCell>();
    const Stage& stage = Stage::current();
    // Only machines wholly in sight from top to bottom stay: on a stage 700 high, a cell at 600
    // that is 150 high ends at 750 and drops out.
    std::erase_if(machines, [&](const MachineCell* machine) {
        const Rect area = stage.areaOf(machine->object());
        return machine->isLocked() || area.y < 0 || area.y + area.height > stage.size.y;
    });
    if (machines.empty()) return;
    MachineCell& chosen = *machines[Random().below(static_cast<std::uint32_t>(machines.size()))];
    chosen.object().getOrAdd<ClipPlayer>().play("heartbeat", true);
}

void MachineListLesson::complete(const Step& step) {
    _stats->postStat(step.isDone, POSTStatOperation::set, 1);
    _stats->postStat(step.skips, POSTStatOperation::set, 0);
}

void MachineListLesson::skip() {
    // The counts alone wouldn't end it in a run with an offer, where 2 < 3 still holds. Favorites
    // that aren't open yet are left untouched and may be offered in a later run.
    _isSkipped = true;
    for (const Step* step : {&list, &favorites}) {
        if (isOpen(*step)) _stats->postStat(step->skips, POSTStatOperation::set, offers);
    }
}

}  // namespace pyxa
