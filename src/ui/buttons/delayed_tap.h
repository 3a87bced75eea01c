// Lets the press be seen before the tap counts. Until then, nothing on the screen can be touched.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/pointers.h"

#include <functional>
#include <optional>

namespace Kelmo {

class DelayedTap {
public:
    void Begin(Component& owner, float seconds, std::function<void()> tap);
    void Cancel();
    bool IsPending() const { return lock.has_value(); }

private:
    std::optional<Pointers::Lock> lock;
    Ref<Sequence> wait;
};

}  // namespace Kelmo
