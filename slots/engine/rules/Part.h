#pragma once
#include <optional>

#include "slots/engine/rules/Spin.h"

namespace pyxa {

class Order;
class Rules;
class SlotGameController;

// What a part draws again and again, such as the wedge on which a wheel stops. Testers fix it by words, one for each
// draw: "rnd" leaves it to chance, and so do the others, which fix something else of the part.
struct Fixable {
    virtual ~Fixable() = default;
    virtual std::vector<std::string> cheats() const = 0;
    virtual void fix(std::string_view words, const std::vector<std::string>& others = {}) = 0;
};

// The rule of one feature of a machine: free spins, a wheel, coins that are collected. It decides, without a scene and
// on any thread; what it has decided in a spin it leaves there, for its show to play.
//
// A part is made when its machine's tables are complete. Its constructor reads its own numbers; what else the machine
// has it looks up in `join`.
class Part {
public:
    Part(Rules& rules, std::string_view name);
    Part(const Part&) = delete;
    virtual ~Part() = default;

    const std::string Name;    // by which the machine's file and other parts call it
    const std::size_t Number;  // among the machine's parts, in the order of its file

    // Whether it begins without another part. If not, one of them has to name it while it joins, or nobody would ever
    // see this one.
    virtual bool opensItself() const { return true; }
    bool IsNamed = false;

    virtual void prepare() {}             // adds its game modes
    virtual void join(Order& order) = 0;  // takes its steps in each spin

    // Another part has won this one: so many free spins, turns or picks.
    virtual void award(Spin& spin, int count);
    // The bets that it pays in this spin once it has been awarded so often, for boards on which that may happen.
    virtual double paysWith(const Spin&, int) const { return 0; }
    // What a prize of that name is worth in bets, if it is one of this part's, such as a jackpot.
    virtual std::optional<double> worth(std::string_view) const { return {}; }

    // What players find again when they come back: of the machine, and of each bet. `check` repairs whatever came back.
    virtual void kept(engine::Members&) {}
    virtual void keptPerBet(engine::Members&) {}
    virtual void check() {}

    // What testers can force, and how it is done. Mostly that is what it draws.
    virtual std::vector<std::string> cheats() const;
    virtual void force(std::string_view text);

    // How a symbol of a strip looks that only rushes past: a placeholder may stand for any coin. Where the reel stops,
    // the spin says what is in sight.
    virtual Symbol passing(const Spin&, Symbol symbol, engine::Random&) const { return symbol; }
    virtual bool mayBecome(const Spin&, Symbol, Symbol) const { return false; }  // a place on a strip this symbol
    // What it is called where games are reported, if it is a bonus game.
    virtual std::string_view bonusGame() const { return {}; }
    // Whether a spin is one in which it has decided something; otherwise only those of its own mode are.
    virtual bool isBonusGame(const Spin&) const { return true; }
    // Whether its mode, if it begins in the last spin of another one, is still a part of that: it is over after this
    // one.
    virtual bool belongsTo(const Part&) const { return false; }
    // Whether it holds something that was won at this bet, so that the next game must be played at it, too.
    virtual bool locksBet() const { return false; }

    // Adds the show that plays its decisions, if it has one.
    virtual void show(SlotGameController&) {}

protected:
    // Several draws have names that stand before the words, "reels: free". Those without one are fixed together.
    void testersFix(Fixable& draw, std::string name = {}) { _draws.emplace_back(std::move(name), &draw); }

    Rules& _rules;

private:
    std::vector<std::pair<std::string, Fixable*>> _draws;
};

// A part that leaves a decision of its kind in the spins where it decides anything. T derives from Decision.
template <class T>
class Deciding : public Part {
public:
    using Part::Part;

    // None where it has decided nothing.
    const T* in(const Spin& spin) const {
        const Decision* decision = spin.Decisions[Number].get();
        return decision && decision->IsMade ? static_cast<const T*>(decision) : nullptr;
    }

protected:
    // To be filled in; the same one as long as the spin lasts.
    T& decide(Spin& spin) {
        auto& decision = spin.Decisions[Number];
        if (!decision) decision = std::make_unique<T>();
        T& own = static_cast<T&>(*decision);
        if (!own.IsMade) own = T{};
        own.IsMade = true;
        return own;
    }
};

// The steps of a spin, in this order. Between them the rules of every machine do their share: after Begin the reels are
// laid out, after Strips their stops are drawn, after Values the window is looked at, and after Cells pays are found.
enum class Step {
    Begin,     // spins are counted, and it is drawn on which reels this one is played
    Strips,    // reels are held
    Stops,     // stops are changed
    Values,    // coins and other placeholders in sight get their values
    Cells,     // cells of the window change for the pays alone, as under a wild that spreads
    Pays,      // more than the pay table pays
    Factors,   // wins are multiplied
    Collect,   // meters fill
    Features,  // wheels turn, boards open
    Board,     // respins
    Modes,     // free spins are won and counted
    Jackpots,  // what any of them has won is claimed
    End,
    COUNT
};

// Which parts take which steps. Within one, parts go in the order of the machine's file.
//
//     order.at<&WheelRule::turn>(Step::Features, *this);
class Order {
public:
    template <auto method, class T>
    void at(Step step, T& part) {
        const auto call = [](Part& part, Spin& spin) { (static_cast<T&>(part).*method)(spin); };
        _calls[static_cast<std::size_t>(step)].push_back({part, call});
    }
    template <class Take>
    void forEach(Step first, Step last, const Take& take) const {
        for (auto step = static_cast<std::size_t>(first); step <= static_cast<std::size_t>(last); step++) {
            for (const Call& call : _calls[step]) take(call.part, call.function);
        }
    }

private:
    struct Call {
        Part& part;
        void (*function)(Part&, Spin&);
    };
    std::array<std::vector<Call>, static_cast<std::size_t>(Step::COUNT)> _calls;
};

}  // namespace pyxa
