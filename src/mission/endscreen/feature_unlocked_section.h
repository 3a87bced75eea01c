// What the child may use from now on.
#pragma once

#include "engine/text/text.h"
#include "home/content/unlocked_features.h"
#include "ui/containers/section.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

class FeatureUnlockedSection : public Component, public ISection {
    DESCRIBED
public:
    void ApplyModel(const FeatureUnlockedModel&);
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;

private:
    Ref<ContentImage> featureImage;
    Ref<Text> title;
    Ref<Node> news;  // says that it is new
};

}  // namespace Kelmo::App::Mission
