// The place of a game's tile. Children who are not to be offered games see none.
#pragma once

#include "account/users/base_user.h"
#include "home/page/home_widget_slot.h"

namespace Kelmo::App::Mission {

class LearningGameSlot : public HomeWidgetSlot {
    DESCRIBED
protected:
    template <class Tile>
    void Offer(const Ref<RouteModel>& game) {  // null when the server has none
        const bool hasGames = user && user->engagement_challenge != BaseUser::ENGAGAEMENT_CONTROL;
        if (const Ref<Tile> tile = Show<Tile>(hasGames && game)) tile->ApplyModel(game);
    }
    void WhenUserChanged(const Ref<BaseUser>& changed) { user = changed; }  // each slot lists it among its handlers

private:
    Ref<BaseUser> user;
};

}  // namespace Kelmo::App::Mission
