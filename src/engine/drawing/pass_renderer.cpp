#include "engine/drawing/pass_renderer.h"
#include "engine/drawing/multisampling.h"
#include "engine/objects/console.h"

#include <GLES3/gl3.h>

#include <cstddef>

namespace Engine {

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

void PassRenderer::Update(RenderTarget& target) {
    for (Pass& pass : target.passes)
        for (DrawCall& call : pass.calls)
            call.version = std::max(call.material.Version(), call.texture ? call.texture->Version() : 0);
    if (target.drawn == target.passes) return;
    target.drawn = target.passes;
    Draw(target);
    target.texture->MarkChanged();
}

static void ClearBuffers(Clear clear, Color color) {
    if (clear == Clear::Nothing) return;
    glDepthMask(GL_TRUE);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(clear == Clear::Depth ? GL_DEPTH_BUFFER_BIT : GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

static void LimitTo(Rect viewport, const Texture& texture) {
    const auto column = [&](float share) { return static_cast<int>(std::lround(share * texture.width)); };
    const auto row = [&](float share) { return static_cast<int>(std::lround((1 - share) * texture.height)); };
    const int left = column(viewport.min.x), top = row(viewport.max.y);
    const int width = std::max(column(viewport.max.x) - left, 0), height = std::max(row(viewport.min.y) - top, 0);
    glViewport(left, top, width, height);
    glScissor(left, top, width, height);
}

void PassRenderer::Draw(RenderTarget& target) {
    if (!target.framebuffer) CreateFramebuffers(target);
    const Texture& texture = *target.texture;
    glBindFramebuffer(GL_FRAMEBUFFER, target.samples ? *target.sampledFramebuffer : *target.framebuffer);
    if (target.passes.empty() || !target.passes[0].FillsTarget()) ClearBuffers(Clear::ColorAndDepth, {0, 0, 0, 0});

    static constexpr GLenum features[] = {GL_DEPTH_TEST, GL_SCISSOR_TEST, GL_CULL_FACE, GL_POLYGON_OFFSET_FILL};
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_SCISSOR_TEST);
    glDepthFunc(GL_LEQUAL);
    glPolygonOffset(-1, -2);
    for (const Pass& pass : target.passes) {
        LimitTo(pass.viewport, texture);
        Draw(pass);
    }
    for (const GLenum feature : features) glDisable(feature);

    if (target.samples) {
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, *target.framebuffer);
        glBlitFramebuffer(0, 0, texture.width, texture.height, 0, 0, texture.width, texture.height,
                          GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    if (!texture.hasMipmaps) return;
    texture.Bind();
    glGenerateMipmap(GL_TEXTURE_2D);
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

void PassRenderer::Draw(const Pass& pass) {
    ClearBuffers(pass.clear, pass.background);
    if (!pass.vertices.empty()) Stream(pass.vertices);
    for (const DrawCall& call : pass.calls) Attempt("a mesh", [&] { Draw(call, pass); });  // its shader may be wrong
}

static void SetTransforms(int uniform, std::span<const Transform> transforms) {
    static_assert(sizeof(Transform) == sizeof(float[4][3]));
    glUniformMatrix4x3fv(uniform, static_cast<int>(transforms.size()), GL_FALSE, &transforms.front().right.x);
}

// What is blended wins against a solid thing in the same plane, as a shadow does against the ground. A mesh without any
// colour is there for its depth.
static void SetDepthAndFaces(const DrawCall& call) {
    const bool isSolid = call.material.blend == Blend::None;
    glDepthMask((isSolid && !call.isSky) || (call.mesh && call.material.color.a == 0));
    glDepthRangef(call.isSky ? 1 : 0, 1);
    (isSolid ? glDisable : glEnable)(GL_POLYGON_OFFSET_FILL);
    (call.material.isTwoSided ? glDisable : glEnable)(GL_CULL_FACE);
    glFrontFace(call.toWorld.Volume() < 0 ? GL_CCW : GL_CW);  // targets are drawn upside down
}

void PassRenderer::Draw(const DrawCall& call, const Pass& pass) {
    const bool isSkinned = call.joints.count > 0, hasFog = pass.fog.IsThere() && !call.isSky;
    const VertexKind kind = isSkinned ? VertexKind::SkinnedMesh : VertexKind::Mesh;
    const Program& program = programs.Begin({call.material, kind, call.texture, call.mixed, hasFog});
    const Transform toView = pass.view * call.toWorld;
    SetTransforms(program.toView, {&toView, 1});
    SetTransforms(program.toWorld, {&call.toWorld, 1});
    if (isSkinned) SetTransforms(program.joints, std::span(pass.joints).subspan(call.joints.first, call.joints.count));
    glUniformMatrix4fv(program.projection, 1, GL_FALSE, pass.projection.columns.data());
    if (hasFog) {
        glUniform3f(program.fogColor, pass.fog.color.r, pass.fog.color.g, pass.fog.color.b);
        glUniform2f(program.fogRange, pass.fog.start, 1 / (pass.fog.end - pass.fog.start));
    }
    SetDepthAndFaces(call);

    if (call.mesh) {
        Bind(*call.mesh);
        glDrawElements(GL_TRIANGLES, static_cast<int>(call.mesh->indices.size()), GL_UNSIGNED_INT, nullptr);
    } else {
        glBindVertexArray(*streamArray);
        glDrawArrays(GL_TRIANGLES, static_cast<int>(call.vertices.first), static_cast<int>(call.vertices.count));
    }
}

}  // namespace Engine
