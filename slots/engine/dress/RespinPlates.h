#pragma once
#include "engine/scene/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/reels/SlotReelsGroupController.h"

namespace pyxa {

// Tells beside the reels how many respins are left, by a number and in lamps.
class RespinsCounter : public GameWidget {
public:
    Ref<Label> title, text;
    std::vector<Ref<Image>> lamps;

    void write(int left);
    int left() const { return _left; }

private:
    int _left = 0;
};

// A small picture of the board that shows what is missing, and what a full one wins.
class FullBoardPlate : public GameWidget {
public:
    Ref<Label> prize;
    std::vector<Ref<Image>> coins;  // by cell

    void fill(std::size_t cell, bool isHeld);
};

// Adds up what coins are worth that fly here one by one. It fills from below until the last one has come.
class SumPlate : public GameWidget {
public:
    Ref<Label> Text;
    Ref<Panel> Filling;

    void write(std::int64_t coins, float share = 0);

private:
    Tween _rising;
};

RespinsCounter& addRespinsCounter(SceneObject& machine, Vec2 at, std::string_view main, int count);
FullBoardPlate& addFullBoardPlate(SceneObject& machine, Vec2 at, std::string_view main,
                                  const SlotReelsGroupController& cells);
SumPlate& addSumPlate(SceneObject& machine, std::string_view main);

}  // namespace pyxa
