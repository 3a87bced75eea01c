/*
 * Covers a wait with an animated spinner, but not a short one. StartAnimation hides the content
 * and shows the spinner after a delay; StopAnimation plays it out and brings the content back.
 * Overlapping calls are settled by two members: each start or stop kills the pending tween, and
 * the callback that hides the spinner looks at the showing flag.
 */
#include "ui/spinner/local_spinner.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo {

DESCRIBE(LocalSpinner,
    property<&T::skeletonGraphic, &T::localSpinnerCanvasGroup, &T::canvasGroup, &T::startDelay>(),
    action<&T::PlaySound>())

static constexpr const char* animationAppear = "Appear";
static constexpr const char* animationDisappear = "Disappear";
static constexpr const char* animationPoke = "Poke";
static constexpr const char* animationsIdle[] = {"Idle01", "Idle02", "Idle03", "Idle04", "Idle05", "Idle06", "Idle07"};

void LocalSpinner::AfterAwake() { SetSpinnerActive(false); }

void LocalSpinner::OnDestroyed() { SafeKill(tween, true); }

void LocalSpinner::SetSpinnerActive(bool on) { UIExtension::SetVisible(*localSpinnerCanvasGroup, on); }

void LocalSpinner::StartAnimation() {
    showing = true;
    SafeKill(tween);
    if (canvasGroup) UIExtension::SetVisible(*canvasGroup, false);
    SetSpinnerActive(false);
    // A stop within the delay, 0.3 seconds by default, kills this wait, and the spinner is not
    // shown at all.
    tween = Animate().Wait(startDelay).Call([this] {
        SetSpinnerActive(true);
        PlayThenIdle(animationAppear);
    });
}

void LocalSpinner::StopAnimation() {
    showing = false;
    SafeKill(tween);
    if (canvasGroup) tween = Animate().Wait(0.25f).Call([this] { UIExtension::SetVisible(*canvasGroup, true); });
    // A new start during this animation sets showing again, and the check then keeps the old
    // callback from hiding the new spinner.
    skeletonGraphic->Play(animationDisappear, [this] {
        if (!showing) SetSpinnerActive(false);
    });
}

void LocalSpinner::OnPointerDown(Pointer&) {
    if (showing) PlayThenIdle(animationPoke);
}

void LocalSpinner::PlayThenIdle(const std::string& animation) {
    // Idles chain without end, since PlayIdle comes back here. The state check ends a chain once
    // another animation, such as a poke, has taken over.
    skeletonGraphic->Play(animation, [this, animation] {
        if (skeletonGraphic->State() == animation) PlayIdle();
    });
}

void LocalSpinner::PlayIdle() { PlayThenIdle(animationsIdle[Random::Below(std::size(animationsIdle))]); }

void LocalSpinner::PlaySound(const std::string& name) { bus->Publish(AudioSignals::cmd_Sfx_Play, name); }

}  // namespace Kelmo
