// A place in a row or a sentence: a gap that takes one chip, or something that stands there already. What it looks like
// is up to the delegate on its node.
#pragma once

#include "questions/drag/drag_item.h"
#include "ui/text/paragraph_object.h"

namespace Kelmo::App::Mission {

class IDropItemDelegate {
public:
    virtual ~IDropItemDelegate() = default;
    virtual void ApplyModel(const Ref<DropItemModel>&, int index) = 0;
    virtual void SetReceiving() = 0;  // a chip is above it
    virtual void StopReceiving() = 0;
};

class DropItem : public BehaviourV2,
                 public DropHandler,
                 public HoverHandler,
                 public PressHandler,
                 public IParagraphObjectConvertable {
    DESCRIBED
public:
    static constexpr Vec2 INITIAL_DIM{150, 80};  // of a gap in a sentence

    void ApplyModel(const Ref<DropItemModel>&, int index);
    void OnDrop(DragItem&);
    void ResetState();  // it is empty again
    Ref<ParagraphObject> ToParagraphObject() override;

    const Ref<DropItemModel>& Model() const { return model; }
    Ref<DragItem> Draggable() const { return draggable.Lock(); }  // the chip that it holds

private:
    void AfterAwake() override { dropItemDelegate = node->Get<IDropItemDelegate>(); }
    void OnDrop(Pointer&) override;
    void OnPointerEnter(Pointer&) override;
    void OnPointerExit(Pointer&) override { dropItemDelegate->StopReceiving(); }
    void OnPointerDown(Pointer&) override;

    Ref<IDropItemDelegate> dropItemDelegate;
    Ref<DropItemModel> model;
    Weak<DragItem> draggable;  // which knows its gap
};

}  // namespace Kelmo::App::Mission
