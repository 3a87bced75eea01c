// Kelmo looks over the edge of the tabs when a child does nothing for a while, and tells it of the library.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/canvas/groups.h"
#include "engine/text/text.h"

namespace Kelmo {

class HintQ : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(Node& libraryTab);  // from now on it watches
    bool HintQActive() const { return hintQActive; }
    void CancelHintQ();
    void CancelHintQOnClick();

private:
    void AfterAwake() override;
    void OnDisabled() override { CancelHintQ(); }
    void OnUpdate(float seconds) override;

    void AnimateQIn();
    void AnimateQOut();
    void AnimateLibraryIcon();
    void Stop();

    Ref<Babel> babel;
    Ref<Node> body, hands, clickThrough;
    Ref<Text> textElement;
    Ref<CanvasGroup> speechBubble;

    Ref<Node> libraryTab;
    float tabAtRest = 0;
    bool showHintQ = true;  // not yet shown; it comes once
    bool hintQActive = false;
    float currentTime = 0;  // without a finger
    Ref<Sequence> mascotAnimation, delayedStart, tabBounce;
};

}  // namespace Kelmo
