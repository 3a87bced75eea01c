/*
 * Draws the ground of a world as one plane cut into open water, inner land and strips of coast, so
 * that the costly shaders run only on the strips. SetMaterial and SetAreaProperties only store;
 * ApplyAllMaterialChanges cuts the plane anew and then hands the pieces to the renderer. While an
 * area grows, only its scale is passed on and the cut stays as it is. An index into hexes names an
 * area throughout, also in the strips. TiledFloor uses the same tiles for a plain floor indoors.
 */
#include "junior/ground/world_material_manager.h"
#include "engine/scene/setting.h"
#include "junior/world/area_controller.h"

#include <ranges>

namespace Kelmo::Junior {

DESCRIBE(WorldMaterialManager, extends<Component>(), child<&T::targetRenderer>("surface"))
DESCRIBE(TiledFloor, extends<Component>(), property<&T::tile, &T::extent>())

static constexpr float hexSize = AreaController::HexSize, apothem = hexSize * std::numbers::sqrt3_v<float> / 2;

// ToHexagon mirrors a point into the wedge of one side, measures to that side and takes off the
// corner radius, four layers at a time. The coast uses the four for top, turf, cliff and foot,
// each shifted further along z. The lip starts 0.24 inside an edge that lies 0.15 outside the
// field, so 0.09 within the field's own side. Dividing by fwidth makes each border about one pixel
// soft.
static const std::string commonCode = R"(
uniform float _Positions[32], _NumPositions;  // x, z and scale of each area nearby; a scale of 0 ends them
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

vec3 Top(float toEdge, float sharpness) {
    return mix(texture(secondPicture, uv).rgb, lip, 0.7 * clamp(0.5 + (toEdge + 0.24) * sharpness, 0.0, 1.0));
})";

// The lighter edge of one area, within its own field.
static const std::string rimCode = commonCode + R"(
vec4 Shade() {
    vec2 p = worldPosition.xz - _WorldCenter.xz - vec2(_Positions[0], _Positions[1]);
    return vec4(Top(ToHexagon(p.x, vec4(p.y), 1.0).x, 1.0 / fwidth(p.y)), 1.0);
})";

// Paints from the water upwards. The cliff is the land again, moved towards the camera.
static const std::string coastCode = commonCode + R"(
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
    vec2 within = clamp(0.5 - vec2(shore - 1.15, shore - 0.3 - foamWobble) / fwidth(shore), 0.0, 1.0);

    vec3 seen = mix(mix(texture(picture, uv).rgb, shallow, within.x), foam, within.y);
    seen = mix(mix(mix(seen, cliffFoot, on.w), cliff, on.z), turf, on.y);
    return vec4(mix(seen, Top(land.x, sharpness), on.x), 1.0);
})";

// Has to stay below the strings: statics of one file are made in the order they are written, and
// c_str() needs a finished string.
static const Shader rimShader{rimCode.c_str()}, coastShader{coastCode.c_str()};

// Needs ApplyAllMaterialChanges afterwards: the renderer holds copies of the materials, the two
// widths decide how the coast is cut, and the fresh coastMaterial has lost its _WorldCenter.
void WorldMaterialManager::SetMaterial(const GroundMaterial& ground) {
    water.material = Use<AreaMapperController>().TileMaterial(ground.around);
    land.material = Use<AreaMapperController>().TileMaterial(ground.top);

    cliffDepth = ground.cliffDepth;
    // 0.15 of overlap and 1.15 of shallows make 1.3, and the rest is margin. Each wave moves the
    // shore by up to foamWobble, so a wobble of 0.1 gives 1.55. If the shader's numbers change,
    // this has to follow.
    shallowsWidth = 1.35f + 2 * ground.foamWobble;  // the shader's overlap and shallows, and its two waves

    coastMaterial = water.material;
    coastMaterial.secondPicture = land.material.picture;
    coastMaterial.Set("hexSize", {hexSize});
    coastMaterial.Set("cliffDepth", {ground.cliffDepth});
    coastMaterial.Set("foamWobble", {ground.foamWobble});
    // The names must be those of the shader's uniforms, such as turf or cliffFoot. A colour that
    // cannot be read becomes the default one.
    for (const auto& [name, hex] : ground.colors) {
        const Color color = ColorFromHex(hex).value_or(Color());
        coastMaterial.Set(name, {color.r, color.g, color.b});
    }
}

// Fill the indices without gaps: resize adds entries in between, and AreaOn would take those for
// areas too.
void WorldMaterialManager::SetAreaProperties(std::size_t index, Vec2 xAndZ, float scale) {
    if (index >= hexes.size()) hexes.resize(index + 1);
    hexes[index] = {HexCoord::At({xAndZ.x, 0, xAndZ.y}, hexSize), xAndZ, scale};
}

// The area must have been set before, as at() throws otherwise. ApplyAllMaterialChanges has to
// follow this call, so that the field is cut as coast while it grows; the steps of the animation
// do not cut. At the end the field is cut once more, now as land.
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
    coastMaterial.Set("_WorldCenter", {centre.x, centre.y, centre.z, 0});
    // Comes first because it refills the list of strips that the next call reads.
    CutPlane();
    ApplyHexMaterialChanges();
}

void WorldMaterialManager::ApplyHexMaterialChanges() {
    std::vector<Submesh>& submeshes = targetRenderer->submeshes = {water, land};
    for (const auto& [mesh, shader, areas] : coast) {
        // A strip touches at most seven areas, six neighbours and one growing on the field itself,
        // which makes 21 floats. The zeros that remain act as the scale of 0 that ends the list in
        // the shader, so the whole length can be passed as _NumPositions.
        std::array<float, 3 * MAX_POSITIONS + 2> packedPositions{};
        for (float* next = packedPositions.data(); const std::size_t index : areas) {
            const Hex& hex = hexes[index];
            next = std::ranges::copy(std::array{hex.middle.x, hex.middle.y, hex.scale}, next).out;
        }
        // Each strip gets its own copy of the material, since its positions differ from those of
        // the others.
        Material& material = submeshes.emplace_back(Submesh{mesh, coastMaterial}).material;
        material.shader = shader;
        material.Set("_Positions", packedPositions);
        material.Set("_NumPositions", {packedPositions.size()});
    }
}

// ---- which part of the plane is what ----

// Counted in whole steps, so that neighbours have exactly the same corners and no pixel falls between them.
static std::array<Vec2, 6> CornersOf(HexCoord field, float share = 1) {
    // Field q 1, r 0 has its middle at 3, 1, so its corner 3 is at 1, 1, exactly corner 1 of field
    // 0, 0. A share below 1 draws the corners towards the middle, and 0 puts them all on it.
    constexpr Vec2 step{hexSize / 2, apothem};
    std::array<Vec2, 6> corners{{{2, 0}, {1, 1}, {-1, 1}, {-2, 0}, {-1, -1}, {1, -1}}};
    const Vec2 middle{3.0f * field.Q(), 2.0f * field.R() + field.Q()};
    for (Vec2& corner : corners) corner = (middle + corner * share) * step;
    return corners;
}

// All that lie wholly or partly in the rectangle, and a few more.
static std::vector<HexCoord> FieldsOver(Rect rect) {
    std::vector<HexCoord> fields;
    const auto column = [](float x) { return static_cast<int>(std::lround(x / (1.5f * hexSize))); };
    for (int q = column(rect.min.x) - 1; q <= column(rect.max.x) + 1; ++q) {
        // Rows shift with the column, so each column works out its own range at the x of its
        // middle.
        const auto row = [&](float z) { return HexCoord::At({1.5f * hexSize * q, 0, z}, hexSize).R(); };
        for (int r = row(rect.min.y) - 1; r <= row(rect.max.y) + 1; ++r) fields.emplace_back(q, r);
    }
    return fields;
}

void WorldMaterialManager::CutPlane() {
    // A field beside an area reaches three apothems from the area's middle, about 2.6 hexSize, so
    // 3 keeps the whole coast inside the rectangle that is cut into fields.
    constexpr float nearby = 3 * hexSize, horizon = 300;
    // Starts at the origin, which is therefore always inside, also when there are no areas.
    Rect around{};
    for (const auto [x, z] : hexes | std::views::transform(&Hex::middle))
        around = {{std::min(around.min.x, x), std::min(around.min.y, z)},
                  {std::max(around.max.x, x), std::max(around.max.y, z)}};
    // Negative edges widen the rectangle.
    around = around.Without(Edges{1, 1, 1, 1} * -nearby);

    GroundMesh waterMesh, landMesh;
    coast.clear();
    waterMesh.AddRing(CornersOf(around.Without(Edges{1, 1, 1, 1} * -horizon)), CornersOf(around));
    for (const HexCoord field : FieldsOver(around)) {
        const std::optional<std::size_t> area = AreaOn(field);
        // A growing area does not yet fill its field, so that field is still cut as water.
        area && !hexes[*area].isGrowing ? CutLand(field, *area, landMesh) : CutWater(field, waterMesh);
    }
    water.mesh = waterMesh.Finish();
    land.mesh = landMesh.Finish();
}

std::optional<std::size_t> WorldMaterialManager::AreaOn(HexCoord field) const {
    const auto found = std::ranges::find(hexes, field, &Hex::field);
    return found == hexes.end() ? std::nullopt : std::optional(found - hexes.begin());
}

// An area covers all of its field; the shader has only its lip to paint.
void WorldMaterialManager::CutLand(HexCoord field, std::size_t area, GroundMesh& landMesh) {
    constexpr float insideTheLip = 0.92f;
    GroundMesh rim;
    rim.AddRing(CornersOf(field), CornersOf(field, insideTheLip));
    // The rim shader reads only the first position, so the area itself is all it needs.
    coast.push_back({rim.Finish(), &rimShader, {area}});
    landMesh.AddConvex(CornersOf(field, insideTheLip));
}

// How far the shader paints into a free field from one of its sides, as a share of the way to its middle.
float WorldMaterialManager::CoastWidth(HexCoord field, int side) const {
    const std::optional<std::size_t> area = AreaOn(field.Neighbor(side));
    if (!area) return 0;
    if (hexes[*area].isGrowing) return 1;  // it overshoots
    // The cliff is painted towards the camera, so it reaches into this field only from land on its
    // far side: fully from straight behind, by half from the two slanting sides behind, and not at
    // all from the others.
    const float facesCamera = std::max(0.0f, HexCoord::Directions[side].ToWorldPosition(1).Normalized().z);
    return std::min(1.0f, (shallowsWidth + cliffDepth * facesCamera) / apothem);
}

// Along the land lies a band of coast, and inside that open water. A field on which an area grows is all coast.
void WorldMaterialManager::CutWater(HexCoord field, GroundMesh& waterMesh) {
    const std::optional<std::size_t> growing = AreaOn(field);
    // A set, so that an area is passed to the shader once and in a steady order.
    std::set<std::size_t> areas;
    if (growing) areas.insert(*growing);
    for (const HexCoord neighbor : AreaController::GetHexNeighbors(field))
        if (const auto area = AreaOn(neighbor)) areas.insert(*area);
    if (areas.empty()) return waterMesh.AddConvex(CornersOf(field));

    std::array<Vec2, 6> inner;
    for (int corner = 0; corner < 6; ++corner) {  // it lies between the side of its number and the next
        // A corner belongs to two sides and takes the wider band, so that neither is cut short;
        // corner 5 looks at sides 5 and 0. Where both are 0, the strip closes to a point at the
        // corner.
        const float width = growing ? 1 : std::max(CoastWidth(field, corner), CoastWidth(field, (corner + 1) % 6));
        inner[corner] = CornersOf(field, 1 - width)[corner];
    }
    // Cut as six triangles from the middle, because corners drawn in by different shares need not
    // form a convex shape. When an area grows here, they all shrink to nothing.
    for (int corner = 0; corner < 6; ++corner)
        waterMesh.AddConvex(std::array{CornersOf(field, 0)[0], inner[corner], inner[(corner + 1) % 6]});
    GroundMesh shore;
    shore.AddRing(CornersOf(field), inner);
    coast.push_back({shore.Finish(), &coastShader, std::move(areas)});
}

// ---- indoors ----

void TiledFloor::OnCreated() {
    // Tile and extent are read once, when the floor is made. The pattern counts from the node's
    // origin, so a floor 16 wide shows two tiles across.
    GroundMesh floor;
    floor.AddConvex(CornersOf(extent));
    node->Get<MeshRenderer>()->submeshes = {{floor.Finish(), Use<AreaMapperController>().TileMaterial(tile)}};
}

}  // namespace Kelmo::Junior
