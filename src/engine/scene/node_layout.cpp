#include "engine/scene/node.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

// On while a stage measures its nodes and shares out lengths.
class Measuring {
public:
    explicit Measuring(Stage& stage) : isOn(IsOn(stage)) { isOn = true; }
    ~Measuring() { isOn = false; }
    static bool& IsOn(Stage& stage) { return stage.Shared<State>().isOn; }

private:
    struct State {
        bool isOn = false;
    };
    bool& isOn;
};

// Out of FitNode, the branch is only measured once more: the layout that is under way does the rest.
void Node::LayOut() {
    if (Measuring::IsOn(stage)) {
        Measure(&Vec2::x);
        Arrange(&Vec2::x);
        return Measure(&Vec2::y);
    }
    if (outer) Parent()->FollowParent();
    ForgetAllPlaces();
    LayOutBranch();
}

// The same as a layout does, for this node and its ancestors alone.
void Node::FollowParent() {
    if (outer) Parent()->FollowParent();
    for (const Axis axis : {&Vec2::x, &Vec2::y}) TakeLength(axis);
    if (outer) FollowPlaceOfParent();
}

void Node::ForgetPlaces() {
    for (const Ref<Node>& child : children) child->placed = nowhere;
}

void Node::ForgetAllPlaces() {
    ForgetPlaces();
    for (const Ref<Node>& child : children) child->ForgetAllPlaces();
}

// A page has its size after the first round, what follows from that after the second, and a text that has got another
// width by it after the third. Whatever changes even then waits for the next frame.
void Node::LayOutBranch() {
    bool isDone = false;
    for (int round = 0; !isDone && round < 3; ++round) {
        for (const Axis axis : {&Vec2::x, &Vec2::y}) {  // heights may depend on widths
            const Measuring untilArranged(stage);
            Measure(axis);
            Arrange(axis);
        }
        LayoutEvents events;
        Settle(events);
        isDone = Dispatch(events);
    }
}

// Returns whether nothing can have changed by it.
bool Node::Dispatch(const LayoutEvents& events) {
    bool isIgnored = true;
    for (const auto& [component, hook] : events) {
        if (!component || !component->running) continue;
        component->ignoresLayoutEvents = false;
        component->Call(hook);
        isIgnored &= component && component->ignoresLayoutEvents;
    }
    return isIgnored;
}

void Node::Measure(Axis axis) {
    for (const Ref<Node>& child : children)
        if (child->IsShown()) child->Measure(axis);

    using Length = float (Component::*)(Axis) const;
    static constexpr Length asked[] = {&Component::MinimumLength, &Component::PreferredLength,
                                       &Component::FlexibleLength};
    const float wishes[] = {minimum.*axis, preferred.*axis, flexible.*axis};
    for (int i = 0; i < 3; ++i) measured[i].*axis = hasWishes ? std::max(wishes[i], 0.0f) : 0;
    for (const Ref<Component>& held : components) {
        const Component& component = *held;
        if (!component.running) continue;
        for (int i = 0; i < 3; ++i) {
            if (hasWishes && wishes[i] >= 0) continue;
            measured[i].*axis = std::max(measured[i].*axis, (component.*asked[i])(axis));
        }
    }
    measured[1].*axis = std::max(measured[1].*axis, measured[0].*axis);
}

void Node::Arrange(Axis axis) {
    for (const Ref<Component>& component : components)
        if (component->running) component->FitNode(axis);
    TakeLength(axis);
    for (const Ref<Node>& child : children)
        if (!child->TakesPartInLayout()) child->placed = nowhere;  // it may have moved when it does so again
    for (const Ref<Component>& component : components)
        if (component->running) component->PlaceChildren(axis);
    for (const Ref<Node>& child : children)
        if (child->IsShown()) child->Arrange(axis);
}

void Node::Place(Axis axis, float offset, float length) {
    if (placed.min.*axis == offset && placed.max.*axis == offset + length) return;
    placed.min.*axis = offset;
    placed.max.*axis = offset + length;
    const bool across = axis == &Vec2::x;
    anchors.min.*axis = anchors.max.*axis = across ? 0 : 1;
    size.*axis = length;
    position.*axis = across ? offset + length * pivot.x : -offset - length * (1 - pivot.y);
}

// With all sizes known: where everything lies on the stage, and what the masks leave of it.
void Node::Settle(LayoutEvents& events) {
    if (outer) {
        FollowPlaceOfParent();
        visible = outer->holdsWorld ? everywhere : Parent()->visible;
    }
    const bool wasClippedAway = std::exchange(clippedAway, visible != everywhere && !visible.Overlaps(Bounds()));
    if (clippedAway != wasClippedAway)
        for (const Ref<Component>& component : components) events.push_back({component, &Component::OnClipped});
    const Vec2 before = std::exchange(settledSize, rect.Size());
    if (settledSize != before)
        for (const Ref<Component>& component : components)
            events.push_back({component, &Component::OnResized});
    for (const Ref<Component>& component : components)
        if (component->running) component->NarrowView(visible);
    for (const Ref<Node>& child : children)
        if (child->IsShown()) child->Settle(events);
}

}  // namespace Engine
