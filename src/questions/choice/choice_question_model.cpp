#include "questions/choice/choice_question_model.h"
#include "mission/question/question_type.h"
#include "ui/buttons/button_for.h"

#include <algorithm>

namespace Kelmo::App::Mission {

DESCRIBE(ChoiceAnswerModel)
DESCRIBE(ChoiceQuestionModel)
DESCRIBE(ChoiceQuestionModelBuilder, singleton(), inject<&T::answersBuilder>())

Ref<ButtonModel> ChoiceAnswerModel::buttonModel() const {
    const auto button = ButtonFor(model->text, ChoiceQuestionSignals::QUESTION_CLICKED,
                                  Ref<ChoiceAnswerModel>(const_cast<ChoiceAnswerModel&>(*this)));
    button->audioFX_clipName = "sfx://button/forward";
    return button;
}

AudioModel ChoiceAnswerModel::audioModel() const {
    return {.audio_url = model->audio_url, .clip = model->audio_url_clip, .skin_code = "ux_audio_button"};
}

// ---- the child's picks ----

int ChoiceQuestionModel::choiceCount() const {
    const auto isRight = [](const Ref<ChoiceAnswerModel>& answer) { return answer->is_correct; };
    if (!knownChoiceCount) knownChoiceCount = isSelect ? 1 : static_cast<int>(std::ranges::count_if(answers, isRight));
    return *knownChoiceCount;
}

std::string ChoiceQuestionModel::AnsweredText() const {
    if (!isSelect) return {};
    const auto picked = std::ranges::find_if(answers, [](const Ref<ChoiceAnswerModel>& answer) {
        return answer->isAnswered() && answer->state != AnsweredState::corrected;
    });
    return picked != answers.end() ? (*picked)->AnsweredText() : "";
}

void ChoiceQuestionModel::UserAnswered(ChoiceAnswerModel& answer) {
    answer.UserAnswered();
    correctCount += answer.is_correct;
    ++answeredCount;
    logger.Debug("UserAnswered:- answered: {0}, correct: {1},  choices: {2}",
                 answeredCount, correctCount, choiceCount());
}

void ChoiceQuestionModel::UserDeselected(ChoiceAnswerModel& answer) {
    answer.Reset();
    correctCount -= answer.is_correct;
    --answeredCount;
    logger.Debug("UserDeselected:- answered: {0}, correct: {1},  choices: {2}",
                 answeredCount, correctCount, choiceCount());
}

void ChoiceQuestionModel::UpdateCorrected() {
    for (const Ref<ChoiceAnswerModel>& answer : answers) answer->UpdateCorrected();
}

// ---- from the question ----

Ref<ChoiceQuestionModel> ChoiceQuestionModelBuilder::Build(const Json& question) {
    const QuestionType type = FromApiQType(ValueAt<std::string>(question, "question_type"));
    return BuildActual(answersBuilder->Build(question), isMultiSelect(type), isSelect(type));
}

Ref<ChoiceQuestionModel> ChoiceQuestionModelBuilder::Build(const std::vector<Ref<AnswerLite>>& answers,
                                                           bool isMultiSelect, bool isSelect) {
    const auto lite = Make<AnswersLite>();
    lite->answers = answers;
    return BuildActual(answersBuilder->Build(lite), isMultiSelect, isSelect);
}

Ref<ChoiceQuestionModel> ChoiceQuestionModelBuilder::BuildActual(const AnswersBuilder::Contents& contents,
                                                                 bool isMultiSelect, bool isSelect) const {
    const auto question = Make<ChoiceQuestionModel>();
    question->isSelect = isSelect;
    question->answersHaveAudio =
        std::ranges::any_of(contents, [](const auto& content) { return !content->audio_url.empty(); });
    for (std::size_t i = 0; i < contents.size(); ++i) {
        contents[i]->speaker_visible = question->answersHaveAudio;
        contents[i]->is_multiselect = isMultiSelect;
        const Ref<ChoiceAnswerModel> answer = question->answers.emplace_back(Make<ChoiceAnswerModel>());
        answer->model = contents[i];
        answer->is_correct = answersBuilder->answersLite->answers[i]->is_correct;
    }
    return question;
}

}  // namespace Kelmo::App::Mission
