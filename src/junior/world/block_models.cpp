/*
 * Turns the blocks that the server sends into blocks that can be drawn or read. Colour texts of
 * both kinds of model go through one parser, which knows names, short hex and long hex.
 * ShapeSpriteMap collects its pictures when it is built, and a ShapeBlockModel looks up its pair
 * there in its own constructor, so the map has to exist first.
 */
#include "junior/world/block_models.h"
#include "core/utilities/extensions.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

DESCRIBE(ColorModel, json<&T::hex>())
DESCRIBE(BuildingBlockModel, json<&T::id, &T::type, &T::color, &T::text, &T::audio_url>())

static constexpr Color noColor{0, 0, 0, 0};

// As HTML has them.
static constexpr std::pair<const char*, const char*> namedColors[] = {
    {"aqua", "00FFFF"}, {"black", "000000"}, {"blue", "0000FF"}, {"brown", "A52A2A"},
    {"cyan", "00FFFF"}, {"darkblue", "00008B"}, {"fuchsia", "FF00FF"}, {"gray", "808080"},
    {"green", "008000"}, {"grey", "808080"}, {"lightblue", "ADD8E6"}, {"lime", "00FF00"},
    {"magenta", "FF00FF"}, {"maroon", "800000"}, {"navy", "000080"}, {"olive", "808000"},
    {"orange", "FFA500"}, {"pink", "FFC0CB"}, {"purple", "800080"}, {"red", "FF0000"},
    {"silver", "C0C0C0"}, {"teal", "008080"}, {"white", "FFFFFF"}, {"yellow", "FFFF00"},
};

// Tries the names first and leaves what is left to ColorFromHex. The result is empty where that
// can't read the text either, and the callers turn this into transparent black.
static std::optional<Color> ColorFromHtml(const std::string& text) {
    for (const auto [name, hex] : namedColors)
        if (ToLower(text) == name) return ColorFromHex(hex);
    // The sizes count the '#', so 4 and 5 stand for three and four digits. Other lengths, and
    // texts without '#', are passed on as they are.
    if (!text.starts_with('#') || (text.size() != 4 && text.size() != 5)) return ColorFromHex(text);
    std::string full;  // "#F80" is short for "#FF8800"
    for (const char digit : text.substr(1)) full.append(2, digit);
    return ColorFromHex(full);
}

Color ColorModel::Color() const { return ColorFromHtml(hex).value_or(noColor); }

Color BuildingBlockModel::Color() const { return color ? color->Color() : noColor; }

// ---- shapes ----

void ShapeSpriteMap::InitMap(Sprites& sprites) {
    using enum ShapeType;
    for (const ShapeType shapeType : {Circle, Square, Triangle, Hexagon, Star, Oval, Rectangle}) {
        const std::string name = "junior/build/shape-" + ToLower(NameOf(shapeType));
        // Circle, for example, gets "junior/build/shape-circle" and
        // "junior/build/shape-circle-edge".
        typeToSpriteMap[shapeType] = {sprites.Get(name), sprites.Get(name + "-edge")};
    }
}

ShapeSpriteEntry ShapeSpriteMap::GetSprite(const std::string& shapeName) const {
    if (const auto shapeType = FindValueIgnoringCase<ShapeType>(shapeName)) return GetSprite(*shapeType);
    Log().Error("Shape name '{0}' is not a valid ShapeType.", shapeName);
    return {};
}

ShapeSpriteEntry ShapeSpriteMap::GetSprite(ShapeType shapeType) const {
    const ShapeSpriteEntry entry = GetValueOrDefault(typeToSpriteMap, shapeType);
    // One check covers both cases: a shape that is not in the map gives an empty entry, and one
    // whose picture was not found has a null sprite.
    if (!entry.sprite) Log().Error("Shape name '{0}' doesn't have a sprite.", shapeType);
    return entry;
}

// Text and audio_url are not taken over, so HasAudio() is false for a shape. A type that names no
// shape leaves Shape and Edge null.
ShapeBlockModel::ShapeBlockModel(const BuildingBlockModel& sent, const ShapeSpriteMap& shapeSpriteMap) {
    id = sent.id;
    type = sent.type;
    color = sent.color;
    const ShapeSpriteEntry entry = shapeSpriteMap.GetSprite(type);
    Shape = entry.sprite;
    Edge = entry.edge;
}

Color ShapeBlockModel::TryGetColor() const {
    // SetColor fills the same cache, so a colour set there wins over the sent one, even where none
    // was sent. A text that can't be parsed leaves the cache empty, and the next call parses and
    // logs again.
    if (color_cached) return *color_cached;
    if (!color || color->hex.empty()) {
        Log().Error("Color model is missing or hex is empty");
        return noColor;
    }
    color_cached = ColorFromHtml(color->hex);
    if (!color_cached) Log().Error("Error parsing {0}", color->hex);
    return color_cached.value_or(noColor);
}

// ---- letters ----

GraphemeBlockModel::GraphemeBlockModel(const BuildingBlockModel& sent) {
    // Type and color stay unset here, so Color() gives transparent black for a letter.
    id = sent.id;
    text = sent.text;
    audio_url = sent.audio_url;
}

}  // namespace Kelmo::Junior
