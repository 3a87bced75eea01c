#include "home/profile_tab/level_progress.h"
#include "core/signals/home_signals.h"
#include "engine/scene/setting.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo {

DESCRIBE(LevelProgress,
    inject<&T::player, &T::babel>(),
    child<&T::badge>(), child<&T::number>(), child<&T::caption>(), child<&T::bar>("experience"),
    on<&T::Show>(HomeSignals::cmd_playerdata_updated))

void LevelProgress::Show() {
    badge->sprite = node->stage.Shared<Sprites>().Get(LargeBadgeOf(player->xp_level));
    number->text = std::to_string(player->xp_level);
    caption->text = babel->GetText("Level {0}", player->xp_level);
    bar->UpdateProgress(std::clamp(player->NextLevelProgress(), 0.0f, 1.0f));
}

}  // namespace Kelmo
