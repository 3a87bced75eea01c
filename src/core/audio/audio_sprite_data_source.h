// An audio sprite: one clip that holds several sounds, each the sound of an event.
#pragma once

#include "core/audio/i_audioclip_repository.h"
#include "core/behaviour_v2.h"

namespace Kelmo {

struct SpriteTime : Object {
    DESCRIBED
public:
    double start = 0;  // milliseconds
    double end = 0;    // how long the sound is
};

struct SpriteEvent : Object {
    DESCRIBED
public:
    std::string eventname;
    SpriteTime time;
    std::string filename;
    Ref<AudioClip> audioClip;
};

struct SpriteConfig : Object {
    DESCRIBED
public:
    std::vector<std::string> urls;
    std::vector<Ref<SpriteEvent>> sprite;
};

class AudioSpriteDataSource : public BehaviourV2 {
    DESCRIBED
public:
    // Whether there are a clip and a list of events. To be registered afterwards.
    bool Initialize(const std::string& dsName, const Ref<AudioClip>&, const std::string& configJson);

    const std::string& Name() const { return _name; }
    const Ref<AudioClip>& AudioSprite() const { return audioSprite; }
    const std::vector<Ref<SpriteEvent>>& Events() const { return spriteConfig.sprite; }

private:
    void AfterAwake() override;
    void OnDestroyed() override;

    Ref<IAudioclipRepository> repository;
    std::string _name;
    Ref<AudioClip> audioSprite;
    SpriteConfig spriteConfig;
};

}  // namespace Kelmo
