/*
 * Builds the store dialog and runs it while it is open. buildStore makes a frame with empty tabs
 * and an empty shelf, which the controller fills from the store model and redraws whenever the
 * edition, the play money or the VIP points differ from what it last drew. The open tab's key
 * decides what lies on the shelf, and a click on a tile starts a purchase that runs as a coroutine
 * until the dialog closes or the player cancels. Where nothing is sold, the purse is never made,
 * and its absence keeps the shelf from being drawn.
 */
#include "game/store/StoreDialog.h"

#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/VipTierConfig.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Pictures.h"
#include "game/bonuses/NeverEndingBonus.h"
#include "game/bonuses/NeverEndingCounter.h"
#include "game/store/CasinoPictures.h"
#include "game/store/PackageTile.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreModel.h"
#include "game/topbar/TopBar.h"
#include "game/topbar/VipLook.h"
#include "game/ui/Ground.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

// Between neighbouring tiles, in the shelf's own units: it shrinks with them when the shelf is
// scaled down.
constexpr float gap = 13;
constexpr const char* nothingSold = "Nothing is sold here. Coins come from bonuses, wheels, gifts and new levels.";

void buildStore(SceneObject& dialog) {
    auto& store = dialog.add<StoreWidget>();
    store.ActivationClip = "fade in";
    store.DeactivationClip = "fade out";
    store.Background = addGround(dialog);
    Skin::addImage(*store.Background, "background/casino", {}, {1280, 720}, {{"main", "#5a18b8"}});
    auto& veil = Skin::addObject(*store.Background, "Veil", {}, {1280, 720}).add<Panel>();
    veil.color = {0.08F, 0.02F, 0.16F, 0.1F};
    veil.bottom = {1, 1, 1, 6};
    Skin::addImage(*store.Background, "loading/coins", {0, -40}, {1280, 720}).takesPointer = false;
    SceneObject& sign =
        Skin::addImage(dialog, "topper", {0, 308}, {480, 100}, {{"main", "#c01860"}, {"light", "#ffd24d"}}).object();
    store.Title = Skin::addText(sign, "COIN STORE", {0, 1}, {380, 60}, Skin::golden(44));

    SceneObject& tier = Skin::addObject(dialog, "VIP", {-450, 307}, {344, 78});
    addPicture(tier, "button", {{"main", "#5a0f4a"}});
    store.VIPButton = tier.add<ButtonWidget>();
    store.CloseButton = Skin::addIconButton(dialog, "close", {598, 310}, 62, Skin::RED);
    store.CloseButton->object().getOrAdd<Button>().answersEscape = true;
    store.Tabs = Skin::addObject(dialog, "Tabs", {0, 232}, {600, 48});
    store.Shelf = Skin::addObject(dialog, "Shelf", {0, -47}, {1280, 442});
    // The notice that onCreated writes at the same place lies on this strip.
    Skin::addImage(dialog, "loading/strip", {0, -314}, {716, 38});
}

}  // namespace

void StoreWidgetController::onCreated() {
    widget().VIPButton->OnClick.add<&StoreWidgetController::showBenefits>(*this);
    widget().CloseButton->OnClick.add<&StoreWidgetController::leave>(*this);
    _pictures->hang(*widget().Background, _store->storeData().Background);  // for a sale or a feast
    showTier();
    _neverEndingBonus->addCounter(widget().object(), {-478, 232});
    if (_neverEndingBonus->isOpen()) _topBar->addPurse(widget().object(), {484, 236});
    const bool isAnythingSold = _store->isAnythingSold();
    // Read once, for the notice below. onUpdate doesn't rewrite that, so its wording stays even
    // when a purchase empties the purse.
    const bool isFull = _resources->getResource(ResourcesKeys::PLAY_MONEY) >= _playerData->MaxPlayMoney;
    const std::string daily = priceText(_playerData->DailyPlayMoney);
    Skin::addText(widget().object(),
                  !isAnythingSold ? "EVERYTHING HERE IS FREE. NO REAL MONEY IS EVER TAKEN."
                  : isFull        ? "YOUR PURSE IS FULL: SPEND SOME, AND MORE COMES. NO REAL MONEY IS EVER TAKEN."
                                  : "NO REAL MONEY IS EVER TAKEN. EACH DAY YOU COME BRINGS " + daily + " PLAY MONEY.",
                  {0, -314}, {690, 26}, Skin::plain(15.5F));
    if (!isAnythingSold) {
        TextStyle style = Skin::plain(30);
        style.width = 640;
        Skin::addImage(*widget().Shelf, "page", {0, 20}, {760, 260}, {{"main", "#5a1fb4"}});
        Skin::addText(*widget().Shelf, nothingSold, {0, -14}, {640, 150}, style);
        return;
    }
    _purse = addPurse(widget().object(), {429, 311});
    // A shelf asked for by the opener goes before the first tab. A key that no visible tab has
    // leaves the shelf empty.
    _tab = widgetData().Shelf.empty() ? _store->storeData().firstTab() : widgetData().Shelf;
    // The tabs only: the shelf waits for onWidgetActivationBegin.
    showTabs();
}

// What a sale adds to all that the player finds on the shelves, or to some of it.
std::string StoreWidgetController::title() const {
    // Whole percentages, one for each useful package: a SaleMultiplier of 1.25 gives 25. A package
    // without a sale gives 0 and still counts, so that the title can tell a sale on everything
    // from a sale on some.
    std::vector<long> sales;
    for (const StoreTab& tab : _store->storeData().visibleStoreTabs()) {
        for (const StorePackage& place : tab.Items) {
            const auto package = _store->getPackage(place.Data);
            if (package && _store->isOfUse(*package)) sales.push_back(std::lround((package->SaleMultiplier - 1) * 100));
        }
    }
    // The maximum of an empty range is undefined, hence the 0.
    const long best = sales.empty() ? 0 : std::ranges::max(sales);
    if (best < 1) return "COIN STORE";
    // 25, 25 and 25 give "25% MORE COINS", while 25, 10 and 0 give "UP TO 25% MORE COINS".
    const bool isEverywhere = std::ranges::count(sales, best) == std::ssize(sales);
    return (isEverywhere ? "" : "UP TO ") + std::to_string(best) + "% MORE COINS";
}

// The first time, and when what had come before it has gone: an earlier purchase may have arrived meanwhile.
void StoreWidgetController::onWidgetActivationBegin(Widget&) {
    if (!_purse) return;
    showShelf();
    // The exchange sets the flag and hands back its old value, so a dialog that is hidden and
    // activated again is reported as shown just once. leave() relies on the same flag.
    if (!std::exchange(_isSeen, true)) _purchasing->reportStore(MonetizationOfferStates::shown);
}

// A purchase that comes late may lift the player into the next tier, and a new world may open meanwhile. A new day
// brings play money.
void StoreWidgetController::onUpdate() {
    // Without its config showTier returns before it notes the points, and would be called again at
    // every update.
    if (_vipTiers->isInitialized() && _shownPoints != _resources->getVIPPoints()) showTier();
    const bool isOther =
        _shownEdition != _store->edition() || _shownPurse != _resources->getResource(ResourcesKeys::PLAY_MONEY);
    if (_purse && isOther) showShelf();
}

// The player's tier, what it adds to each package, and the way to the next.
void StoreWidgetController::showTier() {
    if (!_vipTiers->isInitialized()) return;
    SceneObject& plate = widget().VIPButton->object();
    for (const auto& child : plate.children()) child->destroy();
    const std::int64_t points = _shownPoints = _resources->getVIPPoints();
    const VipTier tier = _vipTiers->vipTierFromPoints(points);
    addTierMedal(plate, tier, {-132, 3}, 62)->share = shareOfTier(*_vipTiers, points);
    // A multiplier of 1.1 becomes 10. At 0 the plate names the tier alone.
    const auto share = std::lround((_vipTiers->storeMultiplierFromVipTier(tier) - 1) * 100);
    const std::string name = VipLook::of(tier).name;
    const auto [from, to] = _vipTiers->pointsOf(tier);
    // The highest tier has no end above its start. Its single line then sits in the middle of the
    // plate, and the return below keeps the cast from going past the last tier.
    const bool isHighest = to <= from;
    Skin::addText(plate, share > 0 ? name + ": " + std::to_string(share) + "% MORE COINS" : "YOUR TIER: " + name,
                  {30, isHighest ? 3.0F : 15.0F}, {240, 26}, Skin::golden(18, TextStyle::Align::Left));
    if (isHighest) return;
    const auto next = static_cast<VipTier>(static_cast<int>(tier) + 1);
    // The next tier begins at the upper bound: with 400 points and a bound of 1000, 600 are left.
    Skin::addText(plate, StringUtil::getCount(to - points, "POINTS") + " TO " + VipLook::of(next).name, {30, -9},
                  {240, 20}, Skin::plain(14, 0xffd8ea, TextStyle::Align::Left));
}

void StoreWidgetController::showTabs() {
    const std::vector<StoreTab> tabs = _store->storeData().visibleStoreTabs();
    for (const auto& child : widget().Tabs->children()) child->destroy();
    // A single tab offers no choice. The old ones have to go before this, or they would stay when
    // the number of tabs drops.
    if (tabs.size() < 2) return;
    for (std::size_t i = 0; i < tabs.size(); i++) {
        const bool isOpen = tabs[i].KeyName == _tab;
        // Centred on the bar: two tabs stand at -82 and 82, three at -164, 0 and 164.
        const float x = 164 * (static_cast<float>(i) - static_cast<float>(tabs.size() - 1) / 2);
        SceneObject& tab = Skin::addObject(*widget().Tabs, tabs[i].KeyName, {x, 0}, {152, 50});
        addPicture(tab, "button", {{"main", isOpen ? "#c01860" : "#4a2090"}});
        TextStyle style = Skin::plain(19);
        if (!isOpen) style.color = Color::hex(0xc8b0f0);
        Skin::addText(tab, tabs[i].Title, {0, 3}, {118, 30}, style);
        tab.add<Button>().clicked.add<&StoreWidgetController::onTabClicked>(*this);
    }
}

// The treasures grow towards the dearest. What isn't sold, or is of no use, leaves no gap. Where there are many, they
// are smaller.
void StoreWidgetController::showShelf() {
    // Noted before anything can return early, or onUpdate would find a difference and redraw at
    // each update.
    _shownEdition = _store->edition();
    _shownPurse = _resources->getResource(ResourcesKeys::PLAY_MONEY);
    _purse->setText(priceText(_shownPurse));
    widget().Title->setText(title());
    for (const auto& child : widget().Shelf->children()) child->destroy();
    const std::vector<StoreTab> tabs = _store->storeData().visibleStoreTabs();
    const auto tab = std::ranges::find(tabs, _tab, &StoreTab::KeyName);
    if (tab == tabs.end()) return;
    std::vector<PackageTile> tiles;
    const VipTier tier =
        _vipTiers->isInitialized() ? _vipTiers->vipTierFromPoints(_resources->getVIPPoints()) : VipTier::Sapphire;
    for (const StorePackage& place : tab->storeItems()) {
        const auto package = _store->getPackage(place.Data);
        if (package && _store->isOfUse(*package)) {
            // What the purse can't pay for is shown all the same, and the tile is told so. A purse
            // that holds exactly the cost is enough.
            tiles.push_back({*package, place, {}, VipLook::of(tier).name, _shownPurse >= package->Cost});
        }
    }
    constexpr int treasures = 5;  // and as many tiles fill the shelf
    const int count = static_cast<int>(tiles.size());
    // Up to five tiles keep their full size, and eight get 5 / 8 = 0.625. The inner maximum avoids
    // a division by zero on an empty shelf.
    widget().Shelf->place.scale =
        Vec3{1, 1, 1} * std::min(1.0F, static_cast<float>(treasures) / static_cast<float>(std::max(1, count)));
    for (std::size_t i = 0; i < tiles.size(); i++) {
        // The dearest gets step 4, at whichever end it stands: three tiles get 2, 3, 4 when
        // ascending and 4, 3, 2 otherwise. With seven the cheapest would fall to -2, so steps
        // below 0 are raised to 0.
        const int place = static_cast<int>(i),
                  step = tab->AscendingOrder ? place + treasures - count : treasures - 1 - place;
        tiles[i].Icon = static_cast<PackageResourceIconValue>(std::max(0, step));
        const float x =
            (PackageTile::size.x + gap) * (static_cast<float>(i) - static_cast<float>(tiles.size() - 1) / 2);
        tiles[i].build(*widget().Shelf, {x, 0}).clicked.add<&StoreWidgetController::onPackageClicked>(*this);
    }
}

void StoreWidgetController::onTabClicked(Button& tab) {
    // Read before the redraw, because showTabs destroys the clicked tab with all the others.
    _tab = tab.object().name;
    showTabs();
    showShelf();
}

void StoreWidgetController::onPackageClicked(Button& tile) {
    // The name is passed by value, so the coroutine keeps its own copy when a redraw of the shelf
    // destroys the tile during the purchase.
    start(buy(tile.object().name));
}

// Whoever thinks better of it goes on looking. Else it stays until the receipt hides it, or the map would flash up.
Routine StoreWidgetController::buy(std::string package) {
    // Keeps a second tile from being clicked while the purchase is under way. Only a cancelled one
    // gives the input back.
    widget().setInteractable(false);
    const auto purchase = _purchasing->buy(std::move(package), offer());
    co_await purchase;
    if (_purchasing->purchasingIsCanceled()) {
        widget().setInteractable(true);
        co_return;
    }
    // Ends when there is nothing more to tell, or as soon as the dialog is hidden.
    co_await until([this] { return !_purchasing->isTelling() || widget().state() == WidgetState::Deactivated; });
    // Not leave(), which would report the offer as rejected.
    close();
}

// Each tab but the first one holds specials.
PackageOffer StoreWidgetController::offer() const {
    const std::vector<StoreTab> tabs = _store->storeData().visibleStoreTabs();
    const auto open = std::ranges::find(tabs, _tab, &StoreTab::KeyName);
    // The origin depends on the tab, the trigger on what opened the dialog.
    return {.Origin = open == tabs.begin() ? "CASHIER" : "CASHIER_DEALS",
            .Trigger = widgetData().Trigger == PurchaseTrigger::insufficient_funds ? "ROC" : "MANUAL",
            .Packages = packagesOn(*open)};
}

void StoreWidgetController::showBenefits() {
    using enum WidgetDisplayOptions;
    _uiManager->present(WidgetName::DialogVIPBenefits, Additive | Animated);
}

void StoreWidgetController::leave() {
    // Rejected is reported only after shown, and not again when the dialog is already dismissed.
    // Where nothing is sold, neither is reported.
    if (_isSeen && !widget().isDismissed()) _purchasing->reportStore(MonetizationOfferStates::rejected);
    close();
}

void StoreWidgetController::close() {
    // Both leave and buy end here, so the dialog may already be dismissed, or hidden by the
    // receipt.
    const bool isHidden = widget().state() == WidgetState::Deactivated;
    if (!widget().isDismissed()) widget().dismiss(!isHidden);  // nor is it heard then
}

void registerStoreDialog(WidgetPrefabs& widgets) {
    // Ties the two halves together: the parts that buildStore stores in its StoreWidget are those
    // the controller reaches through widget().
    widgets.add<StoreWidgetController>(enumName(WidgetName::DialogStore), buildStore);
}

}  // namespace pyxa
