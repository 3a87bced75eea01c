// The OpenGL programs of a renderer. Each is compiled when it is first needed, with no more than its use asks for.
#pragma once

#include "engine/drawing/material.h"

#include <map>

namespace Engine {

enum class VertexKind { Canvas, Mesh, SkinnedMesh };

class Program {
public:
    struct Variant {
        const Shader* shader;
        VertexKind vertices;
        bool hasPicture, isSolid, isMixed, hasFog;

        friend auto operator<=>(const Variant&, const Variant&) = default;
    };

    explicit Program(const Variant&);  // throws std::runtime_error with the compiler's words
    Program(const Program&) = delete;
    ~Program();

    void Set(const Material::Parameter&) const;

    const unsigned name;
    const int size, toView, toWorld, projection, up, joints, tint, uvPlace, mixed, fogColor, fogRange;  // uniforms

private:
    int Uniform(const char* uniform) const;
};

class Programs {
public:
    Programs();

    struct Use {
        const Material& material;
        VertexKind vertices;
        const Texture* texture;  // in place of the material's picture
        Rgba mixed;
        bool hasFog = false;
    };
    const Program& Begin(const Use&);  // binds program and textures, and sets blending and the material's uniforms

    void EndFrame();  // gives back the compiler's memory

private:
    bool hasCompiled = false;
    std::map<Program::Variant, Program> compiled;
    const Texture white;  // in place of one that is missing
};

}  // namespace Engine
