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

static int LevelsOf(const Texture& texture) {
    return texture.hasMipmaps ? std::bit_width(static_cast<unsigned>(std::max(texture.width, texture.height))) : 1;
}

void Texture::Create() const {
    name = GpuObject(glGenTextures, glDeleteTextures);
    glBindTexture(GL_TEXTURE_2D, *name);
    glTexStorage2D(GL_TEXTURE_2D, LevelsOf(*this), GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

// The levels are not left to glGenerateMipmap: llvmpipe draws them, and from then on it may wait, whenever the texture
// is used, until all that was drawn before is finished.
void Texture::Bind() const {
    if (!name) Create();
    glBindTexture(GL_TEXTURE_2D, *name);
    for (auto& [x, y, part] : std::exchange(writes, {}))
        for (int level = 0; level < LevelsOf(*this); ++level) {
            if (level > 0) part = Scaled(part, std::max(1, part.width / 2), std::max(1, part.height / 2));
            glTexSubImage2D(GL_TEXTURE_2D, level, x >> level, y >> level, part.width, part.height, GL_RGBA,
                            GL_UNSIGNED_BYTE, part.bytes.data());
        }
}

}  // namespace Engine
