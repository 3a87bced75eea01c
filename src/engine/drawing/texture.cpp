#include "engine/drawing/texture.h"

#include <GLES3/gl3.h>

#include <atomic>
#include <bit>
#include <utility>

namespace Engine {

void Texture::MarkChanged() {
    static std::atomic<std::uint64_t> changes;
    version = ++changes;
}

void Texture::Write(int x, int y, Bitmap bitmap) {
    if (bitmap.width == width && bitmap.height == height) writes.clear();  // nobody would see them
    writes.push_back({x, y, std::move(bitmap)});
    MarkChanged();
}

void Texture::Create() const {
    name = GpuObject(glGenTextures, glDeleteTextures);
    glBindTexture(GL_TEXTURE_2D, *name);
    const int levels = hasMipmaps ? std::bit_width(static_cast<unsigned>(std::max(width, height))) : 1;
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

void Texture::Bind() const {
    if (!name) Create();
    glBindTexture(GL_TEXTURE_2D, *name);
    if (writes.empty()) return;
    for (const auto& [x, y, part] : std::exchange(writes, {}))
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.bytes.data());
    if (hasMipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace Engine
