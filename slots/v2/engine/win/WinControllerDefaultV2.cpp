/*
 * Presents wins on the symbols and pay lines. playWinLine animates the symbols that a win hits,
 * darkens the others if that is enabled, and waits until they and the lines are done. The default
 * controller only resets when asked for single wins; the multi-line one repeats them until a flag
 * in the play parameters ends it, and its reset and stop clear IsHighlightingWin for that. The
 * ways controller first splits each win into one for each path over the reels.
 */
#include "slots/v2/engine/win/WinControllerDefaultV2.h"

#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

bool areDone(const std::vector<OperationPtr>& operations) {
    return std::ranges::all_of(operations, &Operation<>::IsDone);
}

}  // namespace

OperationPtr WinControllerDefaultV2::playWinLines(const std::vector<WinDataV2>& wins) {
    return playWinLine(WinDataV2::merge(wins));
}

OperationPtr WinControllerDefaultV2::playWinLine(const WinDataV2& win) {
    return present(*this, "playWinLine", playWinLine_co(win));
}

Routine WinControllerDefaultV2::playWinLine_co(WinDataV2 win) {
    onPlayWinLineBefore(win);
    co_await playWinLineImpl_co(win);
    onPlayWinLineAfter(win);
}

Routine WinControllerDefaultV2::playWinLineImpl_co(WinDataV2 win) {
    std::vector<OperationPtr> shown;
    if (linesGroupController) shown = linesGroupController->hideAll();
    for (const auto& reel : reelsGroupController->ReelControllers) {
        const auto rows = reel->getCurrentDisplayedSymbols();
        for (const ReelSymbol& symbol : reel->ReelView->DisplayedSymbolsOnReel()) {
            SymbolAnimatorAbstractV2* animator = symbol->SymbolView().Animator.get();
            if (!animator) continue;
            // With three rows, a symbol displayed beyond them gets row 3; a win whose hits lie in
            // rows 0 to 2 does not match it, so it counts as a miss.
            const auto row = std::ranges::find(rows, symbol) - rows.begin();
            if (win.hits({static_cast<std::uint8_t>(reel->Reel().Index), static_cast<std::uint8_t>(row)})) {
                shown.push_back(animator->play());
            } else if (enableSymbolsDarkening) {
                shown.push_back(animator->darken());
            }
        }
    }
    if (linesGroupController && win.ShowLines) {
        for (OperationPtr& line : linesGroupController->showLines(win.Lines)) shown.push_back(std::move(line));
    }
    co_await until([&] { return areDone(shown); });
}

void WinControllerDefaultV2::playWinLinesOneByOne(std::vector<WinDataV2>, SlotPlayParamsV2&) {
    reelsGroupController->resetReelsBackgroundColor();
    reset();
}

OperationPtr WinControllerDefaultV2::reset() {
    return present(*this, "reset", resetImpl_co());
}

OperationPtr WinControllerDefaultV2::stop() {
    return present(*this, "stop", stopImpl_co());
}

Routine WinControllerDefaultV2::resetImpl_co() {
    return forAllSymbols(&SymbolAnimatorAbstractV2::reset);
}

Routine WinControllerDefaultV2::stopImpl_co() {
    return forAllSymbols(&SymbolAnimatorAbstractV2::stop);
}

Routine WinControllerDefaultV2::forAllSymbols(OperationPtr (SymbolAnimatorAbstractV2::*call)()) {
    std::vector<OperationPtr> ended;
    for (const auto& reel : reelsGroupController->ReelControllers) {
        for (const ReelSymbol& symbol : reel->ReelView->DisplayedSymbolsOnReel()) {
            if (auto* animator = symbol->SymbolView().Animator.get()) ended.push_back((animator->*call)());
        }
    }
    if (linesGroupController) linesGroupController->reset();
    if (!areDone(ended)) co_await until([&] { return areDone(ended); });
}

void WinControllerMultiLineV2::members(Members& m) {
    WinControllerDefaultV2::members(m);
    m("DelayTime", DelayTime);
}

void WinControllerMultiLineV2::playWinLinesOneByOne(std::vector<WinDataV2> wins, SlotPlayParamsV2& params) {
    _cycle.stop();
    // Kept for later calls of reset and stop, so params must live on after the cycle has ended.
    _slotPlayParams = &params;
    _cycle = start(playWinLinesUntilNewRound_co(std::move(wins), params));
}

Routine WinControllerMultiLineV2::playWinLinesUntilNewRound_co(std::vector<WinDataV2> wins, SlotPlayParamsV2& params) {
    const Time& time = world().time();
    params.IsHighlightingWin = true;
    while (params.IsHighlightingWin && !params.SkipHighlightingWin) {
        std::vector<OperationPtr> lines;
        for (const WinDataV2& win : wins) {
            const double due = time.now + DelayTime;
            lines.push_back(playWinLine(win));
            // With a DelayTime of 2 and three wins, they begin at 0, 2 and 4 s, even if one still
            // plays, and the next round not before 6 s. SkipHighlightingWin is looked at only
            // between rounds.
            co_await until([&] { return time.now >= due || !params.IsHighlightingWin; });
            if (!params.IsHighlightingWin) co_return;
        }
        co_await until([&] { return areDone(lines) || !params.IsHighlightingWin; });
    }
}

Routine WinControllerMultiLineV2::resetImpl_co() {
    // This function is no coroutine itself: the flag falls as soon as it is called, before the
    // symbols are reset, so a running cycle starts no further win over them.
    if (_slotPlayParams) _slotPlayParams->IsHighlightingWin = false;
    return WinControllerDefaultV2::resetImpl_co();
}

Routine WinControllerMultiLineV2::stopImpl_co() {
    if (_slotPlayParams) _slotPlayParams->IsHighlightingWin = false;
    return WinControllerDefaultV2::stopImpl_co();
}

void WaysWinControllerV2::playWinLinesOneByOne(std::vector<WinDataV2> wins, SlotPlayParamsV2& params) {
    std::vector<WinDataV2> ways;
    for (const WinDataV2& win : wins) std::ranges::move(SplitWinDataIntoWays(win), std::back_inserter(ways));
    WinControllerMultiLineV2::playWinLinesOneByOne(std::move(ways), params);
}

std::vector<WinDataV2> WaysWinControllerV2::SplitWinDataIntoWays(const WinDataV2& win) {
    // Paths begin on reel 0, so a win that misses it stays whole. This also makes sure that Hits
    // is not empty, which std::ranges::max below requires.
    if (!win.hitsReel(0)) return {win};
    // Begins with one way without hits, which each reel then lengthens by each of its cells. Two
    // cells on reel 0, one on reel 1 and two on reel 2 make 2, 2 and then 4 ways.
    std::vector<WinDataV2> ways{{win.Lines, {}, win.ShowLines}};
    const int reels = std::ranges::max(win.Hits, {}, &Cell::Reel).Reel + 1;
    for (int reel = 0; reel < reels; reel++) {
        // Skipping a reel without hits keeps the ways; going on would leave longer empty and lose
        // them all.
        if (!win.hitsReel(reel)) continue;
        std::vector<WinDataV2> longer;
        for (const WinDataV2& way : ways) {
            for (const Cell& cell : win.Hits) {
                if (cell.Reel == reel) longer.emplace_back(way).Hits.push_back(cell);
            }
        }
        ways = std::move(longer);
    }
    return ways;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
