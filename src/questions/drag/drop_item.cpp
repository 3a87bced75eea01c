#include "questions/drag/drop_item.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DropItem, property<&T::imageAnswer, &T::light>())

void DropItem::ApplyModel(const Ref<DropItemModel>& shown) {
    model = shown;
    draggable = {};
    imageAnswer->node->SetActive(!model->drop_target);
    if (!model->drop_target) imageAnswer->ApplyModel(*model->model);
}

void DropItem::Hold(DragItem& card) {
    draggable = Ref<DragItem>(card);
    SetReceiving(false);
}

void DropItem::ResetState() {
    model->Reset();
    draggable = {};
}

void DropItem::SetReceiving(bool on) { light->node->SetActive(on); }

void DropItem::OnDrop(Pointer& pointer) {
    const Ref<DragItem> card = pointer.dragged ? pointer.dragged->Get<DragItem>() : nullptr;
    if (card && model->drop_target && !draggable.Get()) card->SetDropParent(*this);
}

void DropItem::OnPointerEnter(Pointer& pointer) {
    if (!pointer.isDragging || !model->drop_target) return;
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string("sfx://dnd-question/slot-lighup"));
    SetReceiving(true);
}

void DropItem::OnPointerDown(Pointer&) {
    if (!model->drop_target && model->model->audio_url_clip)
        bus->Publish(AudioSignals::cmd_Clip_Play, model->model->audio_url_clip);
}

}  // namespace Kelmo::App::Mission
