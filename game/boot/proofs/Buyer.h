/*
 * Lets a simulated player shop and compares what their game shows with what the casino has booked.
 * A Buyer is ready once it is signed in and some place is open. owned() then asks the running game
 * for a balance and booked() asks the server, while answer() presses the button of the dialog on
 * top, so that calling it repeatedly works through a purchase. BusyCasino gives each new player a
 * folder of their own, so that many can use one casino.
 */
#pragma once
#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "game/bonuses/GiftDialog.h"
#include "game/boot/proofs/Trouble.h"
#include "game/navigation/Navigation.h"
#include "game/store/Till.h"
#include "game/store/TransactionComplete.h"
#include "server/Database.h"

namespace pyxa {

// Somebody with play money, who answers whatever stands between them and what they want.
struct Buyer : Player {
    static constexpr std::int64_t welcome = 20'000'000, purse = 2000;

    explicit Buyer(const std::string& folder, const Visit& visit = {}) : Player(folder, visit) {
        waitUntil([this] { return isIn() && game.get<Navigation>().current(); });
        run.frames(60);
    }

    std::int64_t owned(const char* key) { return game.get<PlayerResources>().getResource(key); }
    // Runs the game until the reply is there. An error gives -1, so that a failed request cannot
    // pass for an empty account.
    std::int64_t booked(const char* key) {  // by the casino
        const auto resources = game.get<IServerAPI>().ask(calls::getResources);
        waitUntil([&] { return resources->isDone(); });
        return resources->isError() ? -1 : sum(resources->result().Data->Items, key);
    }
    void expectBooked() {
        for (const char* key : {ResourcesKeys::CREDITS, ResourcesKeys::VIP_POINTS, ResourcesKeys::PLAY_MONEY}) {
            EXPECT_EQ(owned(key), booked(key)) << key;
        }
    }
    // A missing or inactive object is passed over, so callers may repeat this in a loop until the
    // object turns up.
    void click(std::string_view name) {
        SceneObject* object = run.world.find(name);
        if (object && object->activeInHierarchy()) run.click(*object);
    }
    std::vector<Ref<ButtonWidget>> answers() {
        std::vector<Ref<ButtonWidget>> answers;
        if (const auto* alert = sees<AlertWidget>()) answers.push_back(alert->PositiveButton);
        if (const auto* till = sees<TillWidget>()) answers.push_back(till->BuyButton);
        if (const auto* gift = sees<GiftWidget>()) answers.push_back(gift->TapArea);
        if (const auto* complete = sees<TransactionCompleteWidget>()) answers.push_back(complete->CollectButton);
        return answers;
    }
    // The buttons are gathered twice because a dialog may close during the 60 frames. Only the
    // second list is pressed, and a button in it may be null.
    bool answer() {  // what lies on top; false: nobody asks, or only behind something else
        if (answers().empty()) return false;
        run.frames(60);  // until it is there, if it stays
        const auto open = answers();
        const auto top =
            std::ranges::find_if(open, [&](const auto& each) { return each && isOnTop(each->object(), run); });
        if (top == open.end()) return false;
        run.click((*top)->object());
        run.frames(2);
        return true;
    }
    void look(const std::string& name) {
        if (const char* folder = std::getenv("PYXA_PICTURES")) {
            run.picture()->writePng(std::string(folder) + "/" + name + ".png");
        }
    }
};

// A casino that many come to for the first time.
struct BusyCasino : TroubledCasino {
    // Folders are numbered from 0, so no two players share what is stored on a device. The
    // casino's secrets are copied in, as the player's folder is not the one that the casino uses.
    std::string newcomer() {
        const std::string home = folder.path + "/" + std::to_string(_newcomers++);
        std::filesystem::create_directories(home + "/casino");
        std::filesystem::copy(folder.path + "/casino/secrets.json", home + "/casino");
        return home;
    }
    // As if the player had lost the rest.
    void leaveCredits(Player& player, std::int64_t credits) {
        // Without a WHERE clause this sets the credits of every player in the database, whereas
        // the next statement changes only the given player's game. Both are needed, or owned() and
        // booked() would disagree.
        server::Database(folder.path + "/casino/players.db")
            .run("UPDATE players SET document = json_set(document, '$.Resources.credits', ?)", {credits});
        player.game.get<PlayerResources>().setCredits(credits, ChangeType::Instant);
    }

private:
    int _newcomers = 0;
};

}  // namespace pyxa
