// How the pieces of a jigsaw are drawn. Their outlines come from one mask, an atlas of 3 by 3 shapes.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"
#include "engine/drawing/sprite.h"

namespace Kelmo::App::Mission {

Material PieceMaterial(const Sprite& masks);  // keeps of a picture what lies within the mask

// A part of a picture, or without one a plain colour, in the shape of a piece.
class PuzzleQuad : public Graphic {
    DESCRIBED
public:
    Ref<Sprite> picture;
    Rect pictureUv, maskUv;  // from the lower left

private:
    Paint Build(Mesh&, float scale) override;

    float lastScale = 0;
};

// The shadows of all pieces on its node. They lie below all of these, so that joined pieces do not shade each other.
class PuzzleShadows : public Graphic {
    DESCRIBED
    Paint Build(Mesh&, float scale) override;
};

}  // namespace Kelmo::App::Mission
