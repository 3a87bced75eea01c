// A world as the server sends it: its areas, and the patterns that are built in them.
#pragma once

#include "engine/objects/event.h"
#include "junior/catalogue/element_catalogue.h"
#include "junior/client/href.h"
#include "junior/world/block_models.h"
#include "junior/world/hex_coord.h"

namespace Kelmo::Junior {

using BlockCounts = std::map<int, int>;  // by the blocks' ids

// Of a pattern or of the build grid; y counts upwards.
struct Cell {
    int x = 0, y = 0;

    friend Cell operator+(Cell a, Cell b) { return {a.x + b.x, a.y + b.y}; }
    friend Cell operator-(Cell a, Cell b) { return {a.x - b.x, a.y - b.y}; }
    friend auto operator<=>(Cell, Cell) = default;
    std::string ToString() const { return FormatText("({0}, {1})", x, y); }
};

struct PatternBlockEntry {
    int x = 0, y = 0;
    int build_block_id = 0;

    Cell PatternBlockPosition() const { return {x, y}; }
};

void Read(const JsonValue&, PatternBlockEntry&);

// Blocks that make an element when they are laid like this, anywhere on the grid.
class Pattern : public Object {
    DESCRIBED
public:
    const ElementTemplate* GetElement() const { return elementTemplate; }
    void SetElement(const ElementTemplate* element) { elementTemplate = element; }
    bool HasAudio() const { return !audio_url.empty(); }
    BlockCounts Needs() const;

    std::string audio_url;
    Ref<Engine::AudioClip> AudioClip;  // once it has arrived
    std::vector<PatternBlockEntry> grid_blocks;

private:
    const ElementTemplate* elementTemplate = nullptr;
};

class Area;

class AreaModel : public Object {
    DESCRIBED
public:
    HexCoord Coord() const;
    void SetCoord(HexCoord hex) { chosen = hex; }
    void KeepChosenCoord();                                   // as if the server had sent it
    bool Unlocked() const { return coordinate.size() == 2; }  // when the server sent it
    bool IsCompleted() const;                                 // likewise; at home, by the world behind its door
    bool ShouldSpawnSignpost() const { return pattern && !pattern->grid_blocks.empty(); }
    bool ShouldSpawnExistingElement() const { return !pattern && element_id.value_or(1) > 0; }

    int id = 0;
    std::optional<int> element_id;  // stands there, or is made by the pattern; may be one that the app does not know
    Ref<PortalModel> element;
    std::vector<int> coordinate;
    Ref<Pattern> pattern;
    Ref<Href> unlock_area_href;
    Ref<Href> complete_area_href;  // none once the server counts it as completed
    std::optional<int> required_curiosity_points;

    Event<Area&> OnSignPostCreated;

private:
    std::optional<HexCoord> chosen;
};

enum class EWorldType { home, tutorial, regular, cinema, orvanta, house };
enum class EThemeId { grass, beach, hub, autumn, snow };

class WorldModel : public Object {
    DESCRIBED
public:
    EWorldType WorldType() const;
    EThemeId Theme() const;
    EBuildType BuildType() const;

    std::optional<int> id;
    std::string type, theme, build_type;
    std::vector<Ref<AreaModel>> areas;
    std::vector<Ref<BuildingBlockModel>> build_blocks;
    Ref<Href> reactions_href;
    std::string sfx_background_audio_url;
    Ref<AudioClip> sfx_background_audio_clip;  // once it has arrived
    bool first_time_visit_home = false;
};

class VideoModel : public Object {
    DESCRIBED
public:
    std::string video_url, preview_image_url;
};

// A room of Mivo's house.
class HouseModel : public WorldModel {
    DESCRIBED
public:
    std::vector<Ref<VideoModel>> videos;
    Ref<PortalModel> world_portal;  // the way out
};

}  // namespace Kelmo::Junior
