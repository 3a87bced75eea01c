#pragma once

namespace Engine {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend Color operator*(Color x, float factor) { return {x.r * factor, x.g * factor, x.b * factor, x.a * factor}; }
    friend bool operator==(Color, Color) = default;
};

}  // namespace Engine
