#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"

#include <cmath>

namespace Engine {

DESCRIBE(Picture, extends<Graphic>(),
    property<&T::sprite, &T::overrideSprite, &T::kind, &T::fit, &T::focus>(),
    property<&T::uv, &T::filled, &T::filledFrom>())

void Read(const Setting& setting, Ref<Sprite>& target) try {
    target = setting.scope.stage.Shared<Sprites>().Find(std::string(setting.text));
} catch (const std::invalid_argument&) {
    target = Sprites::Blank();
    throw;
}

float Picture::PreferredLength(Axis axis) const { return Shown() ? Shown()->size.*axis : -1; }

namespace {

// A rectangle, and the part of the sprite that it shows.
struct Piece {
    Rect place, uv;
};

// Limits one rectangle, and the other one in proportion. Returns false when nothing is left.
bool Crop(Rect& one, Rect& other, const Rect& limit) {
    for (const Axis axis : {&Vec2::x, &Vec2::y}) {
        const float from = std::max(one.min.*axis, limit.min.*axis), to = std::min(one.max.*axis, limit.max.*axis);
        if (from >= to) return false;
        const float factor = (other.max.*axis - other.min.*axis) / (one.max.*axis - one.min.*axis);
        other.min.*axis += (from - one.min.*axis) * factor;
        other.max.*axis -= (one.max.*axis - to) * factor;
        one.min.*axis = from;
        one.max.*axis = to;
    }
    return true;
}

// One piece for each time that the sprite repeats.
std::vector<Piece> Repeated(const Piece& all) {
    std::vector<Piece> pieces;
    for (float y = std::floor(all.uv.min.y); y < all.uv.max.y; ++y)
        for (float x = std::floor(all.uv.min.x); x < all.uv.max.x; ++x) {
            Piece piece = all;
            if (!Crop(piece.uv, piece.place, {{x, y}, {x + 1, y + 1}})) continue;
            piece.uv = {piece.uv.min - Vec2{x, y}, piece.uv.max - Vec2{x, y}};
            pieces.push_back(piece);
        }
    return pieces;
}

std::vector<Piece> Sliced(const Rect& place, Vec2 size, Edges borders) {
    const Vec2 room = place.Size(), fixed = borders.Min() + borders.Max();
    const float shrink = std::min({1.0f, room.x / std::max(fixed.x, 1.0f), room.y / std::max(fixed.y, 1.0f)});
    const Rect inner = place.Without(borders * shrink);
    const Vec2 lines[] = {place.min, inner.min, inner.max, place.max};  // from left to right, and upwards
    const Vec2 uvLines[] = {{0, 0}, borders.Min() / size, Vec2{1, 1} - borders.Max() / size, {1, 1}};
    const auto cell = [](const Vec2 (&from)[4], int column, int row) {
        return Rect{{from[column].x, from[row].y}, {from[column + 1].x, from[row + 1].y}};
    };
    std::vector<Piece> pieces;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            pieces.push_back({cell(lines, column, row), cell(uvLines, column, row)});
    return pieces;
}

Rect Fitted(Vec2 size, const Rect& room, Picture::Fit fit, Vec2 focus) {
    if (fit == Picture::Fit::Stretched) return room;
    const float x = room.Size().x / size.x, y = room.Size().y / size.y;
    const Vec2 fitted = size * (fit == Picture::Fit::Inside ? std::min(x, y) : std::max(x, y));
    const Vec2 corner = room.min + (room.Size() - fitted) * focus;
    return {corner, corner + fitted};
}

Rect Part(Rect whole, float share, Picture::Side from) {
    const Vec2 hidden = whole.Size() * (1 - share);
    switch (from) {
        case Picture::Side::Left: whole.max.x -= hidden.x; break;
        case Picture::Side::Right: whole.min.x += hidden.x; break;
        case Picture::Side::Bottom: whole.max.y -= hidden.y; break;
        case Picture::Side::Top: whole.min.y += hidden.y; break;
    }
    return whole;
}

std::vector<Piece> PiecesOf(const Picture& picture, const Sprite& sprite, const Rect& place) {
    switch (picture.kind) {
        case Picture::Kind::Plain: return Repeated({place, picture.uv});
        case Picture::Kind::Sliced: return Sliced(place, sprite.size, sprite.borders);
        case Picture::Kind::Tiled: return Repeated({place, {{0, 0}, place.Size() / sprite.size}});
    }
    return {};
}

}  // namespace

Paint Picture::Build(Mesh& mesh, float scale) {
    const Ref<Sprite>& shown = Shown();
    if (!shown) {
        AddRectangle(mesh, Part(node->rect, filled, filledFrom), {{0, 0}, {1, 1}}, color);
        lastSeen = {};
        return {};
    }
    const long frame = node->stage.clock.frame;
    const bool wasHidden = std::exchange(lastFrame, frame) < frame - 1;
    if (wasHidden) lastSeen = {};
    const Paint paint = BuildFrom(*shown, mesh, scale);
    if (paint.texture) lastSeen = shown;
    return paint.texture || !lastSeen.Get() ? paint : BuildFrom(*lastSeen.Get(), mesh, scale);
}

Paint Picture::BuildFrom(Sprite& shown, Mesh& mesh, float scale) {
    const Rect place = Fitted(shown.size, node->rect, fit, focus);
    const Vec2 stretched = place.Size() / (shown.size * uv.Size());
    if (kind == Kind::Plain) scale *= std::max(stretched.x, stretched.y);
    const bool isMoving = std::exchange(lastScale, scale) != scale;
    const Sprites::Pixels pixels = node->stage.Shared<Sprites>().PixelsOf(shown, scale, isMoving);
    if (!pixels.texture) return {};

    const Rect visible = Part(fit == Fit::Cover ? node->rect : place, filled, filledFrom);
    for (auto& [part, partUv] : PiecesOf(*this, shown, place))
        if (Crop(partUv, part, pixels.place) && Crop(part, partUv, visible))
            AddRectangle(mesh, part, {pixels.place.ShareAt(partUv.min), pixels.place.ShareAt(partUv.max)}, color);
    return {.texture = pixels.texture, .area = pixels.area};
}

}  // namespace Engine
