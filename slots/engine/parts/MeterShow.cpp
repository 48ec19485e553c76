#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/ProgressMeter.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/MeterRule.h"

namespace Kelvra::Pyxa::Slots {
namespace {

// The bar beside the reels and, on machines that bank their coins, the sum above it. It stays full until what it opens
// is over.
class MeterShow : public Show {
public:
    MeterShow(SlotGameController& game, MeterRule& rule) : Show(game, rule), _rule(rule) {
        const SlotThinConfigAsset& look = game.Look;
        _bar = addProgressMeter(game.object(), {-568, 30}, look.Main, look.Buttons);
        _mark = drawMark(look);
        SceneObject& mark = Skin::addObject(_bar->object(), "Mark", {64, 2}, {44, 44});
        mark.add<Image>(_mark).takesPointer = false;
        if (rule.Look.Banks.empty()) return;
        SceneObject& bank = Skin::addObject(game.object(), "Bank", {-568, 120}, {136, 120});
        addPicture(bank, "counter", {{"main", look.Main}});
        bank.add<AnimationMachine>("Idle loop; Fill: pop 0.4 then Idle");
        Skin::addText(bank, "BANK", {0, 40}, {112, 28}, Skin::plain(18));
        _bank = Skin::addText(bank, "", {0, -11}, {96, 60}, Skin::golden(48));
        _bank->shrinksTo = 10;
    }

    void refresh() override { write(_rule.Count(), _rule.Goal(), _rule.Bank()); }

    Routine collect(const Spin& spin) override {
        const MeterFilled* filled = _rule.in(spin);
        if (!filled) co_return;
        game().play("scatter_collect");
        const SceneObject& target = _bank ? *_bank->object().parent() : _bar->object();
        const auto isCounted = [this](const SlotSymbol& symbol) { return _rule.counts(symbol); };
        const Tween flight = filled->Reels != 0
                                 ? flyFromReels(game().object(), game().Reels(), target, _mark, filled->Reels)
                                 : flyPrizes(game().object(), game().Reels(), target, isCounted, ~filled->Covered);
        if (!game().isHurried()) co_await flight;
        if (_bank) _bank->object().parent()->get<AnimationMachine>()->trigger("Fill");
        write(filled->Count, filled->Goal, filled->Bank);
    }

    void rest(const Spin& spin) override {
        if (const MeterFilled* filled = _rule.in(spin); filled && filled->IsFull && !spin.HasNext) refresh();
    }

private:
    PicturePtr drawMark(const SlotThinConfigAsset& look) const {
        constexpr Vec2 size{90, 90};
        const auto art = ::Pyxa::Slot::MachineArt::of(look.Art);
        if (art && art.has("part-meter")) return drawPicture(art.name("part-meter"), size);
        if (_rule.Look.Counts.empty()) return drawPicture("symbol", size, {{"role", "star"}});
        const std::string_view first = split(_rule.Look.Counts).front();
        return SymbolLook(*game().rules().Tables.symbol(first), look.Symbols).picture(size);
    }

    void write(int count, int goal, std::int64_t bank) {
        _bar->show(count, goal);
        if (_bank) _bank->setText(bank > 0 ? StringUtil::GetUSFormat4Symbols(bank) : "");
    }

    const MeterRule& _rule;
    Ref<ProgressMeter> _bar;
    PicturePtr _mark;  // what fills it
    Ref<Label> _bank;
};

}  // namespace

void MeterRule::show(SlotGameController& game) {
    game.addShow<MeterShow>(*this);
}

}  // namespace Kelvra::Pyxa::Slots
