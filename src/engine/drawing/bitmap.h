// Pixels in memory: red, green, blue and alpha in a byte each, the first three already multiplied by
// alpha. The upper row comes first. Any thread may use them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

struct Bitmap {
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), bytes(std::size_t(4) * width * height) {}

    std::uint8_t* At(int x, int y) { return &bytes[std::size_t(4) * (std::size_t(y) * width + x)]; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Bitmap*>(this)->At(x, y); }

    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes;
};

Bitmap Decode(const std::string& file);  // PNG, JPEG or WebP; throws std::invalid_argument where it is none
std::string EncodePng(const Bitmap&);
Bitmap Scaled(const Bitmap&, int width, int height);

}  // namespace Engine
