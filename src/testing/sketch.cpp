#include "testing/sketch.h"

#include "engine/scene/pointer.h"
#include "testing/stage_tester.h"
#include "testing/test_screen.h"

#include <cmath>

namespace Kelmo {

static constexpr Rgba whiteInk{255, 255, 255, 255}, blackInk{0, 0, 0, 255};

// ---- Who draws what

// Graphics hand over their node's own transform, and so tell who they are.
class Sketch::Recorder : public Painter {
public:
    explicit Recorder(const Stage& stage) {
        for (const Ref<Graphic>& graphic : stage.Root().GetAllBelow<Graphic>())
            nodes[&graphic->node->toStage] = graphic->node;
    }

    // Edges that fade have cut triangles since, but each point still has the mark of its stroke.
    std::vector<Stroke> TakeStrokes() {
        std::size_t at = 0;
        for (std::size_t i = 0; i < strokes.size(); ++i) {
            Stroke& stroke = strokes[i];
            std::size_t end = at + stroke.end - stroke.begin;  // materials need the place of the mark themselves
            if (!frame.batches[stroke.batch].material)
                for (end = at; end < frame.points.size() && frame.points[end].uv2 == MarkOf(i);) ++end;
            stroke.begin = std::exchange(at, end);
            stroke.end = end;
        }
        return std::move(strokes);
    }

private:
    static Vec2 MarkOf(std::size_t stroke) { return {static_cast<float>(stroke + 1), -1}; }

    void Triangles(const Transform& toStage, std::span<const Vertex> vertices, const Paint& paint) override {
        const std::size_t begin = frame.points.size();
        if (begin == 0) strokes.clear();  // also when a world has filled the window
        Painter::Triangles(toStage, vertices, paint);
        if (Alpha() <= 0 || vertices.empty()) return;
        if (!paint.material)
            for (std::size_t i = begin; i < frame.points.size(); ++i) frame.points[i].uv2 = MarkOf(strokes.size());
        const auto found = nodes.find(&toStage);
        const Node* const node = found == nodes.end() ? nullptr : found->second;
        Stroke& stroke = strokes.emplace_back(Stroke{node, frame.batches.size() - 1, begin, frame.points.size(), {}});
        if (!paint.texture || !node || !node->Get<Text>()) return;
        const Transform way = ToPixels(toStage);
        for (const Vertex& vertex : vertices)
            stroke.letters.push_back({way * vertex.position, paint.area.PointAt(vertex.uv), vertex.color, vertex.uv2});
    }

    std::vector<Stroke> strokes;
    std::map<const Transform*, const Node*> nodes;
};

Sketch::Sketch(Stage& stage) : screen(stage.screen) {
    constexpr float finest = 960;
    screen.pixels = screen.pixels * std::min(1.0f, finest / std::max(screen.pixels.x, screen.pixels.y));
    screen.pixels = {std::floor(screen.pixels.x), std::floor(screen.pixels.y)};
    Record(stage);
    FindWritings();
    FindButtons(stage.Root());
    AssignStrokes();
    for (int sheet = 0; std::ranges::count(writings, sheet, &Writing::sheet); ++sheet) ReadSheet(sheet);
    for (int sheet = 0; std::ranges::count(buttons, sheet, &Button::sheet); ++sheet) RegardSheet(sheet);
}

void Sketch::Record(Stage& stage) {
    Recorder recorder(stage);
    for (int round = 0; round < 3; ++round) {  // pictures are decoded by then, and letters sharp
        stage.workers.Wait(5);
        stage.workers.Deliver();
        stage.LayOut();
        recorder.Begin(screen);
        stage.Draw(recorder);
    }
    picture = TestScreen().DrawOffscreen(recorder, screen.pixels);
    strokes = recorder.TakeStrokes();
    frame = std::move(recorder.frame);
    targets = std::move(recorder.targets);
}

// ---- Texts and buttons

static Rect BoundsOf(std::span<const Painter::Point> points) {
    Rect bounds{points[0].pixel, points[0].pixel};
    for (const Painter::Point& point : points) {
        bounds.min = {std::min(bounds.min.x, point.pixel.x), std::min(bounds.min.y, point.pixel.y)};
        bounds.max = {std::max(bounds.max.x, point.pixel.x), std::max(bounds.max.y, point.pixel.y)};
    }
    return bounds;
}

static Rect Around(const Rect& a, const Rect& b) {
    return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
            {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}

// What lies on one sheet can be looked at all at once, since nothing on it touches another.
template <class Part>
static void SpreadOnSheets(std::vector<Part>& parts) {
    for (std::size_t i = 0; i < parts.size(); ++i) {
        std::set<int> taken;
        for (std::size_t j = 0; j < i; ++j)
            if (parts[i].place.Overlaps(parts[j].place)) taken.insert(parts[j].sheet);
        while (taken.contains(parts[i].sheet)) ++parts[i].sheet;
    }
}

void Sketch::FindWritings() {
    constexpr std::size_t corners = 6;  // of a letter's two triangles
    for (Stroke& stroke : strokes) {
        if (stroke.letters.empty()) {
            if (stroke.node) painted.insert(stroke.node);
            continue;
        }
        const Rect place = BoundsOf(stroke.letters);
        if (writings.empty() || writings.back().text->node != stroke.node)
            writings.push_back({stroke.node->Get<Text>().Get(), place});
        stroke.writing = static_cast<int>(writings.size()) - 1;
        writings.back().place = Around(writings.back().place, place);
        for (std::size_t i = 0; i + corners <= stroke.letters.size(); i += corners) {
            const float alpha = stroke.letters[i].color.a / 255.0f;
            const Rect letter = BoundsOf(std::span(stroke.letters).subspan(i, corners));
            if (alpha > 0) writings.back().letters.push_back({letter, alpha});
        }
    }
    SpreadOnSheets(writings);
}

// Also one that has been switched off: so are answers, once one has been given.
static bool IsButton(const Ref<Component>& component) { return dynamic_cast<const ClickHandler*>(component.Get()); }

void Sketch::FindButtons(Node& node) {
    if (!node.IsShown() || node.holdsWorld) return;
    const Vec2 size = node.rect.Size(), page = screen.CanvasSize();  // also a page that has been made smaller is one
    const bool isPage = size.x * size.y > page.x * page.y / 2;
    const Rect place = Place(node);
    if (!isPage && place.Size().x > 1 && place.Size().y > 1 && std::ranges::any_of(node.Components(), IsButton))
        return void(buttons.push_back({&node, place}));
    for (const Ref<Node>& child : node.Children()) FindButtons(*child);
    if (!node.Parent()) SpreadOnSheets(buttons);
}

void Sketch::AssignStrokes() {
    std::map<const Node*, int> known;
    for (std::size_t i = 0; i < buttons.size(); ++i) known[buttons[i].node] = static_cast<int>(i);
    for (Stroke& stroke : strokes)
        for (const Node* at = stroke.node; at && stroke.button < 0; at = at->Parent())
            if (const auto found = known.find(at); found != known.end()) stroke.button = found->second;
}

Rect Sketch::Place(const Node& node) const {
    const Rect bounds = node.Bounds();
    const Vec2 lower = screen.ToPixel(bounds.min), upper = screen.ToPixel(bounds.max);
    return {{lower.x, screen.pixels.y - lower.y}, {upper.x, screen.pixels.y - upper.y}};
}

const Node* Sketch::GroundOf(const Text& text) const {
    const Node* at = text.node->Parent();
    while (at && !painted.contains(at)) at = at->Parent();
    return at;
}

// Masks leave triangles without an area, which contain nothing.
static bool Contains(std::span<const Painter::Point, 3> triangle, Vec2 pixel) {
    bool isLeft = false, isRight = false;
    for (int i = 0; i < 3; ++i) {
        const Vec2 from = triangle[i].pixel, way = triangle[(i + 1) % 3].pixel - from, there = pixel - from;
        const float side = way.x * there.y - way.y * there.x;
        isLeft |= side > 0;
        isRight |= side < 0;
    }
    return isLeft != isRight;
}

const Node* Sketch::CoverOf(const Node& node, Vec2 pixel) const {
    const Node* cover = nullptr;
    bool isAbove = false;
    for (const Stroke& stroke : strokes) {
        const bool isOwn = IsWithin(stroke.node, node);
        isAbove |= isOwn;
        if (isOwn || !isAbove || !stroke.node) continue;
        for (std::size_t i = stroke.begin; i + 3 <= stroke.end; i += 3)
            if (frame.points[i].color.a > 60 && Contains(std::span(frame.points).subspan(i).first<3>(), pixel))
                cover = stroke.node;
    }
    return cover;
}

// ---- What is seen of them

static void Add(Painter& painter, Painter::Batch batch, std::span<const Painter::Point> points) {
    batch.size = points.size();
    auto& batches = painter.frame.batches;
    const bool isSame = !batches.empty() && batches.back().texture == batch.texture &&
                        batches.back().mixed == batch.mixed && batches.back().material == batch.material;
    isSame ? void(batches.back().size += batch.size) : batches.push_back(batch);
    painter.frame.points.insert(painter.frame.points.end(), points.begin(), points.end());
}

Bitmap Sketch::Draw(const IsMeant& isMeant, std::optional<Rgba> ink) const {
    Painter painter;
    painter.Begin(screen);
    painter.frame.background = frame.background;
    painter.frame.ground = frame.ground;
    painter.targets = targets;
    for (const Stroke& stroke : strokes) {
        const bool changes = isMeant(stroke);
        if (changes && !ink) continue;
        Painter::Batch batch = frame.batches[stroke.batch];
        if (changes) batch.mixed = *ink;
        Add(painter, batch, std::span(frame.points).subspan(stroke.begin, stroke.end - stroke.begin));
    }
    return TestScreen().DrawOffscreen(painter, screen.pixels);
}

Bitmap Sketch::DrawAlone(const IsMeant& isMeant, bool isWhole) const {
    Painter painter;
    painter.Begin(screen);
    for (const Stroke& stroke : strokes) {
        if (!isMeant(stroke)) continue;
        Painter::Batch batch = frame.batches[stroke.batch];
        batch.mixed = whiteInk;
        std::vector<Point> points = stroke.letters;
        for (Point& point : points) point.color = whiteInk;
        Add(painter, batch,
            isWhole ? points : std::span(frame.points).subspan(stroke.begin, stroke.end - stroke.begin));
    }
    return TestScreen().DrawOffscreen(painter, screen.pixels);
}

template <class Call>
static void ForEachPixel(const Bitmap& picture, const Rect& place, const Call& call) {
    const int width = picture.width, height = picture.height;
    const int left = std::max(0, int(place.min.x)), right = std::min(width, int(std::ceil(place.max.x)));
    const int top = std::max(0, int(height - place.max.y)),
              bottom = std::min(height, int(std::ceil(height - place.min.y)));
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) call(x, y);
}

static float Luminance(const std::array<float, 3>& color) {
    const auto linear = [](float part) {
        part = std::clamp(part / 255, 0.0f, 1.0f);
        return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(color[0]) + 0.7152f * linear(color[1]) + 0.0722f * linear(color[2]);
}

// At the edge of a letter, its colour is mixed with what lies behind.
static float Contrast(const std::uint8_t* seen, const std::uint8_t* behind, float ink) {
    std::array<float, 3> front, back;
    for (int i = 0; i < 3; ++i) {
        back[i] = behind[i];
        front[i] = back[i] + (seen[i] - back[i]) * 255 / ink;
    }
    const float one = Luminance(front), other = Luminance(back);
    return (std::max(one, other) + 0.05f) / (std::min(one, other) + 0.05f);
}

static float Difference(const Bitmap& one, const Bitmap& other, int x, int y) {
    return std::max(0.0f, float(one.At(x, y)[0]) - float(other.At(x, y)[0]));
}

void Sketch::ReadSheet(int sheet) {
    const IsMeant isMeant = [&](const Stroke& stroke) {
        return stroke.writing >= 0 && writings[stroke.writing].sheet == sheet;
    };
    const Bitmap alone = DrawAlone(isMeant, true), inWhite = Draw(isMeant, whiteInk), inBlack = Draw(isMeant, blackInk),
                 without = Draw(isMeant, {});
    for (Writing& writing : writings) {
        if (writing.sheet != sheet) continue;
        std::vector<float> contrasts;
        for (Letter& letter : writing.letters) {
            float ink = 0, shown = 0;
            ForEachPixel(picture, letter.place, [&](int x, int y) {
                const float full = alone.At(x, y)[0], part = Difference(inWhite, inBlack, x, y);
                ink += full * letter.alpha;
                shown += part;
                if (full < 150) return;
                writing.clearest = std::max(writing.clearest, part / full / letter.alpha);
                if (part > 0.9f * full * letter.alpha)
                    contrasts.push_back(Contrast(picture.At(x, y), without.At(x, y), full));
            });
            const Vec2 size = letter.place.Size(), inWindow = letter.place.Overlap(Window()).Size();
            const float share = std::max(0.0f, inWindow.x) * std::max(0.0f, inWindow.y) / (size.x * size.y);
            letter.seen = ink > 0 ? shown / ink * share : share < 0.5f ? 0 : 1;
        }
        if (contrasts.size() < 12) continue;
        const auto middle = contrasts.begin() + contrasts.size() / 2;
        std::ranges::nth_element(contrasts, middle);
        writing.contrast = *middle;
    }
}

void Sketch::RegardSheet(int sheet) {
    const IsMeant isMeant = [&](const Stroke& stroke) {
        return stroke.button >= 0 && buttons[stroke.button].sheet == sheet;
    };
    const Bitmap alone = DrawAlone(isMeant, false), inWhite = Draw(isMeant, whiteInk),
                 inBlack = Draw(isMeant, blackInk);
    for (Button& button : buttons) {
        if (button.sheet != sheet) continue;
        float ink = 0, shown = 0;
        int plain = 0, veiled = 0;  // pixels
        ForEachPixel(picture, button.place, [&](int x, int y) {
            const float full = alone.At(x, y)[0], part = Difference(inWhite, inBlack, x, y);
            ink += full;
            shown += part;
            if (full < 200) return;
            if (part >= 40) ++(part > 0.7f * full ? plain : veiled);
            Vec2& place = part < 40 ? button.hidden : button.shown;
            if (place.x < 0) place = {x + 0.5f, picture.height - y - 0.5f};
        });
        button.seen = ink > 0 ? shown / ink : 0;
        button.isPlain = plain > veiled;
    }
}

}  // namespace Kelmo
