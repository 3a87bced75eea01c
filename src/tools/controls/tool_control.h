// Binds a button, a switch or a slider of a tool to an action of a component above it:
//
//     copy: tool_button label.text=Copy
//         ToolControl calls=CopyTextFromBigConsole
//
// A button hands over its `argument` if it has one, a switch whether it is on, a slider its value.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

#include <string>
#include <string_view>

namespace Kelmo {

class ToolControl : public Component {
    DESCRIBED

    void OnCreated() override;
    void Call(const Payload&) const;

    std::string calls;
    Ref<Node> target;  // from where the action is looked for, in place of the control itself
    int argument = -1;
};

const Member* FindAction(const ClassInfo&, std::string_view name);  // of the class itself; null when there is none

bool WasTyped(const Stage&, std::string_view letter);  // in this frame, in either case

}  // namespace Kelmo
