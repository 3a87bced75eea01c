#include "questions/select/select_question_screen.h"
#include "core/in_sight.h"
#include "core/wide_screen.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "questions/video/select_question_signals.h"
#include "ui/widgets/back_and_next_buttons.h"

namespace Kelmo::App::Mission {

DESCRIBE(SelectQuestionScreen,
    inject<&T::isLandscape>("isLandscape"), inject<&T::isTablet>("isTablet"),
    inject<&T::quizSessionManager, &T::questionTextBuilder, &T::questionImageBuilder, &T::choiceModelBuilder>(),
    property<&T::nextButton, &T::thumbnailAndQuestionComponent, &T::mascot, &T::answerGridHandler>(),
    property<&T::answersListBuilder, &T::scrollView, &T::smoothScroller, &T::missionContextChannel>(),
    applies<&T::ApplyModel>(),
    on<&T::OnAnswerClicked>(AnswerButtonSignals::SendAnswerModel),
    on<&T::Next>(ButtonSignals::cmd_Next_Button))

static constexpr std::size_t longestShortQuestion = 414;
static constexpr std::size_t leastToScroll = 350;
static constexpr float delayBeforeDisabled = 0.1f, delayBeforeAnswers = 0.4f;
static constexpr float delayBeforeShowCorrectedAnswers = 0.1f, delayForAnswerAndNext = 1;

void SelectQuestionScreen::ApplyModel(const Ref<SelectQuestionModel>& model) {
    if (result) result->Stop();
    context = missionContextChannel->CurrentContext;
    choiceAnswersModel = choiceModelBuilder->Build(*model);
    nextButton->SetActive(choiceAnswersModel->answers.empty());
    answersListBuilder->node->SetActive(!choiceAnswersModel->answers.empty());
    ShowQuestion(model);
    BuildAnswers();
    CheckScrollState(model->question);
}

void SelectQuestionScreen::ShowQuestion(const Ref<SelectQuestionModel>& model) {
    const bool hasLongQuestionText = Utf16Length(model->question) > longestShortQuestion;
    const bool isWide = isTablet && choiceAnswersModel->answers.size() > 1 && (!isLandscape || hasLongQuestionText);
    const Ref<ContentModel> question = questionTextBuilder->Build(model);
    question->image_url_sprite = questionImageBuilder->Build(model)->image_url_sprite;
    thumbnailAndQuestionComponent->SetShape(isWide ? 2 : 1.33f);
    thumbnailAndQuestionComponent->ApplyModel(*question);
    mascot->Think(!model->video_url.empty());
}

// ---- the answers ----

void SelectQuestionScreen::BuildAnswers() {
    const auto& answers = choiceAnswersModel->answers;
    answersListBuilder->Ensure(answers.size());
    answerButtons.clear();
    for (std::size_t i = 0; i < answers.size(); ++i) {
        answerButtons.push_back(answersListBuilder->Resolve<AnswerButton>(i));
        answerButtons[i]->ApplyModel(answers[i]);
        answerButtons[i]->DisableToggle(true);
    }
    answerGridHandler->Arrange(answers, choiceAnswersModel->answersHaveAudio);
    FitAnswers();
}

void SelectQuestionScreen::OnResized() {
    if (choiceAnswersModel) FitAnswers();
}

// Where there are few, a letter or a number fills its tile.
void SelectQuestionScreen::FitAnswers() {
    const bool isBelowPicture = !isTablet && thumbnailAndQuestionComponent->HasPicture() && !WideScreen::Is(*node);
    AnswerButtonText::EvenOut(*answersListBuilder->node, *node, answerButtons.size() + (isBelowPicture ? 1 : 0));
}

// What is too much for the screen scrolls to the answers by itself, unless they stand beside the question.
void SelectQuestionScreen::CheckScrollState(const std::string& questionText) {
    const bool isRow = smoothScroller->contentPanel->Get<QuestionPage>()->IsRow();
    const bool scrolls =
        answerButtons.size() > 1 || isRow || questionText.empty() || Utf16Length(questionText) >= leastToScroll;
    scrollView->SetEnabled(scrolls);
    smoothScroller->SetEnabled(scrolls);
    smoothScroller->Reset();
    if (!scrolls) return;
    if (isRow) return smoothScroller->StayAtTop();
    const Ref<Node> last = answerButtons.empty() ? nullptr : Ref<Node>(*answerButtons.back()->node);
    smoothScroller->SetNewTargetRectAfterDelayAndSpeed(last, 0.5f, QuestionsScrollerConstants::QUESTION_SCROLL_SPEED);
}

// ---- the child answers ----

void SelectQuestionScreen::OnAnswerClicked(const Ref<ChoiceAnswerModel>& answer) {
    if (answer->isAnswered())
        choiceAnswersModel->UserDeselected(*answer);
    else
        choiceAnswersModel->UserAnswered(*answer);
    for (const Ref<AnswerButton>& button : answerButtons) button->DisableToggle(false);
    const auto& answers = choiceAnswersModel->answers;
    for (std::size_t i = 0; i < answers.size() && context; ++i)
        if (answers[i] == answer) context->SetCoinAnimationPosition(answerButtons[i]->node->Bounds().Centre());
    if (choiceAnswersModel->DoesAllAnswered()) result = Start(ShowResult(), EndsWhen::Destroyed);
}

Routine SelectQuestionScreen::ShowResult() {
    const bool isCorrect = choiceAnswersModel->isAnsweredCorrect();
    bus->Publish(SelectQuestionSignals::cmd_Stop_Video);
    if (!choiceAnswersModel->isSelect || !isCorrect) choiceAnswersModel->UpdateCorrected();
    if (choiceAnswersModel->isSelect && context) context->SetIsCorrect(choiceAnswersModel->AnsweredText());
    co_await SecondsInSight(*this, delayBeforeDisabled);
    bus->Publish(AnswerButtonSignals::cmd_ShowDisabledAnswers);
    co_await SecondsInSight(*this, delayBeforeAnswers);
    if (context) context->Answer(isCorrect);
    if (!quizSessionManager->NoFeedback()) {
        bus->Publish(AnswerButtonSignals::cmd_ShowAnswers);
        if (!isCorrect) {
            co_await SecondsInSight(*this, delayBeforeShowCorrectedAnswers);
            bus->Publish(AnswerButtonSignals::cmd_ShowCorrectedAnswers);
            co_await SecondsInSight(*this, delayForAnswerAndNext);
            if (context) context->ShowsSolutionIn(-2 * delayForAnswerAndNext);
        }
    }
    co_await SecondsInSight(*this, delayForAnswerAndNext);
    if (context) context->AnswerAndNext(isCorrect);
}

// A film asks for this too when it has ended, but to watch it is no answer to a question that has some.
void SelectQuestionScreen::Next() {
    if (!choiceAnswersModel->answers.empty()) return;
    bus->Publish(SelectQuestionSignals::cmd_Stop_Video);
    context->AnswerAndNext(true);
}

}  // namespace Kelmo::App::Mission
