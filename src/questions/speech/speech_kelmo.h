// Kelmo beside the record button, and on the panel that explains it the first time.
#pragma once

#include "core/i18n/babel.h"
#include "engine/skeleton/skeleton_graphic.h"
#include "mission/session/onboarding_manager.h"
#include "questions/onboarding/onboarding_qt.h"

namespace Kelmo::App::Mission {

// He jumps out from behind the button, listens, takes it away while the server thinks, and brings it back.
class SpeechToTextAnimationHandler : public BehaviourV2 {
    DESCRIBED
public:
    struct AnimationStates {
        static constexpr const char* ARMS_IN_SIDE = "stt_Arms-In-Side";
        static constexpr const char* CORRECT = "stt_Correct";
        static constexpr const char* FALSE = "stt_False";
        static constexpr const char* SHOW_BUTTON = "stt_ShowButton";
        static constexpr const char* HIDE_BUTTON = "stt_HideButton";
        static constexpr const char* LISTENING = "stt_Listening";
        static constexpr const char* LISTENING_ENTRY_STEM = "stt_Listening_Entry";  // and a number from 1 to 3
        static constexpr const char* LOOKING_AT_INPUT = "stt_Looking-At-Input";
    };

private:
    void AfterAwake() override;
    void SetAnimation(const std::string& name);
    void Move(bool);
    void AddAnimation(const std::string& name, Plays);
    void OnComplete(const Playback&);

    void ResetUI();
    void Hide() { Move(false); }
    void Listen();
    void StopListening();
    void ShowButton() { SetAnimation(AnimationStates::SHOW_BUTTON); }
    void LookAtInput() { SetAnimation(AnimationStates::LOOKING_AT_INPUT); }
    void Cheer() { SetAnimation(AnimationStates::CORRECT); }
    void Regret() { SetAnimation(AnimationStates::FALSE); }
    void Stand() { SetAnimation(AnimationStates::ARMS_IN_SIDE); }

    Ref<SkeletonGraphic> skeleton;
    Ref<Node> still;  // the picture of him that waits in his place
};

// Its button comes when the lesson has been seen once.
class SpeechToTextOnboardingManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& type);
    void OnStart();

private:
    void AfterAwake() override;

    Ref<Babel> babel;
    Ref<OnboardingManager> onboardingManager;
    Ref<SkeletonGraphic> lesson;
    Ref<Node> start;
    std::string onboarding_type;
};

}  // namespace Kelmo::App::Mission
