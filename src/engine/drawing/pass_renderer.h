// The part of the renderer that draws into targets.
#pragma once

#include "engine/drawing/programs.h"
#include "engine/drawing/render_target.h"

namespace Engine {

class PassRenderer {
public:
    explicit PassRenderer(Programs& programs) : programs(programs) {}

    void Update(RenderTarget&);  // draws it, unless it looks like that already

private:
    static void CreateFramebuffers(RenderTarget&);
    static void Bind(const TriangleMesh&);

    void Draw(RenderTarget&);
    void Draw(const Pass&);
    void Draw(const DrawCall&, const Pass&);
    void Stream(const std::vector<MeshVertex>&);

    Programs& programs;
    GpuObject streamArray, streamBuffer;  // for the vertices that a pass brings along
};

}  // namespace Engine
