// How large a PNG, JPEG or WebP is, before anybody reads it: a small file may hold a picture that fills the memory.
#pragma once

#include <cstddef>
#include <string_view>

namespace Engine {

std::size_t PixelsIn(std::string_view file);  // 0 where it is no whole picture of these kinds

}  // namespace Engine
