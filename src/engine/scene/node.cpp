#include "engine/scene/node.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

DESCRIBE(Node,
    property<&T::anchors, &T::pivot, &T::position, &T::depth, &T::size, &T::rotation, &T::scale>(),
    property<&T::minimum, &T::preferred, &T::flexible, &T::ignoresLayout>(),
    part<&T::preferred, &Vec2::x>("width"),
    part<&T::preferred, &Vec2::y>("height"),
    property<&T::active, &T::tag>())

// ---- the tree ----

Node& Node::AddChild(std::string childName) {
    const Ref<Node> child = Make<Node>(stage);
    child->name = std::move(childName);
    child->SetParent(*this);
    return *child;
}

void Node::SetParent(Node& next) {
    const Ref<Node> kept = *this;
    if (parent) std::erase(parent->children, kept);
    parent = &next;
    parent->children.push_back(kept);
    placed = {{-1, -1}, {-1, -1}};
    SetActive(active);
}

void Node::MoveTo(Node& next) {
    const Vec3 place = StagePosition();
    SetParent(next);
    SetStagePosition(place);
}

void Node::SetOrder(std::size_t index) {
    const Ref<Node> kept = *this;
    std::erase(parent->children, kept);
    parent->children.insert(parent->children.begin() + std::min(index, parent->children.size()), kept);
}

std::size_t Node::Order() const {
    return std::ranges::find(parent->children, this, &Ref<Node>::Get) - parent->children.begin();
}

Ref<Node> Node::Find(std::string_view wanted) {
    std::vector<Node*> nodes{this};
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        if (nodes[i]->name == wanted) return *nodes[i];
        for (const Ref<Node>& child : nodes[i]->children) nodes.push_back(child.Get());
    }
    return {};
}

// ---- life ----

bool Node::IsActive() const { return active && (!parent || parent->IsActive()); }

void Node::SetActive(bool on) {
    active = on;
    for (const Ref<Component>& component : ComponentsOfBranch()) component->Settle();
}

void Node::Destroy() { stage.DestroyAtEndOfFrame(*this); }

void Node::DestroyNow() {
    SetActive(false);
    for (auto branch = ComponentsOfBranch(); !branch.empty(); branch = ComponentsOfBranch())  // hooks may add more
        for (const Ref<Component>& component : branch) component->Destroy();
    if (parent) std::erase(parent->children, Ref<Node>(*this));
    Bury();
}

void Node::Bury() {
    for (const Ref<Node>& child : children) child->Bury();
    children.clear();
    parent = nullptr;
    Ref<Node>(*this).Destroy();
}

void Node::Attach(const Ref<Component>& component) {
    component->node = this;
    components.push_back(component);
}

void Node::AttachAwake(const Ref<Component>& component) {
    Attach(component);
    FindChildren(*component, *this);
    component->Create();
    component->Settle();
}

void Node::Wake() {
    const auto branch = ComponentsOfBranch();
    for (const Ref<Component>& component : branch) component->Create();
    for (const Ref<Component>& component : branch) component->Settle();
}

void Node::Collect(std::vector<Ref<Component>>& all) const {
    all.insert(all.end(), components.begin(), components.end());
    for (const Ref<Node>& child : children) child->Collect(all);
}

// A list of its own, as the hooks that it is walked for may rearrange the branch.
std::vector<Ref<Component>> Node::ComponentsOfBranch() const {
    std::vector<Ref<Component>> all;
    Collect(all);
    return all;
}

// ---- layout ----

void Node::Place(Axis axis, float offset, float length) {
    if (placed.min.*axis == offset && placed.max.*axis == offset + length) return;
    placed.min.*axis = offset;
    placed.max.*axis = offset + length;
    const bool across = axis == &Vec2::x;
    anchors.min.*axis = anchors.max.*axis = across ? 0 : 1;
    size.*axis = length;
    position.*axis = across ? offset + length * pivot.x : -offset - length * (1 - pivot.y);
}

void Node::Measure(Axis axis) {
    for (const Ref<Node>& child : children)
        if (child->active) child->Measure(axis);

    using Length = float (Component::*)(Axis) const;
    const std::tuple<Vec2, Length> wishes[] = {{minimum, &Component::MinimumLength},
                                               {preferred, &Component::PreferredLength},
                                               {flexible, &Component::FlexibleLength}};
    for (std::size_t i = 0; i < std::size(wishes); ++i) {
        const auto& [own, ask] = wishes[i];
        float length = own.*axis;
        for (const Ref<Component>& component : components) {
            if (own.*axis >= 0) break;
            if (component->running) length = std::max(length, (component.Get()->*ask)(axis));
        }
        measured[i].*axis = std::max(length, 0.0f);
    }
    measured[1].*axis = std::max(measured[1].*axis, measured[0].*axis);
}

void Node::Arrange(Axis axis) {
    for (const Ref<Component>& component : components)
        if (component->running) component->FitNode(axis);
    if (parent) {
        const float span = (parent->rect.max.*axis - parent->rect.min.*axis) * (anchors.max.*axis - anchors.min.*axis);
        const float length = span + size.*axis;
        rect.min.*axis = -length * pivot.*axis;
        rect.max.*axis = length + rect.min.*axis;
    }
    for (const Ref<Component>& component : components)
        if (component->running) component->PlaceChildren(axis);
    for (const Ref<Node>& child : children)
        if (child->active) child->Arrange(axis);
}

// With all sizes known: where everything lies on the stage.
void Node::Settle() {
    if (parent) toStage = parent->toStage * ToParent();
    for (const Ref<Node>& child : children)
        if (child->active) child->Settle();
    const Vec2 now = rect.Size();
    if (now == settledSize) return;
    settledSize = now;
    for (std::size_t i = 0; i < components.size(); ++i)
        if (components[i]->running) components[i]->OnResized();
}

Vec3 Node::LocalPosition() const {
    const Vec2 room = parent->rect.Size(), from = parent->rect.min;
    const auto along = [&](Axis axis) {
        const float anchor = anchors.min.*axis + (anchors.max.*axis - anchors.min.*axis) * pivot.*axis;
        return from.*axis + room.*axis * anchor + position.*axis;
    };
    return {along(&Vec2::x), along(&Vec2::y), depth};
}

Vec3 Node::StagePosition() const {
    Vec3 place = parent ? LocalPosition() : Vec3();
    for (const Node* at = parent; at && at->parent; at = at->parent) place = at->ToParent() * place;
    return place;
}

void Node::SetStagePosition(Vec3 place) {
    Transform toParent;
    for (const Node* at = parent; at && at->parent; at = at->parent) toParent = at->ToParent() * toParent;
    const Vec3 way = toParent.Inverse() * place - LocalPosition();
    position = position + way.Flat();
    depth += way.z;
}

Rect Node::Bounds() const {
    Rect bounds{toStage * rect.min, toStage * rect.min};
    for (const Vec2 corner : {rect.max, Vec2{rect.min.x, rect.max.y}, Vec2{rect.max.x, rect.min.y}}) {
        const Vec2 point = toStage * corner;
        bounds.min = {std::min(bounds.min.x, point.x), std::min(bounds.min.y, point.y)};
        bounds.max = {std::max(bounds.max.x, point.x), std::max(bounds.max.y, point.y)};
    }
    return bounds;
}

// ---- touches and drawing ----

Node* Node::TopmostAt(Vec2 onStage) {
    if (!active) return nullptr;
    const Vec2 point = toStage.Inverse() * onStage;
    for (const Ref<Component>& component : components)
        if (component->running && !component->LetsTouchesIn(point)) return nullptr;
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node* hit = (*child)->TopmostAt(onStage)) return hit;
    if (!rect.Contains(point)) return nullptr;
    for (const Ref<Component>& component : components)
        if (component->running && component->CatchesTouches(point)) return this;
    return nullptr;
}

void Node::Draw(Painter& painter) {
    if (!active) return;
    for (const Ref<Component>& component : components)
        if (component->running) component->Draw(painter);
    for (const Ref<Node>& child : children) child->Draw(painter);
    for (const Ref<Component>& component : components)
        if (component->running) component->DrawAfterChildren(painter);
}

}  // namespace Engine
