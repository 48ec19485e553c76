#include "server/ContentNames.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "server/Content.h"

namespace server {
namespace {

using namespace pyxa;

#define MACHINE_FILE(name) #name,
constexpr std::string_view MACHINES[] = {
#include "MachineFiles.h"
};
#undef MACHINE_FILE

// The names that one file may speak of.
class File {
public:
    explicit File(std::string name) : _name(std::move(name)) {}

    template <class Known>
    void expect(const char* kind, std::string_view name, const Known& known) const {
        if (std::ranges::count(known, name) > 0) return;
        const std::string line = std::to_string(engine::lineOf(name, engine::readContent(_name)));
        throw std::runtime_error(engine::contentPath(_name) + ", line " + line + ": there is no " + kind + " \"" +
                                 std::string(name) + '"');
    }
    void expectMachine(std::string_view name) const { expect("machine", name, MACHINES); }

private:
    const std::string _name;
};

template <class List, class Name>
std::vector<std::string> namesOf(const List& list, Name name) {
    std::vector<std::string> names;
    for (const auto& each : list) names.push_back(each.*name);
    return names;
}

void checkMap(const Content& content) {
    const File file("server/map.json");
    const auto wheels = namesOf(content.bonuses.Wheels, &BonusWheelMetadata::KeyName);
    for (const WorldContent& world : content.map.Worlds) {
        for (const std::string& machine : world.Machines) file.expectMachine(machine);
        file.expect("wheel", world.Benefits.DailyBonusWheel, wheels);
    }
    for (const auto* list : {&content.map.New, &content.map.Featured}) {
        for (const std::string& machine : *list) file.expectMachine(machine);
    }
}

void checkGifts(const Content& content) {
    std::vector<std::string> gifts{""};  // none is a gift, too
    for (const auto& [name, gift] : content.bonuses.Gifts) gifts.push_back(name);
    for (const std::string& gift : content.bonuses.WinGifts) File("server/bonuses.json").expect("gift", gift, gifts);
    for (const BingoCardContent& card : content.bingo.Cards) File("server/bingo.json").expect("gift", card.Gift, gifts);
    for (const std::string& gift : content.challenges.BatchGifts)
        File("server/challenges.json").expect("gift", gift, gifts);
}

void checkResources(const Content& content) {
    const auto expect = [](const char* file, const std::vector<Resource>& given) {
        for (const Resource& each : given) {
            if (each.Key != ResourcesKeys::WHEEL) File(file).expect("resource", each.Key, ResourcesKeys::ALL);
        }
    };
    expect("server/players.json", content.players.Welcome);
    expect("server/players.json", content.players.FacebookReward);
    for (const IAPPackage& package : content.store.Packages) expect("server/store.json", package.Resources);
    for (const WorldContent& world : content.map.Worlds) expect("server/map.json", world.Gift);
    for (const auto& deal : content.offers.Deals) expect("server/offers.json", deal.FreeResources);
    for (const RewardLinkContent& link : content.offers.RewardLinks) expect("server/offers.json", link.Resources);
    for (const PickABoxContent& level : content.miniGame.Levels) {
        for (const auto& box : level.Boxes) expect("server/mini-game.json", box);
    }
}

void checkStore(const Content& content) {
    const auto packages = namesOf(content.store.Packages, &IAPPackage::KeyName);
    for (const auto& tab : content.store.Store.Tabs) {
        for (const auto& item : tab.Items) File("server/store.json").expect("package", item.Data, packages);
    }
    File("server/bonuses.json").expect("package", content.bonuses.SuperWheelPackage, packages);
    const File offers("server/offers.json");
    for (const auto& deal : content.offers.Deals) {
        if (!deal.isFree()) offers.expect("package", deal.PurchasableID, packages);
    }
    for (const DynamicPopupData& popup : content.offers.Popups) {
        for (const std::string& package : popup.Purchasables) offers.expect("package", package, packages);
    }
}

void checkOffers(const Content& content) {
    const File file("server/offers.json");
    const auto worlds = namesOf(content.map.Worlds, &WorldContent::ID);
    const auto popups = namesOf(content.offers.Popups, &DynamicPopupData::ID);
    std::vector<std::string_view> templates;
    for (const PopupTemplate& shape : POPUP_TEMPLATES) templates.push_back(shape.Key);
    std::vector<std::string> triggers;
    for (const auto& [name, value] : enumNamesOf(TriggerType::unknown).entries()) triggers.push_back(name);
    for (const DynamicPopupData& popup : content.offers.Popups) {
        file.expect("template", popup.Template, templates);
        if (!engine::hasContent("assets/" + popup.Background)) file.expect("picture", popup.Background, std::vector<std::string>());
        for (const DynamicPopupTriggersData& trigger : popup.Triggers) {
            file.expect("trigger", trigger.ID, triggers);
            if (!trigger.WorldID.empty()) file.expect("world", trigger.WorldID, worlds);
        }
        for (const DynamicPopupActionButtonData& button : popup.ActionButtons) {
            if (!button.Slot.empty()) file.expectMachine(button.Slot);
            if (!button.DynamicPopupID.empty()) file.expect("popup", button.DynamicPopupID, popups);
        }
    }
}

}  // namespace

void checkNames(const Content& content) {
    checkMap(content);
    checkGifts(content);
    checkResources(content);
    checkStore(content);
    checkOffers(content);
    for (const auto& [machine, jackpots] : content.jackpots.Machines) {
        File("server/jackpots.json").expectMachine(machine);
    }
    const File game("server/game.json");
    for (const auto& promotion : content.game.GameIcons) {
        for (const auto& icon : promotion.Games) game.expectMachine(icon.ID);
        game.expect("world", promotion.WorldID, namesOf(content.map.Worlds, &WorldContent::ID));
    }
}

}  // namespace server
