#include "game/boxes/BoxesPanel.h"

#include "core/audio/ISoundService.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/Bubble.h"
#include "game/boxes/GiftBox.h"
#include "game/boxes/MGSubsystem.h"
#include "game/machine/MachineSides.h"
#include "game/ui/Shapes.h"

namespace Kelvra::Pyxa {
namespace {

constexpr Vec2 full{194, 182};
constexpr float narrow = 0.78F;                   // of it
constexpr float showing = 0.73F, flight = 0.37F;  // seconds

PicturePtr lamp(bool isLit) {
    return drawPicture("boxes/lamp", {28, 28},
                       isLit ? SvgValues{} : SvgValues{{"main", "#3a2274"}, {"star", "#1c0a4a"}});
}

}  // namespace

void BoxesPanel::Construct() {
    build();
    _game->OnStateChanged.add<&BoxesPanel::onStateChanged>(*this);
}

void BoxesPanel::build() {
    _panel = Skin::addObject(_sides->Right(), "BoxesPanel", {0, 174}, full);
    _board = Skin::addImage(*_panel, "world/prize", {}, full, {{"main", "#3a1494"}}).object();
    _board->add<Button>().clicked.add<&BoxesPanel::onClicked>(*this);
    _gift = GiftBox::build(*_board, {-45, -27}, 0.5F, 0).object();
    _gift->add<CanvasGroup>().blocksInput = false;
    _gift->add<ClipPlayer>("ready: heartbeat loop");
    _countText = Skin::addText(*_board, "", {44, 26}, {96, 64}, Skin::golden(50));
    TextStyle style = Skin::plain(13.5F);
    style.color = Color::hex(0xe0d0ff);
    _hintText = Skin::addText(*_board, "TOKENS", {44, -12}, {96, 20}, style);
    _lampRow = Skin::addObject(*_board, "Lamps", {0, -50}, {});
    SceneObject& time = Skin::addImage(*_board, "world/pill", {0, -89}, {96, 28}, {{"main", "#4a1ca8"}}).object();
    _timeText = Skin::addText(time, "", {0, 1}, {84, 22}, Skin::plain(13.5F));
    _narrow = Skin::addObject(*_panel, "Narrow", full * ((1 - narrow) / 2), full * narrow);
    buildMedal();
    _panel->setActive(false);
}

void BoxesPanel::buildMedal() {
    _medal = Skin::addImage(*_panel, "world/medal", {70, 62}, {54, 56}, {{"main", "#3a1494"}}).object();
    _medal->add<Button>().clicked.add<&BoxesPanel::onClicked>(*this);
    SceneObject& gift = GiftBox::build(*_medal, {0, -14}, 0.19F, 0).object();
    gift.add<CanvasGroup>().blocksInput = false;
    _ring = Skin::addObject(*_medal, "Ring", {0, 1}, {58, 58}).add<Ring>();
    _ring->width = 6;
    _ring->color = Color::hex(0xffd24d);
    _medal->setActive(false);
}

void BoxesPanel::buildLamps(int count) {
    for (const Ref<Image>& each : _lamps) each->object().destroy();
    _lamps.clear();
    const float gap = std::min(32.0F, 160 / static_cast<float>(count));
    for (int i = 0; i < count; i++) {
        const float x = gap * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        Image& image = Skin::addObject(*_lampRow, "Lamp", {x, 0}, Vec2{1, 1} * std::min(28.0F, gap)).add<Image>();
        image.takesPointer = false;
        _lamps.emplace_back(image);
    }
}

void BoxesPanel::onStateChanged() {
    const MGModel* model = _game->Model();
    _panel->setActive(model != nullptr);
    if (!model) return;
    if (std::ssize(_lamps) != model->Game().Target) buildLamps(model->Game().Target);
    if (_flying.isRunning()) return;
    if (model->Progress() == _lit + 1 && _panel->activeInHierarchy()) {
        _flying = start(fly());
    } else {
        light(model->Progress());
    }
}

// A token appears where the reels have left it, and flies to its lamp.
Routine BoxesPanel::fly() {
    const MGModel* model = _game->Model();
    const Vec2 origin = Stage::current().toScreen(_sides->Right());
    const Vec2 from = _screenPositions->GetPosition(ScreenPositionKey::REEL_CENTER_SYMBOL_POSITION) - origin;
    const SceneObject& lamp =
        _lamps[static_cast<std::size_t>(std::min(_lit, static_cast<int>(std::ssize(_lamps)) - 1))]->object();
    const Vec2 to = Stage::current().toScreen(_size == Size::Medal ? *_medal : lamp) - origin;
    SceneObject& token = Skin::addImage(_sides->Right(), "boxes/token", from, {56, 58}).object();
    token.get<Image>()->takesPointer = false;
    Tweens& tweens = world().tweens();
    token.place.scale = {0.2F, 0.2F, 1};
    co_await tweens.scale(token, {1.5F, 1.5F, 1}, showing * 0.6F).ease(Ease::OutBack);
    co_await seconds(showing * 0.4F);
    tweens.scale(token, {0.5F, 0.5F, 1}, flight);
    co_await tweens.move(token, {to.x, to.y, 0}, flight).ease(Ease::InQuad);
    token.destroy();
    _soundService->play("token_land");
    model = _game->Model();
    if (model) light(model->Progress());
}

void BoxesPanel::light(int count) {
    const MGModel& model = *_game->Model();
    for (int i = 0; i < std::ssize(_lamps); i++) {
        Image& image = *_lamps[static_cast<std::size_t>(i)];
        image.setPicture(lamp(i < count));
        if (i >= _lit && i < count) {
            image.object().place.scale = {1.8F, 1.8F, 1};
            world().tweens().scale(image.object(), {1, 1, 1}, 0.4F).ease(Ease::OutBack);
        }
    }
    _lit = count;
    const bool isReady = model.IsClaimState();
    _countText->setText(isReady ? "PICK!" : std::to_string(count) + "/" + std::to_string(model.Game().Target));
    _hintText->setText(isReady ? "OPEN NOW" : "TOKENS");
    auto* clips = _gift->get<ClipPlayer>();
    if (!isReady) clips->stop();
    if (isReady && !clips->isPlaying()) clips->play("ready", true);
    _board->get<Image>()->light = _game->IsEligible() ? 1 : 0.6F;
    _ring->share = static_cast<float>(count) / static_cast<float>(model.Game().Target);
}

void BoxesPanel::onUpdate() {
    if (!_panel->activeInHierarchy()) return;
    _timeText->setText(TimeUtil::ToTimerFormat(std::chrono::seconds(_game->SecondsLeft())));
    fit();
}

// Beside a lever there is still room for a narrow one.
void BoxesPanel::fit() {
    const Size size = !_sides->isTaken(*_panel) ? Size::Full : !_sides->isTaken(*_narrow) ? Size::Narrow : Size::Medal;
    if (std::exchange(_size, size) == size) return;
    _board->setActive(size != Size::Medal);
    _medal->setActive(size == Size::Medal);
    _board->place.position = size == Size::Narrow ? _narrow->place.position : Vec3();
    const float scale = size == Size::Narrow ? narrow : 1;
    SceneObject& coming = size == Size::Medal ? *_medal : *_board;
    coming.place.scale = Vec3{1, 1, 1} * (0.4F * scale);
    world().tweens().scale(coming, Vec3{1, 1, 1} * scale, 0.25F).ease(Ease::OutBack);
}

void BoxesPanel::onClicked(Button&) {
    const MGModel* model = _game->Model();
    if (!model) return;
    if (model->IsClaimState()) return _game->ShowGame("mini_game_ready");
    showBubble(*_panel, {-60, -140},
               _game->IsEligible()
                   ? "Tokens on the reels fill these lamps. Then you pick gift boxes!"
                   : "Bet over " + StringUtil::GetPriceFormat(_game->EligibleBet()) + " to participate");
}

}  // namespace Kelvra::Pyxa
