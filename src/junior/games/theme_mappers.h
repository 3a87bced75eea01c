// The art that comes with the app for each theme of a game.
#pragma once

#include "junior/games/learning_game_controller.h"

#include <span>

namespace Kelmo::Junior {

struct CombinationGameMap {
    ELearningGameThemeId ThemeId;
    const char *BackgroundImage, *SourceParent;  // names of sprites; the second is what the child's things lie on
};

class ThemeMapper {
public:
    explicit ThemeMapper(std::span<const CombinationGameMap> maps) : maps(maps) {}

    const CombinationGameMap* GetTemplateByThemeId(ELearningGameThemeId) const;  // the first; null when there is none

private:
    std::span<const CombinationGameMap> maps;
};

struct CombinationGameThemeMapperController : ThemeMapper {
    CombinationGameThemeMapperController();
};

// A matching game that is played takes its pictures from the server instead.
struct MatchingGameThemeMapperController : ThemeMapper {
    MatchingGameThemeMapperController();
};

}  // namespace Kelmo::Junior
