/*
 * Builds the two VIP dialogs and decides when a rise in tier is announced. The club dialog draws a
 * card for each tier and a bar towards the next one, and draws them anew when the player's points
 * change. The upgrade dialog swaps the old stone for the new one, shows what the tier adds, and
 * closes by itself. Both take their benefits from one table, which pairs a title and picture with
 * the VipTierConfig method that gives the multiplier. The command at the end waits until purchases
 * have been told of, then presents the upgrade and stays until it is dismissed.
 */
#include "game/store/VipDialogs.h"

#include <span>

#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "core/presentation/UiExtension.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/topbar/VipLook.h"
#include "game/ui/Ground.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Rewards.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {
namespace {

// How long the upgrade stays once its last part has begun to appear.
constexpr float stay = 4;  // seconds

struct Benefit {
    const char *title, *role, *color;
    // A pointer to the method, so that one loop can ask for any benefit at any tier.
    float (VipTierConfig::*multiplier)(VipTier) const;
};
// STORE has to stay first: benefitsOf() leaves it out by skipping one entry.
constexpr Benefit BENEFITS[] = {{"STORE", "chest", "#7a20f0", &VipTierConfig::storeMultiplierFromVipTier},
                                {"DAILY BONUS", "wheel", "#d81068", &VipTierConfig::dailyMultiplierFromVipTier},
                                {"HOURLY BONUS", "coin", "#08986a", &VipTierConfig::hourlyMultiplierFromVipTier}};

// Nobody is promised more in a store that isn't there.
std::span<const Benefit> benefitsOf(const PlayerDataModel& player) {
    return std::span(BENEFITS).subspan(player.hasPurse() ? 0 : 1);
}

std::string shareText(float multiplier) {
    // Turns a multiplier into what it adds: 1.25 gives +25%, and 1 gives a dash. Rounding matters,
    // as 1.15 in a float comes out just under 15 and would be cut to 14. Anything that rounds to 0
    // or less is a dash too.
    const auto share = std::lround((multiplier - 1) * 100);
    return share > 0 ? "+" + std::to_string(share) + "%" : "-";
}

void buildBenefits(SceneObject& dialog) {
    auto& benefits = dialog.add<VIPBenefitsWidget>();
    SceneObject& panel = Skin::addPanel(benefits, "VIP CLUB", {1080, 600}, "#5a0f4a");
    benefits.DelayWhenIgnoreClose = 0;  // whoever presses its button means it
    benefits.ShroudButton = Skin::addTapArea(dialog);
    // Moves the tap area to the panel's place among its siblings, beneath the panel. Left on top,
    // it would take the clicks meant for the panel and close the dialog.
    benefits.ShroudButton->object().setSiblingIndex(panel.siblingIndex());
    benefits.CloseButton = Skin::addCloseButton(panel);
}

void buildUpgrade(SceneObject& dialog) {
    auto& upgrade = dialog.add<VipUpgradeWidget>();
    upgrade.CoversPurse = true;
    upgrade.ActivationClip.clear();  // its parts come one after another
    Skin::addShroud(dialog, 0.6F);
    Skin::addImage(addGround(dialog), "world/rays", {}, {1280, 720});
    upgrade.Content = Skin::addObject(dialog, "Content", {}, {1280, 720});
    Skin::addText(*upgrade.Content, "CLICK TO GO ON", {0, -312}, {400, 24}, Skin::plain(15, 0xe8d0ff));
    // Added last, above everything else, so a click anywhere counts.
    upgrade.TapArea = Skin::addTapArea(dialog);
}

}  // namespace

void VIPBenefitsWidgetController::onCreated() {
    widget().CloseButton->OnClick.add<&VIPBenefitsWidgetController::close>(*this);
    widget().ShroudButton->OnClick.add<&VIPBenefitsWidgetController::close>(*this);
    // Holds all that depends on points, so that showClub() can clear it and leave the panel and
    // its buttons alone.
    _club = Skin::addObject(*widget().Content, "Club", {}, {});
    if (_vipTiers->isInitialized()) showClub();
}

// A purchase that comes late may lift the player into the next tier.
void VIPBenefitsWidgetController::onUpdate() {
    // Points are compared, not tiers: even a gain within the same tier changes the bar and its
    // text.
    if (!_vipTiers->isInitialized() || _shownPoints == _resources->getVIPPoints()) return;
    showClub();
    _showing = start(show());
}

void VIPBenefitsWidgetController::showClub() {
    // The running animation goes first, since it works on the cards that are about to be
    // destroyed. The list of shares is emptied for the same reason, and addTier() fills it again.
    _showing.stop();
    _shares.clear();
    for (const auto& child : _club->children()) child->destroy();
    _shownPoints = _resources->getVIPPoints();
    const VipTier own = _vipTiers->vipTierFromPoints(_shownPoints);
    const int highest = static_cast<int>(_vipTiers->highest());
    for (int i = 0; i <= highest; i++) {
        const auto tier = static_cast<VipTier>(i);
        // Centres the cards at steps of 196. With 4 as the highest tier, five cards stand at -392,
        // -196, 0, 196 and 392; being 184 wide, they are 12 apart.
        addTier(tier, tier == own, 98 * static_cast<float>(2 * i - highest));
    }
    addWay();
}

void VIPBenefitsWidgetController::addTier(VipTier tier, bool isOwn, float x) {
    // The glow is made before the card to lie behind it, and stays hidden until show() gets to it.
    if (isOwn) {
        Image& glow = Skin::addImage(*_club, "store/glow", {x, 22}, {270, 460});
        glow.takesPointer = false;
        _glow = glow.object();
        _glow->setActive(false);
    }
    const VipLook& look = VipLook::of(tier);
    SceneObject& card =
        Skin::addImage(*_club, "world/prize", {x, 22}, {184, 390}, {{"main", isOwn ? "#c01c6c" : "#3a1058"}}).object();
    card.name = look.name;
    Skin::addImage(card, "symbol", {0, 118}, {104, 104}, {{"role", look.role}});
    Skin::addText(card, look.name, {0, 46}, {158, 28}, Skin::golden(19));
    TextStyle small = Skin::plain(12, 0xffd8ea);
    Skin::addText(card, "FROM " + StringUtil::getCount(_vipTiers->pointsOf(tier).Start, "POINTS"), {0, 22}, {158, 18},
                  small);
    SceneObject& shares = Skin::addObject(card, "Shares", {}, card.place.size);
    shares.setActive(false);
    // Kept in the order of the tiers, which is the order in which show() reveals them.
    _shares.emplace_back(shares);
    const auto benefits = benefitsOf(*_playerData);
    // Centres the rows in the lower part of the card, whether there are two or three: three start
    // at -22, -76 and -130, two at -49 and -103. Each title stands 22 below its number.
    float y = -103 + 27 * static_cast<float>(benefits.size());
    for (const Benefit& benefit : benefits) {
        Skin::addText(shares, shareText(((*_vipTiers).*benefit.multiplier)(tier)), {0, y}, {150, 30}, Skin::golden(25));
        Skin::addText(shares, benefit.title, {0, y - 22}, {150, 16}, small);
        y -= 54;
    }
}

void VIPBenefitsWidgetController::addWay() {
    const std::int64_t points = _resources->getVIPPoints();
    const VipTier tier = _vipTiers->vipTierFromPoints(points);
    const auto [from, to] = _vipTiers->pointsOf(tier);
    SceneObject& meter = Skin::addImage(*_club, "meter", {0, -218}, {820, 50}, {{"main", "#4a1c9a"}}).object();
    _way = Skin::addImage(meter, "bar", {0, 1}, {798, 32}, {{"main", "#ff3a8a"}});
    // Starts empty; show() lets it grow.
    _way->fill = 0;
    TextStyle style = Skin::plain(18);
    style.outline = 2;  // it is read on the bright bar too
    style.outlineColor = Color::hex(0x4a0a3c);
    const std::string held = StringUtil::getCount(points, "POINTS");
    // A range that ends above its start has a tier after it. From 1000 to 5000 with 1200 points
    // held, 3800 more are needed. Otherwise this is the highest tier, and no next one may be
    // looked up.
    Skin::addText(meter,
                  to > from ? held + ", " + StringUtil::getPriceFormat(to - points) + " MORE TO " +
                                  VipLook::of(static_cast<VipTier>(static_cast<int>(tier) + 1)).name
                            : held + ": THE HIGHEST TIER",
                  {0, 1}, {760, 30}, style);
}

// The player's way grows, each tier tells what it adds, and then their own shines.
Routine VIPBenefitsWidgetController::show() {
    constexpr float growing = 1.6F, pop = 0.3F;  // seconds
    // There is no bar until the tiers are known and showClub() has run.
    if (!_way) co_return;
    const float share = shareOfTier(*_vipTiers, _resources->getVIPPoints());
    // The tween holds its own reference and checks it, because the bar may be destroyed by a
    // redraw while it still grows.
    world().tweens().value(0.0F, share, growing, std::function([way = _way](float fill) {
                               if (way) way->fill = fill;
                           }));
    for (const Ref<SceneObject>& shares : _shares) {
        doShow(shares, pop);
        // Divides the time of the bar among the cards, so both end together: five cards take 0.32
        // seconds each. The glow comes after that.
        co_await seconds(growing / static_cast<float>(_shares.size()));
    }
    doShow(_glow, pop);
}

void VIPBenefitsWidgetController::close() {
    // A second click on a dismissed dialog stops here, so the trigger goes out once per dialog.
    if (widget().isDismissed() || widget().isTooNewToClose()) return;
    widget().dismiss();
    _triggeredSignal->dispatch({TriggerType::vip_benefit_close});
}

void VipUpgradeController::onCreated() {
    SceneObject& content = *widget().Content;
    widget().TapArea->OnClick.add<&VipUpgradeController::closeUnlessNew>(*this);
    const VipLook &before = VipLook::of(widgetData().OldVipLevel), &now = VipLook::of(widgetData().NewVipLevel);
    _old = Skin::addImage(content, "symbol", {0, 110}, {230, 230}, {{"role", before.role}}).object();
    _new = Skin::addImage(content, "symbol", {0, 110}, {310, 310}, {{"role", now.role}}).object();
    SceneObject& ribbon = Skin::addImage(content, "ribbon", {0, -78}, {628, 113}, {{"main", "#d3124a"}}).object();
    Skin::addText(ribbon, "YOU ARE " + std::string(now.name) + "!", {0, 11}, {450, 70}, Skin::golden(44));
    // The ribbon leads the list and the prizes follow, so show() brings them in that order.
    _benefits.emplace_back(ribbon);
    const auto benefits = benefitsOf(*_playerData);
    for (std::size_t i = 0; i < benefits.size(); i++) {
        // Centres two or three prizes at steps of 304: -304, 0 and 304, or -152 and 152 without
        // the store.
        const float x = 304 * (static_cast<float>(i) - static_cast<float>(benefits.size() - 1) / 2);
        SceneObject& prize =
            Skin::addImage(content, "world/prize", {x, -218}, {286, 100}, {{"main", benefits[i].color}}).object();
        Skin::addImage(prize, "symbol", {-92, 3}, {74, 74}, {{"role", benefits[i].role}, {"main", "#f0a010"}});
        Skin::addText(prize, shareText(((*_vipTiers).*benefits[i].multiplier)(widgetData().NewVipLevel)), {36, 14},
                      {180, 40}, Skin::golden(28));
        Skin::addText(prize, benefits[i].title, {36, -18}, {180, 24}, Skin::plain(14.5F));
        _benefits.emplace_back(prize);
    }
    // All but the old stone is hidden until show() has it spring up.
    for (const Ref<SceneObject>& part : _benefits) part->setActive(false);
    _new->setActive(false);
}

// The old stone turns away, and the new one springs out of it.
Routine VipUpgradeController::show() {
    constexpr float turn = 0.5F;  // seconds
    // Starts a part at 0.4 of its size and lets it grow a little past full size before it settles.
    // It has to be active first to be seen at all.
    const auto pop = [this](SceneObject& part, float time) {
        part.setActive(true);
        part.place.scale = {0.4F, 0.4F, 1};
        world().tweens().scale(part, {1, 1, 1}, time).ease(Ease::OutBack);
    };
    co_await seconds(turn);
    // Only the width shrinks to 0, which looks like a turn. The wait below lasts as long as the
    // tween, so the stone is gone from sight before it is switched off.
    world().tweens().scale(*_old, {0, 1, 1}, turn).ease(Ease::InQuad);
    co_await seconds(turn);
    _old->setActive(false);
    addParticles(Skin::addObject(*widget().Content, "Confetti", {0, 110}, {}), "confetti").play();
    pop(*_new, turn);
    for (const Ref<SceneObject>& part : _benefits) {
        co_await seconds(0.2F);
        pop(*part, 0.25F);
    }
    // With three prizes the whole show takes 1 second for the stones, 0.8 for the ribbon and
    // prizes, and these 4.
    co_await seconds(stay);
    close();
}

Routine HandleVIPTierChangedCmd::startExecutionNotInSpinMode() {
    // Sent before the check below, so the tier counts for achievements on the first update too. It
    // is the tier itself, not a difference.
    _achievementTrackSignal->dispatch({AchievementID::vip_level, static_cast<std::int64_t>(_args->NewVIPTier),
                                       AchievementTrackData::ValueChangeType::Absolute});
    // The first update tells which tier the player has, not that they have risen, so there is
    // nothing to celebrate.
    if (_args->IsFirstUpdate) co_return;
    using enum WidgetDisplayOptions;
    // Has to be read before the wait below, after which isTelling() is false in either case.
    const bool isBought = _purchasing->isTelling();  // then it comes over whatever has sold it, which waits for it
    // Held in a local until the routine ends, and so for as long as the dialog is open.
    const auto isExpected = isBought ? _rewards->expect() : nullptr;
    co_await until([this] { return !_purchasing->isTelling(); });
    // An upgrade that was bought is stacked on what is open; one that was earned otherwise queues
    // up for its turn.
    const auto dialog = _uiManager->present(WidgetName::DialogVipUpgrade, (isBought ? Stack : Queue) | Animated,
                                            VipUpgradeWidgetData{_args->PreviousVIPTier, _args->NewVIPTier});
    co_await dialog;
    co_await waitForWidgetDismissed(dialog->result());
}

void registerVipDialogs(WidgetPrefabs& widgets) {
    widgets.add<VIPBenefitsWidgetController>(enumName(WidgetName::DialogVIPBenefits), buildBenefits);
    widgets.add<VipUpgradeController>(enumName(WidgetName::DialogVipUpgrade), buildUpgrade);
}

}  // namespace pyxa
