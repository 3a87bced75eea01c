// Starts the edition that the login page has chosen, beside the loader scene, which then goes.
#pragma once

#include "account/login/unified_login_channel.h"

namespace Kelmo {

class UnifiedLoginManager : public Component {
    DESCRIBED
public:
    static constexpr const char* kFirstTimeUnifiedLogin = "first_time_unified";

private:
    void OnCreated() override;
    void OnStarted() override { unifiedLoginChannel->OpenWebview(); }
    void OnEnabled() override;
    void OnDisabled() override;

    using Load = void (UnifiedLoginManager::*)();

    void BeginMigration();
    void LoadKelmoOriginal();
    void LoadKelmoJunior();
    void WorkflowReady(bool);

    Ref<UnifiedLoginChannel> unifiedLoginChannel;
    bool loadingKelmoOriginalUsers = false;
    Load wanted = nullptr;  // an edition that was asked for meanwhile
    bool isLoading = false;
};

}  // namespace Kelmo
