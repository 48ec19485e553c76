#include "slots/engine/rules/Returns.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <bit>
#include <cmath>
#include <future>
#include <map>
#include <ranges>

#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

constexpr std::size_t MOST_KINDS = 700'000;  // of first spins that are counted
constexpr double MOST_SPINS = 30'000'000;    // that are played for it
constexpr double USUAL = 0.93;               // from which gains are measured, so that long rounds are like short ones
constexpr std::size_t SHARES = 8;            // of the work, each with a machine and a luck of its own
constexpr std::size_t NEIGHBOURS = 64;       // kinds that belong to one share

// The same generator, but its next number is that part of all, from 0 to 1. So a game's first draw needn't be left to
// chance: it can go through all that there is.
engine::Random beginningWith(double part, const engine::Random& random) {
    constexpr std::uint64_t fifth = 0xcccc'cccc'cccc'cccd, ninth = 0x8e38'e38e'38e3'8e39;  // times 5 and 9 they are 1
    auto state = std::bit_cast<std::array<std::uint64_t, 4>>(random);
    state[1] = std::rotr(static_cast<std::uint64_t>(part * 0x1p64) * ninth, 7) * fifth;
    return std::bit_cast<engine::Random>(state);
}

// The stops of a reel, sorted by what matters about them.
struct SortedReel {
    std::vector<std::vector<int>> Stops;
    std::vector<WeightList> Weights;    // of the stops
    std::vector<std::size_t> Specials;  // which of the reel's sets of special symbols they show
    std::size_t AllSpecials = 0;        // how many such sets there are
    WeightList Sums{{}};                // of the weights

    std::size_t size() const { return Stops.size(); }
};

// The first spins of a machine's games, sorted into kinds. How often each of them comes is known from the reels alone.
class FirstSpins {
public:
    explicit FirstSpins(const Rules& machine) : _machine(machine) {
        findSpecials();
        const std::vector<SlotReel>& reels = machine.Tables.context().Reels->Reels;
        for (const SlotReel& reel : reels) _reels.push_back(sort(reel, [](int) { return std::string(); }));
        refine([this](const SlotReel& reel, int stop) { return specialsAt(reel, stop); });
        refine([](const SlotReel&, int stop) { return std::to_string(stop); });
    }

    std::size_t size() const {
        std::size_t kinds = 1;
        for (const SortedReel& reel : _reels) kinds *= reel.size();
        return kinds;
    }
    double chance(std::size_t kind) const {
        double chance = 1;
        forEachReel(kind, [&](const SortedReel& reel, std::size_t own) {
            chance *= reel.Sums[own] / static_cast<double>(reel.Sums.sum());
        });
        return chance;
    }
    bool isOneCombination(std::size_t kind) const {
        bool isOne = true;
        forEachReel(kind, [&](const SortedReel& reel, std::size_t own) { isOne &= reel.Stops[own].size() == 1; });
        return isOne;
    }
    // Kinds in which the same special symbols are in sight.
    std::size_t family(std::size_t kind) const {
        std::size_t family = 0;
        forEachReel(kind, [&](const SortedReel& reel, std::size_t own) {
            family = family * reel.AllSpecials + reel.Specials[own];
        });
        return family;
    }
    std::vector<int> draw(std::size_t kind, engine::Random& random) const {
        std::vector<int> stops;
        forEachReel(kind, [&](const SortedReel& reel, std::size_t own) {
            const std::vector<int>& alike = reel.Stops[own];
            stops.push_back(alike.size() == 1 ? alike.front()
                                              : alike[static_cast<std::size_t>(reel.Weights[own].draw(random))]);
        });
        return stops;
    }
    std::size_t drawKind(engine::Random& random) const {
        std::size_t kind = 0;
        for (std::size_t reel = _reels.size(); reel-- > 0;)
            kind = kind * _reels[reel].size() + static_cast<std::size_t>(_reels[reel].Sums.draw(random));
        return kind;
    }

private:
    template <class Action>
    void forEachReel(std::size_t kind, const Action& action) const {
        for (const SortedReel& reel : _reels) {
            action(reel, kind % reel.size());
            kind /= reel.size();
        }
    }

    // Special are symbols that begin something, and those that pay nothing by themselves.
    void findSpecials() {
        _isSpecial.fill(true);
        for (const RuleSet* set : _machine.Tables.context().Rules) {
            for (const SlotRule& rule : set->Rules) {
                for (Symbol symbol : rule.Symbols) _isSpecial[symbol->Kind] &= rule.Factor == 0;
            }
        }
        for (const Trigger* trigger : _machine.triggers()) {
            for (Symbol symbol : trigger->symbols()) _isSpecial[symbol->Kind] = true;
        }
    }
    std::string specialsAt(const SlotReel& reel, int stop) const {
        std::string kinds;
        for (Symbol symbol : reel.symbolsAt(stop)) {
            if (_isSpecial[symbol->Kind]) kinds += static_cast<char>(symbol->Kind);
        }
        std::ranges::sort(kinds);
        return kinds;
    }

    // Lines are paid from the first reel on, so its stops are told apart first.
    template <class KeyOf>
    void refine(const KeyOf& keyOf) {
        for (std::size_t i = 0; i < _reels.size(); i++) {
            const SlotReel& reel = _machine.Tables.context().Reels->Reels[i];
            SortedReel finer = sort(reel, [&](int stop) { return keyOf(reel, stop); });
            if (size() / _reels[i].size() * finer.size() <= MOST_KINDS) _reels[i] = std::move(finer);
        }
    }
    template <class KeyOf>
    SortedReel sort(const SlotReel& reel, const KeyOf& keyOf) const {
        std::map<std::string, std::vector<int>> byKey;
        std::map<std::string, std::size_t> specials;
        for (int stop = 0; stop < static_cast<int>(reel.strip().size()); stop++) {
            if (reel.Weights[static_cast<std::size_t>(stop)] > 0) byKey[keyOf(stop)].push_back(stop);
        }
        SortedReel sorted;
        std::vector<int> sums;
        for (const auto& [key, stops] : byKey) {
            std::vector<int> weights;
            for (int stop : stops) weights.push_back(reel.Weights[static_cast<std::size_t>(stop)]);
            const auto special = specials.try_emplace(specialsAt(reel, stops.front()), specials.size()).first->second;
            sorted.Stops.push_back(stops);
            sorted.Weights.emplace_back(weights);
            sorted.Specials.push_back(special);
            sums.push_back(static_cast<int>(sorted.Weights.back().sum()));
        }
        sorted.AllSpecials = specials.size();
        sorted.Sums = WeightList(std::move(sums));
        return sorted;
    }

    const Rules& _machine;
    std::array<bool, RuleMatcher::MOST_KINDS> _isSpecial;
    std::vector<SortedReel> _reels;
};

// One game, or several that a held reel ties together.
struct Round {
    double Games = 0;
    double Spins = 0;
    double Gain = 0;  // above what is usual, in bets
};

// What rounds of one kind have won, or all.
struct Tally {
    double Rounds = 0;
    double Games = 0;
    double Spins = 0;
    double Gain = 0;
    double Steps = 0;  // between one round's gain and the next one's: half of their squares
    double Last = 0;
    double Kinds = 0;  // of which it is the sum
    bool IsCertain = false;

    void add(const Round& round) {
        if (Rounds++ > 0) Steps += (round.Gain - Last) * (round.Gain - Last) / 2;
        Last = round.Gain;
        Games += round.Games;
        Spins += round.Spins;
        Gain += round.Gain;
    }
    void add(const Tally& other) {
        Rounds += other.Rounds;
        Games += other.Games;
        Spins += other.Spins;
        Gain += other.Gain;
        Steps += other.Steps;
    }
    // How much rounds differ. Where each goes a little further through what can be drawn than the one before, that is
    // how much neighbours do.
    double variance() const { return Steps / (Rounds - 1); }
};

class Measurement {
public:
    Measurement(const Mathematics& mathematics, int threads, double wantedError = 0)
        : _mathematics(mathematics),
          _threads(threads),
          _wantedError(wantedError),
          _machine(mathematics.Machine, mathematics.Bet, mathematics.Variant, mathematics.TunedTimes),
          _spins(_machine),
          _tallies(_spins.size()) {
        restart();
    }

    std::uint64_t checksum() {
        constexpr double inTheirOrder = 100'000;  // games of a machine that remembers earlier ones
        look();
        if (_remembers || _isOnOtherReels) {
            restart();
            playByChance(inTheirOrder, std::vector<double>(_tallies.size()), _tallies.front());
        }
        for (const Tally& tally : _tallies) {
            _machine.Tables.record(tally.Gain);
            _machine.Tables.record(tally.Spins);
        }
        return _machine.Tables.checksum();
    }

    Return measure() {
        look();
        if (_remembers || _isOnOtherReels || remembersMore()) return measureByChance();
        // Each look tells better than the one before how many rounds are needed.
        Return measured;
        double spins = 0;
        do {
            const std::vector<double> rounds = share();
            play([&](std::size_t kind) { return rounds[kind]; });
            measured = sumUp();
            for (const Tally& tally : _tallies) spins += tally.Spins;
        } while (measured.Precision > 2.5 * _wantedError && spins < MOST_SPINS / 2);
        return measured;
    }

private:
    void restart() {
        engine::Random::seedRun(1);
        _machines.clear();
        const auto& [machine, bet, variant, times] = _mathematics;
        for (std::size_t i = 0; i < SHARES; i++) {
            _machines.push_back(std::make_unique<Rules>(machine, bet, variant, times));
            _machines.back()->IsSimulation = true;
        }
    }

    void look() {
        constexpr std::size_t firstLook = 200'000;
        const double each = static_cast<double>(std::max<std::size_t>(firstLook / _tallies.size(), 2));
        play([&](std::size_t) { return each; });
    }

    template <class Work>
    void forEachShare(const Work& work) {
        std::atomic<std::size_t> next = 0;
        std::vector<std::future<void>> workers;
        for (int i = 0; i < _threads; i++) {
            workers.push_back(std::async(std::launch::async, [&] {
                for (std::size_t share = next++; share < SHARES; share = next++) work(share);
            }));
        }
        for (auto& worker : workers) worker.get();
    }

    static Round playRound(Rules& machine, std::vector<int> stops) {
        const std::int64_t bet = measuredBet(machine);
        std::int64_t coins = 0;
        Round round;
        machine.stopAt(std::move(stops));
        do {
            for (const auto& spin : machine.play(bet)) coins += spin->totalWin();
            round.Games++;
            round.Spins += static_cast<double>(machine.game().size());
        } while (machine.isBetLocked());
        round.Gain = static_cast<double>(coins) / static_cast<double>(bet) - USUAL * round.Games;
        return round;
    }

    // So many rounds of each kind, from the beginning. What is certain is played once.
    template <class RoundsOf>
    void play(const RoundsOf& roundsOf) {
        forEachShare([&](std::size_t share) {
            Rules& machine = *_machines[share];
            const std::string kept = machine.kept(false) + machine.kept(true);
            engine::Random random(share + 1);
            for (std::size_t kind = 0; kind < _tallies.size(); kind++) {
                if (kind / NEIGHBOURS % SHARES != share || _tallies[kind].IsCertain) continue;
                Tally tally;
                const double rounds = roundsOf(kind);
                while (tally.Rounds < rounds && !tally.IsCertain) {
                    engine::Random before = beginningWith((tally.Rounds + random.real()) / rounds, machine.Randomizer);
                    machine.Randomizer = before;
                    tally.add(playRound(machine, _spins.draw(kind, random)));
                    engine::Random after = machine.Randomizer;
                    if (isOnOtherReels(machine)) _isOnOtherReels = true;
                    // Later rounds may undo what the first one has left.
                    if (tally.Rounds == 1 && machine.kept(false) + machine.kept(true) != kept) _remembers = true;
                    tally.IsCertain = before.next() == after.next() && _spins.isOneCombination(kind);
                }
                _tallies[kind] = tally;
            }
        });
    }
    // Parts may remember more than players find again. Then the same luck wins something else in another order.
    bool remembersMore() {
        constexpr std::size_t rounds = 10'000;
        std::atomic<bool> differs = false;
        forEachShare([&](std::size_t share) {
            Rules& machine = *_machines[share];
            const engine::Random random = machine.Randomizer;
            std::vector<std::pair<engine::Random, double>> played;
            while (played.size() < rounds / SHARES) {
                const engine::Random before = machine.Randomizer;
                played.emplace_back(before, playRound(machine, {}).Gain);
            }
            for (const auto& [before, gain] : played | std::views::reverse) {
                machine.Randomizer = before;
                if (playRound(machine, {}).Gain != gain) differs = true;
            }
            machine.Randomizer = random;
        });
        return differs;
    }
    static bool isOnOtherReels(const Rules& machine) {
        const std::vector<SlotReel>& usual = machine.Tables.context().Reels->Reels;
        return std::ranges::any_of(machine.game().front()->Reels, [&](const SpunReel& reel) {
            return &reel.reel() != &usual[static_cast<std::size_t>(reel.reel().Index)];
        });
    }

    // How much the rounds of each kind differ, and how long they are.
    struct Expected {
        double Variance = 0;
        double Spins = 0;
    };
    // A few rounds can't tell, so the whole family vouches for each other.
    std::vector<Expected> expected() const {
        constexpr double trust = 4;
        std::map<std::size_t, std::pair<double, Tally>> families;
        for (std::size_t kind = 0; kind < _tallies.size(); kind++) {
            if (_tallies[kind].IsCertain) continue;
            auto& [variances, all] = families[_spins.family(kind)];
            variances += _tallies[kind].variance();
            all.add(_tallies[kind]);
            all.Kinds++;
        }
        std::vector<Expected> expected(_tallies.size());
        for (std::size_t kind = 0; kind < _tallies.size(); kind++) {
            if (_tallies[kind].IsCertain) continue;
            const auto& [variances, all] = families[_spins.family(kind)];
            const Tally& own = _tallies[kind];
            expected[kind] = {(own.Steps + trust * variances / all.Kinds) / (own.Rounds - 1 + trust),
                              all.Spins / all.Rounds};
        }
        return expected;
    }

    // How many rounds of each kind make the whole as precise as wanted: most where chance has most to say, and says it
    // in few spins.
    std::vector<double> share() const {
        constexpr double evenly = 0.2;  // of them, whatever the first look has shown
        const std::vector<Expected> looks = expected();
        std::vector<double> rounds(looks.size());
        double effort = 0, weights = 0, open = 0;
        for (std::size_t kind = 0; kind < rounds.size(); kind++) {
            if (_tallies[kind].IsCertain) continue;
            const double spread = _spins.chance(kind) * std::sqrt(looks[kind].Variance);
            effort += spread * std::sqrt(looks[kind].Spins);
            weights += rounds[kind] = spread / std::sqrt(looks[kind].Spins);
            open += _spins.chance(kind);
        }
        const double all = weights * std::min(effort / (_wantedError * _wantedError), MOST_SPINS / effort);
        for (std::size_t kind = 0; kind < rounds.size(); kind++) {
            const double part = (1 - evenly) * rounds[kind] / weights + evenly * _spins.chance(kind) / open;
            const double atLeast = _tallies[kind].Rounds;
            rounds[kind] = effort == 0 ? atLeast : std::max(std::ceil(all * part), atLeast);
        }
        return rounds;
    }

    Return sumUp() const {
        const std::vector<Expected> looks = expected();
        double gain = 0, games = 0, variance = 0;
        for (std::size_t kind = 0; kind < _tallies.size(); kind++) {
            const Tally& tally = _tallies[kind];
            const double chance = _spins.chance(kind);
            gain += chance * tally.Gain / tally.Rounds;
            games += chance * tally.Games / tally.Rounds;
            variance += chance * chance * looks[kind].Variance / tally.Rounds;
        }
        return {USUAL + gain / games, 2 * std::sqrt(variance) / games};
    }

    // Who remembers earlier games must play them as they come. Only the luck of their first spins is taken out: the
    // first look has shown what each kind wins, and how often it comes is known.
    Return measureByChance() {
        constexpr double atFirst = 400'000;
        std::vector<double> worth(_tallies.size());
        double average = 0;
        for (std::size_t kind = 0; kind < worth.size() && !_isOnOtherReels; kind++) {
            worth[kind] = _tallies[kind].Gain / _tallies[kind].Rounds;
            average += _spins.chance(kind) * worth[kind];
        }
        for (double& luck : worth) luck -= average;
        restart();
        Tally all;
        playByChance(atFirst, worth, all);
        const double wanted =
            std::min(all.variance() / (_wantedError * _wantedError), MOST_SPINS * all.Rounds / all.Spins);
        if (wanted > atFirst) playByChance(wanted - atFirst, worth, all);
        return {USUAL + all.Gain / all.Games, 2 * std::sqrt(all.variance() * all.Rounds) / all.Games};
    }
    void playByChance(double rounds, const std::vector<double>& luck, Tally& all) {
        std::array<Tally, SHARES> tallies;
        forEachShare([&](std::size_t share) {
            Rules& machine = *_machines[share];
            engine::Random random(machine.Randomizer.next());
            Tally tally;
            while (tally.Rounds < rounds / SHARES) {
                const std::size_t kind = _spins.drawKind(random);
                Round round = playRound(machine, _isOnOtherReels ? std::vector<int>() : _spins.draw(kind, random));
                round.Gain -= luck[kind];
                tally.add(round);
            }
            tallies[share] = tally;
        });
        for (const Tally& tally : tallies) all.add(tally);
    }

    const Mathematics _mathematics;
    const int _threads;
    const double _wantedError;
    Rules _machine;
    const FirstSpins _spins;
    std::vector<std::unique_ptr<Rules>> _machines;  // one for each share
    std::vector<Tally> _tallies;                    // by kind
    std::atomic<bool> _remembers = false, _isOnOtherReels = false;
};

}  // namespace

std::int64_t measuredBet(const Rules& machine) {
    return machine.fromBet() > 0 ? machine.fromBet() : 1'000'000;
}

Return measureReturn(const Mathematics& mathematics, int threads, double wantedError) {
    return Measurement(mathematics, threads, wantedError).measure();
}

std::uint64_t checksumOfPlay(const Mathematics& mathematics, int threads) {
    return Measurement(mathematics, threads).checksum();
}

}  // namespace pyxa
