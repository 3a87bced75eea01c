// A reward that is counted up: coins, after a mission or out of a chest.
#pragma once

#include "engine/text/text.h"
#include "ui/containers/section.h"
#include "ui/images/image_reference.h"

namespace Kelmo::App::Mission {

struct RewardSectionModel {
    ImagesEnum rewardIcon = ImagesEnum::Coin;
    int value = 0;
    float animationTime = 0;  // seconds in which it is counted, all but the last one
};

class RewardSection : public BehaviourV2, public ISection {
    DESCRIBED
public:
    void ApplyModel(const RewardSectionModel&);
    int Value() const { return model.value; }
    void Entering() override;
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;

private:
    void ShowAmount(int);

    Ref<ImageReference> imageReference;
    Ref<Text> amount;
    RewardSectionModel model;
    Ref<Sequence> tween;
};

}  // namespace Kelmo::App::Mission
