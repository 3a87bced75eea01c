#include "app/loader/social_sdk_init.h"
#include "core/platform/platform.h"
#include "core/smart_logger.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(SocialSdkInit)

void SocialSdkInit::OnStarted() {
    network = node->stage.Shared<Platform>().socialNetwork;
    if (!network) return;
    network->Initialise(Guarded(*this, [this] { OnSocialInitComplete(); }));
}

void SocialSdkInit::OnSocialInitComplete() const {
    SmartLogger& log = SmartLogger::GetLogger<SocialSdkInit>();
    if (!network->IsInitialised()) return log.Error("Failed to initialise the social network");
    network->ReportActivation();
    log.Info("The social network is initialised");
    SendTestEvent();
    log.Info("Test events sent");
}

void SocialSdkInit::SendTestEvent() const {
    network->LogEvent("test_event_after_init", {});
    network->LogEvent("test_event_with_params", {{"source", "social_sdk_init"}});
}

}  // namespace Kelmo
