/*
 * Checks the offers that pop up in a game: a gift is given once even if the casino fails
 * meanwhile, a sale brings what was shown, and buttons lead where they say. OfferedPlayer gets an
 * offer by its id, brings it up by a trigger or by show(), and follows it to the purse, where
 * credits() is compared with booked(). Many proofs change the offer in the game's own list, so
 * popup() comes first and waits until that list is there. For trouble, call names the request and
 * kind what happens to it, until Trouble::None ends it.
 */
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerResources.h"
#include "core/utility/UrlUtil.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/GiftDialog.h"
#include "game/boot/proofs/Buyer.h"
#include "game/films/Film.h"
#include "game/lobby/TargetPopup.h"
#include "game/navigation/Navigation.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/offers/PopupDialog.h"
#include "game/offers/PopupFilter.h"
#include "game/store/StoreDialog.h"
#include "game/store/Till.h"
#include "game/store/TransactionComplete.h"
#include "game/ui/Rewards.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

// A player left with poor who takes the second chance once has 40,000 + 1,000,000 = 1,040,000
// credits, which is what collect() expects.
constexpr std::int64_t welcome = Buyer::welcome, secondChance = 1'000'000, poor = 40'000;

struct OfferedPlayer : Buyer {
    using Buyer::Buyer;

    // Returns the game's own entry, not a copy, so what a proof changes there holds for the game
    // at once. The id must be in the list, since what is found is dereferenced as it is.
    DynamicPopupModel& popup(std::string_view id) {
        auto& popups = game.get<DynamicPopupSubsystem>().popUps();
        waitUntil([&] { return !popups.empty(); });
        return *std::ranges::find(popups, id, &DynamicPopupModel::ID);
    }
    void raise(TriggerType trigger) { game.get<DynamicPopupTriggeredSignal>().dispatch({trigger}); }
    std::int64_t credits() { return owned(ResourcesKeys::CREDITS); }
    template <class T>
    T& waitFor() {
        waitUntil([this] { return sees<T>() != nullptr; });
        run.frames(60);  // until it can be pressed
        return *sees<T>();
    }
    // A busy computer may take longer than players of this speed wait: then they ask again.
    PopupWidget& see(const std::function<void()>& ask) {
        // Called only to wait until the offers are known; asking earlier could bring nothing up.
        popup("second_chance");
        waitUntil([&] {
            // An alert left from an earlier try is closed first, so that it doesn't stand before
            // the offer.
            if (const auto* alert = sees<AlertWidget>()) press(alert->PositiveButton);
            ask();
            run.frames(60);
            return sees<PopupWidget>();
        });
        run.frames(60);
        return *sees<PopupWidget>();
    }
    void seeGift() {
        see([this] { raise(TriggerType::out_of_coins); });
    }
    // As somebody who lacks coins and takes what is given to them.
    void collect() {
        // Each pass does one thing: closes an alert, or else takes the offer, or else asks for
        // one. It asks only while the credits are exactly poor, so once the gift is there no
        // second one is called for. The wait ends when the credits have grown and nothing is open
        // any more.
        waitUntil([&] {
            if (const auto* alert = sees<AlertWidget>()) {
                press(alert->PositiveButton);
            } else if (const auto* offer = sees<PopupWidget>()) {
                press(offer->ActionButtons[0]);
            } else if (credits() == poor) {
                raise(TriggerType::out_of_coins);
            }
            run.frames(60);
            return credits() > poor && !isTold() && !sees<PopupWidget>();
        });
        run.frames(200);  // until all coins have landed
        EXPECT_EQ(credits(), poor + secondChance);
        EXPECT_EQ(booked(ResourcesKeys::CREDITS), credits());
    }
};

struct Offers : BusyCasino {};

TEST_F(Offers, GiveTheirGiftOnceWhateverTheCasinoDoes) {
    for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
        SCOPED_TRACE(kind);
        const engine::ExpectErrors errors;
        casino.call = "/api/dynamic-popups";
        OfferedPlayer guest(newcomer());
        leaveCredits(guest, poor);
        guest.seeGift();
        // Trouble begins only now, so the offer itself arrives undisturbed and just the taking of
        // the gift meets it.
        casino.kind = kind;
        guest.press(guest.sees<PopupWidget>()->ActionButtons[0]);
        // Either a failure is told or the gift comes all the same. collect() goes on from both,
        // and its exact sum shows that asking again brings no second gift.
        guest.waitUntil([&] { return guest.isTold() || guest.credits() > poor; });
        casino.kind = Trouble::None;
        guest.collect();
    }
}

// Those who have come don't wait for them, and miss nothing.
TEST_F(Offers, ComeLaterWhereTheyAreUnknownAtFirst) {
    for (const char* call : {"/api/getDPConfig", "/assets/popups/second_chance.svg"}) {
        for (const auto kind : {Trouble::Silent, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            // Set before the player is made, so that the very start of the game meets the trouble.
            casino.kind = kind;
            OfferedPlayer guest(newcomer());
            guest.run.frames(100);
            EXPECT_FALSE(guest.isTold());
            casino.kind = Trouble::None;
            leaveCredits(guest, poor);
            // The same game goes on without a new start, so it has to fetch by itself what it
            // lacked.
            guest.collect();
        }
    }
}

// After so many frames the game is over. The next start has what was taken, or offers it again.
TEST_F(Offers, LoseNoGiftOfThoseWhoLeaveAtAnyMoment) {
    // With -1 the button isn't pressed at all; with 0 it is pressed and the game ends without
    // further frames. The other numbers leave more and more time for the request.
    for (const int frames : {-1, 0, 1, 2, 4, 20, 100}) {
        SCOPED_TRACE(frames);
        const engine::ExpectErrors errors;
        const std::string home = newcomer();
        {
            OfferedPlayer guest(home);
            leaveCredits(guest, poor);
            guest.seeGift();
            if (frames >= 0) guest.run.click(guest.sees<PopupWidget>()->ActionButtons[0]->object());
            guest.run.frames(std::max(frames, 0));
            guest.game.end(guest.run);
        }
        // A second game in the same folder must reach the same sum, whether the first one had
        // taken the gift or not.
        OfferedPlayer(home).collect();
    }
}

// What they lead to is there, and the player is free again.
TEST_F(Offers, DoWhatTheirButtonsSay) {
    static std::vector<std::string> opened;
    // The opener belongs to the whole program and not to this player, so it is taken back below.
    // The list is static, which lets the lambda use it without a capture.
    UrlUtil::setOpener([](const std::string& url) { opened.push_back(url); });
    OfferedPlayer guest(newcomer());
    guest.game.get<ResourceParametersModel>().mergeParameters({{"pages.game", "https://pyxa-slots.example/game"}});
    const auto isAt = [&](NavigationState place) {
        return [&guest, place] { return guest.game.get<Navigation>().place().Destination == place; };
    };
    const auto hasOpened = [&](std::string begin) {
        // Copies the beginning of the address, because the function is called long after this
        // parameter is gone. The list is static and therefore not copied, so later entries are
        // seen.
        return [=] { return !opened.empty() && opened.back().starts_with(begin); };
    };
    // The order matters, as one game goes through all of them: the map is reached from the machine
    // before, and the gift comes last because it is awaited after the loop.
    const std::pair<DynamicPopupActionButtonData, std::function<bool()>> cases[] = {
        {{.Action = "slot", .Slot = "Machine162"},  // through its world
         [&] { return isAt(NavigationState::Slot)() && guest.game.get<WorldMapSubSystem>().currentWorld(); }},
        {{.Action = "go_to_map"}, isAt(NavigationState::Map)},
        {{.Action = "slot", .Slot = "Machine119"}, [&] { return guest.sees<TargetPopupWidget>() || guest.isTold(); }},
        {{.Action = "open_cashier"}, [&] { return guest.sees<StoreWidget>(); }},
        {{.Action = "watch_ad"}, [&] { return guest.sees<FilmWidget>(); }},
        {{.Action = "go_to_store"}, hasOpened("https://pyxa-slots.example/game")},
        {{.Action = "link", .URL = "https://pyxa-slots.example/news"}, hasOpened("https://pyxa-slots.example/news")},
        {{.Action = "fb_group", .URL = "https://pyxa-slots.example/group"}, hasOpened("https://pyxa-slots.example/gr")},
        {{.Action = "fb_page", .URL = "https://pyxa-slots.example/page"}, hasOpened("https://pyxa-slots.example/pa")},
        {{.Action = "mail", .Email = "host@pyxa-slots.example", .EmailSubject = "Hello"}, hasOpened("mailto:host")},
        {{.Action = "go_to_popup", .DynamicPopupID = "downtown_gift"},
         [&] { return guest.sees<PopupWidget>() && guest.sees<PopupWidget>()->PricePoints.size() == 1; }},
        {{.Action = "collect_1_minor_gift"}, [&] { return guest.sees<GiftWidget>(); }}};
    for (const auto& [button, hasWorked] : cases) {
        SCOPED_TRACE(button.Action);
        // go_to_popup leaves downtown_gift open. The round after it therefore sets no button of
        // its own and presses the one that this offer has.
        if (!guest.sees<PopupWidget>()) {
            DynamicPopupModel& popup = guest.popup("new_machine");
            popup.ActionButtons[0] = button;
            popup.ActionButtons[0].Text = "GO";
            guest.see([&] { guest.game.get<DynamicPopupSubsystem>().show(popup, nullptr); });
        }
        guest.press(guest.sees<PopupWidget>()->ActionButtons[0]);
        guest.waitUntil(hasWorked);
        guest.run.frames(60);
        // Closes whatever the button has opened, so that the next offer can be shown and pressed.
        if (const auto* alert = guest.sees<AlertWidget>()) guest.press(alert->PositiveButton);
        if (const auto* goals = guest.sees<TargetPopupWidget>()) guest.press(goals->CloseButton);
        if (const auto* film = guest.sees<FilmWidget>()) guest.press(film->SkipButton);
        if (const auto* store = guest.sees<StoreWidget>()) guest.press(store->CloseButton);
        guest.run.frames(60);
    }
    UrlUtil::setOpener({});
    guest.waitUntil([&] { return !guest.sees<GiftWidget>(); });
    guest.run.frames(200);
    EXPECT_EQ(guest.credits(), guest.booked(ResourcesKeys::CREDITS));
    EXPECT_GT(guest.credits(), welcome);
    guest.waitUntil([&] {  // others may have had their turn
        guest.leaveDialog();
        guest.run.frames(60);
        return !guest.game.get<Guards>().popups().isLocked();
    });
}

TEST_F(Offers, LeadNobodyToWhatCantBeHad) {
    OfferedPlayer guest(newcomer());
    // From here on only downtown_gift is changed, yet the filter must then choose nothing for
    // cashier_open: an offer that leads to one which can't be had is held back as well.
    guest.popup("downtown_hello").Triggers = {{.ID = "cashier_open"}};
    DynamicPopupModel& gift = guest.popup("downtown_gift");
    auto& offers = guest.game.get<DynamicPopupSubsystem>();
    const auto isPromised = [&] {
        const auto& filter = guest.game.get<PopupFilter>();
        return !filter.choose(offers.popUps(), {TriggerType::cashier_open}, offers.now()).empty();
    };
    guest.waitUntil(isPromised);  // once the store is known
    const auto deal = std::exchange(gift.Purchasables, {"sold elsewhere"});
    EXPECT_FALSE(isPromised());
    // The deal is put back so that the second refusal comes from the later start alone.
    gift.Purchasables = deal;
    gift.StartAt = offers.now() + 60'000;
    EXPECT_FALSE(isPromised());
}

TEST_F(Offers, SellWhatTheyShow) {
    OfferedPlayer guest(newcomer());
    guest.waitUntil([&] { return guest.run.world.find("OfferButton"); });
    const auto& offer = guest.see([&] { guest.run.click(*guest.run.world.find("OfferButton")); });
    guest.look("todays_special");
    guest.run.click(offer.PricePoints[0]->object());
    guest.waitUntil([&] { return guest.sees<TillWidget>(); });
    guest.run.frames(30);
    guest.run.click(guest.sees<TillWidget>()->BuyButton->object());  // by a slow double click: the price is unread
    // The frames give the till time to react to the first click, after which it must still be
    // open. Only the press that follows buys.
    guest.run.frames(60);
    ASSERT_TRUE(guest.sees<TillWidget>());
    guest.press(guest.sees<TillWidget>()->BuyButton);
    guest.press(guest.waitFor<TransactionCompleteWidget>().CollectButton);
    guest.run.frames(300);
    EXPECT_EQ(guest.credits(), welcome + 1'650'000);
    EXPECT_EQ(guest.credits(), guest.booked(ResourcesKeys::CREDITS));
}

TEST_F(Offers, KeepTheirGiftForThoseWhoBuyTheDealBesideIt) {
    OfferedPlayer guest(newcomer());
    DynamicPopupModel& both = guest.popup("downtown_gift");
    guest.see([&] { guest.game.get<DynamicPopupSubsystem>().show(both, nullptr); });
    // The deal is declined first and bought then. The offer has to be there again after both,
    // since the second round and the last press wait for it.
    for (const bool isBought : {false, true}) {
        SCOPED_TRACE(isBought);
        guest.run.click(guest.waitFor<PopupWidget>().PricePoints[0]->object());
        const auto& till = guest.waitFor<TillWidget>();
        guest.press(isBought ? till.BuyButton : till.CancelButton);
        if (isBought) guest.press(guest.waitFor<TransactionCompleteWidget>().CollectButton);
    }
    guest.waitUntil([&] { return guest.sees<PopupWidget>(); });
    EXPECT_EQ(guest.game.get<Rewards>().untilCounted(), 0) << "it covers their purse";
    guest.press(guest.waitFor<PopupWidget>().ActionButtons[0]);
    guest.waitFor<GiftWidget>();
}

// Nobody is called to a gift that isn't there. What is for sale can be seen again, also after the next start.
TEST_F(Offers, HaveNoButtonWhileTheirGiftRests) {
    OfferedPlayer guest(newcomer());
    DynamicPopupModel& offer = guest.popup("todays_special");
    guest.waitUntil([&] { return guest.run.world.find("OfferButton"); });
    const auto hasButton = [&] {
        // The button follows the offer in a later frame, not at the moment of the change. It is
        // hidden and not removed, so it can still be found.
        guest.run.frames(2);
        return guest.run.world.find("OfferButton")->active();
    };
    offer.StartAt = guest.game.get<DynamicPopupSubsystem>().now() + 60'000;
    EXPECT_TRUE(hasButton());
    // With a deal the offer kept its button although it starts later. Now it has only a gift to
    // give, and the button must go until StartAt is past.
    offer.ActionButtons = {{.Action = "collect_x_coins"}};
    EXPECT_FALSE(hasButton());
    offer.StartAt = 0;
    EXPECT_TRUE(hasButton());
}

// One evening they see its time run out. Then the computer sleeps until the next.
TEST_F(Offers, HaveTheirButtonEachDayForWhoLeavesTheGameOpen) {
    const engine::ExpectErrors errors;  // the session ends in the night
    OfferedPlayer guest(newcomer());
    const auto hasButton = [&] { return guest.run.world.find("OfferButton") != nullptr; };
    guest.waitUntil(hasButton);
    StoppedClock::advance(std::chrono::hours(5));
    guest.waitUntil([&] { return !hasButton(); });
    // 5 and 16 hours make 21 since the start: less than a whole day, but the next offer must be
    // there.
    StoppedClock::advance(std::chrono::hours(16));
    guest.waitUntil(hasButton);
    // Becomes empty when the button is destroyed. After the long sleep a button alone would prove
    // nothing, as the old one may still stand there; the old one must be gone and another in its
    // place.
    Ref<SceneObject> former = *guest.run.world.find("OfferButton");
    StoppedClock::advance(std::chrono::hours(24));
    guest.waitUntil([&] { return !former && hasButton(); });
}

TEST_F(Offers, Look) {
    OfferedPlayer guest(newcomer());
    guest.game.get<GlobalBenefitsData>().BingoGame = true;
    leaveCredits(guest, poor);
    for (const char* id : {"starter", "running_low", "second_chance", "film", "new_machine", "balls_gone",
                           "downtown_hello", "downtown_gift"}) {
        SCOPED_TRACE(id);
        DynamicPopupModel& popup = guest.popup(id);
        // Shown directly and not by its trigger, so that each can be looked at whatever would call
        // for it in play.
        guest.see([&] { guest.game.get<DynamicPopupSubsystem>().show(popup, nullptr); });
        guest.look(id);
        guest.press(guest.sees<PopupWidget>()->DismissButton);
        // The old offer must be gone first, or see() would take it for the next one.
        guest.waitUntil([&] { return !guest.sees<PopupWidget>(); });
        guest.run.frames(10);
    }
}

}  // namespace
}  // namespace pyxa
