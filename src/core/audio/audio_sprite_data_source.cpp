#include "core/audio/audio_sprite_data_source.h"
#include "engine/objects/json.h"
#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SpriteTime, json<&T::start, &T::end>())
DESCRIBE(SpriteEvent, json<&T::eventname, &T::time, &T::filename>())
DESCRIBE(SpriteConfig, json<&T::urls, &T::sprite>())
DESCRIBE(AudioSpriteDataSource, inject<&T::repository>(), property<&T::_name>("name"))

void AudioSpriteDataSource::AfterAwake() {
    logger->Debug("Working with: {0}", typeName<IAudioclipRepository>);
    repository->Register(*this);
}

void AudioSpriteDataSource::OnDestroyed() {
    if (repository) repository->UnRegister(*this);
}

static Ref<AudioClip> MakeSubclip(AudioClip& clip, const SpriteTime& time) {
    const auto samples = [&](double milliseconds) {  // the configuration comes from elsewhere
        return static_cast<long>(std::clamp<double>(milliseconds * 0.001 * clip.Format().rate, 0, clip.Format().count));
    };
    return Make<AudioClip>(clip.name + "-sub", clip, samples(time.start), samples(time.end));
}

bool AudioSpriteDataSource::Initialize(const std::string& dsName, const Ref<AudioClip>& clip,
                                       const std::string& configJson) {
    _name = dsName;
    const Json json = Engine::ParseJson(configJson);
    if (!clip || !json.is_object()) return false;
    audioSprite = clip;
    for (const std::string& fault : Fill(spriteConfig, json)) logger->Error("{0}", fault);
    for (const Ref<SpriteEvent>& event : spriteConfig.sprite) event->audioClip = MakeSubclip(*clip, event->time);
    return json.contains("sprite");
}

}  // namespace Kelmo
