// The home of a chip in the pool.
#pragma once

#include "questions/drag/drag_item.h"
#include "ui/text/paragraph_object.h"

namespace Kelmo::App::Mission {

class DragSlot : public BehaviourV2, public IParagraphObjectConvertable {
    DESCRIBED
public:
    void Init(const Ref<DragItemModel>& model, const Ref<Node>& dragLayer) { dragItem->Init(model, dragLayer); }
    void Init(const Ref<DragItemModel>&, const Ref<Node>& dragLayer, float width, float height);
    void Appear() { dragItem->Appear(); }
    const Ref<DragItem>& GetDragItem() const { return dragItem; }  // wherever it is
    Ref<ParagraphObject> ToParagraphObject() override { return Make<ParagraphObjectElement>(*this, *node); }

private:
    Ref<DragItem> dragItem;
};

}  // namespace Kelmo::App::Mission
