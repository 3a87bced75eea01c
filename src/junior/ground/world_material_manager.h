// Draws an island and the water round it, as one flat plane. Open water and the middle of each area are plain tiles.
// Only the coast needs a shader, which is told field by field of the few areas nearby, as each costs it work.
#pragma once

#include "engine/world/mesh_renderer.h"
#include "junior/ground/area_mapper_controller.h"
#include "junior/ground/ground_mesh.h"

#include <set>

namespace Kelmo::Junior {

class WorldMaterialManager : public JuniorComponent {
    DESCRIBED
public:
    static constexpr std::size_t MAX_POSITIONS = 10;  // that the shader can be told of; no field has as many nearby

    void SetMaterial(const GroundMaterial&);
    void SetAreaProperties(std::size_t index, Vec2 xAndZ, float scale);
    void AnimateHexIn(std::size_t index);
    void UpdateHexScale(std::size_t index, float scale);

    void ApplyAllMaterialChanges();
    void ApplyHexMaterialChanges();  // enough where only scales have changed

private:
    struct Hex {
        HexCoord field;
        Vec2 middle;
        float scale = 0;
        bool isGrowing = false;
    };
    struct Stretch {
        std::shared_ptr<const TriangleMesh> mesh;
        const Shader* shader;
        std::set<std::size_t> areas;
    };

    void CutPlane();
    void CutLand(HexCoord, std::size_t area, GroundMesh& landMesh);
    void CutWater(HexCoord, GroundMesh& waterMesh);
    float CoastWidth(HexCoord, int side) const;
    std::optional<std::size_t> AreaOn(HexCoord) const;

    Ref<MeshRenderer> targetRenderer;
    std::vector<Hex> hexes;
    Submesh water, land;
    std::vector<Stretch> coast;
    Material coastMaterial;
    float shallowsWidth = 0, cliffDepth = 0;
};

// The floor of a room.
class TiledFloor : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;

    std::string tile;
    Rect extent;  // in x and z
};

}  // namespace Kelmo::Junior
