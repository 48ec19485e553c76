/*
 * Presents wins by going through the displayed symbols of all reels and collecting the operations
 * of their animators, which the returned operation waits for. The multi-line controller repeats
 * this for one win after another in a cycle of its own. That cycle is steered through the shared
 * play parameters: clearing IsHighlightingWin ends it, and a reset does just that. Splitting a win
 * into ways gives such a cycle single paths to show.
 */
#include "slots/engine/win/WinControllerDefault.h"

#include "engine/scene/World.h"

namespace pyxa {
namespace {

bool areDone(const std::vector<OperationPtr>& operations) {
    // An empty list counts as done, so a win without animators to wait for holds nobody up.
    return std::ranges::all_of(operations, &Operation<>::isDone);
}

}  // namespace

OperationPtr WinControllerDefault::playWinLines(const std::vector<WinData>& wins) {
    return playWinLine(WinData::merge(wins));
}

OperationPtr WinControllerDefault::playWinLine(const WinData& win) {
    onPlayWinLineBefore(win);
    return present(*this, "playWinLine", playWinLineImpl_co(win));
}

Routine WinControllerDefault::playWinLineImpl_co(WinData win) {
    std::vector<OperationPtr> shown;
    std::vector<SymbolView*> winners;
    hideLines();
    for (const auto& reel : reelsGroupController->ReelControllers) {
        const auto rows = reel->getCurrentDisplayedSymbols();
        for (const ReelSymbol& symbol : reel->View->displayedSymbolsOnReel()) {
            SymbolAnimatorAbstract* animator = symbol->view().Animator.get();
            // The row is the place among the current symbols. With 3 of them, a displayed symbol
            // that isn't among them gets row 3.
            const auto row = std::ranges::find(rows, symbol) - rows.begin();
            const bool wins = win.hits({static_cast<std::uint8_t>(reel->reel().Index), static_cast<std::uint8_t>(row)});
            // Collected before the check for an animator, so that a winner without one is still
            // marked.
            if (wins) winners.push_back(&symbol->view());
            if (!animator) continue;
            if (wins) {
                shown.push_back(animator->play());
            } else if (enableSymbolsDarkening) {
                shown.push_back(animator->darken());
            }
        }
    }
    if (winMarks) winMarks->show(winners);
    for (const SlotLine* line : win.Lines) {
        const auto* drawn = Lines.find(line->Name);
        // All or none: with a limit of 5, a win of 6 lines draws no line.
        if (drawn && win.ShowLines && win.Lines.size() <= mostLinesAtOnce) (*drawn)->setActive(true);
    }
    co_await until([&] { return areDone(shown); });
}

void WinControllerDefault::playWinLinesOneByOne(std::vector<WinData>, SlotPlayParams&) {
    reelsGroupController->resetReelsBackgroundColor();
    reset();
}

OperationPtr WinControllerDefault::reset() {
    onReset();
    return present(*this, "reset", resetImpl_co());
}

void WinControllerDefault::hideLines() {
    for (const auto& [name, line] : Lines) line->setActive(false);
}

Routine WinControllerDefault::resetImpl_co() {
    std::vector<OperationPtr> ended;
    for (const auto& reel : reelsGroupController->ReelControllers) {
        for (const ReelSymbol& symbol : reel->View->displayedSymbolsOnReel()) {
            if (auto* animator = symbol->view().Animator.get()) ended.push_back(animator->reset());
        }
    }
    hideLines();
    if (winMarks) winMarks->hide();
    if (!areDone(ended)) co_await until([&] { return areDone(ended); });
}

void WinControllerMultiLine::playWinLinesOneByOne(std::vector<WinData> wins, SlotPlayParams& params) {
    _cycle.stop();
    // The cycle and this pointer go on using the caller's parameters, so these must outlive both.
    _slotPlayParams = &params;
    _cycle = start(playWinLinesUntilNewRound_co(std::move(wins), params));
}

Routine WinControllerMultiLine::playWinLinesUntilNewRound_co(std::vector<WinData> wins, SlotPlayParams& params) {
    const Time& time = world().time();
    params.IsHighlightingWin = true;
    // Rounds count from 1, so Rounds = 2 breaks after the second. With 0 the comparison never
    // holds and the cycle runs until a flag ends it.
    for (int round = 1; params.IsHighlightingWin && !params.SkipHighlightingWin; round++) {
        std::vector<OperationPtr> lines;
        for (const WinData& win : wins) {
            // Taken before the win starts, so the delay runs from start to start. A win of 3
            // seconds is still playing when the next begins after 2.
            const double due = time.now + DelayTime;
            lines.push_back(playWinLine(win));
            co_await until([&] { return time.now >= due || !params.IsHighlightingWin; });
            if (!params.IsHighlightingWin) co_return;
        }
        // The last win may outlast its delay, and the next round waits for all of this one.
        co_await until([&] { return areDone(lines) || !params.IsHighlightingWin; });
        if (round == params.Rounds) break;
    }
    params.IsHighlightingWin = false;
}

Routine WinControllerMultiLine::resetImpl_co() {
    // This is no coroutine, so the flag is cleared as soon as it is called, before the symbols are
    // reset. Otherwise the cycle could play its next win on reels that were just reset.
    if (_slotPlayParams) _slotPlayParams->IsHighlightingWin = false;
    return WinControllerDefault::resetImpl_co();
}

std::vector<WinData> splitIntoWays(const WinData& win) {
    if (!win.hitsReel(0)) return {win};
    // One way without hits is the seed that each reel multiplies. Hits of 2, 1 and 3 on three
    // reels make 2, then 2, then 6 ways.
    std::vector<WinData> ways{{win.Lines, {}, win.ShowLines}};
    // There is a hit on reel 0 by now, so the maximum is never taken of an empty list.
    const int reels = std::ranges::max(win.Hits, {}, &Cell::Reel).Reel + 1;
    for (int reel = 0; reel < reels; reel++) {
        // A reel without hits would leave no way at all.
        if (!win.hitsReel(reel)) continue;
        std::vector<WinData> longer;
        for (const WinData& way : ways) {
            for (const Cell& cell : win.Hits) {
                if (cell.Reel == reel) longer.emplace_back(way).Hits.push_back(cell);
            }
        }
        ways = std::move(longer);
    }
    return ways;
}

}  // namespace pyxa
