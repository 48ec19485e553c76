/*
 * Lays out the inbox dialog in code and runs it. buildInbox makes the page with an empty list; the
 * controller adds letters for the items of the InboxModel, at the start and again when the update
 * signal fires. A press on COLLECT runs from the button through the MessageView's event to the
 * controller, which has the notification subsystem claim the message and then looks in the model
 * to learn whether it is gone. Until a claimed letter has slid out, the controller may hold more
 * letters than the model has items.
 */
#include "game/inbox/InboxDialog.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

constexpr Vec2 page{642, 662}, letterSize{590, 130};
constexpr float bodyHeight = 32, between = 6, slide = 0.25F;

// How a letter looks, by what lies in it.
struct Look {
    std::string_view key;
    const char *stamp, *symbol, *gift;  // gifts have a name, all else is counted
};
// The first entry also serves whatever has no entry of its own, so coins have to stay on top.
constexpr Look LOOKS[] = {{ResourcesKeys::CREDITS, "#12884a", "coin", nullptr},
                          {ResourcesKeys::BINGO_BALLS, "#d8701c", "", nullptr},
                          {ResourcesKeys::MINOR_GIFT, "#c81c6c", "gift", "MINOR GIFT"},
                          {ResourcesKeys::MAJOR_GIFT, "#c81c6c", "gift", "MAJOR GIFT"},
                          {ResourcesKeys::GRAND_GIFT, "#c81c6c", "gift", "GRAND GIFT"},
                          {ResourcesKeys::HUGE_GIFT, "#c81c6c", "gift", "HUGE GIFT"}};

const Look& lookOf(const InboxItem& item) {
    const auto look = std::ranges::find(LOOKS, item.detectMainResourceType(), &Look::key);
    return look == std::end(LOOKS) ? LOOKS[0] : *look;
}

// Bingo balls are known by a picture of their own.
void addSymbol(SceneObject& letter, const Look& look, Vec2 at, float size) {
    if (look.key == ResourcesKeys::BINGO_BALLS) {
        Skin::addImage(letter, "bingo/ball", at, {size, size}, {{"name", "B"}, {"size", "48"}});
    } else {
        Skin::addImage(letter, "symbol", at, {size, size}, {{"role", look.symbol}, {"main", "#f0a818"}});
    }
}

TextStyle ink(float size, std::uint32_t color) {
    return {.font = "League Spartan",
            .size = size,
            .bold = true,
            .color = Color::hex(color),
            .align = TextStyle::Align::Left};
}

void buildInbox(SceneObject& dialog) {
    auto& inbox = dialog.add<InboxWidget>();
    Skin::addShroud(dialog);
    SceneObject& panel = Skin::addImage(dialog, "page", {}, page, {{"main", "#1c60d8"}}).object();
    inbox.Content = panel;
    Skin::addImage(panel, "icon", {-225, 286}, {42, 42}, {{"role", "mail"}});
    Skin::addText(panel, "INBOX", {-91, 286}, {200, 60}, Skin::golden(36, TextStyle::Align::Left));
    inbox.Count = Skin::addText(panel, "", {128, 286}, {230, 30}, Skin::plain(17, 0xffffff, TextStyle::Align::Right));
    SceneObject& view = Skin::addObject(panel, "View", {0, -38}, {600, 552});
    view.add<Panel>().color = {0, 0, 0, 0};
    view.add<ClipArea>();
    SceneObject& letters = view.addChild("Letters");
    // Hangs from the top edge of the view and starts with no height; arrange sets it to fit the
    // letters.
    letters.place = {.size = {600, 0}, .pivot = {0.5F, 1}, .anchorMin = {0.5F, 1}, .anchorMax = {0.5F, 1}};
    view.add<ScrollView>().content = letters;
    inbox.Letters = letters;
    inbox.Close = Skin::addCloseButton(panel);
}

}  // namespace

MessageView& MessageView::build(SceneObject& letters, const InboxItem& item) {
    const Look& look = lookOf(item);
    TextStyle body = ink(15.5F, 0x6a4a34);
    body.width = 286;  // beside the button
    // A body that needs 50 instead of 32 gives more = 18 and edge = 9: the letter becomes 148
    // high, the title moves up from 37 to 46 and the prize down from -31 to -40, so both keep
    // their distance from the edges.
    const float more = std::max(0.0F, Text(item.Body, body).size().y - bodyHeight), edge = more / 2;  // than two lines
    SceneObject& letter = Skin::addImage(letters, "letter", {}, letterSize + Vec2{0, more}).object();
    letter.place.anchorMin = letter.place.anchorMax = {0.5F, 1};
    Skin::addImage(letter, "stamp", {-233, 6}, {98, 98}, {{"main", look.stamp}});
    addSymbol(letter, look, {-233, 6}, 70);
    Skin::addText(letter, item.Title.empty() ? "A GIFT FOR YOU" : item.Title, {42, 37 + edge}, {430, 28},
                  ink(21, 0x7a2408));
    Skin::addText(letter, item.Body, {-30, 7}, {body.width, bodyHeight + more}, body);
    const std::string_view resource = item.detectMainResourceType();
    if (!resource.empty()) {
        // A counted prize starts at -18 rather than -58 to leave room for its small symbol.
        const float indent = look.gift ? 0 : 40;
        if (!look.gift) addSymbol(letter, look, {-156, -31 - edge}, 32);
        Skin::addText(letter,
                      look.gift ? look.gift : StringUtil::getPriceFormat(item.getRewardedResourceValue(resource)),
                      {-58 + indent, -31 - edge}, {230, 36}, Skin::golden(25, TextStyle::Align::Left));
    }
    auto& view = letter.add<MessageView>();
    view.Item = item;
    view.Collect = Skin::addButton(letter, "COLLECT", {199, -18}, {164, 62});
    view.Collect->OnClick.add<&MessageView::onClicked>(view);
    return view;
}

void InboxWidgetController::onCreated() {
    widget().Close->OnClick.add<&InboxWidgetController::close>(*this);
    _inboxModelUpdateSignal->addListener<&InboxWidgetController::onInboxModelUpdated>(*this);
    // Shows what the model already holds; the listener alone would wait for the next change.
    onInboxModelUpdated(_inbox->items());
}

// Letters that are gone stay until the player has seen what became of them.
void InboxWidgetController::onInboxModelUpdated(const std::vector<InboxItem>& messages) {
    for (const InboxItem& message : messages) {
        // Letters are matched by ID, and the list grows within the loop, so an ID that comes twice
        // is still shown once. New letters go to the bottom.
        const auto isIt = [&](const Ref<MessageView>& letter) { return letter->Item.ID == message.ID; };
        if (std::ranges::any_of(_letters, isIt)) continue;
        MessageView& letter = MessageView::build(*widget().Letters, message);
        letter.OnCollectButtonClicked.add<&InboxWidgetController::onCollect>(*this);
        _letters.emplace_back(letter);
    }
    arrange(0);
}

// Stacks the letters by their own heights: two letters of 130 take 136 each with the gap, lie at
// -68 and -204, and make the list 272 high. With a time above 0 they glide to their places, with 0
// they are put there at once.
void InboxWidgetController::arrange(float time) {
    const auto count = static_cast<int>(_letters.size());
    widget().Count->setText(count == 0 ? "NO NEW MESSAGES" : StringUtil::getCount(count, "NEW MESSAGES"));
    float top = 0;
    for (const Ref<MessageView>& each : _letters) {
        SceneObject& letter = each->object();
        const float height = letter.place.size.y + between;
        const Vec3 place{0, -top - height / 2, 0};
        time > 0 ? void(world().tweens().move(letter, place, time)) : void(letter.place.position = place);
        top += height;
    }
    widget().Letters->place.size.y = top;
}

void InboxWidgetController::onCollect(MessageView& letter) {
    // Switched off before the claim starts, so that a second press can't claim the same message
    // meanwhile.
    letter.Collect->setInteractable(false);
    start(collect(letter));
}

Routine InboxWidgetController::collect(Ref<MessageView> letter) {
    const InboxItem message = letter->Item;
    const auto claim = _notifications->claimInboxMessage(message, Stage::current().toScreen(letter->object()));
    co_await claim;
    // The claim also fails when the server refuses the message, but then the message has left the
    // model. So the model is asked and not the claim's result: a lost reply keeps the letter for
    // another try, a refusal lets it go like a success.
    const bool isStillThere = std::ranges::count(_inbox->items(), message.ID, &InboxItem::ID) > 0;
    if (isStillThere) {  // the casino wasn't reached
        letter->Collect->setInteractable(true);
        _faults->report("A letter", claim->error());
        co_return;
    }
    // Out of the list before it moves, so that an arrange called by new mail meanwhile leaves the
    // sliding letter alone.
    std::erase(_letters, letter);
    world().tweens().move(letter->object(), letter->object().place.position + Vec3{page.x, 0, 0}, slide);
    co_await seconds(slide);
    letter->object().destroy();
    arrange(slide);
    if (!_letters.empty()) co_return;
    co_await seconds(0.5F);
    // New mail may have come during the half second, so the list is looked at again before
    // closing.
    if (_letters.empty()) close();
}

void registerInboxDialog(WidgetPrefabs& widgets) {
    widgets.add<InboxWidgetController>(enumName(WidgetName::DialogInbox), buildInbox);
}

}  // namespace pyxa
