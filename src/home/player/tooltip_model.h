// What the bubble at the gem counter says.
#pragma once

#include "ui/buttons/button_model.h"

namespace Kelmo {

class GemStateModel : public Object {  // of the gem that is being earned
    DESCRIBED
public:
    float progress = 0;
    int index = 0;
    int days_left_to_earn_new_gems = 0;
};

class TooltipModel : public Object {
    DESCRIBED
public:
    bool auto_show_enabled = false;  // it opens by itself
    std::string header, header_audio_url;
    std::string description, description_audio_url;
    Ref<ButtonModel> button;  // or null
    Ref<GemStateModel> gem_state;

    Ref<AudioClip> HeaderAudioClip, DescriptionAudioClip;  // once they have come
};

}  // namespace Kelmo
