/*
 * Takes a text from its words to triangles in steps: characters with their looks, then a layout in
 * the node's rectangle, then a mesh. Each step is remembered and redone only when its causes
 * change, and a later step takes the age of the earlier one as a cause instead of comparing its
 * content. That age has to be read after the earlier step was asked for, or it would be out of
 * date. Sizes, links and drawing all start from these results.
 */
#include "engine/text/text.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/text/fonts.h"

#include <algorithm>

namespace Engine {

DESCRIBE(Text,
    extends<Graphic>(),
    property<&T::text, &T::hasTags, &T::keepsHeight, &T::continues>(),
    part<&T::style, &TextStyle::font>("font"),
    part<&T::style, &TextStyle::size>("size"),
    part<&T::style, &TextStyle::smallestSize>("smallestSize"),
    part<&T::style, &TextStyle::bold>("bold"),
    part<&T::style, &TextStyle::italic>("italic"),
    part<&T::style, &TextStyle::alignment>("alignment"),
    part<&T::style, &TextStyle::lineSpacing>("lineSpacing"),
    part<&T::style, &TextStyle::wraps>("wraps"),
    part<&T::style, &TextStyle::overflow>("overflow"))

static bool IsEmoji(char32_t c) { return c >= 0x1F300 && c < 0x1FB00; }

// U+1F31F is the sprite "emoji/1f31f", if there is one.
static std::string NameOfEmoji(char32_t c, Sprites& sprites) {
    // The longest name, with eight digits, needs 15 places including the final zero.
    char name[16];
    std::snprintf(name, sizeof(name), "emoji/%x", static_cast<unsigned>(c));
    try {
        return sprites.Find(name)->name;
    } catch (const std::invalid_argument&) {
        // No such sprite: the empty name makes ShowSprites leave the character to the font.
        return {};
    }
}

const ShapedText& Text::Characters() const {
    // A text that continues another one shows that one's words, in its own style and from Begin()
    // on.
    const std::string& words = continues ? continues->text : text;
    const FontStyle letters{style.bold, style.italic};
    return shaped.Get(std::tie(words, style.font, letters, hasTags), [&] {
        const Ref<Font> font = style.font ? style.font : node->stage.Shared<Fonts>().Any();
        RichText text = hasTags ? ReadTags(words) : WithoutTags(words);
        Sprites& sprites = node->stage.Shared<Sprites>();
        // Texts without emoji, found by one pass, are spared having their spans cut anew.
        if (std::ranges::any_of(text.characters, IsEmoji))
            ShowSprites(text, [&](char32_t c) { return IsEmoji(c) ? NameOfEmoji(c, sprites) : ""; });
        return ShapedText(std::move(text), font, letters);
    });
}

const TextLayout& Text::Layout() const {
    const ShapedText& characters = Characters();
    const std::size_t begin = Begin();
    return layout.Get(std::tuple(shaped.Age(), style, node->rect, begin),
                      [&] { return TextLayout(characters, style, node->rect, begin); });
}

// With no characters left from Begin() on there are no lines, whatever the layout holds.
std::size_t Text::LineCount() const { return Begin() < Characters().characters.size() ? Layout().lines.size() : 0; }

float Text::RightEdge() const { return std::ranges::max(Layout().lines, {}, &TextLine::Right).Right(); }

Vec2 Text::PreferredSize(float width) const {
    const ShapedText& characters = Characters();
    const std::size_t begin = Begin();
    // Two results are kept, one for limited widths and one for practically unlimited ones.
    // PreferredLength asks for both in turn, and with a single place each would push out the
    // other.
    auto& known = preferred[width < 1e9f];
    return known.Get(std::tuple(shaped.Age(), style, width, begin),
                     [&] { return MeasureText(characters, style, width, begin); });
}

// The height depends on the width, which the layout has settled by then.
float Text::PreferredLength(Axis axis) const {
    return axis == &Vec2::x ? PreferredSize().x : PreferredSize(node->rect.Size().x).y;
}

std::string Text::LinkAt(Vec2 onStage) const {
    const auto character = Layout().CharacterAt(node->toStage.Inverse() * onStage);
    if (!character) return {};
    // The first span that ends after the character is the one it is in: with ends at 3 and 7,
    // character 3 belongs to the second. Spans cover all characters, so one is found.
    return std::ranges::upper_bound(Characters().spans, *character, {}, &Span::end)->look.link;
}

std::string Text::InWords() const {
    std::string words;
    // A line break is written as a backslash and an n, which keeps the result on one line.
    for (const char32_t c : Characters().characters) c == '\n' ? void(words += "\\n") : Append(words, c);
    return words;
}

// ---- drawing ----

// While a text moves or grows, its letters keep the pixels that they have, unless these are far too few; once it
// rests, they become sharp.
void Text::Draw(Painter& painter) {
    const Transform place = painter.ToPixels(node->toStage);
    // Resting means being drawn at the very place of the last drawing.
    const bool rests = std::exchange(lastPlace, place) == place;
    const float due = painter.PixelsPerUnit(node->toStage);
    // Letters made for 2 pixels per unit serve a growing text up to 3; beyond that they are made
    // anew.
    if (rests || sharpness == 0 || due > 1.5f * sharpness) {
        sharpPlace = place;
        sharpness = due;
        // A text that starts small and grows gets letters for the stage's own scale at once,
        // instead of several times on its way.
        if (!rests && !node->WorldNode()) sharpness = std::max(sharpness, painter.PixelsPerUnit({}));
    }
    const ShapedText& characters = Characters();
    const TextLayout& places = Layout();
    // While the text moves, sharpPlace and sharpness stay as they are, so the same triangles are
    // drawn at another place without being rebuilt.
    const TextMesh& triangles = mesh.Get(std::tuple(layout.Age(), color, sharpPlace, sharpness), [&] {
        return MeshOf(characters, places, color, sharpPlace, sharpness, node->stage.Shared<LetterPictures>());
    });
    for (const auto& [texture, letters] : triangles.parts) DrawMesh(painter, letters, {.texture = texture}, true);
    const auto& inLine = sprites.Get(std::tuple(shaped.Age()), [&] {
        std::vector<std::pair<std::size_t, Ref<Sprite>>> found;
        for (const Span& span : characters.spans)
            for (std::size_t i = span.begin; i < span.end && !span.look.sprite.empty(); ++i)
                found.emplace_back(i, node->stage.Shared<Sprites>().Get(span.look.sprite));
        return found;
    });
    for (const auto& [character, sprite] : inLine) DrawSprite(painter, *sprite, character, !rests);
}

// As high as a capital letter and what goes above and below it.
void Text::DrawSprite(Painter& painter, Sprite& sprite, std::size_t character, bool isMoving) {
    constexpr float height = 1, middle = 0.33f;  // in sizes, from the baseline
    const TextLayout& places = Layout();
    const TextLine& line = places.lines[places.LineOf(character)];
    if (character < line.begin || character >= line.end) return;  // cut off

    // The width of the picture's character goes back to the size of the letters around it,
    // including any size tag.
    const float size = places.widths[character] / spriteAdvance;
    const Vec2 centre{places.lefts[character] + places.widths[character] / 2, line.baseline + middle * size};
    // The longer side fills the height: at size 50, a sprite of 200 by 100 becomes 50 by 25.
    const float scale = height * size / std::max(sprite.size.x, sprite.size.y);
    const Vec2 extent = sprite.size * scale, corner = centre - extent * 0.5f;
    const auto [texture, area, part] = node->stage.Shared<Sprites>().PixelsOf(sprite, scale * sharpness, isMoving);
    if (!texture) return;
    // `part` is given in shares of the sprite, so a picture that covers only some of it still
    // lands in the right place.
    const auto at = [&](Vec2 share) { return corner + Vec2{share.x * extent.x, share.y * extent.y}; };
    Mesh picture;
    // White keeps the sprite's own colors; from the text's color it takes only the alpha.
    AddRectangle(picture, {at(part.min), at(part.max)}, {{0, 0}, {1, 1}}, Color{1, 1, 1, color.a});
    DrawMesh(painter, picture, {.texture = texture, .area = area}, true);
}

}  // namespace Engine
