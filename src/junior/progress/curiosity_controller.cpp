#include "junior/progress/curiosity_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/client/progress_reports.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

// These may go on for ever, so they count when they begin.
static const std::set startCuriosityBehaviours{EBehaviourId::Follow, EBehaviourId::MoveToMusicAndDance,
                                               EBehaviourId::MoveToAndPlayEmotion, EBehaviourId::BoardAndShowEmotion};
static const std::set nonCuriosityBehaviours{
    EBehaviourId::UserDrag, EBehaviourId::Grab,             EBehaviourId::ShowEmotions, EBehaviourId::Stalking,
    EBehaviourId::Guide,    EBehaviourId::CallForAttention, EBehaviourId::CreateArea,   EBehaviourId::LoadWorld};

void CuriosityController::OnLoaded() {
    ElementMapperController& elements = Use<ElementMapperController>();
    elements.OnBehaviourStarted.Add(*this, [this](ElementBehaviour& behaviour) { HandleBehaviourStarted(behaviour); });
    elements.OnBehaviourCompleted.Add(*this, [this](ElementBehaviour& behaviour, EBehaviourCompletedEvent result) {
        HandleBehaviourCompleted(behaviour, result);
    });
    Use<AreaController>().OnAreaUnlocked.Add(*this, [this](const Ref<AreaModel>&) { ResetThreshold(); });
}

void CuriosityController::ResetCuriosity() {
    UniqueCompleted.clear();
    currentCuriosity = 0;
    thresholdReached = false;
    if (waitForVoiceOverBeforeCompletingWorld) waitForVoiceOverBeforeCompletingWorld->Stop();
}

// ---- points ----

void CuriosityController::HandleBehaviourStarted(const ElementBehaviour& behaviour) {
    if (!startCuriosityBehaviours.contains(behaviour.behaviour_id) || !TryCount(behaviour)) return;
    Log().Info("Adding curiosity point for behaviour started{0}, with new total {1}", behaviour.behaviour_id,
               currentCuriosity);
    CheckIfWeHaveEnoughCuriosity();
}

void CuriosityController::HandleBehaviourCompleted(const ElementBehaviour& behaviour, EBehaviourCompletedEvent result) {
    const EBehaviourId id = behaviour.behaviour_id;
    if (result == EBehaviourCompletedEvent::Interrupted) return;
    if (nonCuriosityBehaviours.contains(id) || startCuriosityBehaviours.contains(id) || !TryCount(behaviour)) return;
    Log().Info("Curiosity added with {0}, new total is: {1}", id, currentCuriosity);
    CheckIfWeHaveEnoughCuriosity();
}

bool CuriosityController::TryCount(const ElementBehaviour& behaviour) {
    const Discovery discovery{behaviour.ElementId(), behaviour.behaviour_id};
    if (thresholdReached || !UniqueCompleted.insert(discovery).second) return false;
    ++currentCuriosity;
    OnDiscovered();
    return true;
}

void CuriosityController::CheckIfWeHaveEnoughCuriosity() {
    const Ref<AreaModel> latest = LatestArea();
    if (!latest || !latest->required_curiosity_points) return;
    Log().Info("current curiosity points: {0}, threshold: {1}", currentCuriosity, *latest->required_curiosity_points);
    if (currentCuriosity < *latest->required_curiosity_points) return;
    thresholdReached = true;
    SendCompletedHref(*latest);
    waitForVoiceOverBeforeCompletingWorld = Start(AnnounceWhenQuiet());
}

// First the voice tells what the last discovery was, and it has yet to begin. Nor is the child to miss what comes now.
Routine CuriosityController::AnnounceWhenQuiet() {
    do {
        co_await Seconds(0.3f);
        co_await Use<AudioController>().WaitForSilence();
    } while (Use<ElementMapperController>().IsWorldCovered());
    OnCuriosityThresholdReached();
}

// ---- what earlier visits have earned ----

void CuriosityController::Restore(const std::vector<Discovery>& discoveries, int points) {
    UniqueCompleted.insert(discoveries.begin(), discoveries.end());
    currentCuriosity += points;
}

void CuriosityController::CheckIfWorldCompletedOnWorldLoaded(const AreaModel& latest) {
    if (!HasCompletedWorld(latest)) return;
    thresholdReached = true;
    SendCompletedHref(latest);
    OnCuriosityThresholdReached();
}

bool CuriosityController::HasCompletedWorld(const AreaModel& area) const {
    const bool isFree = area.required_curiosity_points == 0 && !Use<WorldReferenceController>().IsIn(EWorldType::home);
    return area.IsCompleted() || isFree;
}

// With points beyond the completed areas, the goal may be reached, though the server has not heard of it.
void CuriosityController::SetInitialCuriosity(const std::vector<Ref<AreaModel>>& unlocked) {
    const bool hasMore = currentCuriosity > 0;
    for (const Ref<AreaModel>& area : unlocked)
        if (!area->complete_area_href) currentCuriosity += area->required_curiosity_points.value_or(0);
    Log().Info("Setting initial curiosity points to {0}", currentCuriosity);
    if (hasMore && !thresholdReached) CheckIfWeHaveEnoughCuriosity();
}

// ---- the server ----

void CuriosityController::SendCompletedHrefForCinema() {
    const Ref<AreaModel> latest = LatestArea();
    if (latest && latest->element && latest->element->IsRelatedToOrIs(EElementId::CinemaBuilding))
        SendCompletedHref(*latest);
}

Ref<AreaModel> CuriosityController::LatestArea() const {
    const Ref<PlacedAreas> areaManager = Use<WorldReferenceController>().AreaManager;
    return areaManager ? areaManager->GetLatestUnlockedArea() : nullptr;
}

void CuriosityController::SendCompletedHref(const AreaModel& area) const {
    if (area.complete_area_href) Use<ProgressReports>().Send(*area.complete_area_href);
}

}  // namespace Kelmo::Junior
