/*
 * Walks a simulated player along the board of one world: from the letters to the inbox, from the
 * poster into a machine, and back to the news. Most steps wait for a face's alpha or for a
 * navigation state before the next click, so the steps depend on their order. The same scene, run
 * by the Journey, serves them all.
 */
#include "engine/ui/Canvas.h"
#include "game/boot/proofs/Journey.h"
#include "game/inbox/InboxDialog.h"
#include "game/lobby/AdsPanel.h"
#include "game/lobby/WorldScreen.h"

namespace pyxa {
namespace {

// The board of a new player's world tells of the letter that waits, then of other things, and leads to them.
TEST(Board, TellsWhatIsThereForThePlayer) {
    const engine::TemporaryFolder folder;
    Journey journey(folder.path);
    const Guard quiet = journey.get<Guards>().holdPopups("Journey");
    journey.get<Navigation>().goTo(NavigationState::World, "welcome_vegas");
    journey.runUntil([&] { return journey.isAt(NavigationState::World); });
    auto& world = dynamic_cast<WorldScreen&>(*journey.get<Navigation>().current());
    world.machines().turnTo(0);
    journey.look("board-letters");
    const SceneObject& letters = *journey.run.world.find("welcome_vegas_board")->find("Face");
    journey.runUntil([&] { return letters.get<CanvasGroup>()->alpha == 1; });
    journey.runUntil([&] { return letters.get<CanvasGroup>()->alpha < 1; });  // the next one comes
    // The face is already fading when this click comes, and it still has to open the inbox.
    journey.run.click(letters);
    const auto* ui = journey.run.world.find("UI");
    journey.runUntil([&] { return ui->getBelow<InboxWidget>() != nullptr; });
    journey.run.frames(60);
    journey.run.click(ui->getBelow<InboxWidget>()->Close->object());
    // The parent of Window carries the CanvasGroup that fades, and it takes the click.
    const SceneObject& poster = *journey.run.world.find("welcome_vegas_board")->find("Window")->parent();
    journey.runUntil([&] { return poster.get<CanvasGroup>()->alpha == 1; });
    journey.look("board-poster");
    journey.run.click(poster);
    journey.runUntil([&] { return journey.isAt(NavigationState::Slot); });
    journey.run.stage.reshape(Stage::fit({1280, 960}));  // its world is built anew, out of sight
    journey.run.frames(2);
    journey.get<Navigation>().goBack();
    journey.runUntil([&] { return journey.isAt(NavigationState::World); });
    // Looked up afresh, since the reshaping has replaced the world that the earlier references
    // belong to.
    const SceneObject& news = *journey.run.world.find("welcome_vegas_board")->find("News");
    const auto isSeen = [](const auto& face) { return face->template get<CanvasGroup>()->alpha == 1; };
    journey.runUntil([&] { return std::ranges::any_of(news.children(), isSeen); });
}

}  // namespace
}  // namespace pyxa
