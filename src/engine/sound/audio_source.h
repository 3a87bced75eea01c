// Plays one clip at a time, and others once beside it.
#pragma once

#include "engine/sound/speaker.h"

namespace Engine {

class AudioSource : public Component {
    DESCRIBED
public:
    void SetClip(const Ref<AudioClip>&);  // another one stops what is playing
    const Ref<AudioClip>& Clip() const { return clip; }

    void Play();  // from its position; when it is playing already, from its start
    void Stop();  // and goes back to its start
    bool IsPlaying() const;
    void PlayOnce(const Ref<AudioClip>&);
    std::shared_ptr<SoundStream> MakeStream();  // the last one made has this source's volume and pitch

    float Position() const;  // in seconds
    void SetPosition(float);
    float Volume() const { return volume; }
    void SetVolume(float);
    float Pitch() const { return pitch; }
    void SetPitch(float);
    void SetGroup(std::string name) { group = std::move(name); }  // these two count from the next Play on
    void SetLoops(bool on) { loops = on; }

private:
    void OnCreated() override;
    void OnDisabled() override { Stop(); }
    void OnDestroyed() override;

    void Begin();
    void Tune();  // gives the voices their volume and pitch

    std::string group;
    float volume = 1;
    float pitch = 1;
    bool loops = false;

    Ref<AudioClip> clip;
    std::unique_ptr<Voice> voice;  // of the clip, once its samples have been read
    std::vector<std::unique_ptr<Voice>> once;
    std::weak_ptr<SoundStream> stream;
    bool isPlaying = false;  // or has played to the end
    float position = 0;      // to begin from
};

}  // namespace Engine
