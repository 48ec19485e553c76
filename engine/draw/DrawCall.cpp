/*
 * Draws one row of a draw call onto a strip of the frame. drawRow clips the row to the call's box,
 * works out the picture position of its first pixel, lets the sampler for the call's kind fill a
 * buffer, and has layRow tint and blend the result; a plain copy is blended straight from the
 * picture. Positions are fixed-point numbers with 32 fractional bits, and pixels carry their
 * opacity in the top byte, already multiplied into the colours. Scratch buffers belong to the
 * thread and are reused from row to row. The last two functions describe a call without drawing
 * it.
 */
#include "engine/draw/DrawCall.h"

#include <bit>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

// Four pixels, as bytes and with room to multiply. The compiler has vector instructions for them on every processor.
using Bytes = std::uint8_t __attribute__((ext_vector_type(16)));
using Words = std::uint16_t __attribute__((ext_vector_type(16)));
using Four = std::uint32_t __attribute__((ext_vector_type(4)));
using Two = std::uint64_t __attribute__((ext_vector_type(2)));

#define WIDEN(bytes) __builtin_convertvector(bytes, Words)
// Keeps the low byte of each word, so values have to be below 256 by then.
#define NARROW(words) __builtin_convertvector(words, Bytes)

Bytes load(const std::uint32_t* pixels) {
    Bytes result;
    // Copying bytes allows any pixel as a start, where a vector access might demand 16-byte
    // alignment.
    std::memcpy(&result, pixels, sizeof result);
    return result;
}

void store(std::uint32_t* pixels, Bytes bytes) {
    std::memcpy(pixels, &bytes, sizeof bytes);
}

// a * b / 255, rounded.
Bytes multiply(Bytes a, Bytes b) {
    // The sums fit 16 bits even at the top: 255 * 255 + 128 is 65153, its high byte 254 makes that
    // 65407, and the shift gives 255.
    const Words product = WIDEN(a) * WIDEN(b) + 128;
    return NARROW((product + (product >> 8)) >> 8);
}

// The upper colour already contains its opacity, so just the lower one is scaled, by 255 minus the
// opacity above. The saturating sum stops at 255 where a channel would otherwise wrap round to
// dark.
Bytes lay(Bytes above, Bytes below) {
    const Bytes opacity = __builtin_shufflevector(above, above, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
    return __builtin_elementwise_add_sat(above, multiply(below, ~opacity));
}

// Lays pixels over those of the frame. They are read in fours, so up to three more must follow them.
void layRow(const std::uint32_t* pixels, std::array<std::uint8_t, 4> tint, std::span<std::uint32_t> frame) {
    const auto factor = std::bit_cast<std::uint32_t>(tint);
    const auto factors = std::bit_cast<Bytes>(Four(factor));
    std::size_t i = 0;
    auto layFour = [&](std::uint32_t* below) {
        Bytes above = load(pixels + i);
        // Four zero pixels would leave the frame as it is.
        if (__builtin_reduce_or(above) == 0) return;
        if (factor != 0xFFFFFFFF) {
            above = multiply(above, factors);
        } else if (__builtin_reduce_and(std::bit_cast<Four>(above)) >= 0xFF000000) {
            // The pixels ANDed together keep a top byte of 255 just if each has it. Then nothing
            // below shows through and the frame needn't be read.
            return store(below, above);
        }
        store(below, lay(above, load(below)));
    };
    for (; i + 4 <= frame.size(); i += 4) layFour(&frame[i]);
    if (i == frame.size()) return;
    // The last one to three pixels are blended in a copy, since a write of four would run past the
    // end of the frame.
    std::uint32_t rest[4] = {};
    const std::size_t bytes = (frame.size() - i) * 4;
    std::memcpy(rest, &frame[i], bytes);
    layFour(rest);
    std::memcpy(&frame[i], rest, bytes);
}

int whole(Fixed position) {
    // The shift rounds down, so -0.5 lies in texel -1 and rest gives the half that is left from
    // there.
    return static_cast<int>(position >> 32);
}
std::uint32_t rest(Fixed position) {
    return static_cast<std::uint32_t>(position);
}
Four rests(Fixed position, Fixed step) {
    // The sums wrap at 32 bits, which drops whole texels and leaves each pixel's fraction.
    return rest(position) + rest(step) * Four{0, 1, 2, 3};
}

// Two neighbouring texels, each mixed from an upper and a lower one, in 256ths.
using Pair = std::uint16_t __attribute__((ext_vector_type(8)));

Pair mixRows(const std::uint32_t* upper, const std::uint32_t* lower, Pair share) {
    using EightBytes = std::uint8_t __attribute__((ext_vector_type(8)));
    EightBytes above, below;
    std::memcpy(&above, upper, sizeof above);
    std::memcpy(&below, lower, sizeof below);
    // The shares add up to 256, so the largest result is 255 * 256 = 65280 and still fits 16 bits.
    return __builtin_convertvector(above, Pair) * (256 - share) + __builtin_convertvector(below, Pair) * share;
}

// Four pixels, each mixed from a left and a right neighbour. The shares are 32-bit fractions.
Bytes mixColumns(const Pair (&pairs)[4], Four shares) {
    using Eight = std::uint32_t __attribute__((ext_vector_type(8)));
    auto part = [](Pair a, Pair share) {
        return __builtin_convertvector(__builtin_convertvector(a, Eight) * __builtin_convertvector(share, Eight) >> 16,
                                       Pair);
    };
    auto mixTwo = [&](Pair a, Pair b, Pair share) {
        const Pair left = __builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11);
        const Pair right = __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15);
        // ~share is 65535 - share, so the two shares fall just short of a whole. A left value of
        // 65280 with share 0 becomes 65279, and the 128 added before the shift still brings it to
        // 255.
        return (part(left, ~share) + part(right, share) + 128) >> 8;
    };
    // Of each 32-bit share the upper half is used, which is the odd one of its pair; it is
    // repeated for the four channels.
    const auto halves = std::bit_cast<Pair>(shares);
    const Pair first = mixTwo(pairs[0], pairs[1], __builtin_shufflevector(halves, halves, 1, 1, 1, 1, 3, 3, 3, 3));
    const Pair second = mixTwo(pairs[2], pairs[3], __builtin_shufflevector(halves, halves, 5, 5, 5, 5, 7, 7, 7, 7));
    return NARROW(__builtin_shufflevector(first, second, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15));
}

// An upright picture: the two rows of texels next to this one are mixed first, then the neighbours within.
void scaleRow(const DrawCall& call, Fixed u, Fixed v, std::span<std::uint32_t> out) {
    const Picture& picture = *call.picture;
    // Clamping both rows repeats the outermost row above and below the picture.
    const std::uint32_t* upper = picture.row(std::clamp(whole(v), 0, picture.height - 1));
    const std::uint32_t* lower = picture.row(std::clamp(whole(v) + 1, 0, picture.height - 1));

    const Pair rowShare = Pair(static_cast<std::uint16_t>(rest(v) >> 24));

    // Outside the picture its outermost texels go on.
    const Fixed last = u + call.uRight * static_cast<Fixed>(out.size() - 1);
    // The range runs from the lowest texel needed to one past the highest pixel's right neighbour.
    // Positions from 0.5 to 2.0 give 0 and 4, so texels 0 to 3. Taking the smaller and larger end
    // allows for mirrored pictures.
    const int from = whole(std::min(u, last)), to = whole(std::max(u, last)) + 2;
    const int left = std::clamp(0, from, to), right = std::clamp(picture.width, from, to);
    thread_local std::vector<std::uint64_t> mixed;
    // One spare place, because the loop below writes texels in twos and may go one beyond the
    // range.
    mixed.resize(static_cast<std::size_t>(to - from + 1));
    // Shifted so that a texel is found by its column in the picture.
    std::uint64_t* texels = mixed.data() - from;
    for (int i = left; i < right; i += 2) {
        const Pair pair = mixRows(upper + i, lower + i, rowShare);
        std::memcpy(texels + i, &pair, sizeof pair);
    }
    auto edge = [&](int column) { return std::bit_cast<Two>(mixRows(upper + column, lower + column, rowShare))[0]; };
    // The edges are filled after the loop, as its last pair may have put a stray texel at the
    // right, which is overwritten here.
    if (from < left) std::fill(texels + from, texels + left, edge(0));
    if (right < to) std::fill(texels + right, texels + to, edge(picture.width - 1));

    if (call.uRight == kTexel && rest(u) == 0) {  // only its height has changed, as on a drum
        for (std::size_t i = 0; i < out.size(); i += 4) {
            Words four;
            std::memcpy(&four, texels + whole(u) + i, sizeof four);
            store(&out[i], NARROW((four + 127) >> 8));  // rounded as by mixColumns
        }
        return;
    }
    for (std::size_t i = 0; i < out.size(); i += 4) {
        const Four shares = rests(u, call.uRight);
        Pair pairs[4];
#pragma unroll
        // Each pixel takes its texel and the right neighbour in one load; u moves on to the next
        // four.
        for (int k = 0; k < 4; k++, u += call.uRight) std::memcpy(&pairs[k], texels + whole(u), sizeof pairs[k]);
        store(&out[i], mixColumns(pairs, shares));
    }
}

// Leaves only those pixels of a row whose position lies between two others.
void keepBetween(Fixed position, Fixed step, Fixed from, Fixed to, Fixed& first, Fixed& end) {
    if (step < 0) {
        std::swap(from, to);
        // A falling position is mirrored into a rising one. The added 1, the smallest step of a
        // position, keeps the old lower bound included and the old upper bound excluded.
        position = -position, step = -step, from = 1 - from, to = 1 - to;
    }
    // Division rounded up: from 0 in steps of 3, target 10 gives 4, as 0, 3, 6 and 9 lie before
    // it.
    auto pixelsUntil = [&](Fixed target) { return target <= position ? 0 : (target - position + step - 1) / step; };
    if (step == 0) {
        // Without a step all pixels share one position, so they stay or go together, and the
        // division is avoided.
        if (position < from || position >= to) end = first;
        return;
    }
    first = std::max(first, pixelsUntil(from));
    end = std::min(end, pixelsUntil(to));
}

// A pixel at a picture's edge: clear texels lie around it.
Pair mixEdge(const Picture& picture, int x, int y, Pair share) {
    auto texel = [&](int column, int row) {
        const bool isInside = column >= 0 && column < picture.width && row >= 0 && row < picture.height;
        // Zero has neither colour nor opacity, so mixing with it lets the picture fade out softly
        // across its border.
        return isInside ? picture.at(column, row) : 0;
    };
    const std::uint32_t upper[] = {texel(x, y), texel(x + 1, y)}, lower[] = {texel(x, y + 1), texel(x + 1, y + 1)};
    return mixRows(upper, lower, share);
}

void turnRow(const DrawCall& call, Fixed u, Fixed v, std::span<std::uint32_t> out) {
    const Picture& picture = *call.picture;
    const std::uint32_t* texels = picture.row(0);
    const Fixed width = picture.width, uRight = call.uRight, vRight = call.vRight;
    // Pixels with four texels around them need no care.
    Fixed first = 0, end = static_cast<Fixed>(out.size());
    // Stopping one texel before the last leaves room for the right neighbour, and in the next line
    // for the one below.
    keepBetween(u, uRight, 0, (width - 1) * kTexel, first, end);
    keepBetween(v, vRight, 0, (picture.height - 1) * kTexel, first, end);
    for (Fixed i = 0; i < static_cast<Fixed>(out.size()); i += 4) {
        const Four shares = rests(u, uRight);
        const auto rowShares = std::bit_cast<Pair>(rests(v, vRight) >> 24);
        Pair pairs[4];
        // A group of four takes the short way if it lies wholly inside; one doubtful pixel sends
        // all four through the checks.
        if (i >= first && i + 4 <= end) {
#pragma unroll
            for (int k = 0; k < 4; k++, u += uRight, v += vRight) {
                // Rows have to follow each other without gaps, as the next one is expected exactly
                // one width further on.
                const std::uint32_t* upper = texels + (v >> 32) * width + (u >> 32);
                // Each row share sits in the lower half of its 32 bits, hence every second entry.
                pairs[k] = mixRows(upper, upper + width, Pair(rowShares[2 * k]));
            }
        } else {
            for (int k = 0; k < 4; k++, u += uRight, v += vRight) {
                pairs[k] = mixEdge(picture, whole(u), whole(v), Pair(rowShares[2 * k]));
            }
        }
        store(&out[static_cast<std::size_t>(i)], mixColumns(pairs, shares));
    }
}

// The pixels after the first `skipped` ones. These count as well: the same pixel gets the same colour wherever a row is
// begun.
void colorRow(const DrawCall& call, std::span<const Side> sides, int row, int left, int skipped,
              std::span<std::uint32_t> out) {
    using Eight = std::uint32_t __attribute__((ext_vector_type(8)));
    constexpr std::size_t together = sizeof(Eight) / sizeof(float);
    thread_local std::vector<float> cover;
    const std::size_t first = static_cast<std::size_t>(skipped), end = first + out.size();
    // All zero at first, with room behind the end so that the last look ahead can read eight
    // values.
    cover.assign(end + together, 0);
    coverRow(sides.subspan(call.firstSide, call.sides), row, left, std::span(cover).first(end + 1));

    const float height = (static_cast<float>(row) + 0.5F - call.low) / (call.high - call.low);
    const Color color = lerp(call.bottomColor, call.topColor, std::clamp(height, 0.F, 1.F));
    auto colored = [&](float share) {
        // Cover scales opacity and colours alike, as blending needs it. Adding a half rounds: 1 at
        // a share of 0.5 gives 128.
        auto byte = [&](float value) { return static_cast<std::uint32_t>(value * share * 255 + 0.5F); };
        return byte(color.a) << 24 | byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
    };
    // The entries are changes of cover from one pixel to the next, so their running sum is the
    // cover itself. Its sign is dropped and it is capped at 1 before use.
    float sum = 0;
    std::uint32_t pixel = 0;
    for (std::size_t i = 0; i < end;) {
        Eight next;  // mostly the same colour goes on
        std::memcpy(&next, &cover[i], sizeof next);
        const std::size_t stop = std::min(i + together, end);
        if (__builtin_reduce_or(next) == 0) {
            // Pixels before first are left out: with first at 5 and a group from 0 to 8, three are
            // written, beginning at out[0].
            if (stop > first) std::fill(&out[std::max(i, first) - first], out.data() + (stop - first), pixel);
            i = stop;
            continue;
        }
        for (; i < stop; i++) {
            if (cover[i] != 0) {
                sum += cover[i];
                pixel = colored(std::min(std::abs(sum), 1.F));
            }
            if (i >= first) out[i - first] = pixel;
        }
    }
}

std::array<std::uint8_t, 4> tintOf(const DrawCall& call, int row) {
    std::array<std::uint8_t, 4> tint = call.bottomTint;
    if (tint == call.topTint) return tint;
    // The lowest row gets the bottom tint and row top - 1 the top tint. In a box from 10 to 15,
    // row 12 is 2 / 4 of the way.
    const float up = static_cast<float>(row - call.box.bottom) / static_cast<float>(call.box.top - 1 - call.box.bottom);
    for (std::size_t i = 0; i < tint.size(); i++)
        tint[i] = static_cast<std::uint8_t>(lerp<float>(tint[i], call.topTint[i], up) + 0.5F);
    return tint;
}

}  // namespace

// start is the column of the frame's first pixel, so a row may be drawn in separate strips.
void drawRow(const DrawCall& call, std::span<const Side> sides, int row, int start, std::span<std::uint32_t> frame) {
    const int left = std::max(call.box.left, start),
              right = std::min(call.box.right, start + static_cast<int>(frame.size()));
    if (left >= right) return;
    frame = frame.subspan(static_cast<std::size_t>(left - start), static_cast<std::size_t>(right - left));
    // Counted from the box's own corner, not from the clipped edge, so a pixel gets the same
    // texels in whichever strip it falls.
    const Fixed across = left - call.box.left, up = row - call.box.bottom;
    Fixed u = call.u + across * call.uRight + up * call.uUp, v = call.v + across * call.vRight + up * call.vUp;
    const std::array tint = tintOf(call, row);
    if (call.kind == DrawCall::Kind::Copy) return layRow(call.picture->row(whole(v)) + whole(u), tint, frame);

    thread_local std::vector<std::uint32_t> pixels;
    if (call.kind == DrawCall::Kind::Turn) {
        Fixed first = 0, end = right - left;
        keepBetween(u, call.uRight, call.uFrom, call.uTo, first, end);
        keepBetween(v, call.vRight, call.vFrom, call.vTo, first, end);
        // This has to come before the subspan, whose length would be negative.
        if (first >= end) return;
        frame = frame.subspan(static_cast<std::size_t>(first), static_cast<std::size_t>(end - first));
        u += first * call.uRight;
        v += first * call.vRight;
    }
    // Rounded up to a multiple of four, 5 to 8 for example, because the samplers write and layRow
    // reads in fours. Old contents remain, but each sampler overwrites the whole buffer.
    pixels.resize((frame.size() + 3) / 4 * 4);
    switch (call.kind) {
        case DrawCall::Kind::Copy:
            break;
        case DrawCall::Kind::Scale:
            scaleRow(call, u, v, pixels);
            break;
        case DrawCall::Kind::Turn:
            turnRow(call, u, v, pixels);
            break;
        case DrawCall::Kind::Shape:
            // The sum of cover starts at the box's left edge or at column 0, whichever is further
            // right, and the pixels up to the strip are counted as skipped.
            colorRow(call, sides, row, std::max(call.box.left, 0), left - std::max(call.box.left, 0), pixels);
            break;
    }
    layRow(pixels.data(), tint, frame);
}

std::uint64_t mixed(std::uint64_t print, std::uint64_t value) {
    print = (print ^ value) * 0x9E3779B97F4A7C15;
    // Multiplying carries a change towards the higher bits; the shift brings it back to the lower
    // ones. Since each step builds on the last, the order of values matters.
    return print ^ print >> 32;
}

std::uint64_t fingerprint(const DrawCall& call, std::span<const Side> sides) {
    std::uint64_t print = 0;
    // Each value has to be exactly 64 bits wide, so smaller ones go in as pairs. Comparison is by
    // bits: 0.0 and -0.0 differ.
    const auto add = [&print](const auto&... values) {
        ((print = mixed(print, std::bit_cast<std::uint64_t>(values))), ...);
    };
    add(std::array{call.box.left, call.box.bottom}, std::array{call.box.right, call.box.top});
    if (call.kind != DrawCall::Kind::Shape) {
        // The number stands for the picture, whose texels aren't read.
        add(call.picture->number, std::array{call.bottomTint, call.topTint}, call.u, call.v, call.uRight, call.vRight,
            call.uUp, call.vUp, call.uFrom, call.uTo, call.vFrom, call.vTo);
        return print;
    }
    // The sides count, but not their place in the list, so an outline that has moved there keeps
    // its fingerprint.
    for (const Side& side : sides.subspan(call.firstSide, call.sides))
        add(std::array{side.x, side.bottom}, std::array{side.top, side.slope}, std::array{side.direction, 0.F});
    for (const Color& color : {call.topColor, call.bottomColor})
        add(std::array{color.r, color.g}, std::array{color.b, color.a});
    add(std::array{call.low, call.high});
    return print;
}

// Judges how opaque the call is within part, which should lie in its box and not be empty. Some is
// the cautious answer for whatever can't be settled from the picture.
Picture::Opacity opacity(const DrawCall& call, const Box& part) {
    using Opacity = Picture::Opacity;
    if (call.kind == DrawCall::Kind::Shape) return Opacity::Some;
    const Picture& picture = *call.picture;
    // The texels around two opposite corners, and whatever lies between them.
    const Fixed x = part.left - call.box.left, y = part.bottom - call.box.bottom, across = part.right - part.left - 1,
                up = part.top - part.bottom - 1;
    const auto range = [&](Fixed start, Fixed right, Fixed upwards) {
        start += x * right + y * upwards;
        // Positions change evenly, so the extremes lie at corners. Falling steps lower the minimum
        // and rising ones lift the maximum: 3 pixels across at -2 texels each reach from -6 to 0.
        // Mixing needs one more neighbour, copying doesn't.
        return std::pair(whole(start + std::min<Fixed>(across * right, 0) + std::min<Fixed>(up * upwards, 0)),
                         whole(start + std::max<Fixed>(across * right, 0) + std::max<Fixed>(up * upwards, 0)) +
                             (call.kind == DrawCall::Kind::Copy ? 0 : 1));
    };
    const auto [left, right] = range(call.u, call.uRight, call.uUp);
    const auto [top, bottom] = range(call.v, call.vRight, call.vUp);
    const bool isTurned = call.kind == DrawCall::Kind::Turn;  // then it has soft edges, and nothing beyond them
    if (isTurned && (right < 0 || bottom < 0 || left >= picture.width || top >= picture.height)) return Opacity::None;
    const auto inside = [](int texel, int size) { return std::clamp(texel, 0, size - 1); };
    // Clamped because a scaled picture repeats its outermost texels beyond the edge.
    const Opacity own = picture.opacity(inside(left, picture.width), inside(top, picture.height),
                                        inside(right, picture.width), inside(bottom, picture.height));
    const auto isFaded = [&] { return std::min(call.bottomTint[3], call.topTint[3]) < 255; };
    // Full holds just if neither soft edges nor a fading tint can let the frame through; the other
    // answers stay as they are.
    return own == Opacity::Full && (isTurned || isFaded()) ? Opacity::Some : own;
}

}  // namespace engine
