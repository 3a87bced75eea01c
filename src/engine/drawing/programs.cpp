#include "engine/drawing/programs.h"
#include "engine/drawing/triangle_mesh.h"

#include <GLES3/gl3.h>

#include <stdexcept>
#include <utility>

namespace Engine {

// ---- what stands round a shader ----

static const char* const canvasVertices = R"(
layout(location = 0) in vec2 pixel;
layout(location = 1) in vec2 uvIn;
layout(location = 2) in vec4 colorIn;
layout(location = 3) in vec2 uv2In;
uniform vec2 size;
uniform vec4 tint;
out vec2 uv, uv2;
out vec4 color;
void main() {
    uv = uvIn;
    uv2 = uv2In;
    color = colorIn * tint;
    gl_Position = vec4(pixel / size * 2.0 - 1.0, 0.0, 1.0);
})";

static const char* const meshVertices = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normalIn;
layout(location = 2) in vec2 uvIn;
layout(location = 3) in vec4 colorIn;
layout(location = 4) in vec2 uv2In;
layout(location = 5) in float emissionIn;
#ifdef SKINNED
layout(location = 6) in vec4 joint;
layout(location = 7) in vec4 weight;
uniform mat4x3 joints[MOST_JOINTS];
#endif
uniform mat4x3 toView, toWorld;
uniform mat4 projection;
uniform float up;
uniform vec4 tint, uvPlace;
uniform vec2 fogRange;
out vec2 uv, uv2;
out vec4 color;
out vec3 normal, worldPosition;
out float emission, fog;
void main() {
    vec4 point = vec4(position, 1.0), facing = vec4(normalIn, 0.0);
#ifdef SKINNED
    mat4x3 skin = weight.x * joints[int(joint.x)] + weight.y * joints[int(joint.y)]
                + weight.z * joints[int(joint.z)] + weight.w * joints[int(joint.w)];
    point.xyz = skin * point;
    facing.xyz = skin * facing;
#endif
    vec3 seen = toView * point;
    uv = uvIn * uvPlace.xy + uvPlace.zw;
    uv2 = uv2In;
    color = colorIn * tint;
    normal = toView * facing * vec3(1.0, 1.0, -1.0);
    worldPosition = toWorld * point;
    emission = emissionIn;
    fog = (seen.z - fogRange.x) * fogRange.y;
    gl_Position = projection * vec4(seen, 1.0);
    gl_Position.y *= up;
})";

static const char* const beforeShader = R"(
#ifdef CANVAS
precision mediump float;
const vec3 normal = vec3(0.0, 0.0, 1.0), worldPosition = vec3(0.0);
const float emission = 0.0;
#else
precision highp float;
in vec3 normal, worldPosition;
in float emission, fog;
#endif
in vec2 uv, uv2;
in vec4 color;
uniform sampler2D picture, secondPicture;
vec4 Base() {
#if !defined PICTURE
    return color;
#elif defined SOLID
    vec4 texel = texture(picture, uv);
    return (texel + (1.0 - texel.a)) * color;
#else
    return texture(picture, uv) * color;
#endif
}
)";

static const char* const afterShader = R"(
uniform vec4 mixed;
uniform vec3 fogColor;
out vec4 result;
void main() {
    result = Shade();
#ifdef SOLID
    result.a = 1.0;
#endif
#ifdef MIXED
    result.rgb = mix(result.rgb, mixed.rgb * result.a, mixed.a);
#endif
#ifdef FOG
    result.rgb = mix(result.rgb, fogColor * result.a, clamp(fog, 0.0, 1.0));
#endif
})";

static std::string HeadOf(const Program::Variant& variant) {
    const std::pair<bool, const char*> switches[] = {
        {variant.vertices == VertexKind::Canvas, "CANVAS"},
        {variant.vertices == VertexKind::SkinnedMesh, "SKINNED"},
        {variant.hasPicture, "PICTURE"},
        {variant.isSolid, "SOLID"},
        {variant.isMixed, "MIXED"},
        {variant.hasFog, "FOG"},
    };
    std::string head = "#version 300 es\n#define MOST_JOINTS " + std::to_string(mostJoints) + "\n";
    for (const auto& [isOn, name] : switches)
        if (isOn) head += std::string("#define ") + name + "\n";
    return head;
}

// ---- one program ----

// Returns what the compiler has to say.
static std::string Compile(unsigned program, GLenum stage, const std::string& code) {
    const unsigned shader = glCreateShader(stage);
    const char* const text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    char words[1000] = "";
    glGetShaderInfoLog(shader, sizeof words, nullptr, words);
    glAttachShader(program, shader);
    glDeleteShader(shader);  // goes with the program
    return words;
}

static unsigned Link(const Program::Variant& variant) {
    const unsigned program = glCreateProgram();
    const std::string head = HeadOf(variant);
    const char* const vertices = variant.vertices == VertexKind::Canvas ? canvasVertices : meshVertices;
    const std::string words =
        Compile(program, GL_VERTEX_SHADER, head + vertices) +
        Compile(program, GL_FRAGMENT_SHADER, head + beforeShader + variant.shader->code + afterShader);
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return program;
    glDeleteProgram(program);
    throw std::runtime_error("this device's OpenGL does not take a shader: " + words);
}

Program::Program(const Variant& variant)
    : name(Link(variant)), size(Uniform("size")), toView(Uniform("toView")), toWorld(Uniform("toWorld")),
      projection(Uniform("projection")), up(Uniform("up")), joints(Uniform("joints")), tint(Uniform("tint")),
      uvPlace(Uniform("uvPlace")), mixed(Uniform("mixed")), fogColor(Uniform("fogColor")),
      fogRange(Uniform("fogRange")) {
    glUseProgram(name);
    glUniform1i(Uniform("secondPicture"), 1);
}

Program::~Program() { glDeleteProgram(name); }

int Program::Uniform(const char* uniform) const { return glGetUniformLocation(name, uniform); }

// A parameter that the shader does not use is no mistake: compilers drop what has no effect.
void Program::Set(const Material::Parameter& parameter) const {
    const char* const uniform = parameter.name.c_str();
    unsigned index = GL_INVALID_INDEX;
    glGetUniformIndices(name, 1, &uniform, &index);
    if (index == GL_INVALID_INDEX) return;
    int type = 0;
    glGetActiveUniformsiv(name, 1, &index, GL_UNIFORM_TYPE, &type);
    const int location = Uniform(uniform), count = static_cast<int>(parameter.values.size());
    switch (type) {
        case GL_FLOAT: return glUniform1fv(location, count, parameter.values.data());
        case GL_FLOAT_VEC2: return glUniform2fv(location, count / 2, parameter.values.data());
        case GL_FLOAT_VEC3: return glUniform3fv(location, count / 3, parameter.values.data());
        case GL_FLOAT_VEC4: return glUniform4fv(location, count / 4, parameter.values.data());
    }
}

// ---- all of them ----

static Bitmap WhitePixel() {
    Bitmap white(1, 1);
    std::ranges::fill(white.bytes, 255);
    return white;
}

Programs::Programs() : white(WhitePixel()) {}

static void SetBlending(Blend blend) {
    if (blend == Blend::None) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    if (blend == Blend::Alpha) return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
}

const Program& Programs::Begin(const Use& use) {
    const Material& material = use.material;
    const Texture* const picture = use.texture ? use.texture : material.picture.get();
    const bool isOnCanvas = use.vertices == VertexKind::Canvas;  // which gets by with one program that way
    const Program::Variant variant{.shader = material.shader,
                                   .vertices = use.vertices,
                                   .hasPicture = picture || isOnCanvas,
                                   .isSolid = material.blend == Blend::None && !isOnCanvas,
                                   .isMixed = use.mixed.a > 0,
                                   .hasFog = use.hasFog};
    const auto [entry, isNew] = compiled.try_emplace(variant, variant);
    hasCompiled |= isNew;
    const Program& program = entry->second;
    glUseProgram(program.name);
    SetBlending(material.blend);

    if (material.shader != &shaders::unlit) {
        glActiveTexture(GL_TEXTURE1);
        (material.secondPicture ? *material.secondPicture : white).Bind();
        glActiveTexture(GL_TEXTURE0);
    }
    (picture ? *picture : white).Bind();

    const auto [red, green, blue, alpha] = material.color;
    glUniform4f(program.tint, red * alpha, green * alpha, blue * alpha, alpha);
    glUniform4f(program.uvPlace, material.uvScale.x, material.uvScale.y, material.uvOffset.x, material.uvOffset.y);
    glUniform4f(program.mixed, use.mixed.r / 255.0f, use.mixed.g / 255.0f, use.mixed.b / 255.0f, use.mixed.a / 255.0f);
    for (const Material::Parameter& parameter : material.parameters) program.Set(parameter);
    return program;
}

void Programs::EndFrame() {
    if (std::exchange(hasCompiled, false)) glReleaseShaderCompiler();
}

}  // namespace Engine
