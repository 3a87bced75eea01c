#include "questions/dots/wire_drawer.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "questions/dots/dots_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(WireDrawer, property<&T::wireTemplate>(), on<&T::ResetWire>(SignalsConnectTheDots::cmd_Kill_Current_Wire))

void WireDrawer::CreateNewWireStartingPoint(ConnectTheDotsAnswer& answer) {
    activeLine = node->stage.templates.Instantiate(wireTemplate, *node)->Get<ConstrainedWire>();
    activeLine->CreateNewWire(answer.Dot());
    answer.SetWireReference(activeLine);
}

void WireDrawer::CreateOrUpdateWireEndPoint(const ConnectTheDotsAnswer& answer) {
    std::exchange(activeLine, nullptr)->PinEnd(answer.Dot());
}

void WireDrawer::ResetWire() {
    if (activeLine) std::exchange(activeLine, nullptr)->StartFalling();
}

void WireDrawer::ClearAllWires() {
    activeLine = nullptr;
    for (const Ref<Node>& wire : node->Children()) wire->Destroy();
}

}  // namespace Kelmo::App::Mission
