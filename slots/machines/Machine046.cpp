/*
 * Builds a machine whose stamps fill albums, and the albums as a rule with a show. In a base spin
 * the rule draws a kind of stamp, puts it on the last reel if its place is in view, and later
 * counts it or hands the album's spins to the free spins of that kind. The outcome is stored with
 * the spin, because the album may have started over by the time the show tells of it. Stamps,
 * goals, counts and free spins share one index, the kind.
 */
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// Each spin has a stamp of its own on the last reel. One that lands is put into the album of its kind, which wins as
// many free spins as it holds when it is full, or when wilds and stamps are on every reel. Each bet has its albums.
struct Albums {
    std::string_view Name = "Albums";
    std::string_view Place;  // that the stamp of the spin takes
    std::string_view Wild;
    std::string_view Stamps;  // "MINOR:33 MAJOR:8"
    // An album starts with this many and goes back to it after it has paid.
    int Begins = 5;
    // Goals and Opens follow the order of Stamps and need the same length: the third entry of each
    // belongs to GRAND.
    std::string_view Goals;  // of each kind
    std::string_view Opens;  // the same

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of rare stamps. Three albums gather free spins, and the rarer an album's stamps, the more they multiply.
MACHINE(Machine046, "Stamp Album Society") {
    look({.Main = "#1f4a4a",
          .Accent = "#ffe6b8",
          .Buttons = "#b83a2c",
          .InfoButton = "#8a5a2a",
          .Paper = "#f8f2e0",
          .BackgroundMain = "#d8c8a8",
          .FreeGameMain = "#5a2a6a",
          .Symbols =
              "WILD postmark; SHIP stampship; BIRD stampbird; ROSE stamprose; MINOR greenstamp; MAJOR bluestamp; "
              "GRAND redstamp; STAMP greenstamp; SEVEN color=#b8342c; BAR3 color=#1f5a5a; BAR2 color=#1f5a5a; "
              "BAR1 color=#1f5a5a",
          .Music = "machine_music_classic",
          .Tunes = "3 10"});
    oldTimer();
    symbols("WILD STAMP* MINOR* MAJOR* GRAND* SEVEN SHIP BIRD ROSE BAR3 BAR2 BAR1");
    reels(R"(
          8 | BAR2:10 BAR1:10 ROSE:10 BAR2:10 BAR3:10 BIRD:10 BAR1:10 SHIP:10 WILD:10 ROSE:10 SHIP:10 BAR1:10
              BAR2:10 BAR3:10 SHIP:10 BAR1:10 ROSE:10 BAR2:10 BIRD:10 BAR3:10 BAR1:10 ROSE:10 BIRD:10 BAR2:10
              BAR3:10 BAR1:10 SEVEN:10? ROSE:10 BIRD:10 SEVEN:10?
          15 | BAR1:10 ROSE:10 BAR2:10 BAR1:10 ROSE:10 BAR3:10 SEVEN:10? BAR2:10 ROSE:10 BIRD:10 BAR3:10 BAR2:10
              BAR1:10 BAR3:10 ROSE:10 WILD:10 BAR2:10 SHIP:10 ROSE:10 BAR1:10 SHIP:10 BIRD:10 BAR1:10 BAR2:10
              SHIP:10 BAR1:10 BAR3:10 BAR2:10 SEVEN:10? BIRD:10
          10 | BIRD:10 BAR2:10 BAR1:10 ROSE:10 BAR2:10 BAR3:10 BAR1:10 SEVEN:10? BAR3:10 BAR1:10 STAMP:10
              BAR2:10 SHIP:10 BAR3:10 ROSE:10 BIRD:10 BAR1:10 ROSE:10 BAR3:10 BIRD:10 BAR1:10 ROSE:10 WILD:10
              SHIP:10 BAR2:10 BAR1:10 SEVEN:10? BAR2:10 BAR1:10
    )");
    // The first two reels are taken from the base game. The last has MINOR at position 10, where
    // the base strip has STAMP, because the rule puts in stamps in the base game only.
    reels("minor", R"(
          0 | = 1
          0 | = 2
          22 | BIRD:10 BAR2:10 BAR1:10 ROSE:10 BAR2:10 BAR3:10 BAR1:10 SEVEN:10? BAR3:10 BAR1:10 MINOR:10
              BAR2:10 SHIP:10 BAR3:10 ROSE:10 BIRD:10 BAR1:10 ROSE:10 BAR3:10 BIRD:10 BAR1:10 ROSE:10 WILD:10
              SHIP:10 BAR2:10 BAR1:10 SEVEN:10? BAR2:10 BAR1:10
    )");
    reels("major", R"(
          0 | = 1
          0 | = 2
          22 | BIRD:10 BAR2:10 BAR1:10 ROSE:10 BAR2:10 BAR3:10 BAR1:10 SEVEN:10? BAR3:10 BAR1:10 MAJOR:10
              BAR2:10 SHIP:10 BAR3:10 ROSE:10 BIRD:10 BAR1:10 ROSE:10 BAR3:10 BIRD:10 BAR1:10 ROSE:10 WILD:10
              SHIP:10 BAR2:10 BAR1:10 SEVEN:10? BAR2:10 BAR1:10
    )");
    reels("grand", R"(
          0 | = 1
          0 | = 2
          22 | BIRD:10 BAR2:10 BAR1:10 ROSE:10 BAR2:10 BAR3:10 BAR1:10 SEVEN:10? BAR3:10 BAR1:10 GRAND:10
              BAR2:10 SHIP:10 BAR3:10 ROSE:10 BIRD:10 BAR1:10 ROSE:10 BAR3:10 BIRD:10 BAR1:10 ROSE:10 WILD:10
              SHIP:10 BAR2:10 BAR1:10 SEVEN:10? BAR2:10 BAR1:10
    )");
    // Pays are in bets per line, so 300 for three WILD is worth 60 whole bets over five lines.
    lines(5, R"(
        WILD     300  all  WILD
        SEVEN    125  all  SEVEN WILD
        SHIP     50   all  SHIP WILD
        BIRD     30   all  BIRD WILD
        ROSE     15   all  ROSE WILD
        BAR3     15   all  BAR3 WILD
        BAR2     8    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
    )")
        .inLineBets();
    // Count is 0 because the album brings the number of spins when it calls award. While they are
    // played, a MINOR adds one.
    add(FreeSpins{.Name = "Minor",
                  .When = "any>=1 MINOR",
                  .Count = "0",
                  .More = "1",
                  .MoreFly = true,
                  .Reels = "minor",
                  .Times = 2});
    add(FreeSpins{.Name = "Major",
                  .When = "any>=1 MAJOR",
                  .Count = "0",
                  .More = "1",
                  .MoreFly = true,
                  .Reels = "major",
                  .Times = 5});
    add(FreeSpins{.Name = "Grand",
                  .When = "any>=1 GRAND",
                  .Count = "0",
                  .More = "1",
                  .MoreFly = true,
                  .Reels = "grand",
                  .Times = 10});
    // The weights add up to 43, so MINOR is drawn in 33 of 43 cases and GRAND in 2. Opens holds
    // the names of the free spins above.
    add(Albums{.Place = "STAMP",
               .Wild = "WILD",
               .Stamps = "MINOR:33 MAJOR:8 GRAND:2",
               .Goals = "15 20 25",
               .Opens = "Minor Major Grand"});
    add(Landings{.When = "ways>=3 WILD MINOR MAJOR GRAND in base"});
    // Albums=GRAND is a text for force, which fixes the draw. With three WILD at 8 15 22 it opens
    // the GRAND album though no stamp is in view.
    presets("WILD: 8 15 22 free_game, GRAND ALBUM: 8 15 22 Albums=GRAND, STAMP: 1 17 10, SEVEN: 26 6 7 super_win");
    tell("WILD", "The postmark stands for any symbol on a line but album stamps.");
    tell("MINOR MAJOR GRAND",
         "A stamp adds 1 free spin to its album of that bet, or to those that you play. A full album wins them all, "
         "and so does a stamp with postmarks on the first two reels. Three postmarks win those of any one album. Wins "
         "are paid 2, 5 or 10 times there.");
    returns(0.9355, 0x8f42c78456dc8f1e);
}

namespace pyxa {
namespace {

struct StampsKept : Decision {
    // Set even when no stamp lands, since three postmarks open the album of this kind.
    int Kind = 0;   // of this spin's stamp
    // Noted before the album starts over, so a full MINOR album reads 15 here and not 5.
    int Count = 0;  // in its album, with this spin
    bool Lands = false;

    void members(engine::Members& m) override { m("Kind", Kind)("Count", Count)("Lands", Lands); }
};

class AlbumsRule : public Deciding<StampsKept> {
public:
    AlbumsRule(Rules& rules, const Albums& options)
        : Deciding(rules, options.Name),
          Wild(rules.Tables.symbol(options.Wild)),
          _begins(options.Begins),
          _place(rules.Tables.symbol(options.Place)),
          _stamps(rules, rules.Tables.weightedSymbols(options.Stamps)),
          _openNames(split(options.Opens)) {
        rules.Tables.record(options.Place, options.Wild, options.Begins, options.Goals, options.Opens);
        for (std::string_view goal : split(options.Goals)) Goals.push_back(wholeNumber(goal));
        Counts.assign(Goals.size(), _begins);
    }

    std::vector<int> Goals, Counts;  // by kind
    const std::vector<Symbol>& stamps() const { return _stamps.values(); }
    // Postmarks on each reel, or the spin's stamp.
    bool areOnEach(const Spin& spin, int kind) const {
        const Symbol stamp = stamps()[static_cast<std::size_t>(kind)];
        return std::ranges::all_of(spin.Reels,
                                   [&](const SpunReel& reel) { return reel.shows(Wild) || reel.shows(stamp); });
    }
    const Symbol Wild;

    void join(Order& order) override {
        for (std::string_view name : _openNames) _opens.push_back(&_rules.part(name));
        // stamp has to run before keep, which works with the kind and the landing that stamp has
        // noted.
        order.at<&AlbumsRule::stamp>(Step::Values, *this);
        order.at<&AlbumsRule::keep>(Step::Collect, *this);
    }
    void keptPerBet(engine::Members& m) override { m("Albums", Counts); }
    // Brings the counts into range whatever they held: missing kinds begin at 5, and MINOR stays
    // within 5 to 14, so no album is full before a stamp lands. std::clamp needs Begins to be at
    // most each goal less 1.
    void check() override {
        Counts.resize(Goals.size(), _begins);
        for (std::size_t i = 0; i < Counts.size(); i++) Counts[i] = std::clamp(Counts[i], _begins, Goals[i] - 1);
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> texts = _stamps.cheats();
        texts.insert(texts.end(), {"nearly full", "begun anew"});
        return texts;
    }
    void force(std::string_view text) override {
        const bool areNew = text == "begun anew";
        if (!areNew && text != "nearly full") return _stamps.fix(text);
        // One below the goals gives 14, 19 and 24, so the next stamp that is counted fills its
        // album.
        for (std::size_t i = 0; i < Counts.size(); i++) Counts[i] = areNew ? _begins : Goals[i] - 1;
    }
    // Symbols that pass get a stamp in place of STAMP. It comes from the random source handed in
    // and leaves the spin's own draw alone.
    Symbol passing(const Spin&, Symbol symbol, engine::Random& random) const override {
        return symbol == _place ? _stamps.any(random) : symbol;
    }

private:
    void stamp(Spin& spin) {
        if (!spin.isBaseGame()) return;
        // Drawn before the reel is searched, so a base spin has a kind whether STAMP is in view or
        // not.
        const Symbol drawn = _stamps.draw();
        StampsKept& kept = decide(spin);
        kept.Kind = static_cast<int>(std::ranges::find(stamps(), drawn) - stamps().begin());
        SpunReel& last = spin.Reels.back();
        for (std::size_t row = 0; row < last.symbols().size(); row++) {
            if (last.symbols()[row] != _place) continue;
            last.replace(row, drawn);
            kept.Lands = true;
        }
    }

    void keep(Spin& spin) {
        if (!spin.isBaseGame()) return;
        StampsKept& kept = decide(spin);
        const auto kind = static_cast<std::size_t>(kept.Kind);
        const bool areOnEach = this->areOnEach(spin, kept.Kind);
        // A stamp that lands beside postmarks on the other reels isn't counted: an album at 9
        // passes 9 to award.
        if (kept.Lands && !areOnEach) Counts[kind]++;
        kept.Count = Counts[kind];
        // MINOR at 14 gets a stamp, reaches 15 and opens. With postmarks or the stamp on all reels
        // it opens with whatever it holds.
        if (!areOnEach && Counts[kind] < Goals[kind]) return;
        _opens[kind]->award(spin, Counts[kind]);
        Counts[kind] = _begins;
    }

    const int _begins;
    const Symbol _place;
    // Draws by weight, or gives the stamp that a cheat has fixed.
    FixedDraw<Symbol> _stamps;
    const std::vector<std::string_view> _openNames;
    // Filled by join in the order of _openNames, so the kind is the index. The parts aren't owned
    // here.
    std::vector<Part*> _opens;
};

// The albums lie beside the reels, the rarest on top, below the sign of what free spins multiply.
class AlbumsShow : public Show {
public:
    AlbumsShow(SlotGameController& game, const AlbumsRule& rule) : Show(game, rule), _rule(rule) {
        for (std::size_t i = 0; i < rule.Goals.size(); i++) {
            // The albums stand at -152, -60 and 32. Steps of 92 with a height of 84 leave gaps of
            // 8.
            const float y = -152 + 92 * static_cast<float>(i);
            SceneObject& album = Skin::addObject(game.object(), "Album", {-560, y}, {144, 84});
            addPicture(album, "meter", {{"main", game.Look.Main}});
            album.add<AnimationMachine>("Idle loop; Fill: pop 0.4 then Idle");
            Skin::addText(album, rule.stamps()[i]->Name, {0, 18}, {116, 24}, Skin::plain(20));
            _texts.push_back(Skin::addText(album, "", {0, -12}, {116, 34}, Skin::golden(28)));
            _albums.emplace_back(album);
        }
    }

    void refresh() override {
        for (std::size_t i = 0; i < _texts.size(); i++) write(i, _rule.Counts[i]);
    }
    Routine collect(const Spin& spin) override {
        const StampsKept* kept = _rule.in(spin);
        // Asked first, because an album that opens this way shows its postmarks and no flight. Its
        // text stays as it was until rest.
        if (kept && _rule.areOnEach(spin, kept->Kind)) co_return co_await shine(!kept->Lands);
        if (!kept || !kept->Lands) co_return;
        const auto kind = static_cast<std::size_t>(kept->Kind);
        const Symbol stamp = _rule.stamps()[kind];
        game().play("scatter_collect");
        const auto isStamp = [stamp](const SlotSymbol& symbol) { return symbol.is(stamp); };
        const Tween flight = flyPrizes(game().object(), game().reels(), *_albums[kind], isStamp);
        // In a hurry the flight isn't waited for, and the new number appears at once.
        if (!game().isHurried()) co_await flight;
        _albums[kind]->get<AnimationMachine>()->trigger("Fill");
        // Taken from the spin and not from the rule, whose count is already back at 5 if this
        // stamp filled the album.
        write(kind, kept->Count);
    }
    void rest(const Spin& spin) override {
        // While free spins follow, the full album stays in sight. The fresh count appears after
        // the last of them.
        if (!spin.HasNext) refresh();
    }

private:
    // The postmarks that win free spins. A stamp among them has its fanfare later.
    Routine shine(bool isFanfare) {
        if (isFanfare) game().Music->playFanfare("free_spins_trigger");
        game().reels().forEachSymbolInCurrentDisplayed(
            [](ReelSymbolData& symbol) {
                // The reels also hold symbols outside the window, which are left still.
                if (symbol.isInWindow()) symbol.view().Animator->play();
            },
            [this](const SlotSymbol& symbol) { return symbol.is(_rule.Wild); });
        co_await game().pause(1);
    }
    void write(std::size_t kind, int count) {
        _texts[kind]->setText(std::to_string(count) + " / " + std::to_string(_rule.Goals[kind]));
    }

    // Held by reference, so the rule has to live as long as the show.
    const AlbumsRule& _rule;
    std::vector<Ref<SceneObject>> _albums;
    std::vector<Ref<Label>> _texts;
};

Part* Albums::make(Rules& rules) const {
    return new Shown<AlbumsRule, AlbumsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
