#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa {
class IStatsService;
}

namespace Kelvra::Pyxa::Slots {

// The base of machines that players find as they left them: a bank half full, a step of a ladder. What they remember
// are whole numbers, each of them one of the player's statistics.
class ProgressGameController : public FreeSpinsGameController {
public:
    std::shared_ptr<Operation<>> LoadInitialData() override;

protected:
    using Progress = std::vector<std::int64_t>;  // a number for each name
    enum class Scope { Machine, Bet };           // whether each bet has a progress of its own

    ProgressGameController(std::unique_ptr<EvaluationController> evaluation, Scope scope,
                           std::vector<std::string> names)
        : FreeSpinsGameController(std::move(evaluation)), _scope(scope), _names(std::move(names)) {}

    // The evaluation holds the progress of the current bet. What was never saved is 0.
    virtual Progress CurrentProgress() const = 0;
    virtual void RestoreProgress(const Progress& saved) = 0;

    Routine HandleGameEnd(ISlotGameResult& result) override;
    void HandleGameBrokenOff() override;
    void onWagerChanged(std::int64_t oldWager, std::int64_t newWager) override;

private:
    Routine load(std::shared_ptr<Operation<>> operation);
    std::string keyOf(const std::string& name, std::int64_t bet) const;
    void restore(std::int64_t bet);
    void save(std::int64_t bet);

    const Scope _scope;
    const std::vector<std::string> _names;

    Inject<IStatsService> _stats{this};
};

}  // namespace Kelvra::Pyxa::Slots
