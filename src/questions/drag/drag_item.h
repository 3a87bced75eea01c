// A chip that the child drags from its home in the pool into a gap, and on to another one. What it looks like is up to
// the delegate on its node.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/groups.h"
#include "engine/scene/pointer.h"
#include "questions/drag/answer_sheet.h"
#include "questions/drag/drag_signals.h"

namespace Kelmo::App::Mission {

class IDragItemDelegate {
public:
    virtual ~IDragItemDelegate() = default;
    virtual void ApplyModel(const DragItemModel&) = 0;
    virtual void ApplyModel(const DragItemModel&, float width, float height) = 0;
    virtual void UpdateState(AnsweredState) = 0;
    virtual void Appear() = 0;
    virtual void OnValidDrop() = 0;
    virtual void OnBeginDrag() {}  // as soon as it is pressed
    virtual void OnEndDrag() {}
};

class DragItem : public BehaviourV2, public PressHandler, public DragHandler, public DropHandler {
    DESCRIBED
public:
    // Where it lies then is its home.
    void Init(const Ref<DragItemModel>&, const Ref<Node>& dragLayer);
    void Init(const Ref<DragItemModel>&, const Ref<Node>& dragLayer, float width, float height);
    void Appear() { dragItemDelegate->Appear(); }
    void UpdateState();  // shows whether it is right
    void ShowState(AnsweredState state) { dragItemDelegate->UpdateState(state); }

    void SetDropParent(DropItem&);
    void PullBack() { RestIn(*origin); }
    void ResetState();  // it leaves its gap, and is neither right nor wrong

    // The steps of a drag, which the correction takes without a finger.
    void OnPointerDownControlled() { dragItemDelegate->OnBeginDrag(); }
    void OnBeginDragControlled(Node& layerParent);
    void OnPointerUpControlled() { dragItemDelegate->OnEndDrag(); }
    void OnEndDragControlled();  // into the gap that it has been given, or else home

    const Ref<DragItemModel>& Model() const { return model; }
    const Ref<DropItem>& Dropped() const { return dropped; }  // the gap that holds it; null at home
    Ref<DropItemModel> DroppedModel() const;
    Node& Origin() const { return *origin; }

private:
    void AfterAwake() override { dragItemDelegate = node->Get<IDragItemDelegate>(); }
    void OnEnabled() override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override { OnEndDragControlled(); }
    void OnDrop(Pointer&) override;
    void OnDropEnd() { PlaySfx(DragnDropSignals::drop_end); }  // its animation calls it

    void Settle(const Ref<DragItemModel>&, const Ref<Node>& dragLayer);
    void Lean(bool isHeld);
    void RestIn(Node& place);
    void GoHome();
    void PlaySfx(std::string_view name) const;

    Ref<IDragItemDelegate> dragItemDelegate;
    Ref<CanvasGroup> group;
    Ref<Node> shade;  // that it throws while it is held

    Ref<DragItemModel> model;
    Ref<Node> origin, dragLayer;
    Ref<DropItem> dropped;
    Ref<DropItem> lastDropped;  // that it was dragged out of
};

}  // namespace Kelmo::App::Mission
