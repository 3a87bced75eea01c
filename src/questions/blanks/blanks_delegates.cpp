#include "questions/blanks/blanks_delegates.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksDragItemDelegate,
    inject<&T::segmentation>(),
    property<&T::text, &T::image, &T::edge, &T::rightMark, &T::wrongMark, &T::inkColors>(),
    property<&T::neutralColor, &T::placedColors, &T::incorrectColor, &T::correctColor, &T::correctedColor>())
DESCRIBE(FillInBlanksDropItemDelegate,
    inject<&T::segmentation, &T::kelmoColors>(),
    property<&T::background, &T::underline, &T::text>(),
    property<&T::recieving, &T::notRecieving, &T::recievingRim, &T::notRecievingRim>())

// ---- a chip ----

void FillInBlanksDragItemDelegate::ApplyModel(const DragItemModel& chip) {
    constexpr float padding = 32, widest = 840;
    text->text = chip.model->text;
    node->size.x = std::clamp(text->PreferredSize().x + 2 * padding, DropItem::INITIAL_DIM.x, widest);
    UpdateState(AnsweredState::empty);
}

void FillInBlanksDragItemDelegate::ApplyModel(const DragItemModel& chip, float width, float height) {
    ApplyModel(chip);
    node->size = node->minimum = {width, height};
}

void FillInBlanksDragItemDelegate::Paint(Color face, Color ink) {
    image->color = face;
    edge->SetBevelColor({face.r * 0.7f, face.g * 0.78f, face.b * 0.84f, 1});
    text->color = ink;
}

Color FillInBlanksDragItemDelegate::OwnOf(const std::vector<ColorSegment>& colors) const {
    return Find(colors, segmentation->GetCurrentSegmentation())->Color();
}

void FillInBlanksDragItemDelegate::UpdateState(AnsweredState state) {
    const Color ink = OwnOf(inkColors);
    switch (state) {
        case AnsweredState::selected: return;
        case AnsweredState::empty: Paint(neutralColor, ink); break;
        case AnsweredState::correct: Paint(correctColor, ink); break;
        case AnsweredState::incorrect: Paint(incorrectColor, ink); break;
        case AnsweredState::corrected: Paint(correctedColor, ink); break;
    }
    isJudged = state != AnsweredState::empty;
    rightMark->SetActive(state == AnsweredState::correct || state == AnsweredState::corrected);
    wrongMark->SetActive(state == AnsweredState::incorrect);
}

void FillInBlanksDragItemDelegate::OnValidDrop() {
    animator->SetTrigger("ButtonDrop");
    if (!isJudged) Paint(OwnOf(placedColors), neutralColor);
}

// ---- a word or a gap ----

void FillInBlanksDropItemDelegate::ApplyModel(const Ref<DropItemModel>& item, int) {
    text->text = item->model->text;
    text->node->SetActive(!item->drop_target);
    underline->SetActive(!item->drop_target && item->isUnderline);
    background->node->SetActive(item->drop_target);
    StopReceiving();
}

void FillInBlanksDropItemDelegate::StopReceiving() {
    Paint(notRecieving.GetKelmoColor(*segmentation, *kelmoColors),
          notRecievingRim.GetKelmoColor(*segmentation, *kelmoColors));
}

void FillInBlanksDropItemDelegate::Paint(Color ground, Color rim) {
    background->color = ground;
    background->node->Get<RoundBevelEffect>()->SetBevelColor(rim);
}

}  // namespace Kelmo::App::Mission
