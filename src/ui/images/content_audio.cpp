/*
 * Prefetches the sound when an address arrives or the component is switched on, and publishes the
 * clip on the bus after a tap. Both ways go through Download.
 */
#include "ui/images/content_audio.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ContentAudio, property<&T::cacheName>())

void ContentAudio::ApplyModel(const std::string& audioUrl) {
    model = audioUrl;
    Download(false);
}

void ContentAudio::Download(bool play) {
    if (model.empty()) {
        // Without an address a tap still makes the sound of a button.
        if (play) bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://button/forward");
        return;
    }
    if (!downloader) downloader = graph->Get<IAudioDownloader>(cacheName.name);
    if (!play) return downloader->Prefetch(model, *node);
    downloader->GetAudioClip(model, *node, [this](const std::string& url, const Ref<AudioClip>& clip) {
        // The address may have changed during the download, and a clip for the old one is dropped.
        if (clip && url == model) bus->Publish(AudioSignals::cmd_Clip_Play, clip);
    });
}

void ContentAudio::OnDisabled() {
    if (downloader) downloader->ReleaseAudio(model);
}

}  // namespace Kelmo
