/*
 * Builds an island from its world model and lets it grow area by area until it is complete. The
 * model's areas are split into unlocked ones, placed at once, and available ones. When curiosity
 * reaches its threshold Mivo becomes the area creator, free neighbouring fields are offered, and
 * the tapped one comes back through AreaController::OnAreaUnlocked to be placed; with no area
 * left, the threshold completes the world instead. The order of areasUnlocked gives each area its
 * index in the ground, and mostRecentArea is set only while its sign waits to be read.
 */
#include "junior/island/area_manager.h"
#include "engine/scene/setting.h"
#include "junior/building/grid_controller.h"
#include "junior/colliders/colliders.h"
#include "junior/components/portal.h"
#include "junior/elements/hop_beside.h"
#include "junior/island/mivo_state_handler.h"
#include "junior/island/tutorial_world_manager.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

DESCRIBE(Area, extends<Component>())
DESCRIBE(AreaManager, extends<PlacedAreas>(), child<&T::worldMaterialManager>("ground"), child<&T::flotsam>())

// ---- one area ----

void Area::ApplyModel(const Ref<AreaModel>& model) {
    // Has to be set before OnSignPostCreated is raised, as LatestSignpostCreated reads it from the
    // area. The same goes for the signpost, on which it puts the sparkles.
    areaModel = model;
    if (model->ShouldSpawnSignpost()) {
        signpost = Create(EElementId::Signpost)->node->Get<Signpost>();
        signpost->ApplyModel(model->pattern);
        model->OnSignPostCreated(*this);
    } else if (model->ShouldSpawnExistingElement() && model->element_id) {
        const Ref<ElementBehaviourManager> element = Create(EElementId(*model->element_id));
        // Without data of its own the element still stands there, but its parts are given no
        // context.
        if (!element || !model->element) return;
        for (const auto& part : element->node->GetAllBelow<IApplyAreaContext>(false))
            part->ApplyAreaContext(*model->element);
    }
}

// At the same spot in each visit, as who cannot read finds things by their place; and in each area, so that no gate
// hides its neighbour. The middle is for the main character, who runs there when the area is new.
Ref<ElementBehaviourManager> Area::Create(EElementId id) {
    constexpr Vec3 besideTheMiddle{2, 0, 1};
    ElementMapperController& elements = Use<ElementMapperController>();
    if (const ElementTemplate* const found = elements.GetTemplateByElementId(id))
        return elements.CreateElement(found, node->StagePosition() + besideTheMiddle, true);
    Log().Error("There is no element with the id {0}", static_cast<int>(id));
    return {};
}

// ---- the island ----

void AreaManager::OnCreated() {
    PlacedAreas::OnCreated();
    // Holds the controller and not a list of fields, so an area registered later can be walked on
    // without setting this again.
    worldMaterialManager->node->Get<GroundCollider>()->covers = [&areas = Use<AreaController>()](Vec3 point) {
        return areas.Contains(HexCoord::At(point, AreaController::HexSize));
    };
}

void AreaManager::OnEnabled() {
    AreaController& areas = Use<AreaController>();
    areas.OnAreaSelectionModeActive.Add(WhileOn(), [this] { ShowSelectableAreas(); });
    areas.OnAreaUnlocked.Add(WhileOn(), [this](const Ref<AreaModel>& area) { HandleAreaSelected(area); });
    Use<CuriosityController>().OnCuriosityThresholdReached.Add(WhileOn(), [this] { Start(ChangeMivoToAreaCreator()); });
    Use<GridController>().OnElementCreated.Add(WhileOn(), [this](auto& built) { HandleElementBuilt(built); });
    Use<WorldReactionsAPIController>().OnTaskResumed.Add(WhileOn(), [this] {
        // A resumed task counts as a sign that was read. The check is needed, as the handler uses
        // mostRecentArea without looking.
        if (mostRecentArea) InteractedWithLatestSignpost();
    });
}

void AreaManager::OnStarted() {
    constexpr Vec3 landingPlace{-1.3f, 0, -1.4f};  // where no area puts its element
    const Ref<WorldModel> world = Use<WorldApiController>().CurrentWorld();
    if (!world) return;
    // Comes before the world is assigned, as that may end in PlaceMainCharacterAtHome, which moves
    // the character.
    Use<ElementMapperController>().CreateElementFromId(EElementId::MainCharacter, landingPlace);
    AssignWorldModel(world);
}

void AreaManager::AssignWorldModel(const Ref<WorldModel>& world) {
    // Compares ids, so a fresh copy of the model of the same world is refused as well.
    if (worldModel && worldModel->id == world->id) return Log().Error("Trying to assign same world");
    worldModel = world;
    if (tutorialWorldManager) tutorialWorldManager->DestroyNow();
    // Home counts here too: only a regular world goes without this node.
    if (world->WorldType() != EWorldType::regular) {
        tutorialWorldManager = node->AddChild("tutorial");
        tutorialWorldManager->Add<TutorialWorldManager>().SetAreaManager(*this);
    }
    // Must come before the areas are generated. SpawnAreaAtIndex skips a field that is already
    // registered, so fields left from the world before would be missing on this island.
    Use<AreaController>().ResetAreas();
    if (const Ref<GroundMaterial> ground = Use<AreaMapperController>().TryGetWordMaterialByThemeId(world->Theme()))
        worldMaterialManager->SetMaterial(*ground);
    else
        Log().Error("Unable to find world material for theme {0}!", world->Theme());
    GenerateAreasFromData();
    Use<AreaController>().OnAreasGenerated(world);
}

void AreaManager::GenerateAreasFromData() {
    Areas unlocked;
    areaModelsAvailable.clear();
    // Both lists keep the order of the model. So unlocked.back() is the last unlocked area in it,
    // and the first available one is the next to be offered.
    for (const Ref<AreaModel>& area : worldModel->areas)
        (area->Unlocked() ? unlocked : areaModelsAvailable).push_back(area);
    SpawnAreas(unlocked, true);

    // Only after SpawnAreas, as both look for doors or a portal among the elements that the areas
    // have created.
    worldModel->WorldType() == EWorldType::home ? PlaceMainCharacterAtHome() : PlaceMivoAtPortal();

    if (unlocked.empty()) return OnAreasGeneratedFromData();
    // Complete means that no area is left to unlock and the last unlocked one has no href for
    // completing it any more.
    if (areaModelsAvailable.empty() && !unlocked.back()->complete_area_href) return OpenCompleted(unlocked);
    // The way home stays out of sight until AppearDoor shows it at the end of the world.
    if (portal) portal->node->SetActive(false);
    // The list is captured as a copy, since the local one is gone when the half second is over.
    Animate().Wait(0.5f).Call([this, unlocked] {
        Use<CuriosityController>().CheckIfWorldCompletedOnWorldLoaded(*unlocked.back());
        Use<CuriosityController>().SetInitialCuriosity(unlocked);
    });
    OnAreasGeneratedFromData();
}

// Where the child has left, unless a door would hide it there: doors stand at a slightly different spot on each visit.
void AreaManager::PlaceMainCharacterAtHome() {
    constexpr Rect hidden{{-2.6f, -0.1f}, {2.6f, 4}};  // in x and z, from the door
    Vec3 place = Use<WorldReferenceController>().MostRecentEntryPortalPosition;
    for (const auto& door : Use<ElementMapperController>().GetActiveElementsWithAttribute<IWorldLoader>()) {
        const Vec3 off = place - door->Position();
        // A place at (-1, 2) from the door lies in the rectangle, so the character is put 1.3 from
        // the door instead. The next door is then compared with this new place, not with the first
        // one.
        if (hidden.Contains({off.x, off.z})) place = door->Position() + way::back * 1.3f;
    }
    Use<WorldReferenceController>().MainCharacter->SetStagePosition(place);
}

void AreaManager::PlaceMivoAtPortal() {
    ElementMapperController& elements = Use<ElementMapperController>();
    const auto portals = elements.GetActiveElementsWithID(EElementId::Portal);
    if (portals.size() > 1) Log().Error("more than 1 portal found");
    if (!portals.empty()) portal = portals.front();
    // Without a portal Mivo stands at the default position. With one he stands exactly on it,
    // which is why MakeWayHome first sends him aside.
    mivo = elements.CreateElementFromId(EElementId::Mivo, portal ? portal->Position() : Vec3());
}

void AreaManager::OpenCompleted(const Areas& unlocked) {
    // No animation, as the world was already complete when it was loaded; the completion is
    // announced at once.
    WorldCompleted(false);
    if (const auto handler = Use<WorldReferenceController>().MivoStateHandler) handler->ForceCompletedState();
    if (portal) MakeWayHome();
    ForceCompleteAllAreas(unlocked);
}

// All that the child has built is there first, and may hide the door. Then that may hide what was built, and the main
// character, who has to land before it makes room.
void AreaManager::MakeWayHome() {
    Use<AreaController>().MoveMivoOutOfWay();
    Animate()
        .Wait(0.5f)
        .Call([this] { ComeIntoSight(*portal); })
        .Wait(1.5f)
        .Call([this] { ShowWhatIsBehind(*portal); });
}

void AreaManager::ForceCompleteAllAreas(const Areas& areas) const {
    for (const Ref<AreaModel>& area : areas) {
        if (area->complete_area_href) Log().Error("Area model with id: {0} was not completed", area->id);
        // Sent for each area, even one that still has its href, which is only logged.
        Use<CuriosityController>().SendCompletedHref(*area);
    }
}

// ---- placing areas ----

void AreaManager::SpawnAreas(const Areas& areas, bool instant) {
    // The index is read anew for each area. One that is refused adds nothing to areasUnlocked, so
    // the next takes its index and no gap is left. The coast is done once, after the whole batch.
    for (std::size_t i = 0; i < areas.size(); ++i)
        SpawnAreaAtIndex(areas[i], areasUnlocked.size(), instant, i + 1 == areas.size());
    ShowCoast();
}

void AreaManager::SpawnSingleArea(const Ref<AreaModel>& area, bool instant, bool last) {
    SpawnAreaAtIndex(area, areasUnlocked.size(), instant, last);
    ShowCoast();
}

void AreaManager::SpawnAreaAtIndex(const Ref<AreaModel>& model, std::size_t index, bool instant, bool last) {
    const HexCoord hex = model->Coord();
    // This check and the next return before the ground, the controller or areasUnlocked has been
    // touched, so the three stay in step.
    if (Use<AreaController>().Contains(hex)) return Log().Warning("Area already exists at {0}", hex);
    const Ref<AreaTemplate> look = Use<AreaMapperController>().TryGetTemplateByThemeId(worldModel->Theme());
    if (!look) return Log().Error("No area prefab found for theme: {0}!", worldModel->Theme());

    const Vec3 position = hex.ToWorldPosition(AreaController::HexSize);
    worldMaterialManager->SetAreaProperties(index, {position.x, position.z}, 1);
    if (!instant) worldMaterialManager->AnimateHexIn(index);
    Use<AreaController>().RegisterArea(hex);
    areasUnlocked.push_back(model);

    Node& place = node->AddChild("area");
    place.SetStagePosition(position);
    place.Add<AreaScenery>().Show(*look, index, instant);
    // An area that was just chosen is news, and so is the last of a loaded batch if it is not
    // completed. Of three loaded areas with the third still open, only the third gets sparkles.
    const bool isNews = !instant || (last && !model->IsCompleted());
    // Must be added before ApplyModel, which raises the event while it creates the sign.
    if (isNews) model->OnSignPostCreated.Add(*this, [this](Area& area) { LatestSignpostCreated(area); });
    place.Add<Area>().ApplyModel(model);
}

void AreaManager::ShowCoast() {
    worldMaterialManager->ApplyAllMaterialChanges();
    for (const Ref<AreaScenery>& scenery : node->GetAllBelow<AreaScenery>()) scenery->ClearView();
    if (const auto look = Use<AreaMapperController>().TryGetTemplateByThemeId(worldModel->Theme()))
        flotsam->Scatter(*look);
}

void AreaManager::LatestSignpostCreated(Area& area) {
    area.areaModel->OnSignPostCreated.Remove(*this);
    // Only one sign at a time is waited for. The one before has to be let go while mostRecentArea
    // still points to it, and its sparkles are removed even if they have already stopped.
    if (mostRecentArea) mostRecentArea->signpost->Element().OnInteractedWith.Remove(*this);
    if (sparkles) sparkles->node->Destroy();
    mostRecentArea = area;
    sparkles = ParticleEffect::AddTo(*area.signpost->node, "signpost_sparkles");
    sparkles->Play();
    area.signpost->Element().OnInteractedWith.Add(*this, [this](auto&) { InteractedWithLatestSignpost(); });
    OnLatestSignpostSpawned(area);
}

// A quick child needs no sign, which then no longer asks to be read.
void AreaManager::HandleElementBuilt(const ElementBehaviourManager& built) {
    // Only an element whose id is the one the sign refers to settles the sign; building something
    // else leaves it sparkling.
    if (mostRecentArea && mostRecentArea->signpost->ReferenceID() == static_cast<int>(built.Model().id))
        InteractedWithLatestSignpost();
}

void AreaManager::InteractedWithLatestSignpost() {
    // Needs a waiting area. It is taken out first, so that a later build or a resumed task finds
    // none and does not report the same sign twice.
    std::exchange(mostRecentArea, {})->signpost->Element().OnInteractedWith.Remove(*this);
    sparkles->Stop();
    OnInteractedWithLatestSignpost();
}

// ---- choosing the next field ----

Routine AreaManager::ChangeMivoToAreaCreator() {
    // Nothing left to unlock, so reaching the threshold ends the world instead of offering fields.
    if (areaModelsAvailable.empty()) co_return WorldCompleted(true);
    co_await Use<AudioController>().WaitForSilence();
    Use<AreaController>().ChangeMivoToAreaCreator();
}

void AreaManager::ShowSelectableAreas() {
    Log().Info("ShowSelectableAreas");
    // Each field offered carries this same model: the child chooses where the next area goes, not
    // which one it is.
    const Ref<AreaModel> next = GetAvailableAreaModel();
    if (!next) return Log().Error("No area model available for area selection");
    flotsam->node->SetActive(false);
    for (const HexCoord hex : Use<AreaController>().GetAllNeighborHexes()) {
        // Fields that are already on offer are kept, so being asked twice does not stack
        // selections.
        if (areaSelections.contains(hex)) continue;
        const auto selection = node->stage.templates.Instantiate("selection_area", *node)->Get<SelectionArea>();
        selection->ApplyModel(next, hex);
        selection->OnTap.Add(*this, [this](const Ref<AreaModel>& area, HexCoord at) { SelectionAreaTapped(area, at); });
        areaSelections[hex] = selection;
    }
}

Ref<AreaModel> AreaManager::GetAvailableAreaModel() const {
    if (!areaModelsAvailable.empty()) return areaModelsAvailable.front();
    Log().Warning("No AreaModels available.");
    return {};
}

void AreaManager::SelectionAreaTapped(Ref<AreaModel> area, HexCoord hex) {
    // Taking the area off the list also tells whether this tap is the first, as a second one finds
    // nothing to erase. The parameter is a reference of its own, so the model outlives its place
    // in the list.
    if (std::erase(areaModelsAvailable, area) == 0) return;  // a second finger in the same frame
    // Before the event, as SpawnAreaAtIndex reads the field from the model.
    area->SetCoord(hex);
    Use<AreaController>().OnAreaUnlocked(area);
}

void AreaManager::HandleAreaSelected(const Ref<AreaModel>& area) {
    ClearAreaSelection();
    SpawnSingleArea(area, false, false);
}

void AreaManager::ClearAreaSelection() {
    // Leaves the map empty, or else ShowSelectableAreas would take these fields for ones still on
    // offer and skip them next time.
    for (const auto& [hex, selection] : std::exchange(areaSelections, {})) selection->node->Destroy();
    flotsam->node->SetActive(true);
}

// ---- the end of the world ----

void AreaManager::WorldCompleted(bool needsAnimation) {
    // Recorded in either case, before any animation.
    Use<WorldApiController>().SetWorldCompleted();
    if (!needsAnimation) return AnnounceCompletion();
    if (!portal) return;
    ComeIntoSight(*mivo);  // as the way home opens where he is
    Use<CameraController>().RequestCameraToFocusOnElementMode(*mivo->node);
    // The steps are nested so that each waits for the one before: Mivo changes his state, the door
    // appears and opens, and only then does the camera turn to it and the completion is announced.
    Use<AreaController>().ChangeMivoToWorldCompletedState(Guarded(*this, [this] {
        AppearDoor();
        Use<AreaController>().OpenDoor(Guarded(*this, [this] {
            Use<CameraController>().RequestCameraToFocusOnElementMode(*portal->node);  // it is the way home
            AnnounceCompletion();
        }));
    }));
}

// A little behind Mivo, who is seen to step aside. Nor does it hide what the child has just built there.
void AreaManager::AppearDoor() {
    // Takes Mivo's position at this moment, which need not be the one where PlaceMivoAtPortal
    // created him.
    portal->SetPosition(mivo->Position() + way::forward * 0.05f);
    portal->node->SetActive(true);
    ShowWhatIsBehind(*portal);
}

void AreaManager::AnnounceCompletion() {
    Use<WorldReactionsAPIController>().HandleWorldCompletedReaction();
    OnWorldCompleted();
}

}  // namespace Kelmo::Junior
