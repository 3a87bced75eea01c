// The booth's sounds, and the tour that reads the question and then each answer under a spotlight.
#pragma once

#include "core/behaviour_v2.h"
#include "minigames/dancedj/game/question_data.h"
#include "minigames/hosting/game_parts.h"

namespace Kelmo::App::DanceDJ {

class AudioController : public BehaviourV2 {
    DESCRIBED
public:
    void PlayCorrectAudio() { Play({"sfx://dancedj/correct", 3}); }
    void PlayInCorrectAudio() { Play({"sfx://dancedj/false", 3}); }
    void PlayPickupSound() { Play({"sfx://dancedj/recordsleeve", 4}); }
    void PlayRecordBump() { Play({"sfx://dancedj/recordbump", 4}); }
    void PlayRecordThrow() { Play({"sfx://dancedj/recordflip", 3}); }

    void StartMusic();
    void PauseMusic();
    void ResumeMusic();
    void ResetMusicVolume();

private:
    struct Stop {
        Ref<AudioClip> clip;
        std::optional<int> answer;  // none for the question
    };

    void AfterAwake() override;
    void OnDisabled() override { StopAudio(); }
    void Play(const SoundVariants&);

    void OnStartQuiz();
    void CreateAudioListForQuestionAndAnswers();
    void PlayNextAnswerAudio();
    void StopPlayNextAnswerAudioWithDelay();
    void IncreaseIndexAnswerClip() { ++indexInAnswerClips; }
    void ReplayHighlight();
    void StopAudio();

    Ref<QuestionData> questionData;
    std::vector<Stop> questionAudioClips;
    std::size_t indexInAnswerClips = 0;
    bool shouldPlayAudioQuestionAndAnswer = false;  // the tour is under way
    Ref<Sequence> sequence;                         // the wait before it
};

class AnswerSpotLight : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
    void OnLateUpdate(float) override;
    void PointSpotlightAt(int index);
    void ResetSpotlight();

    Ref<QuestionData> dataObject;
    std::vector<Ref<Node>> answerBoxes;
    static constexpr float nearer = 0.2f;  // than the sleeve that it points at
    Vec3 initialPosition;                  // out of sight
    Ref<Node> lit;                         // a sleeve, which may still move
};

// Rises when the tour is over, and starts it again.
class ReplayAudioButton : public BehaviourV2 {
    DESCRIBED
public:
    void Pressed();

private:
    static constexpr float downValue = -0.024f;

    void AfterAwake() override;
    void OnEnabled() override { PutReplayButtonInStartPosition(); }
    void PutReplayButtonInStartPosition();
    void EnableButton() { SetUp(true); }
    void ToggleButtonState(bool isShown) { speaker->SetActive(isShown); }
    void SetUp(bool isUp);

    Ref<QuestionData> questionData;
    Ref<Node> button, speaker;
    Ref<Sequence> motion;
    bool canPress = false;
};

}  // namespace Kelmo::App::DanceDJ
