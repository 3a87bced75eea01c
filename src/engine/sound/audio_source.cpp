/*
 * Plays a clip through a voice from the stage's Speaker, which either gives a stream at once or
 * hands a voice to a callback. Until there is a voice, isPlaying holds what was asked for and
 * position where to begin. Tune() passes volume, pitch and the group's level to all voices of the
 * source, also when the speaker's levels change.
 */
#include "engine/sound/audio_source.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(AudioSource, property<&T::group, &T::volume, &T::pitch, &T::loops>())

void AudioSource::OnCreated() {
    node->stage.Shared<Speaker>().levelsChanged.Add(*this, [this] { Tune(); });
}

// What is left of the sound device must not wait for the last reference to this source.
void AudioSource::OnDestroyed() { SetClip(nullptr); }

void AudioSource::SetClip(const Ref<AudioClip>& next) {
    if (next == clip) return;
    // Needs the old voice, so it comes before that is dropped. It ends the sounds of PlayOnce as
    // well.
    Stop();
    voice = nullptr;
    clip = next;
}

void AudioSource::Play() {
    if (!clip) return;
    // Has to be asked before isPlaying is set: without a voice, IsPlaying() would then be true,
    // and a position of 5 set beforehand would be lost.
    if (IsPlaying()) position = 0;
    isPlaying = true;
    if (!voice) voice = node->stage.Shared<Speaker>().StreamIfLong(*clip);
    if (voice) return Begin();
    const auto begin = Guarded(*this, [this, clip = clip](std::unique_ptr<Voice> made) {
        // The clip may have changed during the wait, and Play may have been called twice; the
        // first voice to arrive is kept.
        if (this->clip != clip || voice) return;
        voice = std::move(made);
        // After a Stop() in the meantime the voice is kept for the next Play, but not begun.
        if (isPlaying) Begin();
    });
    node->stage.Shared<Speaker>().Prepare(clip, begin);
}

void AudioSource::Begin() {
    Tune();
    voice->SetLoops(loops);
    // Uses the position up, so a later Play begins at 0 unless SetPosition is called again.
    voice->Play(std::exchange(position, 0));
}

void AudioSource::PlayOnce(const Ref<AudioClip>& other) {
    // Voices that have ended are cleared away here, so the list does not grow with each call.
    std::erase_if(once, [](const auto& played) { return !played->IsPlaying(); });
    const auto begin = Guarded(*this, [this](std::unique_ptr<Voice> made) {
        if (!IsRunning()) return;
        made->Play(0);
        once.push_back(std::move(made));
        Tune();
    });
    node->stage.Shared<Speaker>().Prepare(other, begin);
}

std::shared_ptr<SoundStream> AudioSource::MakeStream() {
    std::shared_ptr<SoundStream> made = node->stage.Shared<Speaker>().MakeStream();
    // The caller owns the stream; once it is gone, Tune() passes over it.
    stream = made;
    Tune();
    return made;
}

void AudioSource::Stop() {
    isPlaying = false;
    position = 0;
    once.clear();
    if (voice) voice->Stop();
}

// Counts as playing while the voice is still awaited. At the end of the clip isPlaying stays true,
// and the voice decides.
bool AudioSource::IsPlaying() const { return isPlaying && (!voice || voice->IsPlaying()); }

float AudioSource::Position() const { return voice && IsPlaying() ? voice->Position() : position; }

void AudioSource::SetPosition(float seconds) {
    if (voice && IsPlaying())
        voice->SetPosition(seconds);
    else
        position = seconds;
}

void AudioSource::SetVolume(float factor) {
    volume = factor;
    Tune();
}

void AudioSource::SetPitch(float factor) {
    pitch = factor;
    Tune();
}

void AudioSource::Tune() {
    // The levels multiply: a volume of 0.5 in a group at 0.5 is heard at 0.25.
    const auto tune = [this, heard = volume * node->stage.Shared<Speaker>().FactorOf(group)](Voice& one) {
        one.SetVolume(heard);
        one.SetPitch(pitch);
    };
    if (voice) tune(*voice);
    if (const auto streamed = stream.lock()) tune(*streamed);
    for (const std::unique_ptr<Voice>& one : once) tune(*one);
}

}  // namespace Engine
