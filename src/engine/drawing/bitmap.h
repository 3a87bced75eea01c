// Pixels in memory: red, green, blue and alpha in a byte each, the first three already multiplied by
// alpha. The upper row comes first.
#pragma once

#include <cstdint>
#include <vector>

namespace Engine {

struct Bitmap {
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), bytes(std::size_t(4) * width * height) {}

    std::uint8_t* At(int x, int y) { return &bytes[std::size_t(4) * (std::size_t(y) * width + x)]; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Bitmap*>(this)->At(x, y); }
    explicit operator bool() const { return !bytes.empty(); }

    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes;
};

}  // namespace Engine
