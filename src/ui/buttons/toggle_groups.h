// Toggles of which one is on at a time.
#pragma once

#include "ui/buttons/bevel_toggle.h"

namespace Kelmo {

class KelmoToggle;

// Whoever names it as its group belongs to it.
class KelmoToggleGroup : public Component {
    DESCRIBED
public:
    bool AllowSwitchOff = false;  // a tap on the one that is on leaves none
    Event<const Ref<KelmoToggle>&> onOnChange;  // the one that has turned on

    void Register(KelmoToggle&);
    void UnRegister(KelmoToggle&);
    int SelectedIndex() const { return selectedIndex; }
    void SetSelectedIndex(int);

private:
    void OnValueChanged(KelmoToggle& changed, bool on);

    std::vector<Ref<KelmoToggle>> toggles;
    int selectedIndex = -1;
};

class KelmoToggle : public Component {
    DESCRIBED
public:
    bool IsOn() { return Bevel()->IsOn(); }
    void SetIsOn(bool);
    const Ref<BevelToggle>& Bevel();
    Ref<IToggleButton> Button() const { return node->Get<IToggleButton>(); }
    Ref<IColorSkinnable> ColorSkinnable() const { return node->Get<IColorSkinnable>(); }
    void ApplySkin(const Ref<SkinModel>& skin) { ColorSkinnable()->ApplySkin(skin); }
    void SetToggleGroup(const Ref<KelmoToggleGroup>&);

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<KelmoToggleGroup> toggleGroup;
    Ref<BevelToggle> bevelToggle;
};

// The toggles that are children of its node when it starts, by their places. Who has listened to them until then does
// not any more: whoever wants to know asks the group.
class BevelToggleGroup : public Component {
    DESCRIBED
public:
    Event<int> onIndexChange;

    int SelectedIndex() const { return selectedIndex; }
    void SetSelectedIndex(int index) { OnIndexChange(index); }
    void OnIndexChange(int);

private:
    void OnStarted() override;
    void SwitchSelected(bool on);

    int selectedIndex = 0;
    bool allowUnpressState = false;             // it may begin with none
    std::vector<Ref<BevelToggle>> toggleButtons;  // null for other children
};

}  // namespace Kelmo
