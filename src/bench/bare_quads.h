// Textured squares drawn with as little as OpenGL ES needs: what the engine's figures are compared with.
#pragma once

#include <cstdint>
#include <vector>

class BareQuads {
public:
    struct Vertex {
        float x, y, u, v;
        std::uint8_t color[4];
    };

    BareQuads(int width, int height, int count);
    void Draw(int frame);  // each frame they lie elsewhere
    void DrawTriangles(const std::vector<Vertex>&);  // these in their place

private:
    void Begin(const std::vector<Vertex>&);

    const int width, height;
    const unsigned program, texture;
    unsigned layout = 0, buffers[2] = {};
    std::vector<Vertex> vertices;
};
