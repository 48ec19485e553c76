/*
 * Builds a stack of faces on one board and shows them in turn. Through add, play gives each entry
 * in _ads a condition, an action and a face that starts invisible. The routine rotate walks
 * through the entries in the order of their adding, skips those whose condition fails and fades to
 * the others with show, while press runs the action of the face that is seen best. Conditions are
 * asked anew each time, so an offer may come and go while the board hangs.
 */
#include "game/lobby/AdsPanel.h"

#include "app/session/InboxModel.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/account/OutsideAccount.h"
#include "game/lobby/MachineFace.h"
#include "game/lobby/WorldParts.h"
#include "game/navigation/Navigation.h"
#include "game/store/StoreModel.h"
#include "game/ui/IAdsSubsystem.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/worlds/Machines.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

constexpr float fading = 0.5F;  // seconds

}  // namespace

void AdsPanel::play(const PanelDynamicConfigData& panel) {
    using enum WidgetDisplayOptions;
    addNotice({.isDue = [this] { return !_inbox->items().empty(); },
               .open = [this] { _uiManager->present(WidgetName::DialogInbox, Stack | Animated); }},
              "gift", "#c01c9c", "SOMETHING WAITS IN YOUR INBOX");
    addSale(StoreOffer::Sale, "MEGA_SALE_AD_PANEL", "bag", "SALE: MORE COINS FOR THE SAME PRICE");
    addSale(StoreOffer::Wheel, "WHEEL_SALE_AD_PANEL", "chest", "COINS THAT A LUCKY WHEEL MULTIPLIES");
    constexpr auto place = AdVideoTrigger::Panel;
    // The films and the account are optional services. The actions use them without a check, which
    // holds because press calls open only after isDue has said yes.
    addNotice({.isDue = [this] { return _films && _films->isRewardedVideoAvailable(place); },
               .open = [this] { _films->showRewardedVideo(place); }},
              "coin", "#f0a818", "COINS FOR A SHORT FILM");
    addNotice({.isDue = [this] { return _account && _account->bringsCoins(); },
               .open = [this] { _account->logIn("ad_banner"); }},
              "key", "#f0a818", "COINS FOR AN ACCOUNT OF YOUR OWN");
    for (const BannerData& banner : panel.Banners) addPoster(banner);
    // The condition keeps a copy of the setting, since it is asked long after the reference to
    // panel has ended.
    addNotice({.isDue = [isShown = !panel.SkipDefaultBanner] { return isShown; }, .open = [] {}}, "lantern", "#f0a010",
              "MORE MACHINES ARE BEING BUILT");
}

SceneObject& AdsPanel::add(Ad ad, std::string_view text) {
    SceneObject& face = Skin::addObject(object(), "Face", {}, object().place.size);
    face.add<CanvasGroup>().alpha = 0;
    TextStyle style = Skin::plain(23);
    style.width = 180;
    style.outline = 3;  // the board's foot is as light as the world's sky
    style.outlineColor = Color::hex(0x2b0d05);
    Skin::addText(face, text, {0, -96}, {180, 96}, style);
    ad.face = face;
    ad.title = text;
    _ads.push_back(std::move(ad));
    return face;
}

void AdsPanel::addNotice(Ad ad, std::string_view symbol, std::string_view color, std::string_view text) {
    SceneObject& face = add(std::move(ad), text);
    SceneObject& back = Skin::addObject(face, "Rays", {0, 30}, {216, 318});
    back.add<ClipArea>();
    Skin::addImage(back, "loading/rays", {0, 32}, {520, 520}).takesPointer = false;
    Skin::addImage(face, "symbol", {0, 62}, {164, 164}, {{"role", std::string(symbol)}, {"main", std::string(color)}});
}

void AdsPanel::addSale(StoreOffer offer, const char* origin, std::string_view symbol, std::string_view text) {
    // There is one best offer at a time, so at most one of the two sales is due. The action keeps
    // origin as a bare pointer, which therefore has to outlive the panel, as the literals in play
    // do.
    const auto isDue = [this, offer] { return _store->storeData().ShowSaleBanner && _store->bestOffer() == offer; };
    const auto open = [this, origin] {
        _showStoreSignal->dispatch(
            {.Origin = origin, .Trigger = PurchaseTrigger::manual, .Shelf = _store->bestShelf()});
    };
    addNotice({.isDue = isDue, .open = open}, symbol, "#f0a818", text);
}

// For a machine that the player may visit.
void AdsPanel::addPoster(const BannerData& banner) {
    const std::string& machine = banner.AssetPath;
    if (!isBuilt(machine)) return;
    // The action owns a copy of the name, so it doesn't depend on the banner. The world is looked
    // up only at the press.
    const auto visit = [this, machine] { _navigation->visit(_worldMap->getSlotWorld(machine)->ID, machine); };
    SceneObject& face = add({.isDue = [this, machine] { return _worldMap->isAvailable(machine); },
                             .open = visit,
                             .duration = banner.Duration},
                            upperCase(titleOf(machine)));
    addMachineFace(*_painter, Skin::addObject(face, "Window", {0, 62}, {196, 186}), machine);
}

// While one gives way to the next, players mean the one that they still see.
void AdsPanel::press(Button&) {
    const auto isSeen = [](const Ad& ad) { return ad.face->get<CanvasGroup>()->alpha; };
    // With the old face at 0.6 and the new one at 0.4, the old one is opened. Its condition is
    // asked again, because a face can still be visible after its offer has ended.
    const auto ad = std::ranges::max_element(_ads, {}, isSeen);
    if (ad->isDue()) ad->open();
}

// What is no longer true goes at once.
Routine AdsPanel::rotate() {
    // Waiting for a frame after each round keeps the loop from spinning without end when nothing
    // is due.
    for (;; co_await nextFrame()) {
        for (std::size_t i = 0; i < _ads.size(); i++) {
            if (!_ads[i].isDue()) continue;
            show(i);
            // The turn ends after the ad's duration, or earlier if its condition fails meanwhile.
            co_await WaitUntilWithTimeout([this, i] { return !_ads[i].isDue(); }, _ads[i].duration);
        }
    }
}

std::vector<std::string> AdsPanel::titles() const {
    std::vector<std::string> titles;
    for (const Ad& ad : _ads) titles.push_back(ad.title);
    return titles;
}

void AdsPanel::show(std::string_view title) {
    // A title that isn't found gives the index _ads.size(), which matches no entry, so that all
    // faces fade out.
    show(static_cast<std::size_t>(std::ranges::find(_ads, title, &Ad::title) - _ads.begin()));
}

void AdsPanel::show(std::size_t ad) {
    for (std::size_t i = 0; i < _ads.size(); i++) {
        auto& group = *_ads[i].face->get<CanvasGroup>();
        // A fade begins at the alpha of this moment: a face caught at 0.4 on its way in goes from
        // 0.4 to 0. Faces that are already at their goal get no tween.
        const float from = group.alpha, to = i == ad ? 1 : 0;
        const auto fade = [&group, from, to](float t) { group.alpha = std::lerp(from, to, t); };
        if (from != to) world().tweens().animate(fading, fade).with(group);
    }
}

}  // namespace pyxa
