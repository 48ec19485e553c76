/*
 * Checks drawing by its pixels. A DrawList is filled and drawn by a Surface, and the result is
 * compared with colours worked out by hand, with a slow but exact sampler, with the area of a
 * shape, or with what a new surface draws. Small helpers make flat and wavy pictures and read
 * pixels with y counted upwards, as the lists do, while the rows of a picture run downwards. The
 * last two tests feed a Resizer directly, without a list.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <functional>
#include <future>

#include "engine/base/Random.h"
#include "engine/draw/Resize.h"
#include "engine/draw/Surface.h"

namespace engine {
namespace {

constexpr Color kRed = Color::hex(0xff0000), kBlue = Color::hex(0x0000ff);

// The pixel is 0xAARRGGBB with its colours already multiplied by alpha: half transparent red is
// 0x80800000, not 0x80FF0000.
PicturePtr plain(int width, int height, std::uint32_t pixel) {
    return std::make_shared<Picture>(width, height, std::vector<std::uint32_t>(width * height, pixel));
}

// Soft waves of colour, half transparent in places.
PicturePtr waves(int width, int height) {
    std::vector<std::uint32_t> pixels;
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            // Alpha runs from 105 to 255. The colours are shares of it, so that none exceeds its
            // alpha, as multiplied colours require.
            const auto a = static_cast<std::uint32_t>(180 + 75 * std::sin(x * 0.3 + y * 0.2));
            const auto r = static_cast<std::uint32_t>(a * (0.5 + 0.5 * std::sin(x * 0.2)));
            const auto g = static_cast<std::uint32_t>(a * (0.5 + 0.5 * std::cos(y * 0.25)));
            pixels.push_back(a << 24 | r << 16 | g << 8 | a / 2);
        }
    }
    return std::make_shared<Picture>(width, height, pixels);
}

PicturePtr draw(const DrawList& list, int width = 64, int height = 48) {
    // A new surface for each call, so nothing kept from an earlier frame can hide a mistake.
    Surface surface(width, height);
    surface.draw(list);
    return surface.picture();
}

std::uint32_t pixel(const PicturePtr& picture, int x, int y) {
    // Turns y around: in a picture 48 high, y = 0 reads the last row, 47.
    return picture->at(x, picture->height - 1 - y);
}

TEST(Draw, ATextKeepsItsOutlineWhileItGrows) {
    const Text text("BIG WIN", {.size = 30, .outline = 4});
    DrawList list;
    list.text(text, {4, 4}, {}, {});
    draw(list, 256);
    list.waits = false;
    // Without waiting, the list has to be whole at once at each of these sizes, whether the text
    // grows or shrinks against the first drawing.
    for (const float zoom : {1.3F, 1.9F, 2.8F, 0.5F}) {
        list.clear({}, zoom);
        list.text(text, {4, 4}, {}, {});
        EXPECT_TRUE(list.isWhole()) << zoom;
    }
}

TEST(Draw, BlendsTintsAndClips) {
    struct Case {
        const char* what;
        std::uint32_t picture;
        Color tint;
        Blend blend;
        std::uint32_t expected;  // on an opaque 0x204060
    };
    // Half transparent red leaves 127/255 of the ground: red 128 + 32 * 0.498 = 144 or 0x90, green
    // 64 * 0.498 = 32 or 0x20. A tint with alpha 0.2 makes white 51 in each channel, so red
    // becomes 51 + 32 * 0.8 = 77 or 0x4D. Add sums the channels and stops at 0xFF.
    const Case cases[] = {
        {"opaque", 0xFF102030, {}, Blend::Over, 0xFF102030},
        {"half transparent", 0x80800000, {}, Blend::Over, 0xFF902030},
        {"tinted", 0xFFFFFFFF, {1, 0.5F, 0, 1}, Blend::Over, 0xFFFF8000},
        {"faded", 0xFFFFFFFF, {1, 1, 1, 0.2F}, Blend::Over, 0xFF4D6680},
        {"light", 0xFF102030, {}, Blend::Add, 0xFF306090},
        {"too much light", 0xFFF0F0F0, {}, Blend::Add, 0xFFFFFFFF},
        {"clear", 0x00000000, {}, Blend::Over, 0xFF204060},
    };
    DrawList list;
    for (const Case& c : cases) {
        list.clear(Color::hex(0x204060));
        list.clip({10, 10, 20, 20});
        // A second clip narrows the first. They share x from 20 to 30 and y from 10 to 25, so (20,
        // 10) and (29, 24) are the outermost pixels drawn, and the four neighbours checked below
        // keep the ground.
        list.clip({20, 5, 20, 20});
        list.picture(plain(64, 48, c.picture), {0, 0, 64, 48}, {}, c.tint, c.blend);
        list.unclip();
        const PicturePtr result = draw(list);
        EXPECT_EQ(pixel(result, 20, 10), c.expected) << c.what;
        EXPECT_EQ(pixel(result, 29, 24), c.expected) << c.what;
        for (auto [x, y] : {std::pair{19, 10}, {20, 9}, {30, 24}, {29, 25}}) {
            EXPECT_EQ(pixel(result, x, y), 0xFF204060) << c.what << " at " << x << "," << y;
        }
    }
}

// What lies under a pixel's centre, mixed from the four texels around it; beyond the edge lies `edge` or nothing.
Color sample(const Picture& picture, double u, double v, bool isClearOutside) {
    // Texel centres lie at halves, hence the 0.5. For u = 2.25 the columns are 1 and 2, with
    // shares of 0.25 and 0.75.
    const double x = std::floor(u - 0.5), y = std::floor(v - 0.5);
    double sum[4] = {};
    for (int i = 0; i < 4; i++) {
        int column = static_cast<int>(x) + i % 2, row = static_cast<int>(y) + i / 2;
        const bool isOutside = column < 0 || row < 0 || column >= picture.width || row >= picture.height;
        // What is skipped adds nothing to the sum, so the edge fades out. Otherwise the clamping
        // below repeats the texel at the edge.
        if (isOutside && isClearOutside) continue;
        column = std::clamp(column, 0, picture.width - 1);
        row = std::clamp(row, 0, picture.height - 1);
        const double share = (1 - std::abs(u - 0.5 - x - i % 2)) * (1 - std::abs(v - 0.5 - y - i / 2));
        for (int k = 0; k < 4; k++) sum[k] += share * (picture.at(column, row) >> (8 * k) & 255);
    }
    // The channels stay between 0 and 255 and multiplied by alpha, unlike in other uses of Color.
    // The sums begin with blue, the lowest byte, so red is sum[2].
    return {static_cast<float>(sum[2]), static_cast<float>(sum[1]), static_cast<float>(sum[0]),
            static_cast<float>(sum[3])};
}

TEST(Draw, PlacesPicturesExactly) {
    const PicturePtr picture = waves(37, 29);
    // Centred on the origin, so that a case's place is where the middle of the picture goes, and
    // turning and scaling happen around it.
    const Rect area{-18.5F, -14.5F, 37, 29};
    struct Case {
        const char* what;
        Affine place;
        bool isTurned;
    };
    const Case cases[] = {
        {"as it is", Affine::place({30.5F, 20.5F}, 0, {1, 1}), false},
        {"over the edge", Affine::place({2.5F, 44.5F}, 0, {1, 1}), false},
        {"larger", Affine::place({30, 20}, 0, {1.7F, 1.3F}), false},
        {"squeezed", Affine::place({30.5F, 20.7F}, 0, {1, 0.3F}), false},
        {"mirrored", Affine::place({30.5F, 20.5F}, 0, {-1, 1}), false},
        {"upside down and smaller", Affine::place({20.1F, 20}, 0, {0.8F, -0.7F}), false},
        {"turned", Affine::place({30, 22}, 30, {1, 1}), true},
        {"turned by a right angle", Affine::place({30.5F, 20.5F}, 90, {1, 1}), true},
        {"turned, mirrored and over the edge", Affine::place({60, 40}, 200, {-1.5F, 0.8F}), true},
        {"sheared", {1, 0.4F, -0.3F, 0.9F, 30, 20}, true},
    };
    for (const Case& c : cases) {
        DrawList list;
        // A clear ground lets alpha be compared as well, and leaves zeros where no picture lies.
        list.clear({0, 0, 0, 0});
        list.picture(picture, area, c.place);
        const PicturePtr result = draw(list);
        const Affine back = c.place.inverse();
        float worst = 0;
        for (int y = 0; y < result->height; y++) {
            for (int x = 0; x < result->width; x++) {
                // Goes the other way than drawing does: from the centre of a pixel back to the
                // point of the picture that lies under it.
                const Vec2 at = back({static_cast<float>(x) + 0.5F, static_cast<float>(y) + 0.5F});
                // v counts from the top row down: the lower edge at y = -14.5 gives 29, the upper
                // one at 14.5 gives 0.
                const double u = at.x - area.x, v = area.height - (at.y - area.y);
                Color expected{0, 0, 0, 0};
                const bool isInside = u >= 0 && v >= 0 && u < picture->width && v < picture->height;
                // An upright picture ends sharply: a pixel belongs to it if its centre lies
                // inside. A turned one fades over the texels at its edge, so points just outside
                // are sampled, too.
                if (c.isTurned || isInside) expected = sample(*picture, u, v, c.isTurned);
                const std::uint32_t drawn = pixel(result, x, y);
                const float channels[] = {expected.b, expected.g, expected.r, expected.a};
                for (int k = 0; k < 4; k++) {
                    worst = std::max(worst, std::abs(channels[k] - static_cast<float>(drawn >> 8 * k & 255)));
                }
            }
        }
        // Rounding may cost up to, but not quite, 3 of 255 in a channel.
        EXPECT_LT(worst, 3) << c.what;
    }
}

TEST(Draw, AWatchedFrameComesWithoutWhatIsStillBeingDrawn) {
    std::promise<PicturePtr> drawn;
    // The future is shared because get() of a plain one changes it, which a lambda that isn't
    // mutable can't do.
    const PicturePtr late = Picture::soon(4, 4, [result = drawn.get_future().share()] { return result.get(); });
    DrawList list;
    list.waits = false;
    list.picture(late, {0, 0, 4, 4});
    // The picture isn't there yet and the list doesn't wait for it, so the black ground shows.
    EXPECT_EQ(pixel(draw(list), 2, 2), 0xFF000000);
    // This has to come before a drawing that waits: the picture's function blocks until the value
    // is set.
    drawn.set_value(plain(4, 4, 0xFF00FF00));
    list.waits = true;
    list.picture(late, {0, 0, 4, 4});
    EXPECT_EQ(pixel(draw(list), 2, 2), 0xFF00FF00);
}

TEST(Draw, AZoomedFrameShowsTheSameLarger) {
    const PicturePtr sharp = plain(20, 10, 0xFF00FF00), coarse = plain(10, 5, 0xFFFF0000);
    // Twice as large and of another colour, so that a pixel tells which of the two was drawn:
    // green is the sharp one.
    coarse->redrawn = sharp;
    DrawList list;
    list.clear({0, 0, 0, 1}, 2);
    list.clip({0, 0, 8, 20});
    list.picture(coarse, {2, 1, 10, 5});
    list.rect({0, 10, 4, 4}, {}, kBlue);
    const PicturePtr frame = draw(list);
    // Zoomed by 2, the picture begins at x = 4 instead of 2 and would reach to 24, but the clip
    // ends at 16 instead of 8. So pixels 4 and 15 are green, and 3 and 16 show the ground.
    EXPECT_EQ((std::array{pixel(frame, 3, 2), pixel(frame, 4, 2), pixel(frame, 15, 11), pixel(frame, 16, 11)}),
              (std::array{0xFF000000U, 0xFF00FF00U, 0xFF00FF00U, 0xFF000000U}));
    // The rectangle is zoomed likewise: it covers x from 0 to 8 and y from 20 to 28.
    EXPECT_EQ((std::array{pixel(frame, 7, 20), pixel(frame, 8, 20)}), (std::array{0xFF0000FFU, 0xFF000000U}));
}

TEST(Draw, StripsOfAPictureJoinWithoutASeam) {
    const PicturePtr picture = plain(40, 40, 0xFF808080), white = plain(10, 40, 0xFFFFFFFF);
    // Brightness follows the height in the frame, so that strips which shade correctly join into
    // one even ramp.
    const auto greyAt = [](float y) { return Color{y / 64, y / 64, y / 64, 1}; };
    Random random(5);
    for (int attempt = 0; attempt < 50; attempt++) {
        // Like a drum: every strip is squeezed differently and begins where the last one ended.
        DrawList list;
        // Red shows through wherever two strips leave a gap between them.
        list.clear(kRed);
        float y = static_cast<float>(5 * random.real());
        const float bottom = y;
        for (int i = 0; i < 20; i++) {
            // Between 0.2 and 2.2 pixels: some strips hold no pixel's centre at all, others two or
            // more.
            const float height = static_cast<float>(0.2 + 2 * random.real());
            list.part(picture, {0, 2.F * i, 40, 2}, {3, y, 40, height});
            // The upper colour comes first, and y grows upwards, so the top of the strip is y +
            // height.
            list.part(white, {0, 2.F * i, 10, 2}, {50, y, 10, height}, {}, {greyAt(y + height), greyAt(y)});
            y += height;
        }
        const PicturePtr result = draw(list);
        // Takes the rows that the strips cover completely, from the first whole one up to the end
        // of the last strip or of the frame. Rows covered in part may mix with red.
        for (int row = static_cast<int>(std::ceil(bottom)); row + 1 < std::min(y, 48.F); row++) {
            ASSERT_EQ(pixel(result, 20, row), 0xFF808080) << "attempt " << attempt << ", row " << row;
            // Compares with the ramp at the middle of the row: in row 15 that is 15.5 / 64 * 255,
            // about 62.
            ASSERT_NEAR(pixel(result, 55, row) & 255, (row + 0.5) / 64 * 255, 1) << "attempt " << attempt;
        }
    }
}

TEST(Draw, APartLiesWhereTheWholeShowsIt) {
    const PicturePtr picture = waves(40, 30);
    for (float at : {3.F, 3.3F, 3.5F, 3.8F}) {
        DrawList whole, part;
        whole.picture(picture, {at, at, 40, 30});
        part.part(picture, {0, 0, 17.3F, 30}, {at, at, 17.3F, 30});
        const PicturePtr expected = draw(whole), drawn = draw(part);
        // The part ends between 20.3 and 21.1, depending on `at`: columns below 20 lie inside it
        // each time, and column 22 lies beyond it.
        for (int x = 0; x < 20; x++) EXPECT_EQ(pixel(drawn, x, 20), pixel(expected, x, 20)) << at << ", " << x;
        EXPECT_EQ(pixel(drawn, 22, 20), 0xFF000000);
    }
}

TEST(Draw, PicturesStaySharpWhoseSizeWasRounded) {
    const PicturePtr picture = waves(120, 30);
    for (float width : {119.6F, 120.4F}) {
        DrawList list;
        list.clear({0, 0, 0, 0});
        list.picture(picture, {3.3F, 5, width, 30});
        const PicturePtr drawn = draw(list, 130, 40);
        // Expects texels copied one to one from column 3 on, although the width is off by 0.4:
        // stretching would blur them. The picture begins at y = 5, so y = 20 shows row 29 - 15 =
        // 14. The last column is left out, as the width may cut it.
        for (int x = 0; x < 119; x++) EXPECT_EQ(pixel(drawn, x + 3, 20), picture->at(x, 14)) << width << ", " << x;
    }
}

TEST(Draw, LargePicturesLookCalmWhenSmall) {
    std::vector<std::uint32_t> stripes;
    // The width is even, so each row begins with black and the stripes stand upright, one pixel
    // wide.
    for (int i = 0; i < 512 * 512; i++) stripes.push_back(i % 2 ? 0xFFFFFFFF : 0xFF000000);
    DrawList list;
    list.picture(std::make_shared<Picture>(512, 512, stripes), {0, 0, 64, 48});
    const PicturePtr result = draw(list);
    // Eight columns fall into one pixel, four of them white, which makes 127.5. Mixing just the
    // nearest texels without shrinking first could give stripes or flicker instead of this grey.
    for (int x = 0; x < 64; x++) EXPECT_NEAR(pixel(result, x, 20) & 255, 128, 2) << x;
}

double areaOf(const PicturePtr& picture) {
    double sum = 0;
    for (int y = 0; y < picture->height; y++) {
        // Adds up alpha, so a pixel that is covered by a quarter counts as a quarter.
        for (int x = 0; x < picture->width; x++) sum += (picture->at(x, y) >> 24) / 255.0;
    }
    return sum;
}

TEST(Draw, ShapesCoverTheirArea) {
    DrawList list;
    // Draws what is in the list and then empties it, so that every shape is measured alone.
    auto areaOfList = [&] {
        const double area = areaOf(draw(list));
        list.clear({0, 0, 0, 0});
        return area;
    };
    list.clear({0, 0, 0, 0});
    list.rect({3.25F, 5.5F, 10.5F, 7}, {}, kRed);
    EXPECT_NEAR(areaOfList(), 73.5, 0.5);
    // Turning keeps the area, and the scale doubles the width: 16 * 10 = 160.
    list.rect({-4, -5, 8, 10}, Affine::place({30, 20}, 33, {2, 1}), kRed);
    EXPECT_NEAR(areaOfList(), 160, 1);
    list.rect({-50, -50, 100, 100}, Affine::place({0, 0}, 45, {1, 1}), kRed);  // most of it outside
    // The square stands on its corner, which lies 50 * 1.4142 = 70.71 from the origin. Within the
    // frame it misses the triangle where x + y is larger, with sides of 64 + 48 - 70.71 = 41.29.
    // That leaves 3072 - 852 = 2220.
    EXPECT_NEAR(areaOfList(), 64 * 48 - 0.5 * std::pow(64 + 48 - 70.71, 2), 2);
    const Vec2 star[] = {{10, 10}, {30, 40}, {50, 10}, {10, 30}, {50, 30}};
    list.polygon(star, {}, kRed);
    // The outline crosses itself, so its area depends on how the overlaps are filled. A lower
    // bound holds without settling that.
    EXPECT_GT(areaOfList(), 300);
    // Long enough to cross every row slowly; its own joints and crossings must leave no holes.
    const Vec2 line[] = {{5, 5}, {58, 12}, {5, 20}, {30, 44}, {30, 2}};
    list.polyline(line, 6, {}, kRed);
    const PicturePtr drawn = draw(list);
    for (std::size_t i = 0; i + 1 < std::size(line); i++) {
        // Walks along the middle of each segment. Every pixel there must be fully red, also at the
        // joints and where segments cross.
        for (float t = 0; t <= 1; t += 0.01F) {
            const Vec2 at = lerp(line[i], line[i + 1], t);
            EXPECT_EQ(pixel(drawn, static_cast<int>(at.x), static_cast<int>(at.y)), 0xFFFF0000);
        }
    }
}

TEST(Draw, ColoursShadeFromTopToBottom) {
    DrawList list;
    list.rect({0, 0, 64, 48}, {}, {kRed, kBlue});
    const PicturePtr result = draw(list);
    // Colours are taken at the middle of a row: the top one has 47.5 / 48 * 255 = 252 of red, and
    // row 24 has 24.5 / 48 * 255 = 130.
    EXPECT_NEAR(pixel(result, 5, 47) >> 16 & 255, 252, 1);
    EXPECT_NEAR(pixel(result, 5, 0) & 255, 252, 1);
    EXPECT_NEAR(pixel(result, 5, 24) >> 16 & 255, 130, 1);
}

TEST(Draw, WhatCannotBeSeenDoesNoHarm) {
    const PicturePtr picture = waves(30, 30);
    DrawList list;
    list.picture(nullptr, {0, 0, 10, 10});
    // Sizes from nothing to far beyond the frame. No pixels are compared: the test passes if
    // drawing comes to its end.
    for (float size : {0.F, 1e-6F, 0.01F, 0.3F, 1e6F}) {
        for (float turn : {0.F, 45.F}) {
            list.picture(picture, {0, 0, 30, 30}, Affine::place({10, 10}, turn, {size, 1}));
            list.picture(picture, {0, 0, 30, 30}, Affine::place({-1e7F, 10}, turn, {size, size}));
            list.rect({0, 0, 30, 30}, Affine::place({10, 10}, turn, {size, size}), kRed);
        }
    }
    // A place without an extent has no inverse, and its offset isn't even a number.
    list.picture(picture, {0, 0, 0, 0}, {0, 0, 0, 0, NAN, NAN});
    list.picture(picture, {0, 0, 30, 30}, Affine::place({NAN, 10}, 0, {1, 1}));
    // A single point makes no segment.
    list.polyline(std::array{Vec2{1, 1}}, 4, {}, kRed);
    draw(list);
}

// A surface that has shown many frames looks like a new one, and draws nothing that stands still.
TEST(Draw, KeepsOnlyWhatLooksTheSame) {
    constexpr int width = 150, height = 70;
    struct Case {
        const char* what;
        std::function<void(DrawList&, int frame)> draw;
        // Whether the last of the six frames differs from the one before.
        bool changes = true;
    };
    const PicturePtr wavy = waves(90, 60), solid = plain(200, 100, 0xFF204060), clear = plain(40, 40, 0);
    // These live outside the cases because they have to outlast a frame: what is drawn in one is
    // looked at again in the next.
    PicturePtr passing, later, redrawn = waves(40, 30);
    const Text text("1,234", {.size = 20, .outline = 2});
    const Case cases[] = {
        {"nothing", [](DrawList&, int) {}, false},
        {"what stands still",
         [&](DrawList& list, int) {
             list.picture(wavy, {5, 5, 90, 60});
             list.picture(wavy, {5, 5, 90, 60}, Affine::place({40, 10}, 20, {0.7F, 0.8F}));
             list.rect({20.4F, 8, 70, 30}, {}, {kRed, kBlue});
             list.text(text, {60, 20});
         },
         false},
        {"what moves", [&](DrawList& list, int i) { list.picture(wavy, {static_cast<float>(i), 5, 90, 60}); }},
        {"what turns",
         [&](DrawList& list, int i) {
             list.picture(wavy, {-45, -30, 90, 60}, Affine::place({70, 30}, static_cast<float>(i), {1, 1}));
         }},
        {"what grows", [&](DrawList& list, int i) { list.picture(wavy, {5, 5, 90 + static_cast<float>(i) / 2, 60}); }},
        {"what fades",
         [&](DrawList& list, int i) {
             list.picture(wavy, {5, 5, 90, 60}, {}, {1, 1, 1, 1 - 0.1F * static_cast<float>(i)});
         }},
        {"what shines",
         [&](DrawList& list, int i) {
             list.picture(solid, {5, 5, 90, 60}, {}, {}, i % 2 == 0 ? Blend::Add : Blend::Over);
         }},
        {"what is cut off",
         [&](DrawList& list, int i) {
             list.clip({10, 10, 30 + static_cast<float>(i), 40});
             list.picture(wavy, {5, 5, 90, 60});
             list.unclip();
         }},
        {"a part of a picture",
         [&](DrawList& list, int i) { list.part(wavy, {static_cast<float>(i), 0, 30, 60}, {5, 5, 30, 60}); }},
        {"what lies behind something that fades downwards",
         [&](DrawList& list, int i) {
             list.picture(wavy, {static_cast<float>(i), 5, 90, 60});
             // The picture is opaque but its tint isn't: it must not count as hiding what moves
             // behind it.
             list.part(solid, {0, 0, 200, 100}, {0, 0, 200, 100}, {}, {Color{}, Color{}.withAlpha(0)});
         }},
        {"a tint that shades into another",
         [&](DrawList& list, int i) {
             list.part(wavy, {0, 0, 90, 60}, {5, 5, 90, 60}, {}, {Color{1, 1, 0.1F * static_cast<float>(i)}, kBlue});
         }},
        {"shapes",
         [&](DrawList& list, int i) {
             const auto at = static_cast<float>(i);
             list.polyline(std::array{Vec2{3, 5}, Vec2{140, 20 + at * 0.3F}, Vec2{60, 60}}, 4, {}, {kRed, kBlue});
             list.rect({0.3F, 40, 149, 20}, {}, {kBlue.withAlpha(0.1F * at), kRed});
         }},
        {"the order",
         [&](DrawList& list, int i) {
             list.picture(i % 2 == 0 ? wavy : solid, {5, 5, 90, 60});
             list.picture(i % 2 == 0 ? solid : wavy, {20, 5, 90, 60});
         }},
        {"a picture at the address of another one",
         [&](DrawList& list, int i) {
             // Freed first, so that the new picture may get the same address. Whoever tells
             // pictures apart by address alone would keep the old colour.
             passing = nullptr;
             passing = plain(30, 30, 0xFF000000 | static_cast<std::uint32_t>(i * 40));
             list.picture(passing, {5, 5, 30, 30});
         }},
        {"a picture that is drawn beside the game",
         [&](DrawList& list, int i) {
             // Holds the picture back for frames 0 to 2. In frame 3 it is let go, and by frame 5
             // nothing changes any more.
             static std::promise<void> go;
             if (i == 0) {
                 later = Picture::soon(90, 60, [&] {
                     go.get_future().wait();
                     return wavy;
                 });
             }
             if (i == 3) go.set_value(), later->row(0);
             list.waits = false;
             list.picture(later, {5, 5, 90, 60});
             list.waits = true;
         },
         false},
        {"a picture at another resolution",
         [&](DrawList& list, int i) {
             // The list asks for the same picture in each frame; what changes is the version that
             // stands in for it.
             redrawn->redrawn = i % 2 == 0 ? nullptr : solid;
             list.picture(redrawn, {5, 5, 40, 30});
         }},
        {"what lies behind something opaque, partly",
         [&](DrawList& list, int i) {
             list.picture(wavy, {static_cast<float>(i), 0, 90, 60});
             list.picture(solid, {10.3F, 5.5F, 88, 60});
             list.picture(solid, {100, 5, 30, 30}, Affine::place({9, -40}, 30, {1, 1}));
             // It lies over the whole frame but is clear, so it must hide nothing.
             list.picture(clear, {0, 0, 150, 70});
         }},
        {"what can't be seen behind something opaque",
         [&](DrawList& list, int i) {
             list.picture(wavy, {static_cast<float>(i), 0, 90, 60});
             // Covers the frame from edge to edge, so the movement behind it must not be reported
             // as a change.
             list.picture(solid, {-0.5F, 0, 151, 70});
         },
         false},
        {"the background", [](DrawList& list, int i) { list.clear({0, 0, 0.1F * static_cast<float>(i), 1}); }},
    };
    // One surface serves all the cases in turn, so the first frame of a case also has to clear
    // away what the last case left.
    Surface surface(width, height);
    std::vector<std::uint32_t> window(width * height);  // that takes only what has changed
    for (const Case& c : cases) {
        for (int i = 0; i < 6; i++) {
            DrawList list;
            list.clear({0, 0, 0, 0});
            c.draw(list, i);
            surface.draw(list);
            const PicturePtr expected = draw(list, width, height);
            ASSERT_TRUE(std::equal(surface.pixels(), surface.pixels() + width * height, expected->row(0)))
                << c.what << " in frame " << i;
            for (const Box& part : surface.changed()) {
                // Boxes count y from the bottom and leave out their top and right edge; rows count
                // from the top. A box from 0 to 8 in this height of 70 is rows 62 to 69.
                for (int y = height - part.top; y < height - part.bottom; y++)
                    std::copy_n(expected->row(y) + part.left, part.right - part.left, &window[y * width + part.left]);
            }
            // Fails if the surface has changed a pixel without naming it in changed(), even where
            // its own pixels are right.
            ASSERT_TRUE(std::ranges::equal(window, std::span(expected->row(0), window.size())))
                << c.what << " in the window at frame " << i;
            // Earlier frames don't tell: the first one replaces another case, and the late picture
            // arrives in the fourth.
            if (i == 5) EXPECT_EQ(!surface.changed().empty(), c.changes) << c.what;
        }
    }
}

TEST(Draw, ResizingKeepsColoursAndEdges) {
    std::vector<std::uint32_t> from(60 * 40, 0xFF204060);
    // The right half of each row gets another colour, with a hard edge between columns 29 and 30.
    for (int y = 0; y < 40; y++) std::fill_n(from.begin() + y * 60 + 30, 30, 0xFFC08040);
    for (auto [width, height] : {std::pair{90, 70}, {25, 13}, {600, 400}}) {
        std::vector<Box> changed{{0, 0, 60, 40}};
        Resizer resizer(60, 40, width, height);
        const std::uint32_t* row = resizer.resize(from.data(), changed) + height / 2 * width;
        // resize() replaces the boxes by those it has written, in the coordinates of the target.
        EXPECT_EQ(changed[0], (Box{0, 0, width, height}));
        EXPECT_EQ(row[0] & 0xFFFFFF, 0x204060U);
        EXPECT_EQ(row[width - 1] & 0xFFFFFF, 0xC08040U);
        // A quarter of the way is far enough from the edge in the middle that no other colour may
        // mix in.
        EXPECT_EQ(row[width / 4] & 0xFFFFFF, 0x204060U);
    }
}

TEST(Draw, ResizesWhatHasChangedAsIfItWereAll) {
    const PicturePtr before = waves(70, 50);
    std::vector<std::uint32_t> from(before->row(0), before->row(0) + 70 * 50);
    for (auto [width, height] : {std::pair{90, 70}, {25, 13}, {133, 50}}) {
        Resizer whole(70, 50, width, height), parts(70, 50, width, height);
        std::vector<Box> all{{0, 0, 70, 50}};
        // Fills the whole result once. The calls below renew just parts of it and rely on the rest
        // being there.
        parts.resize(from.data(), all);
        for (const Box& part : {Box{0, 0, 8, 8}, {32, 16, 64, 24}, {64, 42, 70, 50}, {69, 0, 70, 1}}) {
            // Inverts red, green and the lower half of blue, and leaves alpha alone. Row 49 - y
            // turns the box's y, counted from the bottom, into a row in memory.
            for (int y = part.bottom; y < part.top; y++)
                for (int x = part.left; x < part.right; x++) from[(49 - y) * 70 + x] ^= 0x00FFFF0F;
            // The same box twice: a repeated change must do no harm.
            std::vector<Box> changed{part, part};
            // Set anew, since the last call has turned it into a box of the target.
            all = {{0, 0, 70, 50}};
            const std::uint32_t *expected = whole.resize(from.data(), all), *shown = parts.resize(from.data(), changed);
            EXPECT_TRUE(std::equal(expected, expected + width * height, shown)) << width << " at " << part.left;
        }
    }
}

}  // namespace
}  // namespace engine
