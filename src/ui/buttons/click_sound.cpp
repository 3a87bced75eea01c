#include "ui/buttons/click_sound.h"
#include "core/audio/audio_signals.h"
#include "core/bus.h"
#include "core/object_graph.h"

namespace Kelmo {

void PlayClickSound(const std::string& clipName) {
    if (!clipName.empty()) ObjectGraph::main->Get<Bus>()->Publish(AudioSignals::cmd_Sfx_Play, clipName);
}

}  // namespace Kelmo
