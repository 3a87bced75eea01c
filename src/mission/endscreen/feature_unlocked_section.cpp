#include "mission/endscreen/feature_unlocked_section.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeatureUnlockedSection, property<&T::featureImage, &T::title>())

void FeatureUnlockedSection::ApplyModel(const FeatureUnlockedModel& feature) {
    featureImage->ApplyModel(feature.image_url);
    title->text = feature.title;
}

}  // namespace Kelmo::App::Mission
