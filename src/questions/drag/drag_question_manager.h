// The child drags cards into the gaps of a row. When the last gap is filled, it sees what was right.
#pragma once

#include "engine/canvas/layout.h"
#include "mission/question/mission_context.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/screen_interfaces.h"
#include "questions/display/question_card.h"
#include "questions/display/question_mascot.h"
#include "questions/display/question_page.h"
#include "questions/drag/drag_question_model.h"
#include "questions/drag/feedback_manager.h"
#include "ui/layout/equal_cells.h"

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
    void OnResized() override { SetCardsDimensions(); }
    void SetCardsDimensions();
    EqualCells MeasureRoom(Vec2 least, int columns);  // with cards of at least this size
    int CardsInRow(const EqualCells&) const;
    std::size_t LongestWord() const;
    bool HasOnlyWords() const;
    void SetCardSize(Vec2 size, int columns);
    void EvenOutWords();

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
    float tallestPicture = 0, tallestWord = 0;  // the cards

    Ref<DragnDropQuestionModel> model;
    Ref<MissionContext> context;
    bool isFeedbackGiven = false, isAnsweredCorrectly = false;
};

}  // namespace Kelmo::App::Mission
