// Hangs below the header while a child climbs: the time that is left, and how high it has come.
#pragma once

#include "engine/text/text.h"
#include "mission/minigames/climber_manager.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

class MissionHeaderTab : public BehaviourV2 {
    DESCRIBED
public:
    void SetIceClimberStuff(const Ref<IClimberGame>&);
    void ApplySkin(const SkinModel&);

private:
    void OnUpdate(float) override;
    void OnDisabled() override;

    Ref<Text> timeLeft, height;
    Ref<Picture> tabImage, dropShadowTab, timeLeftCounterCircle;
    Ref<ProgressBar> progressBar;
    Ref<IClimberGame> gameManager;  // null before and after the game
};

}  // namespace Kelmo::App::Mission
