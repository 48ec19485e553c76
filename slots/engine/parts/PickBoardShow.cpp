#include <algorithm>
#include <map>
#include <numeric>
#include <set>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/camera/WorldCameraController.h"
#include "slots/engine/dress/OverheadPlace.h"
#include "slots/engine/dress/PickItem.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/PickBoardRule.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

constexpr Vec2 wholeScreen{1280, 720};

// The player looks up to the board and opens things on it. They show what the rule has drawn, in its order; the others
// are uncovered at the end.
class PickBoardShow : public Show {
public:
    PickBoardShow(SlotGameController& game, PickBoardRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& board = Skin::addObject(game.object(), "BonusGame", {0, wholeScreen.y}, wholeScreen);
        addGround(board);
        Skin::addText(board, rule.Look.Title, {0, 259}, {1000, 60}, Skin::golden(44));
        addItems(board);
        addGoals(board);
        _picksLeft = Skin::addText(board, "", {-290, -305}, {286, 50}, Skin::golden(34));
        _picksLeft->shrinksTo = 20;
        _won = Skin::addText(board, "", {290, -305}, {340, 50}, Skin::golden(34));
        _won->shrinksTo = 20;
        _board = board.add<GameWidget>();
        board.setActive(false);
        for (std::string_view text : split(rule.Look.Chances, ",")) readChances(text);
        const auto roles = split(rule.Look.Inside);
        _prizes.resize(rule.Prize.size());
        for (std::size_t i = 0; i < _prizes.size(); i++)
            _prizes[i].Picture = pictureOf(std::string(roles[std::min(i, roles.size() - 1)]), 150);
    }

    Routine play(const Spin& spin) override {
        const PicksDrawn* drawn = _rule.in(spin);
        if (!drawn) co_return;
        _bet = drawn->Bet;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        co_await game().clearWins();
        // A spin may have won more than one of them.
        const PickBoard& look = _rule.Look;
        const bool isFixed = look.DrawnPicks.empty() && look.PicksFor.empty() && !look.AreDealt;
        const std::size_t picks = look.Alike > 0 ? 1
                                  : isFixed      ? static_cast<std::size_t>(look.Picks)
                                                 : drawn->Indexes.size();
        for (auto next = drawn->Indexes.begin(); next != drawn->Indexes.end();
             next += static_cast<std::ptrdiff_t>(picks))
            co_await playBoard({next, next + static_cast<std::ptrdiff_t>(picks)});
    }

    void breakOff() override {
        if (!_camera) return;
        _camera->revertTranslate(0.3F);
        close();
    }

private:
    Routine playBoard(std::vector<int> drawn) {
        prepare(std::move(drawn));
        co_await open();
        co_await until([this] { return _opened == _order.size(); });
        co_await uncoverRest();
        co_await _camera->revertTranslate(1.5F);
        close();
        const std::int64_t win = winOf(_drawn.size());
        if (win == 0 || !_rule.isPaid()) co_return;  // a jackpot tells itself, and others what they make of it
        // Their shows raise what they pay before the player hears the sum.
        for (const Combo& other : game().spin().allCombos()) {
            if (raises(other)) co_await game().tellHidden(other);
        }
        co_await game().PopUp->tell(win);
        game().Music->playTune(static_cast<double>(win) / static_cast<double>(_bet));
        game().count(win);
    }

    // A machine may have drawn a place of its own, which continues upwards what is seen behind it.
    void addGround(SceneObject& board) {
        const SlotThinConfigAsset& look = game().Look;
        const auto art = MachineArt::of(look.Art);
        if (art && art.has("picks")) {
            Skin::addImage(board, art.name("picks"), {}, wholeScreen).takesPointer = false;
            return;
        }
        addSky(board, look);
        Skin::addImage(board, "page", {0, -24}, {1200, 650}, {{"main", look.Main}}).takesPointer = false;
    }

    std::string textOf(const Prizes::Prize& prize) const {
        if (prize.Opens && prize.Count > 1) return std::to_string(prize.Count) + " FREE";
        if (!prize.isPlain()) return std::string(prize.Text);
        if (_rule.Look.TellsCoins) return StringUtil::getAmount(inCoins(prize.Factor, _bet), 5);
        return numberText(prize.Factor) + (prize.IsFree ? "X +1 PICK" : "X");
    }

    // The machine's own, or the symbol of that name.
    PicturePtr pictureOf(const std::string& thing, float size) const {
        const auto art = MachineArt::of(game().Look.Art);
        if (art && art.has(thing)) return drawPicture(art.name(thing), {size, size});
        return drawPicture("symbol", {size, size}, {{"role", thing}});
    }

    void addItems(SceneObject& board) {
        const std::string cover(_rule.Look.Cover), opened = cover + "-open";
        const auto art = MachineArt::of(game().Look.Art);
        const bool opens = art && art.has(opened);
        std::vector<std::string> covers{cover};  // a machine may have drawn "mask2" as well
        for (int i = 2; art && art.has(cover + std::to_string(i)); i++) covers.push_back(cover + std::to_string(i));
        std::vector<int> rows;
        for (std::string_view count : split(_rule.Look.Rows)) rows.push_back(wholeNumber(count));
        const float most = rows.size() == 1 && rows.front() <= 3 ? 330 : 184;  // a few things are large
        const float step = std::min(most, 490.0F / static_cast<float>(rows.size())), size = step / 1.12F;
        float y = step * static_cast<float>(rows.size() - 1) / 2 - 32;
        for (int count : rows) {
            for (int i = 0; i < count; i++) {
                const float x = step * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
                const std::string& its = covers[_items.size() % covers.size()];
                PickItem& item = addPickItem(board, {x, y}, {size, size}, pictureOf(its, size),
                                             opens ? pictureOf(opened, size) : nullptr, game().Look.Buttons);
                item.Picked.add<&PickBoardShow::pick>(*this);
                _items.emplace_back(item);
            }
            y -= step;
        }
        if (rows.size() == 1) return;
        for (std::size_t i = _items.size() - static_cast<std::size_t>(rows.back()); i < _items.size(); i++) {
            Placement& place = _items[i]->object().place;  // the lowest ones grow upwards, away from what is told below
            place.position.y -= size / 2;
            place.pivot.y = 0;
        }
    }

    // Where jackpots are to be found several times, the board tells what each is worth and how often it has shown.
    void addGoals(SceneObject& board) {
        const auto isJackpot = [](const Prizes::Prize& prize) { return !prize.Name.empty(); };
        if (_rule.Look.Alike == 0 || !std::ranges::all_of(_rule.Prize, isJackpot)) return;
        constexpr float step = 286, mark = 30;
        const auto middle = [](int count) { return static_cast<float>(count - 1) / 2; };
        for (std::size_t i = 0; i < _rule.Prize.size(); i++) {
            const float x = step * (static_cast<float>(i) - middle(static_cast<int>(_rule.Prize.size())));
            Skin::addImage(board, "meter", {x, -306}, {step - 10, 70}, {{"main", game().Look.Main}}).takesPointer =
                false;
            Goal& goal = _goals.emplace_back(Skin::addText(board, "", {x, -290}, {step - 16, 30}, Skin::golden(24)));
            for (int j = 0; j < _rule.Look.Alike; j++) {
                const Vec2 at{x + mark * (static_cast<float>(j) - middle(_rule.Look.Alike)), -321};
                goal.marks.emplace_back(Skin::addImage(board, "boxes/lamp", at, {mark, mark}, {{"star", "none"}}));
            }
        }
    }

    void readChances(std::string_view text) {
        const auto [first, second] = divide(text, ':');
        Names nearly;
        if (!second.empty()) std::ranges::copy(split(first), std::inserter(nearly, nearly.end()));
        _named.insert(nearly.begin(), nearly.end());
        std::vector<int> weights;
        for (std::string_view weight : split(second.empty() ? first : second)) weights.push_back(wholeNumber(weight));
        _chances.emplace(std::move(nearly), std::move(weights));
    }

    // Boards are played to their end until one wins this prize, so that it is as exciting as if it were won here.
    std::vector<int> playFor(int prize) {
        std::vector<int> order, found;
        do {
            order.clear();
            found.assign(_rule.Prize.size(), 0);
            do {
                order.push_back(drawPick(found));
            } while (++found[static_cast<std::size_t>(order.back())] < _rule.Look.Alike);
        } while (order.back() != prize);
        return order;
    }
    int drawPick(const std::vector<int>& found) {
        Names nearly;
        for (std::size_t i = 0; i < found.size(); i++) {
            if (found[i] == _rule.Look.Alike - 1 && _named.contains(_rule.Prize[i].Name))
                nearly.insert(_rule.Prize[i].Name);
        }
        return _chances.at(nearly).draw(_random);
    }

    // Where the won prize is to be found several times, it is found last, and others come between: each of them twice
    // at most, and none twice in a row. It is found first, too, unless it comes late: then others are found before it
    // each time, one or two.
    std::vector<int> leadTo(int won) {
        std::vector<int> order, kinds = kindsWith(won);
        const auto find = [&] {
            std::size_t next = _random.below(static_cast<std::uint32_t>(kinds.size()));
            if (!order.empty() && kinds[next] == order.back()) next = (next + 1) % kinds.size();
            const int found = order.emplace_back(kinds[next]);
            if (found != won && std::ranges::count(order, found) == 2) std::erase(kinds, found);
        };
        if (!_rule.Look.ComesLate) {
            order = {won};
            while (std::ranges::count(order, won) < _rule.Look.Alike) find();
            std::ranges::reverse(order);
            return order;
        }
        std::erase(kinds, won);
        for (int times = 0; times < _rule.Look.Alike; times++) {
            for (std::uint32_t others = 1 + _random.below(2); others > 0; others--) find();
            order.push_back(won);
        }
        return order;
    }
    // Of many kinds only a few are on the board, or nobody would see the same twice.
    std::vector<int> kindsWith(int won) {
        constexpr std::size_t many = 6, few = 4;
        std::vector<int> kinds(_rule.Prize.size());
        std::iota(kinds.begin(), kinds.end(), 0);
        if (kinds.size() <= many) return kinds;
        while (kinds.size() > few) {
            const auto other = kinds.begin() + _random.below(static_cast<std::uint32_t>(kinds.size()));
            if (*other != won) kinds.erase(other);
        }
        return kinds;
    }

    // What the picks show, one after another.
    void prepare(std::vector<int> drawn) {
        _drawn = std::move(drawn);
        _order = _drawn;
        _opened = 0;
        for (const auto& item : _items) item->initialize();
        for (std::size_t i = 0; i < _prizes.size(); i++) _prizes[i].Text = textOf(_rule.Prize[i]);
        if (!_chances.empty()) {
            _order = playFor(_drawn.front());
        } else if (_rule.Look.Alike > 0) {
            _order = leadTo(_drawn.front());
        }
        hidePicks();
        write();
        writeWon(0);
    }

    void hidePicks() {
        _withPick.clear();
        for (std::size_t pick = 0; pick < _order.size(); pick++) {
            if (prizeOf(pick).IsFree) _withPick.insert(pick);
        }
        const std::size_t first = _rule.fewestPicks();
        while (first > 0 && _withPick.size() + first < _order.size())
            _withPick.insert(_random.below(static_cast<std::uint32_t>(first)));
    }
    const Prizes::Prize& prizeOf(std::size_t pick) const { return _rule.Prize[static_cast<std::size_t>(_order[pick])]; }

    Routine open() {
        _board->appear();
        if (game().cabinet().Topper) game().cabinet().Topper->setActive(false);  // it would stand before the board
        game().Music->begin("bonus_music");
        _camera = WorldCameraController::forMachine(game().object());
        co_await _camera->translate({0, 0.72F, 0}, 1.5F);
        _shaking = start(shake());
        _beating = start(beat());
        if (_rule.Look.PicksAlone) _picking = start(pickAlone());
    }

    void close() {
        _shaking.stop();
        _beating.stop();
        _picking.stop();
        _camera = {};
        for (const auto& item : _items) item->disable();
        _board->disappear(0);
        if (game().cabinet().Topper) game().cabinet().Topper->setActive(true);
        game().Music->end();
    }

    void pick(PickItem& item) {
        if (_opened == _order.size()) return;
        game().play("symbol_pick_click");
        game().play("symbol_reveal_coin");
        const std::size_t now = _opened++;
        const int index = _order[now];
        _last = item;
        PickPrize prize = _prizes[static_cast<std::size_t>(index)];
        if (_withPick.contains(now) && !prizeOf(now).IsFree) prize.Text += " +1 PICK";
        item.showIcon(index, prize, _rule.Look.Alike == 0);
        write();
        if (_rule.Look.Alike == 0) start(carry(item, _opened));
        if (_opened < _order.size()) return;
        for (const auto& each : _items) each->disable();
    }

    void writeGoals() {
        if (_goals.empty()) return;
        constexpr Color unlit{0.35F, 0.3F, 0.45F, 0.6F};
        for (std::size_t i = 0; i < _goals.size(); i++) {
            const std::string_view name = _rule.Prize[i].Name;
            _goals[i].text->setText(std::string(name) + " " + meterOf(game().object(), name).text());
            const auto end = _order.begin() + static_cast<std::ptrdiff_t>(_opened);
            const auto found = std::count(_order.begin(), end, static_cast<int>(i));
            for (std::size_t j = 0; j < _goals[i].marks.size(); j++)
                _goals[i].marks[j]->color = static_cast<std::ptrdiff_t>(j) < found ? Color{} : unlit;
        }
    }

    void write() {
        if (_rule.Look.Alike > 0) return writeGoals();
        // A thing that holds another pick costs none, and nobody knows of it before.
        const auto free = std::distance(_withPick.lower_bound(_opened), _withPick.end());
        const auto left = static_cast<std::ptrdiff_t>(_order.size() - _opened) - free;
        _picksLeft->setText((left > 0 ? StringUtil::getCount(left, "PICKS") : "NO PICKS") + " " +
                            std::string(_rule.Look.Left));
    }

    // What has been found flies to the sum, which grows when it is there.
    Routine carry(Ref<PickItem> item, std::size_t opened) {
        co_await seconds(0.35);  // until the player has seen it
        co_await flyFrom(_board->object(), {&item->object()}, _won->object(), drawPicture("particle/coin", {90, 90}));
        if (_board->object().active() && opened <= _opened) writeWon(opened);
    }
    void writeWon(std::size_t opened) {
        if (_rule.Look.Alike > 0) return;
        const std::int64_t win = winOf(opened);
        std::string found = StringUtil::getPriceFormat(win);
        if (const double others = othersPay(opened); others > 0)
            return _won->setText(numberText(others) + "+" + numberText(ownPrizes(opened)) + " BETS: " + found);
        // Coins may wait to get their worth, and some things hold none.
        const bool isUnknown = !_rule.Look.For.empty() || std::ranges::none_of(_rule.Prize, &Prizes::Prize::isPlain);
        if (opened == 0 && isUnknown) found = "?";
        if (opened > 0 && win == 0) found = _prizes[static_cast<std::size_t>(_order[opened - 1])].Text;  // "DIAMOND"
        _won->setText(std::string(_rule.Look.Sum) + " " + found);
    }

    std::int64_t winOf(std::size_t picks) const { return inCoins(ownPrizes(picks) + othersPay(picks), _bet); }
    double ownPrizes(std::size_t picks) const {
        double bets = 0;
        for (std::size_t i = 0; i < picks; i++) {
            const Prizes::Prize& prize = _rule.Prize[static_cast<std::size_t>(_drawn[i])];
            bets += prize.isPlain() ? prize.Factor : 0;
        }
        return bets;
    }
    bool raises(const Combo& win) const {
        return std::ranges::any_of(
            _rule.Prize, [&](const Prizes::Prize& prize) { return prize.Opens && prize.Opens->Name == win.RuleName; });
    }
    // What the parts pay that things on the board may raise.
    double othersPay(std::size_t picks) const {
        double bets = 0;
        for (std::size_t i = 0; i < _rule.Prize.size(); i++) {
            const auto found = std::ranges::count(std::span(_drawn).first(picks), static_cast<int>(i));
            const Prizes::Prize& prize = _rule.Prize[i];
            if (prize.Opens) bets += prize.Opens->paysWith(game().spin(), static_cast<int>(found) * prize.Count);
        }
        return bets;
    }

    // The winners play; what wasn't picked opens, too, and turns dark.
    Routine uncoverRest() {
        _shaking.stop();
        _beating.stop();
        _picking.stop();
        co_await seconds(0.9);  // until the last one has opened
        game().play("symbol_highlight_win");
        std::vector<std::size_t> rest = others();
        std::vector<Ref<PickItem>> items = _items;  // the nearest to the last one come first
        const Vec3 from = _last ? _last->object().place.position : Vec3{};
        const auto isNearer = [&](const Ref<PickItem>& a, const Ref<PickItem>& b) {
            return (a->object().place.position - from).xy().length() <
                   (b->object().place.position - from).xy().length();
        };
        std::ranges::stable_sort(items, isNearer);
        bool isHeard = false;
        for (const auto& item : items) {
            if (item->Index < 0) co_await seconds(0.06);
            if (item->Index < 0 && !std::exchange(isHeard, true)) game().play("pick_reveal_rest");
            const bool isWinner = item->Index >= 0 && (_rule.Look.Alike == 0 || item->Index == _drawn.front());
            if (isWinner) item->win();
            if (!isWinner && item->Index >= 0) item->showMissed(_prizes[static_cast<std::size_t>(item->Index)]);
            if (item->Index < 0) {
                const auto other = rest.begin() + _random.below(static_cast<std::uint32_t>(rest.size()));
                item->showMissed(_prizes[*other]);
                if (_rule.Look.AreDealt) rest.erase(other);
            }
        }
        co_await seconds(2);
    }

    // What the closed things hold: what is left of those that were dealt, or anything.
    std::vector<std::size_t> others() const {
        std::vector<std::size_t> rest;
        for (std::size_t prize = 0; prize < _prizes.size(); prize++) {
            const auto found = std::ranges::count(_drawn, static_cast<int>(prize));
            const auto count = _rule.Look.AreDealt ? _rule.Prize.weight(prize) - found : 1;
            rest.insert(rest.end(), static_cast<std::size_t>(count), prize);
        }
        return rest;
    }

    // Never the same one twice in a row.
    Routine shake() {
        PickItem* last = nullptr;
        while ((last = anyClosed(last))) {
            last->shake();
            co_await seconds(1.2);
        }
    }

    // What has been found stirs now and then, while the player thinks.
    Routine beat() {
        while (true) {
            for (const auto& item : _items) {
                if (item->IsSelected) item->select();
            }
            co_await seconds(3);
        }
    }

    Routine pickAlone() {
        while (true) {
            const std::size_t before = _opened;
            co_await seconds(10);
            if (game().isAutoSpin() && _opened == before) anyClosed()->Cover->click();
        }
    }

    PickItem* anyClosed(const PickItem* but = nullptr) {
        std::vector<PickItem*> closed;
        for (const auto& item : _items) {
            if (item->Index < 0 && item.get() != but) closed.push_back(item.get());
        }
        return closed.empty() ? nullptr : closed[_random.below(static_cast<std::uint32_t>(closed.size()))];
    }

    struct Goal {
        Ref<Label> text;
        std::vector<Ref<Image>> marks;
    };
    using Names = std::set<std::string_view>;

    const PickBoardRule& _rule;
    std::vector<Goal> _goals;              // by prize
    std::map<Names, WeightList> _chances;  // by the prizes of which only one more is missing
    Names _named;                          // that change chances
    Ref<GameWidget> _board;
    Ref<Label> _picksLeft, _won;
    std::vector<Ref<PickItem>> _items;
    std::vector<PickPrize> _prizes;
    Ref<PickItem> _last;              // that was picked
    std::vector<int> _drawn, _order;  // prizes by their indexes
    std::set<std::size_t> _withPick;  // which picks find another one
    std::int64_t _bet = 0;
    std::size_t _opened = 0;
    Ref<WorldCameraController> _camera;  // while the player looks at the board
    RoutineHandle _shaking, _beating, _picking;
    Random _random;
};

}  // namespace

Part* PickBoard::make(Rules& rules) const {
    return new Shown<PickBoardRule, PickBoardShow>(rules, *this);
}

}  // namespace pyxa
