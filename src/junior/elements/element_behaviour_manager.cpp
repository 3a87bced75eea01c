/*
 * Picks which one of a node's behaviours runs, and moves, turns and re-parents the node itself.
 * OnCreated gathers the behaviours and listens to their requests and completions. HandleRequest
 * either starts the asker or puts it into goalPool; HandleCompletion ends the running one and lets
 * TryStartNextBehaviour take the front of goalPool, or of idlePool when no goal waits. They share
 * currentBehaviour, and as a behaviour may complete inside its own start, they can be entered
 * again before they have returned.
 */
#include "junior/elements/element_behaviour_manager.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"
#include "junior/client/event_logger_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/taps.h"
#include "junior/world/camera_controller.h"

namespace Kelmo::Junior {

DESCRIBE(ElementBehaviourManager, extends<Component>())

// ---- life ----

static bool IsWorthReporting(const ElementBehaviour& behaviour) {
    return behaviour.Type != EBehaviourType::Idle && behaviour.behaviour_id != EBehaviourId::UserDrag &&
           behaviour.behaviour_id != EBehaviourId::MoveOnTap;
}

void ElementBehaviourManager::OnCreated() {
    look = node->Get<ElementLook>();
    animator = node->Get<ElementAnimator>();
    // The list is filled here and nowhere else, so a behaviour attached to the node later is never
    // scheduled.
    for (const Ref<Component>& component : node->Components())
        if (const Ref<ElementBehaviour> behaviour = component.As<ElementBehaviour>()) behaviours.push_back(behaviour);

    for (const Ref<ElementBehaviour>& behaviour : behaviours) {
        behaviour->elementBehaviourManager = Ref<ElementBehaviourManager>(*this);
        behaviour->ApplyModel(*elementModel);
        behaviour->OnRequested.Add(*this, std::bind_front(&ElementBehaviourManager::HandleRequest, this));
        // Added before OnEnabled registers the element, since the mapper relies on this listener
        // being called ahead of its own.
        behaviour->OnCompleted.Add(*this, std::bind_front(&ElementBehaviourManager::HandleCompletion, this));
        if (behaviour->Type == EBehaviourType::Idle) idlePool.push_back(behaviour);
    }
    OnBehaviourStarted.Add(*this, [this](ElementBehaviour& started) {
        if (IsWorthReporting(started)) Use<EventLoggerController>().LogBehaviourStarted(started.Class().name);
    });
}

void ElementBehaviourManager::OnEnabled() {
    // Comes first, so that the mapper already listens when a goal that was left waiting while the
    // element was off starts in the next line.
    Use<ElementMapperController>().RegisterElement(*this);
    TryStartNextBehaviour();
}

// When every idle behaviour has ended inside its own start, they get another try in the next frame.
void ElementBehaviourManager::OnUpdate(float) {
    if (!currentBehaviour && !idlePool.empty()) TryStartNextBehaviour();
}

void ElementBehaviourManager::OnDisabled() { Use<ElementMapperController>().UnregisterElement(*this); }

// Behaviours hold on to other elements, which may hold on to this one.
void ElementBehaviourManager::OnDestroyed() {
    // Goes out while the behaviours are still held, so a listener can still look them up.
    Use<ElementMapperController>().ElementDestroyed(*this);
    behaviours.clear();
    goalPool.clear();
    idlePool.clear();
    currentBehaviour = nullptr;
}

std::string ElementBehaviourManager::InWords() const {
    return currentBehaviour ? std::string(NameOf(currentBehaviour->behaviour_id)) : "";
}

// ---- one behaviour at a time ----

Ref<ElementBehaviour> ElementBehaviourManager::GetBehaviourById(EBehaviourId id) const {
    for (const Ref<ElementBehaviour>& behaviour : behaviours)
        if (behaviour && behaviour->behaviour_id == id) return behaviour;
    return {};
}

bool ElementBehaviourManager::TryGetBehaviourById(EBehaviourId id, Ref<ElementBehaviour>& behaviour) const {
    // On failure the caller's reference is overwritten with null.
    behaviour = GetBehaviourById(id);
    return behaviour != nullptr;
}

// Type counts before priority, which needs the types to be ordered Idle, Goal, Reflex: a reflex of
// priority 0 beats a goal of priority 10.
static auto CompareBehaviourPriority(const ElementBehaviour& a, const ElementBehaviour& b) {
    return std::pair(a.Type, a.Priority) <=> std::pair(b.Type, b.Priority);
}

bool ElementBehaviourManager::CanInterrupt(const ElementBehaviour& next) const {
    // Asking again restarts the running behaviour, even one that has to finish.
    if (!currentBehaviour || currentBehaviour.Get() == &next) return true;
    return !currentBehaviour->HasToFinish() && CompareBehaviourPriority(next, *currentBehaviour) > 0;
}

void ElementBehaviourManager::HandleRequest(ElementBehaviour& behaviour) {
    if (CanInterrupt(behaviour)) return StartNewBehaviour(behaviour);
    // However often a goal asks, it waits once. One that gets interrupted is not queued again and
    // has to ask anew.
    if (behaviour.WaitsForItsTurn() && !std::ranges::count(goalPool, Ref<ElementBehaviour>(behaviour)))
        goalPool.push_back(behaviour);
}

// One that completes inside its start is told of as started after all that has followed it.
void ElementBehaviourManager::StartNewBehaviour(ElementBehaviour& behaviour) {
    StopCurrentBehaviour();
    // Must be set before Started(): HandleCompletion ignores whatever is not current, so one that
    // completes inside its start would never be ended.
    currentBehaviour = behaviour;
    behaviour.Started();
    OnBehaviourStarted(behaviour);
}

void ElementBehaviourManager::HandleCompletion(ElementBehaviour& behaviour, EBehaviourCompletedEvent how) {
    // A late word from one that has already been replaced must not end its successor.
    if (currentBehaviour.Get() != &behaviour) return;
    if (how != EBehaviourCompletedEvent::Interrupted && behaviour.Type != EBehaviourType::Idle)
        OnAnyBehaviourCompleted(behaviour);
    StopCurrentBehaviour();
    // Otherwise StartNewBehaviour would stop it a second time, and OnUpdate, which looks for null,
    // would not try the idle ones again.
    currentBehaviour = nullptr;
    TryStartNextBehaviour();
}

void ElementBehaviourManager::TryStartNextBehaviour() {
    // Goals leave in the order in which they asked; their priority no longer counts here.
    std::deque<Ref<ElementBehaviour>>& pool = goalPool.empty() ? idlePool : goalPool;
    if (pool.empty() || !IsRunning()) return;  // one that is switched off goes on when it is back
    const Ref<ElementBehaviour> next = pool.front();
    pool.pop_front();
    StartNewBehaviour(*next);
    // Put back only after the start, which keeps the nesting finite. If i and j both end at once,
    // j's start tries i, i's start finds the pool empty and returns, and then both go back in.
    if (&pool == &idlePool) idlePool.push_back(next);
}

void ElementBehaviourManager::StopCurrentBehaviour() {
    // Holds a reference of its own, as Stopped() may lead to a change of currentBehaviour.
    if (const Ref<ElementBehaviour> running = currentBehaviour) running->Stopped();
}

bool ElementBehaviourManager::AskToShow(EmotionRequest request) {
    const Ref<IShowEmotion> behaviour = GetBehaviourById(EBehaviourId::ShowEmotions).As<IShowEmotion>();
    if (behaviour) behaviour->OnShowEmotionRequest(request);
    // True says that there was a behaviour to ask, not that the emotion is shown.
    return behaviour != nullptr;
}

// ---- others ----

void ElementBehaviourManager::InteractWith(IInteractableTarget& target) {
    target.TriggerInteractedWith(*this);
    if (auto* const element = dynamic_cast<ElementBehaviourManager*>(&target)) ReceiveInteraction(*element);
}

void ElementBehaviourManager::SetInputEnabled(bool on) {
    if (const Ref<ElementTapHandler> taps = node->Get<ElementTapHandler>()) taps->SetEnabled(on);
    if (const Ref<ElementBehaviour> drag = GetBehaviourById(EBehaviourId::UserDrag)) drag->SetEnabled(on);
}

void ElementBehaviourManager::DisableElementInteractivity() {
    // What was running stays current, so OnUpdate starts no idle behaviour in the meantime.
    StopCurrentBehaviour();
    SetInputEnabled(false);
    if (animator) animator->SetEnabled(false);
}

void ElementBehaviourManager::EnableElementInteractivity() {
    // Takes the next one in turn; what was stopped is not resumed.
    TryStartNextBehaviour();
    SetInputEnabled(true);
    if (animator) animator->SetEnabled(true);
}

// ---- its body ----

void ElementBehaviourManager::FaceTowards(Vec3 place) {
    // Only the sign changes, so the size is kept: at x 2, a place at x -1 turns a scale of 1 into
    // -1. The same x counts as right.
    node->scale.x = std::copysign(node->scale.x, place.x < Position().x ? -1.0f : 1.0f);
}

Tween ElementBehaviourManager::MoveTo(Vec3 place, float seconds, Ease ease) const {
    return To<&Node::StagePosition, &Node::SetStagePosition>(*node, place, seconds, std::move(ease));
}

Tween ElementBehaviourManager::ScaleTo(float scale, float seconds, Ease ease) const {
    return To<&Node::scale>(*node, {scale, scale, scale}, seconds, std::move(ease));
}

Sequence& ElementBehaviourManager::AnimateBody(EndsWhen end) { return Animate(end).Tagged(node); }

void ElementBehaviourManager::StopBodyTweens() { node->stage.jobs.StopTweens(node); }

// Node::MoveTo knows no rotation for what has shrunk to nothing, and turns what is mirrored.
static void Rehang(Node& node, Node& parent) {
    // Place and turn are read before SetParent, which changes what the node's local values mean on
    // the stage.
    const Transform was = node.ToStage();
    const Quaternion turn = node.StageRotation();
    node.SetParent(parent);
    node.SetStagePosition(was.origin);
    node.SetStageRotation(turn);
    const float parentSize = parent.holdsWorld ? 1 : parent.ToStage().up.Length();
    // A node seen at size 0.5 gets 0.25 under a parent of size 2. A parent shrunk to nothing gives
    // 0 instead of a division by zero.
    const float size = parentSize > 0 ? was.up.Length() / parentSize : 0;
    node.scale = {size, size, size};
}

void ElementBehaviourManager::AttachTo(Node& point) {
    // Off before the move and, in Detach, on again after it, so the matcher is not at work while
    // the turn is carried over.
    if (const auto matcher = node->Get<CameraRotationMatcher>()) matcher->SetEnabled(false);
    Rehang(*node, point);
}

void ElementBehaviourManager::Detach() {
    Rehang(*node, *node->WorldNode());
    if (const auto matcher = node->Get<CameraRotationMatcher>()) matcher->SetEnabled(true);
}

ElementTapHandler& ElementBehaviourManager::Taps() const { return *node->Get<ElementTapHandler>(); }

void ElementBehaviourManager::PlaySound(const std::string& name) const {
    Use<AudioController>().PlaySFX(this, node->stage.Shared<AudioClips>().Find(name));
}

}  // namespace Kelmo::Junior
