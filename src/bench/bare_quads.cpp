#include "bench/bare_quads.h"

#include <GLES3/gl3.h>

#include <cstddef>

static constexpr int side = 48;

static void Compile(unsigned program, GLenum stage, const char* text) {
    const unsigned shader = glCreateShader(stage);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
}

static unsigned MakeProgram(int width, int height) {
    const unsigned program = glCreateProgram();
    Compile(program, GL_VERTEX_SHADER, R"(#version 300 es
layout(location = 0) in vec2 place; layout(location = 1) in vec2 uvIn; layout(location = 2) in vec4 colorIn;
uniform vec2 size; out vec2 uv; out vec4 color;
void main() { uv = uvIn; color = colorIn; gl_Position = vec4(place / size * 2.0 - 1.0, 0, 1); })");
    Compile(program, GL_FRAGMENT_SHADER, R"(#version 300 es
precision mediump float; in vec2 uv; in vec4 color; uniform sampler2D picture; out vec4 result;
void main() { result = texture(picture, uv) * color; })");
    glLinkProgram(program);
    glUseProgram(program);
    glUniform2f(glGetUniformLocation(program, "size"), static_cast<float>(width), static_cast<float>(height));
    return program;
}

static unsigned MakeTexture() {
    const std::vector<std::uint8_t> pixels(4 * side * side, 200);
    unsigned name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, side, side, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    return name;
}

BareQuads::BareQuads(int width, int height, int count)
    : width(width), height(height), program(MakeProgram(width, height)), texture(MakeTexture()), vertices(4 * count) {
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(2, buffers);
    std::vector<std::uint16_t> corners;
    for (int quad = 0; quad < count; ++quad)
        for (const int corner : {0, 1, 2, 2, 1, 3}) corners.push_back(static_cast<std::uint16_t>(4 * quad + corner));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * 2, corners.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[1]);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    for (const unsigned place : {0, 1, 2}) glEnableVertexAttribArray(place);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(0));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void BareQuads::Draw(int frame) {
    const int count = static_cast<int>(vertices.size()) / 4;
    for (int quad = 0; quad < count; ++quad) {
        const auto x = static_cast<float>((quad * 37 + frame) % width);
        const auto y = static_cast<float>((quad * 91 + frame) % height);
        for (int corner = 0; corner < 4; ++corner) {
            const float u = static_cast<float>(corner & 1), v = static_cast<float>(corner >> 1);
            vertices[4 * quad + corner] = {x + u * side, y + v * side, u, v, {255, 200, 100, 255}};
        }
    }
    Begin(vertices);
    glDrawElements(GL_TRIANGLES, 6 * count, GL_UNSIGNED_SHORT, nullptr);
}

void BareQuads::DrawTriangles(const std::vector<Vertex>& triangles) {
    glEnable(GL_BLEND);
    Begin(triangles);
    glDrawArrays(GL_TRIANGLES, 0, static_cast<int>(triangles.size()));
}

void BareQuads::Begin(const std::vector<Vertex>& drawn) {
    glUseProgram(program);
    glBindTexture(GL_TEXTURE_2D, texture);
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[1]);
    glViewport(0, 0, width, height);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBufferData(GL_ARRAY_BUFFER, drawn.size() * sizeof(Vertex), drawn.data(), GL_STREAM_DRAW);
}
