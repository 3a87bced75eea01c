#include "engine/drawing/atlas.h"

#include <algorithm>
#include <optional>

namespace Engine {

// Each picture has a border that repeats its outermost pixels, for when it is drawn at another size.
constexpr int border = 1;

// Pictures stand on shelves, each as high as the first picture on it.
class AtlasPage {
public:
    struct Place {
        int x, y;
    };

    AtlasPage() {
        constexpr int whiteSize = 4;
        Bitmap white(whiteSize, whiteSize);
        std::ranges::fill(white.bytes, 255);
        texture.Write(0, 0, std::move(white));
        texture.hasWhiteSpot = true;
        top = whiteSize;
    }

    std::optional<Place> Find(int width, int height) {
        if (const auto place = FindOnShelf(width, height, height + height / 4)) return place;
        if (top + height <= texture.height) {
            shelves.push_back({top, height, {{0, texture.width}}});
            top += height;
        }
        return FindOnShelf(width, height, texture.height);
    }

    void Free(int x, int y, int width) {
        std::vector<Gap>& gaps = std::ranges::find(shelves, y, &Shelf::y)->gaps;
        auto next = std::ranges::lower_bound(gaps, x, {}, &Gap::from);
        next = gaps.insert(next, {x, x + width});
        if (next + 1 != gaps.end() && next->to == (next + 1)->from) {
            next->to = (next + 1)->to;
            gaps.erase(next + 1);
        }
        if (next != gaps.begin() && (next - 1)->to == next->from) {
            (next - 1)->to = next->to;
            gaps.erase(next);
        }
        DropEmptyShelves();
    }

    Texture texture{1024, 640};

private:
    struct Gap {
        int from, to;
    };
    struct Shelf {
        int y, height;
        std::vector<Gap> gaps;  // from left to right
    };

    std::optional<Place> FindOnShelf(int width, int height, int highest) {
        for (Shelf& shelf : shelves) {
            if (shelf.height < height || shelf.height > highest) continue;
            const auto gap = std::ranges::find_if(shelf.gaps, [&](Gap gap) { return gap.to - gap.from >= width; });
            if (gap == shelf.gaps.end()) continue;
            const Place place{gap->from, shelf.y};
            gap->from += width;
            if (gap->from == gap->to) shelf.gaps.erase(gap);
            return place;
        }
        return {};
    }

    void DropEmptyShelves() {
        const auto isEmpty = [&](const Shelf& shelf) {
            return shelf.gaps.size() == 1 && shelf.gaps[0].from == 0 && shelf.gaps[0].to == texture.width;
        };
        while (!shelves.empty() && isEmpty(shelves.back())) {
            top = shelves.back().y;
            shelves.pop_back();
        }
    }

    std::vector<Shelf> shelves;  // from top to bottom
    int top = 0;
};

static Rect AreaOf(const Texture& texture, float x, float y, const Bitmap& picture) {
    const float width = static_cast<float>(texture.width), height = static_cast<float>(texture.height);
    x += border;
    y += border;
    return {{x / width, (y + picture.height) / height}, {(x + picture.width) / width, y / height}};
}

Patch::Patch(Ref<AtlasPage> page, int x, int y, const Bitmap& picture)
    : texture(page->texture), area(AreaOf(texture, x, y, picture)), page(page), x(x), y(y),
      width(picture.width + 2 * border) {}

Patch::~Patch() { page->Free(x, y, width); }

static Bitmap WithBorder(const Bitmap& inner) {
    Bitmap outer(inner.width + 2 * border, inner.height + 2 * border);
    for (int y = 0; y < outer.height; ++y) {
        const int from = std::clamp(y - border, 0, inner.height - 1);
        std::copy_n(inner.At(0, from), 4 * inner.width, outer.At(border, y));
        std::copy_n(inner.At(0, from), 4, outer.At(0, y));
        std::copy_n(inner.At(inner.width - 1, from), 4, outer.At(outer.width - 1, y));
    }
    return outer;
}

Atlas::Atlas() = default;
Atlas::~Atlas() = default;

Ref<Patch> Atlas::Add(const Bitmap& picture) {
    const int width = picture.width + 2 * border, height = picture.height + 2 * border;
    for (std::size_t i = 0;; ++i) {
        if (i == pages.size()) pages.push_back(Make<AtlasPage>());
        const auto place = pages[i]->Find(width, height);
        if (!place) continue;
        pages[i]->texture.Write(place->x, place->y, WithBorder(picture));
        return Make<Patch>(pages[i], place->x, place->y, picture);
    }
}

}  // namespace Engine
