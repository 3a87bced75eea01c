// What the list and the popup say and do for each status, in the order of the list: the asset "battle_item_statuses".
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"
#include "ui/images/images_enum.h"

namespace Kelmo::App::SplashBattle {

class BattleItemStatus : public Object {
    DESCRIBED
public:
    std::string name;
    ImagesEnum spriteEnum = ImagesEnum::NoImage;
    std::string list_title, button_text, explanation_text;  // in English; {0} is the opponent
    std::string action_url;                                 // the command of the popup's button
};

class BattleItemStatusSet : public Asset {
    DESCRIBED
public:
    Ref<BattleItemStatus> NameToStatus(const std::string& name) const;  // null when there is none
    ImagesEnum NameToSprite(const std::string& name) const;             // that of a challenge where there is none

    std::vector<Ref<BattleItemStatus>> statuses;
};

}  // namespace Kelmo::App::SplashBattle
