/*
 * Turns the list of frames into column ranges, ties each to a jackpot's index and first amount in
 * join, and compares them with the held coins on spins where the respins' rule has a say. What is
 * full or nearly full goes into the spin's decision, from which the show takes its lights. After
 * the last respin, the best full frame is paid through the respins' rule.
 */
#include "slots/engine/parts/JackpotFramesRule.h"

#include <bit>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/JackpotsRule.h"

namespace pyxa {

JackpotFramesRule::JackpotFramesRule(Rules& rules, const JackpotFrames& options)
    : Deciding(rules, options.Name), _respinsName(options.Respins), _jackpotsName(options.Jackpots) {
    for (std::string_view text : split(options.Frames, ",\n")) {
        // Only the first and last digits count: "MINOR 123" gives First 0 and Last 2.
        const auto [jackpot, columns] = divide(trim(text), ' ');
        if (columns.empty() || columns.front() < '1' || columns.back() < columns.front() ||
            columns.back() > static_cast<char>('0' + rules.Tables.reels("")->Reels.size()))
            throw std::invalid_argument("'" + std::string(text) + "' names no columns side by side");
        _frames.push_back({jackpot, static_cast<std::size_t>(columns.front() - '1'),
                           static_cast<std::size_t>(columns.back() - '1')});
    }
    rules.Tables.record(options.Frames);
}

void JackpotFramesRule::join(Order& order) {
    _respins = &_rules.part<HoldAndRespinRule>(_respinsName);
    const auto& jackpots = _rules.part<JackpotsRule>(_jackpotsName);
    for (Frame& frame : _frames) {
        frame.Tier = jackpots.find(frame.Jackpot);
        frame.Worth = jackpots.tiers()[frame.Tier].Factor;
    }
    order.at<&JackpotFramesRule::fill>(Step::Board, *this);
}

void JackpotFramesRule::fill(Spin& spin) {
    if (!_respins->in(spin)) return;
    const std::uint64_t coins = _respins->coinsOn(spin);
    const auto rows = static_cast<std::size_t>(_rules.rowsInSight());
    FramesFilled& filled = decide(spin);
    for (std::size_t i = 0; i < _frames.size(); i++) {
        const std::size_t first = _frames[i].First * rows, cells = (_frames[i].Last + 1) * rows - first;
        // A bit set in open is a cell without a coin. With 3 rows, columns 2 to 3 give first 3,
        // cells 9 - 3 = 6 and the mask 0b111111.
        const std::uint64_t open = ~(coins >> first) & ((std::uint64_t{1} << cells) - 1);
        if (open == 0) filled.Full.push_back(i);
        // try_emplace keeps the frame already noted for a cell, which is the better one, as the
        // list begins with the best.
        if (std::popcount(open) == 1 && !_respins->isLast(spin))
            filled.Close.try_emplace(first + std::countr_zero(open), i);
    }
    if (!_respins->isLast(spin) || filled.Full.empty()) return;
    const Frame& best = _frames[filled.Full.front()];
    _respins->payBoard(spin, best.Jackpot, best.Worth);
}

}  // namespace pyxa
