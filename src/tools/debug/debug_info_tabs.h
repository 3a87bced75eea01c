// The tabs about the user and about the caches.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "core/config/configuration.h"
#include "engine/text/text.h"

namespace Kelmo::Debug {

class DebugUserInfoTab : public BehaviourV2 {
    DESCRIBED

public:
    void UploadMetricLogs();

private:
    void OnStarted() override { buildNumberText->text = std::to_string(config->BuildNumber()); }
    void WhenCurrentUserChanged(const Ref<BaseUser>&);

    Ref<IConfiguration> config;
    Ref<Text> playerIDText, buildNumberText, userTypeText;
};

class DebugCacheTab : public BehaviourV2 {
    DESCRIBED

    void FlushModels();
    void FlushPicturesAndSounds();
    void SimulateLowMemory();
};

}  // namespace Kelmo::Debug
