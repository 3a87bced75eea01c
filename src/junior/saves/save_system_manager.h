// Puts a world back as the child has left it, in the scene's first frame, and from then on saves each change. What an
// area brings comes from the server every time, and the home world is never saved.
#pragma once

#include "junior/elements/element_behaviour_manager.h"
#include "junior/saves/world_saved_data.h"
#include "junior/world/references.h"

namespace Kelmo::Junior {

class SaveSystemManager : public JuniorComponent {
    DESCRIBED
public:
    static constexpr std::size_t BUILDING_BLOCK_SAVING_THRESHOLD = 20;

    void SaveWorldData();

private:
    void OnCreated() override;
    void OnUpdate(float) override;
    void OnAppPaused(bool on) override;
    void OnDisabled() override { SaveWorldData(); }  // the app ends, or the child logs out

    void AddDiscoveries();
    void LeaveWorld();

    void SetPopulatingWorld(bool);
    void OnInstantiateWorldData(const WorldSavedData&);
    void RestoreElement(const ElementStoreData&);
    void RestoreMainCharacter(Vec3 place);
    void RestoreBlock(int id);
    bool HasBuiltForNewestArea(const WorldSavedData&) const;
    void RestoreDiscoveries(const WorldSavedData&);

    void OnElementInstantiated(ElementBehaviourManager&, bool createdByArea);
    void OnReferenceAdded(const IReference&);
    void OnReferenceRemoved(const IReference&);

    std::string filename;                     // empty in a world that is not saved
    bool hasLoaded = false, hasLeft = false;  // a save before or after would wipe out the child's world
    bool isPopulatingWorld = false;
    WorldSavedData saved;  // its places are those of the last save
    std::vector<Ref<ElementBehaviourManager>> elements;
    Ref<Node> mainCharacter;
};

}  // namespace Kelmo::Junior
