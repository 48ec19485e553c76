#pragma once
#include "app/api/records/Resources.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Geometry.h"

namespace pyxa {

// Brings the player what the server has granted them. Coins and bingo balls fly from where they were seen to their
// counter and are added as they arrive; all else is added at once. Whoever gives something may be gone by then.
//
//   _rewards->give(bonus->result().Data->DeltaResources, Stage::current().toScreen(*chest));
class Rewards : public Service {
public:
    // Done once all of it is there. Gift bags are opened as soon as all else has arrived: the player never holds them.
    // Reports name what they came with.
    std::shared_ptr<Operation<>> give(std::vector<Resource> granted, Vec2 from, std::string source = "");

    // Whoever holds the result asks the server for something, or has something that the player hasn't got yet. The
    // server's balance may hold it already: should it take the place of the player's meanwhile, that would count twice.
    std::shared_ptr<void> expect();
    bool areAllThere() const { return _expected.expired(); }
    int expectedSoFar() const { return _expectedSoFar; }  // grows each time

    float untilCounted() const;  // seconds; whatever covers the counters waits so long

private:
    std::shared_ptr<Operation<>> giveOne(Resource granted, Vec2 from);

    Inject<class IGiftSubSystem> _gifts{this, InjectionObligationType::Optional};
    Inject<class PlayerResources> _resources{this, InjectionObligationType::Optional};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<struct ShowCoinsTrailSignal> _showCoinsTrailSignal{this};
    Inject<struct ShowBingoBallsTrailSignal> _showBingoBallsTrailSignal{this};
    std::weak_ptr<void> _expected;
    int _expectedSoFar = 0;
    double _countedAt = 0;
};

}  // namespace pyxa
