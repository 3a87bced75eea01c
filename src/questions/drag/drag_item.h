// A card that the child drags from its home in the pool into a gap, and on to another one.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/groups.h"
#include "engine/scene/pointer.h"
#include "questions/drag/drag_question_model.h"
#include "questions/tiles/card_face.h"

namespace Kelmo::App::Mission {

namespace DragnDropSignals {
// Whenever a card has come to rest, in a gap or at home; the Ref<DragItem>.
inline constexpr std::string_view DRAGGABLEDROPPED = "cmd://dragndrop-question/draggable-dropped";
inline constexpr std::string_view cmd_Feedback_Finished = "cmd://question/dnd-question/feedback/finished";
}  // namespace DragnDropSignals

class DropItem;

class DragItem : public BehaviourV2, public PressHandler, public DragHandler, public DropHandler {
    DESCRIBED
public:
    void Init(const Ref<DragItemModel>&, const Ref<Node>& dragLayer);
    void SetSize(float size) { node->size = {size, size}; }
    void Appear(float delay);
    void UpdateState();  // shows whether it is right

    void SetDropParent(DropItem&);
    void Lift(Node& layer);  // out of its gap
    void PutDown();          // into the gap that it has been given, or else home

    const Ref<DragItemModel>& Model() const { return model; }
    const Ref<DropItem>& Dropped() const { return dropped; }  // the gap that holds it; null at home
    Node& Origin() const { return *origin; }

private:
    void OnPointerDown(Pointer&) override;
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    void OnDrop(Pointer&) override;
    void Lean(bool isHeld);
    void RestIn(Node& place);
    void GoHome();
    void PlaySfx(std::string_view name) const;

    Ref<CardFace> imageAnswer;
    Ref<CanvasGroup> touches;
    Ref<Picture> border;
    Ref<Node> shade;  // that it throws while it is held
    Color correctColor, wrongColor;

    Ref<DragItemModel> model;
    Ref<Node> origin, dragLayer;
    Ref<DropItem> dropped;
    Ref<DropItem> lastDropped;  // that it was dragged out of
};

}  // namespace Kelmo::App::Mission
