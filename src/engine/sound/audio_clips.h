// The sounds that come with the app, by name: stage.Shared<AudioClips>().
#pragma once

#include "engine/scene/stage.h"
#include "engine/sound/audio_clip.h"

#include <map>

namespace Engine {

class AudioClips {
public:
    std::vector<std::filesystem::path> folders;  // where button/forward.ogg is "button/forward"

    const std::map<std::string, Ref<AudioClip>>& All();
    Ref<AudioClip> Find(const std::string& name);  // null when there is none

private:
    std::map<std::string, Ref<AudioClip>> clips;
};

void Read(const Setting&, Ref<AudioClip>&);  // its name

}  // namespace Engine
