#include "ui/buttons/after_tapping.h"

#include "engine/canvas/groups.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(AfterTapping)

void AfterTapping::OnEnabled() {
    calm = 0;
    OnUpdate(0);
}

void AfterTapping::OnUpdate(float seconds) {
    constexpr float enough = 1;
    if (calm >= enough) return;
    calm = std::ranges::any_of(node->stage.pointers.All(), &Pointer::wentDown) ? 0 : calm + seconds;
    CanvasGroup& group = *node->Get<CanvasGroup>();
    group.blocksTouches = calm >= enough;
    group.alpha = group.blocksTouches ? 1 : 0;
}

}  // namespace Kelmo
