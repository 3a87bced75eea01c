#include "minigames/dancedj/game/booth.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(QuestionTypeScreenDanceDJ,
    inject<&T::imageDownloader>(CacheNames::Questions),
    property<&T::questionData, &T::danceDJCamera, &T::danceDJCameraMover, &T::avatar3DController>(),
    property<&T::inputController, &T::audioController, &T::answerPositionController, &T::discoBall, &T::turnTable>(),
    child<&T::vinylPlayerArm>("arm"),
    child<&T::ceilingSpotlights>("ceiling-spotlights"))

void QuestionTypeScreenDanceDJ::AfterAwake() {
    questionData->camera = danceDJCamera;
    questionData->startQuizEvent.Add(*this, [this] { StartQuiz(); });
    questionData->disableDanceDJEvent.Add(*this, [this] { DisableDanceDJ(); });
    for (const Ref<VinylAnswer>& each : Sleeves()) {
        VinylAnswer& sleeve = *each;
        sleeve.chosen.Add(*this, [this, &sleeve] { answerPositionController->MoveAnswerToCheckingSpot(sleeve); });
        sleeve.inputReceptor->mover->landing.Add(*this, [this] { AnimateArmToPlayPos(); });
        sleeve.played.Add(*this, [this, &sleeve] { QuestionAnswered(sleeve); });
    }
}

void QuestionTypeScreenDanceDJ::OnEnabled() {
    ExecuteInNextFrame([this] { EnableGame(); });
    AnimateArmToDefaultPos();
    turnTable->SetActive();
}

// Windows of another shape have other places for the sleeves.
void QuestionTypeScreenDanceDJ::OnResized() {
    if (imagesMissing > 0 || answerPositionController->IsAnswerChosen()) return;
    Arrange();
    answerPositionController->AnimateUp();
}

void QuestionTypeScreenDanceDJ::EnableGame() {
    inputController->MakeActive();
    audioController->StartMusic();
}

void QuestionTypeScreenDanceDJ::DisableDanceDJ() {
    node->SetActive(false);
    audioController->PauseMusic();
}

// ---- the question ----

void QuestionTypeScreenDanceDJ::StartQuiz() {
    EnableDanceDJ();
    avatar3DController->SetAnimation(EAvatarAnimation::Idle);
    ResetAnswers();
    SetQuiz();
    inputController->MakeActive();
}

void QuestionTypeScreenDanceDJ::ResetAnswers() {
    SafeKill(answerSequence);
    for (const Ref<VinylAnswer>& sleeve : Sleeves()) sleeve->ResetAnswerBox();
    discoBall->SetInactive();
    ceilingSpotlights->SetActive(false);
}

void QuestionTypeScreenDanceDJ::SetQuiz() {
    bus->Publish(SignalsDanceDJ::cmd_Spotlight_Stop);
    Arrange();

    ++question;
    imagesMissing = 1;  // until all have been asked for, since some may come at once
    for (std::size_t i = 0; i < AnswerCount(); ++i)
        if (!questionData->answers[i].image_url.empty()) LoadImage(i);
    if (--imagesMissing == 0) ShowAnswers();
}

void QuestionTypeScreenDanceDJ::Arrange() {
    answerPositionController->Reset(AnswerCount());
    answerPositionController->SetOffsetPositions(0);
    danceDJCameraMover->StartMoveCameraDownwards(AnswerCount());
}

void QuestionTypeScreenDanceDJ::LoadImage(std::size_t index) {
    ++imagesMissing;
    const auto take = [this, index, asked = question](const std::string&, const Ref<Sprite>& image) {
        if (asked != question) return;
        questionData->SetImageAt(index, image);
        if (--imagesMissing == 0) ShowAnswers();
    };
    imageDownloader->GetImage(questionData->answers[index].image_url, *node, Guarded(*this, take));
}

// An answer whose picture has not come shows its words.
void QuestionTypeScreenDanceDJ::ShowAnswers() {
    std::vector<Ref<Text>> labels;
    for (std::size_t i = 0; i < Sleeves().size(); ++i) {
        const QuestionData::Answer answer = i < AnswerCount() ? questionData->answers[i] : QuestionData::Answer();
        Sleeves()[i]->ToggleActive(!answer.answer.empty() || !answer.image_url.empty());
        Sleeves()[i]->ReceiveAnswer(answer);
        if (Sleeves()[i]->node->IsSwitchedOn()) labels.push_back(Sleeves()[i]->label);
    }
    UseSmallestSize(labels, 150);
    answerPositionController->AnimateUp();
}

// ---- the show ----

void QuestionTypeScreenDanceDJ::QuestionAnswered(VinylAnswer& chosen) {
    inputController->Deactivate();
    ceilingSpotlights->SetActive(true);
    if (chosen.IsCorrect()) {
        avatar3DController->SetAnimation(EAvatarAnimation::FlossDance);
        audioController->PlayCorrectAudio();
        discoBall->SetActive();
    } else {
        ShowCorrectAnswer();
    }
    questionData->OnReceiveAnswer(chosen.answer);
    answerSequence = Animate(EndsWhen::SwitchedOff).Wait(2).Call([this] { NextQuestion(); });
}

void QuestionTypeScreenDanceDJ::ShowCorrectAnswer() {
    avatar3DController->SetAnimation(EAvatarAnimation::IncorrectAnswer);
    audioController->PlayInCorrectAudio();
    audioController->PauseMusic();
    answerPositionController->MoveCorrectAnswer();
    for (const Ref<VinylAnswer>& sleeve : Sleeves())
        if (sleeve->IsCorrect()) sleeve->ShowAnswerResult();
}

// Music that has not been paused would begin anew.
void QuestionTypeScreenDanceDJ::NextQuestion() {
    AnimateArmToDefaultPos();
    avatar3DController->SetAnimation(EAvatarAnimation::Idle);
    if (!questionData->currentAnswer.is_correct) audioController->ResumeMusic();
    questionData->OnNextQuestion();
}

void QuestionTypeScreenDanceDJ::SwingArm(float degrees, float seconds, float delay) {
    SafeKill(armMotion);
    armMotion = Animate().Wait(delay).Append(To<&Node::LocalRotation, &Node::SetLocalRotation>(
        *vinylPlayerArm, Quaternion::About(way::up, degrees), seconds, ease::InOutQuad));
}

}  // namespace Kelmo::App::DanceDJ
