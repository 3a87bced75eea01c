#include "engine/drawing/renderer.h"
#include "engine/drawing/dirty_rects.h"

#include <GLES3/gl3.h>

#include <cstddef>

namespace Engine {

Renderer::Renderer() : vertexArray(glGenVertexArrays, glDeleteVertexArrays), buffer(glGenBuffers, glDeleteBuffers) {
    using Point = Painter::Point;
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glBindVertexArray(*vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, *buffer);
    for (const unsigned place : {0, 1, 2, 3}) glEnableVertexAttribArray(place);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Point), at(offsetof(Point, pixel)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Point), at(offsetof(Point, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Point), at(offsetof(Point, color)));
    glVertexAttribPointer(3, 2, GL_FLOAT, GL_FALSE, sizeof(Point), at(offsetof(Point, uv2)));
}

// ---- frames ----

bool Renderer::Draw(Painter& painter, Vec2 pixels, Vec2 window) {
    UpdateTextures(painter);
    Picture next{std::move(painter.frame), pixels, window};
    drawn.clear();
    const bool canBePatched = drawsOnlyChanges && pixels == window && last.pixels == pixels && last.window == window;
    // Slow movements add up until they can be seen. Not for ever, so that what has come to rest is drawn exactly.
    constexpr int mostFramesHeld = 10;
    const bool isHeld = canBePatched && framesHeld < mostFramesHeld && HoldTinyMovements(last.frame, next.frame);
    framesHeld = isHeld ? framesHeld + 1 : 0;
    if (!(next == last)) canBePatched ? DrawChanges(next) : DrawWhole(next);
    programs.EndFrame();
    std::swap(next, last);
    painter.frame = std::move(next.frame);  // for its memory
    return !drawn.empty();
}

void Renderer::DrawWhole(const Picture& picture) {
    drawn = {{{0, 0}, picture.window}};
    picture.pixels == picture.window ? DrawPart(picture.frame, picture.pixels, drawn[0]) : DrawEnlarged(picture);
}

void Renderer::DrawChanges(const Picture& picture) {
    drawn = DirtyRects(last.frame, picture.frame, picture.pixels);
    for (const Rect& rect : drawn) {
        Cull(picture.frame, rect, culled);
        DrawPart(culled, picture.pixels, rect);
    }
}

// Afterwards, two frames that are equal look the same.
void Renderer::UpdateTextures(Painter& painter) {
    for (const std::shared_ptr<RenderTarget>& target : painter.targets)
        passes.Update(*target, target.get() == painter.frame.ground);
    if (painter.frame.ground) painter.frame.groundVersion = painter.frame.ground->texture->Version();
    for (Painter::Batch& batch : painter.frame.batches) {
        const std::uint64_t own = batch.texture ? batch.texture->Version() : 0;
        batch.version = batch.material ? std::max(own, batch.material->Version()) : own;
    }
}

static void Clear(Rgba color) {
    glClearColor(color.r / 255.0f, color.g / 255.0f, color.b / 255.0f, color.a / 255.0f);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::DrawPart(const Painter::Frame& frame, Vec2 pixels, Rect part) {
    if (frame.ground) passes.Fill(*frame.ground, pixels, part);
    LimitDrawingTo(part);
    if (!frame.ground) Clear(frame.background);
    glViewport(0, 0, static_cast<int>(pixels.x), static_cast<int>(pixels.y));

    const auto& points = frame.points;
    glBindVertexArray(*vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, *buffer);
    glBufferData(GL_ARRAY_BUFFER, points.size() * sizeof points[0], points.data(), GL_STREAM_DRAW);
    const Material plain;
    int first = 0;
    for (const Painter::Batch& batch : frame.batches) {
        const Material& material = batch.material ? *batch.material : plain;
        const Program& program = programs.Begin({material, VertexKind::Canvas, batch.texture, batch.mixed});
        glUniform2f(program.size, pixels.x, pixels.y);
        glDrawArrays(GL_TRIANGLES, first, static_cast<int>(batch.size));
        first += static_cast<int>(batch.size);
    }
    glDisable(GL_SCISSOR_TEST);
}

// ---- elsewhere than in the window ----

Renderer::Framebuffer::Framebuffer(Vec2 pixels, bool hasDepth) {
    glGenFramebuffers(1, &name);
    glBindFramebuffer(GL_FRAMEBUFFER, name);
    glGenRenderbuffers(2, renderbuffers);
    const auto attach = [&](unsigned renderbuffer, GLenum attachment, GLenum format) {
        glBindRenderbuffer(GL_RENDERBUFFER, renderbuffer);
        glRenderbufferStorage(GL_RENDERBUFFER, format, static_cast<int>(pixels.x), static_cast<int>(pixels.y));
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, renderbuffer);
    };
    attach(renderbuffers[0], GL_COLOR_ATTACHMENT0, GL_RGBA8);
    if (hasDepth) attach(renderbuffers[1], GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
}

Renderer::Framebuffer::~Framebuffer() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteRenderbuffers(2, renderbuffers);
    glDeleteFramebuffers(1, &name);
}

void Renderer::DrawEnlarged(const Picture& picture) {
    const Framebuffer framebuffer(picture.pixels, picture.frame.ground);
    DrawPart(picture.frame, picture.pixels, {{0, 0}, picture.pixels});
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, static_cast<int>(picture.pixels.x), static_cast<int>(picture.pixels.y), 0, 0,
                      static_cast<int>(picture.window.x), static_cast<int>(picture.window.y), GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
}

Bitmap Renderer::DrawOffscreen(Painter& painter, Vec2 pixels) {
    UpdateTextures(painter);
    const int width = static_cast<int>(pixels.x), height = static_cast<int>(pixels.y);
    const Framebuffer framebuffer(pixels, painter.frame.ground);
    DrawPart(painter.frame, pixels, {{0, 0}, pixels});

    Bitmap lowerRowFirst(width, height), picture(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, lowerRowFirst.bytes.data());
    for (int y = 0; y < height; ++y) std::copy_n(lowerRowFirst.At(0, height - 1 - y), 4 * width, picture.At(0, y));
    return picture;
}

static std::string Fact(GLenum name) { return reinterpret_cast<const char*>(glGetString(name)); }

std::string Renderer::Gpu() const { return Fact(GL_RENDERER); }

bool Renderer::IsSoftware() const { return Gpu().starts_with("llvmpipe") || Gpu().starts_with("softpipe"); }

std::string Renderer::Api() const { return Fact(GL_VERSION); }

}  // namespace Engine
