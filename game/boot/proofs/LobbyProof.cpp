/*
 * Plays the lobby and its machines as a visitor would, and checks what can be seen and pressed
 * there: snow, signs, jackpots, dialogs, the mouse wheel and Escape. LobbyVisitor adds travelling,
 * resizing and the daily wheel to Buyer; Lobby prepares players by changing their documents in the
 * casino's database between two sessions. Whatever asks for the machine or the current screen
 * needs go() first, since it reads what Navigation shows at that moment. Frames are run between an
 * action and its check, so that movements can end. The proofs of faces need no game and read the
 * symbols of the titles alone.
 */
#include <gmock/gmock.h>

#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "core/ui/UISubsystem.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/Journey.h"
#include "game/lobby/MachineFace.h"
#include "game/lobby/WorldScreen.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/Told.h"
#include "server/Database.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/machines/Titles.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {
namespace {

// Somebody who looks round and presses Escape.
struct LobbyVisitor : Buyer {
    using Buyer::Buyer;

    // Waits for the id as well as the kind of place, since the kind alone would hold at once on
    // the way from one machine to another. At a machine it also waits until play is possible, so
    // that callers can spin or leave straight away.
    void go(NavigationState place, std::string id = "") {
        auto& navigation = game.get<Navigation>();
        navigation.goTo(place, id);
        waitUntil([&] { return navigation.place().Destination == place && navigation.place().DestinationId == id; });
        if (place == NavigationState::Slot) waitUntil([this] { return machine().isIdle(); });
        run.frames(60);
    }
    // Needs a visitor who stands at a machine: the cast to a reference throws std::bad_cast on
    // another screen.
    BaseSlotGame& machine() { return dynamic_cast<MachineScreen&>(*game.get<Navigation>().current()).machine(); }
    bool isAtMachine() { return game.get<Navigation>().place().Destination == NavigationState::Slot; }
    bool hasDialog() { return game.get<UISubsystem>().isAnyGameDialogsActive() || isTold(); }
    void escape() {
        run.frame(1 / 60.0F, {{.kind = engine::InputEvent::Kind::KeyDown, .text = "Escape"}});
        run.frames(30);
    }
    void resize(Vec2 window) {
        // The stage takes its shape first, because the zoom is reckoned from its new width. A
        // window 2560 wide over a stage 1280 wide gives a zoom of 2, which is also the most that
        // is set.
        run.stage.reshape(Stage::fit(window));
        run.setZoom(std::min(2.0F, window.x / run.stage.size.x));
        run.frames(120);
    }
    void turnWheel() {
        auto& bonus = game.get<DailyBonus>();
        waitUntil([&] { return bonus.isReady(); });
        click("DAILY");
        waitUntil([this] { return sees<WheelDialogWidget>() != nullptr; });
        // The wait ends when the dialog is gone, or when the total has been there and has vanished
        // while the dialog stays. Without this flag the moments before the total appears would
        // look like the end. The name hides isTold() of the visitor inside the lambda.
        bool isTold = false;  // what it brings
        waitUntil([&] {
            const auto* wheel = sees<WheelDialogWidget>();
            if (!wheel || (isTold && !wheel->TotalText)) return true;
            if (wheel->TotalText) {
                isTold = true;
                press(wheel->Button);
            }
            return false;
        });
    }
};

struct Lobby : BusyCasino {
    // Takes pairs of a JSON path and an SQL expression: "'$.Worlds', 6" sets Worlds to 6. The text
    // becomes part of the statement, so the database works out calculations in it. There is no
    // condition, so the documents of all players in this casino change.
    void change(const std::string& values) {
        server::Database(folder.path + "/casino/players.db")
            .run(("UPDATE players SET document = json_set(document, " + values + ")").c_str(), {});
    }
    // Plays one short session so that the player exists in the casino, and returns the folder for
    // the next. The first steps are marked as seen, and their sender must have finished before the
    // game ends, or the casino might not know of them. The document is changed only after that
    // game is gone, so that no running session works with the former values.
    std::string guest(const std::string& values) {  // who has been here
        const std::string home = newcomer();
        {
            LobbyVisitor player(home);
            player.game.get<FirstSteps>().setAllSeen();
            player.waitUntil(
                [&] { return !player.game.get<IStatsService>().getReliableSender("First steps").isBusy(); });
            player.game.end(player.run);
        }
        change(values);
        return home;
    }
};

// --- Seasons -------------------------------------------------------------------------------------------------------

// It snows on the map and in the worlds, but neither in machines nor in summer, nor while newcomers are led round.
TEST_F(Lobby, WearsTheSeason) {
    using namespace std::chrono;
    clock.setDevice(UtcTime(sys_days(2027y / 7 / 10)));
    const auto isSnowing = [](LobbyVisitor& player) {
        player.run.frames(120);
        // Air that is missing, inactive or still fading counts as no snow. The frames before give
        // a fade the time to reach its end.
        const SceneObject* air = player.run.world.find("Air");
        return air && air->active() && air->get<CanvasGroup>()->alpha == 1;
    };
    const std::string home = guest("'$.Resources.credits', 5000000");
    {
        LobbyVisitor player(home);
        player.go(NavigationState::Map);
        EXPECT_FALSE(isSnowing(player));
        player.game.end(player.run);
    }
    // From 10 July, 180 days lead to 6 January, so the same player comes back in winter.
    clock.advance(hours(24 * 180));
    {
        LobbyVisitor player(home);
        player.go(NavigationState::Map);
        EXPECT_TRUE(isSnowing(player));
        player.look("winter");
        player.go(NavigationState::Slot, "Machine162");
        EXPECT_FALSE(isSnowing(player));
        player.go(NavigationState::World, "welcome_vegas");
        EXPECT_TRUE(isSnowing(player));
        player.game.end(player.run);
    }
    // It is still winter, so only being new keeps the snow away here.
    LobbyVisitor newcomer(this->newcomer(), {.isNewcomer = true});
    EXPECT_FALSE(isSnowing(newcomer));
}

// --- Signs ---------------------------------------------------------------------------------------------------------

struct Piece {
    std::string name;
    Rect area;  // on the screen
};

// Gives the smallest rectangle round all visible graphics at and below the object. The corners
// start inside out, at 1e9 and -1e9, so that the first graphic replaces both. If nothing is
// visible the width stays negative, about -2e9, and piecesOf relies on that to leave the object
// out.
Rect seen(const SceneObject& object) {
    Vec2 low{1e9F, 1e9F}, high{-1e9F, -1e9F};
    for (const Graphic* graphic : object.getAllBelow<Graphic>()) {
        // Graphics without any opacity would widen the area although nobody sees them.
        if (!graphic->object().activeInHierarchy() || graphic->color.a <= 0) continue;
        const Rect area = Stage::current().areaOf(graphic->object());
        low = {std::min(low.x, area.x), std::min(low.y, area.y)};
        high = {std::max(high.x, area.x + area.width), std::max(high.y, area.y + area.height)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Signs, names and worlds that are in sight.
std::vector<Piece> piecesOf(LobbyVisitor& player) {
    std::vector<Piece> pieces;
    // What is missing, inactive or invisible adds no piece, so signs can be asked for that this
    // player doesn't have. The least number of pieces in expectRoom keeps a nearly empty list from
    // passing.
    const auto add = [&](const std::string& name, const SceneObject* object) {
        if (object && object->activeInHierarchy() && seen(*object).width > 0) pieces.push_back({name, seen(*object)});
    };
    for (const char* sign :
         {"HOURLY", "DAILY", "BoxesMedal", "MCIcon", "InboxButton", "GameIcon", "OfferButton", "NeverEnding", "STORE",
          "DEAL", "Sign", "Tier", "Goals", "AllMachines", "Bingo", "Settings"})
        add(sign, player.run.world.find(sign));
    SceneObject& screen = player.game.get<Navigation>().current()->object();
    for (const char* part : {"Strip", "Earlier", "Later", "Back"}) add(part, screen.find(part));
    const SceneObject* places = screen.find("Places");
    // On a screen without Places the loop goes over the children of the screen merely to have a
    // list, and skips each of them.
    for (const auto& place : places ? places->children() : screen.children()) {
        SceneObject* name = place->find("topper");
        if (!places || !name) continue;
        const Rect area = seen(*name);
        // A name that shows less than 2 units at either edge is taken as out of sight. One that
        // shows more is kept, and expectRoom then demands that it fits the screen to within 1
        // unit.
        if (area.x + area.width < 2 || area.x > player.run.stage.size.x - 2) continue;
        // The name goes before the world itself, and shares its first word with it. expectRoom
        // needs both to tell that they belong together.
        add(place->name + " name", name);
        add(place->name + " state", place->find("world/pill"));
        add(place->name, place->find("back") ? place->find("back") : place->find("Landmark"));
    }
    return pieces;
}

// Compares each piece with those after it, so that a pair is looked at once, and demands that each
// lies within the width of the screen.
void expectRoom(LobbyVisitor& player) {
    const std::vector<Piece> pieces = piecesOf(player);
    EXPECT_GT(pieces.size(), 10U);
    for (std::size_t i = 0; i < pieces.size(); i++) {
        const Rect& a = pieces[i].area;
        EXPECT_TRUE(a.x > -1 && a.x + a.width < player.run.stage.size.x + 1) << pieces[i].name << " leaves the screen";
        for (std::size_t k = i + 1; k < pieces.size(); k++) {
            const Rect& b = pieces[k].area;
            // Width and height of what two pieces share; negative if they lie apart. One from 0 to
            // 100 and one from 90 to 150 share min(100, 150) - max(0, 90) = 10. Both must exceed 1
            // to count, so edges that touch are allowed.
            const float x = std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x);
            const float y = std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y);
            // For a place called downtown, "downtown name" gives "downtown", with which "downtown
            // state" and "downtown" begin, so these may overlap. A name without a space is kept
            // whole, as substr then runs to the end.
            const std::string owner = pieces[i].name.substr(0, pieces[i].name.find(' '));
            const bool isOwn = pieces[k].name.starts_with(owner);  // a name stands on its world
            EXPECT_FALSE(x > 1 && y > 1 && !isOwn)
                << pieces[i].name << " and " << pieces[k].name << ": " << x << " x " << y;
        }
    }
}

// Words belong to the sign that they stand on.
void expectAnswers(LobbyVisitor& player) {
    for (const char* sign : {"HOURLY", "DAILY", "BoxesMedal", "MCIcon", "InboxButton", "GameIcon", "OfferButton"}) {
        const SceneObject* object = player.run.world.find(sign);
        if (!object || !object->activeInHierarchy()) continue;
        for (const Label* words : object->getAllBelow<Label>()) {
            // Finds what a press on the words would hit, then climbs to the nearest parent with a
            // Button. If there is none up to the root, the pointer ends as null and the check
            // fails.
            const SceneObject* pressed = player.run.stage.at(player.run.stage.toScreen(words->object()));
            while (pressed && !pressed->get<Button>()) pressed = pressed->parent();
            EXPECT_TRUE(pressed) << sign << " doesn't answer where it says " << words->text();
        }
    }
}

TEST_F(Lobby, LetsNoSignCoverAnother) {
    struct Window {
        const char* name;
        Vec2 size;
    };
    for (const int worlds : {1, 3, 9}) {
        // The level grows with the worlds: 1, 3 and 9 worlds give levels 1, 17 and 65.
        LobbyVisitor player(
            guest("'$.Worlds', " + std::to_string(worlds) + ", '$.Level.Level', " + std::to_string(worlds * 8 - 7)));
        for (const Window& window :
             {Window{"usual", {1280, 720}}, {"large", {2560, 1440}}, {"tall", {1280, 800}}, {"narrow", {900, 1100}}}) {
            player.resize(window.size);
            for (const auto place : {NavigationState::Map, NavigationState::World}) {
                SCOPED_TRACE(std::to_string(worlds) + " worlds, " + window.name + ", " + std::string(enumName(place)));
                // Downtown is visited only by players with more than one world; the one with a
                // single world goes to welcome_vegas.
                player.go(place, place == NavigationState::Map ? "" : worlds == 1 ? "welcome_vegas" : "downtown");
                player.run.frames(300);  // until nothing speaks any more
                player.look("lobby-" + std::to_string(worlds) + "-" + window.name + "-" + std::string(enumName(place)));
                expectRoom(player);
                expectAnswers(player);
            }
        }
    }
}

// --- A visit -------------------------------------------------------------------------------------------------------

TEST_F(Lobby, BeginsASecondDayWithTheWheel) {
    // The database reckons in seconds, takes off a minute and multiplies by 1000 for milliseconds,
    // so the wheel has been ready for a minute when the player comes.
    const std::string home = guest("'$.Bonuses.DailyReadyAt', (strftime('%s') - 60) * 1000, '$.Level.Level', 9");
    LobbyVisitor player(home, {.isNewcomer = true, .seesOffers = true});
    // Each round is 5 frames of 0.1 seconds, so 200 rounds are 100 seconds in which nothing may
    // open by itself. That is why half of i gives the seconds.
    for (int i = 0; i < 200; i++) {
        player.run.frames(5, 0.1F);
        ASSERT_FALSE(player.hasDialog()) << "after " << i / 2 << " seconds";
    }
    player.turnWheel();
    int told = 0;
    for (int i = 0; i < 300; i++) {
        player.run.frames(3, 0.1F);
        // Game time runs far ahead of real time here: 300 rounds make at least 90 seconds. The
        // short sleep leaves some real time for work that isn't done in frames.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        if (!player.hasDialog()) continue;
        player.run.frames(30);
        player.look("told-" + std::to_string(told++));
        // Escape is repeated until nothing is open, so pages that follow each other directly count
        // as one thing told.
        player.waitUntil([&] {
            player.escape();
            return !player.hasDialog();
        });
    }
    EXPECT_LE(told, 2) << "the last page of the wheel, and one thing that comes unasked";
}

TEST_F(Lobby, TellsWhichWorldTakesHigherBets) {
    LobbyVisitor player(newcomer());
    player.go(NavigationState::Slot, "Machine001");
    player.game.get<HighestBetSignal>().dispatch();
    player.run.frames(10);
    const auto told = player.run.world.find("HigherBets")->getAllBelow<Label>();
    ASSERT_FALSE(told.empty());
    EXPECT_EQ(told.back()->text(), "Higher bets in Downtown");
    player.game.get<SlotGameBeginSignal>().dispatch({});
    EXPECT_FALSE(Told::isAny(player.run.world)) << "it covers the reels";
    // It is told once more because the spin has already cleared it. Only so does the next check
    // prove that leaving the machine clears it too.
    player.game.get<HighestBetSignal>().dispatch();
    player.go(NavigationState::World, "welcome_vegas");
    EXPECT_FALSE(Told::isAny(player.run.world)) << "there are no bets";
}

// Its GRAND consists of what the smaller ones gather. Red Canyon takes no less than 250 coins, also from those who have
// chosen 50; what they read there of machines in other worlds is for 50 all the same.
TEST_F(Lobby, TellsOutsideWhatAMachinesGreatestJackpotIsWorth) {
    LobbyVisitor player(guest("'$.Worlds', 6"));
    player.game.get<IStatsService>().setStat(StatsKeys::CHOSEN_BET, 50);
    const auto told = [&](std::string_view machine) {
        std::vector<std::string> words;
        for (const Label* label : player.run.world.find(machine)->getAllBelow<Label>(true))
            words.push_back(label->text());
        return words;
    };
    player.go(NavigationState::World, "welcome_vegas");
    player.go(NavigationState::Slot, "Machine134");
    player.go(NavigationState::World, "welcome_vegas");  // before it
    // 73,750 is 1,475 times the chosen bet of 50. Other labels may stand there too, so only these
    // two are required.
    EXPECT_THAT(told("Machine134"), testing::IsSupersetOf({"GRAND", "73,750"}));
    player.go(NavigationState::World, "red_rock");
    // 500,000 is 2,000 times the 250 coins that are the least here.
    EXPECT_THAT(told("Machine016"), testing::IsSupersetOf({"MEGA", "500,000"}));
    player.click("AllMachines");
    player.waitUntil([&] { return player.run.world.find("Machine134") != nullptr; });
    // The list is opened from red_rock, where bets begin at 250, and must still show the same sum
    // as in welcome_vegas.
    EXPECT_THAT(told("Machine134"), testing::Contains("73,750"));
}

// Each notch of a wheel brings the next machine. A swipe on a touchpad is many at once, and goes on by a few.
TEST_F(Lobby, FollowsAWheelAndATouchpadThroughTheStreet) {
    LobbyVisitor player(newcomer());
    player.go(NavigationState::World, "welcome_vegas");
    Arc& machines = dynamic_cast<WorldScreen&>(*player.game.get<Navigation>().current()).machines();
    const auto frontAfter = [&](int notches, int framesBetween) {
        // Each count starts at the first machine, without what the former call has left.
        machines.turnTo(0, true);
        for (int i = 0; i < notches; i++) {
            player.run.frame(1 / 60.0F, {{.kind = engine::InputEvent::Kind::Wheel,
                                          .position = player.run.stage.toScreen(machines.object()),
                                          .wheel = {0, -1}}});
            player.run.frames(framesBetween);
        }
        player.run.frames(60);
        return machines.front();
    };
    // With 2 frames after each notch, 5 notches must lead exactly 5 machines on.
    EXPECT_EQ(frontAfter(5, 2), 5);
    // Here 20 notches come in 20 successive frames, and only 3 to 8 machines may go by.
    EXPECT_THAT(frontAfter(20, 0), testing::AllOf(testing::Gt(2), testing::Lt(9)));
}

// Half of all machines have bars: nobody knows one by them.
TEST(Faces, ShowNoMoreThanOneBar) {
    const auto isBar = [](const SymbolLook& symbol) {
        return symbol.role == "bar" || symbol.role == "bar2" || symbol.role == "bar3";
    };
    for (const MachineEntry* machine : titles()) {
        // Looks at the symbols that stand for a machine, not at all that it has, and does so for
        // each title. Bars of all three roles are counted together, so two different ones are
        // already too many.
        const auto known = symbolsKnownOf(machine->Name, SlotThinConfigAsset::of(*machine).Symbols);
        EXPECT_LT(std::ranges::count_if(known, isBar), 2) << machine->Title;
    }
}

TEST(Faces, ShowWholeSymbols) {
    const MachineEntry& machine = *findTitle("Machine073");
    EXPECT_EQ(symbolsKnownOf(machine.Name, SlotThinConfigAsset::of(machine).Symbols).front().file, "Machine073/hoop");
}

// --- Escape --------------------------------------------------------------------------------------------------------

TEST_F(Lobby, LeavesNoGameInPlayByEscape) {
    LobbyVisitor player(newcomer());
    player.go(NavigationState::Slot, "Machine003");
    const auto hasMenu = [&] { return player.run.world.find("Menu") != nullptr; };
    // Something must be told first, or the first Escape would open the menu instead of closing it.
    player.waitUntil([&] { return Told::isAny(player.run.world); });
    player.escape();  // closes what is told, and that alone
    EXPECT_FALSE(Told::isAny(player.run.world) || hasMenu());
    // With nothing in the way, the first Escape opens the menu and the second closes it.
    for (const bool isOpen : {true, false}) {
        player.escape();
        EXPECT_EQ(hasMenu(), isOpen);
        player.look(isOpen ? "menu" : "no-menu");
    }
    player.run.click(*player.run.world.find("WakeGiant")->children().front());
    player.run.frames(60);
    // The reference is kept beyond the next Escape, because the question is only hidden then and
    // its object stays.
    const SceneObject& question = *player.run.world.find("Question");
    ASSERT_TRUE(question.activeInHierarchy());
    player.escape();
    player.run.frames(60);
    EXPECT_FALSE(question.activeInHierarchy());
    EXPECT_FALSE(hasMenu());

    // The play has begun when Escape comes, and it may neither lead away from the machine nor open
    // the menu.
    player.machine().play();
    player.run.frames(10);
    player.escape();
    EXPECT_TRUE(player.isAtMachine());
    EXPECT_FALSE(hasMenu());
    player.game.end(player.run);
}

// They can be pressed, so they answer.
TEST_F(Lobby, ClosesWhatOpensForWhoeverPressesAtOnce) {
    LobbyVisitor player(newcomer());
    for (const char* opener : {"Goals", "Tier"}) {
        SCOPED_TRACE(opener);
        player.run.click(*player.run.world.find(opener));
        // Looks for the button anew each time, since it comes and goes with what was opened. It
        // has to be gone at the end of the first round, or the second would find the old one.
        const auto button = [&] { return player.run.world.find("close"); };
        player.waitUntil([&] { return button() && isInteractable(*button()); });
        player.run.click(*button());
        player.run.frames(60);
        EXPECT_FALSE(button());
    }
}

TEST_F(Lobby, BuysNothingByEscape) {
    LobbyVisitor player(newcomer());
    player.turnWheel();
    // turnWheel() may return while the dialog changes its page. Escape is pressed only once the
    // dialog is active again, and must then close it without opening the till.
    player.waitUntil([&] {  // one more spin is for sale
        const auto* wheel = player.sees<WheelDialogWidget>();
        return wheel && wheel->state() == WidgetState::Activated;
    });
    player.escape();
    player.run.frames(60);
    EXPECT_FALSE(player.sees<WheelDialogWidget>());
    EXPECT_FALSE(player.sees<TillWidget>());
}

TEST_F(Lobby, LetsGlimGoByEscape) {
    LobbyVisitor player(newcomer(), {.isNewcomer = true});
    player.waitUntil([&] {
        // Other dialogs may come before the host, and Escape clears them away. Once the host is
        // there it is no longer pressed, so the frames below show the host undisturbed.
        if (!player.sees<HostWidget>()) player.escape();
        return player.sees<HostWidget>() != nullptr;
    });
    player.run.frames(60);
    player.look("glim");
    player.escape();
    player.run.frames(60);
    EXPECT_FALSE(player.sees<HostWidget>());
}

// Who presses on and on hears all about the list of machines, and doesn't land in one of them meanwhile.
TEST_F(Lobby, LetsGlimFinishForWhoeverIsInAHurry) {
    LobbyVisitor player(guest("'$.Worlds', 2"), {.isNewcomer = true});
    player.click("AllMachines");
    player.waitUntil([&] { return player.sees<HostWidget>() && player.run.world.find("Machine162"); });
    // The place on the screen is taken once, and the same spot is pressed from then on, whatever
    // lies over it.
    const Vec2 machine = player.run.stage.toScreen(*player.run.world.find("Machine162"));
    player.waitUntil([&] {
        player.run.frame(1 / 60.0F, {{.kind = engine::InputEvent::Kind::PointerMove, .position = machine},
                                     {.kind = engine::InputEvent::Kind::PointerDown, .position = machine},
                                     {.kind = engine::InputEvent::Kind::PointerUp, .position = machine}});
        player.run.frames(3);
        // Landing in the machine ends the wait too, so that a mistake shows in the check below and
        // not as a wait without end.
        return player.isAtMachine() ||
               player.game.get<IStatsService>().getStat(StatsKeys::WorldsNavigation::FTUE_FAVORITE_SLOTS_COMPLETE) > 0;
    });
    EXPECT_FALSE(player.isAtMachine());
}

}  // namespace
}  // namespace pyxa
