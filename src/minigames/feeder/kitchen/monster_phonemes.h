// What the monsters say. Each language has its own clips: "ei" and "au" sound different in Dutch and in German.
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"
#include "engine/sound/audio_clips.h"

namespace Kelmo {

using MonsterClips = std::vector<Ref<AudioClip>>;

struct MonsterPhoneme {
    MonsterClips happy, sad, satisfied, disgusted;
};

class MonsterPhonemeMap : public Asset {
    DESCRIBED
public:
    // A letter group without a voice gets sounds without words.
    MonsterPhoneme GetPhoneme(const std::string& letterGroup, std::string_view language, AudioClips&) const;

    // Null when there is none. Neither picks the same place in a list twice in a row.
    Ref<AudioClip> GetRandomClip(const MonsterClips& clips) { return Pick(clips, lastLine); }
    Ref<AudioClip> Gulp(const MonsterClips& gulps) { return Pick(gulps, lastGulp); }

private:
    static Ref<AudioClip> Pick(const MonsterClips&, int& index);

    int lastLine = 0, lastGulp = 0;
};

}  // namespace Kelmo
