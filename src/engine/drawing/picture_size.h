// How large a PNG, JPEG or WebP is, before anybody decodes it: a small file may hold a picture that fills the memory.
#pragma once

#include <cstddef>
#include <string_view>

namespace Engine {

struct PictureSize {
    std::size_t width = 0, height = 0;
};

PictureSize SizeOfPicture(std::string_view file);  // throws std::invalid_argument where it has no sensible one

}  // namespace Engine
