// What triangles are drawn with, on the canvas and in worlds: a shader, its pictures and its parameters.
//
//     constexpr Shader cutOut{"vec4 Shade() { return Base() * texture(secondPicture, uv2).a; }"};
//     graphic.material = Material{.shader = &cutOut, .secondPicture = mask};
#pragma once

#include "engine/drawing/color.h"
#include "engine/drawing/texture.h"

#include <memory>
#include <span>

namespace Engine {

// GLSL ES 3 with a function `vec4 Shade()`, whose colour is multiplied by its alpha. It may declare uniforms, which
// the material's parameters fill, and finds these:
//
//     vec4 Base()                        the picture times all colours
//     sampler2D picture, secondPicture   with vec2 uv, uv2
//     vec4 color                         the vertex's times the material's
//     vec3 worldPosition, normal         in worlds; the normal as the camera sees it, z towards it, of any length
//     float emission                     in worlds; 1 where the vertex shines by itself
struct Shader {
    const char* code;
};

namespace shaders {
extern const Shader unlit;
extern const Shader toy;  // soft light from the upper left of the viewer, and coloured shades
}

enum class Blend {
    None,  // hides what lies behind; pictures lie on white
    Alpha,
    Add
};

struct Material {
    struct Parameter {
        std::string name;
        std::vector<float> values;  // as many as the uniform has: a float, a vector, or an array of these

        friend bool operator==(const Parameter&, const Parameter&) = default;
    };

    const Shader* shader = &shaders::unlit;  // must outlive the renderer
    Color color = {};
    std::shared_ptr<const Texture> picture = {};  // a graphic brings its own; none is white
    std::shared_ptr<const Texture> secondPicture = {};
    Vec2 uvScale{1, 1}, uvOffset = {};  // of meshes
    Blend blend = Blend::Alpha;
    bool isTwoSided = false;
    std::vector<Parameter> parameters = {};

    void Set(std::string_view name, std::span<const float> values);
    void Set(std::string_view name, std::initializer_list<float> values) { Set(name, std::span(values)); }
    std::uint64_t Version() const;  // of its pictures

    friend bool operator==(const Material&, const Material&) = default;
};

}  // namespace Engine
