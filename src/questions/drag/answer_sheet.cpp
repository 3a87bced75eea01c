#include "questions/drag/answer_sheet.h"
#include "core/smart_logger.h"
#include "engine/objects/json.h"
#include "engine/objects/unicode.h"

namespace Kelmo::App::Mission {

DESCRIBE(DropItemModel)
DESCRIBE(DragItemModel)
DESCRIBE(AnswerSheet, extends<QuestionLite>(), json<&T::answers>())

void DragItemModel::UserAnswered(bool is_correct, int on) {
    order = on;
    UserAnswered(is_correct);
}

void DragItemModel::Reset() {
    ContentStateModel::Reset();
    order = 0;
    isVirtuallyDragged = false;
}

bool DragItemModel::Match(const DropItemModel& drop) const {
    return match_by_text ? model->text == drop.model->text : model->image_url == drop.model->image_url;
}

void AnswerSheet::Init() {
    droppables.clear();
    std::ranges::copy_if(possible_droppables, std::back_inserter(droppables), &DropItemModel::drop_target);
    choiceCount = droppables.size();
}

void AnswerSheet::Process(DragItemModel& drag, const Ref<DropItemModel>& drop) const {
    if (drop) {
        const bool is_correct = IsCorrect(drag, *drop);
        drop->UpdateState(is_correct);
        drag.UserAnswered(is_correct, drop->display_order);
    }
    SmartLogger::GetLogger<AnswerSheet>().Debug("process:- answered: {0}, correct: {1},  choices: {2}", AnsweredCount(),
                                                CorrectlyAnsweredCount(), choiceCount);
}

// ---- which chip belongs where ----

bool AnswerSheet::IsCorrect(const DragItemModel& drag, const DropItemModel& drop) const {
    return bool(HasBlanks() ? GetMatchedDroppableFillinTheBlanks(drag, drop) : GetMatchedDroppableDnd(drag, drop));
}

Ref<DropItemModel> AnswerSheet::GetMatchedDroppableFillinTheBlanks(const DragItemModel& drag,
                                                                   const DropItemModel& drop) const {
    for (const Ref<DropItemModel>& gap : droppables)
        if (gap->display_order == drop.display_order && Trim(gap->model->text) == Trim(drag.model->text)) return gap;
    return nullptr;
}

Ref<DropItemModel> AnswerSheet::GetMatchedDroppableDnd(const DragItemModel& drag, const DropItemModel& drop) const {
    for (const Ref<DropItemModel>& gap : droppables)
        if ((!validate_matching_images || drop.model->id == gap->model->id) && drag.Match(*gap)) return gap;
    return nullptr;
}

bool AnswerSheet::IsPossibleCorrectAnswer(const DragItemModel& drag) const {
    return std::ranges::any_of(droppables, [&](const Ref<DropItemModel>& gap) {
        return HasBlanks() ? gap->model->text == drag.model->text : IsCorrect(drag, *gap);
    });
}

std::size_t AnswerSheet::AnsweredCount() const { return std::ranges::count_if(draggables, &DragItemModel::isAnswered); }

std::size_t AnswerSheet::CorrectlyAnsweredCount() const {
    return std::ranges::count_if(draggables, &DragItemModel::isCorrectlyAnswered);
}

}  // namespace Kelmo::App::Mission
