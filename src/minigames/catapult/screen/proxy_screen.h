// A question whose answers are shot at: shows its words, explains the game the first time, and reports the hits.
#pragma once

#include "core/i18n/babel.h"
#include "minigames/catapult/game/catapult_signals.h"
#include "minigames/hosting/game_proxy_screen.h"
#include "mission/question/mission_screen.h"
#include "mission/session/onboarding_manager.h"
#include "questions/choice/game_question_models.h"
#include "questions/display/question_text.h"
#include "questions/onboarding/onboarding_qt.h"

namespace Kelmo::Catapult {

using namespace App::Mission;

class CatapultProxyScreen : public GameProxyScreen, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<CatapultQuestionModel>&);
    void ApplyModel(const Ref<CatapultQuestionTextModel>&);
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;
    void ResizeCamera() { Start(ResizeCameraRects()); }  // for a question at the foot of the screen

private:
    void CloseGame() override;
    void TakeUpGame() override;
    void Play();
    void OnUpdate(float) override;

    template <class Question>
    void ApplyRouteModel(const Ref<Question>&);
    void Show(const std::string& displayType, const ContentModel& question);
    void OnAnswerClicked(const Ref<ChoiceAnswerModel>&);
    void OnboardingDone();
    void ShowPull() { pull->SetActive(true); }
    Routine ResizeCameraRects();

    Ref<Babel> babel;
    Ref<ChoiceQuestionModelBuilder> choiceModelBuilder;
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<OnboardingManager> onboardingManager;
    Ref<OnboardingQT> onboarding;
    Ref<Node> pull;  // the hand that shows how
    Ref<QuestionText> questionText;
    Ref<MissionContextChannel> missionContextChannel;

    Ref<ChoiceQuestionModel> model;
    Ref<MissionContext> context;  // there may be none
    std::string onboardingType;
    CatapultQuestionTuple played;
};

// The same explanation, for a scene that brings its own panel.
class CatapultOnboardingManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& type);

private:
    void OnStarted() override;
    void OnStart();

    Ref<Babel> babel;
    Ref<OnboardingManager> onboardingManager;
    std::string onboarding_type;
};

}  // namespace Kelmo::Catapult
