// What a chest shows that has a game in it.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "mission/session/chest_reward_model.h"

namespace Kelmo::App::Mission {

class ChestGame : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ChestRewardModel&);  // and stays out of sight
    void Place();                              // as the shape of the screen wants it
    void Enter();

    Vec2 Centre() const;               // of the window into the game, which on a wide screen is at the left
    Ref<Node> RoomForButtons() const;  // on its card; null where they stand at the foot of the screen

private:
    bool IsWide() const;
    void PlaceUpright();
    void PlaceInColumns();

    Ref<Babel> babel;
    Ref<Node> scene, openChest, window, athlete;
    Ref<Node> runner, climber, runs, climbs;
    Ref<Node> upright, wide;  // the words
};

}  // namespace Kelmo::App::Mission
