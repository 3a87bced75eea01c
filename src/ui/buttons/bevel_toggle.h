// A tile that stays down, or otherwise marked, until it is tapped again. Tabs and answers are made of these.
#pragma once

#include "ui/buttons/bevel_selectable.h"

namespace Kelmo {

class KelmoToggleGroup;

class BevelToggle : public BevelSelectable, public IToggleButton {
    DESCRIBED
public:
    bool IsOn() const override { return myIsOn; }
    void SetIsOn(bool on) override { Set(on, true, false); }
    void SetIsOnWithoutNotify(bool on) { Set(on, false, false); }
    void Set(bool on, bool sendCallback, bool instant);
    void Tap() { if (CanBePressed()) OnPointerClick(); }  // as a finger does

    Event<> onClick;  // after a tap has changed it
    Weak<KelmoToggleGroup> KelmoGroup;
    bool DisableOnToggleInteraction = false;  // no tap can switch it on
    bool DisableOffToggleInteraction = false;

private:
    void DoStateTransition(ButtonStates) override;
    void OnPointerClick() override;
    bool MayChange() const;
    void Flip();

    float toggledOn = 6;  // where the face stays while it is on
    bool myIsOn = false;
};

// Shows the pressed colours as long as the toggle on its node is on.
class BevelSkinnerToggle : public Component {
    DESCRIBED
    void OnStarted() override;
};

}  // namespace Kelmo
