// The spoken lines that come with the app, in the child's language. Their names and words stand in
// assets/sound/voices/junior-lines.json.
#pragma once

#include "junior/audio/audio_clip_selector.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class VoiceLines : public Service {
public:
    using Service::Service;

    void SetLanguage(const std::string&);  // "nl"
    const std::string& Language() const { return language; }

    Ref<AudioClip> Clip(const std::string& name) const;         // "backpackEmptySound"
    Ref<AudioClipSelector> Selector(const std::string& name);  // "backpackFullAudioClipSelector"

    void SayNotNow() const;  // the world, game or film that the child has chosen cannot be fetched

private:
    std::string language = "nl";
    std::map<std::string, Ref<AudioClipSelector>> selectors;
};

}  // namespace Kelmo::Junior
