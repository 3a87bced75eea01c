#include "engine/drawing/renderer.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <stdexcept>

namespace Engine {

// ---- programs ----

static const char* const placing = R"(#version 300 es
layout(location = 0) in vec2 pixel;
layout(location = 1) in vec2 uvIn;
layout(location = 2) in vec4 colorIn;
uniform vec2 size;
out vec2 uv;
out vec4 color;
void main() {
    uv = uvIn;
    color = colorIn;
    gl_Position = vec4(pixel / size * 2.0 - 1.0, 0.0, 1.0);
})";

static const char* const plainColor = R"(#version 300 es
precision mediump float;
in vec2 uv;
in vec4 color;
uniform sampler2D picture;
out vec4 result;
void main() { result = texture(picture, uv) * color; })";

static const char* const mixedColor = R"(#version 300 es
precision mediump float;
in vec2 uv;
in vec4 color;
uniform sampler2D picture;
uniform vec4 mixed;
out vec4 result;
void main() {
    result = texture(picture, uv) * color;
    result.rgb = mix(result.rgb, mixed.rgb * result.a, mixed.a);
})";

static unsigned Compile(unsigned program, GLenum stage, const char* text) {
    const unsigned shader = glCreateShader(stage);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    glDeleteShader(shader);  // goes with the program
    return program;
}

static unsigned Link(const char* color) {
    const unsigned program = glCreateProgram();
    Compile(program, GL_VERTEX_SHADER, placing);
    Compile(program, GL_FRAGMENT_SHADER, color);
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("this device's OpenGL does not take the drawing programs");
    return program;
}

Renderer::Program::Program(const char* color)
    : name(Link(color)), size(glGetUniformLocation(name, "size")), mixed(glGetUniformLocation(name, "mixed")) {}

Renderer::Program::~Program() { glDeleteProgram(name); }

static Bitmap WhitePixel() {
    Bitmap white(1, 1);
    std::ranges::fill(white.bytes, 255);
    return white;
}

Renderer::Renderer() : plain(plainColor), mixing(mixedColor), white(WhitePixel()) {
    using Point = Painter::Point;
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    for (const unsigned place : {0, 1, 2}) glEnableVertexAttribArray(place);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Point), at(offsetof(Point, pixel)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Point), at(offsetof(Point, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Point), at(offsetof(Point, color)));
}

Renderer::~Renderer() {
    glDeleteBuffers(1, &buffer);
    glDeleteVertexArrays(1, &vertexArray);
}

// ---- frames ----

bool Renderer::Draw(Painter& painter, Vec2 pixels, Vec2 window) {
    const auto isNews = [](const Painter::Batch& batch) { return batch.texture && !batch.texture->writes.empty(); };
    const bool news = std::ranges::any_of(painter.frame.batches, isNews);
    Picture next{std::move(painter.frame), pixels, window};
    const bool changed = news || !(next == last);
    if (changed) pixels == window ? DrawBatches(next) : DrawEnlarged(next);
    std::swap(next, last);
    painter.frame = std::move(next.frame);  // for its renderbuffer
    return changed;
}

void Renderer::DrawBatches(const Picture& picture) const {
    const auto& [r, g, b, a] = picture.frame.background;
    glViewport(0, 0, static_cast<int>(picture.pixels.x), static_cast<int>(picture.pixels.y));
    glClearColor(r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    const auto& points = picture.frame.points;
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, points.size() * sizeof points[0], points.data(), GL_STREAM_DRAW);
    int first = 0;
    for (const Painter::Batch& batch : picture.frame.batches) {
        const auto& [r, g, b, a] = batch.mixed;
        Use(a > 0 ? mixing : plain, picture);
        if (a > 0) glUniform4f(mixing.mixed, r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f);
        Bind(batch.texture ? *batch.texture : white);
        glDrawArrays(GL_TRIANGLES, first, static_cast<int>(batch.size));
        first += static_cast<int>(batch.size);
    }
}

void Renderer::Use(const Program& program, const Picture& picture) const {
    glUseProgram(program.name);
    glUniform2f(program.size, picture.pixels.x, picture.pixels.y);
}

void Renderer::Bind(const Texture& texture) {
    if (!texture.name) {
        unsigned name = 0;
        glGenTextures(1, &name);
        texture.name = {new unsigned(name), [](const unsigned* old) {
            glDeleteTextures(1, old);
            delete old;
        }};
        glBindTexture(GL_TEXTURE_2D, name);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, texture.width, texture.height);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    glBindTexture(GL_TEXTURE_2D, *texture.name);
    for (const auto& [x, y, part] : std::exchange(texture.writes, {}))
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.bytes.data());
}

// ---- elsewhere than in the window ----

Renderer::Framebuffer::Framebuffer(Vec2 pixels) {
    glGenFramebuffers(1, &name);
    glBindFramebuffer(GL_FRAMEBUFFER, name);
    glGenRenderbuffers(1, &renderbuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, renderbuffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, renderbuffer);
}

Renderer::Framebuffer::~Framebuffer() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteRenderbuffers(1, &renderbuffer);
    glDeleteFramebuffers(1, &name);
}

void Renderer::DrawEnlarged(const Picture& picture) const {
    const Framebuffer framebuffer(picture.pixels);
    DrawBatches(picture);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, static_cast<int>(picture.pixels.x), static_cast<int>(picture.pixels.y), 0, 0,
                      static_cast<int>(picture.window.x), static_cast<int>(picture.window.y), GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
}

Bitmap Renderer::DrawOffscreen(const Painter& painter, Vec2 pixels) const {
    const int width = static_cast<int>(pixels.x), height = static_cast<int>(pixels.y);
    const Framebuffer framebuffer(pixels);
    DrawBatches({painter.frame, pixels, pixels});

    Bitmap lowerRowFirst(width, height), picture(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, lowerRowFirst.bytes.data());
    for (int y = 0; y < height; ++y) std::copy_n(lowerRowFirst.At(0, height - 1 - y), 4 * width, picture.At(0, y));
    return picture;
}

static std::string Fact(GLenum name) { return reinterpret_cast<const char*>(glGetString(name)); }

std::string Renderer::Gpu() const { return Fact(GL_RENDERER); }

std::string Renderer::Api() const { return Fact(GL_VERSION); }

}  // namespace Engine
