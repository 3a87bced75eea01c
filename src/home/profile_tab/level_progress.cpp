#include "home/profile_tab/level_progress.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LevelProgress,
    inject<&T::player, &T::babel>(),
    child<&T::badge>(), child<&T::number>(), child<&T::caption>(), child<&T::bar>("experience"),
    on<&T::Show>("cmd://playerdata/updated"))

// It grows richer with the level.
static std::string BadgeOf(int level) {
    for (const int step : {50, 25, 10})
        if (level >= step) return FormatText("badges/level-{0}", step);
    return "badges/level-1";
}

void LevelProgress::Show() {
    badge->sprite = node->stage.Shared<Sprites>().Get(BadgeOf(player->xp_level));
    number->text = std::to_string(player->xp_level);
    caption->text = babel->GetText("Level {0}", player->xp_level);
    bar->UpdateProgress(std::clamp(player->NextLevelProgress(), 0.0f, 1.0f));
}

}  // namespace Kelmo
