// Shows which cards are right, and brings the others where they belong.
#pragma once

#include "questions/drag/drop_item.h"

namespace Kelmo::App::Mission {

class DragnDropFeedbackManager : public BehaviourV2 {
    DESCRIBED
public:
    using Cards = std::vector<Ref<DragItem>>;
    using Places = std::vector<Ref<DropItem>>;

    void GiveFeedback(const Ref<DragnDropQuestionModel>&, const Cards&, const Places&);
    void Stop();

private:
    void ScheduleAndFireMovement(const DragnDropQuestionModel&, const Cards&, const Places&);
    void AnimateFeedbackToTarget(const Ref<DragItem>&, const Ref<DropItem>&);
    void AnimateFeedbackToOrigin(const Ref<DragItem>&);
    void Fly(const Ref<DragItem>&, const Node& to, std::function<void()> onArrival);

    Ref<Node> ContainerAnimation;  // above the question
    Ref<Sequence> start;
    std::vector<Ref<Sequence>> flights;
};

}  // namespace Kelmo::App::Mission
