/*
 * Measures how long drawing takes for a frame of 1280 by 720. Symbols are drawn upright, scaled
 * and turned, then together with a background and counting texts as one busy frame; the laying out
 * of a text and the resizing for a larger window are timed by themselves. Pictures are made from
 * SVG before the timed loops, so that their making doesn't count.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "engine/draw/Resize.h"
#include "engine/draw/Surface.h"
#include "engine/draw/Svg.h"

namespace engine {
namespace {

constexpr int kWidth = 1280, kHeight = 720;

PicturePtr tile(const char* color) {
    const char* svg = R"svg(<svg viewBox="0 0 100 100" xmlns="http://www.w3.org/2000/svg">
        <linearGradient id="g" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="{{color}}"/>
        </linearGradient><rect x="6" y="6" width="88" height="88" rx="18" fill="url(#g)"/>
        <circle cx="50" cy="50" r="30" fill="{{color}}" fill-opacity=".6"/></svg>)svg";
    return drawSvg(svg, {{"color", color}}, 140, 140).picture;
}

PicturePtr background() {
    const char* svg = R"svg(<svg xmlns="http://www.w3.org/2000/svg"><radialGradient id="g"><stop stop-color="#a2f"/>
        <stop offset="1" stop-color="#205"/></radialGradient><rect width="100%" height="100%" fill="url(#g)"/></svg>)svg";
    return drawSvg(svg, {}, kWidth, kHeight).picture;
}

// One way to draw symbols, over and over: here and there in turns, since nothing is drawn that stands still.
void tiles(benchmark::State& state, float turn, float scale) {
    const PicturePtr picture = tile("#e02040");
    Surface surface(kWidth, kHeight);
    DrawList lists[2];
    for (int i = 0; i < 600; i++) {
        // Symbols come in pairs, one pixel apart, and each list gets one of a pair. With i = 6 and
        // 7 they lie at (391, 283) and (392, 283).
        const Vec2 at{static_cast<float>(100 + i % 2 + i / 2 * 97 % (kWidth - 200)),
                      static_cast<float>(100 + i / 2 * 61 % (kHeight - 200))};
        lists[i % 2].picture(picture, {-70, -70, 140, 140}, Affine::place(at, turn, {scale, scale}));
    }
    for (int i = 0; auto _ : state) surface.draw(lists[i++ % 2]);
}
BENCHMARK_CAPTURE(tiles, upright, 0.F, 1.F)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(tiles, scaled, 0.F, 0.9F)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(tiles, turned, 30.F, 1.F)->Unit(benchmark::kMillisecond)->UseRealTime();

// A busy machine: 300 symbols on the move, a third of them scaled or turned, and a dozen meters that count.
void busyFrame(benchmark::State& state) {
    const PicturePtr pictures[] = {tile("#e02040"), tile("#20a0e0"), tile("#f0b010"), tile("#30c050")};
    const PicturePtr back = background();
    Surface surface(kWidth, kHeight);
    DrawList list;
    std::vector<double> times;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        // Counts from 0, as one time is added at the end of every pass.
        const int frame = static_cast<int>(times.size());
        list.clear();
        list.picture(back, {0, 0, kWidth, kHeight});
        for (int i = 0; i < 300; i++) {
            const Vec2 at{static_cast<float>((i * 97 + frame * 3) % kWidth),
                          static_cast<float>((i * 61 + frame * 7) % kHeight)};
            // Out of six symbols one turns by a degree a frame, one is drawn at 0.8 of its size
            // and four stay upright: 50, 50 and 200 of the 300.
            const float turn = i % 6 == 0 ? static_cast<float>(frame + i) : 0, scale = i % 6 == 1 ? 0.8F : 1;
            list.picture(pictures[i % 4], {-70, -70, 140, 140}, Affine::place(at, turn, {scale, scale}));
        }
        for (int i = 0; i < 12; i++) {
            // The step of 137 is larger than the 12 numbers of a frame, so no text comes back from
            // the frame before.
            const Text number(std::to_string(1'000'000 + frame * 137 + i), {.size = 30, .bold = true});
            list.text(number, {static_cast<float>(i * 100), 20});
        }
        surface.draw(list);
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    // Puts the median in its place without sorting the rest. Of an even count it is the upper of
    // the two in the middle.
    std::ranges::nth_element(times, times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2));
    state.counters["median_ms"] = times[times.size() / 2];
}
BENCHMARK(busyFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

void newNumber(benchmark::State& state) {
    int number = 1'000'000;
    Text shown;
    for (auto _ : state) shown = Text(std::to_string(number++), {.size = 30, .bold = true});
}
BENCHMARK(newNumber)->Unit(benchmark::kMicrosecond);

// A window of another size than the frame.
void fillLargeWindow(benchmark::State& state) {
    const PicturePtr frame = background();
    Resizer shown(kWidth, kHeight, 1920, 1080);
    for (auto _ : state) {
        // Made anew in each pass, because resize() rewrites the boxes to their place in the larger
        // frame.
        std::vector<Box> changed{{0, 0, kWidth, kHeight}};
        shown.resize(frame->row(0), changed);
    }
}
BENCHMARK(fillLargeWindow)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace engine
