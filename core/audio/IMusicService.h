#pragma once
#include "core/audio/AudioHandler.h"
#include "engine/base/Sound.h"

namespace pyxa {

// The music of the place where the player is. Places lie within each other, and so does their music: the lobby's, the
// machine's, that of its free games. Each new piece silences those below it, and they go on when it is over:
//
//   _music = _musicService->playClip("free_spins_music");
//   …
//   _musicService->end(_music);
class IMusicService {
public:
    virtual ~IMusicService() = default;

    // A piece that plays below already is taken up where it stands, unless it is to begin anew. Without a name there
    // is silence.
    virtual AudioHandler playClip(const Sound& music, bool loop = true, float finishVolume = 1, float fadeIn = 1,
                                  float fadeOut = 1, bool fromZero = false) = 0;
    // Ends the latest piece. The result is the one that goes on now, if there is one.
    virtual AudioHandler playLowerChannel(float fadeIn = 1, float fadeOut = 1) = 0;
    virtual void end(const AudioHandler& music) = 0;              // a piece of one's own, whatever has begun since
    virtual AudioHandler getPlayMusicBackController() const = 0;  // the latest piece

    // For music that will be heard soon: a tune takes half a second to make.
    virtual void prepare(const Sound& music) = 0;

    virtual bool muteMusic() const = 0;
    virtual void muteMusic(bool mute) = 0;
    virtual bool pauseMusic() const = 0;
    virtual void pauseMusic(bool pause) = 0;
};

}  // namespace pyxa
