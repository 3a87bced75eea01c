/*
 * Turns the island_themes asset into lookups by theme, and pictures into repeating tile materials.
 * OnLoaded fills the lookups for templates and ground materials, so queries find nothing before it
 * has run. Tiles are made on demand instead and kept by picture name.
 */
#include "junior/ground/area_mapper_controller.h"
#include "core/utilities/extensions.h"
#include "engine/world/mesh_renderer.h"

namespace Kelmo::Junior {

DESCRIBE(SceneryItem, json<&T::picture, &T::x, &T::z, &T::isTall>())
DESCRIBE(AreaTemplate, json<&T::themeID, &T::scenery, &T::afloat>())
DESCRIBE(GroundMaterial, json<&T::top, &T::around, &T::colors, &T::cliffDepth, &T::foamWobble>())
DESCRIBE(ThemeAssetPair, json<&T::eThemeId, &T::asset>())
DESCRIBE(IslandThemes, extends<Asset>(), json<&T::templates, &T::worldMaterials>())

std::map<EThemeId, Ref<GroundMaterial>> ThemeAssetPairExtensions::BuildLookup(
    const std::vector<Ref<ThemeAssetPair>>& pairs) {
    std::map<EThemeId, Ref<GroundMaterial>> lookup;
    for (const Ref<ThemeAssetPair>& pair : pairs) {
        // A pair without an asset is skipped, so it does not wipe out an earlier good one: grass
        // with A and then grass with null leaves A.
        if (pair->asset)
            lookup[pair->eThemeId] = pair->asset;
        else
            Log().Error("Asset {0} for id {1} is null!", "GroundMaterial", pair->eThemeId);
    }
    return lookup;
}

void AreaMapperController::OnLoaded() {
    const Ref<IslandThemes> themes = stage.assets.Get<IslandThemes>("island_themes");
    for (const Ref<AreaTemplate>& each : themes->templates) AddTemplate(each);
    worldMaterials = ThemeAssetPairExtensions::BuildLookup(themes->worldMaterials);
}

void AreaMapperController::AddTemplate(const Ref<AreaTemplate>& added) {
    if (!added->themeID) return Log().Error("Prefab is null or has invalid theme ID");
    // try_emplace keeps the first template of a theme and only warns about the next, the reverse
    // of BuildLookup.
    if (!templates.try_emplace(*added->themeID, added).second)
        Log().Warning("Duplicate theme Id: {0} when adding prefab: {1}!", *added->themeID, *added);
}

Ref<AreaTemplate> AreaMapperController::TryGetTemplateByThemeId(EThemeId theme) const {
    return GetValueOrDefault(templates, theme);
}

Ref<GroundMaterial> AreaMapperController::TryGetWordMaterialByThemeId(EThemeId theme) const {
    return GetValueOrDefault(worldMaterials, theme);
}

// Blended, so that it leaves no depth behind: it would cut off the toes of what leans back on it.
Material AreaMapperController::TileMaterial(const std::string& picture) {
    // A reference into the map, so that the assignment below fills the cache. Materials for the
    // same picture share one texture.
    std::shared_ptr<Texture>& tile = tiles[picture];
    if (!tile) {
        tile = TextureOf(*stage.Shared<Sprites>().Find(picture), 1024);
        // GroundMesh gives coordinates beyond 1, which need a picture that repeats.
        tile->repeats = true;
    }
    return {.picture = tile, .blend = Blend::Alpha, .isTwoSided = true};
}

}  // namespace Kelmo::Junior
