// The child drags cards into the gaps of a row. When the last gap is filled, it sees what was right.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/canvas/layout.h"
#include "mission/question/mission_context.h"
#include "navigation/screen_interfaces.h"
#include "questions/display/question_card.h"
#include "questions/display/question_mascot.h"
#include "questions/drag/drag_feedback_manager.h"

namespace Kelmo::App::Mission {

class DragnDropQuestionManager : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<DragnDropQuestionModel>&);
    void OnDropped(const Ref<DragItem>&);
    void OnFeedbackFinished();

private:
    void OnResized() override { isResized = true; }
    void OnUpdate(float) override;
    void BuildCards();
    void BuildPlaces();
    void SetCardsDimensions();
    void SetCardSize(float size, float spacing);
    float RoomForRows() const;  // as long as the cards have no size
    void GiveFeedBack();

    Ref<DragnDropQuestionModelBuilder> modelBuilder;
    Ref<Node> dragLayer;
    Ref<DragnDropFeedbackManager> feedbackManager;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<Node> page;
    Ref<QuestionCard> question;
    Ref<QuestionMascot> mascot;
    Ref<ListBuilder> dragListBuilder, dropListBuilder;
    Ref<Grid> dragGrid, dropGrid;

    Ref<DragnDropQuestionModel> model;
    Ref<MissionContext> context;
    std::vector<Ref<DragItem>> dragItems;
    std::vector<Ref<DropItem>> dropItems;
    bool isFeedbackGiven = false, isAnsweredCorrectly = false, isResized = false;
};

}  // namespace Kelmo::App::Mission
