// What the child may use from now on. It comes after the level that has opened it, or at once for who skips the show.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "home/content/unlocked_features.h"
#include "ui/containers/section.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

class FeatureUnlockedSection : public BehaviourV2, public ISection {
    DESCRIBED
public:
    void ApplyModel(const FeatureUnlockedModel&);
    void Entering() override;
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;

private:
    void Appear();
    void HurryUp();

    Ref<ContentImage> featureImage;
    Ref<Text> title;
    Ref<Node> news;  // says that it is new
    bool isHurried = false;
};

}  // namespace Kelmo::App::Mission
