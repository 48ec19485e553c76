/*
 * Keeps each sound and piece of music that has begun in one of two groups and advances them every
 * frame until they end. A sound passes two tests before it begins: an equal one that has only just
 * begun is shared, and a mere answer to the player yields to something weightier in the same
 * frame. Music forms a stack, _channels, whose last piece is heard while those below are paused
 * and keep their place. Its pieces are in the music group too, so one taken off the stack still
 * fades out there until onUpdate() removes it.
 */
#include "core/audio/AudioSubsystem.h"

#include <algorithm>

#include "core/logging/LogMan.h"
#include "engine/base/Content.h"
#include "engine/run/Run.h"

namespace pyxa {
namespace {

constexpr float FADE_IN_TIME_S = 0.5F;
constexpr float FADE_OUT_TIME_S = 0.3F;

// The music steps back by 6 decibels for what matters more, and returns while that dies away.
constexpr float hushed = 0.5F;
constexpr float hushTime = 0.2F;
// Also how long before its end a sound stops hushing the music, so one shorter than this never
// hushes it.
constexpr float returnTime = 1;

// Equal sounds that begin together would only be louder.
constexpr float together = 0.03F;  // seconds

// These only answer the player, and give way to whatever else begins in the same frame; the first ones to the later.
constexpr std::string_view answers[] = {"button_click", "silence", "window_close", "window_open"};

// Whoever comes back hears how the tune of a place goes on. Those of features begin anew.
bool isOfPlace(const AudioClip& tune) {
    const auto begins = [&](std::string_view kind) { return tune.name.starts_with(kind); };
    return begins("lobby_music") || begins("world_music") || begins("machine_music");
}

}  // namespace

AudioSubsystem::AudioSubsystem() : _library(std::make_shared<SoundLibrary>(contentPath("sounds"))) {
    const Run& run = Run::current();
    if (run.isWatched) run.isSilent ? _library->makeNone() : _library->makeInBackground();
    Stage::current().clicked.add<&AudioSubsystem::onClicked>(*this);
}

AudioClipPtr AudioSubsystem::clip(const Sound& sound) {
    if (const auto own = _ownSounds.find(sound.name); own != _ownSounds.end()) return own->second;
    return _library->clip(sound ? sound.name : "silence");
}

AudioHandler AudioSubsystem::begin(Group& group, AudioClipPtr clip, bool loop, float from) {
    const bool isMuted = group.isMuted || _isAway;
    // Constructed here and then moved in, as the vector has no access to the private constructor.
    // The copy that is returned shares its state with the one in the group.
    return group.playing.emplace_back(AudioHandler(Run::current().audio(), std::move(clip), loop, from, isMuted));
}

AudioHandler AudioSubsystem::justBegun(const AudioClipPtr& clip) const {
    const auto isIt = [&](const AudioHandler& sound) {
        // At 60 frames a second, a sound that is one frame old (0.017) still counts; after two
        // frames (0.033) it doesn't.
        return sound.getClip() == clip && sound.isPlaying() && sound.time() < together;
    };
    const auto found = std::ranges::find_if(_sounds.playing, isIt);
    return found == _sounds.playing.end() ? AudioHandler() : *found;
}

bool AudioSubsystem::givesWay(const AudioClipPtr& clip) {
    // The place in answers, or 4 for a sound that isn't among them and so outranks them.
    const auto rank = static_cast<std::size_t>(std::ranges::find(answers, clip->name) - std::begin(answers));
    const std::uint64_t now = world().time().frame;
    // Within one frame a sound is compared with the weightiest so far. After button_click (0),
    // window_open (3) stops the click and plays; world_opened (4) then stops the window, and
    // another window_open is refused, as 3 < 4. Two sounds of rank 4 both play, because _answer is
    // empty then.
    if (std::exchange(_frame, now) == now) {
        if (rank < _rank) return true;
        _answer.stop();
    }
    _rank = rank;
    _answer = {};
    return false;
}

AudioHandler AudioSubsystem::play(const Sound& sound, bool loop) {
    const AudioClipPtr piece = clip(sound);
    // Asked before givesWay(), which would stop an equal answer where it should be shared. Looped
    // sounds aren't shared, since each is ended by its own holder.
    if (AudioHandler same = loop ? AudioHandler() : justBegun(piece)) return same;
    if (givesWay(piece)) return {};
    AudioHandler played = begin(_sounds, piece, loop);
    if (_rank < std::size(answers)) _answer = played;
    if (played.getClip()->varies) {
        const auto around = [&](float part) { return 1 + part * static_cast<float>(2 * _random.real() - 1); };
        // Pitch and volume are drawn separately. A draw of 0.75 gives a pitch of 1.0075 or a
        // volume of 1.05, which is kept because setVolume() without a fade doesn't clamp.
        played.setPitch(around(0.015F)).setVolume(around(0.1F));
    }
    return played;
}

float AudioSubsystem::length(const Sound& sound) {
    return static_cast<float>(clip(sound)->length());
}

void AudioSubsystem::stopAll(float fadeOut) {
    // Even with a fade of 0 the handles stay in the list, emptied, until onUpdate() removes them,
    // so the loop isn't disturbed.
    for (AudioHandler& sound : _sounds.playing) sound.fadeOut(fadeOut, ActionType::Kill);
}

AudioHandler AudioSubsystem::playClip(const Sound& music, bool loop, float finishVolume, float fadeIn, float fadeOut,
                                      bool fromZero) {
    const AudioClipPtr piece = clip(music);
    const auto same = std::ranges::find(_channels, piece, &AudioHandler::getClip);
    float from = 0;
    if (same != _channels.end()) {
        // The tune is already on the stack: the new piece joins it at its place and at full
        // volume, whatever volume was asked for.
        from = fromZero ? 0 : same->time();
        finishVolume = 1;
    } else if (const auto left = _leftAt.find(piece->name); left != _leftAt.end() && !fromZero) {
        from = left->second;
    }
    // Must come before the new piece is added, or that would be paused as well.
    for (AudioHandler& lower : _channels) lower.pause(fadeOut);
    AudioHandler& top = _channels.emplace_back(begin(_music, piece, loop, from));
    top.fadeIn(fadeIn, finishVolume);
    // While music is switched off a new piece begins but is held, ready for pauseMusic(false).
    if (_music.isPaused) top.pause();
    return top;
}

AudioHandler AudioSubsystem::playLowerChannel(float fadeIn, float fadeOut) {
    if (_channels.empty()) return {};
    AudioHandler top = std::move(_channels.back());
    _channels.pop_back();
    // A piece that has ended by itself has no clip any more, and then no place is noted.
    if (const AudioClipPtr tune = top.getClip(); tune && isOfPlace(*tune)) _leftAt[tune->name] = top.time();
    AudioHandler lower = getPlayMusicBackController();
    if (lower && lower.getClip() == top.getClip()) {
        // Both are the same tune, so the lower one jumps to where the top one is, and the top one
        // is cut at once or it would be heard twice. Covered at 3 seconds and uncovered 2 seconds
        // later, it goes on at 5.
        lower.continueFrom(top);
        fadeOut = 0;
    } else if (!_music.isPaused) {
        lower.unpause(fadeIn);
    }
    top.fadeOut(fadeOut, ActionType::Kill);
    return lower;
}

void AudioSubsystem::end(const AudioHandler& music) {
    const auto channel = std::ranges::find(_channels, music);
    if (channel == _channels.end()) return;
    if (music == _channels.back()) return void(playLowerChannel(1, 1));
    channel->stop();  // which nobody hears now
    _channels.erase(channel);
}

AudioHandler AudioSubsystem::getPlayMusicBackController() const {
    return _channels.empty() ? AudioHandler() : _channels.back();
}

void AudioSubsystem::pauseMusic(bool pause) {
    // Without this, a second pauseMusic(false) would fade the music in from silence again.
    if (pause == std::exchange(_music.isPaused, pause)) return;
    // The last piece is enough, as those below it are paused already.
    AudioHandler music = getPlayMusicBackController();
    pause ? music.pause(FADE_OUT_TIME_S) : music.unpause(FADE_IN_TIME_S);
}

void AudioSubsystem::mute(Group& group, bool mute) {
    group.isMuted = mute;
    for (AudioHandler& playing : group.playing) playing.setMute(mute || _isAway);
}

void AudioSubsystem::leave(bool isAway) {
    _isAway = isAway;
    // Passes each group its own switch again: isMuted stays as the player left it, and only what
    // is heard changes.
    for (Group* group : {&_sounds, &_music}) mute(*group, group->isMuted);
}

void AudioSubsystem::hushMusic(float seconds) {
    const bool isHushed = std::ranges::any_of(_sounds.playing, [](const AudioHandler& sound) {
        const AudioClipPtr clip = sound.getClip();
        return clip && clip->hushes && sound.isPlaying() && sound.time() < sound.length() - returnTime;
    });
    // A frame of 1/60 second takes about 0.042 off the share, so it falls from 1 to 0.5 in 12
    // frames; the way back takes 60.
    const float step = (1 - hushed) * seconds / (isHushed ? hushTime : returnTime);
    _musicShare = isHushed ? std::max(hushed, _musicShare - step) : std::min(1.0F, _musicShare + step);
    for (AudioHandler& music : _music.playing) music.setShare(_musicShare);
}

void AudioSubsystem::onUpdate() {
    hushMusic(world().time().unscaledDelta);
    for (Group* group : {&_sounds, &_music}) {
        // Who hears of a sound's end may start another.
        for (std::size_t i = 0; i < group->playing.size(); i++) {
            // A copy, because a sound added meanwhile may move the list and leave a reference
            // dangling.
            AudioHandler playing = group->playing[i];
            playing.advance(world().time().unscaledDelta);
        }
        // After the loop, so that no index shifts while it runs.
        std::erase_if(group->playing, [](const AudioHandler& playing) { return !playing; });
    }
}

void AudioSubsystem::onDestroy() {
    for (Group* group : {&_sounds, &_music}) {
        for (AudioHandler& playing : group->playing) playing.forget();
    }
}

}  // namespace pyxa
