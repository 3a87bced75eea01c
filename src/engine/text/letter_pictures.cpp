/*
 * Looks a letter up by font, glyph, style and rounded size and shift, and on the first request
 * draws it and puts it into the shared atlas. When the map has reached its room, pictures that no
 * text holds are dropped before a new one is added.
 */
#include "engine/text/letter_pictures.h"
#include "engine/scene/stage.h"

namespace Engine {

constexpr float stepsOfSize = 8, stepsOfShift = 4;  // in a pixel; finer ones cannot be seen

LetterPictures::LetterPictures(Stage& stage) : atlas(stage.Shared<Atlas>()) {}

// The reference is good until a later call drops the entry; whoever needs the picture longer has
// to keep its patch.
const LetterPictures::Picture& LetterPictures::Get(const Glyph& glyph, FontStyle style, float pixels, float shift) {
    // 20.3 pixels become step 162 and are drawn at 20.25. The shift is rounded down, so 0.6
    // becomes 0.5 and anything below 1 stays below it.
    const Key key{glyph.font, glyph.id, style, static_cast<int>(std::lround(pixels * stepsOfSize)),
                  static_cast<int>(shift * stepsOfShift)};
    const auto known = pictures.find(key);
    if (known != pictures.end()) return known->second;

    if (pictures.size() >= room) DropUnused();
    const Font::Picture drawn = glyph.font->Draw(glyph.id, style, key.size / stepsOfSize, key.shift / stepsOfShift);
    Picture& picture = pictures[key];
    // The empty picture stays in the map, so a space is not drawn again at each request.
    if (drawn.bitmap.width == 0) return picture;
    const Vec2 corner{static_cast<float>(drawn.left), static_cast<float>(drawn.top - drawn.bitmap.height)};
    const Vec2 extent{static_cast<float>(drawn.bitmap.width), static_cast<float>(drawn.bitmap.height)};
    picture = {atlas.Add(drawn.bitmap), {corner, corner + extent}};
    return picture;
}

// What no text holds on to any more. References from here count as one.
void LetterPictures::DropUnused() {
    std::erase_if(pictures, [](const auto& entry) {
        const Ref<Patch>& patch = entry.second.patch;
        return !patch || patch.Block()->strong == 1;
    });
    // Room for twice of what is in use, so that a full map of needed pictures is not searched at
    // every new letter.
    room = std::max<std::size_t>(1000, 2 * pictures.size());
}

}  // namespace Engine
