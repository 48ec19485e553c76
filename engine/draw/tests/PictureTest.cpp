/*
 * Checks drawing from the outside: pictures go through PNG and back, SVG templates are filled in
 * and drawn, texts are measured and painted, and a window is asked for where there is no display.
 * Many checks read single pixels as 0xAARRGGBB, often just inside or outside an edge. Failures are
 * expected as a non-empty error string, not as an exception. The cache tests also depend on who
 * still holds a picture and on when its drawing has finished.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/draw/Surface.h"
#include "engine/draw/Svg.h"
#include "engine/draw/Window.h"
#include "engine/testing/TemporaryFolder.h"

namespace engine {
namespace {

using testing::HasSubstr;

TEST(Picture, SurvivesTheWayThroughAFile) {
    // No colour channel here is larger than its alpha, as premultiplied colour demands. Half,
    // barely and wholly transparent pixels are among them, since those lose the most when rounded.
    const Picture picture(3, 2, {0xFF102030, 0x80402000, 0, 0xFFFFFFFF, 0x01010101, 0xFF000000});
    const PictureOrError read = Picture::decode(picture.encodePng());
    ASSERT_TRUE(read.picture) << read.error;
    for (int y = 0; y < 2; y++) {
        for (int x = 0; x < 3; x++) EXPECT_EQ(read.picture->at(x, y), picture.at(x, y)) << x << "," << y;
    }
}

TEST(Picture, DamagedFilesAreAnError) {
    const std::string good = Picture(50, 50, std::vector<std::uint32_t>(2500, 0xFF123456)).encodePng();
    std::string vast = good;
    // In a PNG 8 bytes of signature, 4 of length and 4 of chunk name come first, so byte 16 is the
    // highest of the width and byte 20 the highest of the height.
    vast[16] = vast[20] = '\x7F';  // two billion pixels wide and high
    // Nothing at all, something else, and a PNG cut off after its header: signature and header
    // chunk take 33 bytes, so 40 end within the next chunk.
    for (const std::string& file : {std::string(), std::string("<html>"), good.substr(0, 40), vast}) {
        const PictureOrError read = Picture::decode(file);
        EXPECT_FALSE(read.picture);
        EXPECT_NE(read.error, "");
    }
}

// "main" has a default after the bar and may be left out; "name" has none, so leaving it out is an
// error.
constexpr const char* kBox = R"(<svg xmlns="http://www.w3.org/2000/svg"><rect width="100%" height="100%"
    fill="{{main|#ff0000}}"/><text>{{name}}</text></svg>)";

TEST(Svg, FillsItsPlaceholders) {
    EXPECT_EQ(drawSvg(kBox, {{"name", ""}}, 9, 5).picture->at(8, 4), 0xFFFF0000);
    // The value holds a closing tag, a quote and an ampersand. It has to arrive as plain text, or
    // the document around it would no longer parse.
    EXPECT_EQ(drawSvg(kBox, {{"name", "</text><b a='&\""}, {"main", "#0000ff"}}, 9, 5).picture->at(8, 4), 0xFF0000FF);
    // Placeholders can calculate with the size asked for: at 20 by 10, x is 20/2-3 = 7 and the
    // height 10-5 = 5. The box covers columns 7 to 9 and rows 0 to 4, black for want of a fill.
    const PicturePtr sized = drawSvg(R"(<svg xmlns="http://www.w3.org/2000/svg"><rect x="{{width/2-3}}" width="3"
        height="{{height-5}}"/></svg>)",
                                     {}, 20, 10)
                                 .picture;
    EXPECT_EQ((std::array{sized->at(6, 0), sized->at(7, 0), sized->at(9, 4), sized->at(9, 5), sized->at(10, 0)}),
              (std::array{0U, 0xFF000000, 0xFF000000, 0U, 0U}));
    EXPECT_THAT(drawSvg(kBox, {}, 9, 5).error, HasSubstr("name"));
    EXPECT_NE(drawSvg("<svg", {}, 9, 5).error, "");
    EXPECT_NE(drawSvg(kBox, {{"name", ""}}, 0, 5).error, "");
}

// A square of 40 in the middle, and its shadow 17 further right and 12 lower, at any size.
TEST(Svg, CastsItsShadowToTheLowerRight) {
    const char* svg = R"(<svg class="casts" xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120"><rect x="40" y="40"
        width="40" height="40" fill="#ff0000"/></svg>)";
    for (const float scale : {1.0F, 2.0F}) {
        const PicturePtr picture = drawSvg(svg, {}, 120, 120, scale).picture;
        // Takes positions in units of the drawing, so the same points are checked at both scales.
        const auto at = [&](float x, float y) {
            return picture->at(static_cast<int>(x * scale), static_cast<int>(y * scale));
        };
        EXPECT_EQ(at(60, 60), 0xFFFF0000);
        EXPECT_EQ(at(30, 60), 0U);  // towards the light
        EXPECT_EQ(at(60, 30), 0U);
        EXPECT_EQ(at(118, 118), 0U);  // too far away
        EXPECT_EQ(at(88, 72) & 0xFFFFFF, 0U);
        // The shadow covers 57 to 97 across and 52 to 92 down. This point lies 9 within its right
        // edge, where the blur still leaves about nine tenths: 0.55 * 255 * 0.9 = 126. On an edge
        // half is left, about 70.
        EXPECT_NEAR(at(88, 72) >> 24, 0.55 * 255 * 0.9, 16);  // deep in the shadow
        EXPECT_NEAR(at(97, 72) >> 24, 0.55 * 255 * 0.5, 12);  // on its edge
        EXPECT_NEAR(at(85, 92) >> 24, 0.55 * 255 * 0.5, 16);
    }
}

TEST(Svg, ReachesNoFiles) {
    const TemporaryFolder folder;
    const std::string path = folder.path + "/secret.png";
    // The file must really be there, or the test would pass for the wrong reason. It is opaque
    // white, so loading it through either link would show at (4, 4).
    ASSERT_EQ(Picture(2, 2, std::vector<std::uint32_t>(4, 0xFFFFFFFF)).writePng(path), "");
    const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:x="http://www.w3.org/1999/xlink">
        <image width="9" height="9" x:href="file://{{path}}"/><image width="9" height="9" x:href="{{path}}"/></svg>)";
    EXPECT_EQ(drawSvg(svg, {{"path", path}}, 9, 9).picture->at(4, 4), 0U);
}

TEST(Svg, KeepsNobodyWaiting) {
    const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg"><filter id="f"><{{what}}/></filter></svg>)";
    // The harmless filter shows that it is not filters as such that are refused.
    EXPECT_EQ(drawSvg(svg, {{"what", "feGaussianBlur"}}, 9, 9).error, "");
    EXPECT_EQ(drawSvg(svg, {{"what", "feTurbulence"}}, 9, 9).error, "feTurbulence would take too long");
}

TEST(Svg, TheCacheKeepsWhatIsShownAndWhatWasUsedLast) {
    // A picture takes 4 * 100 * 100 = 40000 bytes of these 120000. Two leave 40000 over for the
    // templates, but a third no longer fits beside them.
    SvgCache cache(3 * 4 * 100 * 100);  // room for two pictures and their templates
    auto get = [&](const char* color) { return cache.get(kBox, {{"name", ""}, {"main", color}}, 100, 100).picture; };
    // Asks for a picture and lets go of it. The weak pointer doesn't keep it alive, so once the
    // count is down to one, only the cache still holds it.
    const auto leave = [&](const char* color) {
        const std::weak_ptr<const Picture> left = get(color);
        while (left.use_count() > 1) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // until it is drawn
        return left;
    };
    const PicturePtr red = get("red");
    const auto green = leave("green"), blue = leave("blue");
    // Red is the oldest but still held here, so it stays. Green has to go, as it was used before
    // blue.
    EXPECT_EQ(get("red"), red);
    EXPECT_TRUE(green.expired());
    EXPECT_EQ(get("blue"), blue.lock());
    // Without this, two null pointers would pass as equal above.
    EXPECT_NE(blue.lock(), nullptr);
}

TEST(Svg, AnotherRunFindsWhatWasDrawn) {
    const TemporaryFolder folder;
    const auto draw = [&] {
        // A new cache each time, so that a picture can come back only by way of the folder.
        SvgCache cache(1 << 20);
        cache.keepIn(folder.path);
        const PicturePtr picture = cache.get(kBox, {{"name", "A"}}, 40, 30, 1.5F).picture;
        picture->row(0);  // is there only once it is drawn
        return picture;
    };
    const PicturePtr first = draw();
    const auto files = [&] { return std::filesystem::directory_iterator(folder.path); };
    ASSERT_NE(files(), std::filesystem::directory_iterator());
    const PicturePtr again = draw();
    // Stops here if the size is wrong, because the loop below reads 60 pixels from each of 45
    // rows. 40 by 30 at a scale of 1.5 makes 60 by 45.
    ASSERT_EQ((std::array{again->width, again->height}), (std::array{60, 45}));
    for (int y = 0; y < 45; y++) EXPECT_TRUE(std::equal(again->row(y), again->row(y) + 60, first->row(y)));
    for (const auto& file : files()) std::ofstream(file.path()) << "no picture at all";
    EXPECT_EQ(draw()->at(59, 44), 0xFFFF0000U) << "a damaged file is drawn anew";
}

Vec2 sizeOf(std::string_view text, TextStyle style = {}) {
    return Text(text, style).size();
}

TEST(Text, TakesThePlaceItNeeds) {
    const TextStyle headline{.font = "League Spartan", .bold = true};
    EXPECT_EQ(sizeOf("1,111", headline).x, sizeOf("8,888", headline).x);  // a counting meter doesn't tremble
    EXPECT_GT(sizeOf("1111").x, 3 * sizeOf("1").x);
    EXPECT_GT(sizeOf("Win", {.bold = true}).x, sizeOf("Win").x);
    EXPECT_NEAR(sizeOf("Win", {.size = 48}).y, 2 * sizeOf("Win").y, 2);
    const Vec2 wrapped = sizeOf("one two three four five", {.width = 100});
    // Wrapped text reports the width it was given, not that of its longest line.
    EXPECT_EQ(wrapped.x, 100);
    EXPECT_GT(wrapped.y, 2 * sizeOf("one").y);
}

TEST(Text, ObeysItsTagsOnlyWhereAsked) {
    const TextStyle rich{.size = 30, .rich = true};
    const float line = sizeOf("x", rich).y;
    EXPECT_EQ(sizeOf("5<color=#ffcc00>0</color>", rich).x, sizeOf("50", rich).x);
    EXPECT_NEAR(sizeOf("<size=60>5</size>", rich).y, 2 * line, 2);
    // The innermost size counts: nothing is written at 90, so the line is as high as 60 makes it.
    EXPECT_NEAR(sizeOf("<size=90><size=60>5</size></size>", rich).y, 2 * line, 2);
    EXPECT_EQ(sizeOf("<size=60>5</size>", {.size = 30}).y, line);
    EXPECT_EQ(sizeOf("<sprite name=\"5\">", rich).x, sizeOf("5", rich).x);
    // Tags that are unknown, unfinished or without a sensible value are shown as they were typed,
    // so they take as much room as in plain text.
    for (const char* text : {"a < b > c", "<i>a</i>", "</size>", "<size=", "<size=x>", "<color=nocolor>", "&lt;"}) {
        EXPECT_EQ(sizeOf(text, rich).x, sizeOf(text, {.size = 30}).x) << text;
    }
}

TEST(Text, IsDrawnInItsColours) {
    DrawList list;
    list.clear();
    list.text(Text("<color=red>█</color>█", {.size = 40, .color = Color::hex(0x00ff00), .rich = true}), {0, 0});
    Surface surface(60, 50);
    surface.draw(list);
    const PicturePtr result = surface.picture();
    EXPECT_EQ(result->at(10, 25), 0xFFFF0000);
    EXPECT_EQ(result->at(45, 25), 0xFF00FF00);
}

TEST(Text, CapitalsStandInTheMiddleOfItsHeight) {
    for (const char* font : {"DejaVu Sans", "League Spartan Black"}) {
        const Text text("HI 2", {.font = font, .size = 60, .bold = true});
        DrawList list;
        list.text(text, {0, 20});
        Surface surface(200, 120);
        surface.draw(list);
        int sum = 0, count = 0;  // of the rows with ink
        for (int y = 0; y < 120; y++) {
            // The surface keeps its lowest row first, so row y from the top is found at 119 - y.
            const auto* row = surface.pixels() + static_cast<std::ptrdiff_t>(119 - y) * 200;
            if (std::any_of(row, row + 200, [](std::uint32_t pixel) { return (pixel & 255) > 128; })) sum += y, count++;
        }
        // Averaging the inked rows gives the middle of the letters; the half is there because a
        // row reaches from y to y + 1. Rows 30 to 71 average 50.5, and their middle is 51.
        EXPECT_NEAR(static_cast<float>(sum) / static_cast<float>(count) + 0.5F, 20 + text.size().y / 2, 1.5F) << font;
    }
}

TEST(Window, SaysThatThereIsNoDisplay) {
    // This holds for the whole process, so tests that run after this one in it find no display
    // either.
    unsetenv("DISPLAY");
    unsetenv("WAYLAND_DISPLAY");
    std::string error;
    EXPECT_FALSE(Window::open("Test", {100, 100}, error));
    EXPECT_THAT(error, HasSubstr("no display"));
}

}  // namespace
}  // namespace engine
