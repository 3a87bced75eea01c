// What a page that hosts a game by itself can ask of any game. Each game's entry adds its own calls.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class ExternalCommunicationBase : public BehaviourV2 {
    DESCRIBED
public:
    void PauseApplication(int pauseValue);  // 0 goes on
    void VolumeChange(int percent);
    void CaptureAllKeyboardInput(int) {}  // pages ask for it, but a window has the keys anyway

    bool CanChangeVolume = true;

private:
    std::optional<std::vector<Weak<Component>>> cameras;  // those that were there at the first pause
};

}  // namespace Kelmo
