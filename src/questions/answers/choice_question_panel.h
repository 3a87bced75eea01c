// The answers of a question, one after the other. When the child has picked as many as are asked for, the panel shows
// which were right and reports the result.
#pragma once

#include "core/builders/list_builder.h"
#include "mission/question/mission_screen.h"
#include "questions/answers/choice_answer.h"
#include "questions/answers/layout_tweaker.h"
#include "questions/display/question_page.h"
#include "ui/layout/responsive_layouts.h"

namespace Kelmo::App::Mission {

class ChoiceQuestionPanel : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<MissionContext>&) override;
    void SetData(const Ref<ChoiceQuestionModel>&);
    Ref<Node> GetScrollTargetRect() const { return buttons.empty() ? nullptr : Ref<Node>(*buttons.back()->node); }
    const std::vector<Ref<ChoiceAnswer>>& Buttons() const { return buttons; }

    void OnAnswerClicked(const Ref<ChoiceAnswerModel>&);

private:
    void AfterAwake() override;
    void UseRoom();
    void FitPictures(float height);
    void AddAnswer(std::size_t index);
    float OnQuestionChecked();  // the seconds that it takes

    static constexpr float STAGGER_TIME = 0.2f;

    Ref<ResponsiveGridLayoutGroup> layoutGroup;  // null for a list
    Ref<QuestionPage> page;
    Vec2 view;  // its size, for which the pictures have been fitted
    Ref<ListBuilder> answersBuilder;
    std::vector<Ref<ChoiceAnswer>> buttons;
    Ref<MissionContext> context;
    Ref<ChoiceQuestionModel> model;
    Ref<Sequence> appearTween;
};

}  // namespace Kelmo::App::Mission
