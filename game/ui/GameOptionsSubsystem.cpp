#include "game/ui/GameOptionsSubsystem.h"

#include "platform/store/LocalDataService.h"

namespace Kelvra::Pyxa {
namespace {

constexpr const char *SOUND_KEY = "Sound", *MUSIC_KEY = "Music";

}  // namespace

void GameOptionsSubsystem::Construct() {
    if (!_localData) return;
    _soundService->MuteSound(!_localData->Get(SOUND_KEY, true));
    _musicService->MuteMusic(!_localData->Get(MUSIC_KEY, true));
}

void GameOptionsSubsystem::setSound(bool isOn) {
    _soundService->MuteSound(!isOn);
    if (_localData) _localData->Set(SOUND_KEY, isOn);
}

void GameOptionsSubsystem::setMusic(bool isOn) {
    _musicService->MuteMusic(!isOn);
    if (_localData) _localData->Set(MUSIC_KEY, isOn);
}

}  // namespace Kelvra::Pyxa
