#include "core/builders/screen_builder.h"
#include "core/signals/segmentation_signals.h"
#include "core/signals/transition_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(ScreenBuilder,
    inject<&T::sizeChooser>(),
    property<&T::phoneTemplate, &T::tabletTemplate, &T::transition>(),
    on<&T::SegmentationSwitched>(SegmentationSignals::cmd_Switch))

void ScreenBuilder::AfterAwake() { node->anchors = {{0, 0}, {1, 1}}; }

ScreenBuilder& ScreenBuilder::Build() {
    if (!screenInstance) {
        const bool hasOwn = sizeChooser->WhichOne() == ScreenSize::Size_3x4 && !tabletTemplate.empty();
        screenInstance = node->stage.templates.Instantiate(hasOwn ? tabletTemplate : phoneTemplate, *node);
    }
    SetScreenActive(true);
    NotifyVisibility(true);
    return *this;
}

ScreenBuilder& ScreenBuilder::TransitionIn(const std::string& command, bool noTransition) {
    logger->Debug("Transitioning into {0}", node->name);
    KillTransition();
    Sequence& sequence = Animate();
    transition && !noTransition ? transition->TransitionIn(sequence, *node) : Transition::NoTransition(sequence, *node);
    transitionTween = sequence.WhenDone(Announce(command, TransitionSignals::cmd_Screen_Transition_In));
    return *this;
}

ScreenBuilder& ScreenBuilder::TransitionInModal() {
    logger->Debug("Transitioning Modal into {0}", node->name);
    KillTransition();
    transitionTween =
        transition ? transition->TransitionIn(Animate(), *node) : Transition::NoTransition(Animate(), *node);
    return *this;
}

Ref<Sequence> ScreenBuilder::TransitionOut(const std::string& command) {
    logger->Debug("Transitioning out of {0}", node->name);
    KillTransition();
    Sequence& sequence =
        transition ? transition->TransitionOut(Animate(), *node) : Transition::NoTransition(Animate(), *node);
    transitionTween = sequence.WhenDone(Announce(command, TransitionSignals::cmd_Screen_Transition_Out));
    return transitionTween;
}

ScreenBuilder& ScreenBuilder::Show(const std::string& command) {
    node->position = {};
    Announce(command, TransitionSignals::cmd_Screen_Transition_In)();
    return *this;
}

std::function<void()> ScreenBuilder::Announce(const std::string& command, std::string_view otherwise) {
    return [this, command = command.empty() ? std::string(otherwise) : command] { bus->Publish(command); };
}

void ScreenBuilder::KillTransition() {
    if (transitionTween && transitionTween->IsPlaying()) transitionTween->Complete();
}

ScreenBuilder& ScreenBuilder::DeactivateScreen() {
    SetScreenActive(false);
    NotifyVisibility(false);
    KillTransition();
    return *this;
}

ScreenBuilder& ScreenBuilder::SetScreenActive(bool active) {
    if (screenInstance) screenInstance->SetActive(active);
    return *this;
}

void ScreenBuilder::DestroyScreen() {
    NotifyVisibility(false);
    if (const Ref<Node> screen = std::exchange(screenInstance, nullptr)) screen->Destroy();
    KillTransition();
}

void ScreenBuilder::NotifyVisibility(bool visible) {
    const Ref<IVisibility> listener = screenInstance ? screenInstance->Get<IVisibility>() : nullptr;
    if (listener) listener->OnVisibleChange(visible);
}

ScreenBuilder& ScreenBuilder::SetAsFirstSibling() {
    node->SetOrder(0);
    return *this;
}

ScreenBuilder& ScreenBuilder::SetAsLastSibling() {
    node->SetOrder(node->Parent()->Children().size());
    return *this;
}

// A hidden screen is made anew in the look of the child's age.
void ScreenBuilder::SegmentationSwitched() {
    if (screenInstance && !IsActive()) DestroyScreen();
}

void ScreenBuilder::LogTooEarly(std::string_view type) const {
    logger->Error("Resolve should be always called with Build().Resolve<T>(), typeof T: \"{0}\"", type);
}

ScreenBuilder& ScreenBuilder::OverrideSortingLayer(int drawOrder) {
    if (screenInstance) screenInstance->drawOrder = drawOrder;
    return *this;
}

}  // namespace Kelmo
