#include "questions/drag/drag_feedback_manager.h"
#include "core/signals/game_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropFeedbackManager, property<&T::ContainerAnimation>())

void DragnDropFeedbackManager::GiveFeedback(const Ref<DragnDropQuestionModel>& model, const Cards& cards,
                                            const Places& places) {
    for (const Ref<DropItem>& place : places)
        if (place->Draggable()) place->Draggable()->UpdateState();
    bus->Publish(GameSignals::cmd_freeze_gun_freeze);
    const float untilEnd = model->IsAnsweredCorrect() ? 0.1f : 0.2f;
    start = Animate(EndsWhen::SwitchedOff)
        .Wait(0.1f)
        .Call([=, this] { ScheduleAndFireMovement(*model, cards, places); })
        .Wait(untilEnd)
        .Call([this] { bus->Publish(DragnDropSignals::cmd_Feedback_Finished); });
}

void DragnDropFeedbackManager::Stop() {
    SafeKill(start);
    for (const Ref<Sequence>& flight : std::exchange(flights, {})) SafeKill(flight);
}

// Cards that lie right stay. For each other gap, the first free card that belongs there comes, from wherever it is;
// what lay there goes home, unless another gap waits for it.
void DragnDropFeedbackManager::ScheduleAndFireMovement(const DragnDropQuestionModel& model, const Cards& cards,
                                                       const Places& places) {
    Places wrong;
    for (const Ref<DropItem>& place : places) {
        if (!place->Draggable()) continue;
        DragItemModel& card = *place->Draggable()->Model();
        if (model.IsCorrect(card, *place->Model()))
            card.isVirtuallyDragged = true;
        else
            wrong.push_back(place);
    }
    std::vector<std::pair<Ref<DragItem>, Ref<DropItem>>> moves;  // without a gap: home
    for (const Ref<DropItem>& place : wrong) {
        const auto right = std::ranges::find_if(cards, [&](const Ref<DragItem>& card) {
            return !card->Model()->isVirtuallyDragged && model.IsCorrect(*card->Model(), *place->Model());
        });
        if (right == cards.end()) continue;
        (*right)->Model()->isVirtuallyDragged = true;
        moves.emplace_back(*right, place);
    }
    for (const Ref<DropItem>& place : wrong)
        if (!place->Draggable()->Model()->isVirtuallyDragged) moves.emplace_back(place->Draggable(), nullptr);
    for (const auto& [card, place] : moves)
        place ? AnimateFeedbackToTarget(card, place) : AnimateFeedbackToOrigin(card);
}

void DragnDropFeedbackManager::AnimateFeedbackToTarget(const Ref<DragItem>& card, const Ref<DropItem>& place) {
    card->Lift(*ContainerAnimation);
    card->Model()->UpdateCorrected(true);
    card->UpdateState();
    Fly(card, *place->node, [card, place] {
        card->SetDropParent(*place);
        card->PutDown();
    });
}

void DragnDropFeedbackManager::AnimateFeedbackToOrigin(const Ref<DragItem>& card) {
    card->Lift(*ContainerAnimation);
    Fly(card, card->Origin(), [card] { card->PutDown(); });
}

void DragnDropFeedbackManager::Fly(const Ref<DragItem>& card, const Node& to, std::function<void()> onArrival) {
    flights.push_back(Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::StagePosition, &Node::SetStagePosition>(*card->node, to.StagePosition(), 0.5f, ease::Linear))
        .Call(std::move(onArrival)));
}

}  // namespace Kelmo::App::Mission
