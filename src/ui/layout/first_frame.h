// What is to be right from the first frame on, or only from the next one.
#pragma once

#include "core/engine.h"
#include "engine/animation/animator.h"

namespace Kelmo {

// Begins in another state than the animation itself would.
class FirstFrameFix : public Component {
    DESCRIBED
    void OnStarted() override;

    std::string AnimationName, ColorName;
};

// Does not call when the component is switched off by then. Null when there is none to wait for.
inline Ref<Sequence> DoNextFrame(const Ref<Component>& component, std::function<void()> callback) {
    if (!component || !callback) return nullptr;
    return component->Animate(EndsWhen::SwitchedOff).Call([owner = component.Get(), callback = std::move(callback)] {
        if (owner->IsRunning()) callback();
    });
}

}  // namespace Kelmo
