#include "mission/endscreen/feature_unlocked_section.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeatureUnlockedSection,
    property<&T::featureImage, &T::title, &T::news>(),
    on<&T::HurryUp>("cmd://mission-endscreen/skip"))

void FeatureUnlockedSection::ApplyModel(const FeatureUnlockedModel& feature) {
    featureImage->ApplyModel(feature.image_url);
    title->text = feature.title;
    isHurried = false;
}

void FeatureUnlockedSection::Entering() {
    if (!isHurried) node->scale = {0, 0, 1};
}

void FeatureUnlockedSection::HurryUp() {
    isHurried = true;
    Appear();
}

void FeatureUnlockedSection::Appear() {
    Animate(EndsWhen::SwitchedOff).Append(ScaleTo(*node, 1, 0.3f, ease::OutBack));
}

void FeatureUnlockedSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    Appear();
    Animate(EndsWhen::SwitchedOff)
        .Wait(0.2f)
        .Append(ScaleTo(*news, 1.3f, 0.15f, ease::OutCubic))
        .Append(ScaleTo(*news, 1, 0.3f, ease::OutBack))
        .WhenDone(std::move(finishedAnimationCallback));
}

}  // namespace Kelmo::App::Mission
