#include "questions/answers/choice_question_panel.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/layout/equal_cells.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChoiceQuestionPanel,
    property<&T::layoutGroup, &T::page, &T::answersBuilder>(),
    on<&T::OnAnswerClicked>(ChoiceQuestionSignals::QUESTION_CLICKED))

static constexpr float smallestPicture = 190;

void ChoiceQuestionPanel::AfterAwake() {
    if (layoutGroup) page->resized.Add(*this, [this] {
        if (view != page->node->Parent()->RealSize()) UseRoom();
    });
}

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
    UseRoom();
    node->Get<ILayoutTweaker>()->TweakLayout(faces);
}

// Pictures are as large as all else leaves room for. Where they would be too small, Kelmo leaves, and then there is more.
void ChoiceQuestionPanel::UseRoom() {
    if (!layoutGroup || buttons.empty()) return;
    view = page->node->Parent()->RealSize();
    Grid& grid = *node->Get<Grid>();
    grid.cell = {};
    grid.columns = static_cast<int>(buttons.size());
    for (int i = 0; i < 2 && grid.cell.y <= smallestPicture; ++i) {
        page->node->LayOut();
        FitPictures(page->RoomFor(*node));
    }
}

// In whatever number of columns they are largest.
void ChoiceQuestionPanel::FitPictures(float height) {
    constexpr float largest = 680;
    const int count = static_cast<int>(buttons.size());
    const float width = node->Parent()->rect.Size().x;
    layoutGroup->CalculateGrid(width, count);
    Grid& grid = *node->Get<Grid>();
    const EqualCells pictures{.count = count,
                              .room = {width, height - grid.padding.bottom - grid.padding.top},
                              .gap = grid.spacing,
                              .widthByHeight = grid.cell.x / grid.cell.y,
                              .tallest = largest};
    grid.columns = pictures.BestColumns(2, std::max(count, 2));
    const float fitting = pictures.SizeIn(grid.columns).y;
    grid.cell = grid.cell * (std::max(fitting, smallestPicture) / grid.cell.y);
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
    const float timeToReveal = OnQuestionChecked();
    if (!isCorrect) context->ShowsSolutionIn(timeToReveal);
    if (model->isSelect) context->SetIsCorrect(model->AnsweredText());
    for (const Ref<ChoiceAnswer>& view : buttons)
        if (view->Model() == answer) context->SetCoinAnimationPosition(view->node->Bounds().Centre());
    context->AnswerAndNext(isCorrect);
}

// First what was right, then what was wrong, then what the child has missed. The others rest.
float ChoiceQuestionPanel::OnQuestionChecked() {
    for (const Ref<ChoiceAnswer>& view : buttons)
        if (!view->Model()->isAnswered()) view->UpdateState();
    Sequence& reveal = Animate();
    float seconds = 0;
    for (const AnsweredState state : {AnsweredState::correct, AnsweredState::incorrect, AnsweredState::corrected})
        for (const Ref<ChoiceAnswer>& view : buttons) {
            if (view->Model()->state != state) continue;
            reveal.Call([view = Weak<ChoiceAnswer>(*view)] {
                if (view.Get()) view.Get()->UpdateState();
            }).Wait(STAGGER_TIME);
            seconds += STAGGER_TIME;
        }
    return seconds;
}

}  // namespace Kelmo::App::Mission
