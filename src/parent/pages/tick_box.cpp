#include "parent/pages/tick_box.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(TickBox, child<&T::mark>())

void TickBox::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { SetIsOn(!IsOn()); });
}

void TickBox::SetIsOn(bool on) {
    SetIsOnWithoutNotify(on);
    onValueChanged(on);
}

void TickBox::SetIsOnWithoutNotify(bool on) {
    mark->SetActive(on);
    node->Get<BevelSkinner>()->ApplyModel(std::string(on ? "ticked" : SkinModel::SKIN_CTA_SECONDARY));
}

}  // namespace Kelmo
