// A picture to show. Its pixels are made when it is drawn, for the size that it then has on the screen.
#pragma once

#include "engine/drawing/artwork.h"
#include "engine/drawing/atlas.h"

namespace Engine {

class Sprite : public RefTarget {
public:
    explicit Sprite(Artwork);
    explicit Sprite(std::shared_ptr<const Texture>);  // that somebody else fills, such as a video

    const Artwork artwork;
    std::string name;  // such as things/apple
    Vec2 size;         // in canvas units, where nothing stretches it
    Vec2 pivot{0.5f, 0.5f};
    Edges borders;  // keep their shape when a Picture stretches the rest

    bool IsCornerTransparent() const;  // the lower left pixel

private:
    friend class Sprites;

    struct Pixels {
        float scale;  // pixels to a unit
        std::shared_ptr<const Texture> texture;
        Ref<Patch> patch;  // of the atlas, in place of an own texture
        Rect place;        // within the whole sprite
        std::size_t bytes = 0;
        long lastFrame = 0;  // that showed them
    };

    std::vector<Pixels> pixels;  // at several sizes
    bool isBeingDrawn = false;
};

}  // namespace Engine
