#include "junior/audio/mivo_mouth_mover.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(MivoMouthMover, property<&T::sensitivity, &T::squashAmount, &T::smoothing, &T::sampleSize>())

void MivoMouthMover::OnEnabled() {
    Use<AudioController>().OnPlayVoice.Add(WhileOn(), [this](const Ref<AudioSource>& source) { Follow(source); });
}

void MivoMouthMover::OnDisabled() { Rest(); }

void MivoMouthMover::Follow(const Ref<AudioSource>& source) {
    if (!source) return;
    const auto decode = [file = source->Clip()->File()] {
        try {
            return Decode(std::string_view(file));
        } catch (const std::runtime_error&) {
            return Samples();  // the speaker reports it
        }
    };
    node->stage.workers.Run(decode, Guarded(*this, [this, source, clip = source->Clip()](Samples samples) {
        if (!IsRunning() || !source || source->Clip() != clip) return;
        if (mouthTween) mouthTween->Stop();
        Rest();
        mouthTween = Start(Speak(source, std::move(samples)));
    }));
}

Routine MivoMouthMover::Speak(Ref<AudioSource> source, Samples samples) {
    mouth = node->Find("mouth");
    if (!mouth) co_return;
    baseScale = mouth->scale;
    const Ref<AudioClip> clip = source->Clip();
    while (mouth && source && source->Clip() == clip && source->IsPlaying()) {
        const float squash = squashAmount * (1 - 2 * LevelAt(samples, source->Position()));
        const float share = std::min(1.0f, node->stage.clock.realSeconds * smoothing);
        mouth->scale = Between(mouth->scale, baseScale * Vec3{1 + squash, 1 - squash, 1}, share);
        co_await NextFrame();
    }
    Rest();
}

// From 0 to 1, of the first channel just before that time.
float MivoMouthMover::LevelAt(const Samples& samples, float seconds) const {
    const SoundFormat& format = samples.format;
    const long end = std::min(format.count, std::lround(seconds * static_cast<float>(format.rate)));
    float sum = 0;
    for (long i = std::max(0L, end - sampleSize); i < end; ++i) {
        const float value = samples.values[i * format.channels] / 32768.0f;
        sum += value * value;
    }
    return std::min(1.0f, std::sqrt(sum / static_cast<float>(sampleSize)) * sensitivity);
}

void MivoMouthMover::Rest() {
    if (mouth) mouth->scale = baseScale;
    mouth = nullptr;
}

}  // namespace Kelmo::Junior
