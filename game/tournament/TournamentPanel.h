#pragma once
#include "core/runtime/Service.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/tournament/TournamentSubsystem.h"

namespace pyxa {

// The tournament beside the reels: its prizes, the best, and the player between their neighbours; after it the player's
// place and the time to the next. It folds away to the player's place.
class TournamentPanel : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    struct Row {
        Ref<SceneObject> object, avatar;
        Ref<Label> place, score;
    };

    void build();
    Row buildRow(SceneObject& parent, bool isOwn);
    bool isSeen() const;  // there is a tournament to tell of
    void onChanged();
    void showActive();
    void showFinished();
    void showPrizePool(std::int64_t pool);
    void fill(Row& row, const TournamentPlayerInfo& player);
    void showPlaces();
    void fold(bool isFolded);
    void onFold(Button&);

    Inject<class MachineSides> _sides{this};
    Inject<TournamentSubsystem> _tournament{this};

    Ref<SceneObject> _room, _panel, _tab, _running, _over, _arrow;
    Ref<Label> _title, _time, _pool, _players, _tabText, _result, _resultHint;
    Ref<ClipPlayer> _counting, _resultComes;  // the one while the winners are found
    std::vector<Ref<Label>> _best, _prizes;
    std::vector<Row> _neighbours;  // two
    Row _own;
    RoutineHandle _rolling;
    std::int64_t _shownPool = 0;
    std::int32_t _shownPlace = 0;  // 0: not in this tournament yet
    bool _isFolded = false;
    bool _isUnwanted = false;  // the player has folded it away
    bool _isTaken = false;     // the machine needs its room
};

}  // namespace pyxa
