// The triangles of a text that has been laid out.
#pragma once

#include "engine/drawing/mesh.h"
#include "engine/text/letter_pictures.h"
#include "engine/text/text_layout.h"

namespace Engine {

struct TextMesh {
    struct Part {
        const Texture* texture;
        Mesh triangles;
    };
    std::vector<Part> parts;          // in drawing order
    std::vector<Ref<Patch>> letters;  // keeps their places in the textures
};

// Letters have this many pixels to a unit. They lie exactly on the pixels of the window if that is also what
// the way there makes of them.
TextMesh MeshOf(const ShapedText&, const TextLayout&, Color, const Transform& toPixels, float pixelsPerUnit,
                LetterPictures&);

}  // namespace Engine
