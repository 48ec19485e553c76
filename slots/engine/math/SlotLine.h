#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pyxa {

// A place in the window: the reel from the left, the row from the top, both counted from 0.
struct Cell {
    std::uint8_t Reel;
    std::uint8_t Row;
    bool operator==(const Cell&) const = default;
};

// A pay line: the cells that pay together, reel by reel and from the top down.
struct SlotLine {
    std::string Name;
    std::vector<Cell> Cells;

    bool contains(Cell cell) const;
};

using Line = std::shared_ptr<const SlotLine>;

// A line with one cell a reel, given by its rows: "01210". A reel with a dash has none.
Line createLine(std::string name, std::string_view rows);

// The first lines of the tables that most machines use.
std::vector<Line> createLines_3x3(int count);      // up to 20; the first is the middle row
std::vector<Line> createLines_5x3(int count);      // up to 50
std::vector<Line> createLines_5x3_ALT(int count);  // up to 50, in another order
std::vector<Line> createLines_5x4(int count);      // up to 50

// The same for nine reels of one row each, which show a window of three by three: column by column or row by row.
std::vector<Line> createLines_9x1(int count);            // up to 3
std::vector<Line> createHorizontalLines_9x1(int count);  // up to 9

// Every way to pick one cell on each of three reels.
std::vector<Line> createWays_3x3();

// The whole window as one line, for symbols that count wherever they stand.
Line createField(int reels, int rows);

// The same for some of the reels, such as the outer ones.
Line createReelsLine(std::string name, const std::vector<int>& reels, int rows);

}  // namespace pyxa
