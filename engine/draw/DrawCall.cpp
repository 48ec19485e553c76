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

#define WIDEN(bytes) __builtin_convertvector(bytes, Words)
#define NARROW(words) __builtin_convertvector(words, Bytes)

Bytes load(const std::uint32_t* pixels) {
    Bytes result;
    std::memcpy(&result, pixels, sizeof result);
    return result;
}

void store(std::uint32_t* pixels, Bytes bytes) {
    std::memcpy(pixels, &bytes, sizeof bytes);
}

// a * b / 255, rounded.
Bytes multiply(Bytes a, Bytes b) {
    const Words product = WIDEN(a) * WIDEN(b) + 128;
    return NARROW((product + (product >> 8)) >> 8);
}

// The way from a to b by a share of 256.
Bytes mix(Bytes a, Bytes b, Bytes share) {
    const Words part = WIDEN(share);
    return NARROW((WIDEN(a) * (256 - part) + WIDEN(b) * part + 128) >> 8);
}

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
        if (__builtin_reduce_or(above) == 0) return;
        if (factor != 0xFFFFFFFF) above = multiply(above, factors);
        store(below, lay(above, load(below)));
    };
    for (; i + 4 <= frame.size(); i += 4) layFour(&frame[i]);
    if (i == frame.size()) return;
    std::uint32_t rest[4] = {};
    const std::size_t bytes = (frame.size() - i) * 4;
    std::memcpy(rest, &frame[i], bytes);
    layFour(rest);
    std::memcpy(&frame[i], rest, bytes);
}

int whole(Fixed position) {
    return static_cast<int>(position >> 32);
}

// How far a position lies on the way to the next texel, for all four bytes of a pixel.
std::uint32_t share(Fixed position) {
    return (position >> 24 & 255) * 0x01010101U;
}

// Mixes two neighbours for each of four pixels.
Bytes mixPairs(const std::uint32_t* const (&pairs)[4], Bytes shares) {
    using Two = std::uint64_t __attribute__((ext_vector_type(2)));
    std::uint64_t pair[4];
    for (int i = 0; i < 4; i++) std::memcpy(&pair[i], pairs[i], 8);
    const auto a = std::bit_cast<Four>(Two{pair[0], pair[1]}), b = std::bit_cast<Four>(Two{pair[2], pair[3]});
    const Four left = __builtin_shufflevector(a, b, 0, 2, 4, 6), right = __builtin_shufflevector(a, b, 1, 3, 5, 7);
    return mix(std::bit_cast<Bytes>(left), std::bit_cast<Bytes>(right), shares);
}

// An upright picture: the two rows of texels next to this one are mixed first, then the neighbours within.
void scaleRow(const DrawCall& call, Fixed u, Fixed v, std::span<std::uint32_t> out) {
    const Picture& picture = *call.picture;
    const std::uint32_t* upper = picture.row(std::clamp(whole(v), 0, picture.height - 1));
    const std::uint32_t* lower = picture.row(std::clamp(whole(v) + 1, 0, picture.height - 1));
    const auto rowShare = std::bit_cast<Bytes>(Four(share(v)));
    auto mixed = [&](int column) { return mix(load(upper + column), load(lower + column), rowShare); };

    // Outside the picture its outermost texels go on.
    const Fixed last = u + call.uRight * static_cast<Fixed>(out.size() - 1);
    const int from = whole(std::min(u, last)), to = whole(std::max(u, last)) + 2;
    const int left = std::clamp(0, from, to), right = std::clamp(picture.width, from, to);
    thread_local std::vector<std::uint32_t> texels;
    texels.resize(static_cast<std::size_t>(to - from + 3));
    std::uint32_t* column = texels.data() - from;
    if (from < left) std::fill(column + from, column + left, std::bit_cast<Four>(mixed(0))[0]);
    for (int i = left; i < right; i += 4) store(column + i, mixed(i));
    if (right < to) std::fill(column + right, column + to, std::bit_cast<Four>(mixed(picture.width - 1))[0]);

    for (std::size_t i = 0; i < out.size(); i += 4) {
        const std::uint32_t* pairs[4];
        Four shares;
        for (int k = 0; k < 4; k++, u += call.uRight) {
            pairs[k] = column + whole(u);
            shares[k] = share(u);
        }
        store(&out[i], mixPairs(pairs, std::bit_cast<Bytes>(shares)));
    }
}

void turnRow(const DrawCall& call, Fixed u, Fixed v, std::span<std::uint32_t> out) {
    const Picture& picture = *call.picture;
    auto texel = [&](int x, int y) {
        return x >= 0 && x < picture.width && y >= 0 && y < picture.height ? picture.at(x, y) : 0;
    };
    for (std::size_t i = 0; i < out.size(); i += 4) {
        const std::uint32_t *upper[4], *lower[4];
        std::uint32_t edge[4][4];
        Four uShares, vShares;
        for (int k = 0; k < 4; k++, u += call.uRight, v += call.vRight) {
            const int x = whole(u), y = whole(v);
            if (x >= 0 && x + 1 < picture.width && y >= 0 && y + 1 < picture.height) {
                upper[k] = picture.row(y) + x;
                lower[k] = upper[k] + picture.width;
            } else {
                edge[k][0] = texel(x, y);
                edge[k][1] = texel(x + 1, y);
                edge[k][2] = texel(x, y + 1);
                edge[k][3] = texel(x + 1, y + 1);
                upper[k] = edge[k];
                lower[k] = edge[k] + 2;
            }
            uShares[k] = share(u);
            vShares[k] = share(v);
        }
        const Bytes shares = std::bit_cast<Bytes>(uShares);
        store(&out[i], mix(mixPairs(upper, shares), mixPairs(lower, shares), std::bit_cast<Bytes>(vShares)));
    }
}

// Leaves only those pixels of a row whose position lies between two others.
void keepBetween(Fixed position, Fixed step, Fixed from, Fixed to, Fixed& first, Fixed& end) {
    if (step < 0) {
        std::swap(from, to);
        position = -position, step = -step, from = 1 - from, to = 1 - to;
    }
    auto pixelsUntil = [&](Fixed target) { return target <= position ? 0 : (target - position + step - 1) / step; };
    if (step == 0) {
        if (position < from || position >= to) end = first;
        return;
    }
    first = std::max(first, pixelsUntil(from));
    end = std::min(end, pixelsUntil(to));
}

void colorRow(const DrawCall& call, std::span<const Side> sides, int row, int left, std::span<std::uint32_t> out) {
    thread_local std::vector<float> cover;
    cover.assign(out.size() + 1, 0);
    coverRow(sides.subspan(call.firstSide, call.sides), row, left, cover);

    const float height = (static_cast<float>(row) + 0.5F - call.low) / (call.high - call.low);
    const Color color = lerp(call.bottomColor, call.topColor, std::clamp(height, 0.F, 1.F));
    auto colored = [&](float share) {
        auto byte = [&](float value) { return static_cast<std::uint32_t>(value * share * 255 + 0.5F); };
        return byte(color.a) << 24 | byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
    };
    float sum = 0;
    std::uint32_t pixel = 0;
    for (std::size_t i = 0; i < out.size(); i++) {
        if (cover[i] != 0) {
            sum += cover[i];
            pixel = colored(std::min(std::abs(sum), 1.F));
        }
        out[i] = pixel;
    }
}

}  // namespace

void drawRow(const DrawCall& call, std::span<const Side> sides, int row, std::span<std::uint32_t> frame) {
    const int left = std::max(call.box.left, 0), right = std::min(call.box.right, static_cast<int>(frame.size()));
    if (left >= right) return;
    frame = frame.subspan(static_cast<std::size_t>(left), static_cast<std::size_t>(right - left));
    const Fixed across = left - call.box.left, up = row - call.box.bottom;
    Fixed u = call.u + across * call.uRight + up * call.uUp, v = call.v + across * call.vRight + up * call.vUp;
    if (call.kind == DrawCall::Kind::Copy) return layRow(call.picture->row(whole(v)) + whole(u), call.tint, frame);

    thread_local std::vector<std::uint32_t> pixels;
    if (call.kind == DrawCall::Kind::Turn) {
        Fixed first = 0, end = right - left;
        keepBetween(u, call.uRight, call.uFrom, call.uTo, first, end);
        keepBetween(v, call.vRight, call.vFrom, call.vTo, first, end);
        if (first >= end) return;
        frame = frame.subspan(static_cast<std::size_t>(first), static_cast<std::size_t>(end - first));
        u += first * call.uRight;
        v += first * call.vRight;
    }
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
            colorRow(call, sides, row, left, pixels);
            break;
    }
    layRow(pixels.data(), call.tint, frame);
}

}  // namespace engine
