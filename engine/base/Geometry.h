/*
 * Small value types for points, sizes, rectangles, colours and affine maps, passed by copy and
 * compared field by field. Apart from += and -=, the operators leave their operands alone and
 * return a new value. A default Color is opaque white and a default Affine changes nothing, so
 * either can stand as the neutral factor of a product.
 */
#pragma once

#include <cmath>
#include <cstdint>

// Design units: origin lower left, y up. Angles are degrees, clockwise.
struct Vec2 {
    float x = 0;
    float y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float by) const { return {x * by, y * by}; }
    Vec2 operator/(float by) const { return {x / by, y / by}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0;
    float height = 0;

    Size operator*(float by) const { return {width * by, height * by}; }
    bool operator==(const Size&) const = default;
    Vec2 middle() const { return {width / 2, height / 2}; }
};

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    // All four edges count as inside, so a point on the border between two adjoining boxes lies in
    // both.
    bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    // Touching is enough: {0, 0, 10, 10} and {10, 0, 5, 5} meet, as 10 <= 10.
    bool meets(const Rect& o) const {
        return x <= o.right() && o.x <= right() && y <= o.top() && o.y <= top();
    }
    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 middle() const { return {x + width / 2, y + height / 2}; }
    Size size() const { return {width, height}; }
    bool operator==(const Rect&) const = default;
};

// Of two parts of 255.
constexpr std::uint8_t times(int a, int b) {
    // Adding 127 rounds to the nearest instead of down, and 255 leaves the other part as it is:
    // 255 * 128 + 127 = 32767, divided by 255 gives 128.
    return static_cast<std::uint8_t>((a * b + 127) / 255);
}

struct Color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    std::uint8_t a = 255;

    bool operator==(const Color&) const = default;
    constexpr Color operator*(Color o) const {
        return {times(r, o.r), times(g, o.g), times(b, o.b), times(a, o.a)};
    }

    // Only declared here, because Color is still incomplete inside its own braces; the definitions
    // follow the struct.
    static const Color white, black, grey, red, green, blue, yellow, orange, magenta;
};

inline constexpr Color Color::white{255, 255, 255};
inline constexpr Color Color::black{0, 0, 0};
inline constexpr Color Color::grey{166, 166, 166};
inline constexpr Color Color::red{255, 0, 0};
inline constexpr Color Color::green{0, 255, 0};
inline constexpr Color Color::blue{0, 0, 255};
inline constexpr Color Color::yellow{255, 255, 0};
inline constexpr Color Color::orange{255, 127, 0};
inline constexpr Color Color::magenta{255, 0, 255};

// A place, turn and scale in one: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // First the other, then this.
    Affine operator*(const Affine& o) const {
        // The other's shift passes through this one's scale and turn. A scale of 2 times a move by
        // 5 gives tx = 10; the move times the scale keeps tx = 5.
        return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    Affine inverse() const;  // of what has no area: everything lies far outside
    Rect bounds(const Rect& of) const;
    bool operator==(const Affine&) const = default;
};
