/*
 * Moves nodes to places computed from the screen or from a curve. For edges, SetPosition chooses
 * between the canvas and a world; either way the target's place is taken as a flat point, moved by
 * Pinned and turned back into a stage position. For curves, EnableElementAt and ClearElements
 * change who takes part, and UpdateLayout has to be called afterwards to move them.
 */
#include "ui/layout/scene_placement.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/world/world.h"

namespace Kelmo {

DESCRIBE(PinTransformsToCameraEdges, extends<Component>(), property<&T::selectedCamera, &T::items>())
DESCRIBE(Spline3DLayout,
    extends<Component>(),
    property<&T::layoutElements, &T::elementContainer, &T::offset, &T::p0, &T::p1, &T::p2>())

// ---- edges ----

void Read(const Setting& setting, PinTransformsToCameraEdges::Item& item) {
    const std::size_t first = setting.text.find(':'), second = setting.text.find(':', first + 1);
    // Without any colon, first + 1 wraps around to 0 and the second search fails as well, so one
    // check is enough. In sun:Top:40 the colons are at 3 and 7.
    if (second == setting.text.npos)
        throw std::invalid_argument("\"" + std::string(setting.text) + "\" is no node:edge:pixels");
    Read(Setting{setting.text.substr(0, first), setting.scope}, item.target);
    Read(Setting{setting.text.substr(first + 1, second - first - 1), setting.scope}, item.edge);
    Read(Setting{setting.text.substr(second + 1), setting.scope}, item.paddingPixels);
}

void PinTransformsToCameraEdges::UpdateAll() {
    for (const Item& item : items) SetPosition(item);
}

static Vec2 Pinned(Vec2 place, const PinTransformsToCameraEdges::Item& item, Rect seen, float padding) {
    using enum PinTransformsToCameraEdges::Edge;
    const bool isAside = item.edge == Left || item.edge == Right, isLower = item.edge == Left || item.edge == Bottom;
    const Axis pinned = isAside ? &Vec2::x : &Vec2::y, free = isAside ? &Vec2::y : &Vec2::x;
    // The padding leads inwards from either side: with 40, a lower edge at 0 gives 40 and an upper
    // one at 1080 gives 1040.
    place.*pinned = isLower ? seen.min.*pinned + padding : seen.max.*pinned - padding;
    if (item.clampFreeAxis) place.*free = std::clamp(place.*free, seen.min.*free, seen.max.*free);
    return place;
}

static void PinOnCanvas(const PinTransformsToCameraEdges::Item& item) {
    const Screen& screen = item.target->stage.screen;
    // Places on the canvas count from its middle, so one that is 2000 wide reaches from -1000 to
    // 1000.
    const Vec2 edge = screen.CanvasSize() * 0.5f;
    const Vec3 now = item.target->StagePosition();
    // The padding is in pixels, the place in units: 80 pixels at 2 per unit are 40.
    const Vec2 place = Pinned(now.Flat(), item, {edge * -1, edge}, item.paddingPixels / screen.PixelsPerUnit());
    item.target->SetStagePosition(Vec3{place.x, place.y, now.z} + item.worldOffset * worldUnit);
}

// It keeps its distance before the camera.
static void PinInWorld(const PinTransformsToCameraEdges::Item& item, const WorldCamera& camera) {
    // This plane goes through the target and faces the camera. Where the ray through the pinned
    // pixel meets it, the target is as deep in the view as before.
    const Plane plane{item.target->StagePosition(), -camera.node->Forward()};
    const Vec3 onScreen = camera.WorldToScreen(plane.point);
    // Behind the camera there is no useful place on the screen, so the target stays where it is.
    if (onScreen.z <= 0) return;
    const Ray ray = camera.ScreenRay(Pinned(onScreen.Flat(), item, camera.PixelRect(), item.paddingPixels));
    if (const auto distance = plane.DistanceAlong(ray))
        item.target->SetStagePosition(ray.At(*distance) + item.worldOffset);
}

void PinTransformsToCameraEdges::SetPosition(const Item& item) const {
    if (!item.target) return;
    const Ref<World> world = World::Of(*item.target);
    if (!world) return PinOnCanvas(item);
    const Ref<WorldCamera> camera = selectedCamera ? selectedCamera : world->MainCamera();
    // In a world without a camera the target is left alone; it does not fall back to the canvas.
    if (camera) PinInWorld(item, *camera);
}

// ---- curves ----

void Spline3DLayout::UpdateLayout() {
    if (layoutElements.empty() || !p0 || !p1 || !p2) return;
    const Vec3 from = p0->StagePosition(), bend = p1->StagePosition(), to = p2->StagePosition();
    // A single element stands at p0, and the division by zero is avoided.
    const float step = layoutElements.size() > 1 ? 1 / static_cast<float>(layoutElements.size() - 1) : 0;
    for (std::size_t i = 0; i < layoutElements.size(); ++i) {
        const float t = step * static_cast<float>(i), rest = 1 - t;
        // A quadratic Bézier curve: of three elements, the middle one has t = 0.5 and gets a
        // quarter of from, half of bend and a quarter of to. The curve is drawn towards p1 without
        // reaching it in general.
        const Vec3 place = from * (rest * rest) + bend * (2 * rest * t) + to * (t * t);
        layoutElements[i]->SetStagePosition(place + offset * (node->WorldNode() ? 1 : worldUnit));
    }
}

void Spline3DLayout::EnableElementAt(int index) {
    const Ref<Node> element = elementContainer->Children().at(static_cast<std::size_t>(index));
    element->SetActive(true);
    // Places on the curve follow the order of these calls, not that of the children.
    layoutElements.push_back(element);
}

void Spline3DLayout::ClearElements() {
    for (const Ref<Node>& element : elementContainer->Children()) element->SetActive(false);
    layoutElements.clear();
}

}  // namespace Kelmo
