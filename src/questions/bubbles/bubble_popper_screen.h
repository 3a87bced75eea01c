// Answers rise as bubbles, and the child pops the right ones. The third mistake ends the question.
#pragma once

#include "mission/question/mission_context.h"
#include "navigation/screen_interfaces.h"
#include "questions/bubbles/bubble_lives.h"
#include "questions/bubbles/bubble_panels.h"
#include "questions/bubbles/bubble_spawner.h"
#include "questions/display/question_text.h"

namespace Kelmo::App::Mission {

class BubblePopperQuestionManager : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<BubblePopperModel>&);
    void ReadQuestion() { startScreen->Read(); }
    void StartGame();
    void UserAnswered(const Ref<BubbleModel>&);

private:
    void AfterAwake() override { panelSpeaker = questionPanel->node->Find("button")->Get<AudioButtonBevel>(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void PlayOneOf(std::string_view sound, int variants);
    void ShowProgress();

    Ref<ExtremeMultiSelectQuestionModelBuilder> modelBuilder;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<BubbleSpawner> spawnHolder;
    Ref<BubblePopperLivePanel> livePanel;
    Ref<BubblePopperSplashAmount> counter;
    Ref<BubblePopperStartScreenManager> startScreen;
    Ref<BubblePopperOnboardingManager> onboarding;
    Ref<QuestionText> questionPanel;
    Ref<AudioButtonBevel> panelSpeaker;

    Ref<ExtremeMultiSelectQuestionModel> game;
    Ref<MissionContext> context;
};

}  // namespace Kelmo::App::Mission
