#include "engine/text/text_mesh.h"

#include <algorithm>

namespace Engine {

constexpr Font::Reach underline{-0.17f, -0.1f};  // in sizes

// Where a letter may begin between two pixels. Small ones would look uneven if they all began at a whole one.
static float SnappedColumn(float x, float size) {
    const float steps = size < 48 ? 4 : 1;
    return std::floor(x * steps + 0.5f) / steps;
}

namespace {

class TextMesher {
public:
    TextMesher(const ShapedText& text, const TextLayout& layout, Color color, const Transform& toPixels,
               float pixelsPerUnit, LetterPictures& pictures)
        : text(text), layout(layout), color(color), toPixels(toPixels), pixelsPerUnit(pixelsPerUnit),
          pictures(pictures) {
        const Vec2 across = toPixels.right.Flat() - Vec2{pixelsPerUnit, 0};
        const Vec2 upwards = toPixels.up.Flat() - Vec2{0, pixelsPerUnit};
        isExact = across.Length() + upwards.Length() < 1e-4f;
    }

    TextMesh Make() {
        for (const Span& span : text.spans)
            if (span.look.mark) AddBars(span, *span.look.mark, {});
        AddLetters();
        for (const Span& span : text.spans)
            if (span.look.underlined) AddBars(span, ColorOf(span.look), underline);
        return std::move(mesh);
    }

private:
    Color ColorOf(const Look& look) const {
        const Color own = look.color ? look.color->WithAlpha(look.color->a * color.a) : color;
        return own.WithAlpha(own.a * look.alpha);
    }

    void AddLetters() {
        auto line = layout.lines.begin();
        for (const Glyph& glyph : text.glyphs) {
            while (line != layout.lines.end() && line->end <= glyph.character) ++line;
            if (line == layout.lines.end()) break;
            if (glyph.character < line->begin) continue;
            AddLetter(glyph, text.spans[glyph.span].look, {layout.lefts[glyph.character], line->baseline});
        }
        if (!layout.hasEllipsis) return;
        const Look plain{.bold = text.letters.bold, .italic = text.letters.italic};
        const TextLine& last = layout.lines.back();
        const Vec2 start{last.Right() - text.ellipsis.advances[0] * layout.size, last.baseline};
        for (const Glyph& glyph : text.ellipsis.glyphs) AddLetter(glyph, plain, start);
    }

    void AddLetter(const Glyph& glyph, const Look& look, Vec2 start) {
        const float size = look.SizeIn(layout.size);
        const float scale = std::min(pixelsPerUnit, LetterPictures::largest / size);
        Vec2 pen = start + glyph.offset * size;
        float shift = 0;
        if (isExact) {
            const Vec2 pixel = toPixels * pen;
            const float column = SnappedColumn(pixel.x, size * scale);
            shift = column - std::floor(column);
            pen = pen + Vec2{std::floor(column) - pixel.x, std::round(pixel.y) - pixel.y} * (1 / scale);
        }
        const auto& [patch, rect] = pictures.Get(glyph, look.Letters(), size * scale, shift);
        if (!patch) return;
        mesh.letters.push_back(patch);
        const Rect covered{pen + rect.min * (1 / scale), pen + rect.max * (1 / scale)};
        AddQuad(covered, ColorOf(look), &patch->texture, patch->area);
    }

    // Behind or below the span, in every line that it touches. Without heights, as high as the line.
    void AddBars(const Span& span, Color barColor, std::optional<Font::Reach> heights) {
        for (const TextLine& line : layout.lines) {
            const std::size_t begin = std::max(span.begin, line.begin), end = std::min(span.end, line.end);
            if (begin >= end) continue;
            const float size = span.look.SizeIn(layout.size);
            const float left = layout.lefts[begin];
            const float right = std::min(layout.lefts[end - 1] + layout.widths[end - 1], line.Right());
            const float bottom = heights ? line.baseline + heights->low * size : line.bottom;
            const float top = heights ? line.baseline + heights->high * size : line.top;
            if (left < right) AddQuad(Sharp({{left, bottom}, {right, top}}), barColor, nullptr, {});
        }
    }

    // With its upper and lower edge between two pixels, so that lines of one kind are equally thick.
    Rect Sharp(Rect rect) const {
        if (!isExact) return rect;
        const float pixels = std::max(1.0f, std::round((rect.max.y - rect.min.y) * pixelsPerUnit));
        const float bottom = (toPixels * rect.min).y;
        rect.min.y += (std::round(bottom) - bottom) / pixelsPerUnit;
        rect.max.y = rect.min.y + pixels / pixelsPerUnit;
        return rect;
    }

    void AddQuad(const Rect& rect, Rgba quadColor, const Texture* texture, const Rect& uv) {
        if (mesh.parts.empty() || mesh.parts.back().texture != texture) mesh.parts.push_back({texture, {}});
        AddRectangle(mesh.parts.back().triangles, rect, uv, quadColor);
    }

    const ShapedText& text;
    const TextLayout& layout;
    const Color color;
    const Transform& toPixels;
    const float pixelsPerUnit;
    bool isExact;
    LetterPictures& pictures;
    TextMesh mesh;
};

}  // namespace

TextMesh MeshOf(const ShapedText& text, const TextLayout& layout, Color color, const Transform& toPixels,
                float pixelsPerUnit, LetterPictures& pictures) {
    return TextMesher(text, layout, color, toPixels, pixelsPerUnit, pictures).Make();
}

}  // namespace Engine
