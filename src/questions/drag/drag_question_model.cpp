#include "questions/drag/drag_question_model.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(DropItemModel)
DESCRIBE(DragItemModel)
DESCRIBE(DragnDropQuestionModel,
    extends<QuestionLite>(), json<&T::answers, &T::question_medias>(), tells<&T::ProvideSpec>())
DESCRIBE(DragnDropQuestionModelBuilder, inject<&T::questionTextBuilder, &T::answersBuilder, &T::qmBuilder>())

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

// ---- which card belongs where ----

void DragnDropQuestionModel::Process(DragItemModel& drag, DropItemModel& drop) const {
    const bool is_correct = IsCorrect(drag, drop);
    drop.UserAnswered(is_correct);
    drag.UserAnswered(is_correct, drop.display_order);
}

bool DragnDropQuestionModel::IsCorrect(const DragItemModel& drag, const DropItemModel& drop) const {
    return std::ranges::any_of(droppables, [&](const Ref<DropItemModel>& gap) {
        return (!validate_matching_images || drop.model->id == gap->model->id) && drag.Match(*gap);
    });
}

bool DragnDropQuestionModel::IsPossibleCorrectAnswer(const DragItemModel& drag) const {
    return std::ranges::any_of(droppables, [&](const Ref<DropItemModel>& gap) { return IsCorrect(drag, *gap); });
}

std::size_t DragnDropQuestionModel::AnsweredCount() const {
    return std::ranges::count_if(draggables, &DragItemModel::isAnswered);
}

std::size_t DragnDropQuestionModel::CorrectlyAnsweredCount() const {
    return std::ranges::count_if(draggables, &DragItemModel::isCorrectlyAnswered);
}

// ---- building ----

Ref<DragnDropQuestionModel> DragnDropQuestionModelBuilder::Build(const Ref<DragnDropQuestionModel>& model) {
    model->question_text = questionTextBuilder->Build(model);
    model->draggables.clear();
    model->possible_droppables.clear();
    model->droppables.clear();

    const auto answers = Make<AnswersLite>();
    answers->answers = model->answers;
    for (const Ref<ContentModel>& content : answersBuilder->Build(answers)) {
        const auto drag = model->draggables.emplace_back(Make<DragItemModel>());
        drag->model = content;
        drag->match_by_text = content->hasColorInfo() || content->image_url.empty();
    }

    const auto medias = Make<QuestionMediasLite>();
    medias->question_medias = model->question_medias;
    const QuestionMediasBuilder::Contents contents = qmBuilder->Build(medias);
    for (std::size_t i = 0; i < contents.size(); ++i) {
        const auto drop = model->possible_droppables.emplace_back(Make<DropItemModel>());
        drop->model = contents[i];
        drop->display_order = model->question_medias[i]->display_order;
        drop->drop_target = !model->question_medias[i]->can_display;
        if (drop->drop_target) model->droppables.push_back(drop);
    }
    return model;
}

}  // namespace Kelmo::App::Mission
