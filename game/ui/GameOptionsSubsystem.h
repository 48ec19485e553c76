#pragma once
#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/runtime/Service.h"

namespace pyxa {

// What the player has switched off. The device remembers it for the next start.
class GameOptionsSubsystem : public Service {
public:
    bool sound() const { return !_soundService->muteSound(); }
    bool music() const { return !_musicService->muteMusic(); }
    void setSound(bool isOn);
    void setMusic(bool isOn);

protected:
    void construct() override;

private:
    Inject<IMusicService> _musicService{this};
    Inject<ISoundService> _soundService{this};
    Inject<class LocalDataService> _localData{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
