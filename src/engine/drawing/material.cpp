#include "engine/drawing/material.h"

namespace Engine {

const Shader shaders::unlit{"vec4 Shade() { return Base(); }"};

const Shader shaders::toy{R"(
const vec3 light = normalize(vec3(-0.45, 0.65, 0.6));
vec4 Shade() {
    vec4 base = Base();
    float facing = dot(normalize(normal), light);
    vec3 shade = base.rgb * mix(base.rgb, vec3(1.0), 0.6) * vec3(0.86, 0.84, 0.93);
    vec3 lit = mix(shade, base.rgb, 0.7 * smoothstep(0.0, 0.3, facing) + 0.3 * smoothstep(-0.6, 0.9, facing));
    lit = mix(lit, vec3(base.a), 0.14 * smoothstep(0.86, 0.98, facing));
    return vec4(mix(lit, base.rgb, emission), base.a);
})"};

void Material::Set(std::string_view name, std::span<const float> values) {
    auto parameter = std::ranges::find(parameters, name, &Parameter::name);
    if (parameter == parameters.end()) parameter = parameters.insert(parameter, {std::string(name), {}});
    parameter->values.assign(values.begin(), values.end());
}

std::uint64_t Material::Version() const {
    return std::max(picture ? picture->Version() : 0, secondPicture ? secondPicture->Version() : 0);
}

}  // namespace Engine
