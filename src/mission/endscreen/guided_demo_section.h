// The last card of the quiz in the guided demo: what there is to discover, and the way home.
#pragma once

#include "engine/text/text.h"
#include "navigation/route.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/metrics/metric_manager.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

class GuidedDemoButtonModel : public Object {
    DESCRIBED
public:
    std::string href, href_type, button_text, image_url, skin_code;
    int order = 0;
};

class GuidedDemoEndOfScreenCakeModel : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("GuidedDemoEndscreen").Image("image_url", "Default"); }
    void OnModelized(const Json&) override { std::ranges::sort(routes, {}, &GuidedDemoButtonModel::order); }

    std::string image_url, description;
    std::vector<Ref<GuidedDemoButtonModel>> routes;
};

class GuidedDemoEndOfScreenCake : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<GuidedDemoEndOfScreenCakeModel>&);

private:
    void LoadHome();

    Ref<IMetricManager> metricManager;
    Ref<PlayerPrefManager> playerPrefManager;
    Ref<ContentImage> image;
    Ref<Text> description;
    Ref<KelmoButtonContent> ctaButton;
};

}  // namespace Kelmo::App::Mission
