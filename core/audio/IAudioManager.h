#pragma once
#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"

namespace pyxa {

// Sound and music together, for those who play both or switch them off.
class IAudioManager : public ISoundService, public IMusicService {};

}  // namespace pyxa
