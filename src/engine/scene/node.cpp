#include "engine/scene/node.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

static void Read(const Setting& setting, std::size_t& order) {
    int number = 0;
    Read(setting, number);
    order = static_cast<std::size_t>(std::max(number, 0));
}

DESCRIBE(Node, extends<Box>(),
    property<&T::tag, &T::drawOrder, &T::layer>(),
    accessors<&T::IsSwitchedOn, &T::SetActive>("active"),
    accessors<&T::Order, &T::SetOrder>("order"))

// ---- the tree ----

Node& Node::AddChild(std::string childName) {
    const Ref<Node> child = Make<Node>(stage);
    child->name = std::move(childName);
    child->SetParent(*this);
    return *child;
}

void Node::SetParent(Node& next) {
    if (outer == &next) return;
    const Ref<Node> kept = *this;
    if (outer) std::erase(Parent()->children, kept);
    outer = &next;
    next.children.push_back(kept);
    placed = nowhere;
    SetActive(active);
}

void Node::MoveTo(Node& next) {
    const Transform place = ToStage();
    SetParent(next);
    const Transform parent = ParentToStage();
    if (parent.Volume() != 0) SetToParent(parent.Inverse() * place);
}

void Node::SetOrder(std::size_t index) {
    if (!outer) return;
    const Ref<Node> kept = *this;
    std::vector<Ref<Node>>& siblings = Parent()->children;
    std::erase(siblings, kept);
    siblings.insert(siblings.begin() + std::min(index, siblings.size()), kept);
}

std::size_t Node::Order() const {
    if (!outer) return 0;
    return std::ranges::find(Parent()->children, this, &Ref<Node>::Get) - Parent()->children.begin();
}

Ref<Node> Node::Find(std::string_view wanted) {
    std::vector<Node*> nodes{this};
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        if (nodes[i]->name == wanted) return *nodes[i];
        for (const auto& [name, elsewhere] : nodes[i]->aliases)
            if (name == wanted && elsewhere.Get()) return elsewhere.Lock();
        for (const Ref<Node>& child : nodes[i]->children) nodes.push_back(child.Get());
    }
    return {};
}

void Node::AddAlias(std::string alias, const Ref<Node>& elsewhere) {
    aliases.emplace_back(std::move(alias), elsewhere);
}

Layer Node::LayerInEffect() const { return layer == Layer() && outer ? Parent()->LayerInEffect() : layer; }

Node* Node::WorldNode() const { return !outer || outer->holdsWorld ? Parent() : Parent()->WorldNode(); }

// ---- life ----

bool Node::IsActive() const { return active && (!outer || Parent()->IsActive()); }

void Node::SetActive(bool on) {
    active = on;
    for (const Ref<Component>& component : ComponentsOfBranch())
        if (component) component->Settle();
}

void Node::Destroy() {
    condemned = true;
    stage.DestroyAtEndOfFrame(*this);
}

void Node::DestroyNow() {
    const Ref<Node> kept = *this;
    SetActive(false);
    for (auto branch = ComponentsOfBranch(); !branch.empty(); branch = ComponentsOfBranch())  // hooks may add more
        for (const Ref<Component>& component : branch)
            if (component) component->Destroy();
    if (outer) std::erase(Parent()->children, kept);
    MarkDestroyed();
}

void Node::MarkDestroyed() {
    for (const Ref<Node>& child : children) child->MarkDestroyed();
    children.clear();
    outer = nullptr;
    Ref<Node>(*this).Destroy();
}

void Node::Attach(const Ref<Component>& component) {
    component->node = this;
    components.push_back(component);
}

void Node::AttachAwake(const Ref<Component>& component) {
    Attach(component);
    Wake({component}, [&] { FindChildren(*component, *this); });
}

void Node::Wake(const std::function<void()>& onPrepared) { Wake(ComponentsOfBranch(), onPrepared); }

// Hooks may destroy what has not had its turn yet.
void Node::Wake(const std::vector<Ref<Component>>& branch, const std::function<void()>& onPrepared) {
    for (const Ref<Component>& component : branch)
        if (component) component->Call(&Component::Prepare);
    if (onPrepared) onPrepared();
    for (const Ref<Component>& component : branch)
        if (component) component->Create();
    for (const Ref<Component>& component : branch)
        if (component) component->Settle();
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

// ---- touches and drawing ----

// The topmost one first.
void Node::FindTouched(Vec2 onStage, std::size_t most, std::vector<Ref<Node>>& found) {
    if (!IsShown()) return;
    const Vec2 point = toStage.Inverse() * onStage;
    for (const Ref<Component>& component : components)
        if (component->running && !component->LetsTouchesIn(point)) return;
    if (!holdsWorld) {
        for (auto child = children.rbegin(); child != children.rend() && found.size() < most; ++child)
            if ((*child)->drawOrder <= 0) (*child)->FindTouched(onStage, most, found);
    } else if (rect.Contains(point)) {
        FindTouchedInWorld(onStage, found);
    }
    if (found.size() == most || !rect.Contains(point)) return;
    const auto catches = [&](const Ref<Component>& component) {
        return component->running && component->CatchesTouches(point);
    };
    if (std::ranges::any_of(components, catches)) found.push_back(*this);
}

void Node::FindTouchedInWorld(Vec2 onStage, std::vector<Ref<Node>>& found) {
    for (const Ref<Component>& component : components)
        if (const Ref<Node> touched = component->running ? component->TouchedInWorld(onStage) : nullptr)
            return found.push_back(touched);
}

void Node::AddLayers(std::vector<Node*>& sorted) {
    if (!IsShown()) return;
    if (drawOrder > 0) sorted.insert(std::ranges::upper_bound(sorted, drawOrder, {}, &Node::drawOrder), this);
    if (holdsWorld) return;
    for (const Ref<Node>& child : children) child->AddLayers(sorted);
}

void Node::Draw(Painter& painter) {
    if (!IsShown()) return;
    BeginDrawing(painter);
    if (!holdsWorld)
        for (const Ref<Node>& child : children)
            if (child->drawOrder <= 0) child->Draw(painter);
    EndDrawing(painter);
}

void Node::BeginDrawing(Painter& painter) {
    for (const auto hook : {&Component::BeginDrawing, &Component::Draw})
        for (const Ref<Component>& component : components)
            if (component->running) component->Call<Painter&>(hook, painter);
}

void Node::EndDrawing(Painter& painter) {
    for (auto component = components.rbegin(); component != components.rend(); ++component)
        if ((*component)->running) (*component)->Call<Painter&>(&Component::EndDrawing, painter);
}

}  // namespace Engine
