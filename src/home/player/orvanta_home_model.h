// What the server has told of the child's home since the app began, without being asked.
#pragma once

#include "engine/drawing/sprite.h"
#include "home/content/home_widgets.h"
#include "home/player/banner_tile_model.h"

namespace Kelmo {

class EmptyHomeModel : public Object {
    DESCRIBED
public:
    std::string title, body, image_url;
    Ref<Sprite> sprite;  // of that address
};

class Dictavo : public Object {
    DESCRIBED
public:
    bool show_provider_nag_screen = false;  // before a list of categories
};

class OrvantaHomeModel : public Object {
    DESCRIBED
public:
    bool HasEmptyHomeImage() const { return empty_home && !empty_home->image_url.empty(); }
    void Reset();  // what belongs to one child

    Ref<App::Mission::GoalModel> goal;
    Ref<App::Mission::WeekendBonusModel> weekend_streak;
    Ref<EmptyHomeModel> empty_home;
    std::vector<Ref<BannerTileModel>> banners;
    Ref<Dictavo> dictavo;
};

}  // namespace Kelmo
