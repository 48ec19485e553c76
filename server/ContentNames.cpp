/*
 * Compares the names in the content tables with what they refer to: machines, gifts, pictures,
 * packages, worlds, popups. checkNames runs one check per area, and the first name that isn't
 * known ends the run with an exception. Each check wraps a table in a File, which pairs the parsed
 * record with the JSON text, gathers the allowed names as views, and passes the names in use to
 * expect. The names should be views of the record's own strings, since a fault is placed by
 * address first and by a text search only after that.
 */
#include "app/api/records/Skin.h"
#include "server/Content.h"
#include "server/ContentChecks.h"
#include "server/Files.h"

namespace server {
namespace {

using namespace pyxa;

// Each entry of the included list becomes a string literal and a comma, so the array follows that
// list when it is compiled.
#define MACHINE_FILE(name) #name,
constexpr std::string_view MACHINES[] = {
#include "MachineNames.h"
};
#undef MACHINE_FILE

// What several files may name.
struct File : ContentFile {
    using ContentFile::ContentFile;
    // Takes the very table the names come from, not a copy, or the walk by address would find
    // nothing. The const_cast only serves Field::of; the record is just read to find a place.
    template <engine::Record Table>
    File(const std::string& name, const Table& table)
        : ContentFile(name, engine::Field::of(const_cast<Table&>(table))) {}

    void expectMachine(std::string_view name) const { expect("machine", name, MACHINES); }
    void expectAsset(const std::string& name, const Content& content) const {
        // No name means no picture, which is allowed; a name that is given must be found.
        if (!name.empty() && !findAsset(name, content.dataFolder)) miss("picture", name);
    }
    void expectResources(const std::vector<Resource>& given) const {
        for (const Resource& each : given) {
            // The wheel has its own exception here, so a table may give it whether or not ALL
            // lists it.
            if (each.Key != ResourcesKeys::WHEEL) expect("resource", each.Key, ResourcesKeys::ALL);
        }
    }
};

// The views point into the list's own strings: the list must outlive them and stay unchanged, so
// don't pass a temporary. Keeping the addresses also lets a fault be placed at the right entry.
template <class List, class Name>
std::vector<std::string_view> namesOf(const List& list, Name name) {
    std::vector<std::string_view> names;
    for (const auto& each : list) names.push_back(each.*name);
    return names;
}

// Those of an enumeration, but the first, which stands for none.
template <engine::NamedEnum E>
std::vector<std::string_view> namesOf() {
    const auto& entries = enumNamesOf(E{}).entries();
    std::vector<std::string_view> names;
    // Starts at the second entry, so the name of the none value is itself refused as a goal or
    // trigger. The enumeration needs at least one entry for std::next.
    for (auto entry = std::next(entries.begin()); entry != entries.end(); entry++) names.push_back(entry->name);
    return names;
}

// Whoever copies an entry and forgets to rename it would promise one thing, and give what the first one holds.
void checkCopies(const Content& content) {
    const File bonuses("bonuses", content.bonuses), map("map", content.map), offers("offers", content.offers);
    const File store("store", content.store);
    bonuses.expectOnce("wheels", namesOf(content.bonuses.Wheels, &BonusWheelMetadata::KeyName));
    map.expectOnce("worlds", namesOf(content.map.Worlds, &WorldContent::ID));
    offers.expectOnce("popups", namesOf(content.offers.Popups, &DynamicPopupData::ID));
    offers.expectOnce("links", namesOf(content.offers.RewardLinks, &RewardLinkContent::Token));
    store.expectOnce("packages", namesOf(content.store.Packages, &IAPPackage::KeyName));
    store.expectOnce("tabs", namesOf(content.store.Store.Tabs, &StoreTab::KeyName));
    // Counted for each world on its own: a machine may stand in two worlds, but not twice in the
    // same one.
    for (const WorldContent& world : content.map.Worlds)
        map.expectOnce("machines", {world.Machines.begin(), world.Machines.end()});
    File("jackpots", content.jackpots)
        .expectOnce("jackpots", namesOf(content.jackpots.Shared, &SharedJackpotContent::Key));
}

void checkMap(const Content& content) {
    const File file("map", content.map);
    const auto wheels = namesOf(content.bonuses.Wheels, &BonusWheelMetadata::KeyName);
    const auto goals = namesOf<AchievementID>();
    for (const WorldContent& world : content.map.Worlds) {
        file.expect("world", world.ID, WORLDS);
        for (const std::string& machine : world.Machines) file.expectMachine(machine);
        // A world may go without a special slot, but its daily bonus wheel below has no such
        // exception and must name an entry of Wheels.
        if (!world.SpecialSlot.empty()) file.expectMachine(world.SpecialSlot);
        for (const AchievementData& goal : world.Goals) file.expect("goal", goal.Type, goals);
        for (const std::string& benefit : world.VisualBenefits) file.expect("benefit", benefit, WORLD_BENEFITS);
        file.expect("wheel", world.Benefits.DailyBonusWheel, wheels);
        file.expectResources(world.Gift);
    }
    for (const auto* list : {&content.map.New, &content.map.Featured}) {
        for (const std::string& machine : *list) file.expectMachine(machine);
    }
}

void checkGifts(const Content& content) {
    const File bonuses("bonuses", content.bonuses), bingo("bingo", content.bingo);
    const File challenges("challenges", content.challenges);
    std::vector<std::string_view> gifts;
    for (const auto& [name, gift] : content.bonuses.Gifts) gifts.push_back(name);
    // With the next line this makes both sets equal: no gift in the table that the code doesn't
    // know, and none known to the code that the table lacks. A new gift has to be added in both
    // places.
    for (const std::string_view gift : gifts) bonuses.expect("gift", gift, ResourcesKeys::GIFTS);
    for (const char* gift : ResourcesKeys::GIFTS) bonuses.expect("gift", gift, gifts);  // somebody may own it
    for (const std::string& gift : content.bonuses.WinGifts) bonuses.expect("gift", gift, gifts);
    for (const BingoCardContent& card : content.bingo.Cards) bingo.expect("gift", card.Gift, gifts);
    // Added only now, after the win gifts and bingo cards were checked, so an empty name passes
    // for BatchGifts but not for those. Moving this up would let a card without a gift through.
    gifts.emplace_back();  // most tasks bring none
    for (const std::string& gift : content.challenges.BatchGifts) challenges.expect("gift", gift, gifts);
}

void checkPlayers(const Content& content) {
    const File players("players", content.players), challenges("challenges", content.challenges);
    const File boxes("mini-game", content.miniGame);
    players.expectResources(content.players.Welcome);
    const InboxItem& letter = content.players.WelcomeMessage;
    players.expectResources(letter.Resources);
    // A type that isn't empty but comes out as Generic is refused; leaving the type empty is
    // allowed.
    if (!letter.Type.empty() && letter.typeEnum() == InboxItemType::Generic) players.miss("letter", letter.Type);
    players.expectResources(content.players.FacebookReward);
    for (const MiniChallengeResponseData& task : content.challenges.Tasks) {
        challenges.expect("task", task.Type, CHALLENGE_TYPES);
        for (const std::string& machine : task.ActiveForSlots) challenges.expectMachine(machine);
    }
    boxes.expectAsset(content.miniGame.Game.Background, content);
    boxes.expectAsset(content.miniGame.Game.Icon, content);
    for (const PickABoxContent& level : content.miniGame.Levels) {
        for (const auto& box : level.Boxes) boxes.expectResources(box);
    }
}

void checkStore(const Content& content) {
    const File store("store", content.store), offers("offers", content.offers);
    std::vector<std::string_view> counted, dealt, spins;  // for tabs and popups, for Deals, for the super wheel
    // Sorts the packages by what they hold before anything that sells them is checked. Tabs,
    // popups, deals and the super wheel each accept only names from their own list, so a package
    // that exists can still be refused for its contents.
    for (const IAPPackage& package : content.store.Packages) {
        store.expectResources(package.Resources);
        const auto holds = [&](const char* key) {
            return std::ranges::count(package.Resources, key, &Resource::Key) > 0;
        };
        const bool isCounted = std::ranges::any_of(ResourcesKeys::PAYABLE, holds);
        if (isCounted) counted.push_back(package.KeyName);
        // Every counted package is dealt too, but not the other way round: one with a gift and
        // nothing payable may stand in Deals, yet not in a tab or a popup.
        if (isCounted || std::ranges::any_of(ResourcesKeys::GIFTS, holds)) dealt.push_back(package.KeyName);
        if (holds(ResourcesKeys::WHEEL)) spins.push_back(package.KeyName);
    }
    constexpr const char* coinsOrBalls = "package with credits or bingo_ball called";
    // The default tab must be one of the tabs listed, so an empty name passes only if a tab has
    // that name.
    store.expect("tab", content.store.Store.DefaultTab, namesOf(content.store.Store.Tabs, &StoreTab::KeyName));
    for (const auto& tab : content.store.Store.Tabs) {
        for (const auto& item : tab.Items) store.expect(coinsOrBalls, item.Data, counted);
    }
    File("bonuses", content.bonuses).expect("package with a wheel called", content.bonuses.SuperWheelPackage, spins);
    for (const auto& deal : content.offers.Deals) {
        // A free deal needs no package, so its PurchasableID isn't looked at. Its FreeResources
        // are checked in either case.
        if (!deal.isFree())
            offers.expect("package with credits, bingo_ball or a gift called", deal.PurchasableID, dealt);
        offers.expectResources(deal.FreeResources);
    }
    for (const DynamicPopupData& popup : content.offers.Popups) {
        for (const std::string& package : popup.Purchasables) offers.expect(coinsOrBalls, package, counted);
    }
    for (const RewardLinkContent& link : content.offers.RewardLinks) offers.expectResources(link.Resources);
}

void checkOffers(const Content& content) {
    const File file("offers", content.offers);
    const auto worlds = namesOf(content.map.Worlds, &WorldContent::ID);
    // Gathered before the loop, so a button may open a popup that comes later in the file, or its
    // own.
    const auto popups = namesOf(content.offers.Popups, &DynamicPopupData::ID);
    std::vector<std::string_view> templates;
    for (const PopupTemplate& shape : POPUP_TEMPLATES) templates.push_back(shape.Key);
    const auto triggers = namesOf<TriggerType>();
    for (const DynamicPopupData& popup : content.offers.Popups) {
        file.expect("template", popup.Template, templates);
        file.expectAsset(popup.Background, content);
        for (const DynamicPopupTriggersData& trigger : popup.Triggers) {
            file.expect("trigger", trigger.ID, triggers);
            // The level text is only needed for this trigger; when levels() yields nothing from
            // it, the text is told as the missing level.
            if (trigger.ID == "level_x_reached" && !trigger.levels()) file.miss("level", trigger.LevelXValue);
            if (trigger.ID == "offer_button") file.expect("button", trigger.OfferButtonID, OFFER_BUTTONS);
            // Without a world the trigger isn't checked against any; a world that is named must be
            // on the map.
            if (!trigger.WorldID.empty()) file.expect("world", trigger.WorldID, worlds);
        }
        for (const DynamicPopupActionButtonData& button : popup.ActionButtons) {
            file.expect("action", button.Action, POPUP_ACTIONS);
            if (!button.Slot.empty()) file.expectMachine(button.Slot);
            if (!button.DynamicPopupID.empty()) file.expect("popup", button.DynamicPopupID, popups);
        }
    }
}

// Checks a skin's own file, which is found among the assets and not in content/server. A missing
// file is blamed on the game table that names it, and faults inside on the skin's file. That File
// has no record, so its names are placed by text search.
void checkSkin(const std::string& name, const Content& content) {
    const std::string path = "skins/" + name + ".json";
    const auto text = findAsset(path, content.dataFolder);
    if (!text) File("game", content.game).miss("skin", name);
    const File file("assets/" + path, *text);
    CustomSkinConfig skin;
    file.read(engine::Field::of(skin));
    file.expectAsset(skin.EventMapClip, content);
    for (const std::string& picture : skin.pictures()) file.expectAsset(picture, content);
    // None at all is fine, but one to three colours or more than four are refused.
    file.require(skin.LightBulbColours.empty() || skin.LightBulbColours.size() == 4, "LightBulbColours",
                 "LightBulbColours must be four: of the wire, and of three bulbs in turn");
}

// "12-31"
bool isDay(std::string_view text) {
    // Wants two digits on each side, so "1-5" fails on its length. The month then limits the day,
    // with February up to 29 because there is no year: "02-29" passes, "02-30" and "13-01" don't.
    if (text.size() != 5 || text[2] != '-') return false;
    const auto month = engine::readInteger(text.substr(0, 2)), day = engine::readInteger(text.substr(3));
    return month && day &&
           std::chrono::month_day(std::chrono::month(static_cast<unsigned>(*month)),
                                  std::chrono::day(static_cast<unsigned>(*day)))
               .ok();
}

// What settings take, by their type.
constexpr std::string_view KINDS[] = {"",
                                      "true or false",
                                      "a whole number from 0 on",
                                      "a whole number from 0 on",
                                      "a number from 0 on",
                                      "a text",
                                      R"(machines as in ["Machine001"])",
                                      R"(shares as in {"Machine001": 0.5})"};

void checkSettings(const Content& content, const File& file) {
    for (const ResourceParameter& parameter : content.game.Parameters) {
        const std::string value = parameter.Value.value_or("");
        // Has to come before the find below: it throws for an unknown ID, so the iterator can be
        // used without a test for the end.
        file.expect("setting", parameter.ID, namesOf(SETTINGS, &Setting::ID));
        const auto* setting = std::ranges::find(SETTINGS, parameter.ID, &Setting::ID);
        // The type's number is the index, so KINDS must keep the order of SettingType and gain an
        // entry with each new type.
        const auto kind = KINDS[static_cast<std::size_t>(setting->Type)];
        // Must precede the parsing below, where the result of fromJson isn't looked at.
        if (!fits(value, setting->Type))
            file.failAt(parameter.ID, parameter.ID + " takes " + std::string(kind) + ", not \"" + value + '"');
        // Collects the machines a setting names, whatever its type, for one check at the end. They
        // are copies, so a miss is placed by text search.
        std::vector<std::string> machines;
        engine::OrderedMap<std::string, float> shares;
        if (setting->Type == SettingType::Machines) {
            engine::fromJson(value, machines);
        } else if (setting->Type == SettingType::MachineShares) {
            engine::fromJson(value, shares);
        } else if (value.starts_with("Machine")) {  // that newcomers are led to
            // Goes by the text, not the type: "Machine001" is checked as a machine, while a text
            // with another beginning is left alone.
            machines = {value};
        }
        // Only the names of the shares are checked here, not their numbers.
        for (const auto& [machine, share] : shares) machines.push_back(machine);
        for (const std::string& machine : machines) file.expectMachine(machine);
    }
}

void checkGame(const Content& content) {
    const File file("game", content.game);
    checkSettings(content, file);
    for (const ScriptedSpinModel& spin : content.game.FirstSpins.ScriptedSpins)
        file.expect("game", spin.WinType, SCRIPTED_GAMES);
    for (const SlotBets& own : content.game.SlotsBets.SlotBets) {
        // The prefix must be there before its three characters are cut off: "s::Machine001" leaves
        // "Machine001", which is looked up like other machines.
        if (!own.SlotID.starts_with("s::")) file.miss("machine such as \"s::Machine001\" called", own.SlotID);
        file.expectMachine(std::string_view(own.SlotID).substr(3));
    }
    // Both levels are optional, and a table without scripted wins has nothing to check.
    if (content.game.ScriptedWins && content.game.ScriptedWins->ScriptedWinsCfg) {
        for (const std::string& machine : content.game.ScriptedWins->ScriptedWinsCfg->SlotIDs)
            file.expectMachine(machine);
    }
    for (const SkinContent& skin : content.game.Skins) {
        checkSkin(skin.Name, content);
        // Both days must be given. Their order isn't compared, so a skin from "12-20" to "01-05"
        // passes.
        for (const std::string& day : {skin.From, skin.To}) {
            if (!isDay(day)) file.miss("day", day);
        }
    }
    for (const auto& promotion : content.game.GameIcons) {
        file.expect("promotion", promotion.Type, PROMOTIONS);
        for (const auto& icon : promotion.Games) file.expectMachine(icon.ID);
        // A promotion must name a world of the map, unlike a popup trigger, which may leave it
        // out. The two pictures below may be empty.
        file.expect("world", promotion.WorldID, namesOf(content.map.Worlds, &WorldContent::ID));
        file.expectAsset(promotion.GameIconBackground, content);
        file.expectAsset(promotion.WorldBackground, content);
    }
}

}  // namespace

void checkNames(const Content& content) {
    // Copies come first, so the later checks can take a name to mean one entry.
    checkCopies(content);
    checkMap(content);
    checkGifts(content);
    checkPlayers(content);
    checkStore(content);
    checkOffers(content);
    checkGame(content);
    File("jackpots").expect("jackpot", WHEEL_JACKPOT, namesOf(content.jackpots.Shared, &SharedJackpotContent::Key));
    // Two of them were already refused by checkCopies, so what this stops is a table without the
    // super wheel. The line told is that of Wheels, as there is no entry to point at.
    File("bonuses").require(std::ranges::count(content.bonuses.Wheels, SUPER_WHEEL, &BonusWheelMetadata::KeyName) == 1,
                            "Wheels",
                            std::string("one of the Wheels must be the \"") + SUPER_WHEEL + "\", which is sold");
}

}  // namespace server
