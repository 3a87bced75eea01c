#include "ui/buttons/selectable.h"
#include "engine/canvas/groups.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(Selectable, property<&T::interactable>())

bool Selectable::CanBePressed() const { return interactable && Engine::IsInteractable(*node); }

void Selectable::SetInteractable(bool on) {
    interactable = on;
    if (IsRunning()) ShowState();
}

ButtonStates Selectable::CurrentState() const {
    if (!CanBePressed()) return ButtonStates::Disabled;
    if (!isPointerInside) return ButtonStates::Normal;
    if (isPointerDown) return ButtonStates::Pressed;
    return wasPressed ? ButtonStates::Selected : ButtonStates::Highlighted;
}

void Selectable::ShowState() {
    const ButtonStates state = CurrentState();
    if (state == lastState) return;
    DoStateTransition(state);
    lastState = state;
}

void Selectable::OnEnabled() {
    lastState = CurrentState();
    DoStateTransition(lastState);
}

void Selectable::OnDisabled() { isPointerInside = isPointerDown = isPointerDragging = wasPressed = false; }

void Selectable::OnPointerEnter(Pointer& pointer) {
    if (pointer.id > 0) return;
    isPointerInside = true;
    ShowState();
}

void Selectable::OnPointerExit(Pointer& pointer) {
    if (pointer.id > 0) return;
    isPointerInside = wasPressed = false;
    ShowState();
}

void Selectable::OnPointerDown(Pointer& pointer) {
    if (pointer.id > 0) return;
    isPointerDown = wasPressed = true;
    ShowState();
}

void Selectable::OnPointerUp(Pointer& pointer) {
    if (pointer.id > 0) return;
    isPointerDown = false;
    isPointerDragging = pointer.isDragging;
    ShowState();
}

void Selectable::OnClick(Pointer& pointer) {
    if (pointer.id <= 0 && CanBePressed()) OnPointerClick();
}

}  // namespace Kelmo
