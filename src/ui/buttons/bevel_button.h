// A tile that sinks under the finger and springs back.
#pragma once

#include "ui/buttons/bevel_selectable.h"

namespace Kelmo {

class BevelButton : public BevelSelectable, public IButton {
    DESCRIBED
public:
    bool Interactable() const override { return IsInteractable(); }
    void SetInteractable(bool on) override { Selectable::SetInteractable(on); }

private:
    void DoStateTransition(ButtonStates) override;
    void OnPointerClick() override;

    std::string soundEffect;  // none, unless told otherwise: most commands bring their own
};

}  // namespace Kelmo
