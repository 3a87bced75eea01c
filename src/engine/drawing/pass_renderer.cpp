#include "engine/drawing/pass_renderer.h"
#include "engine/drawing/multisampling.h"
#include "engine/objects/console.h"

#include <GLES3/gl3.h>

#include <cstddef>

namespace Engine {

// A mesh without any colour is there for its depth.
static bool LeavesDepth(const DrawCall& call) {
    return (call.material.blend == Blend::None && !call.isSky) || (call.mesh && call.material.color.a == 0);
}

// ---- targets ----

// Where the processor does the drawing, four samples take nearly four times as long: only small targets get them.
static int SamplesFor(const RenderTarget& target) {
    constexpr int mostPixelsInSoftware = 480 * 480;
    const std::string_view gpu = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const bool isTooSlow = gpu.find("llvmpipe") != gpu.npos &&
                           target.texture->width * target.texture->height > mostPixelsInSoftware;
    return target.hasSmoothEdges && allowsMultisampling && !isTooSlow ? 4 : 0;
}

static GpuObject BoundFramebuffer() {
    GpuObject framebuffer(glGenFramebuffers, glDeleteFramebuffers);
    glBindFramebuffer(GL_FRAMEBUFFER, *framebuffer);
    return framebuffer;
}

static GpuObject AttachedRenderbuffer(GLenum attachment, GLenum format, int samples, const Texture& size) {
    GpuObject renderbuffer(glGenRenderbuffers, glDeleteRenderbuffers);
    glBindRenderbuffer(GL_RENDERBUFFER, *renderbuffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.width, size.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, *renderbuffer);
    return renderbuffer;
}

void PassRenderer::CreateFramebuffers(RenderTarget& target) {
    const Texture& texture = *target.texture;
    texture.Bind();
    target.framebuffer = BoundFramebuffer();
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, *texture.name, 0);
    const int samples = SamplesFor(target);
    if (samples > 0) {
        target.sampledFramebuffer = BoundFramebuffer();
        target.samples = AttachedRenderbuffer(GL_COLOR_ATTACHMENT0, GL_RGBA8, samples, texture);
    }
    target.depth = AttachedRenderbuffer(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, samples, texture);
}

// How many meshes at the beginning look as they did before. What is drawn after them needs to know nothing of them.
static std::size_t CountStillCalls(const std::vector<Pass>& before, const std::vector<Pass>& after) {
    if (before.size() != 1 || after.size() != 1) return 0;
    const auto surroundings = [](const Pass& pass) {
        return std::tie(pass.viewport, pass.background, pass.view, pass.projection, pass.fog);
    };
    if (surroundings(before[0]) != surroundings(after[0])) return 0;
    const auto isStill = [](const DrawCall& call, const DrawCall& now) {
        return call == now && call.mesh && call.joints.count == 0 && !LeavesDepth(call);
    };
    const auto& calls = before[0].calls;
    return std::ranges::mismatch(calls, after[0].calls, isStill).in1 - calls.begin();
}

void PassRenderer::Update(RenderTarget& target, bool isGround) {
    for (Pass& pass : target.passes)
        for (DrawCall& call : pass.calls)
            call.version = std::max(call.material.Version(), call.texture ? call.texture->Version() : 0);
    const bool hasChanged = target.drawn != target.passes;
    // What pauses between its movements can use its texture again.
    const bool keepsMoving = isGround && std::exchange(hasGroundChanged, hasChanged) && hasChanged;
    const bool isDrawnInPlace = keepsMoving && SamplesFor(target) == 0;
    const std::size_t wanted = isDrawnInPlace ? CountStillCalls(target.drawn, target.passes) : RenderTarget::allCalls;
    const bool isThere = target.callsInTexture == wanted && (isDrawnInPlace || !hasChanged);
    if (hasChanged) {
        target.drawn = target.passes;
        target.texture->MarkChanged();
    }
    if (isThere) return;
    target.callsInTexture = wanted;
    if (wanted > 0) DrawTexture(target);
}

void PassRenderer::Fill(const RenderTarget& ground, Vec2 pixels, Rect part) {
    if (ground.callsInTexture > 0) CopyTexture(ground, pixels, part);
    if (ground.callsInTexture == RenderTarget::allCalls) return;
    Draw(ground.passes, {.pixels = pixels, .part = part, .isUpsideDown = false, .firstCall = ground.callsInTexture});
}

void PassRenderer::CopyTexture(const RenderTarget& ground, Vec2 pixels, Rect part) {
    int bound = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &bound);
    LimitDrawingTo(part);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, *ground.framebuffer);
    const int width = static_cast<int>(pixels.x), height = static_cast<int>(pixels.y);
    glBlitFramebuffer(0, ground.texture->height, ground.texture->width, 0, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, bound);
}

static void ClearBuffers(Clear clear, Color color) {
    if (clear == Clear::Nothing) return;
    glDepthMask(GL_TRUE);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(clear == Clear::Depth ? GL_DEPTH_BUFFER_BIT : GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void PassRenderer::DrawTexture(RenderTarget& target) {
    if (!target.framebuffer) CreateFramebuffers(target);
    const Texture& texture = *target.texture;
    glBindFramebuffer(GL_FRAMEBUFFER, target.samples ? *target.sampledFramebuffer : *target.framebuffer);
    if (target.passes.empty() || !target.passes[0].FillsTarget()) ClearBuffers(Clear::ColorAndDepth, {0, 0, 0, 0});
    Draw(target.passes, {.pixels = target.Pixels(),
                         .part = {{0, 0}, target.Pixels()},
                         .isUpsideDown = true,  // their upper row comes first
                         .endCall = target.callsInTexture});

    if (target.samples) {
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, *target.framebuffer);
        glBlitFramebuffer(0, 0, texture.width, texture.height, 0, 0, texture.width, texture.height,
                          GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

// ---- vertices ----

static void CreateVertexArray(GpuObject& array, GpuObject& buffer) {
    struct Attribute {
        int size;
        GLenum type;
        bool isNormalized;
        std::size_t offset;
    };
    static constexpr Attribute attributes[] = {
        {3, GL_FLOAT, false, offsetof(MeshVertex, position)},
        {3, GL_FLOAT, false, offsetof(MeshVertex, normal)},
        {2, GL_FLOAT, false, offsetof(MeshVertex, uv)},
        {4, GL_UNSIGNED_BYTE, true, offsetof(MeshVertex, color)},
        {2, GL_FLOAT, false, offsetof(MeshVertex, uv2)},
        {1, GL_FLOAT, false, offsetof(MeshVertex, emission)},
        {4, GL_UNSIGNED_BYTE, false, offsetof(MeshVertex, joints)},
        {4, GL_UNSIGNED_BYTE, true, offsetof(MeshVertex, weights)},
    };
    array = GpuObject(glGenVertexArrays, glDeleteVertexArrays);
    buffer = GpuObject(glGenBuffers, glDeleteBuffers);
    glBindVertexArray(*array);
    glBindBuffer(GL_ARRAY_BUFFER, *buffer);
    for (unsigned location = 0; const auto& [size, type, isNormalized, offset] : attributes) {
        glEnableVertexAttribArray(location);
        const void* const start = reinterpret_cast<const void*>(offset);
        glVertexAttribPointer(location++, size, type, isNormalized, sizeof(MeshVertex), start);
    }
}

void PassRenderer::Bind(const TriangleMesh& mesh) {
    if (mesh.vertexArray) return glBindVertexArray(*mesh.vertexArray);
    CreateVertexArray(mesh.vertexArray, mesh.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, std::span(mesh.vertices).size_bytes(), mesh.vertices.data(), GL_STATIC_DRAW);
    mesh.indexBuffer = GpuObject(glGenBuffers, glDeleteBuffers);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, *mesh.indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(mesh.indices).size_bytes(), mesh.indices.data(), GL_STATIC_DRAW);
}

void PassRenderer::Stream(const std::vector<MeshVertex>& vertices) {
    if (!streamArray) CreateVertexArray(streamArray, streamBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, *streamBuffer);
    glBufferData(GL_ARRAY_BUFFER, std::span(vertices).size_bytes(), vertices.data(), GL_STREAM_DRAW);
}

// ---- passes ----

static std::array<int, 4> CornerAndSize(Rect pixels) {
    const auto whole = [](float at) { return static_cast<int>(std::lround(at)); };
    const int left = whole(pixels.min.x), bottom = whole(pixels.min.y);
    return {left, bottom, std::max(whole(pixels.max.x) - left, 0), std::max(whole(pixels.max.y) - bottom, 0)};
}

void LimitDrawingTo(Rect pixels) {
    glEnable(GL_SCISSOR_TEST);
    std::apply(glScissor, CornerAndSize(pixels));
}

void PassRenderer::Draw(const std::vector<Pass>& passes, const Sheet& sheet) {
    static constexpr GLenum features[] = {GL_DEPTH_TEST, GL_SCISSOR_TEST, GL_CULL_FACE, GL_POLYGON_OFFSET_FILL};
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glPolygonOffset(-1, -2);
    for (const Pass& pass : passes) Draw(pass, sheet);
    for (const GLenum feature : features) glDisable(feature);
}

void PassRenderer::Draw(const Pass& pass, const Sheet& sheet) {
    const auto [min, max] = pass.viewport;
    const Rect viewport = sheet.isUpsideDown ? Rect{{min.x, 1 - max.y}, {max.x, 1 - min.y}} : pass.viewport;
    const Rect pixels{viewport.min * sheet.pixels, viewport.max * sheet.pixels};
    std::apply(glViewport, CornerAndSize(pixels));
    LimitDrawingTo(pixels.Overlap(sheet.part));

    ClearBuffers(sheet.firstCall > 0 ? Clear::Depth : pass.clear, pass.background);
    if (!pass.vertices.empty()) Stream(pass.vertices);
    const std::size_t end = std::min(sheet.endCall, pass.calls.size());
    for (const DrawCall& call : std::span(pass.calls).first(end).subspan(sheet.firstCall))
        Attempt("a mesh", [&] { Draw(call, pass, sheet); });  // its shader may be wrong
}

static void SetTransforms(int uniform, std::span<const Transform> transforms) {
    static_assert(sizeof(Transform) == sizeof(float[4][3]));
    glUniformMatrix4x3fv(uniform, static_cast<int>(transforms.size()), GL_FALSE, &transforms.front().right.x);
}

// What is blended wins against a solid thing in the same plane, as a shadow does against the ground.
static void SetDepthAndFaces(const DrawCall& call, bool isUpsideDown) {
    const bool isSolid = call.material.blend == Blend::None;
    glDepthMask(LeavesDepth(call));
    glDepthRangef(call.isSky ? 1 : 0, 1);
    (isSolid ? glDisable : glEnable)(GL_POLYGON_OFFSET_FILL);
    (call.material.isTwoSided ? glDisable : glEnable)(GL_CULL_FACE);
    glFrontFace((call.toWorld.Volume() < 0) == isUpsideDown ? GL_CCW : GL_CW);
}

void PassRenderer::Draw(const DrawCall& call, const Pass& pass, const Sheet& sheet) {
    const bool isSkinned = call.joints.count > 0, hasFog = pass.fog.IsThere() && !call.isSky;
    const VertexKind kind = isSkinned ? VertexKind::SkinnedMesh : VertexKind::Mesh;
    const Program& program = programs.Begin({call.material, kind, call.texture, call.mixed, hasFog});
    const Transform toView = pass.view * call.toWorld;
    SetTransforms(program.toView, {&toView, 1});
    SetTransforms(program.toWorld, {&call.toWorld, 1});
    if (isSkinned) SetTransforms(program.joints, std::span(pass.joints).subspan(call.joints.first, call.joints.count));
    glUniformMatrix4fv(program.projection, 1, GL_FALSE, pass.projection.columns.data());
    glUniform1f(program.up, sheet.isUpsideDown ? -1 : 1);
    if (hasFog) {
        glUniform3f(program.fogColor, pass.fog.color.r, pass.fog.color.g, pass.fog.color.b);
        glUniform2f(program.fogRange, pass.fog.start, 1 / (pass.fog.end - pass.fog.start));
    }
    SetDepthAndFaces(call, sheet.isUpsideDown);

    if (call.mesh) {
        Bind(*call.mesh);
        glDrawElements(GL_TRIANGLES, static_cast<int>(call.mesh->indices.size()), GL_UNSIGNED_INT, nullptr);
    } else {
        glBindVertexArray(*streamArray);
        glDrawArrays(GL_TRIANGLES, static_cast<int>(call.vertices.first), static_cast<int>(call.vertices.count));
    }
}

}  // namespace Engine
