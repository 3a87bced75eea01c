#include "junior/saves/save_system_manager.h"
#include "junior/actions/move_action_controller.h"
#include "junior/backpack/inventory_ui_manager.h"
#include "junior/building/building_block_controller.h"
#include "junior/client/user_model_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/saves/save_system_controller.h"
#include "junior/saves/wardrobe.h"
#include "junior/travel/world_api_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(SaveSystemManager)

using Reference = const Ref<IReference>&;

struct ServersPoints {
    int completed = 0;
    int goal = 0;  // of the newest area
};

static ServersPoints PointsOnTheServer(const WorldModel& world) {
    ServersPoints points;
    for (const Ref<AreaModel>& area : world.areas) {
        if (!area->Unlocked()) continue;
        const int required = std::max(0, area->required_curiosity_points.value_or(0));
        if (!area->complete_area_href) points.completed += required;
        points.goal = std::max(points.completed, area->complete_area_href ? required : 0);
    }
    return points;
}

void SaveSystemManager::OnCreated() {
    const Ref<WorldModel>& world = Use<WorldReferenceController>().CurrentWorld;
    if (!world || world->WorldType() == EWorldType::home) return;
    saved.world_id = world->id ? std::to_string(*world->id) : "";
    filename = Use<UserModelController>().userModel.id + "-" + saved.world_id;

    Use<SaveSystemController>().OnInstantiateWorldData.Add(
        *this, [this](const WorldSavedData& data) { OnInstantiateWorldData(data); });
    Use<ElementMapperController>().OnElementInstantiated.Add(
        *this, [this](ElementBehaviourManager& element, bool byArea) { OnElementInstantiated(element, byArea); });
    Use<WorldApiController>().OnExitingWorld.Add(*this, [this] { LeaveWorld(); });
    ReferenceInventoryController& inventory = Use<ReferenceInventoryController>();
    inventory.OnReferenceAdded.Add(*this, [this](Reference block) { OnReferenceAdded(*block); });
    inventory.OnReferenceRemoved.Add(*this, [this](Reference block) { OnReferenceRemoved(*block); });
    Use<CuriosityController>().OnDiscovered.Add(*this, [this] { SaveWorldData(); });
    Use<AreaController>().OnAreaUnlocked.Add(*this, [this](const Ref<AreaModel>&) { SaveWorldData(); });
    Use<WorldReactionsAPIController>().OnOnceReactionPlayed.Add(
        *this, [this](const Ref<ReactionOutputModel>& output) { saved.onceReactions.push_back(output); });
}

// ---- loading ----

// By now all of the scene has started, and there is land to stand on.
void SaveSystemManager::OnUpdate(float) {
    if (hasLoaded || filename.empty()) return;
    mainCharacter = Use<WorldReferenceController>().MainCharacter;
    Use<SaveSystemController>().TryLoadWorld(filename);
    hasLoaded = true;
}

void SaveSystemManager::SetPopulatingWorld(bool on) {
    isPopulatingWorld = on;
    Use<WorldReactionsAPIController>().WorldReactionsOnElementCreatedDisabled = on;
    if (const auto& inventory = Use<WorldReferenceController>().InventoryUIManager)
        inventory->CollectAnimationDisabled = on;
}

// At once, so that the next one does not come out at the same place.
static void PutInSight(ElementBehaviourManager& element) {
    if (const Ref<Sequence> hop = ComeIntoSight(element)) hop->Complete();
}

// One thing that cannot be put back must not cost the child the others.
void SaveSystemManager::OnInstantiateWorldData(const WorldSavedData& data) {
    SetPopulatingWorld(true);
    for (const bool isHat : {false, true})  // by then, whoever wears it is back
        for (const ElementStoreData& element : data.elements)
            if ((element.wearer != EElementId::None) == isHat) Attempt(filename, [&] { RestoreElement(element); });
    for (const int id : data.buildingBlockReferenceIds) Attempt(filename, [&] { RestoreBlock(id); });
    RestoreDiscoveries(data);
    const auto showMivo = [this] {  // who knows what is next
        for (const auto& mivo : Use<ElementMapperController>().GetActiveElementsWithID(EElementId::Mivo)) PutInSight(*mivo);
    };
    showMivo();  // the main character then keeps clear of him
    if (mainCharacter && data.mainCharacterPosition) RestoreMainCharacter(*data.mainCharacterPosition);
    Animate().Call(showMivo);  // again, once the saved things are in sight
    for (const Ref<ReactionOutputModel>& output : data.onceReactions) {
        saved.onceReactions.push_back(output);
        Attempt(filename, [&] { Use<WorldReactionsAPIController>().RemoveOnceReactions(output); });
    }
    Attempt(filename, [&] { Use<Wardrobe>().DressMainCharacter(); });
    Attempt(filename, [&] { Use<WorldReactionsAPIController>().ResumeTask(); });
    SetPopulatingWorld(false);
}

// What somebody held at the shore comes back there. Its land is missing where the server has never heard of it: then it
// stands near the child. It faces the camera as that is now, and not as it was turned at the save: on a head, or
// towards the camera of the build grid. Nor is it left behind a sign, where the app may have ended while it was built.
void SaveSystemManager::RestoreElement(const ElementStoreData& stored) {
    const MoveActionController& ground = Use<MoveActionController>();
    const bool isOnLand = ground.IsPointOnGround(stored.position);
    const Vec3 place = isOnLand ? stored.position : ground.ShoreNear(stored.position).value_or(Vec3());
    const auto element = Use<ElementMapperController>().CreateElementFromId(stored.element, place);
    if (!element) return;
    elements.push_back(element);
    if (stored.wearer != EElementId::None) return Use<Wardrobe>().PutBackOn(stored.wearer, element);
    Animate().Call([element] {  // once the main character is back in its place, too
        if (element) PutInSight(*element);
    });
}

// Who has left through a door comes back in front of it, and not hidden inside; and nobody comes back in front of what
// was built, nor of Mivo, who knows what is next, nor behind either.
void SaveSystemManager::RestoreMainCharacter(Vec3 place) {
    constexpr float doorway = 1, step = 1.5f;
    constexpr Rect hiding{{-1.2f, -2}, {1.2f, 0}};  // in x and z, from what is behind
    for (const auto& door : Use<ElementMapperController>().GetActiveElementsWithID(EElementId::Entrances))
        if ((OnTheGround(door->Position()) - place).Length() < doorway) place.z = door->Position().z - step;
    std::vector<Ref<ElementBehaviourManager>> others = elements;
    for (const auto& mivo : Use<ElementMapperController>().GetActiveElementsWithID(EElementId::Mivo))
        others.push_back(mivo);
    for (const Ref<ElementBehaviourManager>& other : others) {
        const Vec3 off = place - other->Position();
        if (hiding.Contains({off.x, off.z})) place.x = other->Position().x + std::copysign(step, off.x);
    }
    if (Use<MoveActionController>().IsPointOnGround(place)) mainCharacter->SetStagePosition(place);
    PutInSight(*mainCharacter->Get<ElementBehaviourManager>());
}

void SaveSystemManager::RestoreBlock(int id) {
    const Ref<BuildingBlockModel> block = Use<BuildingBlockController>().GetModel(id);
    if (!block) return;
    Use<ReferenceInventoryController>().Add(block);
    saved.buildingBlockReferenceIds.push_back(id);
}

// The app may have been killed before that counted, and nobody asks to build again what is there.
bool SaveSystemManager::HasBuiltForNewestArea(const WorldSavedData& data) const {
    const Ref<PlacedAreas> board = Use<WorldReferenceController>().AreaManager;
    const Ref<AreaModel> newest = board ? board->GetLatestUnlockedArea() : nullptr;
    if (!newest || !newest->ShouldSpawnSignpost() || !newest->element_id) return false;
    return std::ranges::count(data.elements, EElementId(*newest->element_id), &ElementStoreData::element) > 0;
}

// Points beyond the goal of the newest area were earned on land that the server has never heard of. Such a discovery
// has to count again, or the world could never be completed.
void SaveSystemManager::RestoreDiscoveries(const WorldSavedData& data) {
    const ServersPoints known = PointsOnTheServer(*Use<WorldReferenceController>().CurrentWorld);
    auto& discoveries = saved.uniqueCompletedBehaviours = data.uniqueCompletedBehaviours;
    int earned = data.curiosity.value_or(static_cast<int>(discoveries.size()));
    constexpr Discovery building{EElementId::MainCharacter, EBehaviourId::CreateElement};
    if (HasBuiltForNewestArea(data) && !std::ranges::count(discoveries, building)) {
        discoveries.push_back(building);
        ++earned;
    }
    const int lost = std::max(0, earned - known.goal);
    discoveries.resize(discoveries.size() - std::min<std::size_t>(lost, discoveries.size()));
    saved.curiosity = earned - lost;
    Use<CuriosityController>().Restore(discoveries, std::max(0, earned - lost - known.completed));
}

// ---- saving ----

void SaveSystemManager::SaveWorldData() {
    if (!hasLoaded || hasLeft) return;
    std::erase(elements, nullptr);
    saved.elements.clear();
    for (const Ref<ElementBehaviourManager>& element : elements) {
        if (!element->node->IsSwitchedOn() || element->node->IsShown())  // in a shelter, but not on its way out
            saved.elements.push_back({element->Model().id, PlaceInSight(*element), element->node->StageRotation(),
                                      Wardrobe::WearerOf(*element)});
    }
    if (mainCharacter) saved.mainCharacterPosition = OnTheGround(mainCharacter->StagePosition());
    AddDiscoveries();
    Use<SaveSystemController>().SaveWorld(saved, filename);
    if (mainCharacter) Use<Wardrobe>().Remember(mainCharacter->Get<ElementBehaviourManager>());  // also as the app ends
}

// In the order in which they were made, as far as earlier saves tell. At first, and in a completed world, the points of
// completed areas are not counted.
void SaveSystemManager::AddDiscoveries() {
    const CuriosityController& curiosity = Use<CuriosityController>();
    for (const Discovery& discovery : curiosity.UniqueCompleted)
        if (!std::ranges::count(saved.uniqueCompletedBehaviours, discovery))
            saved.uniqueCompletedBehaviours.push_back(discovery);
    saved.curiosity = std::max(saved.curiosity.value_or(0), curiosity.CurrentCuriosity());
}

// The scene goes on until the next one is there, but its points have gone.
void SaveSystemManager::LeaveWorld() {
    SaveWorldData();
    hasLeft = true;
}

// The system may end a paused app without another word.
void SaveSystemManager::OnAppPaused(bool on) {
    if (!on) return;
    SaveWorldData();
    Use<SaveSystemController>().Flush();
}

void SaveSystemManager::OnElementInstantiated(ElementBehaviourManager& element, bool createdByArea) {
    if (createdByArea || isPopulatingWorld) return;
    const ElementModel& model = element.Model();
    if (std::ranges::count(elements, Ref<ElementBehaviourManager>(element)))
        return Log().Error("Element already added: {0}", model.ToString());
    if (model.IsRelatedToOrIs(EElementId::Power) || SaveSystemController::IsNonSavedElement(model.id)) return;
    elements.push_back(element);
    SaveWorldData();
}

// One that the backpack has no use for would take the place of one that it needs.
void SaveSystemManager::OnReferenceAdded(const IReference& block) {
    if (isPopulatingWorld || !Use<ReferenceInventoryController>().BuildingBlockIsNeeded()) return;
    if (saved.buildingBlockReferenceIds.size() > BUILDING_BLOCK_SAVING_THRESHOLD) return;
    saved.buildingBlockReferenceIds.push_back(block.ReferenceID());
    SaveWorldData();
}

void SaveSystemManager::OnReferenceRemoved(const IReference& block) {
    std::vector<int>& ids = saved.buildingBlockReferenceIds;
    if (const auto first = std::ranges::find(ids, block.ReferenceID()); first != ids.end()) ids.erase(first);
    SaveWorldData();
}

}  // namespace Kelmo::Junior
