// A place in the row: a gap that takes one card, or something that stands there already.
#pragma once

#include "questions/drag/drag_item.h"

namespace Kelmo::App::Mission {

class DropItem : public BehaviourV2, public DropHandler, public HoverHandler, public PressHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<DropItemModel>&);
    void Hold(DragItem&);
    void ResetState();  // it is empty again

    const Ref<DropItemModel>& Model() const { return model; }
    Ref<DragItem> Draggable() const { return draggable.Lock(); }  // the card that it holds

private:
    void OnDrop(Pointer&) override;
    void OnPointerEnter(Pointer&) override;
    void OnPointerExit(Pointer&) override { SetReceiving(false); }
    void OnPointerDown(Pointer&) override;
    void SetReceiving(bool);

    Ref<CardFace> imageAnswer;
    Ref<Picture> light;  // goes on while a card is above it

    Ref<DropItemModel> model;
    Weak<DragItem> draggable;  // which knows its gap
};

}  // namespace Kelmo::App::Mission
