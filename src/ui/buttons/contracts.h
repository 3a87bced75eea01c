// What screens need to know of buttons and toggles, whatever these look like.
#pragma once

#include "engine/objects/event.h"
#include "ui/buttons/selectable.h"

namespace Kelmo {

class IButton {
public:
    virtual ~IButton() = default;
    virtual bool Interactable() const = 0;
    virtual void SetInteractable(bool) = 0;

    Event<> onClick;  // a tap that counts
    Event<ButtonStates> onStateChanged;
};

class IToggleButton {
public:
    virtual ~IToggleButton() = default;
    virtual bool IsOn() const = 0;
    virtual void SetIsOn(bool) = 0;

    Event<bool> onValueChanged;
};

}  // namespace Kelmo
