#pragma once

namespace Kelmo {

// The numbers are those of "clipId" in avatar.anim.
enum class EAvatarAnimation {
    Idle,
    DYKCorrect,
    Run,
    JumpTucked,
    WallSlideLeft,
    WallSlideRight,
    FlossDance,
    IncorrectAnswer,
    Falling,
    DYKIncorrect,
    SlideGroundRight,
    SlideGroundLeft,
    JumpHandsUp,
    PurchasedAirpunch,
    Celebration = 15,
    Electrocute
};

}  // namespace Kelmo
