// Shows a sprite, or a plain rectangle as long as it has none. Another sprite takes the place of the last one as soon
// as its pixels are there, so that nothing vanishes for a moment.
#pragma once

#include "engine/drawing/graphic.h"
#include "engine/drawing/sprites.h"

namespace Engine {

class Picture : public Graphic {
    DESCRIBED
public:
    enum class Kind {
        Plain,   // stretched
        Sliced,  // stretched, but the sprite's borders keep their shape
        Tiled    // repeated at its own size
    };
    enum class Fit {
        Stretched,
        Inside,  // as large as it can be without losing its shape
        Cover    // as small as it can be, cut off at the node's edges
    };
    enum class Side { Left, Right, Bottom, Top };

    Ref<Sprite> sprite;
    Ref<Sprite> overrideSprite;  // shown in its place as long as there is one
    Kind kind = Kind::Plain;
    Fit fit = Fit::Stretched;
    Vec2 focus{0.5f, 0.5f};   // which share of what does not fit is cut off at the left and at the bottom
    Rect uv{{0, 0}, {1, 1}};  // the part of the sprite that is shown; it repeats beyond its edges
    float filled = 1;         // how much of the picture there is, counted from one side
    Side filledFrom = Side::Left;

private:
    const Ref<Sprite>& Shown() const { return overrideSprite ? overrideSprite : sprite; }
    Paint Build(Mesh&, float scale) override;
    Paint BuildFrom(Sprite&, Mesh&, float scale);  // without a texture as long as it has no pixels
    float PreferredLength(Axis) const override;
    std::string InWords() const override { return Shown() ? Shown()->name : ""; }

    float lastScale = 0;
    Weak<Sprite> lastSeen;
    long lastFrame = 0;
};

}  // namespace Engine
