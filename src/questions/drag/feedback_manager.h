// Shows which chips are right, and brings the others where they belong.
#pragma once

#include "questions/drag/item_managers.h"

namespace Kelmo::App::Mission {

// The correction itself. When it begins, and when it counts as over, is up to each type of question.
class FeedbackManager : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr float SPEED_FEEDBACK_MOVE = 0.5f;  // the seconds of a flight

    void GiveFeedback(const Ref<AnswerSheet>&);
    virtual void Stop();

protected:
    virtual void ScheduleReplay() = 0;
    virtual void ScheduleEnd(bool isAnsweredCorrect) = 0;
    virtual bool MayStayWithoutSuccessor(const DragItemModel&) const { return false; }  // a wrong chip
    void ScheduleAndFireMovement();

    Ref<AnswerSheet> model;  // null unless it is being corrected

private:
    struct Flight {
        Ref<DragItem> chip;
        Ref<DropItem> target;  // null: home
    };

    void OnDisabled() override { Stop(); }
    void ColorAnswers() const;
    std::vector<Flight> PlanFlights() const;
    Ref<DragItem> CheckCase3DroppableInNeedOfCorrectAnswerFromDraggablesArea(const DropItemModel&) const;
    void AnimateFeedbackToTarget(const DropItemModel&, const Ref<DragItem>&);
    void AnimateFeedbackToOrigin(const Ref<DragItem>&);
    void OnDragItemUnlink(DragItem&) const;
    static void OnDragItemReachedTarget(DragItem&);
    static Routine MoveOverSeconds(Ref<DragItem>, Ref<Node> target, float seconds, std::function<void()> onDone);

    Ref<Node> ContainerAnimation;  // above the question
    Ref<DropItemsManager> dropItemsManager;
    Ref<DragItemsManager> dragItemsManager;
    std::vector<Ref<RoutineJob>> flights;
};

class DragnDropFeedbackManager : public FeedbackManager {
    DESCRIBED
public:
    void Stop() override;

private:
    void ScheduleReplay() override;
    void ScheduleEnd(bool isAnsweredCorrect) override;

    float feedbackDelay = 0.1f;
    Ref<Sequence> delayFireMovement, processFinishedFeedback;
};

}  // namespace Kelmo::App::Mission
