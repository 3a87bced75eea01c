#include "junior/ground/world_material_manager.h"
#include "engine/scene/setting.h"
#include "junior/ground/ground_mesh.h"
#include "junior/world/area_controller.h"

namespace Kelmo::Junior {

DESCRIBE(WorldMaterialManager, extends<Component>(), child<&T::targetRenderer>("surface"))
DESCRIBE(TiledFloor, extends<Component>(), property<&T::tile, &T::extent>())

static constexpr float hexSize = AreaController::HexSize;

// Paints from the water upwards. The cliff is the land again, moved towards the camera.
static constexpr Shader coastShader{R"(
uniform float _Positions[32], _NumPositions;  // x, z and scale of each area
uniform vec4 _WorldCenter;
uniform vec3 lip, turf, cliff, cliffFoot, foam, shallow;
uniform float hexSize, cliffDepth, foamWobble;

// From four points on a line to a hexagon with round corners, which overlaps its neighbours a little; below 0 inside.
vec4 ToHexagon(float across, vec4 along, float scale) {
    float corner = 0.9 * scale, apothem = (hexSize * 0.866 + 0.15) * scale - corner;
    vec4 x = vec4(abs(across)), z = abs(along);
    vec4 fold = 2.0 * min(0.5 * z - 0.866 * x, 0.0);
    x += 0.866 * fold;
    z -= 0.5 * fold + apothem;
    x -= clamp(x, -0.577 * apothem, 0.577 * apothem);
    return sqrt(x * x + z * z) * sign(z) - corner;
}

vec4 Shade() {
    vec2 p = worldPosition.xz - _WorldCenter.xz;
    vec4 waves = sin(vec4(4.0 * p.x, 2.0 * p.x, 2.6 * p.x + 1.1 * p.y, 2.9 * p.y - 1.3 * p.x));
    vec4 back = vec4(0.0, 0.2 + 0.16 * abs(waves.x), 0.7 * cliffDepth + 0.04 * waves.y, cliffDepth);
    vec4 land = vec4(99.0);  // how far it is to the top, the turf, the cliff and its foot
    for (int i = 0; i + 2 < int(_NumPositions) && _Positions[i + 2] > 0.0; i += 3)
        land = min(land, ToHexagon(p.x - _Positions[i], p.y + back - _Positions[i + 1], _Positions[i + 2]));

    float sharpness = 1.0 / fwidth(p.y);
    float shore = min(land.w, land.x + 0.2) + foamWobble * (waves.z + waves.w);
    vec4 on = clamp(0.5 - land * sharpness, 0.0, 1.0);
    vec3 within = clamp(0.5 - vec3(shore - 1.15, shore - 0.3 - foamWobble, land.x + 0.24) * sharpness, 0.0, 1.0);

    vec3 seen = mix(mix(texture(picture, uv).rgb, shallow, within.x), foam, within.y);
    seen = mix(mix(mix(seen, cliffFoot, on.w), cliff, on.z), turf, on.y);
    vec3 top = mix(texture(secondPicture, uv).rgb, lip, 0.7 * (1.0 - within.z));
    return vec4(mix(seen, top, on.x), 1.0);
})"};

void WorldMaterialManager::SetMaterial(const GroundMaterial& ground) {
    water.material = Use<AreaMapperController>().TileMaterial(ground.around);
    land.material = Use<AreaMapperController>().TileMaterial(ground.top);

    coast.material = water.material;
    coast.material.shader = &coastShader;
    coast.material.secondPicture = land.material.picture;
    coast.material.Set("hexSize", {hexSize});
    coast.material.Set("cliffDepth", {ground.cliffDepth});
    coast.material.Set("foamWobble", {ground.foamWobble});
    for (const auto& [name, hex] : ground.colors) {
        const Color color = ColorFromHex(hex).value_or(Color());
        coast.material.Set(name, {color.r, color.g, color.b});
    }
}

void WorldMaterialManager::SetAreaProperties(std::size_t index, Vec2 xAndZ, float scale) {
    if (index >= hexes.size()) hexes.resize(index + 1);
    hexes[index] = {xAndZ, scale};
}

void WorldMaterialManager::AnimateHexIn(std::size_t index) {
    hexes.at(index).scale = 0;
    hexes[index].isGrowing = true;
    Animate()
        .Append(FromTo(0.0f, 1, 0.5f, [this, index](float scale) { UpdateHexScale(index, scale); }, ease::OutBack))
        .Call([this, index] {
            hexes[index].isGrowing = false;
            ApplyAllMaterialChanges();
        });
}

void WorldMaterialManager::UpdateHexScale(std::size_t index, float scale) {
    hexes.at(index).scale = scale;
    ApplyHexMaterialChanges();
}

void WorldMaterialManager::ApplyAllMaterialChanges() {
    const Vec3 centre = node->StagePosition();
    coast.material.Set("_WorldCenter", {centre.x, centre.y, centre.z, 0});
    CutPlane();
    ApplyHexMaterialChanges();
}

void WorldMaterialManager::ApplyHexMaterialChanges() {
    std::array<float, 32> packedPositions{};
    for (std::size_t i = 0; i < std::min(hexes.size(), MAX_POSITIONS); ++i)
        std::ranges::copy(std::array{hexes[i].middle.x, hexes[i].middle.y, hexes[i].scale}, &packedPositions[3 * i]);
    coast.material.Set("_Positions", packedPositions);
    coast.material.Set("_NumPositions", {packedPositions.size()});

    targetRenderer->submeshes.clear();
    for (const Submesh* part : {&water, &land, &coast})
        if (part->mesh && !part->mesh->indices.empty()) targetRenderer->submeshes.push_back(*part);
}

// ---- which part of the plane is what ----

// Counted in whole steps, so that neighbours have exactly the same corners and no pixel falls between them.
static std::array<Vec2, 6> CornersOf(HexCoord field, float share = 1) {
    constexpr Vec2 step{hexSize / 2, hexSize * std::numbers::sqrt3_v<float> / 2};
    std::array<Vec2, 6> corners{{{2, 0}, {1, 1}, {-1, 1}, {-2, 0}, {-1, -1}, {1, -1}}};
    const Vec2 middle{3.0f * field.Q(), 2.0f * field.R() + field.Q()};
    for (Vec2& corner : corners) corner = (middle + corner * share) * step;
    return corners;
}

static std::set<HexCoord> WithNeighbors(const std::set<HexCoord>& fields) {
    std::set<HexCoord> grown = fields;
    for (const HexCoord field : fields)
        for (const HexCoord neighbor : AreaController::GetHexNeighbors(field)) grown.insert(neighbor);
    return grown;
}

// All that lie wholly or partly in the rectangle, and a few more.
static std::vector<HexCoord> FieldsOver(Rect rect) {
    std::vector<HexCoord> fields;
    const auto column = [](float x) { return static_cast<int>(std::lround(x / (1.5f * hexSize))); };
    for (int q = column(rect.min.x) - 1; q <= column(rect.max.x) + 1; ++q) {
        const auto row = [&](float z) { return HexCoord::At({1.5f * hexSize * q, 0, z}, hexSize).R(); };
        for (int r = row(rect.min.y) - 1; r <= row(rect.max.y) + 1; ++r) fields.emplace_back(q, r);
    }
    return fields;
}

void WorldMaterialManager::CutPlane() {
    constexpr float insideTheLip = 0.92f, nearby = 3 * hexSize, horizon = 300;
    std::map<HexCoord, std::size_t> areas;
    std::set<HexCoord> island;
    Rect around{};
    for (std::size_t i = 0; i < hexes.size(); ++i) {
        const auto [x, z] = hexes[i].middle;
        const HexCoord field = HexCoord::At({x, 0, z}, hexSize);
        areas[field] = i;
        island.insert(field);
        around = {{std::min(around.min.x, x), std::min(around.min.y, z)},
                  {std::max(around.max.x, x), std::max(around.max.y, z)}};
    }
    around = around.Without(Edges{1, 1, 1, 1} * -nearby);
    const std::set<HexCoord> shore = WithNeighbors(island);

    GroundMesh waterMesh, landMesh, coastMesh;
    waterMesh.AddRing(CornersOf(around.Without(Edges{1, 1, 1, 1} * -horizon)), CornersOf(around));
    for (const HexCoord field : FieldsOver(around)) {
        const auto area = areas.find(field);
        if (area == areas.end() || hexes[area->second].isGrowing) {
            (shore.contains(field) ? coastMesh : waterMesh).AddConvex(CornersOf(field));
        } else if (area->second >= MAX_POSITIONS) {
            landMesh.AddConvex(CornersOf(field));
        } else {
            landMesh.AddConvex(CornersOf(field, insideTheLip));
            coastMesh.AddRing(CornersOf(field), CornersOf(field, insideTheLip));
        }
    }
    water.mesh = waterMesh.Finish();
    land.mesh = landMesh.Finish();
    coast.mesh = coastMesh.Finish();
}

// ---- indoors ----

void TiledFloor::OnCreated() {
    GroundMesh floor;
    floor.AddConvex(CornersOf(extent));
    node->Get<MeshRenderer>()->submeshes = {{floor.Finish(), Use<AreaMapperController>().TileMaterial(tile)}};
}

}  // namespace Kelmo::Junior
