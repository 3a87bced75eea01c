/*
 * Keeps the patterns of the areas that want a signpost and compares them with the blocks on the
 * grid. Until AssignWorldPatterns has run there is nothing to match. The sounds arrive in the
 * patterns later, as their loads finish.
 */
#include "junior/building/pattern_controller.h"
#include "junior/cache/runtime_asset_controllers.h"

namespace Kelmo::Junior {

void PatternController::AssignWorldPatterns(const WorldModel& world) {
    patterns.clear();
    for (const Ref<AreaModel>& area : world.areas)
        if (area->ShouldSpawnSignpost()) patterns.push_back(area->pattern);
    DownloadPatternAudioClips();
}

void PatternController::DownloadPatternAudioClips() {
    for (const Ref<Pattern>& pattern : patterns) {
        if (!pattern->HasAudio()) continue;
        // The callback holds the pattern itself, so a sound that comes after the list was replaced
        // still has a place to go.
        Use<RuntimeAudioController>().Load(pattern->audio_url, [pattern](const Ref<AudioClip>& clip) {
            pattern->AudioClip = clip;
            if (!clip) Log().Error("[Pattern] Failed to load audio for pattern");
        });
    }
}

int PatternController::GetLargestPatternLength() const {
    std::size_t largest = 3;
    for (const Ref<Pattern>& pattern : patterns) largest = std::max(largest, pattern->grid_blocks.size());
    return static_cast<int>(largest);
}

// With the pattern's first block on that cell; empty unless all its blocks are there.
static GridEntries MatchAt(Cell anchor, const Pattern& pattern, const GridEntries& grid) {
    // With the first block at (1, 0) and the anchor at (4, 2) the shift is (3, 2), so a block at
    // (2, 0) is looked for at (5, 2). The pattern must have a block.
    const Cell shift = anchor - pattern.grid_blocks.front().PatternBlockPosition();
    GridEntries matched;
    for (const PatternBlockEntry& block : pattern.grid_blocks) {
        const auto found = std::ranges::find(grid, block.PatternBlockPosition() + shift, &GridBlockEntry::gridPosition);
        if (found == grid.end() || found->model->ReferenceID() != block.build_block_id) return {};
        matched.push_back(*found);
    }
    return matched;
}

std::optional<PatternController::Match> PatternController::TryMatch(const GridEntries& grid) const {
    for (const Ref<Pattern>& pattern : patterns) {
        if (!pattern->GetElement()) continue;  // it would use up the child's blocks for nothing
        // Each block takes a turn as the anchor, since other blocks may have been laid first. An
        // earlier pattern wins over a later one.
        for (const GridBlockEntry& anchor : grid)
            if (GridEntries matched = MatchAt(anchor.gridPosition, *pattern, grid); !matched.empty())
                return Match{pattern, std::move(matched)};
    }
    return std::nullopt;
}

}  // namespace Kelmo::Junior
