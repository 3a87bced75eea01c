// Plays a piece of music that comes as several clips of one length, such as drums, bass and tune, round and round.
//
//     LayeredSource group=MusicVol layers=dance/drums,dance/bass,dance/tune
//
// All layers run from the first sample on, whether they are heard or not, so that none can fall out of step.
#pragma once

#include "engine/scene/component.h"
#include "engine/sound/audio_clips.h"
#include "engine/sound/speaker.h"

namespace Engine {

class LayeredSource : public Component {
    DESCRIBED
public:
    void SetLayers(std::vector<Ref<AudioClip>>);  // reads their samples, which takes some frames
    int LayerCount() const { return static_cast<int>(layers.size()); }
    void SetHeardLayers(int count);  // the first so many
    int HeardLayers() const { return heardLayers; }
    void SetPitch(float);
    float Pitch() const { return pitch; }

    void Play(float from = 0);  // samples that are still being read come in where the music has got to by then
    void Stop();
    bool IsPlaying() const { return isPlaying; }
    void KeepTime(float position);  // jumps there when it has drifted audibly, as after a frame that hung

private:
    void OnCreated() override;
    void OnUpdate(float) override;
    void OnDisabled() override { Stop(); }
    void OnDestroyed() override { SetLayers({}); }

    void Take(std::size_t layer, std::unique_ptr<Voice>);
    bool IsReady() const;
    float Length() const { return layers.front()->Seconds(); }
    void SetVolumes();

    std::string group;
    std::vector<Ref<AudioClip>> layers;
    Voice::Choir voices;  // null for a layer that is still being read
    int heardLayers = 1;
    float pitch = 1;
    bool isPlaying = false;
    float dueAt = 0;  // where it would be, as long as it is not ready
};

}  // namespace Engine
