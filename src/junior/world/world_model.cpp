/*
 * Ties the server's JSON to the models of a world and works out what they don't store directly:
 * block counts, an area's place and completion, and the enums behind the texts.
 */
#include "junior/world/world_model.h"
#include "junior/common/service.h"
#include "junior/common/utilities.h"

namespace Kelmo::Junior {

DESCRIBE(Pattern, json<&T::audio_url, &T::grid_blocks>())
DESCRIBE(AreaModel,
    json<&T::element_id, &T::coordinate, &T::pattern, &T::unlock_area_href, &T::complete_area_href>(),
    json<&T::required_curiosity_points, &T::id, &T::element>())
DESCRIBE(WorldModel,
    json<&T::theme, &T::build_type, &T::id, &T::areas, &T::build_blocks, &T::reactions_href, &T::type>(),
    json<&T::sfx_background_audio_url, &T::first_time_visit_home>())
DESCRIBE(VideoModel, json<&T::video_url, &T::preview_image_url>())
DESCRIBE(HouseModel, extends<WorldModel>(), json<&T::videos, &T::world_portal>())

void Read(const JsonValue& value, PatternBlockEntry& entry) {
    const Json& json = value.AsObject();
    entry = {ValueAt<int>(json, "x"), ValueAt<int>(json, "y"), ValueAt<int>(json, "build_block_id")};
}

BlockCounts Pattern::Needs() const {
    BlockCounts needs;
    // Two entries with block 7 give a count of 2 under the key 7.
    for (const PatternBlockEntry& entry : grid_blocks) ++needs[entry.build_block_id];
    return needs;
}

HexCoord AreaModel::Coord() const {
    // A chosen field goes before the one that the server sent.
    if (chosen) return *chosen;
    if (Unlocked()) return {coordinate[0], coordinate[1]};
    // The caller then gets (0, 0), which is also a real field, so only the log tells the two
    // apart.
    Log().Error("Coordinates not assigned to AreaModel");
    return {};
}

bool AreaModel::IsCompleted() const {
    const bool leadsToCompletedWorld =
        element && (element->is_completed ||
                    (element->total_areas != 0 && element->completed_areas >= element->total_areas));
    return !complete_area_href || leadsToCompletedWorld;
}

void AreaModel::KeepChosenCoord() {
    // From here on Unlocked() is true as well. Without a choice nothing changes.
    if (chosen) coordinate = {chosen->Q(), chosen->R()};
}

EWorldType WorldModel::WorldType() const { return ParseEnum(type, EWorldType::regular); }

EThemeId WorldModel::Theme() const { return ParseEnum(theme, EThemeId::grass); }

EBuildType WorldModel::BuildType() const { return ParseEnum(build_type, EBuildType::none); }

}  // namespace Kelmo::Junior
