#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"

#include <cmath>

namespace Engine {

DESCRIBE(Picture, extends<Graphic>(),
    property<&T::sprite, &T::overrideSprite, &T::kind, &T::fit>(),
    property<&T::uv, &T::filled, &T::filledFrom>())

void Read(const Setting& setting, Ref<Sprite>& target) {
    target = setting.scope.stage.Shared<Sprites>().Find(std::string(setting.text));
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
    const Rect innerUv{{borders.left / size.x, borders.bottom / size.y}, {1 - borders.right / size.x, 1 - borders.top / size.y}};
    const float x[] = {place.min.x, inner.min.x, inner.max.x, place.max.x}, u[] = {0, innerUv.min.x, innerUv.max.x, 1};
    const float y[] = {place.min.y, inner.min.y, inner.max.y, place.max.y}, v[] = {0, innerUv.min.y, innerUv.max.y, 1};
    std::vector<Piece> pieces;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            pieces.push_back({{{x[column], y[row]}, {x[column + 1], y[row + 1]}}, {{u[column], v[row]}, {u[column + 1], v[row + 1]}}});
    return pieces;
}

Rect Fitted(Vec2 size, const Rect& room, Picture::Fit fit) {
    if (fit == Picture::Fit::Stretched) return room;
    const float x = room.Size().x / size.x, y = room.Size().y / size.y;
    const Vec2 half = size * ((fit == Picture::Fit::Inside ? std::min(x, y) : std::max(x, y)) / 2);
    return {room.Centre() - half, room.Centre() + half};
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

}  // namespace

Paint Picture::Build(Mesh& mesh, float scale) {
    const Ref<Sprite>& shown = Shown();
    if (!shown) {
        AddRectangle(mesh, Part(node->rect, filled, filledFrom), {{0, 0}, {1, 1}}, color);
        return {};
    }

    const Rect place = Fitted(shown->size, node->rect, fit);
    const Vec2 tiles{place.Size().x / shown->size.x, place.Size().y / shown->size.y};
    const float stretch = kind == Kind::Plain ? std::max(tiles.x / uv.Size().x, tiles.y / uv.Size().y) : 1;
    const bool isMoving = std::exchange(lastScale, scale * stretch) != scale * stretch;
    const Sprites::Pixels pixels = node->stage.Shared<Sprites>().PixelsOf(*shown, scale * stretch, isMoving);
    if (!pixels.texture) return {};

    const Rect visible = Part(fit == Fit::Cover ? node->rect : place, filled, filledFrom);
    const Vec2 drawn = pixels.place.Size();
    const auto local = [&](Vec2 at) { return Vec2{(at.x - pixels.place.min.x) / drawn.x, (at.y - pixels.place.min.y) / drawn.y}; };
    for (Piece piece : kind == Kind::Sliced ? Sliced(place, shown->size, shown->borders)
                                            : Repeated({place, kind == Kind::Tiled ? Rect{{0, 0}, tiles} : uv}))
        if (Crop(piece.uv, piece.place, pixels.place) && Crop(piece.place, piece.uv, visible))
            AddRectangle(mesh, piece.place, {local(piece.uv.min), local(piece.uv.max)}, color);
    return {.texture = pixels.texture, .area = pixels.area};
}

}  // namespace Engine
