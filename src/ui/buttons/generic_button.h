// A button whose looks are animations: they get the triggers "PointerDown", "PointerCancel" and "PointerUp".
#pragma once

#include "engine/animation/animator.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

class GenericButton : public Selectable, public IButton {
    DESCRIBED
public:
    Event<> TouchDown, TouchUp, TouchClick;

    bool Interactable() const override { return IsInteractable(); }
    void SetInteractable(bool on) override { Selectable::SetInteractable(on); }

    // Touches are somebody else's business, who calls the three below.
    bool IsControlledClickMode = false;
    void OnPointerDownCustom(bool isWithTouchDownCheck);
    void OnPointerUpCustom(bool isWithTouchUpCheck);
    void OnPointerClickCustom(bool isWithTouchClickCheck);

private:
    void OnStarted() override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;
    void OnPointerClick() override;
    void Trigger(const char* name, bool isTold, const Event<>&);

    std::vector<Ref<Animator>> _animators;
    std::vector<Ref<Node>> _animator_parents;  // whose first child has another one
    std::vector<Ref<Animator>> animator_collection;
};

}  // namespace Kelmo
