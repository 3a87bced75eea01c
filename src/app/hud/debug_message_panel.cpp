#include "app/hud/debug_message_panel.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(DebugMessagePanel, inject<&T::spinnerModel>(), child<&T::debuggerHeader>(), child<&T::debuggerContent>())

void DebugMessagePanel::AfterAwake() {
    debuggerHeader->text = "Open Transactions";
    spinnerModel->Changed.Add(*this, [this] {
        if (IsRunning()) Redraw();
    });
}

void DebugMessagePanel::Redraw() {
    const std::string line(28, '-');
    std::string content = FormatText("{0} open transactions\n", spinnerModel->TransactionCount()) + line + "\n";
    for (const std::string& name : spinnerModel->TransactionNames()) content += name + "\n";
    debuggerContent->text = content + line;
}

}  // namespace Kelmo
