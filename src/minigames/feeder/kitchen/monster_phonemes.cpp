/*
 * Gathers the clips of a letter group by mood from numbered names, falls back to a common folder,
 * and draws clips at random with a memory of the last place.
 */
#include "minigames/feeder/kitchen/monster_phonemes.h"

#include "core/smart_logger.h"
#include "engine/objects/describe.h"
#include "engine/objects/random.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

DESCRIBE(MonsterPhonemeMap)

constexpr const char* defaultPhonemes = "monster-feeder";

static MonsterPhoneme PhonemeIn(const std::string& folder, AudioClips& all) {
    const auto numbered = [&](const char* mood) {
        MonsterClips clips;
        // Counts from 1 and stops at the first gap: with 1, 2 and 4 present, only two clips are
        // found.
        while (const Ref<AudioClip> clip = all.Find(FormatText("{0}/{1}-{2}", folder, mood, clips.size() + 1)))
            clips.push_back(clip);
        return clips;
    };
    return {numbered("happy"), numbered("sad"), numbered("satisfied"), numbered("disgusted")};
}

MonsterPhoneme MonsterPhonemeMap::GetPhoneme(const std::string& letterGroup, std::string_view language,
                                             AudioClips& all) const {
    const MonsterPhoneme own = PhonemeIn(FormatText("monsters/{0}/{1}", language, ToLower(letterGroup)), all);
    // The happy clips decide for the whole set: without them the other moods of that folder are
    // passed over too.
    if (!own.happy.empty()) return own;
    SmartLogger::GetLogger<MonsterPhonemeMap>().Warning("Phoneme not found: {0}", letterGroup);
    return PhonemeIn(defaultPhonemes, all);
}

Ref<AudioClip> MonsterPhonemeMap::Pick(const MonsterClips& clips, int& index) {
    if (clips.empty()) return nullptr;
    const int count = static_cast<int>(clips.size()), drawn = Random::Below(count);
    // With 3 clips, drawing 2 again gives 0; a list of one can only repeat itself. The old index
    // may come from a longer list, which does no harm, as it is only compared.
    index = drawn == index ? (drawn + 1) % count : drawn;
    return clips[index];
}

}  // namespace Kelmo
