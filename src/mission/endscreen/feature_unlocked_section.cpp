#include "mission/endscreen/feature_unlocked_section.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeatureUnlockedSection, property<&T::featureImage, &T::title, &T::news>())

void FeatureUnlockedSection::ApplyModel(const FeatureUnlockedModel& feature) {
    featureImage->ApplyModel(feature.image_url);
    title->text = feature.title;
}

void FeatureUnlockedSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    Animate(EndsWhen::SwitchedOff)
        .Append(ScaleTo(*news, 1.3f, 0.15f, ease::OutCubic))
        .Append(ScaleTo(*news, 1, 0.3f, ease::OutBack))
        .WhenDone(std::move(finishedAnimationCallback));
}

}  // namespace Kelmo::App::Mission
