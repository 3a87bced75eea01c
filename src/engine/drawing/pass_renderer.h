// The part of the renderer that draws passes.
#pragma once

#include "engine/drawing/programs.h"
#include "engine/drawing/render_target.h"

namespace Engine {

void LimitDrawingTo(Rect pixels);  // from the lower left, until GL_SCISSOR_TEST is switched off

class PassRenderer {
public:
    explicit PassRenderer(Programs& programs) : programs(programs) {}

    void Update(RenderTarget&, bool isGround);  // draws its texture, unless that looks so already or nobody needs it
    void Fill(const RenderTarget& ground, Vec2 pixels, Rect part);  // of the framebuffer that is bound, with depth

private:
    struct Sheet {  // what is drawn on
        Vec2 pixels;
        Rect part;  // beyond which nothing changes
        bool isUpsideDown;
        std::size_t firstCall = 0, endCall = RenderTarget::allCalls;  // those before the first are there already
    };

    static void CreateFramebuffers(RenderTarget&);
    static void Bind(const TriangleMesh&);

    void DrawTexture(RenderTarget&);
    void CopyTexture(const RenderTarget& ground, Vec2 pixels, Rect part);
    void Draw(const std::vector<Pass>&, const Sheet&);
    void Draw(const Pass&, const Sheet&);
    void Draw(const DrawCall&, const Pass&, const Sheet&);
    void Stream(const std::vector<MeshVertex>&);

    Programs& programs;
    bool hasGroundChanged = false;        // in the last frame
    GpuObject streamArray, streamBuffer;  // for the vertices that a pass brings along
};

}  // namespace Engine
