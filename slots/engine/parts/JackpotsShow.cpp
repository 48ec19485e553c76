/*
 * Shows the jackpot amounts beside the reels, lights and announces the tiers that a spin wins, and
 * resets the meters that a game has claimed. refresh() asks for the meters on its first call, so
 * it has to run before anything else reads them, and then writes the worth of each tier to its
 * counter. Within a spin begin() forgets what was told, collect() and tellHidden() announce what
 * they may, and play() makes up for the rest; they share _told, so no combo is told twice.
 * Counters and lights go by the index of the rule's tiers, the highest last.
 */
#include <set>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"
#include "slots/services/ProgressiveJackpotController.h"

namespace pyxa {
namespace {

// Lowest first. fanfareOf() counts on this order, and its 3 and 4 are the last index and the size
// of this list.
constexpr const char* sounds[] = {"jackpot_mini", "jackpot_minor", "jackpot_major", "jackpot_grand"};

// The amounts beside the reels, which follow the bet. While a game is shown they stay as they were when it began: what
// it has won is taken out of the meters when it is over.
class JackpotsShow : public Show, public Meters {
public:
    JackpotsShow(SlotGameController& game, JackpotsRule& rule) : Show(game, rule), _rule(rule) {
        for (std::size_t i = 0; i < rule.tiers().size(); i++) addCounter(i);
    }

    void refresh() override {
        // Before the next line, because whoever finds this object through Jackpots may call
        // gathered(), which needs the meters.
        if (!_meters) follow();
        game().rules().Jackpots = this;
        for (std::size_t i = 0; i < _counters.size(); i++) {
            const std::int64_t coins = worth(_rule.tiers()[i]);
            // A new bet sets the amount at once, as that is no growth. Otherwise the counter rolls
            // to it.
            game().hasNewBet() ? _counters[i]->setValue(coins) : _counters[i]->rollupTo(coins);
        }
    }

    std::int64_t gathered(const std::string& key, std::int64_t bet) override {
        // The meters answer for one bet at a time, so it is set before they are read. It stays set
        // until a call brings another bet.
        if (bet != _meters->currentBet()) _meters->setCurrentBet(bet);
        return _meters->getContribution(key);
    }

    void report(ISlotGameResult& result) override {
        for (const auto& spin : game().rules().game()) {
            const std::string won = _rule.won(*spin);
            if (won.empty()) continue;
            // The first jackpot replaces "base_game", and what follows is added: spins that won
            // "jackpot_mini" and "jackpot_major" give "jackpot_mini+jackpot_major". A bonus that
            // is named already stays in front.
            result.BonusGameType = result.BonusGameType == "base_game" ? won : result.BonusGameType + "+" + won;
        }
        for (std::size_t i = 0; i < _rule.tiers().size(); i++) {
            const JackpotsRule::Tier& tier = _rule.tiers()[i];
            // Tiers that gather and whose least bet is reached are listed, won or not. With From
            // at 50 a wager of 40 adds no entry; one of 50 adds it, with false and 0 if the
            // jackpot wasn't won.
            if (tier.Share == 0 || result.Wager < tier.From) continue;
            const auto claimed = _rule.claimed(game().rules().game(), i);
            result.ScalingProgressives.push_back({tier.Key, claimed.has_value(), claimed.value_or(0)});
        }
    }

    Routine begin(const Spin& spin) override {
        // It holds addresses, and a combo of this spin may lie where an earlier one lay. It would
        // then pass for told.
        _told.clear();
        if (_rule.ShineForCoins) light(tiersOfCoins(spin, false));
        co_return;
    }
    // Those that lie on the reels are announced before their coins come, as all others are.
    std::int64_t countsLater(const Spin& spin) const override {
        // Asks announcedOnReels(), as tell() does for what it counts where CountsAtOnce is off, so
        // that both come to the same sum.
        std::int64_t coins = 0;
        for (const JackpotsRule::Tier& tier : _rule.tiers()) coins += announcedOnReels(spin, tier);
        return coins;
    }
    // What a wheel or a board hides is told after it, unless it comes to it one by one. So is what a press has cut
    // short: nobody should miss a jackpot because they were tired of the lines.
    Routine collect(const Spin& spin) override {
        const JackpotsWon* won = _rule.in(spin);
        if (_rule.ShineForCoins && !spin.isBaseGame()) light(won ? tiersWon(*won) : tiersOfCoins(spin, true));
        return tell(spin, false);
    }
    Routine tellHidden(const Spin& spin, const Combo& won) override {
        const auto tier = std::ranges::find(_rule.tiers(), won.RuleName, &JackpotsRule::Tier::Name);
        // The insertion comes last on purpose: a combo that is skipped in a hurry isn't marked,
        // and play() can still announce it.
        if (tier == _rule.tiers().end() || game().isHurried() || !_told.insert(&won).second) co_return;
        co_await tell(static_cast<std::size_t>(tier - _rule.tiers().begin()), spin.worth(won));
    }
    Routine play(const Spin& spin) override {
        const JackpotsWon* won = _rule.in(spin);
        const bool isDrawn = won && won->Drawn >= 0;
        // The light comes to rest before tell() names the winner, or there would be nothing left
        // to wait for.
        if (isDrawn) co_await draw(spin, static_cast<std::size_t>(won->Drawn));
        // Now hidden wins count too, and those that a hurried collect() left out. What is in _told
        // is passed over.
        co_await tell(spin, true);
        if (_rule.areDrawn()) light({});
        // Ends what draw() began, so the music lasts through the announcements.
        if (isDrawn) game().Music->end();
    }

    void rest(const Spin& spin) override {
        // A later spin of the same game may still win a jackpot, so lights and meters wait for the
        // last one.
        if (spin.HasNext) return;
        if (_rule.ShineForCoins) light({});
        empty();
    }
    void breakOff() override {
        light({});
        empty();
    }
    void onDestroy() override { _meters.reset(); }  // while those who keep the jackpots are still there

private:
    // In its own place on the machine's frame, or on a plate beside the reels, where the highest is on top.
    void addCounter(std::size_t tier) {
        constexpr Vec2 size{140, 64};
        const auto art = MachineArt::of(game().Look.Art);
        const auto own = art ? art.mark("rung" + std::to_string(tier + 1)) : std::nullopt;
        // Plates are 72 apart, 64 high with a gap of 8, and the highest tier is at 196. Of four,
        // the lowest is at 196 - 72 * 3 = -20.
        const float y = 196 - (size.y + 8) * static_cast<float>(_rule.tiers().size() - 1 - tier);
        const Rect place = own.value_or(Rect{-566 - size.x / 2, y - size.y / 2, size.x, size.y});
        SceneObject& plate = Skin::addObject(game().object(), "Jackpot", place.center(), {place.width, place.height});
        if (own) {
            plate.add<Canvas>(60);
        } else {
            addPicture(plate, "meter", {{"main", game().Look.Main}});
            Skin::addText(plate, titleOfJackpot(_rule.tiers()[tier].Name), {0, 15}, {size.x - 28, 22}, Skin::plain(18));
        }
        plate.add<AnimationMachine>("Idle loop; Update: pop 0.4 then Idle; Win: cheer 1.2 then Idle");
        auto& counter = plate.add<ProgressiveJackpotCounter>();
        counter.Jackpot = _rule.tiers()[tier].Name;
        Label& text = own ? Skin::addText(plate, "", {}, {place.width - 8, place.height}, Skin::golden(25))
                          : Skin::addText(plate, "", {0, -9}, {size.x - 24, 30}, Skin::golden(25));
        text.shrinksTo = 10;
        counter.valueTexts = {text};
        _counters.emplace_back(counter);
        // Both conditions are the same for all tiers but for the kind of light, so either each
        // tier gets one or none does. That keeps the indices of _lights equal to those of the
        // tiers.
        if (_rule.ShineForCoins && own)
            _lights.emplace_back(addMeterLight(game().object(), place, game().Look.Accent));
        else if (_rule.areDrawn() || _rule.ShineForCoins)
            addLight(place);
    }

    void addLight(const Rect& counter) {
        SceneObject& light = addReelLight(game().object(), "JackpotLight", counter, game().Look.Accent);
        light.add<Canvas>(61);
        light.setActive(false);
        _lights.emplace_back(light);
    }
    void light(const std::set<std::size_t>& tiers) {
        for (std::size_t i = 0; i < _lights.size(); i++) _lights[i]->setActive(tiers.contains(i));
    }
    std::set<std::size_t> tiersOfCoins(const Spin& spin, bool haveLanded) const {
        std::set<std::size_t> tiers;
        for (const SpunReel& reel : spin.Reels) {
            // Before the reels have landed only held ones show coins that will stay.
            if (!haveLanded && !reel.IsHeld) continue;
            for (Symbol coin : reel.symbols()) {
                const auto tier = std::ranges::find(_rule.tiers(), coin->Title, &JackpotsRule::Tier::Name);
                if (tier != _rule.tiers().end()) tiers.insert(static_cast<std::size_t>(tier - _rule.tiers().begin()));
            }
        }
        return tiers;
    }

    // Coins of the last respin may have become worth more since they landed.
    static std::set<std::size_t> tiersWon(const JackpotsWon& won) {
        std::set<std::size_t> tiers;
        for (std::size_t i = 0; i < won.Coins.size(); i++) {
            if (won.Coins[i] > 0) tiers.insert(i);
        }
        return tiers;
    }

    // The light never stays where it is until it rests.
    Routine draw(const Spin& spin, std::size_t won) {
        constexpr int steps = 13;
        co_await game().showTrigger(_rule.When.in(spin), "feature_trigger");
        co_await game().clearWins();
        game().Music->begin("bonus_music");
        std::size_t lit = won;
        for (int i = 0; i < steps; i++) {
            // Moves on by 1 to n - 1 places, so it can't come back to the same one. Of four
            // lights, from 2 with 1 drawn: (2 + 1 + 1) % 4 = 0. It takes at least two lights.
            lit = (lit + 1 + _random.below(static_cast<std::uint32_t>(_lights.size() - 1))) % _lights.size();
            light({lit});
            game().play("wheel_tick");
            co_await seconds(0.4);
        }
        // The 13 jumps end anywhere, so the winner is lit by itself at the end.
        light({won});
    }

    // "MINOR" for "MINOR_B"
    std::string kindOf(std::size_t tier) const {
        std::string title = titleOfJackpot(_rule.tiers()[tier].Name);
        // Takes off a last single character and the space before it: "MINOR B" has its space at 5
        // of 7 and is cut to 5.
        if (title.size() > 2 && title[title.size() - 2] == ' ') title.resize(title.size() - 2);
        return title;
    }
    // Letters tell those of a kind apart that are worth the same; others are known by their amounts.
    std::string announced(std::size_t tier) const {
        const std::vector<JackpotsRule::Tier>& tiers = _rule.tiers();
        // The tier counts itself, so more than 1 means that another looks the same. MINOR_A and
        // MINOR_B at 25 bets each are told with their letters; at 25 and 50 both are "MINOR
        // JACKPOT".
        int alike = 0;
        for (std::size_t i = 0; i < tiers.size(); i++)
            alike += tiers[i].Factor == tiers[tier].Factor && kindOf(i) == kindOf(tier);
        return (alike > 1 ? titleOfJackpot(tiers[tier].Name) : kindOf(tier)) + " JACKPOT";
    }
    // Each has its own, and the highest the greatest. Where there are more jackpots than fanfares, all of a kind share
    // one.
    const char* fanfareOf(std::size_t tier) const {
        const std::size_t tiers = _rule.tiers().size();
        // Taken from the end of the list: of two tiers, 0 gets sounds[2] and 1 gets sounds[3].
        if (tiers <= std::size(sounds)) return sounds[std::size(sounds) - tiers + tier];
        // Counts the kinds and those that begin above this tier, so tiers of a kind have to be
        // neighbours. With five kinds the lowest has 4 above it: 3 - 4 * 4 / 5 = 0, the first
        // fanfare. The max keeps fewer than four kinds at one step each.
        std::size_t kinds = 1, higher = 0;
        for (std::size_t i = 1; i < tiers; i++) {
            const bool isNew = kindOf(i) != kindOf(i - 1);
            kinds += isNew;
            higher += isNew && i > tier;
        }
        return sounds[3 - higher * 4 / std::max<std::size_t>(kinds, 4)];
    }

    std::int64_t announcedOnReels(const Spin& spin, const JackpotsRule::Tier& tier) const {
        std::int64_t coins = 0;
        for (const Combo& won : spin.reelsCombos()) {
            const bool isIt = _rule.in(spin) && won.RuleName == tier.Name && _rule.isAnnounced(tier);
            if (isIt) coins += spin.worth(won);
        }
        return coins;
    }

    // The highest first.
    Routine tell(const Spin& spin, bool areHiddenToo) {
        const std::size_t tiers = _rule.in(spin) ? _rule.tiers().size() : 0;
        // The test for hurry comes before each tier, so those not reached yet stay unmarked for a
        // later call.
        for (std::size_t i = tiers; i-- > 0 && !game().isHurried();) {
            std::int64_t coins = 0;
            for (const Combo& won : spin.allCombos()) {
                const bool isIt = won.RuleName == _rule.tiers()[i].Name && (areHiddenToo || !won.IsHidden);
                // The insertion is the last test here as well: only combos that are added up now
                // become told.
                if (isIt && !won.IsTold && _told.insert(&won).second)
                    coins += inCoins(won.Factor, spin.Bet) + won.Coins;
            }
            if (coins == 0) continue;
            co_await tell(i, coins);
            // Counted after the pop-up has closed. Where CountsAtOnce is off, a tier that isn't
            // announced gives 0 here.
            const std::int64_t due = _rule.CountsAtOnce ? coins : announcedOnReels(spin, _rule.tiers()[i]);
            if (due > 0) game().count(due);
        }
    }
    Routine tell(std::size_t tier, std::int64_t coins) {
        // The counter celebrates even for a tier that gets no pop-up.
        _counters[tier]->celebrate();
        if (!_rule.isAnnounced(_rule.tiers()[tier])) co_return;
        co_await game().PopUp->tell(coins, {.Title = announced(tier), .Tune = fanfareOf(tier)});
    }

    void follow() {
        std::vector<ProgressiveJackpotData> growing;
        for (const JackpotsRule::Tier& tier : _rule.tiers()) {
            if (tier.Share > 0) growing.push_back({tier.Key, tier.Factor, tier.From});
        }
        _meters = game().jackpotMeters();
        // The meters are kept even if no tier grows, since empty() and gathered() use them. Only
        // the subscription is left out.
        if (growing.empty()) return;
        _meters->subscribe(growing);
        _meters->JackpotUpdated.add<&JackpotsShow::onJackpotUpdated>(*this);
    }
    void onJackpotUpdated(const std::string&, std::int64_t) {
        // Growth that arrives during a game isn't shown until a later refresh.
        if (!game().isBusy()) refresh();
    }

    std::int64_t worth(const JackpotsRule::Tier& tier) {
        // A bet below the tier's least one is shown the first amount of that least bet.
        std::int64_t coins = inCoins(tier.Factor, std::max(game().bet(), tier.From));
        for (std::size_t other : tier.Pays) coins += gathered(_rule.tiers()[other].Key, game().bet());
        return coins;
    }

    void empty() {
        for (std::size_t i = 0; i < _rule.tiers().size(); i++) {
            const std::string& key = _rule.tiers()[i].Key;
            // A claim of 0 is still a claim, as the optional holds a value. The meter is asked
            // first because both rest() and breakOff() lead here.
            if (_rule.claimed(game().rules().game(), i) && !_meters->isJackpotReset(key)) _meters->resetJackpot(key);
        }
    }

    const JackpotsRule& _rule;
    // Null until the first refresh(), and again after onDestroy().
    std::unique_ptr<ProgressiveJackpotController> _meters;
    std::vector<Ref<ProgressiveJackpotCounter>> _counters;
    std::vector<Ref<SceneObject>> _lights;  // around them
    std::set<const Combo*> _told;           // of this spin
    // Only for the jumps of the light. Where it rests has been decided by the rule.
    Random _random;
};

}  // namespace

Part* Jackpots::make(Rules& rules) const {
    return new Shown<JackpotsRule, JackpotsShow>(rules, *this);
}

}  // namespace pyxa
