#pragma once
#include <map>

#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// How reels are heard and seen as they come to rest one after the other: symbols that can still begin something are
// greeted, and a reel on which it depends is awaited.
class ReelLanding : public Component {
public:
    // The frames, one for each reel, shine around those that are awaited.
    ReelLanding(const SlotGameController& game, std::vector<Ref<SceneObject>> frames)
        : _game(game), _frames(std::move(frames)) {}

    void begin(bool isHeard);
    Routine finish();  // once all reels rest
    void breakOff();

    void playStop(const SlotReelController& reel);
    void greetTriggers(const SlotReelController& reel);
    // Those of the symbols that have landed on the reel make a show of themselves. Each reel is heard once, higher than
    // the last one, whoever greets it; another sound is always heard.
    void greet(const SlotReelController& reel, std::span<const Symbol> symbols, const Sound& sound = {});
    AudioHandler greetCoins(const SlotReelController& reel, Symbol coin);  // heard once, whoever does it

    void startAnticipation(SlotReelController& reel);
    void endAnticipation(SlotReelController& reel);
    void showFrame(std::size_t reel) const { _frames[reel]->setActive(true); }
    void hideFrames() const;

private:
    bool isStillDancing() const;
    static void dance(const SlotReelController& reel, std::span<const Symbol> symbols);
    Routine hopeFor(std::size_t reel);
    void dimOthers(std::size_t awaited);

    const SlotGameController& _game;
    const std::vector<Ref<SceneObject>> _frames;
    int _greeted = 0;                               // symbols that have landed in this spin
    std::uint64_t _greetedOn = 0, _coinsHeard = 0;  // these reels
    std::map<int, int> _stopsHeard;                 // by column, of which reel
    AudioHandler _turning, _anticipation;
    float _pitch = 1;       // of the next anticipation
    RoutineHandle _hoping;  // of symbols, while a reel is awaited
};

}  // namespace pyxa
