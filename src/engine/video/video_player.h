// Plays a film on the Picture of its node, and its sound through the AudioSource there:
//
//     film:
//         Picture fit=Inside
//         AudioSource group=SoundVol
//         VideoPlayer
#pragma once

#include "engine/drawing/picture.h"
#include "engine/objects/event.h"
#include "engine/sound/audio_source.h"
#include "engine/video/film.h"

namespace Engine {

class VideoPlayer : public Component {
    DESCRIBED
public:
    void Load(std::string file);  // its bytes
    Event<bool> loaded;           // in a later frame: whether it can be played

    void Play();  // from where it is
    void Pause();
    void Stop();  // and goes back to its start
    bool IsPlaying() const { return isPlaying; }
    float Position() const { return position; }  // in seconds
    Event<> ended;

private:
    struct Content {
        std::shared_ptr<Film> film;  // null when it is none:
        Samples sound;
        std::optional<Bitmap> picture;  // the first one
        std::string fault;
    };

    void OnCreated() override { sound = node->Get<AudioSource>(); }
    void OnUpdate(float seconds) override;
    void OnDisabled() override { Pause(); }
    void TakeUp(Content);
    void DecodePicture();
    void Show(Bitmap);

    Ref<AudioSource> sound;
    std::shared_ptr<Film> film;
    std::shared_ptr<Texture> texture;
    int loads = 0;  // of which only the last one counts
    float position = 0;
    bool isPlaying = false;
    bool isDecoding = false;  // a picture, on another thread
};

}  // namespace Engine
