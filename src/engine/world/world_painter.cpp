/*
 * Walks the nodes of a world for one camera, collects what they draw, and writes it sorted into a
 * pass. Record sets the camera's state, Walk lets each shown node draw, and Finish sorts. In
 * between, Add gives every draw call an item and a rank that names it, while loose triangles
 * gather in one shared list of vertices. The lists are emptied at the end, so that the next camera
 * starts afresh.
 */
#include "engine/world/world_painter.h"

namespace Engine {

DESCRIBE(WorldRenderer, extends<Component>())

void WorldRenderer::Draw(Painter& painter) {
    // With any other painter, such as that of the canvas, nothing is drawn.
    if (auto* const inWorld = dynamic_cast<WorldPainter*>(&painter)) DrawInWorld(*inWorld);
}

// ---- a pass ----

void WorldPainter::Record(const Node& holder, const WorldCamera& camera, Vec2 targetPixels, Pass& recorded) {
    pass = &recorded;
    pass->viewport = camera.viewport;
    pass->clear = camera.clear;
    pass->background = camera.background;
    pass->view = camera.View();
    pass->projection = camera.Lens();
    // Joints go straight into the pass during the walk, so they are cleared here and not in Finish
    // with the rest.
    pass->joints.clear();
    cullingMask = camera.cullingMask;
    eye = camera.node->StagePosition();
    // A sky mesh within 1 of its origin then stays before the far plane: with far at 1000 it
    // reaches 500.
    skyRadius = camera.far / 2;
    pixelsHigh = targetPixels.y * camera.viewport.Size().y;
    Walk(holder, holder.LayerInEffect(), 0);
    Finish();
}

// Nodes on other layers are still walked: what they begin holds for their children.
void WorldPainter::Walk(const Node& parent, Layer parentLayer, int parentOrder) {
    for (const Ref<Node>& node : parent.Children()) {
        if (!node->IsShown() || node->holdsWorld) continue;
        // A default layer, like a draw order of 0 below, means that the parent's holds.
        const Layer layer = node->layer == Layer() ? parentLayer : node->layer;
        isOnShownLayer = cullingMask.Has(layer);
        if (!isOnShownLayer && node->Children().empty()) continue;  // a text would take this camera's coarseness
        drawOrder = node->drawOrder == 0 ? parentOrder : node->drawOrder;
        node->BeginDrawing(*this);
        Walk(*node, layer, drawOrder);
        node->EndDrawing(*this);
    }
}

static bool CanJoin(const DrawCall& earlier, const DrawCall& later) {
    return !earlier.mesh && earlier.texture == later.texture && earlier.mixed == later.mixed &&
           earlier.material == later.material;
}

void WorldPainter::Finish() {
    pass->calls.clear();
    pass->vertices.clear();
    // Ranks compare field by field, and the item comes last, so that things which are otherwise
    // equal keep the order in which they were added.
    std::ranges::sort(ranks, std::less());
    for (const Rank& rank : ranks) {
        DrawCall& call = items[rank.item];
        if (!call.mesh) {
            const auto own = std::span(vertices).subspan(call.vertices.first, call.vertices.count);
            // The vertices are copied in sorted order, so neighbouring calls own neighbouring
            // ranges. That is why joining two calls needs no more than adding their counts: 0 to 6
            // and 6 to 12 become 0 to 12.
            call.vertices.first = pass->vertices.size();
            pass->vertices.insert(pass->vertices.end(), own.begin(), own.end());
        }
        if (!call.mesh && !pass->calls.empty() && CanJoin(pass->calls.back(), call))
            pass->calls.back().vertices.count += call.vertices.count;
        else
            pass->calls.push_back(std::move(call));
    }
    items.clear();
    ranks.clear();
    vertices.clear();
}

// ---- sorting ----

void WorldPainter::BeginGroup(Vec3 place) {
    // Only the outermost group sets the rank; groups within it count as part of it. The distance
    // is negated because ranks sort upwards: -8 comes before -4, thus the farther first.
    if (openGroups++ == 0) group = {Queue::Blended, drawOrder, -(pass->view * place).z, items.size(), 0, 0};
}

void WorldPainter::Add(DrawCall call, Vec3 place) {
    const float distance = (pass->view * place).z;
    call.material.color.a *= Alpha();
    if (call.mesh && call.material.color.a == 0) return;
    if (call.material.blend == Blend::None && call.material.color.a < 1) {
        call.material.blend = Blend::Alpha;
        if (call.mesh) HideInside(call);
    }
    // This must be read after HideInside, which adds an item of its own.
    const std::size_t item = items.size();
    // Solid things ignore draw orders and open groups.
    if (call.isSky)
        ranks.push_back({Queue::Sky, drawOrder, 0, item, 0, item});
    else if (call.material.blend == Blend::None)
        ranks.push_back({Queue::Solid, 0, distance, item, 0, item});
    else if (openGroups > 0)
        ranks.push_back({Queue::Blended, group.drawOrder, group.distance, group.group, drawOrder, item});
    else
        ranks.push_back({Queue::Blended, drawOrder, -distance, item, 0, item});
    items.push_back(std::move(call));
}

// A solid thing that fades is drawn without colour first, or its far side and what it holds would shine through.
void WorldPainter::HideInside(DrawCall call) {
    // The copy waits in the Outline queue, which sorts before everything blended, so all outlines
    // precede the first fading thing.
    call.material.color.a = 0;
    ranks.push_back({Queue::Outline, 0, 0, items.size(), 0, items.size()});
    items.push_back(std::move(call));
}

// ---- what components draw ----

void WorldPainter::DrawMesh(DrawCall call, const Bounds3& bounds, std::span<const Transform> joints) {
    if (!isOnShownLayer || !Shows(bounds)) return;
    // The range begins where the list ends now, so it must be taken before the joints are
    // appended.
    if (!joints.empty()) call.joints = {pass->joints.size(), joints.size()};
    pass->joints.insert(pass->joints.end(), joints.begin(), joints.end());
    Add(std::move(call), bounds.Centre());
}

void WorldPainter::DrawSky(DrawCall call) {
    if (!isOnShownLayer) return;
    call.isSky = true;
    // Of the given transform only the rotation is kept. There is no check for visibility, as the
    // sky surrounds the eye.
    call.toWorld = TransformOf(eye, Quaternion::Of(call.toWorld), {skyRadius, skyRadius, skyRadius});
    Add(std::move(call), eye);
}

void WorldPainter::DrawTriangles(DrawCall call, std::span<const MeshVertex> inWorld) {
    if (!isOnShownLayer) return;
    const std::size_t first = vertices.size();
    vertices.insert(vertices.end(), inWorld.begin(), inWorld.end());
    AddStreamed(std::move(call), first, std::nullopt);
}

void WorldPainter::Triangles(const Transform& toWorld, std::span<const Vertex> flat, const Paint& paint) {
    if (!isOnShownLayer) return;
    const std::size_t first = vertices.size();
    for (const Vertex& vertex : flat)
        vertices.push_back({.position = toWorld * Vec3{vertex.position.x, vertex.position.y, 0},
                            .uv = paint.area.PointAt(vertex.uv),
                            .color = vertex.color.Multiplied(),
                            .uv2 = vertex.uv2});
    DrawCall call{.material = paint.material ? *paint.material : Material(), .texture = paint.texture};
    call.mixed = paint.mixed;
    // Flat things can be looked at from behind, too.
    call.material.isTwoSided = true;
    AddStreamed(std::move(call), first, toWorld.origin);
}

// The vertices from `first` on; without a place, they are sorted by their middle.
void WorldPainter::AddStreamed(DrawCall call, std::size_t first, std::optional<Vec3> place) {
    Bounds3 bounds;
    for (const MeshVertex& vertex : std::span(vertices).subspan(first)) bounds.Include(vertex.position);
    // The vertices were appended before their bounds were known; if they are out of sight, the
    // list goes back to its former length.
    if (!Shows(bounds)) return vertices.resize(first);
    call.vertices = {first, vertices.size() - first};
    Add(std::move(call), place.value_or(bounds.Centre()));
}

// ---- sharpness ----

// In powers of two, so that pictures and letters get new pixels only now and then while the camera moves.
float WorldPainter::PixelsPerUnit(const Transform& toWorld) const {
    const auto& lens = pass->projection.columns;
    // The distance to the eye, unlike the depth, does not change when the camera merely turns. At
    // least 1 is taken, or the result would grow without limit close to the eye.
    const float distance = std::max((toWorld.origin - eye).Length(), 1.0f);
    // In perspective the divisor grows with the distance; in an orthographic lens it is constant.
    // With 32 pixels, a field of view whose lens[5] is 2 and a distance of 4, this gives 16 * 2 /
    // 4 = 8 pixels per metre.
    const float perMetre = pixelsHigh / 2 * lens[5] / (lens[11] * distance + lens[15]);
    const float perUnit = perMetre * std::max(toWorld.right.Length(), toWorld.up.Length());
    // Rounded up, so 3 becomes 4 and 0.08 becomes 0.125. The logarithm needs a value above 0.
    return perUnit > 0 ? std::exp2(std::ceil(std::log2(perUnit))) : 0;
}

Transform WorldPainter::ToPixels(const Transform& toWorld) const {
    const float scale = PixelsPerUnit(toWorld);
    return Transform::Of({}, {}, {scale, scale, scale});
}

}  // namespace Engine
