#include "questions/drag/drag_question_model.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropQuestionModel, extends<AnswerSheet>(), json<&T::question_medias>(), tells<&T::ProvideSpec>())
DESCRIBE(DragnDropQuestionModelBuilder,
    singleton(),
    inject<&T::modelizer, &T::questionTextBuilder, &T::answersBuilder, &T::qmBuilder>())

Ref<DragnDropQuestionModel> DragnDropQuestionModelBuilder::Build(const Ref<DragnDropQuestionModel>& model) {
    model->question_text = questionTextBuilder->Build(model);
    BuildCards(*model);
    BuildPlaces(*model);
    return model;
}

void DragnDropQuestionModelBuilder::BuildCards(DragnDropQuestionModel& model) const {
    const auto answers = Make<AnswersLite>();
    answers->answers = model.answers;
    model.draggables.clear();
    for (const Ref<ContentModel>& content : answersBuilder->Build(answers)) {
        const auto drag = model.draggables.emplace_back(Make<DragItemModel>());
        drag->model = content;
        drag->match_by_text = content->hasColorInfo() || content->image_url.empty();
    }
}

void DragnDropQuestionModelBuilder::BuildPlaces(DragnDropQuestionModel& model) const {
    const auto medias = Make<QuestionMediasLite>();
    medias->question_medias = model.question_medias;
    const QuestionMediasBuilder::Contents contents = qmBuilder->Build(medias);
    model.possible_droppables.clear();
    for (std::size_t i = 0; i < contents.size(); ++i) {
        const auto drop = model.possible_droppables.emplace_back(Make<DropItemModel>());
        drop->model = contents[i];
        if (drop->model->id.empty()) drop->model->id = "place-" + std::to_string(i);  // else any order were right
        drop->display_order = model.question_medias[i]->display_order;
        drop->drop_target = !model.question_medias[i]->can_display;
    }
}

}  // namespace Kelmo::App::Mission
