#pragma once
#include "slots/engine/math/RuleSet.h"
#include "slots/engine/rules/Spin.h"

namespace pyxa {

class Part;
class Rules;

// What must be in sight for a feature to begin:
//
//     any>=3 S                     anywhere in the window
//     ways>=3 S                    on so many reels from the first one on
//     any=2 Z on reels 1 5
//     any=1 WHEEL on line          on the first line
//     all RING on line 3           on that line
//     all SPIN on lines            on one of them
//     ways>=3 MAXI in free         only while these reels are played; "base": the usual ones
//     any>=4 KEY thrilling 3       the more the better: once three are there, all further reels turn longer
//
// It counts wherever lines are paid, so also in free spins, and pays nothing itself. The machine greets the symbols
// when they land while it can still come about, and holds back a reel that may complete it.
class Trigger {
public:
    // What only the show asks is none of the machine's mathematics, and `in` never finds it.
    enum class For { Rules, Show };
    Trigger(Rules& rules, std::string_view text, For whom = For::Rules);
    Trigger(const Trigger&) = delete;

    const Combo* in(const Spin& spin) const;          // the win, or none
    int count(const Spin& spin) const;                // the symbols that make it up, or the reels if these matter
    std::vector<int> counts(const Spin& spin) const;  // the same for each line on which it has come about
    std::vector<const Combo*> lines(const Spin& spin) const;
    int count(const Combo& win) const;

    // It begins nothing in the spins that this part plays, so nobody hopes for it there.
    void rest(const Part& part) { _restsIn = &part; }
    // It begins something only there, and not in paid spins.
    void restElsewhere(const Part& part) { _countsIn = &part; }
    // It takes so many symbols, but in the spins of this part fewer are enough.
    void require(int count, const Part& part) {
        _required = static_cast<std::size_t>(count);
        _easedIn = &part;
    }
    bool isGreeted(const Spin& spin, std::size_t reel) const;  // when that reel has landed
    bool isAwaited(const Spin& spin, std::size_t reel) const;  // from it, which still turns
    bool hasCome(const Spin& spin, std::size_t reel) const { return canCome(spin, reel + 1, reel + 1); }  // with it
    const std::vector<Symbol>& symbols() const { return _symbols; }

private:
    friend class Rules;  // which reads it and has it tried

    void read(std::string_view text, For whom);
    bool rests(const Spin& spin) const;
    // Whether a place on a strip is one of the symbols, or may be drawn to be one.
    bool mayShow(const Spin& spin, Symbol place) const;
    // The symbols that lie on the line, on one reel.
    std::size_t landed(const SlotLine& line, const Spin& spin, std::size_t reel) const;
    // Whether it comes about if the reels between these two show as many of the symbols as they can, and none behind.
    // Held reels are known from the beginning.
    bool canCome(const Spin& spin, std::size_t known, std::size_t hoped) const;
    bool canCome(const SlotLine& line, const Spin& spin, std::size_t known, std::size_t hoped) const;
    bool countsReels() const;  // from the first one on: symbols behind a gap don't count
    bool isRow(const SlotLine& line, const Spin& spin, std::size_t reel) const;
    std::size_t accepted(std::span<const Symbol> symbols) const;

    Rules& _machine;
    const std::string_view _text;
    std::string_view _reels;  // on which alone it counts
    std::size_t _thrilling = 0;
    std::vector<Symbol> _symbols;
    const RuleSet* _rules = nullptr;
    std::unique_ptr<const RuleSet> _own;  // for the show
    const Part *_restsIn = nullptr, *_countsIn = nullptr;
    const Part* _easedIn = nullptr;
    std::size_t _required = 0;
};

}  // namespace pyxa
