/*
 * Finds the pictures for a theme in one of two fixed tables. Each constructor hands its table to
 * ThemeMapper, which keeps only a span of it; the tables are static, so the span and the rows
 * handed out stay valid.
 */
#include "junior/games/theme_mappers.h"

namespace Kelmo::Junior {

using enum ELearningGameThemeId;

static constexpr CombinationGameMap combinationGameMap[] = {
    {Autumn, "junior/combination/background-autumn", "junior/combination/shelf-autumn"},
    {Beach, "junior/combination/background-beach", "junior/combination/shelf-beach"},
    {Tutorial, "junior/combination/background-tutorial", "junior/combination/shelf-tutorial"},
};

static constexpr CombinationGameMap matchingGameMap[] = {
    {Autumn, "junior/matching/background-autumn", "junior/matching/spot-autumn-visible"},
    {Beach, "junior/matching/background-beach", "junior/matching/spot-beach-visible"},
    {Tutorial, "junior/matching/background-meadow", "junior/matching/spot-meadow-visible"},
};

// Searches row by row and returns the address of the row itself. Both tables have a row for each
// of the three themes, so a new theme gives null until it gets one.
const CombinationGameMap* ThemeMapper::GetTemplateByThemeId(ELearningGameThemeId theme) const {
    const auto found = std::ranges::find(maps, theme, &CombinationGameMap::ThemeId);
    return found == maps.end() ? nullptr : &*found;
}

CombinationGameThemeMapperController::CombinationGameThemeMapperController() : ThemeMapper(combinationGameMap) {}

MatchingGameThemeMapperController::MatchingGameThemeMapperController() : ThemeMapper(matchingGameMap) {}

}  // namespace Kelmo::Junior
