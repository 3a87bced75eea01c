// What all sounds of a stage come out of: stage.Shared<Speaker>(). The first sound opens the device. On a machine
// without one, all sounds take their time and nobody hears them.
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/stage.h"
#include "engine/sound/audio_clip.h"

namespace Engine {

struct SoundDevice;

// One sound on its way through the speaker.
class Voice {
public:
    explicit Voice(std::shared_ptr<const SoundBuffer>);
    virtual ~Voice();

    virtual void Play(float from);
    virtual void Stop();
    virtual bool IsPlaying() const;
    virtual float Position() const;  // in seconds
    virtual void SetPosition(float);
    virtual void SetLoops(bool);
    void SetVolume(float);  // 1 is as recorded
    void SetPitch(float);   // 2 is an octave up, and twice as fast

    // For voices that have to stay in step: the device takes these up for all of them at the same sample.
    using Choir = std::vector<std::unique_ptr<Voice>>;
    static void PlayTogether(const Choir&, float from);
    static void SetPitchTogether(const Choir&, float);

protected:
    explicit Voice(std::shared_ptr<const SoundDevice>);

    const std::shared_ptr<const SoundDevice> device;
    unsigned source = 0;

private:
    std::shared_ptr<const SoundBuffer> buffer;
};

// A sound whose samples come piece by piece, all in one format. It stops when they run out.
class SoundStream : public Voice {
public:
    explicit SoundStream(std::shared_ptr<const SoundDevice>);
    ~SoundStream() override;

    void Append(const Samples&);
    void Resume();
    void Pause();
    void Clear();  // and counts its seconds anew
    float SecondsPlayed() const { return secondsGone + Voice::Position(); }  // while it is playing
    float SecondsLeft();

private:
    void DropPlayedPieces();

    std::deque<std::pair<std::unique_ptr<SoundBuffer>, float>> pieces;  // with their seconds
    float secondsGone = 0;
};

class Speaker {
public:
    explicit Speaker(Stage& stage) : stage(stage) {}
    ~Speaker() { stage.jobs.EndAllOf(this); }

    // Calls with a voice for the clip: at once when its samples are there, else once they have been read.
    void Prepare(const Ref<AudioClip>&, std::function<void(std::unique_ptr<Voice>)> ready);
    std::unique_ptr<Voice> StreamIfLong(AudioClip&);  // null for one that is short, or no file
    std::shared_ptr<SoundStream> MakeStream();

    // The level of all sources in a group such as "music".
    void SetLevel(const std::string& group, float decibels);
    float FactorOf(const std::string& group) const;
    Event<> levelsChanged;
    void Mute(bool on);  // all sounds go on, unheard

    // For tests: nobody hears anything, and Heard() tells what there was to hear in the last frame: left and
    // right, 48,000 times a second.
    bool isSilent = false;        // set before the first sound
    bool hearsLongFiles = false;  // else they pass in silence, as decoding them takes long
    const std::vector<float>& Heard() const { return heard; }

private:
    void Open();
    Routine Listen();

    Stage& stage;
    std::shared_ptr<SoundDevice> device;
    bool isMuted = false;
    std::map<std::string, float> factors;
    std::vector<float> heard;
};

}  // namespace Engine
