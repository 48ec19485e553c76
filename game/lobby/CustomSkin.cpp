/*
 * Fetches the season's configuration with its pictures, and dresses the lobby in them. What fetch
 * stores in _config and _pictures is drawn by addEffect, both behind the map and in the air, a
 * canvas of its own that onMoved makes on the first arrival at the map after the configuration has
 * come. Navigation signals then fade the air in and out, and onUpdate fills it anew when the
 * screen changes its size.
 */
#include "game/lobby/CustomSkin.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/run/Run.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/Painter.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/topbar/SignRow.h"
#include "game/topbar/TopBar.h"
#include "platform/assets/AssetManager.h"
#include "platform/store/Background.h"

namespace pyxa {
namespace {

constexpr const char* asset = "CustomSkinConfig.asset";
constexpr AssetOptions newest{.requestRetries = 0, .longest = 10, .isNewestWanted = true};
constexpr int airOrder = 150;  // before map and worlds, behind all signs and dialogs

}  // namespace

void CustomSkin::construct() {
    _navigationMoveFinishedSignal->addListener<&CustomSkin::onMoved>(*this);
    _slotGameEnterStartSignal->addListener<&CustomSkin::onEntering>(*this);
}

std::shared_ptr<Operation<>> CustomSkin::read() {
    // A failed operation is kept, too: later callers get the same failure, and nothing is
    // requested again.
    if (!_reading) _reading = fetch();
    return _reading;
}

// A part that doesn't come is missed alone.
std::shared_ptr<Operation<>> CustomSkin::fetch() {
    const auto sent = _assets->loadAssetExternal<CustomSkinConfig>(asset, newest);
    co_await sent;
    if (sent->isError()) co_return Failure{sent->error()};
    const CustomSkinConfig& config = *sent->result();
    std::map<std::string, std::shared_ptr<AssetHandler<std::string>>> pictures;
    // All pictures are requested before the first is awaited, so that they can load side by side.
    for (const std::string& name : config.pictures())
        pictures[name] = _assets->loadAssetExternal<std::string>(name, newest);
    for (const auto& [name, picture] : pictures) {
        co_await picture;
        if (!picture->isError()) _pictures[name] = *picture->result();
    }
    // Set only after the pictures, so that the other methods see an empty configuration until each
    // picture has come or failed.
    _config = config;
    if (!_config.EventMapClip.empty() && Run::current().isWatched) start(playMusic(_config.EventMapClip));
    if (_config.LightBulbColours.size() == 4) _topBar->hangLamps(_config.LightBulbColours);
    co_return Success{};
}

// The lobby's own tune plays until this one is made and the player is there to hear it, and nothing else meanwhile.
Routine CustomSkin::playMusic(std::string tune) {
    const auto sent = _assets->loadAssetExternal<AudioClip>(tune, newest);
    co_await sent;
    if (sent->isError()) co_return;
    // The comparison relies on the order of NavigationState: whatever comes before Map counts like
    // the map. A tune that is still silent or another clip keeps the routine waiting.
    co_await until([this] {
        const AudioClipPtr heard = _music->getPlayMusicBackController().getClip();
        return heard && heard->name == "lobby_music" && _navigation->place().Destination <= NavigationState::Map;
    });
    _music->playLowerChannel();
    // The tune has to be registered under this name before playClip asks for it.
    _sounds->setOwnSounds({{"lobby_music", sent->result()}});
    _music->playClip("lobby_music");
}

void CustomSkin::addBehindMap(SceneObject& map, float horizon) const {
    addEffect(map, _config.MapBackgroundEffect, horizon);
}

// The foot is the picture's lower edge, so its centre lies half its height above: a foot of -260
// and a height of 200 give -160. A picture that didn't arrive is left out, and so is a drift that
// needs it.
void CustomSkin::addEffect(SceneObject& place, const SkinEffect& effect, float foot) const {
    if (const auto text = _pictures.find(effect.Picture); text != _pictures.end()) {
        const Vec2 size{Stage::drawn.x, effect.Height};
        Image& image = Skin::addObject(place, "Picture", {0, foot + size.y / 2}, size).add<Image>();
        image.takesPointer = false;
        // The lambda owns copies of the text and the size, so it doesn't depend on _pictures or
        // this call.
        _painter->paint(image, [svg = text->second, size] { return drawPictureText(svg, size).picture; });
    }
    for (const Drift& drift : effect.Drifts) {
        const auto text = _pictures.find(drift.Picture);
        const Vec2 size{drift.Largest, drift.Largest};
        if (const PicturePtr flake = text == _pictures.end() ? nullptr : drawPictureText(text->second, size).picture)
            Skin::addObject(place, "Drift", {}, place.rectSize()).add<Flakes>(drift, flake);
    }
}

SvgValues CustomSkin::landColors() const {
    constexpr std::array names{"top", "middle", "low", "edge", "plant"};
    SvgValues colors;
    // Colours are matched by position: three of them fill top, middle and low, and a sixth is
    // ignored.
    for (std::size_t i = 0; i < std::min(names.size(), _config.LandColours.size()); i++)
        colors[names[i]] = _config.LandColours[i];
    return colors;
}

void CustomSkin::onUpdate() {
    const Vec2 screen = Stage::current().size;
    // Nothing is stored in _fitted before the air exists, so the first update after its making
    // sees a new size and fills it. Later only a resized screen does.
    if (_air && std::exchange(_fitted, screen) != screen) fillAir();
}

void CustomSkin::fillAir() {
    SceneObject& air = _air->object();
    air.place.size = Stage::current().size;
    for (const auto& child : air.children()) child->destroy();
    // Heights count from the middle of the screen. On a screen 720 high with a sign row of 100,
    // the effect stands at 100 - 360 = -260, just above the signs.
    addEffect(air, _config.UIEffect, SignRow::total() - air.place.size.y / 2);
}

// Whoever skips them sees it at once, too.
Routine CustomSkin::waitForLessons() {
    _waitsForLessons = true;
    co_await until(
        [this] { return !_firstSteps->areLeft() && _navigation->place().Destination != NavigationState::Slot; });
    // Has to be cleared before the call below, as fade returns at once while it is set.
    _waitsForLessons = false;
    fade(1, _config.TimeToShowEffectsAfterFTUE);
}

void CustomSkin::fade(float alpha, float seconds) {
    if (!_air || _waitsForLessons) return;
    // The earlier fade is ended first, or two of them would write the same alpha. At 0 the new one
    // switches the object off, and the first value above 0 switches it on again.
    _fading.complete();
    _fading = world()
                  .tweens()
                  .value<float>(_air->alpha, alpha, seconds,
                                [air = _air](float now) {
                                    air->alpha = now;
                                    air->object().setActive(now > 0);
                                })
                  .with(*_air);
}

void CustomSkin::onMoved(const WorldNavigationMoveArgs& place) {
    const bool isMap = place.Destination == NavigationState::Map;
    if (!_air && isMap && !(_config.UIEffect.Picture.empty() && _config.UIEffect.Drifts.empty())) {
        SceneObject& air = world().addRoot("Air");
        air.add<Canvas>(airOrder);
        _air = air.add<CanvasGroup>(0.0F);
        if (_firstSteps->areLeft()) start(waitForLessons());
    }
    // Arrival in a machine needs nothing here, as onEntering has already begun to clear the air.
    // The map gets its air at once, other places within 0.66 seconds.
    if (place.Destination != NavigationState::Slot) fade(1, isMap ? 0 : 0.66F);
}

}  // namespace pyxa
