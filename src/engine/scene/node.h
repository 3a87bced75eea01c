// One object of the scene: a name, a place, components and children.
#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

namespace Engine {

class Stage;

class Node final : public Object {
    DESCRIBED
public:
    explicit Node(Stage& stage) : stage(stage) {}

    Stage& stage;
    std::string name;
    std::string tag;

    // A node is a rectangle that holds on to a part of its parent's: it spans that part, grown by `size`,
    // and `position` is the way from that part's pivot point to its own. Without sizes, as in 3D scenes,
    // `position` and `depth` are simply the way from the parent.
    Anchors anchors;
    Vec2 pivot{0.5f, 0.5f};
    Vec2 position;
    float depth = 0;
    Vec2 size;
    Vec3 rotation;  // degrees about the pivot
    Vec3 scale{1, 1, 1};

    // Wishes for a row, column or grid. Where they are negative, the components are asked.
    Vec2 minimum{-1, -1};
    Vec2 preferred{-1, -1};
    Vec2 flexible{-1, -1};  // share of the room that is left over
    bool ignoresLayout = false;

    // As of the last layout.
    Rect rect;         // in own coordinates: the pivot is at (0, 0)
    Transform toStage;  // from own coordinates
    Rect Bounds() const;  // on the stage

    Node* Parent() const { return parent; }
    const std::vector<Ref<Node>>& Children() const { return children; }  // in drawing order
    const std::vector<Ref<Component>>& Components() const { return components; }
    Node& AddChild(std::string name);
    void SetParent(Node& parent);      // keeps the place relative to the parent
    void MoveTo(Node& parent);         // keeps the place on the stage
    void SetOrder(std::size_t index);  // among its siblings; the last one lies on top
    std::size_t Order() const;

    bool IsSwitchedOn() const { return active; }  // itself; its ancestors may be off
    bool IsActive() const;                        // only if its ancestors are, too
    void SetActive(bool);                         // all hooks of the branch have run when it returns
    void Destroy();                               // at the end of the frame; until then nothing changes
    void DestroyNow();

    Vec3 StagePosition() const;      // of the pivot, right also between layouts
    void SetStagePosition(Vec3);

    Ref<Node> Find(std::string_view name);  // the nearest of this name, here or below, active or not
    Node* TopmostAt(Vec2 onStage);          // of the nodes that catch touches; null when there is none

    // The first component of this class or interface; null when there is none.
    template <class T>
    Ref<T> Get() const {
        for (const Ref<Component>& component : components)
            if (T* found = dynamic_cast<T*>(component.Get())) return {found, component.Block()};
        return {};
    }
    template <class T>
    Ref<T> GetBelow() const;  // here or below
    template <class T>
    Ref<T> GetAbove() const;  // here or above
    template <class T>
    std::vector<Ref<T>> GetAllBelow(bool onlyActive = true) const;  // here and below

    template <class T>
    T& Add() {
        const Ref<T> component = Make<T>();
        AttachAwake(component);
        return *component;
    }

    // For what builds a branch piece by piece, as templates do: attach everything, then wake it once.
    void Attach(const Ref<Component>&);
    void Wake();

    // For rows and columns: the place from the parent's upper left corner. The same place again changes
    // nothing, so that a tween may move the node meanwhile.
    void Place(Axis, float offset, float length);
    float MinimumLength(Axis axis) const { return measured[0].*axis; }
    float PreferredLength(Axis axis) const { return measured[1].*axis; }
    float FlexibleLength(Axis axis) const { return measured[2].*axis; }

private:
    friend class Component;
    friend class Stage;
    friend class Pointers;

    void Detach(const Ref<Component>& component) { std::erase(components, component); }
    void AttachAwake(const Ref<Component>&);
    void Collect(std::vector<Ref<Component>>& all) const;
    std::vector<Ref<Component>> ComponentsOfBranch() const;
    void Measure(Axis);
    void Arrange(Axis);
    void Settle();
    void Draw(Painter&);
    void Bury();
    Vec3 LocalPosition() const;
    Transform ToParent() const { return Transform::Of(LocalPosition(), rotation, scale); }

    Node* parent = nullptr;
    bool active = true;
    std::vector<Ref<Component>> components;
    std::vector<Ref<Node>> children;
    Vec2 measured[3];  // minimum, preferred and flexible lengths
    Vec2 settledSize;
    Rect placed{{-1, -1}, {-1, -1}};
};

template <class T>
Ref<T> Node::GetBelow() const {
    if (const Ref<T> own = Get<T>()) return own;
    for (const Ref<Node>& child : children)
        if (const Ref<T> found = child->GetBelow<T>()) return found;
    return {};
}

template <class T>
Ref<T> Node::GetAbove() const {
    for (const Node* at = this; at; at = at->parent)
        if (const Ref<T> found = at->Get<T>()) return found;
    return {};
}

template <class T>
std::vector<Ref<T>> Node::GetAllBelow(bool onlyActive) const {
    std::vector<Ref<T>> all;
    if (onlyActive && !active) return all;
    for (const Ref<Component>& component : components)
        if (T* found = dynamic_cast<T*>(component.Get())) all.push_back({found, component.Block()});
    for (const Ref<Node>& child : children) std::ranges::move(child->GetAllBelow<T>(onlyActive), std::back_inserter(all));
    return all;
}

}  // namespace Engine
