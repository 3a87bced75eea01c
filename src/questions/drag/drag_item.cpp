#include "questions/drag/drag_item.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "questions/drag/drop_item.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragItem, property<&T::group, &T::shade>(), action<&T::OnDropEnd>())

void DragItem::Settle(const Ref<DragItemModel>& chip, const Ref<Node>& layer) {
    model = chip;
    dragLayer = layer;
    origin = *node->Parent();
}

void DragItem::Init(const Ref<DragItemModel>& chip, const Ref<Node>& layer) {
    Settle(chip, layer);
    dragItemDelegate->ApplyModel(*model);
}

void DragItem::Init(const Ref<DragItemModel>& chip, const Ref<Node>& layer, float width, float height) {
    Settle(chip, layer);
    dragItemDelegate->ApplyModel(*model, width, height);
}

void DragItem::PlaySfx(std::string_view name) const { bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(name)); }

void DragItem::UpdateState() {
    const AnsweredState state = model->state;
    if (state == AnsweredState::correct) PlaySfx(DragnDropSignals::correct);
    if (state == AnsweredState::incorrect) PlaySfx(DragnDropSignals::incorrect);
    if (state == AnsweredState::corrected) PlaySfx(DragnDropSignals::corrected);
    dragItemDelegate->UpdateState(state);
}

// ---- where it lies ----

Ref<DropItemModel> DragItem::DroppedModel() const { return dropped ? dropped->Model() : nullptr; }

void DragItem::Lean(bool isHeld) {
    node->rotation.z = isHeld ? -5 : 0;
    shade->SetActive(isHeld);
}

void DragItem::RestIn(Node& place) {
    node->SetParent(place);
    node->position = {};
    node->scale = {1, 1, 1};  // the place may be drawn larger than the layer in which it was held
    Lean(false);
}

void DragItem::SetDropParent(DropItem& gap) {
    RestIn(*gap.node);
    dropped = lastDropped = gap;
    PlaySfx(DragnDropSignals::drop_start);
    dragItemDelegate->OnValidDrop();
}

void DragItem::ResetState() {
    if (const Ref<DropItem> gap = std::exchange(dropped, nullptr)) gap->ResetState();
    model->Reset();
    dragItemDelegate->UpdateState(model->state);
}

void DragItem::GoHome() {
    ResetState();
    PullBack();
    lastDropped = nullptr;
}

void DragItem::OnBeginDragControlled(Node& layerParent) {
    group->blocksTouches = false;  // so that what lies under the finger gets the drop
    ResetState();
    node->MoveTo(layerParent);
}

void DragItem::OnEndDragControlled() {
    if (!dropped) {
        logger->Debug("Pull back ghost");
        GoHome();
    }
    group->blocksTouches = true;
    bus->Publish(DragnDropSignals::DRAGGABLEDROPPED, Ref<DragItem>(*this));
}

// ---- the finger ----

void DragItem::OnPointerDown(Pointer&) {
    group->alpha = 0.8f;
    if (const Ref<AudioClip>& spoken = model->model->audio_url_clip)
        bus->Publish(AudioSignals::cmd_Clip_Play, spoken);
    else
        PlaySfx(DragnDropSignals::pick_up);
    OnPointerDownControlled();
}

void DragItem::OnPointerUp(Pointer&) {
    group->alpha = 1;
    OnPointerUpControlled();
}

void DragItem::OnBeginDrag(Pointer& pointer) {
    OnBeginDragControlled(*dragLayer);
    Lean(true);
    OnDrag(pointer);
}

void DragItem::OnDrag(Pointer& pointer) { node->SetStagePosition({pointer.position.x, pointer.position.y, 0}); }

// Another screen has covered it while it was held, and so nobody heard the finger let go.
void DragItem::OnEnabled() {
    if (!model || !shade->IsSwitchedOn()) return;
    ExecuteInNextFrame([this] {
        group->alpha = 1;
        OnPointerUpControlled();
        OnEndDragControlled();
    });
}

// Another chip comes down on this one and takes its gap. If that one was in a gap, the two change places, unless a
// second finger has filled it meanwhile.
void DragItem::OnDrop(Pointer& pointer) {
    const Ref<DragItem> other = pointer.dragged ? pointer.dragged->Get<DragItem>() : nullptr;
    if (!other || !dropped || other->dropped) return;
    const Ref<DropItem> gap = dropped;
    GoHome();
    if (other->lastDropped && other->lastDropped != gap && !other->lastDropped->Draggable())
        other->lastDropped->OnDrop(*this);
    gap->OnDrop(*other);
    bus->Publish(DragnDropSignals::DRAGGABLEDROPPED, Ref<DragItem>(*this));
}

}  // namespace Kelmo::App::Mission
