#include "bench/bare_meshes.h"

#include <GLES3/gl3.h>

using namespace Engine;

static const char* const vertexCode = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normalIn;
layout(location = 2) in vec4 colorIn;
layout(location = 3) in float emissionIn;
layout(location = 4) in vec4 joint;
layout(location = 5) in vec4 weight;
uniform mat4x3 joints[33], toView;
uniform mat4 projection;
out vec3 normal;
out vec4 color;
out float emission;
void main() {
    vec4 point = vec4(position, 1.0), facing = vec4(normalIn, 0.0);
    if (isSkinned) {
        mat4x3 skin = weight.x * joints[int(joint.x)] + weight.y * joints[int(joint.y)]
                    + weight.z * joints[int(joint.z)] + weight.w * joints[int(joint.w)];
        point.xyz = skin * point;
        facing.xyz = skin * facing;
    }
    normal = toView * facing * vec3(1.0, 1.0, -1.0);
    color = colorIn;
    emission = emissionIn;
    gl_Position = projection * vec4(toView * point, 1.0);
})";

static const char* const fragmentCode = R"(
precision highp float;
in vec3 normal;
in vec4 color;
in float emission;
out vec4 result;
vec4 Base() { return color; }
)";

static unsigned Link(bool isSkinned) {
    const std::string head = std::string("#version 300 es\nconst bool isSkinned = ") + (isSkinned ? "true;" : "false;");
    const std::pair<GLenum, std::string> stages[] = {
        {GL_VERTEX_SHADER, head + vertexCode},
        {GL_FRAGMENT_SHADER, head + fragmentCode + shaders::toy.code + "void main() { result = Shade(); }"}};
    const unsigned program = glCreateProgram();
    for (const auto& [stage, code] : stages) {
        const unsigned shader = glCreateShader(stage);
        const char* const text = code.c_str();
        glShaderSource(shader, 1, &text, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }
    glLinkProgram(program);
    return program;
}

static unsigned Upload(const TriangleMesh& mesh) {
    unsigned array = 0, buffers[2];
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, std::span(mesh.vertices).size_bytes(), mesh.vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(mesh.indices).size_bytes(), mesh.indices.data(), GL_STATIC_DRAW);
    unsigned location = 0;
    const auto add = [&](int size, GLenum type, bool isNormalized, std::size_t offset) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location++, size, type, isNormalized, sizeof(MeshVertex),
                              reinterpret_cast<void*>(offset));
    };
    add(3, GL_FLOAT, false, offsetof(MeshVertex, position));
    add(3, GL_FLOAT, false, offsetof(MeshVertex, normal));
    add(4, GL_UNSIGNED_BYTE, true, offsetof(MeshVertex, color));
    add(1, GL_FLOAT, false, offsetof(MeshVertex, emission));
    add(4, GL_UNSIGNED_BYTE, false, offsetof(MeshVertex, joints));
    add(4, GL_UNSIGNED_BYTE, true, offsetof(MeshVertex, weights));
    return array;
}

static unsigned MakeFramebuffer(int width, int height) {
    unsigned framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    const std::pair<GLenum, GLenum> parts[] = {{GL_COLOR_ATTACHMENT0, GL_RGBA8},
                                               {GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24}};
    for (const auto& [attachment, format] : parts) {
        unsigned renderbuffer = 0;
        glGenRenderbuffers(1, &renderbuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, renderbuffer);
        glRenderbufferStorage(GL_RENDERBUFFER, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, renderbuffer);
    }
    return framebuffer;
}

BareMeshes::BareMeshes(const Pass& drawn) : pass(drawn), programs{Link(false), Link(true)} {
    for (const DrawCall& call : pass.calls) vertexArrays.push_back(Upload(*call.mesh));
}

void BareMeshes::Draw(int width, int height) const {
    if (!framebuffer) framebuffer = MakeFramebuffer(width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CCW);
    glDepthMask(GL_TRUE);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    for (std::size_t i = 0; const DrawCall& call : pass.calls) {
        const unsigned program = programs[call.joints.count > 0];
        const Transform toView = pass.view * call.toWorld;
        glUseProgram(program);
        glUniformMatrix4x3fv(glGetUniformLocation(program, "toView"), 1, GL_FALSE, &toView.right.x);
        glUniformMatrix4fv(glGetUniformLocation(program, "projection"), 1, GL_FALSE, pass.projection.columns.data());
        if (call.joints.count > 0)
            glUniformMatrix4x3fv(glGetUniformLocation(program, "joints"), static_cast<int>(call.joints.count), GL_FALSE,
                                 &pass.joints[call.joints.first].right.x);
        glBindVertexArray(vertexArrays[i++]);
        glDrawElements(GL_TRIANGLES, static_cast<int>(call.mesh->indices.size()), GL_UNSIGNED_INT, nullptr);
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}
