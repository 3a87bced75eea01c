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

// Null when there is no component to wait for. One that is switched off by then is not called back.
inline Ref<Sequence> DoNextFrame(const Ref<Component>& component, std::function<void()> callback) {
    if (!component || !callback) return nullptr;
    return component->Animate(EndsWhen::SwitchedOff).Call([owner = component.Get(), callback = std::move(callback)] {
        if (owner->IsRunning()) callback();
    });
}

}  // namespace Kelmo
