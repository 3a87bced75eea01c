// One object of the scene: a name, a place, components and children.
#pragma once

#include "engine/scene/box.h"
#include "engine/scene/component.h"
#include "engine/scene/layer.h"

#include <functional>
#include <string>
#include <vector>

namespace Engine {

class Stage;

class Node final : public Box {
    DESCRIBED
public:
    explicit Node(Stage& stage) : stage(stage) {}

    Stage& stage;
    std::string name;
    std::string tag;
    int drawOrder = 0;  // a higher one lies above all lower ones and outside their masks, wherever it is in the tree
    Layer layer;        // with the default one, it is on that of its parent

    Layer LayerInEffect() const;
    Node* WorldNode() const;  // the nearest one above that holds a world; null on the canvas

    Node* Parent() const { return static_cast<Node*>(outer); }
    const std::vector<Ref<Node>>& Children() const { return children; }  // in drawing order
    const std::vector<Ref<Component>>& Components() const { return components; }
    Node& AddChild(std::string name);
    void SetParent(Node& parent);      // keeps the place relative to the parent
    void MoveTo(Node& parent);         // keeps the place, rotation and scale on the stage
    void SetOrder(std::size_t index);  // among its siblings; the last one lies on top
    std::size_t Order() const;

    bool IsSwitchedOn() const { return active; }  // itself; its ancestors may be off
    bool IsActive() const;                        // only if its ancestors are, too
    bool IsShown() const { return active && !condemned; }  // itself, too
    bool TakesPartInLayout() const { return IsShown() && !(ignoresLayout && hasWishes); }
    void SetActive(bool);                         // all hooks of the branch have run when it returns
    void Destroy();                               // at the end of the frame, which no longer shows it
    void DestroyNow();

    Ref<Node> Find(std::string_view name);  // the nearest of this name, here or below, active or not
    void AddAlias(std::string name, const Ref<Node>&);  // from here, Find sees a node elsewhere under this name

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
    void Wake(const std::function<void()>& onPrepared = nullptr);

    // Lays out this branch at once, as if for the first time: children of rows that a tween has moved are
    // back in their places.
    void LayOut();

    // For rows and columns: the place from the parent's upper left corner. The same place again changes
    // nothing, so that a tween may move the node meanwhile.
    void Place(Axis, float offset, float length);
    void ForgetPlaces();  // of the children: the next place counts, whatever it is

    // For what draws a branch in a way of its own, as worlds do: the children go between these two.
    void BeginDrawing(Painter&);
    void EndDrawing(Painter&);

    // As of the last layout.
    bool IsClippedAway() const { return clippedAway; }  // by masks, wholly
    float MinimumLength(Axis axis) const { return measured[0].*axis; }
    float PreferredLength(Axis axis) const { return measured[1].*axis; }
    float FlexibleLength(Axis axis) const { return measured[2].*axis; }

private:
    friend class Component;
    friend class Stage;
    friend class Pointers;

    static void Wake(const std::vector<Ref<Component>>&, const std::function<void()>& onPrepared);
    void Detach(const Ref<Component>& component) { std::erase(components, component); }
    void AttachAwake(const Ref<Component>&);
    void Collect(std::vector<Ref<Component>>& all) const;
    std::vector<Ref<Component>> ComponentsOfBranch() const;
    void MarkDestroyed();

    void LayOutBranch();
    void Measure(Axis);
    void Arrange(Axis);
    // Hooks to call once the layout is done.
    using LayoutEvents = std::vector<std::pair<Ref<Component>, void (Component::*)()>>;
    void Settle(LayoutEvents&);
    static bool Dispatch(const LayoutEvents&);
    void FollowParent();
    void ForgetAllPlaces();
    void FindTouched(Vec2 onStage, std::size_t most, std::vector<Ref<Node>>& found);
    void FindTouchedInWorld(Vec2 onStage, std::vector<Ref<Node>>& found);
    void Draw(Painter&);
    void AddLayers(std::vector<Node*>& sorted);

    bool active = true;
    bool condemned = false;
    bool clippedAway = false;
    std::vector<Ref<Component>> components;
    std::vector<Ref<Node>> children;
    std::vector<std::pair<std::string, Weak<Node>>> aliases;
    Vec2 measured[3];  // minimum, preferred and flexible lengths
    Vec2 settledSize;
    Rect visible = everywhere;  // of the stage, through all masks from here up
    static constexpr Rect nowhere{{NAN, NAN}, {NAN, NAN}};
    Rect placed = nowhere;  // by a row, column or grid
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
    for (const Node* at = this; at; at = at->Parent())
        if (const Ref<T> found = at->Get<T>()) return found;
    return {};
}

template <class T>
std::vector<Ref<T>> Node::GetAllBelow(bool onlyActive) const {
    std::vector<Ref<T>> all;
    if (onlyActive && !active) return all;
    for (const Ref<Component>& component : components)
        if (T* found = dynamic_cast<T*>(component.Get())) all.push_back({found, component.Block()});
    for (const Ref<Node>& child : children)
        std::ranges::move(child->GetAllBelow<T>(onlyActive), std::back_inserter(all));
    return all;
}

}  // namespace Engine
