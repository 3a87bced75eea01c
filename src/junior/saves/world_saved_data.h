// What a child has changed in one world, as it is kept on the device.
#pragma once

#include "engine/scene/space.h"
#include "junior/client/reaction_model.h"

namespace Kelmo::Junior {

struct ElementStoreData {
    EElementId element = EElementId::None;
    Vec3 position;
    Quaternion rotation;
    EElementId wearer = EElementId::None;  // of that kind, the one that is nearest
};

struct WorldSavedData {
    std::string ToText() const;
    static std::optional<WorldSavedData> FromText(std::string_view);  // none when it is damaged; absent lists are empty

    std::string world_id;
    std::vector<ElementStoreData> elements;
    std::vector<int> buildingBlockReferenceIds;
    std::vector<Ref<ReactionOutputModel>> onceReactions;
    std::vector<std::pair<EElementId, EBehaviourId>> uniqueCompletedBehaviours;  // area by area
    std::optional<Vec3> mainCharacterPosition;
    std::optional<int> curiosity;  // all points of the world; none in saves of earlier versions
};

}  // namespace Kelmo::Junior
