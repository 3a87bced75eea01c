// A question with one right answer among several: the child taps one, and sees at once what was right.
#pragma once

#include "core/builders/list_builder.h"
#include "mission/question/mission_context.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/screen_interfaces.h"
#include "questions/display/question_mascot.h"
#include "questions/display/question_page.h"
#include "questions/display/thumbnail_and_question.h"
#include "questions/select/answer_grid_handler.h"
#include "questions/tiles/answer_button.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::Mission {

class SelectQuestionScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<SelectQuestionModel>&);
    void OnAnswerClicked(const Ref<ChoiceAnswerModel>&);
    void Next();

private:
    void OnResized() override;
    void ShowQuestion(const Ref<SelectQuestionModel>&);
    void BuildAnswers();
    void FitAnswers();
    void CheckScrollState(const std::string& questionText);
    Routine ShowResult();

    bool isLandscape = false, isTablet = false;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionImageBuilder> questionImageBuilder;
    Ref<ChoiceQuestionModelBuilder> choiceModelBuilder;

    Ref<Node> nextButton;
    Ref<ThumbnailAndQuestion> thumbnailAndQuestionComponent;
    Ref<QuestionMascot> mascot;
    Ref<AnswerGridHandler> answerGridHandler;
    Ref<ListBuilder> answersListBuilder;
    Ref<ScrollRectPro> scrollView;
    Ref<SmoothScrollerManager> smoothScroller;
    Ref<MissionContextChannel> missionContextChannel;

    Ref<MissionContext> context;
    Ref<ChoiceQuestionModel> choiceAnswersModel;
    std::vector<Ref<AnswerButton>> answerButtons;
    Ref<RoutineJob> result;
};

}  // namespace Kelmo::App::Mission
