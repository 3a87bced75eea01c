#include "ui/modals/spoken_line.h"
#include "core/audio/audio_signals.h"
#include "engine/objects/format.h"
#include "engine/scene/stage.h"
#include "engine/sound/audio_clips.h"

namespace Kelmo {

void SpeakLine(std::string_view name, const Node& node, Bus& bus, const ILocaleManager& locales) {
    const std::string language = std::string(locales.Locale().Name).substr(0, 2);
    bus.DelayedPublish(AudioSignals::cmd_Clip_Play,
                       node.stage.Shared<AudioClips>().Find(FormatText("app/{0}/{1}", language, name)));
}

}  // namespace Kelmo
