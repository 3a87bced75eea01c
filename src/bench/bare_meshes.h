// Lit meshes with nothing round them: the least that OpenGL needs to draw a world.
#pragma once

#include "engine/drawing/render_target.h"

class BareMeshes {
public:
    explicit BareMeshes(const Engine::Pass&);  // what to draw; it must have solid meshes alone
    void Draw(int width, int height) const;    // into a framebuffer with depth, and from there into the window

private:
    const Engine::Pass pass;
    unsigned programs[2];  // without and with a skin
    std::vector<unsigned> vertexArrays;
    mutable unsigned framebuffer = 0;
};
