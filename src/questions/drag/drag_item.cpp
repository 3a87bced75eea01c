#include "questions/drag/drag_item.h"
#include "core/audio/audio_signals.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "questions/drag/drop_item.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragItem,
    property<&T::imageAnswer, &T::touches, &T::border, &T::shade, &T::correctColor, &T::wrongColor>())

void DragItem::Init(const Ref<DragItemModel>& card, const Ref<Node>& layer) {
    model = card;
    dragLayer = layer;
    origin = *node->Parent();
    imageAnswer->ApplyModel(*model->model);
}

void DragItem::Appear(float delay) {
    node->scale = {0, 0, 1};
    Animate().Wait(delay).Append(To<&Node::scale>(*node, {1, 1, 1}, 0.3f, ease::OutBack));
}

void DragItem::PlaySfx(std::string_view name) const {
    bus->Publish(AudioSignals::cmd_Sfx_Play, FormatText("sfx://dnd-question/{0}", name));
}

void DragItem::UpdateState() {
    const AnsweredState state = model->state;
    border->node->SetActive(state != AnsweredState::empty);
    border->color = state == AnsweredState::incorrect ? wrongColor : correctColor;
    if (state == AnsweredState::correct) PlaySfx("correct");
    if (state == AnsweredState::incorrect) PlaySfx("incorrect");
    if (state == AnsweredState::corrected) PlaySfx("corrected");
}

// ---- where it lies ----

void DragItem::Lean(bool isHeld) {
    node->rotation.z = isHeld ? -5 : 0;
    shade->SetActive(isHeld);
}

void DragItem::RestIn(Node& place) {
    node->SetParent(place);
    node->position = {};
    Lean(false);
}

void DragItem::SetDropParent(DropItem& gap) {
    RestIn(*gap.node);
    dropped = lastDropped = gap;
    gap.Hold(*this);
    PlaySfx("drop-start");
}

void DragItem::GoHome() {
    RestIn(*origin);
    dropped = lastDropped = nullptr;
    model->Reset();
    border->node->SetActive(false);
}

void DragItem::Lift(Node& layer) {
    if (dropped) dropped->ResetState();
    dropped = nullptr;
    model->Reset();
    node->MoveTo(layer);
    touches->blocksTouches = false;
}

void DragItem::PutDown() {
    if (!dropped) GoHome();
    touches->blocksTouches = true;
    bus->Publish(DragnDropSignals::DRAGGABLEDROPPED, Ref<DragItem>(*this));
}

// ---- the finger ----

void DragItem::OnPointerDown(Pointer&) {
    if (model->model->audio_url_clip) return bus->Publish(AudioSignals::cmd_Clip_Play, model->model->audio_url_clip);
    PlaySfx("pick-up");
}

void DragItem::OnBeginDrag(Pointer& pointer) {
    Lift(*dragLayer);
    Lean(true);
    OnDrag(pointer);
}

void DragItem::OnDrag(Pointer& pointer) { node->SetStagePosition({pointer.position.x, pointer.position.y, 0}); }

void DragItem::OnEndDrag(Pointer&) { PutDown(); }

// Another card comes down on this one and takes its gap. If that one was in a gap, the two change places.
void DragItem::OnDrop(Pointer& pointer) {
    const Ref<DragItem> other = pointer.dragged ? pointer.dragged->Get<DragItem>() : nullptr;
    if (!other || !dropped) return;
    const Ref<DropItem> gap = dropped;
    gap->ResetState();
    if (other->lastDropped)
        SetDropParent(*other->lastDropped);
    else
        GoHome();
    other->SetDropParent(*gap);
    bus->Publish(DragnDropSignals::DRAGGABLEDROPPED, Ref<DragItem>(*this));
}

}  // namespace Kelmo::App::Mission
