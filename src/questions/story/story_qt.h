// A page of a story within a mission. It asks nothing, and has the screen to itself.
#pragma once

#include "mission/question/mission_context.h"
#include "mission/question/question_builders.h"
#include "navigation/screen_interfaces.h"
#include "questions/choice/question_models.h"
#include "questions/story/story_screen.h"

namespace Kelmo::App::Mission {

class StoryQT : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<StoryQuestionModel>&);
    void EndQuestion();

private:
    void AfterAwake() override { initialNextButtonPosition = nextButton->position; }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnResized() override;
    void ShowHeaderAndCoins(bool);
    float Beside() const;  // what is left free on either side
    void PlaceNextButton();

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionImageBuilder> questionImageBuilder;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<StoryScreen> storyScreen;
    Ref<Node> words, nextButton;
    Vec2 initialNextButtonPosition;

    Ref<ContentModel> questionModel;
    Ref<MissionContext> context;
    Ref<Sequence> buttonTween;
};

}  // namespace Kelmo::App::Mission
