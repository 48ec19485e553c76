#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"

namespace pyxa {

using namespace engine;

// How far something has loaded, as whoever loads it tells and a loading screen shows.
class LoadingState {
public:
    Event<float> progressChanged;  // 0 to 1
    Event<> completed;
    std::vector<std::string> Sentences;  // to read meanwhile; they may come later

    void setProgress(float progress) { progressChanged(progress); }
    void complete() { completed(); }
};

// The steps in which the game starts, as its loading screen counts them.
PYXA_ENUM(GameCodes, std::int32_t, Initial, GetConfig, Update, GetManifest, Login, GetResources, GetStore,
          GetCommonAssets, GetPlayerInfo, GetStats, InitUI, LoadLobby, LoadMap, Complete);

// How far the game's start has come. Each command that is a step of it says so.
class LoadingMonitor {
public:
    const std::shared_ptr<LoadingState> State = std::make_shared<LoadingState>();
    bool IsPlayerAsked = false;  // nothing goes on until they answer

    GameCodes getCurrentLoadingStep() const { return _step; }

    // Some steps are done again later, when another account was linked: the start is over all the same.
    void setNewLoadingStep(GameCodes step) {
        if (_step == GameCodes::Complete) return;
        _step = step;
        State->setProgress(static_cast<float>(step) / static_cast<float>(GameCodes::Complete));
        if (step == GameCodes::Complete) State->complete();
    }

private:
    GameCodes _step = GameCodes::Initial;
};

}  // namespace pyxa
