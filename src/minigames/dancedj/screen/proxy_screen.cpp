/*
 * Stands between the mission and the booth for one question. ApplyModel builds the models and asks
 * for the game, the booth's data then arrives over the bus, and SetQuestionData fills it from
 * those models. From there the data's events carry the result back to the mission context. Closing
 * stops the listening before the booth is told to go.
 */
#include "minigames/dancedj/screen/proxy_screen.h"

#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::DanceDJQT {

DESCRIBE(DanceDJQuestionTypeProxyScreen,
    inject<&T::choiceModelBuilder, &T::questionTextBuilder>(),
    property<&T::missionContextChannel, &T::questionText>(),
    applies<&T::ApplyModel>(),
    on<&T::ReceiveQuestionData>(DanceDJ::SignalsDanceDJ::cmd_Question_Data),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

void DanceDJQuestionTypeProxyScreen::ApplyModel(const Ref<Mission::SelectQuestionModel>& model) {
    // The context and both models are set before the game is asked for, since the data that comes
    // back is filled from them.
    context = missionContextChannel->CurrentContext;
    questionContentModel = questionTextBuilder->Build(Ref<Mission::QuestionLite>(model));
    choiceQuestionModel = choiceModelBuilder->Build(*model);
    questionText->ApplyModel(*questionContentModel);
    game = Game::Playing;
    bus->DelayedPublish(DanceDJ::SignalsDanceDJ::cmd_Load);
}

void DanceDJQuestionTypeProxyScreen::ReceiveQuestionData(const Ref<DanceDJ::QuestionData>& data) {
    questionData = data;
    // The same data can arrive again, as the scene stays loaded. Without this an answer would be
    // reported twice.
    StopListening();
    questionData->chosen.Add(*this, [this] {
        // Only records the answer. Going on to the next question waits for the answered event.
        if (context) context->Answer(questionData->currentAnswer.is_correct);
    });
    questionData->answered.Add(*this, [this] { OnAnswerClicked(questionData->currentAnswer.is_correct); });
    SetQuestionData();
}

void DanceDJQuestionTypeProxyScreen::SetQuestionData() {
    questionData->ReceiveQuestionAudio(questionContentModel->audio_url_clip);
    // Clip and answers are replaced, because the data may still hold those of the question before.
    questionData->answers.clear();
    for (const Ref<Mission::ChoiceAnswerModel>& answer : choiceQuestionModel->answers)
        questionData->answers.push_back({.answer = answer->model->text,
                                         .image_url = answer->model->image_url,
                                         .is_correct = answer->is_correct,
                                         .audioClip = answer->model->audio_url_clip});
    Start(ReportQuestionField());
}

Routine DanceDJQuestionTypeProxyScreen::ReportQuestionField() {
    // The height is measured three frames later rather than at once, and is handed over in world
    // units.
    co_await Frames(3);
    questionData->QuestionFieldBottomPos(questionText->node->Bounds().Size().y / worldUnit);
}

void DanceDJQuestionTypeProxyScreen::OnAnswerClicked(bool answer) {
    if (context) context->AnswerAndNext(answer);
}

void DanceDJQuestionTypeProxyScreen::StopListening() {
    for (Event<>* event : {&questionData->chosen, &questionData->answered}) event->Remove(*this);
}

void DanceDJQuestionTypeProxyScreen::CloseGame() {
    // There is no data yet if the screen closes before the booth has replied.
    if (questionData) StopListening();
    bus->Publish(DanceDJ::SignalsDanceDJ::cmd_Disable);
}

// A show that has been cut short is over.
void DanceDJQuestionTypeProxyScreen::TakeUpGame() {
    // The answer was recorded at chosen but the show may never have reached answered, so the
    // mission goes on with that answer instead of asking again.
    if (context && context->answered) return OnAnswerClicked(context->answerAction->is_correct);
    game = Game::Playing;
    bus->Publish(DanceDJ::SignalsDanceDJ::cmd_Load);
}

}  // namespace Kelmo::App::DanceDJQT
