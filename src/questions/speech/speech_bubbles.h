// What was understood, whether it was right, and what would have been.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::Mission {

class SpokenBubble : public BehaviourV2 {
    DESCRIBED
public:
    void Show(const std::string& words = {});  // with a little jump
    void Hide() { node->SetActive(false); }
    void ApplySkin(const SkinModel&, bool isCorrect);

private:
    Ref<Text> text;
    Ref<Graphic> face, tailFace;
    Ref<Node> tick, cross;
};

class SpeechToTextRecordedAnswerBubble : public BehaviourV2 {
    DESCRIBED
public:
    void ResetUI();

private:
    void OnEnabled() override;

    void ShowWaiting() { waiting->Show(); }
    void HideWaiting() { waiting->Hide(); }
    void ShowSpokenAnswer(const std::string& understood);
    void HideSpokenAnswer() { spokenAnswer->Hide(); }
    void ShowAnswerFeedback(bool isCorrect);
    void HideAnswerFeedback() { answerFeedback->Hide(); }
    void ShowCorrectFeedback(const std::string& expected) { correctAnswer->Show(expected); }
    void HideCorrectFeedback() { correctAnswer->Hide(); }

    Ref<SpokenBubble> waiting, spokenAnswer, answerFeedback, correctAnswer;
    Ref<SkinModel> correctSkin, incorrectSkin;
    std::string answer;  // that was understood last
};

}  // namespace Kelmo::App::Mission
