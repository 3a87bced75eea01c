#include "junior/looks/element_look.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/stage.h"
#include "engine/world/sorting_group.h"
#include "engine/world/world.h"

namespace Kelmo::Junior {

DESCRIBE(ElementLook, extends<Component>())
DESCRIBE(GroundShadow, extends<Component>())

// ---- building ----

void ElementLook::Build(const std::string& elementName) {
    record = &node->stage.assets.Get<LookRecords>("element_looks")->elements.at(elementName);
    picture = node->AddChild("picture");
    picture->Attach(Make<SortingGroup>());
    joints["all"] = picture->AddChild("all");

    const auto pivot = std::ranges::find(record->points, "pivot", &LookRecord::Place::name);
    if (pivot != record->points.end()) AddPoint(*pivot);

    // Passengers have draw orders of their own: all that lies behind them is below 0, the rest above their hats.
    int order = record->seatsBehind.empty() ? 0 : -inFront;
    for (const LookRecord::Place& part : record->parts) {
        order = part.name == record->seatsBehind ? 2 * inFront : order + 1;
        AddPiece(part.name, part.at, order);
    }
    if (record->parts.empty()) AddPiece("", {}, 0);
    for (const LookRecord::Place& point : record->points)
        if (!points.contains(point.name)) AddPoint(point);
    Show(record->picture);

    shadow = node->AddChild("shadow");
    shadow->drawOrder = -1;
    const auto onGround = Make<GroundShadow>();
    onGround->width = record->shadow;
    shadow->Attach(onGround);
}

Vec2 ElementLook::PivotOf(const std::string& part) const {
    const auto found = std::ranges::find(record->parts, part, &LookRecord::Place::name);
    if (found != record->parts.end()) return found->at;
    return points.contains("pivot") ? points.at("pivot")->position : Vec2();
}

// A part may lie behind its parent, and so come before it.
Node& ElementLook::JointFor(const std::string& part) {
    if (part.empty()) return points.contains("pivot") ? *points["pivot"] : *joints["all"];
    if (joints.contains(part)) return *joints[part];
    const auto place = std::ranges::find(record->parts, part, &LookRecord::Place::name);
    if (place == record->parts.end()) throw std::invalid_argument(record->picture + " has no part " + part);
    Node& joint = JointFor(place->parent).AddChild(part + "-joint");
    joint.position = place->at - PivotOf(place->parent);
    joints[part] = joint;
    return joint;
}

void ElementLook::AddPiece(const std::string& part, Vec2 pivot, int drawOrder) {
    Node& joint = JointFor(part);
    const bool isNameTaken = std::ranges::count(record->points, part, &LookRecord::Place::name) > 0;
    Node& holder = joint.AddChild(part.empty() ? "whole" : isNameTaken ? part + "-picture" : part);
    holder.size = record->size;
    holder.pivot = record->origin + pivot / record->size;
    holder.drawOrder = drawOrder;
    pieces.push_back({part, joint, Make<Picture>()});
    holder.Attach(pieces.back().picture);
}

void ElementLook::AddPoint(const LookRecord::Place& place) {
    const bool isLoose = place.parent.empty();
    Node& point = (isLoose ? *joints["all"] : JointFor(place.parent)).AddChild(place.name);
    point.position = isLoose ? place.at : place.at - PivotOf(place.parent);
    point.drawOrder = inFront;
    points[place.name] = point;
}

// ---- its nodes ----

Ref<Node> ElementLook::Joint(std::string_view part) const {
    const auto found = joints.find(part);
    return found == joints.end() ? nullptr : found->second;
}

Ref<Node> ElementLook::Part(std::string_view part) const {
    const auto found = std::ranges::find(pieces, part, &Piece::name);
    return found == pieces.end() ? nullptr : Ref<Node>(*found->picture->node);
}

Ref<Node> ElementLook::Point(std::string_view name) const {
    const auto found = points.find(name);
    return found == points.end() ? nullptr : found->second;
}

// ---- what it shows ----

const std::string& ElementLook::PictureOf(const std::string& state) const {
    return HasState(state) ? record->states.at(state) : record->picture;
}

void ElementLook::Show(const std::string& next) {
    if (next.empty()) return;
    shown = next;
    for (const Piece& piece : pieces) ShowOnPart(piece.name, shown);
}

void ElementLook::ShowFace(const std::string& state) {
    for (const std::string_view part : {"eyes", "mouth"})
        if (HasState("happy")) ShowOnPart(part, HasState(state) ? PictureOf(state) : shown);
}

void ElementLook::ShowOnPart(std::string_view part, const std::string& whole) {
    const auto piece = std::ranges::find(pieces, part, &Piece::name);
    if (piece == pieces.end()) return;
    piece->picture->sprite = node->stage.Shared<Sprites>().Get(part.empty() ? whole : whole + "#" + piece->name);
}

void ElementLook::SetAlpha(float next) {
    alpha = next;
    for (const Piece& piece : pieces) piece.picture->color.a = alpha;
}

Bounds3 ElementLook::Bounds() const {
    const auto [min, max] = record->bounds;
    return Bounds3{{min.x, min.y, 0}, {max.x, max.y, 0}}.Through(picture->ToStage());
}

bool ElementLook::IsVisible() const {
    const Ref<World> world = World::Of(*node);
    return world && picture->IsActive() && world->Sees(Bounds(), node->LayerInEffect());
}

// ---- the shadow ----

void GroundShadow::Draw(Painter& painter) {
    constexpr float depthByWidth = 0.4f, aboveGround = 0.02f, behindFeet = 0.05f, shrinksByHeight = 0.15f;
    const Node& element = *node->Parent();
    if (width <= 0 || element.Parent()->GetAbove<ElementLook>()) return;

    const Vec3 feet = node->toStage.origin;
    const float across = width * node->toStage.right.Length() / (1 + shrinksByHeight * std::max(feet.y, 0.0f));
    const Transform flat{.right = way::right * across,
                         .up = way::forward * (across * depthByWidth),
                         .forward = way::down,
                         .origin = {feet.x, aboveGround, feet.z + behindFeet}};

    Sprites& sprites = node->stage.Shared<Sprites>();
    if (!sprite) sprite = sprites.Get("junior/world/shadow");
    const Sprites::Pixels pixels = sprites.PixelsOf(*sprite, 2, false);
    if (!pixels.texture) return;
    const Vec2 middle{0.5f, 0.5f};
    mesh.clear();
    AddRectangle(mesh, {pixels.place.min - middle, pixels.place.max - middle}, {{0, 0}, {1, 1}},
                 Color().WithAlpha(element.Get<ElementLook>()->Alpha()));
    painter.Triangles(flat, mesh, {.texture = pixels.texture, .area = pixels.area});
}

}  // namespace Kelmo::Junior
