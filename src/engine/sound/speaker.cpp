#include "engine/sound/speaker.h"
#include "engine/objects/console.h"
#include "engine/sound/file_voice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>

#include <algorithm>
#include <cmath>

namespace Engine {

constexpr int heardRate = 48000;

struct SoundDevice {
    explicit SoundDevice(bool isSilent) {
        if (!isSilent) device = alcOpenDevice(nullptr);
        isHeard = device;
        if (!isHeard) device = alcLoopbackOpenDeviceSOFT(nullptr);  // mixes into memory
        // Nothing has echoes, for which the library would keep room in each of its 256 voices.
        const ALCint wishes[] = {ALC_MAX_AUXILIARY_SENDS, 0, 0};
        const ALCint format[] = {ALC_MAX_AUXILIARY_SENDS, 0, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
                                 ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FREQUENCY, heardRate, 0};
        context = alcCreateContext(device, isHeard ? wishes : format);
    }
    ~SoundDevice() {
        if (alcGetCurrentContext() == context) alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    // The library works on one context at a time, and there may be several stages.
    void Use() const {
        if (alcGetCurrentContext() != context) alcMakeContextCurrent(context);
    }
    void Mute(bool on) const {
        Use();
        alListenerf(AL_GAIN, on ? 0 : 1);
    }

    ALCdevice* device = nullptr;
    ALCcontext* context;
    bool isHeard;
};

struct SoundBuffer {
    SoundBuffer(std::shared_ptr<const SoundDevice> on, const Samples& samples) : device(std::move(on)) {
        device->Use();
        alGenBuffers(1, &name);
        const auto& [format, values] = samples;
        if (values.empty()) return;
        const ALenum kind = format.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
        alBufferData(name, kind, values.data(), values.size() * sizeof(values[0]), format.rate);
    }
    ~SoundBuffer() {
        device->Use();
        alDeleteBuffers(1, &name);
    }

    const std::shared_ptr<const SoundDevice> device;
    ALuint name = 0;
};

// ---- voices ----

Voice::Voice(std::shared_ptr<const SoundDevice> on) : device(std::move(on)) {
    device->Use();
    alGenSources(1, &source);
}

Voice::Voice(std::shared_ptr<const SoundBuffer> of) : Voice(of->device) {
    buffer = std::move(of);
    alSourcei(source, AL_BUFFER, buffer->name);
}

Voice::~Voice() {
    device->Use();
    alDeleteSources(1, &source);
}

void Voice::Play(float from) {
    device->Use();
    alSourceRewind(source);
    alSourcef(source, AL_SEC_OFFSET, from);
    alSourcePlay(source);
}

void Voice::Stop() {
    device->Use();
    alSourceStop(source);
}

bool Voice::IsPlaying() const {
    device->Use();
    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

float Voice::Position() const {
    device->Use();
    float seconds = 0;
    alGetSourcef(source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

void Voice::SetPosition(float seconds) {
    device->Use();
    alSourcef(source, AL_SEC_OFFSET, seconds);
}

void Voice::SetVolume(float factor) {
    device->Use();
    alSourcef(source, AL_GAIN, std::max(factor, 0.0f));
}

void Voice::SetPitch(float factor) {
    device->Use();
    alSourcef(source, AL_PITCH, std::max(factor, 0.001f));  // the library has no standstill
}

void Voice::SetLoops(bool on) {
    device->Use();
    alSourcei(source, AL_LOOPING, on);
}

void Voice::PlayTogether(const Choir& voices, float from) {
    std::vector<ALuint> sources;
    for (const std::unique_ptr<Voice>& voice : voices) {
        voice->Stop();
        alSourceRewind(voice->source);
        voice->SetPosition(from);
        sources.push_back(voice->source);
    }
    if (!sources.empty()) alSourcePlayv(static_cast<ALsizei>(sources.size()), sources.data());
}

void Voice::SetPitchTogether(const Choir& voices, float factor) {
    if (voices.empty()) return;
    voices.front()->device->Use();
    alDeferUpdatesSOFT();
    for (const std::unique_ptr<Voice>& voice : voices) voice->SetPitch(factor);
    alProcessUpdatesSOFT();
}

// ---- streams ----

SoundStream::SoundStream(std::shared_ptr<const SoundDevice> on) : Voice(std::move(on)) {}

SoundStream::~SoundStream() { Clear(); }

// Buffers cannot be deleted while a source has them.
void SoundStream::Clear() {
    Voice::Stop();
    alSourcei(source, AL_BUFFER, 0);
    pieces.clear();
    secondsGone = 0;
}

float SoundStream::SecondsLeft() {
    DropPlayedPieces();
    float seconds = -Voice::Position();
    for (const auto& [buffer, length] : pieces) seconds += length;
    return seconds;
}

void SoundStream::Append(const Samples& samples) {
    DropPlayedPieces();
    pieces.emplace_back(std::make_unique<SoundBuffer>(device, samples), samples.format.Seconds());
    alSourceQueueBuffers(source, 1, &pieces.back().first->name);
}

void SoundStream::DropPlayedPieces() {
    device->Use();
    ALint played = 0, state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (ALuint name; played > 0; --played) {
        alSourceUnqueueBuffers(source, 1, &name);
        secondsGone += pieces.front().second;
        pieces.pop_front();
    }
    if (state == AL_STOPPED) alSourceRewind(source);  // else all that comes from now on would count as played
}

void SoundStream::Resume() {
    DropPlayedPieces();
    if (!pieces.empty() && !Voice::IsPlaying()) alSourcePlay(source);
}

void SoundStream::Pause() {
    device->Use();
    alSourcePause(source);
}

// ---- the speaker ----

void Speaker::Open() {
    device = std::make_shared<SoundDevice>(isSilent);
    device->Mute(isMuted);
    if (device->isHeard) return;
    if (!isSilent) Console::Write({ConsoleKind::Warning, "There is no sound device, so nothing will be heard."});
    stage.jobs.Start(this, Listen());
}

Routine Speaker::Listen() {
    for (double samples = 0;; samples -= std::floor(samples)) {
        co_await EndOfFrame();
        samples += stage.clock.realSeconds * heardRate;
        heard.resize(2 * static_cast<std::size_t>(samples));
        alcRenderSamplesSOFT(device->device, heard.data(), heard.size() / 2);
    }
}

static bool IsLong(AudioClip& clip) { return clip.Seconds() >= 10; }

void Speaker::Prepare(const Ref<AudioClip>& clip, std::function<void(std::unique_ptr<Voice>)> ready) {
    if (!device) Open();
    if (clip->buffer) return ready(std::make_unique<Voice>(clip->buffer));
    stage.workers.Run(clip->load, [this, clip, ready = std::move(ready)](const Samples& samples) {
        const auto buffer = std::make_shared<SoundBuffer>(device, samples);
        if (!IsLong(*clip)) clip->buffer = buffer;
        ready(std::make_unique<Voice>(buffer));
    });
}

static Samples Silence(float seconds) {
    constexpr int rate = 1000;
    const long count = std::lround(seconds * rate);
    return {{rate, 1, count}, std::vector<std::int16_t>(count)};
}

std::unique_ptr<Voice> Speaker::StreamIfLong(AudioClip& clip) {
    std::string file = IsLong(clip) ? clip.File() : "";
    if (file.empty()) return nullptr;
    if (!device) Open();
    if (!device->isHeard && !hearsLongFiles)
        return std::make_unique<Voice>(std::make_shared<SoundBuffer>(device, Silence(clip.Seconds())));
    return std::make_unique<FileVoice>(device, stage.jobs, std::move(file));
}

std::shared_ptr<SoundStream> Speaker::MakeStream() {
    if (!device) Open();
    return std::make_shared<SoundStream>(device);
}

void Speaker::Mute(bool on) {
    isMuted = on;
    if (device) device->Mute(on);
}

void Speaker::SetLevel(const std::string& group, float decibels) {
    factors[group] = std::pow(10.0f, decibels / 20);
    levelsChanged();
}

float Speaker::FactorOf(const std::string& group) const {
    const auto found = factors.find(group);
    return found == factors.end() ? 1 : found->second;
}

}  // namespace Engine
