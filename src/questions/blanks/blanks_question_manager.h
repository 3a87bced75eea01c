// The child drags words into the gaps of a sentence, moves them about as it likes, and then has them checked.
#pragma once

#include "questions/basic/question_area.h"
#include "questions/blanks/blanks_feedback_manager.h"
#include "questions/blanks/blanks_items.h"
#include "questions/blanks/blanks_model.h"
#include "questions/blanks/blanks_onboarding_manager.h"
#include "ui/text/larger_lines.h"

namespace Kelmo::App::Mission {

class FillInBlanksQuestionManager : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<FillInBlanksModel>&);
    void OnDropped(const Ref<DragItem>&);
    void GiveFeedBack();
    void OnFeedbackFinished();
    void CheckScrollability() { smoothScroller->CheckForScrollCapability(); }
    bool DoesContentFit() const { return !area->CanScroll(); }
    void Process(DragItemModel& chip, const Ref<DropItemModel>& liesOn) { model->Process(chip, liesOn); }

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void ShowItems();

    Ref<FillInBlanksQuestionModelBuilder> modelBuilder;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<QuestionArea> area;
    Ref<SmoothScrollerManager> smoothScroller;
    Ref<FillInBlanksFeedbackManager> feedbackManager;
    Ref<FillInBlanksDropItemsManager> dropItemsManager;
    Ref<FillInBlanksDragItemsManager> dragItemsManager;
    Ref<LargerLines> lines;
    Ref<FillInBlanksOnboardingManager> onboarding;

    Ref<FillInBlanksModel> model;
    Ref<MissionContext> context;
    bool isAnsweredCorrectly = false, isFeedbackGiven = false;
};

}  // namespace Kelmo::App::Mission
