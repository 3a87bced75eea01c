// Streams a film onto the Picture of its node, and its sound through the AudioSource there:
//
//     film:
//         Picture fit=Inside
//         AudioSource
//         VideoPlayer
//
// Where the network is slower than the film, the film waits.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/objects/event.h"
#include "engine/sound/audio_source.h"
#include "engine/video/film.h"

namespace Engine {

class VideoPlayer : public Component {
    DESCRIBED
public:
    void Open(const std::string& url);
    Event<bool> loaded;  // in a later frame: whether it can be played; then its first picture is shown
    bool IsPrepared() const { return film != nullptr; }

    Vec2 Size() const { return {static_cast<float>(format.width), static_cast<float>(format.height)}; }  // in pixels
    float Seconds() const { return format.seconds; }
    long FrameCount() const { return std::lround(format.seconds * format.frameRate); }

    void Play();  // from where it is
    void Pause();
    void Stop();  // and goes back to its start
    bool IsPlaying() const { return isPlaying; }
    Event<> started, ended;
    Event<> failed;  // it has broken off, and is no longer prepared

    float Position() const { return position; }  // in seconds
    long Frame() const { return static_cast<long>(position * format.frameRate + 0.01f); }
    void Seek(float seconds);  // it goes on playing, or stays paused
    void SeekFrame(long frame) { Seek(film ? static_cast<float>(frame) / format.frameRate : 0); }
    bool IsSeeking() const { return isSeeking; }
    Event<> seeked;  // the picture of the last seek is there

private:
    struct Piece {
        std::shared_ptr<Film> film;  // null when it could not be read:
        std::optional<Bitmap> picture;
        Samples sound;
        float until = 0;
        std::string fault;
    };

    void OnCreated() override { source = node->Get<AudioSource>(); }
    void OnUpdate(float seconds) override;
    void OnDisabled() override { Pause(); }
    void OnDestroyed() override { Close(); }

    void Close();
    void MoveTo(float seconds);
    void Read(std::function<std::shared_ptr<Film>()> prepare, void (VideoPlayer::*then)(Piece));
    void ReadOn();
    void OnOpened(Piece);
    void OnRead(Piece);
    void Present(Piece);

    Ref<AudioSource> source;
    GivenUp givenUp;
    std::shared_ptr<Film> film;
    FilmFormat format;
    std::shared_ptr<Texture> texture;
    std::shared_ptr<SoundStream> sound;
    float soundStart = 0;
    float position = 0, readUntil = 0;
    bool isPlaying = false, isSeeking = false;
    bool isReading = false;  // on another thread
    bool hasMoved = false;   // and the film has yet to follow
};

}  // namespace Engine
