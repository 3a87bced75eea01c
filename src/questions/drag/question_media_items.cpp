#include "questions/drag/question_media_items.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionMediaDragItem,
    inject<&T::segmentation>(),
    property<&T::imageAnswer, &T::animator, &T::pressAnimator, &T::border, &T::rightMark, &T::wrongMark>(),
    property<&T::correctColor, &T::wrongColor, &T::looseSkins, &T::placedSkins>())
DESCRIBE(QuestionMediaDropItem, child<&T::imageAnswer>(), property<&T::activeTargetImage>())

void QuestionMediaDragItem::ApplyModel(const DragItemModel& card) {
    imageAnswer->ApplyModel(*card.model);
    Dress(looseSkins);
}

void QuestionMediaDragItem::ApplyModel(const DragItemModel& card, float width, float height) {
    ApplyModel(card);
    node->size = {width, height};
}

void QuestionMediaDragItem::Dress(std::span<const ColorSegment> skins) {
    imageAnswer->Dress(Find(skins, segmentation->GetCurrentSegmentation())->skin);
}

void QuestionMediaDragItem::OnValidDrop() {
    animator->SetTrigger("ButtonDrop");
    Dress(placedSkins);
}

void QuestionMediaDragItem::UpdateState(AnsweredState state) {
    const bool isWrong = state == AnsweredState::incorrect;
    if (state == AnsweredState::empty) Dress(looseSkins);
    border->node->SetActive(state != AnsweredState::empty);
    border->color = isWrong ? wrongColor : correctColor;
    rightMark->SetActive(state == AnsweredState::correct || state == AnsweredState::corrected);
    wrongMark->SetActive(isWrong);
}

void QuestionMediaDropItem::ApplyModel(const Ref<DropItemModel>& place, int) {
    imageAnswer->node->SetActive(!place->drop_target);
    if (!place->drop_target) imageAnswer->ApplyModel(*place->model);
}

}  // namespace Kelmo::App::Mission
