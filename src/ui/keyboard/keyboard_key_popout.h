// The bubble above a key that is pressed: first with its character, and after a while with those that it offers
// besides.
#pragma once

#include "core/builders/list_builder.h"
#include "ui/keyboard/keyboard_key.h"

namespace Kelmo {

class KeyboardKeyToolTip : public Component {
    DESCRIBED
public:
    void ReceiveCharacter(const std::string&);
    void DisableToolTip() { node->SetActive(false); }
};

class KeyboardKeyPopout : public BehaviourV2 {
    DESCRIBED
public:
    enum class PopoutSides { Left, Center, Right };  // of the screen; it opens away from the edge

    void ReceiveKeyboardKey(const Ref<KeyboardKey>&);
    void HidePopout();

private:
    void CreateLongPressKeys();
    void Place(std::size_t entries);
    PopoutSides SideFor(std::size_t entries) const;
    float FaceWidth() const { return keyboardKey->ButtonImage().node->rect.Size().x; }

    Ref<Picture> popoutTop;
    Ref<Node> popoutTail;
    Ref<KeyboardKeyToolTip> keyboardKeyToolTip;
    Ref<ListBuilder> longPressBuilder;
    PopoutSides currentPopoutSide = PopoutSides::Center;
    Ref<KeyboardKey> keyboardKey;
    Ref<Sequence> popoutSequence;
};

// Lies between the keys and the popout during a long press, so that the finger presses nothing on its way there.
class KeyboardRaycastBlocker : public Component, public HoverHandler, public DragHandler {
    DESCRIBED
public:
    Event<Vec2> dragged;  // to this place on the stage

private:
    void OnPointerEnter(Pointer&) override;
    void OnDrag(Pointer& pointer) override { dragged(pointer.position); }
};

}  // namespace Kelmo
