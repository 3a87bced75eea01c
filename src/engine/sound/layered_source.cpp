/*
 * Keeps one looping voice for each clip and starts them together once the last has arrived.
 * SetLayers() asks for the voices and Take() puts each in its place; meanwhile isPlaying and dueAt
 * tell whether and where the music should be. Layers that are not to be heard run on at volume 0.
 */
#include "engine/sound/layered_source.h"

#include "engine/objects/describe.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(LayeredSource, property<&T::group, &T::layers>())

void LayeredSource::OnCreated() {
    node->stage.Shared<Speaker>().levelsChanged.Add(*this, [this] { SetVolumes(); });
    SetLayers(layers);
}

// ---- reading ----

void LayeredSource::SetLayers(std::vector<Ref<AudioClip>> clips) {
    layers = std::move(clips);
    voices = Voice::Choir(layers.size());
    for (std::size_t i = 0; i < layers.size(); ++i) {
        const auto take = [this, i, clip = layers[i]](std::unique_ptr<Voice> voice) {
            // SetLayers() may have been called again before this answer came, so the voice counts
            // only if its clip still has the same place.
            if (i < layers.size() && layers[i] == clip) Take(i, std::move(voice));
        };
        node->stage.Shared<Speaker>().Prepare(layers[i], Guarded(*this, take));
    }
}

void LayeredSource::Take(std::size_t layer, std::unique_ptr<Voice> voice) {
    voice->SetLoops(true);
    voices[layer] = std::move(voice);
    SetVolumes();
    SetPitch(pitch);
    // Until the last voice is in, this merely sets dueAt to itself; with the last one it starts
    // them all.
    if (isPlaying) Play(dueAt);
}

bool LayeredSource::IsReady() const {
    // For an empty list all_of is true, and Length() would then ask for the front of no layers.
    return !voices.empty() && std::ranges::all_of(voices, [](const auto& voice) { return voice != nullptr; });
}

void LayeredSource::OnUpdate(float) {
    // The music moves on while it waits: two seconds at a pitch of 1.5 add three.
    if (isPlaying && !IsReady()) dueAt += node->stage.clock.realSeconds * pitch;
}

// ---- playing ----

void LayeredSource::Play(float from) {
    isPlaying = true;
    dueAt = from;
    // The wait may have been longer than the piece: 70 in one of 60 seconds begins at 10.
    if (IsReady()) Voice::PlayTogether(voices, std::fmod(from, Length()));
}

void LayeredSource::Stop() {
    isPlaying = false;
    if (!IsReady()) return;
    for (const std::unique_ptr<Voice>& voice : voices) voice->Stop();
}

void LayeredSource::KeepTime(float position) {
    constexpr float tolerance = 0.05f;  // a device tells its position in steps of up to 25 ms
    if (!isPlaying || !IsReady()) return;
    // Measures the shorter way round the loop: in 60 seconds, 59.98 and 0.01 are 0.03 apart and
    // not 59.97, so nothing jumps. The tolerance grows with the pitch, because a device's step
    // then covers more of the piece.
    if (std::abs(std::remainder(voices.front()->Position() - position, Length())) > tolerance * pitch) Play(position);
}

void LayeredSource::SetHeardLayers(int count) {
    heardLayers = std::min(count, LayerCount());
    SetVolumes();
}

void LayeredSource::SetPitch(float factor) {
    pitch = factor;
    if (IsReady()) Voice::SetPitchTogether(voices, pitch);
}

void LayeredSource::SetVolumes() {
    if (!IsReady()) return;
    const float level = node->stage.Shared<Speaker>().FactorOf(group);
    for (int i = 0; i < LayerCount(); ++i) voices[i]->SetVolume(i < heardLayers ? level : 0);
}

}  // namespace Engine
