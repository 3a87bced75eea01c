// The blocks of the current world: one model for each id, which everybody shares.
#pragma once

#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

// What shows one kind of block, wherever it is.
struct BuildBlockTemplateMap {
    EBuildType BuildType;
    EElementId WorldTemplate;       // growing in the world
    const char* InventoryTemplate;  // with a count
    const char* VisualTemplate;     // on signs, and on its way to the backpack
    const char* BuildBlockUI;       // to be dragged
};

class BuildingBlockController : public Service {
public:
    using Service::Service;

    void OnWorldLoaded(const WorldModel&);
    Event<> BuildingBlocksLoaded;

    bool IsWorldUsingBuildingBlocks() const;
    Ref<BuildingBlockModel> GetModel(int blockId) const;                 // logs an error where there is none
    const Junior::BuildBlockTemplateMap& BuildBlockTemplateMap() const;  // throws in a world that builds nothing

private:
    Ref<BuildingBlockModel> Convert(const BuildingBlockModel&, EBuildType) const;
    void DownloadBlockAudioClips();
    void AssignElementsToAreas(const WorldModel&);
    static bool CanAssignElementToArea(const ElementTemplate* element, const AreaModel&);

    const ShapeSpriteMap shapeSpriteMap{stage.Shared<Sprites>()};
    std::map<int, Ref<BuildingBlockModel>> buildBlocksMap;
};

}  // namespace Kelmo::Junior
