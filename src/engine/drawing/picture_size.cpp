#include "engine/drawing/picture_size.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>

namespace Engine {

using Bytes = std::string_view;

static std::size_t BigEndian(Bytes file, std::size_t at, std::size_t count) {
    std::size_t number = 0;
    for (const char byte : file.substr(std::min(at, file.size()), count)) number = number << 8 | std::uint8_t(byte);
    return number;
}

static std::size_t LittleEndian(Bytes file, std::size_t at, std::size_t count) {
    std::string reversed(file.substr(std::min(at, file.size()), count));
    std::ranges::reverse(reversed);
    return BigEndian(reversed, 0, count);
}

// None where the last of its chunks is missing: SDL would read on behind the end, for ever.
static PictureSize SizeOfPng(Bytes file) {
    for (std::size_t at = 8; at + 12 <= file.size(); at += 12 + BigEndian(file, at, 4))
        if (file.substr(at + 4, 4) == "IEND") return {BigEndian(file, 16, 4), BigEndian(file, 20, 4)};
    return {};
}

// A JPEG says so in the first of its segments that begins a picture.
static PictureSize SizeOfJpeg(Bytes file) {
    for (std::size_t at = 2; at + 9 < file.size();) {
        const std::size_t kind = BigEndian(file, at + 1, 1);
        const bool isPicture = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (isPicture) return {BigEndian(file, at + 7, 2), BigEndian(file, at + 5, 2)};
        at += kind == 0xff ? 1 : 2 + BigEndian(file, at + 2, 2);  // segments may have blanks between them
    }
    return {};
}

static PictureSize SizeOfWebP(Bytes file) {
    const Bytes kind = file.substr(12, 4);
    if (kind == "VP8X") return {LittleEndian(file, 24, 3) + 1, LittleEndian(file, 27, 3) + 1};
    if (kind == "VP8 ") return {LittleEndian(file, 26, 2) & 0x3fff, LittleEndian(file, 28, 2) & 0x3fff};
    const std::size_t sizes = LittleEndian(file, 21, 4);
    return {(sizes & 0x3fff) + 1, (sizes >> 14 & 0x3fff) + 1};
}

static PictureSize SizeInHead(Bytes file) {
    if (file.starts_with("\x89PNG")) return SizeOfPng(file);
    if (file.starts_with("\xff\xd8")) return SizeOfJpeg(file);
    return file.starts_with("RIFF") && file.size() > 30 ? SizeOfWebP(file) : PictureSize();
}

PictureSize SizeOfPicture(Bytes file) {
    constexpr std::size_t mostPixels = 4096 * 4096;
    const PictureSize size = SizeInHead(file);
    const std::size_t pixels = size.width * size.height;
    if (pixels == 0 || pixels > mostPixels) throw std::invalid_argument("no picture of a sensible size");
    return size;
}

}  // namespace Engine
