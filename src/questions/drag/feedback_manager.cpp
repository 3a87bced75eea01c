#include "questions/drag/feedback_manager.h"
#include "core/signals/game_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeedbackManager, property<&T::ContainerAnimation, &T::dropItemsManager, &T::dragItemsManager>())
DESCRIBE(DragnDropFeedbackManager, extends<FeedbackManager>(), property<&T::feedbackDelay>())

void FeedbackManager::GiveFeedback(const Ref<AnswerSheet>& sheet) {
    Stop();
    model = sheet;
    ColorAnswers();
    bus->Publish(GameSignals::cmd_freeze_gun_freeze);
    ScheduleReplay();
}

void FeedbackManager::Stop() {
    model = nullptr;
    for (const Ref<RoutineJob>& flight : std::exchange(flights, {}))
        if (flight) flight->Stop();
}

void FeedbackManager::ColorAnswers() const {
    for (const Ref<DropItem>& place : dropItemsManager->DropItems())
        if (place->Draggable()) place->Draggable()->UpdateState();
}

// ---- who goes where ----

void FeedbackManager::ScheduleAndFireMovement() {
    for (const auto& [chip, target] : PlanFlights())
        target ? AnimateFeedbackToTarget(*target->Model(), chip) : AnimateFeedbackToOrigin(chip);
    ScheduleEnd(model->IsAnsweredCorrect());
}

// Chips that lie right stay. For each other gap, the first free chip that belongs there comes, from wherever it is;
// what lay there goes home, unless another gap waits for it.
std::vector<FeedbackManager::Flight> FeedbackManager::PlanFlights() const {
    std::vector<Flight> wrong, planned;
    for (const Ref<DropItem>& place : dropItemsManager->DropItems()) {
        const Ref<DragItem> chip = place->Draggable();
        if (!chip) continue;
        chip->Model()->isVirtuallyDragged = model->IsCorrect(*chip->Model(), *place->Model());
        if (!chip->Model()->isVirtuallyDragged) wrong.push_back({chip, place});
    }
    const auto plan = [&](const Ref<DragItem>& chip, const Ref<DropItem>& target) {
        if (!std::exchange(chip->Model()->isVirtuallyDragged, true)) planned.push_back({chip, target});
    };
    for (const auto& [chip, place] : wrong) {
        if (!model->IsPossibleCorrectAnswer(*chip->Model())) plan(chip, nullptr);
        if (const auto right = CheckCase3DroppableInNeedOfCorrectAnswerFromDraggablesArea(*place->Model()))
            plan(right, place);
    }
    for (const auto& [chip, place] : wrong) {
        const bool hasSuccessor = std::ranges::find(planned, place, &Flight::target) != planned.end();
        if (hasSuccessor || !MayStayWithoutSuccessor(*chip->Model())) plan(chip, nullptr);
    }
    return planned;
}

// The first chip that is still free and belongs in this gap; null when there is none.
Ref<DragItem> FeedbackManager::CheckCase3DroppableInNeedOfCorrectAnswerFromDraggablesArea(
    const DropItemModel& gap) const {
    for (const Ref<DragSlot>& slot : dragItemsManager->DragSlots()) {
        const Ref<DragItem>& chip = slot->GetDragItem();
        if (!chip->Model()->isVirtuallyDragged && model->IsCorrect(*chip->Model(), gap)) return chip;
    }
    return nullptr;
}

// ---- the flights ----

void FeedbackManager::AnimateFeedbackToTarget(const DropItemModel& gap, const Ref<DragItem>& chip) {
    OnDragItemUnlink(*chip);
    chip->Model()->UserCorrected();
    const Ref<DropItem> place = gap.controller.Lock();
    flights.push_back(Start(MoveOverSeconds(chip, *place->node, SPEED_FEEDBACK_MOVE, [chip, place] {
        place->OnDrop(*chip);
        chip->UpdateState();
        OnDragItemReachedTarget(*chip);
    })));
}

void FeedbackManager::AnimateFeedbackToOrigin(const Ref<DragItem>& chip) {
    OnDragItemUnlink(*chip);
    const auto land = [chip] { OnDragItemReachedTarget(*chip); };
    flights.push_back(Start(MoveOverSeconds(chip, chip->Origin(), SPEED_FEEDBACK_MOVE, land)));
}

// A wrong one keeps its mark until it has landed.
void FeedbackManager::OnDragItemUnlink(DragItem& chip) const {
    const AnsweredState judged = chip.Model()->state;
    chip.OnPointerDownControlled();
    chip.OnBeginDragControlled(*ContainerAnimation);
    chip.ShowState(judged);
}

void FeedbackManager::OnDragItemReachedTarget(DragItem& chip) {
    chip.OnPointerUpControlled();
    chip.OnEndDragControlled();
}

Routine FeedbackManager::MoveOverSeconds(Ref<DragItem> chip, Ref<Node> target, float seconds,
                                         std::function<void()> onDone) {
    co_await EndOfFrame();
    const Vec3 start = chip->node->StagePosition(), end = target->StagePosition();
    for (float elapsed = 0; elapsed < seconds; elapsed += target->stage.clock.seconds) {
        chip->node->SetStagePosition(start + (end - start) * (elapsed / seconds));
        co_await NextFrame();
    }
    chip->node->SetStagePosition(end);
    onDone();
}

// ---- cards ----

void DragnDropFeedbackManager::ScheduleReplay() {
    delayFireMovement = Animate().Wait(feedbackDelay).Call([this] { ScheduleAndFireMovement(); });
}

void DragnDropFeedbackManager::ScheduleEnd(bool isAnsweredCorrect) {
    processFinishedFeedback = Animate().Wait(isAnsweredCorrect ? 0.1f : 0.2f).Call([this] {
        bus->Publish(DragnDropSignals::cmd_Feedback_Finished);
    });
}

void DragnDropFeedbackManager::Stop() {
    FeedbackManager::Stop();
    SafeKill(delayFireMovement);
    SafeKill(processFinishedFeedback);
}

}  // namespace Kelmo::App::Mission
