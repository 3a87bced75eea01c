// Keeps the content of a screen from stretching over wide tablets. The app's pages have the width of the frame, with a
// margin at either side for what stands out and for shadows; upright, that is the whole screen. Others have one of four
// widths.
//
//     content: anchors=0.5,0,0.5,1 size=1080,0
//         ContentContainer isFrame=true
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/canvas_size_notifier.h"
#include "ui/layout/growing.h"

namespace Kelmo {

class ContentContainer : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr float SmallWidth = 1080, LargeWidth = 1440, ExtraLargeWidth = 2040, maxTabletSize = 2559;
    static constexpr float margin = 36;

    void RecheckSize() { CheckSize(); }

protected:
    virtual void CheckSize();

    Ref<Node> mainCanvas;

private:
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    void OnResized() override { CheckSize(); }
    float TargetWidth(float canvas) const;

    Ref<CanvasSizeNotifier> canvasSizeNotifier;
    bool isLarge = false, isExtraLarge = false, isMaxTabletSize = false;  // the steps that it may take
    bool isFrame = false;
    bool expandUntilTargetSize = false;  // as wide as the canvas, where that is narrower than the step
};

// Fills the screen as long as the app stands upright.
class ContentContainerLandscape : public ContentContainer {
    DESCRIBED
    void CheckSize() override;

    bool isLandscape = false;
};

}  // namespace Kelmo
