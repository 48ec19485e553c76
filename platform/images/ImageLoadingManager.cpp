/*
 * Downloads pictures one at a time from two queues and reports them through OnLoaded or OnError.
 * New addresses go first; failed ones are tried again when no new ones wait.
 */
#include "platform/images/ImageLoadingManager.h"

#include <algorithm>

#include "platform/network/HttpExchange.h"
#include "platform/store/Background.h"

namespace pyxa {
namespace {

void removeFirst(std::deque<std::string>& queue, const std::string& url) {
    const auto found = std::ranges::find(queue, url);
    if (found != queue.end()) queue.erase(found);
}

}  // namespace

void ImageLoadingManager::addToQueue(const std::string& textureUrl) {
    _mainQueue.push_back(textureUrl);
    startLoading();
}

void ImageLoadingManager::forceTextureLoading(const std::string& textureUrl) {
    removeFirst(_mainQueue, textureUrl);
    _mainQueue.push_front(textureUrl);
    startLoading();
}

void ImageLoadingManager::pause() {
    _isPause = true;
    // An interrupted address is still in its queue, so resume loads it from the beginning.
    _loading.stop();
}

void ImageLoadingManager::resume() {
    _isPause = false;
    startLoading();
}

void ImageLoadingManager::startLoading() {
    if (!_isPause && !isLoading() && haveUrlsForLoading()) _loading = start(load());
}

Routine ImageLoadingManager::load() {
    while (haveUrlsForLoading()) {
        // Noted before the download, which changes the queues.
        const bool isNew = !_mainQueue.empty();
        co_await download(isNew ? _mainQueue.front() : _failedLoadingQueue.front());
        // Ending without a wait lets the next added address start at once.
        if (!haveUrlsForLoading()) break;
        co_await seconds(isNew ? _settings.LoadingIntervalSec : _settings.FailedLoadingRetryIntervalSec);
    }
}

// The address is a copy, because its queue entry is erased before the last use.
Routine ImageLoadingManager::download(std::string url) {
    HttpExchange exchange({.URL = url, .TimeoutSec = _settings.MaxLoadingTextureTimeoutSec});
    co_await exchange;
    PictureOrError loaded{nullptr, exchange.response().Error};
    if (loaded.error.empty()) {
        loaded = co_await inBackground([&] { return Picture::decode(exchange.response().Text); });
    }
    // Searched for by value, as forceTextureLoading may have put another address in front
    // meanwhile.
    removeFirst(_mainQueue, url);
    removeFirst(_failedLoadingQueue, url);
    if (loaded.picture) {
        OnLoaded(url, loaded.picture);
    } else {
        // Failed addresses go to the back, so they take turns.
        _failedLoadingQueue.push_back(url);
        OnError("Loading image error: " + url + " : " + loaded.error);
    }
}

}  // namespace pyxa
