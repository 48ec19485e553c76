#include "slots/engine/paytable/PaytablePages.h"

#include <algorithm>
#include <cmath>

#include "core/ui/Skin.h"
#include "core/ui/WidgetController.h"
#include "engine/base/Format.h"
#include "engine/draw/Workers.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/paytable/LinePicture.h"
#include "slots/engine/paytable/PayTable.h"

namespace Kelvra::Pyxa::Slots {
namespace {

namespace Skin = Zimbre::Skin;

constexpr Vec2 panelSize{1200, 684}, pageSize{1110, 486};
constexpr std::size_t cardsOnAPage = 12;

// The places of so many things in rows and columns, in the middle of the page.
struct Grid {
    int count, columns, rows;
    Vec2 cell;

    Grid(std::size_t things, int most, Vec2 largest = {pageSize.x / 3, pageSize.y / 2})
        : count(static_cast<int>(things)) {
        rows = std::max(1, (count + most - 1) / most);
        columns = std::max(1, (count + rows - 1) / rows);
        cell = {std::min(largest.x, pageSize.x / static_cast<float>(columns)),
                std::min(largest.y, pageSize.y / static_cast<float>(rows))};
    }
    Vec2 place(std::size_t index) const {
        const int row = static_cast<int>(index) / columns;
        const int inRow = std::min(columns, count - row * columns);
        const float x = static_cast<float>(static_cast<int>(index) % columns) - static_cast<float>(inRow - 1) / 2;
        return cell * Vec2{x, static_cast<float>(rows - 1) / 2 - static_cast<float>(row)};
    }
};

// Where a line of nine reels of one symbol each runs in their window, which they fill row by row, three in each.
Line foldedIntoRows(const SlotLine& line) {
    SlotLine folded{line.Name, {}};
    for (Cell cell : line.Cells) {
        folded.Cells.push_back({static_cast<std::uint8_t>(cell.Reel % 3), static_cast<std::uint8_t>(cell.Reel / 3)});
    }
    return std::make_shared<const SlotLine>(std::move(folded));
}

class Pages {
public:
    Pages(PaytableWidget& paytable, const PaytableWidgetData& machine)
        : _paytable(paytable), _machine(machine), _pays(*machine.Math) {}

    void add() {
        const std::size_t pages = (_pays.Entries.size() + cardsOnAPage - 1) / cardsOnAPage;
        const std::size_t cards = pages > 0 ? (_pays.Entries.size() + pages - 1) / pages : 0;
        for (std::size_t first = 0; first < _pays.Entries.size(); first += cards) {
            addPays({_pays.Entries.begin() + static_cast<std::ptrdiff_t>(first),
                     std::min(cards, _pays.Entries.size() - first)});
        }
        addSpecials();
        if (!_pays.Lines.empty()) addLines();
        inParallel(static_cast<int>(_icons.size()), [this](int i) {
            const Icon& icon = _icons[static_cast<std::size_t>(i)];
            icon.image.picture = icon.look.picture(icon.image.object().rectSize());
        });
    }

private:
    struct Special {
        std::vector<Symbol> symbols;
        std::string text;
    };
    struct Icon {  // whose picture is yet to be drawn
        Image& image;
        SymbolLook look;
    };

    const EvaluationContext& math() const { return _machine.Math->context(); }

    SceneObject& addPage(std::string_view heading) {
        SceneObject& page =
            Skin::addObject(_paytable.Content ? *_paytable.Content : _paytable.object(), "Page", {0, -42}, pageSize);
        Skin::addText(page, heading, {0, pageSize.y / 2 + 20}, {pageSize.x, 40}, Skin::golden(28));
        _paytable.Pages.emplace_back(page);
        return page;
    }

    void addSymbol(SceneObject& parent, Symbol symbol, Vec2 at, float size) {
        const SymbolLook look(*symbol, _machine.Symbols);
        if (look.role == "blank") {
            Skin::addText(parent, "BLANK", at, {size, size}, Skin::plain(size * 0.26F));
            return;
        }
        _icons.push_back({Skin::addObject(parent, symbol->Name, at, {size, size}).add<Image>(), look});
    }

    void addPays(std::span<const PayTable::Entry> entries) {
        SceneObject& page = addPage(format("Pays for a bet of {0:N0}", {_machine.Bet}));
        const Grid grid(entries.size(), 4);
        for (std::size_t i = 0; i < entries.size(); i++)
            addCard(page, entries[i], grid.place(i), grid.cell - Vec2{14, 14});
    }

    void addCard(SceneObject& page, const PayTable::Entry& entry, Vec2 at, Vec2 size) {
        SceneObject& card = Skin::addObject(page, "Card", at, size);
        addPicture(card, "card", {{"main", _machine.Main}});
        const float icon = std::min(size.y - 34, size.x * 0.42F);
        addIcons(card, entry.Symbols, {8 - size.x / 4, 0}, icon);

        const std::size_t columns = entry.Pays.size() > 5 ? 2 : 1,
                          perColumn = (entry.Pays.size() + columns - 1) / columns;
        const auto rows = static_cast<float>(perColumn + entry.IsAnywhere);
        const float line = std::min(34.0F, (size.y - 26) / rows), top = line * (rows - 1) / 2;
        const float width = size.x * 0.48F / static_cast<float>(columns);
        for (std::size_t i = 0; i < entry.Pays.size(); i++) {
            const Vec2 place{size.x * 0.03F + width * static_cast<float>(i / perColumn),
                             top - line * static_cast<float>(i % perColumn)};
            addPay(card, entry.Pays[i], place, std::min(line, width * 0.24F));
        }
        const std::string_view where = entry.IsWays ? "each way" : "anywhere";
        const Vec2 below{size.x * 0.24F, top - line * (rows - 1)};
        if (entry.IsAnywhere) Skin::addText(card, where, below, {size.x * 0.46F, line}, Skin::plain(line * 0.6F));
    }

    void addPay(SceneObject& card, const PayTable::Pay& pay, Vec2 at, float size) {
        TextStyle count = Skin::plain(size * 0.72F);
        count.color = Color::hex(0xffe0b8);
        Skin::addText(card, std::to_string(pay.Count), {at.x + size * 0.3F, at.y}, {size, size}, count);
        TextStyle coins = Skin::golden(size * 0.82F);
        coins.align = TextStyle::Align::Left;
        const Vec2 room{size * 2.6F, size};
        Label& text = Skin::addText(card, "", {at.x + size * 0.9F + room.x / 2, at.y}, room, coins);
        text.shrinksTo = size * 0.4F;
        _paytable.Payouts.push_back({pay.Factor, text});
    }

    // A wild that is as high as its reel, from the top.
    static bool areParts(const std::vector<Symbol>& symbols) {
        constexpr std::string_view parts[] = {"WILD1", "WILD2", "WILD3"};
        return std::ranges::equal(symbols, parts, {}, &SlotSymbol::Name);
    }

    // Several symbols share the room of one.
    void addIcons(SceneObject& card, const std::vector<Symbol>& symbols, Vec2 middle, float size) {
        const std::size_t shown = std::min<std::size_t>(symbols.size(), 6);
        const bool areOne = areParts(symbols);  // they stand upon each other then, as on the reels
        const std::size_t columns = shown == 1 || areOne ? 1 : shown <= 4 ? 2 : 3;
        const std::size_t rows = (shown + columns - 1) / columns;
        const float step = size / static_cast<float>(areOne ? rows : columns);
        for (std::size_t i = 0; i < shown; i++) {
            const std::size_t inRow = std::min(columns, shown - i / columns * columns);
            const Vec2 place{static_cast<float>(i % columns) - static_cast<float>(inRow - 1) / 2,
                             static_cast<float>(rows - 1) / 2 - static_cast<float>(i / columns)};
            addSymbol(card, symbols[i], middle + place * step, step);
        }
    }

    // What a machine leaves unexplained follows from its mathematics.
    std::vector<Special> specials() const {
        std::vector<Special> specials;
        for (const auto& [names, text] : _machine.Rules) specials.push_back({_machine.Math->symbols(names), text});
        if (!specials.empty()) return specials;
        for (Symbol wild : _pays.Wilds) {
            const double factor = wild->Factor();
            const bool multiplies = math().Factors == Evaluator::Multiplicative && factor > 1;
            const std::string more = multiplies ? format(" and multiplies the win by {0}", {factor}) : "";
            specials.push_back({{wild}, "Stands for any symbol on a line" + more + "."});
        }
        for (Symbol trigger : _pays.Triggers)
            specials.push_back({{trigger}, "Land enough of these anywhere and the machine's feature begins."});
        return specials;
    }

    void addSpecials() {
        const std::vector<Special> all = specials();
        if (all.empty()) return;
        SceneObject& page = addPage("Special symbols");
        const Grid grid(all.size(), all.size() > 4 ? 2 : 1, {1000, 170});
        const Vec2 size = grid.cell - Vec2{14, 14};
        for (std::size_t i = 0; i < all.size(); i++) {
            SceneObject& card = Skin::addObject(page, "Card", grid.place(i), size);
            addPicture(card, "card", {{"main", _machine.Main}});
            const float icons = all[i].symbols.empty() ? 0 : size.y;
            addIcons(card, all[i].symbols, {(size.y - size.x) / 2 + 10, 0}, size.y - 30);
            TextStyle style = Skin::plain(all.size() > 3 ? 22 : 28);
            style.align = TextStyle::Align::Left;
            style.width = size.x - icons - 60;
            Skin::addText(card, all[i].text, {icons / 2 + 5, 0}, {style.width, size.y - 16}, style);
        }
    }

    void addLines() {
        const std::size_t count = _pays.Lines.size();
        SceneObject& page = addPage(count == 1 ? "The line" : format("{0} lines", {count}));
        const Grid grid(count, count > 30 ? 10 : count > 12 ? 7 : 5);
        const auto& reels = math().Reels->Reels;
        std::size_t columns = reels.size(), rows = 0;
        for (const SlotReel& reel : reels) rows = std::max(rows, reel.Offsets.size());
        const bool isFolded = columns == 9 && rows == 1;
        if (isFolded) columns = rows = 3;
        constexpr float number = 26;  // its width, left of each line
        const Vec2 window{static_cast<float>(columns), static_cast<float>(rows)};
        const Vec2 size = window * std::min((grid.cell.x - 44) / window.x, (grid.cell.y - 14) / window.y);
        for (std::size_t i = 0; i < count; i++) {
            const Vec2 place = grid.place(i) + Vec2{number / 2, 0};  // both together stand in the middle
            SceneObject& picture = Skin::addObject(page, "Line", place, size);
            picture.add<LinePicture>(isFolded ? foldedIntoRows(*_pays.Lines[i]) : _pays.Lines[i],
                                     static_cast<int>(columns), static_cast<int>(rows), static_cast<int>(i));
            Skin::addText(picture, std::to_string(i + 1), {(-size.x - number) / 2, 0}, {number, 24}, Skin::golden(16));
        }
    }

    PaytableWidget& _paytable;
    const PaytableWidgetData& _machine;
    const PayTable _pays;
    std::vector<Icon> _icons;
};

class PaytableWidgetController : public WidgetController<PaytableWidget, PaytableWidgetData> {
    void onCreated() override {
        addPicture(*widget().Content, "page", {{"main", widgetData().Main}});
        widget().TitleText->setText(widgetData().Title);
        if (widgetData().Math) addPages(widget(), widgetData());
        widget().UpdateBet(widgetData().Bet);
        widget().ShowPage(0);
    }
};

}  // namespace

void addPages(PaytableWidget& paytable, const PaytableWidgetData& machine) {
    Pages(paytable, machine).add();
}

void registerPaytable(WidgetPrefabs& widgets) {
    const auto build = [](SceneObject& dialog) {
        auto& paytable = dialog.add<PaytableWidget>();
        Skin::addShroud(dialog);
        SceneObject& panel = Skin::addObject(dialog, "Panel", {}, panelSize);
        paytable.Content = panel;
        paytable.TitleText = Skin::addText(panel, "", {0, panelSize.y / 2 - 43}, {800, 60}, Skin::golden(44));
        paytable.CloseButton = Skin::addCloseButton(panel);
        paytable.PrevPageButton = Skin::addIconButton(panel, "back", {-panelSize.x / 2 + 14, -42}, 76);
        paytable.NextPageButton = Skin::addIconButton(panel, "next", {panelSize.x / 2 - 14, -42}, 76);
        paytable.PageText = Skin::addText(panel, "", {0, -panelSize.y / 2 + 34}, {200, 30}, Skin::plain(20));
    };
    widgets.add<PaytableWidgetController>("Paytable", build, UIUtility::PAYTABLES_LAYER);
}

}  // namespace Kelvra::Pyxa::Slots
