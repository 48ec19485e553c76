#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;
    void members(auto& m) { m("x", x)("y", y); }

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;
    void members(auto& m) { m("x", x)("y", y)("z", z); }

    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    bool operator==(const Vec3&) const = default;
    Vec2 xy() const { return {x, y}; }
};

// A rectangle by its lower left corner and size: y grows upwards everywhere in the game.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rect&) const = default;
};

// Red, green, blue and opacity, each 0 to 1, not premultiplied.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    void members(auto& m) { m("r", r)("g", g)("b", b)("a", a); }

    static constexpr Color hex(std::uint32_t rgb, float alpha = 1) {
        return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
                static_cast<float>(rgb & 255) / 255, alpha};
    }
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    bool operator==(const Color&) const = default;
};

template <class T>
T lerp(const T& from, const T& to, float t) {
    return from + (to - from) * t;
}

inline Color lerp(const Color& from, const Color& to, float t) {
    return {std::lerp(from.r, to.r, t), std::lerp(from.g, to.g, t), std::lerp(from.b, to.b, t),
            std::lerp(from.a, to.a, t)};
}

// All angles are kept in degrees; sine and its kin want radians.
constexpr float radians(float degrees) {
    return degrees * 0.017453292F;
}
constexpr float degrees(float radians) {
    return radians / 0.017453292F;
}

// Maps points of one plane into another: turn, scale and shift.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;  // (px, py) -> (a px + c py + x, b px + d py + y)

    static Affine place(Vec2 position, float degrees, Vec2 scale) {
        const float angle = radians(degrees), cosine = std::cos(angle), sine = std::sin(angle);
        return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position.x, position.y};
    }
    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // First the other, then this one.
    Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,     a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.x + c * o.y + x, b * o.x + d * o.y + y};
    }
    Affine inverse() const {
        float area = a * d - b * c;
        if (area == 0) return {0, 0, 0, 0, 0, 0};
        Affine result{d / area, -b / area, -c / area, a / area, 0, 0};
        Vec2 shift = result({x, y});
        result.x = -shift.x;
        result.y = -shift.y;
        return result;
    }
    bool operator==(const Affine&) const = default;
};

}  // namespace engine
