#include "core/builders/list_builder.h"
#include "core/builders/scene_providers.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(ListBuilder,
    property<&T::itemTemplate>("template"),
    property<&T::name, &T::childName, &T::target, &T::targetName>())

void ListBuilder::Prepare() {
    if (target && !targetName.empty())
        throw IOCException(FormatText("target and targetName is mutually exclusive '{0}'", node->name));
    if (!targetName.empty()) target = UiSlot(targetName);
    if (!target) target = *node;
}

void ListBuilder::Ensure(std::size_t count) {
    std::erase(children, nullptr);  // some may have gone by themselves
    Ensured = count;
    for (std::size_t i = count; i < children.size(); ++i) {
        children[i]->SetActive(false);
        OnChildRemoved(*children[i], i);
    }
}

Ref<Node> ListBuilder::ChildAt(std::size_t index, const std::string& name) {
    if (index >= children.size()) return AddChild(name);
    children[index]->SetActive(true);
    return children[index];
}

Ref<Node> ListBuilder::AddChild(const std::string& name) {
    const Ref<Node> child = node->stage.templates.Instantiate(itemTemplate, *target);
    if (const std::string& wanted = childName.empty() ? name : childName; !wanted.empty()) child->name = wanted;
    children.push_back(child);
    Ensured = std::max(Ensured, children.size());
    OnChildAdded(*child);
    return child;
}

void ListBuilder::RemoveAll() {
    for (const Ref<Node>& child : std::exchange(children, {})) child->Destroy();
    OnChildrenCleared();
}

void ListBuilder::RemoveLast() {
    if (children.empty()) return;
    const Ref<Node> last = children.back();
    OnChildRemoved(*last, children.size() - 1);
    children.pop_back();
    last->DestroyNow();
}

void Read(const Setting& setting, Ref<ListBuilder>& target) {
    const Ref<ListBuilder> own = setting.scope.Get<ListBuilder>();
    if (own && own->name == setting.text)
        target = own;
    else
        Read<ListBuilder>(setting, target);
}

}  // namespace Kelmo
