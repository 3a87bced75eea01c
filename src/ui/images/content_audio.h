// Speaks or plays the sound at a web address when it is tapped; by then it is usually there.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/scene/pointer.h"
#include "net/assets/downloaders.h"
#include "ui/images/cache_choice.h"

namespace Kelmo {

class ContentAudio : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const std::string& audioUrl);
    void WhenClicked() { Download(true); }

private:
    void OnEnabled() override { Download(false); }
    void OnDisabled() override;
    void OnClick(Pointer&) override { WhenClicked(); }
    void Download(bool play);

    CacheChoice cacheName;
    Ref<IAudioDownloader> downloader;
    std::string model;  // the address
};

}  // namespace Kelmo
