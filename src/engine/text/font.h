// One typeface: which glyphs a text becomes, how far they reach, and what they look like.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/objects/ref.h"
#include "engine/scene/geometry.h"

#include <filesystem>
#include <string_view>

namespace Engine {

class Font;

// Made from the plain letters.
struct FontStyle {
    bool bold = false, italic = false;

    friend auto operator<=>(FontStyle, FontStyle) = default;
};

// Lengths are parts of the text's size, so that a text is shaped once for all sizes.
struct Glyph {
    const Font* font;
    unsigned id;
    unsigned character;  // index of the one that it belongs to; accents may add glyphs to a character
    Vec2 offset;         // from where that character begins, on the baseline
    unsigned span = 0;   // index of the rich text's
};

struct Glyphs {
    std::vector<Glyph> glyphs;    // in the order of the characters
    std::vector<float> advances;  // of every character
};

class Font : public RefTarget {
public:
    // A broken file gives a font that draws nothing.
    explicit Font(const std::filesystem::path& file, Ref<Font> fallback = {});
    ~Font();

    bool IsBroken() const { return !face; }
    bool Has(char32_t) const;

    float ascent = 0.9f, descent = 0.3f;  // of a line, above and below the baseline

    // Adds what a part of the text needs.
    void Shape(std::u32string_view text, std::size_t begin, std::size_t end, FontStyle, Glyphs&) const;

    struct Reach {
        float low, high;  // above the baseline
    };
    Reach ReachOf(unsigned glyph) const;

    struct Picture {
        Bitmap bitmap;          // white, with an empty border
        int left = 0, top = 0;  // of its upper left corner, from the pen
    };
    Picture Draw(unsigned glyph, FontStyle, float pixels, float shift) const;  // `shift` is a part of a pixel

private:
    struct Face;

    bool HasWithAccent(char32_t letter, char32_t accent) const;
    void ShapeHere(std::u32string_view text, std::size_t begin, std::size_t end, FontStyle, Glyphs&) const;

    const Ref<Font> fallback;  // has the characters that are missing here
    std::unique_ptr<Face> face;
};

}  // namespace Engine
