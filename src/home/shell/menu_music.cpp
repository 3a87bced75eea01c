#include "core/audio/audio_signals.h"
#include "core/behaviour_v2.h"

namespace Kelmo {

// Brings back the music of the menus whenever its page is opened.
class MenuMusic : public BehaviourV2 {
    DESCRIBED

    void OnEnabled() override {
        bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{"sfx://music/bossanova", "sfx://music/menu", 4});
    }
};

DESCRIBE(MenuMusic)

}  // namespace Kelmo
