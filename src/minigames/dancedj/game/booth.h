// One question at the booth: lays out the sleeves, and puts on the show when a record has landed.
#pragma once

#include "minigames/dancedj/game/decorations.h"
#include "minigames/dancedj/game/input.h"
#include "minigames/dancedj/game/sleeves.h"
#include "net/assets/downloaders.h"
#include "ui/avatars/avatar_3d_controller.h"

namespace Kelmo::App::DanceDJ {

// Its node is the booth, which is switched on for the time of a question.
class QuestionTypeScreenDanceDJ : public BehaviourV2 {
    DESCRIBED
public:
    Ref<QuestionData> questionData;

private:
    static constexpr float armPlayPos = 125, armDefaultPos = 180;

    void AfterAwake() override;
    void OnEnabled() override;
    void OnResized() override;
    void EnableGame();

    void StartQuiz();
    void ResetAnswers();
    void SetQuiz();
    void Arrange();
    void LoadImage(std::size_t index);
    void ShowAnswers();
    void EnableDanceDJ() { node->SetActive(true); }
    void DisableDanceDJ();

    void QuestionAnswered(VinylAnswer& chosen);
    void ShowCorrectAnswer();
    void NextQuestion();
    void AnimateArmToDefaultPos() { SwingArm(armDefaultPos, 0.3f, 0); }
    void AnimateArmToPlayPos() { SwingArm(armPlayPos, 0.25f, 0.25f); }
    void SwingArm(float degrees, float seconds, float delay);

    const std::vector<Ref<VinylAnswer>>& Sleeves() const { return answerPositionController->answers; }
    std::size_t AnswerCount() const { return std::min(questionData->answers.size(), Sleeves().size()); }

    Ref<IImageDownloader> imageDownloader;
    Ref<WorldCamera> danceDJCamera;
    Ref<CameraMoveController> danceDJCameraMover;
    Ref<Avatar3DController> avatar3DController;
    Ref<InputController> inputController;
    Ref<AudioController> audioController;
    Ref<RotateObject> discoBall, turnTable;
    Ref<Node> vinylPlayerArm, ceilingSpotlights;
    Ref<AnswerPositionController> answerPositionController;

    Ref<Sequence> answerSequence, armMotion;
    int question = 0;  // counts them, so that a late picture of an earlier one is ignored
    int imagesMissing = 0;
};

}  // namespace Kelmo::App::DanceDJ
