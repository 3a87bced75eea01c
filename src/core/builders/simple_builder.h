// Makes parts of a component elsewhere in the scene, which the component then gets like the named nodes below it.
//
//     SimpleBuilder itemsToBuild=coins:coin_bubble:header           # coin_bubble.ui, inside the node "header"
//     SimpleBuilder lazyItemsToBuild=toast:toast_panel:go://toasts  # inside a slot of the object graph
#pragma once

#include "core/object_graph.h"
#include "engine/scene/node.h"

namespace Kelmo {

struct SimpleBuilderItem {
    std::string name;
    std::string itemTemplate;
    Ref<Node> target;
};

struct LazyBuilderItem {
    std::string name;
    std::string itemTemplate;
    std::string targetName;
};

class SimpleBuilder : public Component {
    DESCRIBED
public:
    void Build();
    void ResetItem(const std::string& name);  // makes it anew
    void ClearBuilder(bool immediate);        // destroys all parts, at once or at the end of the frame
    template <class T>
    Ref<T> Resolve(const std::string& name) const {
        return Named(name)->Get<T>();
    }

    std::vector<SimpleBuilderItem> itemsToBuild;
    std::vector<LazyBuilderItem> lazyItemsToBuild;

private:
    void Prepare() override { Build(); }
    void OnDestroyed() override;
    void Build(const SimpleBuilderItem&);
    void Build(const std::string& name, const std::string& itemTemplate, Node& target);
    const Ref<Node>& Named(const std::string& name) const;

    bool assignName = false;  // gives the parts their names here
    std::map<std::string, Ref<Node>> namedObjects;
};

void Read(const Setting&, SimpleBuilderItem&);
void Read(const Setting&, LazyBuilderItem&);

}  // namespace Kelmo
