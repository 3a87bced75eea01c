// Pictures of letters, each drawn for the size in pixels at which it is shown, so that it is always sharp.
// All texts of a stage share stage.Shared<LetterPictures>().
#pragma once

#include "engine/drawing/atlas.h"
#include "engine/text/font.h"

#include <map>

namespace Engine {

class Stage;

class LetterPictures {
public:
    explicit LetterPictures(Stage&);

    static constexpr float largest = 400;  // pixels; draw a larger letter with the picture of this size

    struct Picture {
        Ref<Patch> patch;  // null for spaces
        Rect rect;         // in pixels from the pen
    };

    // With the pen this part of a pixel to the right of a whole one.
    const Picture& Get(const Glyph&, FontStyle, float pixels, float shift);

private:
    struct Key {
        const Font* font;
        unsigned id;
        FontStyle style;
        int size, shift;  // in small steps

        friend auto operator<=>(const Key&, const Key&) = default;
    };

    void DropUnused();

    Atlas& atlas;
    std::map<Key, Picture> pictures;
    std::size_t room = 1000;
};

}  // namespace Engine
