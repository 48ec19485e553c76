#include "slots/engine/game/MachineMusic.h"

#include <cmath>

#include "core/audio/IMusicService.h"
#include "engine/scene/World.h"

namespace pyxa {

void MachineMusic::arrive() {
    _own = _music->playClip(_game.Look.Music);
    _music->prepare(_game.Look.FreeGameMusic);
}

void MachineMusic::leave() {
    endScenes();  // such as that of an open map
    _music->end(_own);
}

// Other music may have begun meanwhile, such as that of a map: when it ends, this one comes back by itself.
void MachineMusic::hold(bool isHeld) {
    if (isHeld) return void(_own.pause());
    if (_music->getPlayMusicBackController() == _own) _own.unpause();
}

void MachineMusic::rest() {
    start(restUntilPlayed());
}

Routine MachineMusic::restUntilPlayed() {
    const auto isPlayed = [this] { return _game.state() != GamePhase::Idle; };
    const double late = world().time().now + 4;
    co_await until([=, this] { return isPlayed() || world().time().now >= late; });
    if (isPlayed()) co_return;
    _own.pause(2);
    co_await until(isPlayed);
    _own.unpause(0.25F);
}

void MachineMusic::begin(const Sound& music) {
    _scenes++;
    _beginning = start(playAfterFanfare(music));
}

Routine MachineMusic::playAfterFanfare(Sound music) {
    if (world().time().now < _fanfareOver) co_await until([this] { return world().time().now >= _fanfareOver; });
    _music->playClip(music);
}

void MachineMusic::end() {
    if (_scenes == 0) return;
    _scenes--;
    _beginning.isRunning() ? _beginning.stop() : void(_music->playLowerChannel());
}

void MachineMusic::endScenes() {
    while (_scenes > 0) end();
}

// Machines that know only two tunes have the small and the large one. Still greater wins have that a tone higher each.
void MachineMusic::playTune(double factor, const Sound& own) {
    if (factor <= 0) return;
    constexpr std::string_view sizes[] = {"win_small", "win_medium", "win_large"};
    constexpr std::size_t greatest = std::size(sizes) - 1;
    const std::vector<double>& bets = _game.Look.TuneBets;
    auto size = static_cast<std::size_t>(std::ranges::upper_bound(bets, factor) - bets.begin());
    if (size == 1 && bets.size() == 1) size = greatest;
    std::string tune(sizes[std::min(size, greatest)]);
    const std::string& ofFreeGames = _game.Look.FreeGameTunes;
    if (!ofFreeGames.empty() && !_game.spin().isBaseGame()) tune += "_" + ofFreeGames;
    fadeTune();
    _tune = _game.play(own ? own : factor < 1 ? Sound("coin") : Sound(tune));
    if (size > greatest && !own) _tune.setPitch(std::pow(1.12F, static_cast<float>(size - greatest)));
}

void MachineMusic::playFanfare(const Sound& fanfare) {
    fadeTune();
    _game.play(fanfare);
    _fanfareOver = world().time().now + 2;
}

}  // namespace pyxa
