#include "minigames/hosted/external_communication_base.h"

#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(ExternalCommunicationBase, property<&T::CanChangeVolume>())

void ExternalCommunicationBase::PauseApplication(int pauseValue) {
    if (!cameras) {
        const std::vector<Ref<Camera>> all = node->stage.Root().GetAllBelow<Camera>();
        cameras.emplace(all.begin(), all.end());
    }
    for (const Weak<Camera>& camera : *cameras)
        if (camera.Get()) camera.Get()->SetEnabled(pauseValue == 0);
    node->stage.clock.scale = pauseValue == 0 ? 1 : 0;
}

void ExternalCommunicationBase::VolumeChange(int percent) {
    if (!CanChangeVolume) return;
    const float volume = static_cast<float>(std::max(percent, 1)) / 100;
    bus->Publish(AudioSignals::cmd_Set_Music_Volume, volume);
    bus->Publish(AudioSignals::cmd_Set_Sound_Volume, volume);
}

}  // namespace Kelmo
