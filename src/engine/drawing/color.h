#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>

namespace Engine {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend Color operator*(Color x, float factor) { return {x.r * factor, x.g * factor, x.b * factor, x.a * factor}; }
    friend bool operator==(Color, Color) = default;
};

std::optional<Color> ColorFromHex(std::string_view text);  // "0B2545" or "0B254580", with or without a #

// The same in four bytes, as vertices and pixels have it.
struct Rgba {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Rgba() = default;
    constexpr Rgba(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a) : r(r), g(g), b(b), a(a) {}
    Rgba(Color color) : Rgba(Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)) {}
    Rgba WithAlpha(std::uint8_t alpha) const { return {r, g, b, alpha}; }
    Rgba Multiplied(float alpha = 1) const {  // by its own alpha and this one, as blending wants it
        const float opacity = a * alpha;
        const auto part = [&](std::uint8_t value) { return static_cast<std::uint8_t>(value * opacity / 255 + 0.5f); };
        return {part(r), part(g), part(b), static_cast<std::uint8_t>(opacity + 0.5f)};
    }
    friend bool operator==(Rgba, Rgba) = default;

    static std::uint8_t Byte(float share) {
        return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f);
    }
};

}  // namespace Engine
