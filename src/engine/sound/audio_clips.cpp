/*
 * Names sounds by their path below a folder, without the extension. Folders are searched at the
 * first request after they were added, and their clips join those already known.
 */
#include "engine/sound/audio_clips.h"
#include "engine/scene/setting.h"

namespace Engine {

const std::map<std::string, Ref<AudioClip>>& AudioClips::All() {
    // Empties the member while taking the folders, so that each is searched once. Of two files
    // with one name, such as a.ogg and a.wav, the one found later stays.
    for (const std::filesystem::path& folder : std::exchange(folders, {}))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file()) continue;
            const std::string name = entry.path().lexically_relative(folder).replace_extension();
            clips[name] = Make<AudioClip>(name, entry.path());
        }
    return clips;
}

Ref<AudioClip> AudioClips::Find(const std::string& name) {
    const auto found = All().find(name);
    return found == clips.end() ? nullptr : found->second;
}

void Read(const Setting& setting, Ref<AudioClip>& target) {
    target = setting.scope.stage.Shared<AudioClips>().Find(std::string(setting.text));
    if (!target) throw std::invalid_argument("there is no sound " + std::string(setting.text));
}

}  // namespace Engine
