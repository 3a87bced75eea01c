/*
 * Collects the running cameras of a world by their order, records what they see into passes of
 * render targets, and puts the shared picture on the canvas as one rectangle. Draw serves the
 * cameras with targets of their own first. For the others it calls FitView, Record and ShowView in
 * that order: the view may be null before the first, and it holds no pass before the second.
 */
#include "engine/world/world.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "engine/world/running.h"

namespace Engine {

DESCRIBE(World, extends<Graphic>(),
    property<&T::hasSmoothEdges>(),
    part<&T::fog, &Fog::color>("fog"),
    part<&T::fog, &Fog::start>("fogStart"),
    part<&T::fog, &Fog::end>("fogEnd"))

Ref<World> World::Of(const Node& node) {
    const Node* const holder = node.WorldNode();
    return holder ? holder->Get<World>() : nullptr;
}

// ---- cameras ----

std::vector<Ref<WorldCamera>> World::Cameras() const {
    std::vector<Ref<WorldCamera>> cameras;
    // Inserting behind equals keeps cameras of the same order as they are listed: orders 0, 1, 0
    // come out as first 0, second 0, then 1.
    for (const Ref<WorldCamera>& camera : node->stage.Shared<Running<WorldCamera>>().In(node))
        cameras.insert(std::ranges::upper_bound(cameras, camera->order, {}, &WorldCamera::order), camera);
    return cameras;
}

std::vector<Ref<WorldCamera>> World::CamerasAt(Vec2 onStage) const {
    std::vector<Ref<WorldCamera>> cameras = Cameras();
    std::erase_if(cameras, [&](const Ref<WorldCamera>& camera) {
        return camera->target || !Rect{{0, 0}, {1, 1}}.Contains(camera->StageToViewport(onStage));
    });
    std::ranges::reverse(cameras);
    return cameras;
}

Ref<WorldCamera> World::MainCamera() const {
    for (const Ref<WorldCamera>& camera : Cameras())
        if (!camera->target) return camera;
    return {};
}

bool World::Sees(const Bounds3& bounds, Layer layer) const {
    return std::ranges::any_of(Cameras(), [&](const Ref<WorldCamera>& camera) { return camera->Sees(bounds, layer); });
}

// ---- drawing ----

void World::Draw(Painter& painter) {
    const std::vector<Ref<WorldCamera>> cameras = Cameras();
    for (const Ref<WorldCamera>& camera : cameras) {
        // These are recorded before the checks below, so a target gets its picture even while the
        // world's own rectangle is out of sight.
        if (!camera->target) continue;
        Record(cameras, *camera->target);
        painter.Add(camera->target);
    }
    const Vec2 pixels = node->rect.Size() * painter.PixelsPerUnit(node->toStage);
    // Without a main camera the view would get no pass, and ShowView reads the first one.
    if (pixels.x < 1 || pixels.y < 1 || !IsInSight(painter) || !MainCamera()) return;
    FitView(pixels);
    Record(cameras, *view);
    painter.Add(view);
    ShowView(painter);
}

bool World::IsInSight(const Painter& painter) const {
    return painter.Alpha() > 0 && !node->IsClippedAway() && node->Bounds().Overlaps(node->stage.Root().rect);
}

// While the rectangle grows or shrinks, the pixels that are there get stretched, within limits.
void World::FitView(Vec2 pixels) {
    constexpr float largest = 4096;
    // Both sides shrink by the same factor, so 8192 by 2048 becomes 4096 by 1024.
    pixels = pixels * std::min(1.0f, largest / std::max(pixels.x, pixels.y));
    pixels = {std::max(1.0f, std::round(pixels.x)), std::max(1.0f, std::round(pixels.y))};
    // Moving means that the size differs from that of the last call. A view 100 wide is kept when
    // the size becomes 140, as 1.4 is below 1.5; if the next call brings 140 again, the view is
    // made anew at 140.
    const bool isMoving = std::exchange(lastPixels, pixels) != pixels;
    if (view) {
        const Vec2 stretched = pixels / view->Pixels();
        if (stretched == Vec2{1, 1} || (isMoving && stretched.x < 1.5f && stretched.y < 1.5f)) return;
    }
    view = std::make_shared<RenderTarget>(static_cast<int>(pixels.x), static_cast<int>(pixels.y), hasSmoothEdges);
}

void World::Record(const std::vector<Ref<WorldCamera>>& cameras, RenderTarget& target) {
    std::size_t count = 0;
    for (const Ref<WorldCamera>& camera : cameras) {
        if ((camera->target ? camera->target : view).get() != &target) continue;
        if (count == target.passes.size()) target.passes.emplace_back();
        Pass& pass = target.passes[count++];
        pass.fog = fog;
        worldPainter.Record(*node, *camera, target.Pixels(), pass);
    }
    // Passes are reused from frame to frame; those of cameras that are gone must be dropped.
    target.passes.resize(count);
}

// A world that fills the window spares the renderer what lies under it, and while it moves its own picture, too.
void World::ShowView(Painter& painter) {
    const Pass& first = view->passes.front();
    const bool isPlain = first.FillsTarget() && first.background.a == 1 && color == Color() && !material;
    if (isPlain && painter.FillWindow(*view, node->toStage, node->rect)) return;
    rectangle.clear();
    AddRectangle(rectangle, node->rect, {{0, 1}, {1, 0}}, color);
    DrawMesh(painter, rectangle, {.texture = view->texture.get()}, false);
}

}  // namespace Engine
