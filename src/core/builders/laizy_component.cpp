#include "core/builders/laizy_component.h"
#include "core/object_graph.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

Ref<Node> LaizyComponent::Show(bool active) {
    if (!target) throw IOCException("LaizyComponent target is null");
    if (active && !instance) {
        if (itemTemplate.empty()) {
            Console::Write({ConsoleKind::Error, "LaizyComponent in " + target->name + ": the template is missing"});
            return nullptr;
        }
        instance = target->stage.templates.Instantiate(itemTemplate, *target);
    }
    if (const Ref<Node>& shown = disableTargetInsteadChild ? target : instance) shown->SetActive(active);
    return active ? instance : nullptr;
}

void LaizyComponent::SetTemplate(std::string name) {
    Unload();
    itemTemplate = std::move(name);
}

void LaizyComponent::Unload() {
    if (const Ref<Node> old = std::exchange(instance, nullptr)) old->Destroy();
}

void Read(const Setting& setting, LaizyComponent& part) {
    const std::string_view text = setting.text;
    const std::size_t first = text.find(':'), second = text.find(':', first + 1);
    if (first == text.npos || (second != text.npos && text.substr(second) != ":target"))
        throw std::invalid_argument("\"" + std::string(text) + "\" is not a template:node or template:node:target");
    part.itemTemplate = text.substr(0, first);
    Read({text.substr(first + 1, second - first - 1), setting.scope}, part.target);
    part.disableTargetInsteadChild = second != text.npos;
}

}  // namespace Kelmo
