// Lets coins fly from one place on the stage to another, one after the other.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/pool_builder.h"
#include "engine/drawing/picture.h"

namespace Kelmo::App::CardMission {

struct RewardFlight {
    int count = 0;
    float offsetTime = 0, flyTime = 0;  // between two of them, and of each
    Vec3 start, end;
    std::function<void()> coinStart, coinEnd, onComplete;  // each may be null
};

class FlyingRewardManager : public BehaviourV2 {
    DESCRIBED
public:
    void Animate(const RewardFlight&);  // without any coin, it is complete at once
    void StopAllAnimations();           // all arrive now

private:
    void AfterAwake() override;
    Sequence& Fly(const RewardFlight&, float wait);

    std::string rewardTemplate;
    Ref<Node> target;  // the parent of the coins
    std::optional<PoolBuilder<Picture>> rewardPool;
    std::vector<Ref<Sequence>> flights;
};

}  // namespace Kelmo::App::CardMission
