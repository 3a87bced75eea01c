// What speaks when it is tapped.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"
#include "engine/sound/audio_clip.h"

namespace Kelmo {

struct AudioModel {
    std::string audio_url;
    std::string audio_text;
    Ref<AudioClip> clip;
    std::string skin_code;  // empty: the colours of the child's age
};

class IAudioButton {
public:
    virtual ~IAudioButton() = default;
    virtual bool Interactable() const = 0;
    virtual void SetInteractable(bool) = 0;
    virtual void ApplyModel(const AudioModel&) = 0;
    virtual void Play() = 0;
};

// Any of them behind one face.
class KelmoAudioButton : public Component {
    DESCRIBED
public:
    bool Interactable() { return Button().Interactable(); }
    void SetInteractable(bool on) { Button().SetInteractable(on); }
    void ApplyModel(const AudioModel& model) { Button().ApplyModel(model); }
    void Play() { Button().Play(); }

private:
    IAudioButton& Button() {
        if (!button) button = node->Get<IAudioButton>();
        return *button;
    }

    Ref<IAudioButton> button;
};

}  // namespace Kelmo
