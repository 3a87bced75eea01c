#include "core/builders/simple_builder.h"
#include "core/builders/scene_providers.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(SimpleBuilder, property<&T::assignName, &T::itemsToBuild, &T::lazyItemsToBuild>())

void SimpleBuilder::Build() {
    for (const SimpleBuilderItem& item : itemsToBuild) Build(item);
    for (const LazyBuilderItem& item : lazyItemsToBuild) Build(item.name, item.itemTemplate, *UiSlot(item.targetName));
}

void SimpleBuilder::Build(const SimpleBuilderItem& item) {
    const auto complain = [&](const char* what) {
        Console::Write({ConsoleKind::Error, FormatText("SimpleBuilder of {0}: {1} {2}", node->name, item.name, what)});
    };
    if (item.itemTemplate.empty()) return complain("has no template");
    if (!item.target) complain("has a template, but target is null");
    Build(item.name, item.itemTemplate, item.target ? *item.target : node->stage.Root());
}

void SimpleBuilder::Build(const std::string& name, const std::string& itemTemplate, Node& target) {
    if (namedObjects.contains(name))
        throw IOCException("SimpleBuilder of " + node->name + " has two parts called " + name);
    const Ref<Node> made = node->stage.templates.Instantiate(itemTemplate, target);
    if (assignName) made->name = name;
    namedObjects[name] = made;
    node->AddAlias(name, made);
}

void SimpleBuilder::ResetItem(const std::string& name) {
    const auto item = std::ranges::find(itemsToBuild, name, &SimpleBuilderItem::name);
    const auto made = namedObjects.find(name);
    if (item == itemsToBuild.end() || made == namedObjects.end()) return;
    if (made->second) made->second->Destroy();
    namedObjects.erase(made);
    Build(*item);
}

void SimpleBuilder::ClearBuilder(bool immediate) {
    for (const auto& [name, part] : std::exchange(namedObjects, {}))
        if (part) immediate ? part->DestroyNow() : part->Destroy();
}

// Parts in slots elsewhere would outlive this node.
void SimpleBuilder::OnDestroyed() { ClearBuilder(false); }

const Ref<Node>& SimpleBuilder::Named(const std::string& name) const {
    const auto found = namedObjects.find(name);
    if (found != namedObjects.end()) return found->second;
    const std::string error =
        FormatText("Trying to resolve '{0}' for '{1}' where the name is not specified in SimpleBuilder instance", name,
                   node->name);
    SmartLogger::GetLogger<SimpleBuilder>().Error("{0}", error);
    throw IOCException(error);
}

// "name:template:target"; only the target may have colons of its own.
static std::array<std::string_view, 3> PartsOf(std::string_view text) {
    const std::size_t first = text.find(':'), second = text.find(':', first + 1);
    if (second == text.npos) throw std::invalid_argument("\"" + std::string(text) + "\" is not a name:template:target");
    return {text.substr(0, first), text.substr(first + 1, second - first - 1), text.substr(second + 1)};
}

void Read(const Setting& setting, SimpleBuilderItem& item) {
    const auto [name, itemTemplate, target] = PartsOf(setting.text);
    item = {std::string(name), std::string(itemTemplate), {}};
    Read({target, setting.scope}, item.target);
}

void Read(const Setting& setting, LazyBuilderItem& item) {
    const auto [name, itemTemplate, target] = PartsOf(setting.text);
    item = {std::string(name), std::string(itemTemplate), std::string(target)};
}

}  // namespace Kelmo
