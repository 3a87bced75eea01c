#include "ui/buttons/toggle_groups.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(KelmoToggleGroup)
DESCRIBE(KelmoToggle, property<&T::toggleGroup>())
DESCRIBE(BevelToggleGroup, property<&T::selectedIndex, &T::allowUnpressState>())

// ---- by name ----

void KelmoToggleGroup::Register(KelmoToggle& toggle) {
    if (std::ranges::count(toggles, Ref<KelmoToggle>(toggle))) return;
    toggles.push_back(toggle);
    toggle.Bevel()->KelmoGroup = Ref<KelmoToggleGroup>(*this);
    toggle.Bevel()->onValueChanged.Add(*this, [this, &toggle](bool on) { OnValueChanged(toggle, on); });
}

void KelmoToggleGroup::UnRegister(KelmoToggle& toggle) {
    toggle.Bevel()->onValueChanged.Remove(*this);
    std::erase(toggles, Ref<KelmoToggle>(toggle));
}

void KelmoToggleGroup::OnValueChanged(KelmoToggle& changed, bool on) {
    if (!on) return;
    const std::vector<Ref<KelmoToggle>> all = toggles;  // those who hear of it may come or go
    for (const Ref<KelmoToggle>& toggle : all) {
        if (toggle.Get() == &changed) {
            selectedIndex = static_cast<int>(std::ranges::find(all, toggle) - all.begin());
        } else {
            toggle->Bevel()->SetIsOnWithoutNotify(false);
            toggle->Bevel()->onValueChanged(false);  // also if it has been off
        }
    }
    onOnChange(changed);
}

void KelmoToggleGroup::SetSelectedIndex(int index) {
    const auto count = static_cast<int>(toggles.size());
    if (index < 0 || index >= count) return;
    if (selectedIndex >= 0 && selectedIndex < count && selectedIndex != index) toggles[selectedIndex]->SetIsOn(false);
    selectedIndex = index;
    toggles[index]->SetIsOn(true);
}

const Ref<BevelToggle>& KelmoToggle::Bevel() {
    if (!bevelToggle) bevelToggle = node->Get<BevelToggle>();
    return bevelToggle;
}

void KelmoToggle::SetIsOn(bool on) {
    if (Bevel()) bevelToggle->SetIsOn(on);
    if (const Ref<IToggleButton> button = Button()) button->SetIsOn(on);
}

void KelmoToggle::SetToggleGroup(const Ref<KelmoToggleGroup>& group) {
    toggleGroup = group;
    toggleGroup->Register(*this);
}

void KelmoToggle::OnEnabled() {
    if (toggleGroup) toggleGroup->Register(*this);
}

void KelmoToggle::OnDisabled() {
    if (toggleGroup) toggleGroup->UnRegister(*this);
}

// ---- by place ----

void BevelToggleGroup::OnStarted() {
    for (const Ref<Node>& child : node->Children()) toggleButtons.push_back(child->Get<BevelToggle>());
    SwitchSelected(true);
    const auto count = static_cast<int>(toggleButtons.size());
    for (int i = 0; i < count; ++i) {
        if (!toggleButtons[i]) continue;
        toggleButtons[i]->onValueChanged = {};
        toggleButtons[i]->DisableOffToggleInteraction = true;
        toggleButtons[i]->onValueChanged.Add(*this, [this, i](bool on) {
            if (on && i != selectedIndex) OnIndexChange(i);
        });
    }
    if (allowUnpressState) return;
    OnIndexChange(selectedIndex >= 0 && selectedIndex < count ? selectedIndex : 0);
}

void BevelToggleGroup::OnIndexChange(int index) {
    SwitchSelected(false);
    selectedIndex = index;
    SwitchSelected(true);
    onIndexChange(selectedIndex);
}

void BevelToggleGroup::SwitchSelected(bool on) {
    const bool isThere = selectedIndex >= 0 && selectedIndex < static_cast<int>(toggleButtons.size());
    if (isThere && toggleButtons[selectedIndex]) toggleButtons[selectedIndex]->SetIsOn(on);
}

}  // namespace Kelmo
