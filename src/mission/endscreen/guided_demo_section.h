// The last card of the quiz in the guided demo: what there is to discover, and the way home.
#pragma once

#include "engine/text/text.h"
#include "home/content/guided_demo_models.h"
#include "navigation/route.h"
#include "net/metrics/metric_manager.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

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
