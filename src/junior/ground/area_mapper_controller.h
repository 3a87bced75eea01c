// What the islands of each theme look like: island_themes.json.
#pragma once

#include "engine/drawing/material.h"
#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

// A tuft of grass, a stone, a lantern: at its place from the middle of an area.
class SceneryItem : public Object {
    DESCRIBED
public:
    std::string picture;
    float x = 0, z = 0;
    bool isTall = false;  // would hide what stands behind it
};

class AreaTemplate : public Object {
    DESCRIBED
public:
    std::optional<EThemeId> themeID;
    std::vector<std::vector<Ref<SceneryItem>>> scenery;  // the areas of an island take these sets in turn
    std::string afloat;                                  // drifts beside the land
};

class GroundMaterial : public Object {
    DESCRIBED
public:
    std::string top, around;                    // the tiles of the land and of the water
    std::map<std::string, std::string> colors;  // of the coast, by the names that its shader has for them
    float cliffDepth = 1;
    float foamWobble = 0;
};

class ThemeAssetPair : public Object {
    DESCRIBED
public:
    EThemeId eThemeId = EThemeId::grass;
    Ref<GroundMaterial> asset;
};

namespace ThemeAssetPairExtensions {
// Of two pairs with the same theme the later one holds.
std::map<EThemeId, Ref<GroundMaterial>> BuildLookup(const std::vector<Ref<ThemeAssetPair>>&);
}  // namespace ThemeAssetPairExtensions

class IslandThemes : public Asset {
    DESCRIBED
public:
    std::vector<Ref<AreaTemplate>> templates;
    std::vector<Ref<ThemeAssetPair>> worldMaterials;
};

class AreaMapperController : public Service {
public:
    using Service::Service;

    // Null where the theme has none.
    Ref<AreaTemplate> TryGetTemplateByThemeId(EThemeId) const;
    Ref<GroundMaterial> TryGetWordMaterialByThemeId(EThemeId) const;

    Material TileMaterial(const std::string& picture);  // repeats it; its pixels are drawn once and kept

private:
    void OnLoaded() override;
    void AddTemplate(const Ref<AreaTemplate>&);

    std::map<EThemeId, Ref<AreaTemplate>> templates;
    std::map<EThemeId, Ref<GroundMaterial>> worldMaterials;
    std::map<std::string, std::shared_ptr<Texture>> tiles;
};

}  // namespace Kelmo::Junior
