#include "engine/text/font.h"
#include "engine/objects/unicode.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ot.h>

namespace Engine {

static constexpr float boldness = 0.032f;
static constexpr float slant = 0.2f;
static constexpr float largestPicture = 1000;  // pixels along a side: only letters of a broken file have larger ones

// FreeType draws, HarfBuzz shapes. HarfBuzz reads the file itself, and so knows no pixel sizes.
struct Font::Face {
    explicit Face(const std::filesystem::path& file) {
        FT_Init_FreeType(&library);
        if (FT_New_Face(library, file.c_str(), 0, &drawing) != 0) return;
        hasBareL = WidthOf('l') <= 1.1f * WidthOf('I');
        hb_blob_t* const blob = hb_blob_create_from_file(file.c_str());
        hb_face_t* const face = hb_face_create(blob, 0);
        shaping = hb_font_create(face);
        hb_font_set_scale(shaping, em, em);
        hb_face_destroy(face);
        hb_blob_destroy(blob);
    }
    ~Face() {
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaping);
        FT_Done_FreeType(library);
    }

    float WidthOf(char letter) const {
        return FT_Load_Char(drawing, letter, FT_LOAD_NO_SCALE) == 0 ? drawing->glyph->metrics.width : 0;
    }

    static constexpr int em = 1 << 16;
    static float Length(hb_position_t units) { return static_cast<float>(units) / em; }

    FT_Library library = nullptr;
    FT_Face drawing = nullptr;
    hb_font_t* shaping = nullptr;
    bool hasBareL = false;  // without a tail: the same stroke as a capital I
    hb_buffer_t* const buffer = hb_buffer_create();
};

Font::Font(const std::filesystem::path& file, Ref<Font> fallback)
    : fallback(std::move(fallback)), face(std::make_unique<Face>(file)) {
    if (!face->drawing || !FT_IS_SCALABLE(face->drawing)) {
        face.reset();
        return;
    }
    const float em = face->drawing->units_per_EM;
    ascent = face->drawing->ascender / em;
    descent = -face->drawing->descender / em;
}

Font::~Font() = default;

bool Font::Has(char32_t character) const { return face && FT_Get_Char_Index(face->drawing, character) != 0; }

// ---- shaping ----

// An accent that follows its letter, where the font has the two only as one.
bool Font::HasWithAccent(char32_t letter, char32_t accent) const {
    hb_codepoint_t whole = 0;
    return hb_unicode_compose(hb_unicode_funcs_get_default(), letter, accent, &whole) && Has(whole);
}

// "l" or "ll". Within a word, anybody can tell which letter it is.
static bool IsLoneL(std::u32string_view text, std::size_t i) {
    if (text[i] != 'l') return false;
    const std::size_t before = text.find_last_not_of(U'l', i), after = text.find_first_not_of(U'l', i);
    const auto isLetter = [&](std::size_t place) { return place != text.npos && IsLetter(text[place]); };
    return !isLetter(before) && !isLetter(after);
}

void Font::Shape(std::u32string_view text, std::size_t begin, std::size_t end, FontStyle style, Glyphs& result) const {
    const auto fontOf = [&](std::size_t i) -> const Font* {
        const Font* font = this;
        if (fallback && face && face->hasBareL && IsLoneL(text, i)) return fallback.Get();
        while (font && !font->Has(text[i])) font = font->fallback.Get();
        return font && (font == this || i == 0 || !HasWithAccent(text[i - 1], text[i])) ? font : this;
    };
    result.advances.resize(text.size());
    std::fill(result.advances.begin() + begin, result.advances.begin() + end, 0.0f);
    while (begin < end) {
        const Font* const font = fontOf(begin);
        std::size_t next = begin + 1;
        while (next < end && fontOf(next) == font) ++next;
        font->ShapeHere(text, begin, next, style, result);
        begin = next;
    }
}

void Font::ShapeHere(std::u32string_view text, std::size_t begin, std::size_t end, FontStyle style,
                     Glyphs& result) const {
    if (!face) return;
    // Children learn the single letters, so none are joined; carets and colours need them apart, too.
    static constexpr hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END}};
    const auto* const characters = reinterpret_cast<const std::uint32_t*>(text.data());
    hb_buffer_reset(face->buffer);
    hb_buffer_add_utf32(face->buffer, characters, static_cast<int>(text.size()), begin, static_cast<int>(end - begin));
    hb_buffer_guess_segment_properties(face->buffer);
    hb_shape(face->shaping, face->buffer, features, std::size(features));

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(face->buffer, &count);
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(face->buffer, &count);
    const std::size_t before = result.glyphs.size();
    for (unsigned i = 0; i < count; ++i) {
        const unsigned character = infos[i].cluster;
        if (text[character] < ' ') continue;  // line breaks have no picture
        float& advance = result.advances[character];
        const Vec2 offset{advance + Face::Length(places[i].x_offset), Face::Length(places[i].y_offset)};
        result.glyphs.push_back({this, infos[i].codepoint, character, offset});
        advance += Face::Length(places[i].x_advance) + (style.bold && places[i].x_advance > 0 ? boldness : 0);
    }
    if (HB_DIRECTION_IS_BACKWARD(hb_buffer_get_direction(face->buffer)))  // as it is drawn, from the left
        std::reverse(result.glyphs.begin() + before, result.glyphs.end());
}

Font::Reach Font::ReachOf(unsigned glyph) const {
    hb_glyph_extents_t extents{};
    hb_font_get_glyph_extents(face->shaping, glyph, &extents);
    return {Face::Length(extents.y_bearing + extents.height), Face::Length(extents.y_bearing)};
}

// ---- drawing ----

Font::Picture Font::Draw(unsigned glyph, FontStyle style, float pixels, float shift) const {
    const auto toUnits = [](float length) { return std::lround(length * 64); };
    FT_GlyphSlot const slot = face->drawing->glyph;
    FT_Set_Char_Size(face->drawing, 0, toUnits(pixels), 72, 72);
    if (FT_Load_Glyph(face->drawing, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    if (style.bold) {
        FT_Outline_Embolden(&slot->outline, toUnits(boldness * pixels));
        FT_Outline_Translate(&slot->outline, 0, -toUnits(boldness * pixels / 2));
    }
    const FT_Matrix lean{0x10000, std::lround(slant * 0x10000), 0, 0x10000};
    if (style.italic) FT_Outline_Transform(&slot->outline, &lean);
    FT_Outline_Translate(&slot->outline, toUnits(shift), 0);
    FT_BBox box;
    FT_Outline_Get_CBox(&slot->outline, &box);
    if (std::max(box.xMax - box.xMin, box.yMax - box.yMin) > toUnits(largestPicture)) return {};
    slot->outline.flags |= FT_OUTLINE_OVERLAP;  // letters are made of parts, whose common edges would be too strong
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return {};

    const FT_Bitmap& drawn = slot->bitmap;
    if (drawn.width == 0) return {};
    Picture picture{Bitmap(drawn.width + 2, drawn.rows + 2), slot->bitmap_left - 1, slot->bitmap_top + 1};
    for (unsigned y = 0; y < drawn.rows; ++y)
        for (unsigned x = 0; x < drawn.width; ++x)
            std::fill_n(picture.bitmap.At(x + 1, y + 1), 4, drawn.buffer[y * drawn.pitch + x]);
    return picture;
}

}  // namespace Engine
