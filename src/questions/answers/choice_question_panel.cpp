#include "questions/answers/choice_question_panel.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChoiceQuestionPanel,
    inject<&T::isLandscape>("isLandscape"),
    inject<&T::isTablet>("isTablet"),
    property<&T::layoutGroup, &T::answersBuilder>(),
    on<&T::OnAnswerClicked>(ChoiceQuestionSignals::QUESTION_CLICKED))

void ChoiceQuestionPanel::ApplyModel(const Payload& question, const Ref<MissionContext>& answered) {
    context = answered;
    SetData(question.As<Ref<ChoiceQuestionModel>>());
}

// All views are made anew: none carries anything over from the question before.
void ChoiceQuestionPanel::SetData(const Ref<ChoiceQuestionModel>& question) {
    model = question;
    buttons.clear();
    answersBuilder->RemoveAll();
    SafeKill(appearTween);
    appearTween = Animate();
    const std::size_t count = model->answers.size();
    AnswerFaces faces;
    for (std::size_t i = 0; i < count; ++i) {
        AddAnswer(i);
        faces.push_back(buttons[i]->Face());
    }
    OnResized();
    node->Get<ILayoutTweaker>()->TweakLayout(faces);
}

void ChoiceQuestionPanel::OnResized() {
    if (!layoutGroup || !model) return;
    const float width = node->Parent()->rect.Size().x;
    const bool isBesideQuestion = isLandscape && !isTablet;
    layoutGroup->CalculateGrid(isBesideQuestion ? std::min(width, WidestBesideQuestion()) : width,
                               static_cast<int>(buttons.size()));
}

// With two rows in sight: what stands between them leaves less to the pictures.
float ChoiceQuestionPanel::WidestBesideQuestion() const {
    constexpr float widest = 744, forSpeakers = 134, forHint = 122;
    if (!model->answersHaveAudio) return widest;
    return widest - forSpeakers - (model->isSelect ? 0 : forHint);
}

void ChoiceQuestionPanel::AddAnswer(std::size_t index) {
    const Ref<ChoiceAnswer> view = answersBuilder->Resolve<ChoiceAnswer>(index);
    view->ApplyModel(model->answers[index]);
    buttons.push_back(view);
    appearTween->Call([view = Weak<ChoiceAnswer>(*view)] {
        if (view.Get()) view.Get()->Appear();
    });
    appearTween->Wait(STAGGER_TIME);
}

void ChoiceQuestionPanel::OnAnswerClicked(const Ref<ChoiceAnswerModel>& answer) {
    if (answer->isAnswered())
        model->UserDeselected(*answer);
    else
        model->UserAnswered(*answer);
    if (!model->DoesAllAnswered()) return;
    const bool isCorrect = model->isAnsweredCorrect();
    if (!model->isSelect || !isCorrect) model->UpdateCorrected();
    OnQuestionChecked();
    if (model->isSelect) context->SetIsCorrect(model->AnsweredText());
    context->AnswerAndNext(isCorrect);
}

// First what was right, then what was wrong, then what the child has missed.
void ChoiceQuestionPanel::OnQuestionChecked() {
    Sequence& reveal = Animate();
    for (const AnsweredState state : {AnsweredState::correct, AnsweredState::incorrect, AnsweredState::corrected})
        for (const Ref<ChoiceAnswer>& view : buttons)
            if (view->Model()->state == state)
                reveal.Call([view = Weak<ChoiceAnswer>(*view)] {
                    if (view.Get()) view.Get()->UpdateState();
                }).Wait(STAGGER_TIME);
}

}  // namespace Kelmo::App::Mission
