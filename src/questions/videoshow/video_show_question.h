// A film that has the screen to itself. To have watched it is the right answer.
#pragma once

#include "mission/question/mission_screen.h"
#include "mission/question/question_builders.h"
#include "net/metrics/metric_manager.h"
#include "questions/display/question_text.h"
#include "questions/video/video_player_manager.h"

namespace Kelmo::App::Mission {

class VideoShowQuestion : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;
    void EndQuestion();
    void WhenCloseClicked();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    Routine Begin(Ref<ContentModel> words, std::string url);

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<IMetricManager> metricManager;
    Ref<VideoPlayerManager> player;
    Ref<QuestionText> questionText;
    Ref<Node> closeButton;
    Ref<MissionContext> context;
};

}  // namespace Kelmo::App::Mission
