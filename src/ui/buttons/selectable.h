// What a finger can press. Only the first finger counts.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

enum class ButtonStates { Normal, Highlighted, Pressed, Selected, Disabled };

class Selectable : public Component, public HoverHandler, public PressHandler, public ClickHandler {
    DESCRIBED
public:
    bool IsInteractable() const { return interactable; }  // itself; a CanvasGroup around it may say no for all
    void SetInteractable(bool);
    bool CanBePressed() const;  // by itself and by its groups

protected:
    // A change of looks; also the first one, whenever it is switched on.
    virtual void DoStateTransition(ButtonStates) {}
    virtual void OnPointerClick() {}  // of one that can be pressed

    bool IsReleasedInside() const {
        return lastState == ButtonStates::Pressed && isPointerInside && !isPointerDragging;
    }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;

private:
    void OnUpdate(float) override { ShowState(); }  // groups do not tell when they change
    void OnPointerEnter(Pointer&) override;
    void OnPointerExit(Pointer&) override;
    void OnClick(Pointer&) override;
    ButtonStates CurrentState() const;
    void ShowState();

    bool interactable = true;
    bool isPointerInside = false, isPointerDown = false, isPointerDragging = false;
    bool wasPressed = false;  // since the pointer came in
    ButtonStates lastState = ButtonStates::Normal;
};

}  // namespace Kelmo
