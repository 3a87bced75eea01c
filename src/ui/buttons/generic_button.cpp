#include "ui/buttons/generic_button.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(GenericButton, extends<Selectable>(), property<&T::_animators, &T::_animator_parents>())

void GenericButton::OnStarted() {
    for (const Ref<Node>& parent : _animator_parents)
        if (!parent->Children().empty()) animator_collection.push_back(parent->Children().front()->Get<Animator>());
    animator_collection.insert(animator_collection.end(), _animators.begin(), _animators.end());
}

void GenericButton::OnPointerDown(Pointer& pointer) {
    if (IsControlledClickMode) return;
    Selectable::OnPointerDown(pointer);
    OnPointerDownCustom(true);
}

void GenericButton::OnPointerUp(Pointer& pointer) {
    if (IsControlledClickMode) return;
    Selectable::OnPointerUp(pointer);
    OnPointerUpCustom(true);
}

void GenericButton::OnPointerClick() {
    if (IsControlledClickMode) return;
    onClick();
    OnPointerClickCustom(true);
}

void GenericButton::OnPointerDownCustom(bool isTold) { Trigger("PointerDown", isTold, TouchDown); }
void GenericButton::OnPointerUpCustom(bool isTold) { Trigger("PointerCancel", isTold, TouchUp); }
void GenericButton::OnPointerClickCustom(bool isTold) { Trigger("PointerUp", isTold, TouchClick); }

void GenericButton::Trigger(const char* name, bool isTold, const Event<>& event) {
    if (!CanBePressed()) return;
    std::erase(animator_collection, nullptr);  // some may have gone
    for (const Ref<Animator>& animator : animator_collection) animator->SetTrigger(name);
    if (isTold) event();
}

}  // namespace Kelmo
