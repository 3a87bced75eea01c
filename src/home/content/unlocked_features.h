// What a child may use from now on, because it has finished a mission.
#pragma once

#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

class FeatureUnlockedModel : public Object {
    DESCRIBED
public:
    std::string image_url, title;
};

class UnlockedFeatures : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("UnlockedFeatures"); }

    std::vector<Ref<FeatureUnlockedModel>> features;
};

}  // namespace Kelmo::App::Mission
