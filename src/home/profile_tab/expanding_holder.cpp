#include "home/profile_tab/expanding_holder.h"
#include "engine/canvas/fitters.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(ExpandingHolder, property<&T::toggle>())

void ExpandingHolder::OnStarted() {
    toggle->Get<IToggleButton>()->onValueChanged.Add(*this, [this](bool on) { Expand(on); });
    Expand(false);
}

void ExpandingHolder::Expand(bool on) {
    constexpr float expanded = 670;
    node->Get<SizeFitter>()->SetEnabled(on);
    node->size.y = on ? expanded : 0;
}

}  // namespace Kelmo
