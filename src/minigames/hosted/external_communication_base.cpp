#include "minigames/hosted/external_communication_base.h"

#include "core/audio/audio_signals.h"
#include "engine/canvas/camera.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/world/world_camera.h"

namespace Kelmo {

DESCRIBE(ExternalCommunicationBase, property<&T::CanChangeVolume>())

void ExternalCommunicationBase::PauseApplication(int pauseValue) {
    if (!cameras) {
        cameras.emplace();
        for (const Ref<Component>& each : node->stage.Root().GetAllBelow<Component>())
            if (each.As<Camera>() || each.As<WorldCamera>()) cameras->emplace_back(each);
    }
    for (const Weak<Component>& camera : *cameras)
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
