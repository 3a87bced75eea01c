// The small panel of the loader scene, where there is no object graph yet. It stays for all later scenes.
#pragma once

#include "core/engine.h"
#include "engine/text/text.h"

namespace Kelmo::Debug {

class DebugUnifiedLogin : public Component {
    DESCRIBED

public:
    void SetStaging(bool);
    void OpenWebview();
    void ToggleDebug() { container->SetActive(!container->IsSwitchedOn()); }

private:
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override { Console::written.Remove(*this); }
    void OnUpdate(float) override;

    void ToggleStaging();
    void ShowStaging();
    void HandleLog(const ConsoleLine&);

    static inline Weak<DebugUnifiedLogin> instance;

    Ref<Node> container, opener;
    Ref<Text> toggle, logText;
};

}  // namespace Kelmo::Debug
