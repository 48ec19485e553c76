/*
 * Builds the dialog that explains a machine's pays and fills it with pages made from its
 * mathematics. A registered build function lays out panel, title and buttons; the controller then
 * has the pages made, the amounts written and the first page shown. The pages come from a pay
 * table cut down to what looks different to a player: cards of pays first, then special symbols,
 * then lines. Labels for amounts are made empty and noted in the widget's Payouts, so that
 * updateBet can write them again for another bet.
 */
#include "slots/engine/paytable/PaytablePages.h"

#include <algorithm>
#include <cmath>

#include "core/ui/Skin.h"
#include "core/ui/WidgetController.h"
#include "engine/base/Format.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/paytable/LinePicture.h"
#include "slots/engine/paytable/PayTable.h"

namespace pyxa {
namespace {

// Pages lie 42 below the panel's middle, from 201 down to -285. That leaves the top to title and
// heading and the bottom to the page number, so these sizes only change together.
constexpr Vec2 panelSize{1200, 684}, pageSize{1110, 486};
constexpr Rect wholePage{-pageSize.x / 2, -pageSize.y / 2, pageSize.x, pageSize.y};

// The places of so many things in rows and columns, in the middle of an area.
struct Grid {
    int count, columns, rows;
    Vec2 cell, middle;

    // Takes as few rows as `most` allows and then shares the things out: 5 things with 4 to a row
    // stand as 3 and 2, not 4 and 1. No things still make one row and one column, so nothing is
    // divided by zero.
    Grid(std::size_t things, int most, const Rect& area, Vec2 largest)
        : count(static_cast<int>(things)), middle(area.center()) {
        rows = std::max(1, (count + most - 1) / most);
        columns = std::max(1, (count + rows - 1) / rows);
        // Cells shrink to fit the area but don't grow beyond `largest`, so a few things stay
        // together in the middle.
        cell = {std::min(largest.x, area.width / static_cast<float>(columns)),
                std::min(largest.y, area.height / static_cast<float>(rows))};
    }
    Vec2 place(std::size_t index) const {
        const int row = static_cast<int>(index) / columns;
        // A last row that isn't full is centred by its own count: of 5 things in 3 columns, the
        // last two stand at -0.5 and 0.5 cells. The first row is the highest, as y grows upwards.
        const int inRow = std::min(columns, count - row * columns);
        const float x = static_cast<float>(static_cast<int>(index) % columns) - static_cast<float>(inRow - 1) / 2;
        return middle + cell * Vec2{x, static_cast<float>(rows - 1) / 2 - static_cast<float>(row)};
    }
};

// Where a line of nine reels of one symbol each runs in their window, which they fill row by row, three in each.
Line foldedIntoRows(const SlotLine& line) {
    SlotLine folded{line.Name, {}};
    // Only the reel's number counts, as each reel shows a single symbol: reel 5 goes to column 2
    // of row 1. The line given stays as it is and a new one is returned.
    for (Cell cell : line.Cells) {
        folded.Cells.push_back({static_cast<std::uint8_t>(cell.Reel % 3), static_cast<std::uint8_t>(cell.Reel / 3)});
    }
    return std::make_shared<const SlotLine>(std::move(folded));
}

// Serves a single call of addPages. It refers to the widget and the machine's data, so both must
// last until add() is done.
class Pages {
public:
    Pages(PaytableWidget& paytable, const PaytableWidgetData& machine)
        : _paytable(paytable), _machine(machine), _pays(*machine.Math) {
        // Symbols are thinned out within an entry before entries are compared, as that goes symbol
        // by symbol. If O1, O2 and O3 look alike, O1+O2 and O2+O3 both shrink to one orange and,
        // paying the same, become one card. The first of them stays, which keeps the order by pay.
        std::vector<PayTable::Entry> different;
        for (PayTable::Entry& entry : _pays.Entries) {
            keepDifferent(entry.Symbols);
            if (std::ranges::none_of(different, [&](const auto& other) { return looksLike(entry, other); }))
                different.push_back(std::move(entry));
        }
        _pays.Entries = std::move(different);
    }

    void add() {
        // What pays for many counts needs higher cards.
        const bool isLong = std::ranges::any_of(
            _pays.Entries, [](const PayTable::Entry& entry) { return entry.Pays.size() + entry.IsAnywhere > 5; });
        // Eight cards make two rows 243 high, twelve make three of 162. Cards are shared out
        // evenly: 13 short entries give pages of 7 and 6, not 12 and 1. `cards` is 0 only without
        // entries, when the loop below doesn't start; otherwise it must be at least 1 for the loop
        // to end.
        const std::size_t most = isLong ? 8 : 12, pages = (_pays.Entries.size() + most - 1) / most;
        const std::size_t cards = pages > 0 ? (_pays.Entries.size() + pages - 1) / pages : 0;
        for (std::size_t first = 0; first < _pays.Entries.size(); first += cards) {
            addPays({_pays.Entries.begin() + static_cast<std::ptrdiff_t>(first),
                     std::min(cards, _pays.Entries.size() - first)});
        }
        const std::vector<Special> special = specials();
        const std::size_t lines = _pays.Lines.size();
        if (!special.empty() && special.size() <= 2 && lines > 0 && lines <= 5) {  // both fit on one page
            // 286 for the symbols, 40 for the second heading and 160 for the lines add up to the
            // page's 486. Five lines are also the most that addLines puts in one row of so few.
            constexpr float above = 286, below = 160;
            SceneObject& page = addPage("Special symbols");
            addSpecials(page, special, {wholePage.x, pageSize.y / 2 - above, pageSize.x, above});
            addHeading(page, linesHeading(), wholePage.y + below + 20);
            addLines(page, {wholePage.x, wholePage.y, pageSize.x, below});
        } else {
            if (!special.empty()) addSpecials(addPage("Special symbols"), special, wholePage);
            if (lines > 0) addLines(addPage(linesHeading()), wholePage);
        }
    }

private:
    struct Special {
        std::vector<Symbol> symbols;
        std::string text;
    };

    const EvaluationContext& math() const { return _machine.Math->context(); }

    // Oranges are oranges, though the machine tells those of its reels apart.
    bool looksLike(Symbol symbol, Symbol other) const {
        // Small pictures are compared pixel by pixel. Both are asked for in one size, since
        // std::equal reads as much of the second as the first has. A symbol without a picture is
        // like no other and so stays.
        constexpr Vec2 small{24, 24};
        const PicturePtr one = SymbolLook(*symbol, _machine.Symbols).picture(small);
        const PicturePtr two = SymbolLook(*other, _machine.Symbols).picture(small);
        return one && two && std::equal(one->row(0), one->row(one->height), two->row(0));
    }
    void keepDifferent(std::vector<Symbol>& symbols) const {
        std::vector<Symbol> different;
        for (Symbol symbol : symbols) {
            if (std::ranges::none_of(different, [&](Symbol other) { return looksLike(symbol, other); }))
                different.push_back(symbol);
        }
        symbols = std::move(different);
    }
    // Expects symbols that keepDifferent has been through, and at least one pay in each entry, for
    // front().
    bool looksLike(const PayTable::Entry& one, const PayTable::Entry& other) const {
        const auto pays = [](const PayTable::Entry& entry) {
            return std::pair(entry.Pays.front().Count, entry.Pays.front().Factor);
        };
        return one.Pays.size() == other.Pays.size() && pays(one) == pays(other) &&
               std::ranges::equal(one.Symbols, other.Symbols, [this](Symbol a, Symbol b) { return looksLike(a, b); });
    }

    // The order of these calls is the order in which players turn the pages. Without Content,
    // pages hang on the widget's own object.
    SceneObject& addPage(std::string_view heading) {
        SceneObject& page =
            Skin::addObject(_paytable.Content ? *_paytable.Content : _paytable.object(), "Page", {0, -42}, pageSize);
        addHeading(page, heading, pageSize.y / 2 + 20);
        _paytable.Pages.emplace_back(page);
        return page;
    }
    static void addHeading(SceneObject& page, std::string_view heading, float y) {
        Skin::addText(page, heading, {0, y}, {pageSize.x, 40}, Skin::golden(28));
    }

    void addSymbol(SceneObject& parent, Symbol symbol, Vec2 at, float size) {
        const SymbolLook look(*symbol, _machine.Symbols);
        if (look.role == "blank") {
            Skin::addText(parent, "BLANK", at, {size, size}, Skin::plain(size * 0.26F));
            return;
        }
        Skin::addObject(parent, symbol->Name, at, {size, size}).add<Image>(look.picture({size, size}));
    }

    void addPays(std::span<const PayTable::Entry> entries) {
        SceneObject& page = addPage(format("Pays for a bet of {0:N0}", {_machine.Bet}));
        const Grid grid(entries.size(), 4, wholePage, {pageSize.x / 3, pageSize.y / 2});
        // Amounts are measured by amountOf, so the widget's CutsWins has to be set before.
        // Starting at 5 keeps the letters from growing where all amounts are short.
        std::size_t longest = 5;  // amount; all have letters of one size
        for (const PayTable::Entry& entry : entries) {
            for (const PayTable::Pay& pay : entry.Pays)
                longest = std::max(longest, _paytable.amountOf(pay.Factor, _machine.Bet).size());
        }
        for (std::size_t i = 0; i < entries.size(); i++)
            addCard(page, entries[i], grid.place(i), grid.cell - Vec2{14, 14}, static_cast<float>(longest));
    }

    void addCard(SceneObject& page, const PayTable::Entry& entry, Vec2 at, Vec2 size, float longest) {
        constexpr float edge = 14;
        SceneObject& card = Skin::addObject(page, "Card", at, size);
        const Vec2 icons{size.x * 0.4F, size.y - 2 * edge};
        addGround(card, icons.x);
        const float left = edge - size.x / 2, pays = left + icons.x + 8;
        addIcons(card, entry.Symbols, {left + icons.x / 2, 0}, icons);

        // Words about where symbols count take a row of their own. A card 148 high has 120 between
        // its edges: five rows get 24 each, at 48, 24, 0, -24 and -48, while three could have 40
        // and are held to 38.
        const auto rows = static_cast<float>(entry.Pays.size() + entry.IsAnywhere);
        const float line = std::min(38.0F, (size.y - 2 * edge) / rows), top = line * (rows - 1) / 2;
        // Letters are as high as a row unless the width forbids it. The count takes 0.85 of their
        // size in addPay, and each character of the amount is reckoned at 0.47: a width of 122
        // allows about 37 for 5 characters but 26 for 8.
        const float text = std::min(line, (size.x / 2 - edge - pays) / (0.9F + 0.47F * longest));
        for (std::size_t i = 0; i < entry.Pays.size(); i++)
            addPay(card, entry.Pays[i], {pays, top - line * static_cast<float>(i)}, text, size.x / 2 - edge / 2);
        // Drawn only for entries with IsAnywhere, so "each way" needs both flags, and IsWays has
        // to be asked first.
        const std::string_view where = entry.IsWays ? "each way" : showsMore() ? "near the middle" : "anywhere";
        const Vec2 below{(pays + size.x / 2 - edge) / 2, top - line * (rows - 1)};
        if (entry.IsAnywhere)
            Skin::addText(card, where, below, {size.x * 0.46F, line}, Skin::plain(text * 0.66F)).shrinksTo = 10;
    }

    // The dark parts of printed symbols need something pale behind them, as on their drums.
    void addGround(SceneObject& card, float icons) const {
        // A card without icons, like the one about ways, must get 0 here, or the added 12 would
        // leave a pale strip.
        const float pale = _machine.HasDrums && icons > 0 ? icons + 12 : 0;
        addPicture(card, "card", {{"main", _machine.Main}, {"pale", engine::numberText(pale)}});
    }

    // Looks for a blank on the first reel only. With HasDrums set the game mode must have reels;
    // otherwise they aren't touched here.
    bool showsMore() const {  // than counts
        const auto isBlank = [](Symbol symbol) { return SymbolLook(*symbol).role == "blank"; };
        return _machine.HasDrums && std::ranges::any_of(math().Reels->Reels.front().strip(), isBlank);
    }

    void addPay(SceneObject& card, const PayTable::Pay& pay, Vec2 at, float size, float right) {
        TextStyle count = Skin::plain(size * 0.76F);
        count.color = Color::hex(0xffe0b8);
        Skin::addText(card, std::to_string(pay.Count), {at.x + size * 0.3F, at.y}, {size, size}, count);
        TextStyle coins = Skin::golden(size * 0.86F);
        coins.align = TextStyle::Align::Left;
        const float left = at.x + size * 0.85F;
        // Left empty until updateBet writes the amount through Payouts. It may shrink, as a higher
        // bet can make it longer than the one the letters were measured for.
        Label& text = Skin::addText(card, "", {(left + right) / 2, at.y}, {right - left, size}, coins);
        text.shrinksTo = size * 0.4F;
        _paytable.Payouts.push_back({pay.Factor, text});
    }

    // A wild that is as high as its reel, from the top.
    static bool areParts(const std::vector<Symbol>& symbols) {
        constexpr std::string_view parts[] = {"WILD1", "WILD2", "WILD3"};
        return std::ranges::equal(symbols, parts, {}, &SlotSymbol::Name);
    }

    // Several symbols share the room as large as they can be, best in one row or column. Of more than seven,
    // some of every kind are shown.
    void addIcons(SceneObject& card, const std::vector<Symbol>& symbols, Vec2 middle, Vec2 room) {
        // Of 9 symbols 6 are shown, and i * 9 / 6 below picks 0, 1, 3, 4, 6 and 7, spread over the
        // whole list. Up to 7 symbols the index is i itself.
        const std::size_t shown = symbols.size() > 7 ? 6 : symbols.size();
        std::size_t columns = 1;
        float step = 0, best = 0;
        const std::size_t most = areParts(symbols) ? 1 : shown;  // they stand upon each other then, as on the reels
        for (std::size_t each = 1; each <= most; each++) {
            const std::size_t rows = (shown + each - 1) / each;
            const float size = std::min(room.x / static_cast<float>(each), room.y / static_cast<float>(rows));
            // A single row or column of up to three icons wins even if they get somewhat smaller.
            // Three in a room of 130 by 100 get 43.3 in a row and 50 in two columns, but 43.3 *
            // 1.25 = 54.2 is worth more. On a tie the fewer columns stay.
            const float worth = size * (shown <= 3 && (each == 1 || rows == 1) ? 1.25F : 1);
            if (worth <= best) continue;
            best = worth;
            step = size;
            columns = each;
        }
        const std::size_t rows = (shown + columns - 1) / columns;
        for (std::size_t i = 0; i < shown; i++) {
            const std::size_t inRow = std::min(columns, shown - i / columns * columns);
            const Vec2 place{static_cast<float>(i % columns) - static_cast<float>(inRow - 1) / 2,
                             static_cast<float>(rows - 1) / 2 - static_cast<float>(i / columns)};
            addSymbol(card, symbols[i * symbols.size() / shown], middle + place * step, step);
        }
    }

    // What a machine leaves unexplained follows from its mathematics.
    std::vector<Special> specials() const {
        std::vector<Special> specials;
        for (const auto& [names, text] : _machine.Rules) specials.push_back({_machine.Math->symbols(names), text});
        // Rules that the machine brings replace all that would be told of wilds and triggers
        // below; only the words about ways are still added.
        if (!specials.empty()) return withWays(std::move(specials));
        for (Symbol wild : _pays.Wilds) {
            const double factor = wild->factor();
            // Where factors are added up, a wild of 10 doesn't make the win ten times as high, so
            // its factor isn't told.
            const bool multiplies = math().Factors == Evaluator::Multiplicative && factor > 1;
            const std::string more = multiplies ? format(" and multiplies the win by {0}", {factor}) : "";
            specials.push_back({{wild}, "Stands for any symbol on a line" + more + "."});
        }
        for (Symbol trigger : _pays.Triggers)
            specials.push_back({{trigger}, "Land enough of these anywhere and the machine's feature begins."});
        return withWays(std::move(specials));
    }
    // Lines are shown on a page of their own, ways only here.
    std::vector<Special> withWays(std::vector<Special> specials) const {
        if (_pays.Lines.empty() && std::ranges::any_of(_pays.Entries, &PayTable::Entry::IsWays))
            specials.push_back({{},
                                "Symbols win on one reel after another, from the first on, wherever they lie on them. "
                                "Each way to combine them pays."});
        return specials;
    }

    void addSpecials(SceneObject& page, const std::vector<Special>& all, const Rect& area) {
        const Grid grid(all.size(), all.size() > 4 ? 2 : 1, area, {1000, 170});
        const Vec2 size = grid.cell - Vec2{14, 14};
        const auto iconsOf = [&](const Special& special) {
            const float height = size.y - 24;
            return Vec2{special.symbols.size() > 1 ? height * 1.7F : special.symbols.empty() ? 0 : height, height};
        };
        // One size of letters for the whole page: it falls from 28 until each text fits its card,
        // and stops at 16 even if one still doesn't.
        TextStyle style = Skin::plain(28);
        style.align = TextStyle::Align::Left;
        const auto fit = [&](const Special& special) {
            // Changes the shared style, so the width is set again for each card before its text is
            // drawn. The 56 are 16 left of the icons, 18 between them and the text, and 22 at the
            // right.
            style.width = size.x - iconsOf(special).x - 56;
            const Vec2 needed = Text(special.text, style).size();
            return needed.y <= size.y - 16 && needed.x <= style.width + 10;  // figures make a line longer
        };
        while (style.size > 16 && !std::ranges::all_of(all, fit)) style.size--;
        for (std::size_t i = 0; i < all.size(); i++) {
            SceneObject& card = Skin::addObject(page, "Card", grid.place(i), size);
            const Vec2 icons = iconsOf(all[i]);
            addGround(card, icons.x);
            addIcons(card, all[i].symbols, {(icons.x - size.x) / 2 + 16, 0}, icons);
            style.width = size.x - icons.x - 56;
            Skin::addText(card, all[i].text, {icons.x / 2 + 6, 0}, {style.width, size.y - 16}, style);
        }
    }

    std::string linesHeading() const {
        return _pays.Lines.size() == 1 ? "The line" : format("{0} lines", {_pays.Lines.size()});
    }

    void addLines(SceneObject& page, const Rect& area) {
        const std::size_t count = _pays.Lines.size();
        const Grid grid(count, count > 30 ? 10 : count > 12 ? 7 : 5, area, {pageSize.x / 3, pageSize.y / 2});
        const auto& reels = math().Reels->Reels;
        std::size_t columns = reels.size(), rows = 0;
        for (const SlotReel& reel : reels) rows = std::max(rows, reel.Offsets.size());
        // Nine reels of one symbol become a window of three by three. The lines must be folded
        // along with it, or their cells would lie outside.
        const bool isFolded = columns == 9 && rows == 1;
        if (isFolded) columns = rows = 3;
        const float number = count > 12 ? 26 : 34;  // its width, left of each line
        const Vec2 window{static_cast<float>(columns), static_cast<float>(rows)};
        // One scale for both directions keeps the window's shape. Nine lines on 5 by 3 have grid
        // cells of 222 by 243: the width allows (222 - 34 - 18) / 5 = 34, the height 76, so each
        // picture is 170 by 102.
        const Vec2 size = window * std::min((grid.cell.x - number - 18) / window.x, (grid.cell.y - 14) / window.y);
        for (std::size_t i = 0; i < count; i++) {
            const Vec2 place = grid.place(i) + Vec2{count > 1 ? number / 2 : 0, 0};  // both together in the middle
            SceneObject& picture = Skin::addObject(page, "Line", place, size);
            picture.add<LinePicture>(isFolded ? foldedIntoRows(*_pays.Lines[i]) : _pays.Lines[i],
                                     static_cast<int>(columns), static_cast<int>(rows), static_cast<int>(i));
            if (count == 1) continue;
            Skin::addText(picture, std::to_string(i + 1), {(-size.x - number) / 2, 0}, {number, 30},
                          Skin::golden(number * 0.64F));
        }
    }

    PaytableWidget& _paytable;
    const PaytableWidgetData& _machine;
    PayTable _pays;
};

class PaytableWidgetController : public WidgetController<PaytableWidget, PaytableWidgetData> {
    // The order matters: addPages measures amounts with CutsWins, updateBet writes into labels
    // that addPages makes, and showPage hides all but the first of its pages.
    void onCreated() override {
        addPicture(*widget().Content, "page", {{"main", widgetData().Main}});
        widget().TitleText->setText(widgetData().Title);
        widget().CutsWins = widgetData().CutsWins;
        if (widgetData().Math) addPages(widget(), widgetData());
        widget().updateBet(widgetData().Bet);
        widget().showPage(0);
    }
};

}  // namespace

// Needs machine.Math, which the controller checks beforehand. Pages are added to those already
// there.
void addPages(PaytableWidget& paytable, const PaytableWidgetData& machine) {
    Pages(paytable, machine).add();
}

void registerPaytable(WidgetPrefabs& widgets) {
    // PaytableWidget::onCreated hooks up the three buttons, so they have to be set here. Content
    // is the panel, as the places of pages are reckoned from its middle.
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

}  // namespace pyxa
