#pragma once
#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Kelvra::Pyxa {

// A small button beside the menu's: from everything to sounds without music, to silence and back.
class SoundSwitch : public Service {
protected:
    void Construct() override;

private:
    void onClicked(Button&);
    void show();

    Inject<IMusicService> _musicService{this};
    Inject<ISoundService> _soundService{this};

    Ref<Image> _icon;
};

}  // namespace Kelvra::Pyxa
