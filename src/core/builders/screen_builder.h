// A place in the scene where one screen appears: made when it is first needed, then kept, shown and hidden.
//
//     builder->Build().TransitionIn("cmd://inbox/shown");
//     builder->Resolve<InboxScreen>()->ApplyModel(model);
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/screen_contracts.h"
#include "core/builders/transition.h"

namespace Kelmo {

class ScreenBuilder : public BehaviourV2 {
    DESCRIBED
public:
    ScreenBuilder& Build();
    template <class T>
    Ref<T> Resolve() const {  // of the builder itself, else of its screen
        if (!screenInstance) LogTooEarly(typeName<T>);
        const Ref<T> own = node->Get<T>();
        return own || !screenInstance ? own : screenInstance->Get<T>();
    }

    // When the movement has ended, they publish the command, or else "cmd://screen/transition/in" or ".../out".
    ScreenBuilder& TransitionIn(const std::string& command = {}, bool noTransition = false);
    ScreenBuilder& TransitionInModal();  // publishes nothing
    Ref<Sequence> TransitionOut(const std::string& command = {});
    ScreenBuilder& Show(const std::string& command = {});  // in its place at once
    void KillTransition();                                 // brings it to its end

    ScreenBuilder& DeactivateScreen();
    ScreenBuilder& SetScreenActive(bool);  // without a word to the screen
    void DestroyScreen();
    void NotifyVisibility(bool visible);
    ScreenBuilder& SetAsFirstSibling();  // below the screens beside it
    ScreenBuilder& SetAsLastSibling();
    ScreenBuilder& OverrideSortingLayer(int drawOrder);  // above all lower ones, for the eye and for the finger
    bool IsActive() const { return screenInstance && screenInstance->IsSwitchedOn(); }

    void SegmentationSwitched();

private:
    void AfterAwake() override;
    void LogTooEarly(std::string_view type) const;
    std::function<void()> Announce(const std::string& command, std::string_view otherwise);

    Ref<IScreenTemplateChooser> sizeChooser;
    std::string phoneTemplate, tabletTemplate;  // tablets without one of their own have the phone's
    Ref<Transition> transition;
    Ref<Node> screenInstance;
    Ref<Sequence> transitionTween;
};

}  // namespace Kelmo
