#include "junior/island/tutorial_world_manager.h"
#include "core/utilities/extensions.h"
#include "junior/backpack/backpack_state_handler.h"
#include "junior/behaviours/guide_behaviour.h"
#include "junior/building/grid_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/taps.h"
#include "junior/island/building_block_spawn_manager.h"
#include "junior/island/mivo_state_handler.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

DESCRIBE(TutorialWorldManager, extends<Component>())

static constexpr float patience = 5;  // before the hand comes, a child may find out by itself

void TutorialWorldManager::OnEnabled() {
    Use<WorldApiController>().OnWorldUnloaded.Add(WhileOn(), [this](const Ref<WorldModel>&) { DeletePointer(); });
    Use<ElementMapperController>().OnElementRegistered.Add(WhileOn(), [this](auto& element) { RequestGuide(element); });
    if (!Use<WorldReferenceController>().IsIn(EWorldType::home)) return;
    Use<CuriosityController>().OnCuriosityThresholdReached.Add(WhileOn(), [this] { StopHandGuide(); });
    Use<ElementMapperController>().OnElementRegistered.Add(WhileOn(), [this](auto& element) { HideMivo(element); });
}

void TutorialWorldManager::SetAreaManager(AreaManager& manager) {
    areaManager = manager;
    CheckWorldState();
}

void TutorialWorldManager::CheckWorldState() {
    if (!Use<WorldReferenceController>().IsIn(EWorldType::tutorial)) return;
    areaManager->OnLatestSignpostSpawned.Add(*this, [this](Area& area) { HandleLatestSignpostSpawn(area); });
    areaManager->OnInteractedWithLatestSignpost.Add(*this, [this] { HandleOnInteractedWithLatestSignpost(); });
    areaManager->OnWorldCompleted.Add(*this, [this] { HandleWorldCompleted(); });
    areaManager->OnAreasGeneratedFromData.Add(*this, [this] { ToggleBackpackStateBasedOnAreas(); });
    Use<CuriosityController>().OnCuriosityThresholdReached.Add(WhileOn(), [this] { HandleAreaCompleted(); });
    ElementMapperController& elements = Use<ElementMapperController>();
    elements.OnElementInstantiated.Add(WhileOn(), [this](auto& element, bool createdByArea) {
        if (createdByArea) GuideToNewcomer(element);
    });
    elements.OnBehaviourCompleted.Add(WhileOn(),
                                      [this](const ElementBehaviour& completed, auto) { HandleGrab(completed); });
    Use<GridController>().OnElementCreated.Add(WhileOn(), [this](auto& built) { GuideToThrow(built, patience); });
}

// ---- the hand ----

void TutorialWorldManager::CreateHand() {
    handPointer = Use<ElementMapperController>().CreateElementFromId(EElementId::Hand);
    handPointer->node->SetActive(false);
}

void TutorialWorldManager::DeletePointer() {
    if (handPointer) handPointer->node->Destroy();
}

void TutorialWorldManager::RequestGuide(ElementBehaviourManager& element) {
    const ElementModel& model = element.Model();
    if (!model.IsRelatedToOrIs(EElementId::Portal) && !model.IsRelatedToOrIs(EElementId::Entrances)) return;
    latestPortal = element;
    AssignHandGuideWithDelay(latestPortal);
}

void TutorialWorldManager::AssignHandGuideWithDelay(const Ref<ElementBehaviourManager>& target) {
    GuideAfter(patience, [this, target] { PointAt(target); });
}

static bool HasTried(const CuriosityController& curiosity, EElementId id) {
    const auto isAboutIt = [id](const Discovery& discovery) { return discovery.first == id; };
    return curiosity.ThresholdReached() || std::ranges::any_of(curiosity.UniqueCompleted, isAboutIt);
}

// The voice names only once what a new area brings.
void TutorialWorldManager::GuideToNewcomer(const Ref<ElementBehaviourManager>& newcomer) {
    GuideAfter(patience, [this, newcomer] {
        if (newcomer && !HasTried(Use<CuriosityController>(), newcomer->Model().id)) PointAt(newcomer);
    });
}

// Until a world is completed, Mivo stands in for its hidden portal: that is where the way leads on.
void TutorialWorldManager::PointAt(Ref<ElementBehaviourManager> target) {
    if (!handPointer || !target) return;
    if (!target->node->IsActive()) {
        const Ref<MivoStateHandler> handler = Use<WorldReferenceController>().MivoStateHandler;
        if (!handler || !handler->Element().Model().As<ICreateArea>()->CanCreateArea) return;
        target = handler->Element();
    }
    handPointer->node->SetActive(true);
    handPointer->node->Get<GuideBehaviour>()->RequestGuide(*target);
}

void TutorialWorldManager::GuideAfter(float delay, std::function<void()> guide) {
    StopHandGuide();
    sequence = Animate(EndsWhen::SwitchedOff).Wait(delay).Call(std::move(guide));
}

void TutorialWorldManager::StopHandGuide() { SafeKill(sequence); }

static bool KnowsHowToThrow(const CuriosityController& curiosity) {
    return curiosity.ThresholdReached() ||
           curiosity.UniqueCompleted.contains({EElementId::MainCharacter, EBehaviourId::Throw});
}

void TutorialWorldManager::HandleGrab(const ElementBehaviour& completed) {
    if (completed.behaviour_id != EBehaviourId::Grab || completed.ElementId() != EElementId::MainCharacter) return;
    // Whoever picks something up again has dropped it by a mere tap, and would do so again before the hand came.
    GuideToThrow(dynamic_cast<const ITargetedBehaviour&>(completed).Target(), hasPickedUp ? 0 : patience);
    hasPickedUp = true;
}

// Words alone hardly tell how to throw.
void TutorialWorldManager::GuideToThrow(const Ref<ElementBehaviourManager>& thing, float delay) {
    if (!KnowsHowToThrow(Use<CuriosityController>())) GuideAfter(delay, [this, thing] { ShowHowToThrow(thing); });
}

// It has to be picked up first, also by whoever has only tapped the thrower, which then drops what it holds.
void TutorialWorldManager::ShowHowToThrow(const Ref<ElementBehaviourManager>& thing) {
    if (!handPointer || !thing || !thing->Model().Is<IThrowable>() || KnowsHowToThrow(Use<CuriosityController>()))
        return;
    if (!thing->IsAttached()) return PointAt(thing);
    handPointer->node->SetActive(true);
    handPointer->node->Get<GuideBehaviour>()->ShowThrowing(*Use<ElementMapperController>().MainCharacterElement());
}

// ---- the steps of the tutorial ----

void TutorialWorldManager::ToggleBackpackStateBasedOnAreas() {
    if (Use<AreaController>().GetAreaCount() < 3)
        Use<WorldReferenceController>().BackpackStateHandler->ToggleBackpackState(false);
}

void TutorialWorldManager::HandleLatestSignpostSpawn(Area& area) {
    Use<WorldReferenceController>().BuildingBlockSpawnManager->StopSpawning();
    AssignHandGuideWithDelay(area.signpost->Element());
}

void TutorialWorldManager::HandleOnInteractedWithLatestSignpost() {
    Use<WorldReferenceController>().BackpackStateHandler->ToggleBackpackState(true);
    StopHandGuide();
    Use<WorldReferenceController>().BuildingBlockSpawnManager->StartSpawning();
}

// What the hand pointed at is done, perhaps in an earlier visit: now it is Mivo who leads on.
void TutorialWorldManager::HandleAreaCompleted() {
    const Ref<MivoStateHandler> handler = Use<WorldReferenceController>().MivoStateHandler;
    if (handler && !Use<WorldApiController>().IsWorldCompleted()) AssignHandGuideWithDelay(handler->Element());
}

void TutorialWorldManager::HandleWorldCompleted() {
    if (latestPortal) AssignHandGuideWithDelay(latestPortal);
}

// ---- meeting Mivo ----

void TutorialWorldManager::HideMivo(ElementBehaviourManager& element) {
    const bool isFirstVisit = Use<WorldApiController>().CurrentWorld()->first_time_visit_home;
    if (!isFirstVisit || mivoIntroduced || !element.Model().IsRelatedToOrIs(EElementId::Mivo)) return;
    mivo = element;
    mivo->node->SetActive(false);
    Use<TapController>().OnPositionTap.Add(WhileOn(), [this](Vec3) { IntroduceMivo(); });
}

void TutorialWorldManager::IntroduceMivo() {
    Use<TapController>().OnPositionTap.Remove(WhileOn());
    Animate(EndsWhen::SwitchedOff).Wait(3.5f).Call([this] {
        PlaceMivoBeyondPortal();
        mivoIntroduced = true;
        mivo->node->SetActive(true);
    });
}

void TutorialWorldManager::PlaceMivoBeyondPortal() {
    if (!latestPortal) return;
    const Vec3 character = Use<WorldReferenceController>().MainCharacter->StagePosition() * Vec3{1, 0, 1};
    mivo->SetPosition(latestPortal->Position() + (latestPortal->Position() - character).Normalized() * 5);
    areaManager->node->GetBelow<Flotsam>()->MakeWay(mivo->Position());
}

}  // namespace Kelmo::Junior
