// The child drags cards into the gaps of a row. When the last gap is filled, it sees what was right.
#pragma once

#include "engine/canvas/layout.h"
#include "mission/question/mission_context.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/screen_interfaces.h"
#include "questions/display/question_card.h"
#include "questions/display/question_page.h"
#include "questions/drag/drag_question_model.h"
#include "questions/drag/feedback_manager.h"

namespace Kelmo::App::Mission {

class DragnDropQuestionManager : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<DragnDropQuestionModel>&);
    void OnDropped(const Ref<DragItem>&);
    void GiveFeedBack();
    void OnFeedbackFinished();
    void Process(DragItemModel& card, const Ref<DropItemModel>& liesOn) { model->Process(card, liesOn); }

private:
    void OnEnabled() override;
    void OnResized() override { isResized = true; }
    void OnUpdate(float) override;
    void SetMargins();
    void SetCardsDimensions();
    int CardsInRow() const;
    std::size_t LongestWord() const;
    bool HasOnlyWords() const;
    bool HasFourPictures() const;
    void SetCardSize(Vec2 size, float spacing);
    void EvenOutWords();
    float RoomForRows() const;  // as long as the cards have no size

    Ref<DragnDropQuestionModelBuilder> modelBuilder;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<DragnDropFeedbackManager> feedbackManager;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<QuestionPage> page;
    Ref<QuestionCard> question;
    Ref<QuestionMascot> mascot;
    Ref<DragItemsManager> dragManager;
    Ref<DropItemsManager> dropManager;
    Ref<Grid> dragGrid, dropGrid;

    Ref<DragnDropQuestionModel> model;
    Ref<MissionContext> context;
    bool isFeedbackGiven = false, isAnsweredCorrectly = false, isResized = false;
};

}  // namespace Kelmo::App::Mission
