/*
 * Builds pay lines from digit tables, from a text of rows, or from loops over reels and rows. In
 * the tables for three and five reels, a digit's position is the reel and its value the row; in
 * those for nine reels the digit is the reel and the row is 0. The table functions take lines from
 * the front and number them by position, so reordering a table changes both which lines a count
 * yields and what they are called.
 */
#include "slots/engine/math/SlotLine.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

constexpr std::string_view LINES_3X3 =
    "111 000 222 012 210 010 212 101 121 001 "
    "002 011 020 021 022 100 102 110 112 120";

constexpr std::string_view LINES_5X3 =
    "11111 00000 22222 01210 21012 00100 22122 12221 10001 01110 "
    "21112 01010 21212 10101 12121 11011 11211 02020 20202 10201 "
    "12021 00200 22022 02220 20002 01222 21000 01112 00122 22100 "
    "02120 20102 02102 10121 12101 20120 10000 12222 02222 20000 "
    "00001 22221 01111 21111 22220 00002 11110 11112 22210 21110";

// Agrees with the table above for the first five lines only; the sixth is 12221 here and 00100
// there.
constexpr std::string_view LINES_5X3_ALT =
    "11111 00000 22222 01210 21012 12221 10001 22122 00100 11211 "
    "11011 02020 20202 01010 21212 10101 12121 01110 21112 02220 "
    "20002 20102 02120 10201 12021 00200 22022 00122 22100 12101 "
    "10121 01112 21110 00012 22210 01222 21000 10012 12210 11121 "
    "11101 00001 22221 11112 11110 11000 11222 00011 22211 10000";

constexpr std::string_view LINES_5X4 =
    "11111 22222 00000 33333 01210 32123 12321 21012 11211 22122 "
    "00100 33233 11011 22322 01222 32111 12333 21000 12121 21212 "
    "01010 32323 10101 23232 10001 23332 01110 32223 12221 21112 "
    "01233 32100 10121 23212 21232 12101 00123 33210 12223 21110 "
    "01112 32221 01212 32121 12323 21010 11100 22233 22211 11122";

// The reels of each line.
constexpr std::string_view LINES_9X1 = "147 036 258";
// With the reels laid out row by row, 345 is the middle row and 048 a diagonal.
constexpr std::string_view HORIZONTAL_LINES_9X1 = "345 012 678 048 246 024 468 135 357";

// Pads to two digits: 7 with the ending "_5x3" gives LINE_07_5x3, and 12 gives LINE_12_5x3.
std::string lineName(std::size_t number, std::string_view ending) {
    return (number < 10 ? "LINE_0" : "LINE_") + std::to_string(number) + std::string(ending);
}

std::vector<std::string_view> first(std::string_view table, int count) {
    std::vector<std::string_view> lines = split(table);
    // A count below 1 is caught before the cast, which would turn a negative one into a huge
    // number.
    if (count < 1 || lines.size() < static_cast<std::size_t>(count)) {
        throw std::invalid_argument("There are " + std::to_string(lines.size()) + " lines, not " +
                                    std::to_string(count));
    }
    lines.resize(static_cast<std::size_t>(count));
    return lines;
}

std::vector<Line> rowLines(std::string_view table, int count, std::string_view ending) {
    std::vector<Line> lines;
    // The name is made before the line is added, so size() + 1 numbers the lines from 1.
    for (std::string_view rows : first(table, count))
        lines.push_back(createLine(lineName(lines.size() + 1, ending), rows));
    return lines;
}

std::vector<Line> reelLines(std::string_view table, int count) {
    std::vector<Line> lines;
    for (std::string_view reels : first(table, count)) {
        SlotLine line{lineName(lines.size() + 1, ""), {}};
        for (char reel : reels) line.Cells.push_back({static_cast<std::uint8_t>(reel - '0'), 0});
        lines.push_back(std::make_shared<SlotLine>(std::move(line)));
    }
    return lines;
}

}  // namespace

bool SlotLine::contains(Cell cell) const {
    return std::ranges::find(Cells, cell) != Cells.end();
}

Line createLine(std::string name, std::string_view rows) {
    SlotLine line{std::move(name), {}};
    for (std::size_t reel = 0; reel < rows.size(); reel++) {
        // A dash adds no cell but still uses up its reel: "1-1" gives row 1 on reels 0 and 2. In a
        // run these two cells then follow each other directly.
        if (rows[reel] == '-') continue;
        // The digit is not checked here; a row that is too large is refused when a RuleSet is made
        // with the line.
        line.Cells.push_back({static_cast<std::uint8_t>(reel), static_cast<std::uint8_t>(rows[reel] - '0')});
    }
    return std::make_shared<SlotLine>(std::move(line));
}

std::vector<Line> createLines_3x3(int count) {
    return rowLines(LINES_3X3, count, "");
}

std::vector<Line> createLines_5x3(int count) {
    return rowLines(LINES_5X3, count, "_5x3");
}

std::vector<Line> createLines_5x3_ALT(int count) {
    return rowLines(LINES_5X3_ALT, count, "_5x3_ALT");
}

std::vector<Line> createLines_5x4(int count) {
    std::vector<Line> lines;
    for (std::string_view rows : first(LINES_5X4, count)) {
        // These names are not padded, LINE_1_5x4 and not LINE_01_5x4, so rowLines can't be used
        // here.
        lines.push_back(createLine("LINE_" + std::to_string(lines.size() + 1) + "_5x4", rows));
    }
    return lines;
}

std::vector<Line> createLines_9x1(int count) {
    return reelLines(LINES_9X1, count);
}

std::vector<Line> createHorizontalLines_9x1(int count) {
    return reelLines(HORIZONTAL_LINES_9X1, count);
}

// Yields 27 lines with the last reel changing fastest. Names count from 0, so LINE_5 has the rows
// 012.
std::vector<Line> createWays_3x3() {
    std::vector<Line> lines;
    for (char a = '0'; a < '3'; a++) {
        for (char b = '0'; b < '3'; b++) {
            for (char c = '0'; c < '3'; c++) {
                lines.push_back(createLine("LINE_" + std::to_string(lines.size()), std::string{a, b, c}));
            }
        }
    }
    return lines;
}

// Takes the reels from 0 on, so 5 reels of 3 rows become FIELD_5x3 with 15 cells.
Line createField(int reels, int rows) {
    std::vector<int> all(static_cast<std::size_t>(reels));
    std::iota(all.begin(), all.end(), 0);
    return createReelsLine("FIELD_" + std::to_string(reels) + "x" + std::to_string(rows), all, rows);
}

Line createReelsLine(std::string name, const std::vector<int>& reels, int rows) {
    SlotLine line{std::move(name), {}};
    // Reels form the outer loop so that the cells of one lie together. RuleMatcher::fieldOf relies
    // on this to make one column a reel, and RuleSet::isScattered compares the first two cells.
    // The reels keep the order in which they are given, which is also the order in which ways are
    // followed.
    for (int reel : reels) {
        for (int row = 0; row < rows; row++) {
            line.Cells.push_back({static_cast<std::uint8_t>(reel), static_cast<std::uint8_t>(row)});
        }
    }
    return std::make_shared<SlotLine>(std::move(line));
}

}  // namespace pyxa
