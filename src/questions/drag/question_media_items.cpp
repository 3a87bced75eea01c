#include "questions/drag/question_media_items.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionMediaDragItem,
    property<&T::imageAnswer, &T::animator, &T::pressAnimator, &T::border, &T::rightMark, &T::wrongMark>(),
    property<&T::correctColor, &T::wrongColor>())
DESCRIBE(QuestionMediaDropItem, child<&T::imageAnswer>(), property<&T::activeTargetImage>())

void QuestionMediaDragItem::ApplyModel(const DragItemModel& card, float width, float height) {
    ApplyModel(card);
    node->size = {width, height};
}

void QuestionMediaDragItem::UpdateState(AnsweredState state) {
    const bool isWrong = state == AnsweredState::incorrect;
    border->node->SetActive(state != AnsweredState::empty);
    border->color = isWrong ? wrongColor : correctColor;
    rightMark->SetActive(state == AnsweredState::correct);
    wrongMark->SetActive(isWrong);
}

void QuestionMediaDropItem::ApplyModel(const Ref<DropItemModel>& place, int) {
    imageAnswer->node->SetActive(!place->drop_target);
    if (!place->drop_target) imageAnswer->ApplyModel(*place->model);
}

}  // namespace Kelmo::App::Mission
