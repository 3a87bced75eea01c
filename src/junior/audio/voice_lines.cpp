#include "junior/audio/voice_lines.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"

namespace Kelmo::Junior {

namespace {

struct Variants {
    std::string_view name;
    EAudioPlayMode playMode;
    int maxPlaysBeforeReset;
};

constexpr Variants variants[] = {
    {"backpackFullAudioClipSelector", EAudioPlayMode::Sequential, 6},
    {"canNotMakeSinglePatternAudioClipSelector", EAudioPlayMode::RandomRoundRobin, -1},
    {"enoughForSinglePatternAudioClipSelector", EAudioPlayMode::Sequential, -1},
};

}  // namespace

void VoiceLines::SetLanguage(const std::string& next) {
    if (std::exchange(language, next) != next) selectors.clear();
}

Ref<AudioClip> VoiceLines::Clip(const std::string& name) const {
    return stage.Shared<AudioClips>().Find("junior/" + language + "/" + name);
}

Ref<AudioClipSelector> VoiceLines::Selector(const std::string& name) {
    Ref<AudioClipSelector>& selector = selectors[name];
    if (selector) return selector;
    selector = Make<AudioClipSelector>();
    selector->name = name;
    while (const Ref<AudioClip> clip = Clip(FormatText("{0}-{1}", name, selector->clips.size() + 1)))
        selector->clips.push_back(clip);
    if (const auto known = std::ranges::find(variants, name, &Variants::name); known != std::end(variants)) {
        selector->playMode = known->playMode;
        selector->maxPlaysBeforeReset = known->maxPlaysBeforeReset;
    }
    return selector;
}

void VoiceLines::SayNotNow() const { Use<AudioController>().PlayVoice(nullptr, Clip("notNowVoiceover")); }

}  // namespace Kelmo::Junior
