// For developers: loads several sounds at once, and plays any of them at a press of the space bar.
//
//     TestDownloader urls=https://kelmo.example/bark.ogg,https://kelmo.example/rain.ogg
#pragma once

#include "engine/sound/audio_clip.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class TestDownloader : public JuniorComponent {
    DESCRIBED
    void OnStarted() override { Start(Load()); }
    void OnUpdate(float) override;
    Routine Load();

    std::vector<std::string> urls;
    std::vector<Ref<AudioClip>> audioClips;  // those that there are
    bool allAudiosLoaded = false;
};

}  // namespace Kelmo::Junior
