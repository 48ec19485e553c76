/*
 * Applies the sound and music switches to the services that play, and stores them where there is a
 * store.
 */
#include "game/ui/GameOptionsSubsystem.h"

#include "platform/store/LocalDataService.h"

namespace pyxa {
namespace {

constexpr const char *SOUND_KEY = "Sound", *MUSIC_KEY = "Music";

}  // namespace

// The store keeps "on" and the services take "muted", hence the negation. With nothing stored,
// both are on.
void GameOptionsSubsystem::construct() {
    if (!_localData) return;
    _soundService->muteSound(!_localData->get(SOUND_KEY, true));
    _musicService->muteMusic(!_localData->get(MUSIC_KEY, true));
}

void GameOptionsSubsystem::setSound(bool isOn) {
    _soundService->muteSound(!isOn);
    if (_localData) _localData->set(SOUND_KEY, isOn);
}

void GameOptionsSubsystem::setMusic(bool isOn) {
    _musicService->muteMusic(!isOn);
    if (_localData) _localData->set(MUSIC_KEY, isOn);
}

}  // namespace pyxa
