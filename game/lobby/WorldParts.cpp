/*
 * Builds the small pieces that lobby screens share: ribbons, benefit tiles and goal rows, hung
 * below a parent object at a given place. benefitsOf prepares the models that addBenefit draws; a
 * model with a machine shows that machine's symbol, the others get a sign by their type. Most
 * measures follow from the size or width passed in.
 */
#include "game/lobby/WorldParts.h"

#include <algorithm>

#include "app/api/records/Lobby.h"
#include "app/api/records/Progression.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/MachineFace.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/worlds/Machines.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// Gives the picture's role and main colour for a benefit without a machine. Related types share a
// sign, and a type that isn't listed gets the seven, so a new one still draws something.
std::pair<const char*, const char*> symbolOf(BenefitType type) {
    using enum BenefitType;
    switch (type) {
        case Challenges:
            return {"key", "#f0a818"};
        case BiggerDailyBonus:
            return {"wheel", "#f0a010"};
        case BiggerHourlyBonus:
        case MoreHourlyBonuses:
        case NeverEndingBonus:
            return {"bag", "#f0a818"};
        case HigherMaxBets:
            return {"coin", "#f0a818"};
        case Favorites:
            return {"heart", "#e8186a"};
        case SiteWideProgressive:
        case ProgressiveSlots:
            return {"diamond", "#20b8e8"};
        case Tournaments:
            return {"trophy", "#f0a818"};
        case MoreBingoBalls:
            return {"dice", "#e0182d"};
        case MinorGift:
        case MajorGift:
        case GrandGift:
        case HugeGift:
            return {"gift", "#c01c9c"};
        default:
            return {"seven", "#e0182d"};
    }
}

}  // namespace

std::string upperCase(std::string_view text) {
    std::string upper(text);
    // Takes an unsigned char because toupper is undefined for negative values, which a plain char
    // may have beyond ASCII.
    std::ranges::transform(upper, upper.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return upper;
}

void addRibbon(SceneObject& machine, const SlotData& slot, Vec2 at, float width) {
    if (!slot.IsNew && !slot.IsFeatured) return;
    // A machine that is both new and featured is called new.
    const SvgValues color{{"main", slot.IsNew ? "#e0182d" : "#e0501c"}};
    SceneObject& ribbon = Skin::addImage(machine, "world/tag", at, {width, 36}, color).object();
    Skin::addText(ribbon, slot.IsNew ? "NEW" : "HOT", {0, 1}, {width - 18, 28}, Skin::plain(width * 0.23F));
}

std::vector<BenefitItemModel> benefitsOf(const WorldData& world, const GlobalBenefitsData& player) {
    auto benefits = BenefitItemModel::convert(world.VisualBenefits);
    if (!player.BingoGame) {
        std::erase_if(benefits, [](const auto& benefit) { return benefit.Type == BenefitType::MoreBingoBalls; });
    }
    for (BenefitItemModel& benefit : benefits) {
        // A machine that isn't built leaves the benefit as convert made it: addBenefit looks up
        // the title of the machine it is given and needs to find one.
        if (benefit.Type != BenefitType::SpecialSlot || !isBuilt(world.SpecialSlot)) continue;
        benefit.Title = titleOf(world.SpecialSlot);
        benefit.Machine = world.SpecialSlot;
    }
    return benefits;
}

SceneObject& addBenefit(SceneObject& parent, const BenefitItemModel& benefit, Vec2 at, Vec2 size) {
    SceneObject& tile = Skin::addImage(parent, "world/prize", at, size, {{"main", "#5a1fb4"}}).object();
    // The sign is a square of 42% of the tile's width, raised by 18% of its height to leave room
    // for the title: a tile of 132 by 128 gives 55, raised by 23.
    const Vec2 place{0, size.y * 0.18F}, sign = Vec2{0.42F, 0.42F} * size.x;
    if (benefit.Machine.empty()) {
        const auto [role, color] = symbolOf(benefit.Type);
        Skin::addImage(tile, "symbol", place, sign, {{"role", role}, {"main", color}});
    } else {
        const auto look = SlotThinConfigAsset::of(*findTitle(benefit.Machine));
        const SymbolLook symbol = symbolsKnownOf(benefit.Machine, look.Symbols).front();
        Skin::addObject(tile, "Symbol", place, sign).add<Image>(symbol.picture(sign));
    }
    // A width of 132 gives 14.5; tiles narrower than about 105 stay at 11.5.
    TextStyle style = Skin::plain(std::max(11.5F, size.x * 0.11F));
    style.width = size.x - 14;  // up to the frame
    Skin::addText(tile, benefit.Title, {0, size.y * -0.22F}, {style.width, size.y * 0.32F}, style).shrinksTo = 11;
    return tile;
}

SceneObject& addGoal(SceneObject& parent, const WorldAchievementModel& goal, Vec2 at, float width) {
    SceneObject& row = Skin::addObject(parent, "Goal", at, {width, 62});
    Skin::addText(row, goal.getAchievementText(), {-24, 16}, {width - 60, 28},
                  Skin::plain(20, 0xffffff, TextStyle::Align::Left));
    SceneObject& meter = Skin::addImage(row, "meter", {-24, -14}, {width - 60, 28}, {{"main", "#4a1c9a"}}).object();
    const Vec2 inside{width - 72, 17};
    Image& bar = Skin::addImage(meter, "bar", {0, 1}, inside, {{"main", goal.isComplete() ? "#20c040" : "#2a8cf0"}});
    // What is reached is a percentage, so 45 fills 0.45 of the bar; a negative value leaves it
    // empty.
    bar.fill = std::max(0.0F, goal.reached() / 100);
    if (!goal.isComplete()) return row;
    SceneObject& check = Skin::addImage(row, "button", {width / 2 - 22, 2}, {40, 43}, {{"main", Skin::GREEN}}).object();
    Skin::addImage(check, "icon", {0, 2}, {21, 21}, {{"role", "check"}});
    return row;
}

}  // namespace pyxa
