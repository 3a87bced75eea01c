// Small pictures side by side in a few large textures, so that a whole screen can be drawn in one go.
// All users share stage.Shared<Atlas>().
#pragma once

#include "engine/drawing/texture.h"
#include "engine/objects/ref.h"

namespace Engine {

class AtlasPage;

// The place of one picture; free for others once nobody refers to it any more.
class Patch {
public:
    Patch(Ref<AtlasPage> page, int x, int y, const Bitmap&);
    Patch(const Patch&) = delete;
    ~Patch();

    const Texture& texture;
    const Rect area;  // from the uv of the picture's lower left corner to that of its upper right one

private:
    const Ref<AtlasPage> page;
    const int x, y, width;
};

class Atlas {
public:
    Atlas();
    ~Atlas();

    static constexpr int largest = 512;  // pixels along a side: what is larger gets a texture of its own

    Ref<Patch> Add(const Bitmap&);

private:
    std::vector<Ref<AtlasPage>> pages;
};

}  // namespace Engine
