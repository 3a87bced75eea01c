#include "battle/splash/list/battle_item_status_set.h"

#include "core/smart_logger.h"
#include "engine/objects/json.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BattleItemStatus,
    json<&T::name, &T::spriteEnum, &T::list_title, &T::button_text, &T::explanation_text, &T::action_url>())
DESCRIBE(BattleItemStatusSet, json<&T::statuses>())

Ref<BattleItemStatus> BattleItemStatusSet::NameToStatus(const std::string& name) const {
    const auto found = std::ranges::find_if(statuses, [&](const auto& status) { return status->name == name; });
    return found == statuses.end() ? nullptr : *found;
}

ImagesEnum BattleItemStatusSet::NameToSprite(const std::string& name) const {
    if (const Ref<BattleItemStatus> status = NameToStatus(name)) return status->spriteEnum;
    SmartLogger::GetLogger<BattleItemStatusSet>().Error("Cannot find \"{0}\" in the battle item status set", name);
    return ImagesEnum::Challenge;
}

}  // namespace Kelmo::App::SplashBattle
