/*
 * Shows a MeterRule as a bar that fills, with an optional bank above it or gifts along it. begin
 * fades the bar for the mode being played and lays marks on the reels, collect flies what has
 * landed to the bar or bank and then writes the new numbers, and rest shows the meter's next round
 * once no spin follows. During a spin the numbers come from its MeterFilled, since the rule itself
 * has already moved on; refresh reads the rule directly.
 */
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/ProgressMeter.h"
#include "slots/engine/dress/SymbolMarks.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/MeterRule.h"
#include "slots/engine/parts/TwinsRule.h"

namespace pyxa {
namespace {

constexpr Vec2 longBar{440, 38};  // below the reels

// The bar beside the reels and, on machines that bank their coins, the sum above it. It stays full until what it opens
// is over. A bar with gifts is a long one: each of them has as much of it, however much it takes to get there. Twins
// stay behind without what they have brought.
class MeterShow : public Show {
public:
    MeterShow(SlotGameController& game, MeterRule& rule) : Show(game, rule), _rule(rule) {
        // The long bar with gifts lies below the reels, the short one to their left. The picture
        // that fills the bar is drawn before the marks, which are made with it.
        const SlotThinConfigAsset& look = game.Look;
        const bool hasGifts = !rule.Look.Gifts.empty();
        _bar = hasGifts ? addProgressMeter(game.object(), {0, -231}, look.Main, look.Buttons, longBar)
                        : addProgressMeter(game.object(), {-568, 30}, look.Main, look.Buttons);
        _filling = drawFilling(look);
        _marks.emplace(game, _filling);
        SceneObject& mark = Skin::addObject(_bar->object(), "Mark", {hasGifts ? -longBar.x / 2 : 64, 2}, {44, 44});
        mark.add<Image>(_filling).takesPointer = false;
        // fade works on this group and expects to find it on the bar.
        _bar->object().add<CanvasGroup>();
        if (hasGifts) addGifts();
        for (const auto& part : game.rules().parts()) {
            if (const auto* twins = dynamic_cast<const TwinsRule*>(part.get())) _twins = twins;
        }
        // Without a bank its label stays unset, which collect, fly and write test for. What is
        // added below is for banks alone.
        if (rule.Look.Banks.empty()) return;
        SceneObject& bank = Skin::addObject(game.object(), "Bank", {-568, 120}, {136, 120});
        addPicture(bank, "counter", {{"main", look.Main}});
        bank.add<AnimationMachine>("Idle loop; Fill: pop 0.4 then Idle");
        Skin::addText(bank, "BANK", {0, 40}, {112, 28}, Skin::plain(18));
        // The label has to stay a direct child of the bank: collect and fly reach the bank's
        // animation and position through its parent.
        _bank = Skin::addText(bank, "", {0, -11}, {90, 60}, Skin::golden(48));
        _bank->shrinksTo = 10;
    }

    void refresh() override { write(_rule.count(), _rule.goal(), _rule.reached(), _rule.bank()); }

    // What reels bring lies on their symbols from the beginning.
    Routine begin(const Spin& spin) override {
        // Hiding goes before paling if a part is named in both lists.
        fade(isPlayed(_rule.Look.HidesIn, spin) ? 0 : isPlayed(_rule.Look.PalesIn, spin) ? 0.45F : 1);
        if (const MeterFilled* filled = _rule.in(spin)) _marks->lay(spin, filled->Reels);
        co_return;
    }

    Routine collect(const Spin& spin) override {
        const MeterFilled* filled = _rule.in(spin);
        if (!filled) co_return;
        game().play("scatter_collect");
        // The flight starts even when the player is in a hurry; just the waiting is left out, and
        // the numbers follow at once.
        const Tween flight = fly(*filled);
        if (!game().isHurried()) co_await flight;
        if (_bank) _bank->object().parent()->get<AnimationMachine>()->trigger("Fill");
        write(filled->Count, filled->Goal, filled->Step, filled->Bank);
        const bool opensMap = !_rule.Look.Opens.empty() && _gifts.empty() && !_bank;
        if (!filled->IsFull || opensMap) co_return;  // maps tell it themselves
        game().play("meter_full");
        // The step is the place of the goal that was met, counted from 0, so there must be a gift
        // for each goal.
        if (!_gifts.empty())
            _gifts[static_cast<std::size_t>(filled->Step)].object->get<AnimationMachine>()->trigger("Win");
        co_await game().pause(1);
    }

    void rest(const Spin& spin) override {
        // The bar was left full while the opened part played. By now the rule holds the count and
        // goal that come after it, and refresh brings them in.
        if (const MeterFilled* filled = _rule.in(spin); filled && filled->IsFull && !spin.HasNext) refresh();
        if (!spin.HasNext) fade(1);
    }
    void breakOff() override {
        _marks->clear();
        fade(1);
    }

private:
    bool isPlayed(std::string_view parts, const Spin& spin) const {
        // The parts are given by name, and the last mode of the spin tells which one is being
        // played. The spin must have a mode by then.
        return std::ranges::any_of(split(parts), [&](std::string_view part) {
            return game().rules().part(part).Number == spin.Modes.back().Part;
        });
    }
    void fade(float alpha) {
        auto& group = *_bar->object().get<CanvasGroup>();
        // What is compared is the alpha last asked for, not the one reached so far, so asking for
        // the same again lets a running fade go on. A fade to another value ends the old one
        // first, or both would write to the group.
        if (std::exchange(_alpha, alpha) == alpha) return;
        _fading.kill();
        _fading = world()
                      .tweens()
                      .value<float>(group.alpha, alpha, 0.4F, [&group](float now) { group.alpha = now; })
                      .with(group);
    }

    Tween fly(const MeterFilled& filled) {
        const SceneObject& target = _bank ? *_bank->object().parent() : _bar->object();
        const SlotReelsGroupController& reels = game().reels();
        const auto isCounted = [this](const SlotSymbol& symbol) { return _rule.counts(symbol); };
        // Marks laid by chance fly alone. Otherwise the counted symbols do, from the reels that
        // aren't covered, which the inverted bits pick: with reel 2 covered, bit 2 is the one left
        // out.
        if (filled.Reels != 0) return _marks->flyTo(target);
        if (!_twins) return flyPrizes(game().object(), reels, target, isCounted, ~filled.Covered);
        // The flight is started while the counted symbols are still on the reels; after that
        // leaveBehind swaps them.
        const Tween flight = flyFromSymbols(game().object(), reels, target, _filling, isCounted, ~filled.Covered);
        for (const auto& reel : reels.ReelControllers) {
            if ((filled.Covered >> reel->reel().Index & 1) == 0) leaveBehind(*reel);
        }
        return flight;
    }
    void leaveBehind(const SlotReelController& reel) const {
        std::vector<Symbol> strip;
        for (const ReelSymbol& symbol : reel.View->strip()) strip.push_back(symbol->Symbol);
        // Just the stops in sight are changed, each at its own place on the strip; the rest is
        // handed back as it was.
        for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols())
            strip[static_cast<std::size_t>(shown->Stop)] = _twins->without(shown->Symbol);
        reel.View->modifyStrip(strip, true);
    }

    PicturePtr drawFilling(const SlotThinConfigAsset& look) const {
        constexpr Vec2 size{90, 90};
        // A picture from the machine's own art goes first. Without one it is a star if no symbols
        // are counted, or else the first symbol that is.
        const auto art = MachineArt::of(look.Art);
        if (art && art.has("part-meter")) return drawPicture(art.name("part-meter"), size);
        if (_rule.Look.Counts.empty()) return drawPicture("symbol", size, {{"role", "star"}});
        const std::string_view first = split(_rule.Look.Counts).front();
        return SymbolLook(*game().rules().Tables.symbol(first), look.Symbols).picture(size);
    }

    void addGifts() {
        constexpr Vec2 size{46, 46};
        const std::vector<std::string_view> texts = split(_rule.Look.Gifts, "|");
        const float step = longBar.x / static_cast<float>(texts.size());
        for (std::size_t i = 0; i < texts.size(); i++) {
            // Each gift sits just short of the end of its section. Four gifts on a bar of 440 have
            // 110 each, so the first is at 110 - 220 - 11.5 = -121.5 from the middle.
            const Vec2 at{step * static_cast<float>(i + 1) - longBar.x / 2 - size.x / 4, 3};
            SceneObject& gift = Skin::addObject(_bar->object(), "Gift", at, size);
            addPicture(gift, "symbol", {{"role", "gift"}, {"main", game().Look.Buttons}});
            gift.add<AnimationMachine>("Idle loop; Win: cheer 1.2 then Idle");
            gift.add<Button>().clicked.add<&MeterShow::tell>(*this);
            _gifts.push_back({gift, trim(texts[i])});
        }
        SceneObject& note = Skin::addObject(_bar->object(), "Note", {0, 52}, {400, 44});
        note.add<Canvas>(60);
        addPicture(note, "meter", {{"main", game().Look.Main}});
        // A tap on the reels only closes it.
        const Rect reels = MachineArt::of(game().Look.Art).Window;
        // The shroud is a child of the note but has to cover the reels, so its place is the way
        // from the note's centre to theirs.
        const Vec2 at = reels.center() - rectIn(game().object(), note).center();
        Panel& shroud = Skin::addObject(note, "Shroud", at, {reels.width, reels.height}).add<Panel>();
        shroud.color.a = 0;
        shroud.object().add<Button>().clicked.add<&MeterShow::closeNote>(*this);
        _note = Skin::addText(note, "", {}, {376, 36}, Skin::plain(19));
        _note->shrinksTo = 11;
        note.setActive(false);
    }

    // What the gift holds, for a while.
    void tell(Button& button) {
        for (std::size_t i = 0; i < _gifts.size(); i++) {
            if (&*_gifts[i].object != &button.object()) continue;
            // A gift is announced by the sum of the goals up to its own: with goals of 10, 20 and
            // 30 the second one is "AT 30".
            _note->setText("AT " + std::to_string(_rule.sumOfGoals(static_cast<int>(i) + 1)) + ": " +
                           std::string(_gifts[i].text));
        }
        // The earlier wait would otherwise go on and close the new note too soon.
        _noteEnd.stop();
        _noteEnd = start(showNote());
    }
    Routine showNote() {
        _note->object().parent()->setActive(true);
        co_await seconds(3);
        _note->object().parent()->setActive(false);
    }
    void closeNote(Button&) { _note->object().parent()->setActive(false); }

    void write(int count, int goal, int step, std::int64_t bank) {
        if (_gifts.empty()) {
            _bar->show(count, goal);
        } else {
            // The text runs over the goals together, while the fill gives each the same share.
            // With goals of 10, 20 and 30, a count of 5 at step 1 reads 15 of 60 but fills (1 +
            // 5/20) / 3, about 0.42 of the bar.
            _bar->show(_rule.sumOfGoals(step) + count, _rule.sumOfGoals(_rule.goals()));
            const float share = static_cast<float>(count) / static_cast<float>(goal);
            _bar->fill((static_cast<float>(step) + share) / static_cast<float>(_gifts.size()));
        }
        if (_bank) _bank->setText(bank > 0 ? StringUtil::getAmount(bank, 7) : "");
    }

    const MeterRule& _rule;
    const TwinsRule* _twins = nullptr;  // that bring what is counted
    Ref<ProgressMeter> _bar;
    PicturePtr _filling;                // what fills it
    std::optional<SymbolMarks> _marks;  // the same, if the reels bring it
    Ref<Label> _bank, _note;
    struct Gift {
        Ref<SceneObject> object;
        // A view into the rule's text of gifts, which has to outlive it.
        std::string_view text;
    };
    std::vector<Gift> _gifts;
    RoutineHandle _noteEnd;
    // The alpha last asked for, which the group may still be on its way to.
    float _alpha = 1;
    Tween _fading;
};

}  // namespace

Part* Meter::make(Rules& rules) const {
    return new Shown<MeterRule, MeterShow>(rules, *this);
}

}  // namespace pyxa
