/*
 * Fetches picture texts while the game goes on, keeps them by name and draws them at the size that
 * is asked for. For each name one routine tries again and again until a whole text is in _texts. A
 * call of hang() makes sure that this routine has been started, then starts another that waits for
 * the text, draws it and lays the picture over the place. Who calls draw() directly must ask
 * isThere() first, as at() throws for a name that hasn't come.
 */
#include "game/store/CasinoPictures.h"

#include "core/logging/LogMan.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "platform/assets/AssetManager.h"
#include "platform/store/Background.h"

namespace pyxa {
namespace {

constexpr int longestFetch = 10;      // seconds for each
constexpr float betweenFailures = 5;  // seconds

}  // namespace

void CasinoPictures::fetch(const std::string& name) {
    // Only the first call for a name inserts it, so later ones start no second routine.
    if (_asked.insert(name).second) start(fetchInTheEnd(name));
}

// Those that the casino has changed since yesterday are new, too.
Routine CasinoPictures::fetchInTheEnd(std::string name) {
    while (!isThere(name)) {
        const auto text = _assets->loadAssetExternal<std::string>(
            name,
            {.requestRetries = 0, .longest = longestFetch, .doNotReadFromCache = true, .doNotWriteToCache = true});
        co_await text;
        // A text that was cut off on its way lacks the closing tag and is treated like a failed
        // request.
        if (!text->isError() && text->result()->find("</svg>") != std::string::npos) {
            _texts[name] = *text->result();
            co_return;
        }
        LogMan::getClassLogger<CasinoPictures>().w("{0} doesn't come, or only a part of it: {1}",
                                                   {name, text->error()});
        _assets->forceRemoveAsset(name);
        co_await seconds(betweenFailures);
    }
}

std::shared_ptr<Operation<PicturePtr>> CasinoPictures::draw(std::string name, Vec2 size) const {
    // A copy, so that the drawing in the background doesn't depend on the map.
    const std::string text = _texts.at(name);
    const PictureOrError drawn =
        co_await inBackground([&] { return drawPictureText(text, size, {{"main", Skin::BLUE}}); });
    if (!drawn.picture) co_return Failure{"The picture " + name + " can't be drawn: " + drawn.error};
    co_return drawn.picture;
}

void CasinoPictures::hang(SceneObject& place, const std::string& name) {
    if (name.empty()) return;
    fetch(name);
    start(hangInTheEnd(place, name));
}

Routine CasinoPictures::hangInTheEnd(Ref<SceneObject> place, std::string name) {
    // Ends as well when the place is gone, or the routine would wait for a picture that nobody
    // needs.
    co_await until([=, this] { return !place || isThere(name); });
    if (!place) co_return;
    const auto picture = draw(name, place->place.size);
    co_await picture;
    // The place may have gone during the drawing, so it is checked again after this wait too.
    if (!place || picture->isError()) co_return;
    Skin::addObject(*place, name, {}, place->place.size).add<Image>(picture->result()).takesPointer = false;
}

}  // namespace pyxa
