#include "ui/layout/scene_placement.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(PinTransformsToCameraEdges, extends<Component>(), property<&T::items>())
DESCRIBE(Spline3DLayout,
    extends<Component>(),
    property<&T::layoutElements, &T::elementContainer, &T::offset, &T::p0, &T::p1, &T::p2>())

// ---- edges ----

void Read(const Setting& setting, PinTransformsToCameraEdges::Item& item) {
    const std::size_t first = setting.text.find(':'), second = setting.text.find(':', first + 1);
    if (second == setting.text.npos)
        throw std::invalid_argument("\"" + std::string(setting.text) + "\" is no node:edge:pixels");
    Read(Setting{setting.text.substr(0, first), setting.scope}, item.target);
    Read(Setting{setting.text.substr(first + 1, second - first - 1), setting.scope}, item.edge);
    Read(Setting{setting.text.substr(second + 1), setting.scope}, item.paddingPixels);
}

void PinTransformsToCameraEdges::UpdateAll() {
    for (const Item& item : items) SetPosition(item);
}

void PinTransformsToCameraEdges::SetPosition(const Item& item) const {
    if (!item.target) return;
    const Screen& screen = node->stage.screen;
    const Vec2 edge = screen.CanvasSize() * 0.5f;
    const float padding = item.paddingPixels / screen.PixelsPerUnit();
    const bool isAside = item.edge == Edge::Left || item.edge == Edge::Right;
    const Axis pinned = isAside ? &Vec2::x : &Vec2::y, free = isAside ? &Vec2::y : &Vec2::x;
    const Vec3 now = item.target->StagePosition();
    Vec2 place = now.Flat();
    const bool isLower = item.edge == Edge::Left || item.edge == Edge::Bottom;
    place.*pinned = isLower ? padding - edge.*pinned : edge.*pinned - padding;
    if (item.clampFreeAxis) place.*free = std::clamp(place.*free, -(edge.*free), edge.*free);
    item.target->SetStagePosition(Vec3{place.x, place.y, now.z} + item.worldOffset * worldUnit);
}

// ---- curves ----

void Spline3DLayout::UpdateLayout() {
    if (layoutElements.empty() || !p0 || !p1 || !p2) return;
    const Vec3 from = p0->StagePosition(), bend = p1->StagePosition(), to = p2->StagePosition();
    const float step = layoutElements.size() > 1 ? 1 / static_cast<float>(layoutElements.size() - 1) : 0;
    for (std::size_t i = 0; i < layoutElements.size(); ++i) {
        const float t = step * static_cast<float>(i), rest = 1 - t;
        const Vec3 place = from * (rest * rest) + bend * (2 * rest * t) + to * (t * t);
        layoutElements[i]->SetStagePosition(place + offset * worldUnit);
    }
}

void Spline3DLayout::EnableElementAt(int index) {
    const Ref<Node> element = elementContainer->Children().at(static_cast<std::size_t>(index));
    element->SetActive(true);
    layoutElements.push_back(element);
}

void Spline3DLayout::ClearElements() {
    for (const Ref<Node>& element : elementContainer->Children()) element->SetActive(false);
    layoutElements.clear();
}

}  // namespace Kelmo
