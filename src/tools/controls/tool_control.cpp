#include "tools/controls/tool_control.h"

#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/buttons/contracts.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo {

DESCRIBE(ToolControl, property<&T::calls, &T::target, &T::argument>())

void ToolControl::OnCreated() {
    if (const Ref<SliderPro> slider = node->GetBelow<SliderPro>()) {
        slider->onValueChanged.Add(*this, [this](float value) { Call(value); });
    } else if (const Ref<IToggleButton> toggle = node->GetBelow<IToggleButton>()) {
        toggle->onValueChanged.Add(*this, [this](bool isOn) { Call(isOn); });
    } else {
        node->GetBelow<IButton>()->onClick.Add(*this, [this] { Call(argument < 0 ? Payload() : Payload(argument)); });
    }
}

void ToolControl::Call(const Payload& payload) const {
    for (const Node* above = target ? target.Get() : node; above; above = above->Parent())
        for (const Ref<Component>& component : above->Components())
            if (const Member* const action = FindAction(component->Class(), calls))
                return action->handle(*component, payload);
    throw std::invalid_argument(FormatText("nothing above {0} has the action {1}", node->name, calls));
}

const Member* FindAction(const ClassInfo& type, std::string_view name) {
    const auto isWanted = [name](const Member& member) { return member.role == Role::Action && member.name == name; };
    const auto found = std::ranges::find_if(type.members, isWanted);
    return found == type.members.end() ? nullptr : &*found;
}

bool WasTyped(const Stage& stage, std::string_view letter) {
    return std::ranges::any_of(stage.keyboard.presses, [letter](const KeyPress& press) {
        return press.key == Key::Text && EqualIgnoringCase(press.text, letter);
    });
}

}  // namespace Kelmo
