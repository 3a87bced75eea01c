#include "questions/drag/drop_item.h"
#include "core/audio/audio_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(DropItem)

void DropItem::ApplyModel(const Ref<DropItemModel>& shown, int index) {
    model = shown;
    model->controller = Ref<DropItem>(*this);
    dropItemDelegate->ApplyModel(model, index);
}

void DropItem::OnDrop(DragItem& chip) {
    chip.SetDropParent(*this);
    draggable = Ref<DragItem>(chip);
}

void DropItem::ResetState() {
    model->Reset();
    draggable = {};
}

Ref<ParagraphObject> DropItem::ToParagraphObject() {
    if (const Ref<DragItem> chip = Draggable()) {
        const Vec2 size{std::max(INITIAL_DIM.x, chip->node->minimum.x), INITIAL_DIM.y};
        return Make<ParagraphObjectTextWithDimension>(*this, *node, chip->node->GetBelow<Text>(), size);
    }
    if (const Ref<Text> text = node->GetBelow<Text>(); text && text->node->IsSwitchedOn())
        return Make<ParagraphObjectText>(*this, *node, text);
    if (node->minimum.x >= 0)
        return Make<ParagraphObjectWithDimension>(*this, *node, Vec2{node->minimum.x, INITIAL_DIM.y});
    logger->Error("You are trying to convert DropItem to ParagraphObject without sufficient data. Fix this.");
    return nullptr;
}

// ---- the finger ----

void DropItem::OnDrop(Pointer& pointer) {
    const Ref<DragItem> chip = pointer.dragged ? pointer.dragged->Get<DragItem>() : nullptr;
    if (chip && !chip->Dropped() && model->drop_target && !Draggable()) OnDrop(*chip);
}

void DropItem::OnPointerEnter(Pointer& pointer) {
    if (!pointer.isDragging || !pointer.dragged || !pointer.dragged->Get<DragItem>()) return;
    if (model->drop_target) bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(DragnDropSignals::slot_lightup));
    dropItemDelegate->SetReceiving();
}

void DropItem::OnPointerDown(Pointer&) {
    if (!model->drop_target && model->model->audio_url_clip)
        bus->Publish(AudioSignals::cmd_Clip_Play, model->model->audio_url_clip);
}

}  // namespace Kelmo::App::Mission
