// A question whose answers are records: shows its words, hands it to the booth, and reports the one that was played.
#pragma once

#include "minigames/dancedj/game/question_data.h"
#include "minigames/hosting/game_proxy_screen.h"
#include "mission/question/mission_context.h"
#include "questions/choice/choice_question_model.h"
#include "questions/choice/game_question_models.h"
#include "questions/display/question_text.h"

namespace Kelmo::App::DanceDJQT {

class DanceDJQuestionTypeProxyScreen : public GameProxyScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<Mission::SelectQuestionModel>&);  // with words or with pictures
    void OnAnswerClicked(bool answer);

private:
    void CloseGame() override;
    void TakeUpGame() override;
    void ReceiveQuestionData(const Ref<DanceDJ::QuestionData>&);
    void SetQuestionData();
    Routine ReportQuestionField();
    void StopListening();

    Ref<Mission::ChoiceQuestionModelBuilder> choiceModelBuilder;
    Ref<Mission::QuestionTextBuilder> questionTextBuilder;
    Ref<Mission::MissionContextChannel> missionContextChannel;
    Ref<QuestionText> questionText;

    Ref<Mission::ChoiceQuestionModel> choiceQuestionModel;
    Ref<Mission::ContentModel> questionContentModel;
    Ref<Mission::MissionContext> context;  // there may be none
    Ref<DanceDJ::QuestionData> questionData;
};

}  // namespace Kelmo::App::DanceDJQT
