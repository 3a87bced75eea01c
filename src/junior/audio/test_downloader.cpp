#include "junior/audio/test_downloader.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"
#include "junior/cache/runtime_asset_controllers.h"

namespace Kelmo::Junior {

DESCRIBE(TestDownloader, property<&T::urls>())

Routine TestDownloader::Load() {
    Log().Info("[Test] Starting parallel downloads...");
    const auto results = std::make_shared<std::vector<std::optional<Ref<AudioClip>>>>(urls.size());
    for (std::size_t i = 0; i < urls.size(); ++i)
        Use<RuntimeAudioController>().Load(urls[i], [results, i](const Ref<AudioClip>& clip) { (*results)[i] = clip; });
    co_await Until([&] { return std::ranges::all_of(*results, [](const auto& one) { return one.has_value(); }); });
    Log().Info("[Test] All downloads finished.");
    allAudiosLoaded = true;
    for (std::size_t i = 0; i < urls.size(); ++i) {
        const Ref<AudioClip>& clip = *(*results)[i];
        if (!clip) {
            Log().Error("[Test] Failed to load clip from: {0}", urls[i]);
            continue;
        }
        audioClips.push_back(clip);
        Log().Info("[Test] Clip {0} loaded from: {1}", i, urls[i]);
    }
}

void TestDownloader::OnUpdate(float) {
    const auto isSpace = [](const KeyPress& press) { return press.key == Key::Text && press.text == " "; };
    if (!allAudiosLoaded || audioClips.empty() || std::ranges::none_of(node->stage.keyboard.presses, isSpace)) return;
    Log().Info("Play SFX");
    Use<AudioController>().PlaySFX(this, audioClips[Random::Below(std::ssize(audioClips))]);
}

}  // namespace Kelmo::Junior
