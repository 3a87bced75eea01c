#include "questions/blanks/blanks_items.h"
#include "engine/scene/setting.h"
#include "questions/blanks/blanks_signals.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksDragItemsManager,
    extends<DragItemsManager>(),
    property<&T::paragraph, &T::checkButton, &T::startDelay, &T::delayUntilItemsAligned>())
DESCRIBE(FillInBlanksDropItemsManager, extends<DropItemsManager>(), property<&T::paragraph, &T::spaces>())

static constexpr float chipHeight = 95;

// ---- the pool ----

void FillInBlanksDragItemsManager::AfterAwake() {
    constexpr float thickEdge = 14;  // by which a chip stands above its slot
    paragraph->node->Get<Column>()->spacing = VERTICAL_SPACING + thickEdge;
    paragraph->horizontalHolderSpacing = HORIZONTAL_SPACING;
}

void FillInBlanksDragItemsManager::ApplyModel(const DragItemModels& models) {
    const auto check = Make<ButtonModel>();
    check->SetCommand(SignalsFillInTheBlanks::cmd_Answer_Click);
    check->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
    checkButton->ApplyModel(check);
    Clear();
    for (const Ref<DragItemModel>& model : models) AddSlot().Init(model, dragLayer);
}

void FillInBlanksDragItemsManager::SetDragSlotsDimensions() {
    dragSlotsDimensions.clear();
    for (const Ref<DragSlot>& slot : dragSlots) dragSlotsDimensions.push_back(slot->GetDragItem()->node->RealSize());
}

Vec2 FillInBlanksDragItemsManager::GetMaxWidthAndHeight() const {
    const float widest = dragSlotsDimensions.empty() ? 0 : std::ranges::max(dragSlotsDimensions, {}, &Vec2::x).x;
    return {1.1f * widest, chipHeight};
}

void FillInBlanksDragItemsManager::ApplyModelWithResizedDimensions(const DragItemModels& models, bool isMaxedWidth,
                                                                   bool isMaxedHeight) {
    const Vec2 largest = GetMaxWidthAndHeight();
    Clear();
    paragraph->Clean();
    for (std::size_t i = 0; i < models.size(); ++i) {
        const Vec2 own = dragSlotsDimensions.at(i);
        AddSlot().Init(models[i], dragLayer, isMaxedWidth ? largest.x : own.x, isMaxedHeight ? largest.y : own.y);
    }
    paragraph->AddRangeParagraphObjectConvertable({dragSlots.begin(), dragSlots.end()}, false);
    showSlotsWithDelay = Start(AppearWithDelay(), EndsWhen::Destroyed);
}

Routine FillInBlanksDragItemsManager::AppearWithDelay() {
    for (float delay = 0; const Ref<DragSlot>& slot : dragSlots) {
        co_await Seconds(std::exchange(delay, delay + startDelay));
        slot->Appear();
    }
    co_await Seconds(delayUntilItemsAligned);
    onItemsAppeared();
}

void FillInBlanksDragItemsManager::SetCheckable(bool on) { checkButton->node->Get<IButton>()->SetInteractable(on); }

// ---- the sentence ----

void FillInBlanksDropItemsManager::ApplyModel(const DropItemModels& models) {
    ApplyModelWithResizedDimensions(models, DropItem::INITIAL_DIM.x, DropItem::INITIAL_DIM.y);
}

void FillInBlanksDropItemsManager::ApplyModelWithResizedDimensions(const DropItemModels& models, float width,
                                                                   float height) {
    spaces->RemoveAll();
    DropItemsManager::ApplyModel(models);
    paragraph->Clean();
    for (const Ref<DropItem>& item : dropItems) {
        item->node->minimum.y = height;
        if (item->Model()->drop_target) item->node->minimum.x = width;
    }
    LayOutAgain();
}

void FillInBlanksDropItemsManager::LayOutAgain() {
    FastContextualParagraphCreator::ParagraphObjects objects;
    std::size_t spaceCount = 0;
    for (const Ref<DropItem>& item : dropItems) {
        if (item->Model()->followsSpace) {
            const Ref<Text> space = spaces->Resolve<Text>(spaceCount++);
            objects.push_back(Make<ParagraphObjectText>(nullptr, *space->node, space));
        }
        const Ref<ParagraphObject> object = item->ToParagraphObject();
        if (!object) continue;
        if (item->Model()->drop_target) object->largestWidth = widestChip;
        objects.push_back(object);
    }
    paragraph->AddRangeParagraphObject(std::move(objects), false);
}

}  // namespace Kelmo::App::Mission
