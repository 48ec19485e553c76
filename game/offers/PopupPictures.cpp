/*
 * Downloads popup pictures as SVG text, keeps them by name and draws them on demand. fetch fills
 * the queue that fetchAll works off one by one, and draw turns a stored text into a picture in the
 * background. A name must have arrived before draw is called, which isThere tells, because the
 * lookup with at throws for an unknown one.
 */
#include "game/offers/PopupPictures.h"

#include "app/api/records/Configuration.h"
#include "core/logging/LogMan.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "platform/network/HttpExchange.h"
#include "platform/store/Background.h"

namespace pyxa {
namespace {

constexpr int patience = 10;          // seconds for each
constexpr float betweenFailures = 5;  // seconds

}  // namespace

void PopupPictures::fetch(std::deque<std::string> names) {
    _awaited = std::move(names);
    start(fetchAll());
}

// One that doesn't come now is tried again after all others.
Routine PopupPictures::fetchAll() {
    while (!_awaited.empty()) {
        const std::string name = std::move(_awaited.front());
        _awaited.pop_front();
        HttpExchange exchange({.URL = _config->AssetURL + "/" + name, .TimeoutSec = patience});
        co_await exchange;
        std::string &text = exchange.response().Text, &error = exchange.response().Error;
        // A text cut off on its way lacks the closing tag, so it is handled like a failed request.
        if (error.empty() && text.find("</svg>") == std::string::npos) error = "It is no picture, or a part of one";
        if (error.empty()) {
            _texts[name] = std::move(text);
            continue;
        }
        LogMan::getClassLogger<PopupPictures>().w("{0} doesn't come: {1}", {name, error});
        _awaited.push_back(name);
        // Without this pause a lost connection would make the loop send request after request.
        co_await seconds(betweenFailures);
    }
}

std::shared_ptr<Operation<PicturePtr>> PopupPictures::draw(std::string name) const {
    // The copy lives in the coroutine while the background work reads it, so that work never
    // touches _texts, which fetchAll may be filling.
    const std::string text = _texts.at(name);
    const PictureOrError drawn = co_await inBackground([&] {
        return drawPictureText(text, {1280, 720}, {{"main", Skin::BLUE}});
    });
    if (!drawn.picture) co_return Failure{"The picture " + name + " can't be drawn: " + drawn.error};
    co_return drawn.picture;
}

}  // namespace pyxa
