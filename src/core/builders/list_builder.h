// Children made from one template, as many as there are items. Those that a shorter list leaves over are hidden and
// serve again.
//
//     answers->Ensure(texts.size());
//     for (std::size_t i = 0; i < texts.size(); ++i) answers->Resolve<AnswerButton>(i)->Show(texts[i]);
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/node.h"

namespace Kelmo {

class ListBuilder : public Component {
    DESCRIBED
public:
    void Ensure(std::size_t count);
    template <class T>
    Ref<T> Resolve(std::size_t index, const std::string& name = {}) {
        return ChildAt(index, name)->Get<T>();
    }
    template <class T>
    Ref<T> Resolve(const std::string& name = {}) {  // a new one at the end
        return AddChild(name)->Get<T>();
    }
    void RemoveAll();
    void RemoveLast();

    Ref<Node> operator[](std::size_t index) const { return index < children.size() ? children[index] : nullptr; }
    std::size_t ChildCount() const { return children.size(); }  // hidden ones too
    std::size_t Ensured = 0;
    Node& Target() const { return *target; }

    Event<Node&> OnChildAdded;
    Event<Node&, std::size_t> OnChildRemoved;  // hidden, or gone for good
    Event<> OnChildrenCleared;

private:
    friend void Read(const Setting&, Ref<ListBuilder>&);

    void Prepare() override;
    Ref<Node> ChildAt(std::size_t index, const std::string& name);
    Ref<Node> AddChild(const std::string& name);

    std::string name;       // by which others on the same node find it
    std::string childName;  // of every child
    std::string itemTemplate;
    Ref<Node> target;  // where the children go: this node, unless told otherwise
    std::string targetName;  // or a slot of the graph
    std::vector<Ref<Node>> children;
};

// As a named part of a component: the list of that name on the same node, or the one on the node of that name.
void Read(const Setting&, Ref<ListBuilder>&);

}  // namespace Kelmo
