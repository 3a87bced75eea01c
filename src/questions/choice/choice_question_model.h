// A question whose answers stand in a list: what the child has picked so far, and whether that is right.
#pragma once

#include "core/smart_logger.h"
#include "mission/question/question_builders.h"
#include "questions/choice/question_models.h"
#include "ui/buttons/audio_button.h"
#include "ui/buttons/button_model.h"

namespace Kelmo::App::Mission {

class ChoiceAnswerModel;

namespace ChoiceQuestionSignals {
inline constexpr Command<Ref<ChoiceAnswerModel>> QUESTION_CLICKED{
    "cmd://choice-question/question-clicked"};  // the answer
}

class ChoiceAnswerModel : public ContentStateModel {
    DESCRIBED
public:
    bool is_correct = false;

    Ref<ButtonModel> buttonModel() const;
    AudioModel audioModel() const;
    std::string AnsweredText() const { return model->AnswerText(); }
    using ContentStateModel::UpdateCorrected;
    using ContentStateModel::UserAnswered;
    void UserAnswered() { ContentStateModel::UserAnswered(is_correct); }
    void UpdateCorrected() { ContentStateModel::UpdateCorrected(is_correct); }
};

class ChoiceQuestionModel : public Object {
    DESCRIBED
public:
    std::vector<Ref<ChoiceAnswerModel>> answers;
    bool answersHaveAudio = false;
    bool isSelect = false;  // one pick decides
    int correctCount = 0;   // of the picks
    int answeredCount = 0;

    int choiceCount() const;  // how many the child has to pick; counted once
    bool DoesAllAnswered() const { return choiceCount() == answeredCount; }
    bool isAnsweredCorrect() const { return DoesAllAnswered() && choiceCount() == correctCount; }
    std::string AnsweredText() const;  // of a single choice; several picks have none

    void UserAnswered(ChoiceAnswerModel&);
    void UserDeselected(ChoiceAnswerModel&);
    void UpdateCorrected();  // shows the right answers that the child has missed

private:
    SmartLogger& logger = SmartLogger::GetLogger<ChoiceQuestionModel>();
    mutable std::optional<int> knownChoiceCount;
};

class ChoiceQuestionModelBuilder : public Object {
    DESCRIBED
public:
    Ref<ChoiceQuestionModel> Build(const Json& question);
    Ref<ChoiceQuestionModel> Build(const SelectQuestionModel& data) {
        return Build(data.answers, data.IsMultiSelect, true);
    }
    template <class Question>
        requires(!std::derived_from<Question, SelectQuestionModel>)
    Ref<ChoiceQuestionModel> Build(const Question& data) {
        bool isMultiSelect = false;
        if constexpr (requires { data.IsMultiSelect; }) isMultiSelect = data.IsMultiSelect;
        return Build(data.answers, isMultiSelect, data.question_type == "select");
    }

private:
    Ref<ChoiceQuestionModel> Build(const std::vector<Ref<AnswerLite>>&, bool isMultiSelect, bool isSelect);
    Ref<ChoiceQuestionModel> BuildActual(const AnswersBuilder::Contents&, bool isMultiSelect, bool isSelect) const;

    Ref<AnswersBuilder> answersBuilder;
};

}  // namespace Kelmo::App::Mission
