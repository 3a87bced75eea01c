// Lays out the current world as an island of hexagons, and lets the child add one at a time: when curiosity has reached
// its goal, Mivo offers the free fields, and the one that is tapped gets the next area. After the last, a door opens.
#pragma once

#include "junior/ground/scenery.h"
#include "junior/ground/world_material_manager.h"
#include "junior/island/signpost.h"
#include "junior/looks/particle_effect.h"
#include "junior/progress/selection_area.h"
#include "junior/world/area_controller.h"

namespace Kelmo::Junior {

// One hexagon of land.
class Area : public JuniorComponent {
    DESCRIBED
public:
    void ApplyModel(const Ref<AreaModel>&);  // puts its element or its sign post on it

    Ref<AreaModel> areaModel;
    Ref<Signpost> signpost;  // null without a pattern

private:
    Ref<ElementBehaviourManager> Create(EElementId);
};

class AreaManager : public PlacedAreas {
    DESCRIBED
public:
    void AssignWorldModel(const Ref<WorldModel>&);

    Event<> OnAreasGeneratedFromData;  // not of a world that is completed already
    Event<Area&> OnLatestSignpostSpawned;
    Event<> OnInteractedWithLatestSignpost;
    Event<> OnWorldCompleted;

private:
    using Areas = std::vector<Ref<AreaModel>>;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;

    void GenerateAreasFromData();
    void PlaceMainCharacterAtHome();
    void PlaceMivoAtPortal();
    void OpenCompleted(const Areas& unlocked);
    void MakeWayHome();
    void ForceCompleteAllAreas(const Areas&) const;

    void SpawnAreas(const Areas&, bool instant);
    void SpawnSingleArea(const Ref<AreaModel>&, bool instant, bool last);
    void SpawnAreaAtIndex(const Ref<AreaModel>&, std::size_t index, bool instant, bool last);
    void ShowCoast();
    void LatestSignpostCreated(Area&);
    void HandleElementBuilt(const ElementBehaviourManager&);
    void InteractedWithLatestSignpost();

    Routine ChangeMivoToAreaCreator();
    void ShowSelectableAreas();
    Ref<AreaModel> GetAvailableAreaModel() const;
    void SelectionAreaTapped(Ref<AreaModel>, HexCoord);
    void HandleAreaSelected(const Ref<AreaModel>&);
    void ClearAreaSelection();

    void WorldCompleted(bool needsAnimation);
    void AppearDoor();
    void AnnounceCompletion();

    Ref<WorldMaterialManager> worldMaterialManager;
    Ref<Flotsam> flotsam;

    Ref<WorldModel> worldModel;
    Areas areaModelsAvailable;  // still to come, in their order
    std::map<HexCoord, Ref<SelectionArea>> areaSelections;
    Ref<Area> mostRecentArea;  // as long as its sign post has not been read
    Ref<ParticleEffect> sparkles;
    Ref<Node> tutorialWorldManager;
    Ref<ElementBehaviourManager> portal, mivo;
};

}  // namespace Kelmo::Junior
