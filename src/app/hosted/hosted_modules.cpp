#include "app/hosted/hosted_modules.h"

#include "core/audio/audio_signals.h"
#include "core/modelizer.h"
#include "core/platform/platform.h"
#include "core/utilities/canvas_size_notifier.h"
#include "engine/canvas/camera.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "net/assets/cache_names.h"

namespace Kelmo {

DESCRIBE(WebGLPlatformModule)
DESCRIBE(WebGLNetworkModule, singletonModule(),
    property<&T::imageDownloader, &T::audioDownloader>(),
    providesSingleton<&T::ProvideImages>(),
    providesSingleton<&T::ProvideQuestionImages>(CacheNames::Questions),
    providesSingleton<&T::ProvideSounds>())
DESCRIBE(WebGLImageDownloader, inject<&T::imageDownloader>(), property<&T::url, &T::target>())
DESCRIBE(WebGLAudioDownloader, inject<&T::audioDownloader>(), property<&T::url>())

void WebGLPlatformModule::AfterAwake() {
    const Platform& platform = node->stage.Shared<Platform>();
    graph->Provide(platform.device);
    graph->Provide(platform.http);
    graph->Provide(platform.resources);
    graph->Provide(platform.preferences);
    graph->Provide<IModelizer>(Make<Modelizer>());

    const Ref<Camera> camera = node->GetAbove<Camera>();
    graph->Provide(camera, "mainCamera");
    graph->Provide<Node>(*camera->node, "mainCanvas");
    graph->Provide(node->GetAbove<CanvasSizeNotifier>(), "canvasSizeNotifier");
}

void WebGLImageDownloader::OnStarted() {
    imageDownloader->GetImage(url, *node, Guarded(*this, [this](const std::string&, const Ref<Sprite>& image) {
        if (image) target->Get<Picture>()->sprite = image;
    }));
}

void WebGLAudioDownloader::OnStarted() {
    audioDownloader->GetAudioClip(url, *node, Guarded(*this, [this](const std::string&, const Ref<AudioClip>& clip) {
        if (!clip) return;
        bus->Publish(AudioSignals::cmd_Clip_Stop);
        bus->DelayedPublish(AudioSignals::cmd_Clip_Play, clip);
    }));
}

}  // namespace Kelmo
