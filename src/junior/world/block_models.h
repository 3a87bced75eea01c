// The blocks that a world builds with: as the server sends them, and the two kinds that they are turned into.
#pragma once

#include "engine/drawing/color.h"
#include "engine/drawing/sprites.h"
#include "engine/objects/json.h"
#include "engine/sound/audio_clip.h"
#include "junior/world/references.h"

#include <map>

namespace Kelmo::Junior {

enum class EBuildType { none = -1, shapes, graphemes };
enum class ShapeType { Circle, Square, Triangle, Hexagon, Star, Oval, Rectangle };

class ColorModel : public Object {
    DESCRIBED
public:
    Engine::Color Color() const;  // transparent black where `hex` is no colour

    std::string hex;
};

class BuildingBlockModel : public Object, public IReference, public IWorldPosition {
    DESCRIBED
public:
    int ReferenceID() const override { return id; }
    virtual Engine::Color Color() const;
    bool HasAudio() const { return !audio_url.empty(); }

    int id = 0;
    std::string type;  // a ShapeType
    Ref<ColorModel> color;
    std::string text;
    std::string audio_url;
    Ref<Engine::AudioClip> AudioClip;  // once it has arrived
};

struct ShapeSpriteEntry {
    Ref<Sprite> sprite;  // white, to be tinted
    Ref<Sprite> edge;    // a little larger, to lie under it
};

class ShapeSpriteMap {
public:
    explicit ShapeSpriteMap(Sprites& sprites) { InitMap(sprites); }

    // Where there is none, these log an error and give an empty entry.
    ShapeSpriteEntry GetSprite(const std::string& shapeName) const;
    ShapeSpriteEntry GetSprite(ShapeType) const;

private:
    void InitMap(Sprites&);

    std::map<ShapeType, ShapeSpriteEntry> typeToSpriteMap;
};

class ShapeBlockModel : public BuildingBlockModel {
public:
    ShapeBlockModel(const BuildingBlockModel& sent, const ShapeSpriteMap&);

    Engine::Color TryGetColor() const;  // logs an error and gives transparent black where there is none
    Engine::Color Color() const override { return TryGetColor(); }
    void SetColor(Engine::Color value) { color_cached = value; }

    Ref<Sprite> Shape, Edge;

private:
    mutable std::optional<Engine::Color> color_cached;
};

class GraphemeBlockModel : public BuildingBlockModel {
public:
    explicit GraphemeBlockModel(const BuildingBlockModel& sent);

    const std::string& GraphemeText() const { return text; }
};

}  // namespace Kelmo::Junior
