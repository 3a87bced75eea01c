// Draws an island and the water round it, as one flat plane. Only the coast needs a shader, which knows where the areas
// are; open water and the middle of each area are plain tiles, which is much less work.
#pragma once

#include "engine/world/mesh_renderer.h"
#include "junior/ground/area_mapper_controller.h"

namespace Kelmo::Junior {

class WorldMaterialManager : public JuniorComponent {
    DESCRIBED
public:
    static constexpr std::size_t MAX_POSITIONS = 10;  // further areas are land without a coast

    void SetMaterial(const GroundMaterial&);
    void SetAreaProperties(std::size_t index, Vec2 xAndZ, float scale);
    void AnimateHexIn(std::size_t index);
    void UpdateHexScale(std::size_t index, float scale);

    void ApplyAllMaterialChanges();
    void ApplyHexMaterialChanges();  // enough where only scales have changed

private:
    struct Hex {
        Vec2 middle;
        float scale = 0;
        bool isGrowing = false;
    };

    void CutPlane();

    Ref<MeshRenderer> targetRenderer;
    std::vector<Hex> hexes;
    Submesh water, land, coast;
};

// The floor of a room.
class TiledFloor : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;

    std::string tile;
    Rect extent;  // in x and z
};

}  // namespace Kelmo::Junior
