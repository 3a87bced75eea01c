#include "mission/endscreen/guided_demo_section.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(GuidedDemoEndOfScreenCake,
    inject<&T::metricManager, &T::playerPrefManager>(),
    property<&T::image, &T::description, &T::ctaButton>(),
    on<&T::LoadHome>(SignalsGuidedDemo::cmd_LoadHome))

void GuidedDemoEndOfScreenCake::ApplyModel(const Ref<GuidedDemoEndOfScreenCakeModel>& model) {
    image->ApplyModel(model->image_url);
    description->text = model->description;
    ctaButton->node->SetActive(!model->routes.empty());
    if (model->routes.empty()) return;
    const auto button = ButtonFor(model->routes.front()->button_text, SignalsGuidedDemo::cmd_LoadHome);
    button->skin_code = "kelmo_jr_cta";
    ctaButton->ApplyModel(button);
}

void GuidedDemoEndOfScreenCake::LoadHome() {
    metricManager->LogEvent({{"event_name", "demo-go-to-home"}});
    playerPrefManager->SetKeyValue(PlayerPrefManager::KEY_GUIDED_DEMO, "done");
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string("OrvantaHome"));
}

}  // namespace Kelmo::App::Mission
