#pragma once
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/JackpotFrames.h"

namespace pyxa {

struct FramesFilled : Decision {
    std::vector<std::size_t> Full;  // the frames, the best one first
    // Others lack a single coin, in these cells: with the best frame that it would fill.
    std::map<std::size_t, std::size_t> Close;

    void members(engine::Members& m) override { m("Full", Full); }
};

class JackpotFramesRule : public Deciding<FramesFilled> {
public:
    JackpotFramesRule(Rules& rules, const JackpotFrames& options);

    struct Frame {
        std::string_view Jackpot;
        std::size_t First = 0, Last = 0;  // columns
        std::size_t Tier = 0;             // of the jackpots
        double Worth = 0;
    };
    const std::vector<Frame>& frames() const { return _frames; }
    const HoldAndRespinRule& respins() const { return *_respins; }

    void join(Order& order) override;

private:
    void fill(Spin& spin);

    const std::string_view _respinsName, _jackpotsName;
    HoldAndRespinRule* _respins = nullptr;
    std::vector<Frame> _frames;
};

}  // namespace pyxa
