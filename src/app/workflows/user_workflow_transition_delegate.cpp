#include "app/workflows/user_workflow_transition_delegate.h"
#include "core/signals/transition_signals.h"

namespace Kelmo {

DESCRIBE(UserWorkflowTransitionDelegate,
    on<&T::DeactivateScreenAfterPush>("anim://WipeInFromRight/exit", "anim://WipeInFromBottom/exit",
                                      "anim://WipeInFromTop/exit", "anim://WipeInFromLeft/exit",
                                      TransitionSignals::cmd_Screen_Transition_In),
    on<&T::DeactivateScreenBeingPopped>("anim://WipeOutToRight/exit", "anim://WipeOutToBottom/exit",
                                        "anim://WipeOutToTop/exit", "anim://WipeOutToLeft/exit",
                                        TransitionSignals::cmd_Screen_Transition_Out))

static bool Holds(const UserWorkflowTransitionDelegate::Screens& screens, const Ref<ScreenBuilder>& screen) {
    return std::ranges::find(screens, screen) != screens.end();
}

Ref<ISpecialScreensTransition> UserWorkflowTransitionDelegate::ListenerFor(const Ref<ScreenBuilder>& screen) const {
    return Holds(screens, screen) ? transitionEnd.Lock() : nullptr;
}

void UserWorkflowTransitionDelegate::WhenBack() {
    exitScreen = navStack->Peek();
    if (const Ref<ScreenBuilder> below = navStack->Peek(-1)) below->SetScreenActive(true);
    if (const auto listener = ListenerFor(exitScreen)) listener->OnBeingPopped();
}

void UserWorkflowTransitionDelegate::DeactivateScreenAfterPush() {
    if (screenHUD->IsInTransition()) screenHUD->EndTransition("5067f65ee7d2630aa015774273d15f16");
    if (const Ref<ScreenBuilder> below = navStack->Peek(-1)) {
        below->SetScreenActive(false);
        if (Holds(destroyIfBeingPushed, below)) navStack->Pop(-1)->DestroyScreen();
    }
    const Ref<ScreenBuilder> top = navStack->Peek();
    if (!top) return;
    if (const auto screen = top->Resolve<IWorkflowScreen_Transitions>()) screen->OnInTransitionComplete();
    if (const auto listener = ListenerFor(top)) listener->OnAfterPush();
    top->KillTransition();
}

void UserWorkflowTransitionDelegate::DeactivateScreenBeingPopped() {
    if (screenHUD->IsInTransition()) screenHUD->EndTransition("988745c0835a673ab968cc82b2b8f246");
    const Ref<ScreenBuilder> left = std::exchange(exitScreen, nullptr);
    if (!left) return;
    left->SetScreenActive(false);
    if (Holds(screens, left)) left->DestroyScreen();
}

}  // namespace Kelmo
