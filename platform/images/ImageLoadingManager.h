#pragma once
#include <deque>

#include "engine/base/Event.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

namespace pyxa {

using namespace engine;

struct ImageLoadingSettings {
    int LoadingIntervalSec = 1;
    int FailedLoadingRetryIntervalSec = 30;
    int MaxLoadingTextureTimeoutSec = 20;
    int MaxTimeLoadingForBlockUiAsset = 10;  // how long a popup may hold up the player while its picture loads

    void members(Members& m) {
        m("LoadingIntervalSec", LoadingIntervalSec)("FailedLoadingRetryIntervalSec", FailedLoadingRetryIntervalSec);
        m("MaxLoadingTextureTimeoutSec", MaxLoadingTextureTimeoutSec);
        m("MaxTimeLoadingForBlockUiAsset", MaxTimeLoadingForBlockUiAsset);
    }
};

// Downloads pictures one at a time and without haste, while the game goes on. Those that fail are tried again and
// again, after all others.
class ImageLoadingManager : public Component {
public:
    Event<const std::string&, const PicturePtr&> OnLoaded;  // with its address
    Event<const std::string&> OnError;

    explicit ImageLoadingManager(const ImageLoadingSettings& settings) : _settings(settings) {}

    bool isPause() const { return _isPause; }
    bool isLoading() const { return _loading.isRunning(); }
    bool haveUrlsForLoading() const { return !_mainQueue.empty() || !_failedLoadingQueue.empty(); }

    void addToQueue(const std::string& textureUrl);
    void forceTextureLoading(const std::string& textureUrl);  // next
    void pause();                                             // breaks off what is under way
    void resume();

private:
    void startLoading();
    Routine load();
    Routine download(std::string url);

    const ImageLoadingSettings _settings;
    std::deque<std::string> _mainQueue, _failedLoadingQueue;
    RoutineHandle _loading;
    bool _isPause = false;
};

}  // namespace pyxa
