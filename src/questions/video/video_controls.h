// The play button and the seek bar that lie over a film for a while. It is on the node that shows the film.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/groups.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "ui/images/image_set.h"

namespace Kelmo {

class VideoControls : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    enum class Icon { Play, Pause, Seeking, Retry };
    void SetIcon(Icon);

    void ResetTimer();  // shows them at once; they go after a while
    void StopTimer();
    void Toggle();
    void ShowAndStay();

    Event<> tapped;  // the film itself

private:
    void AfterAwake() override { HideAtOnce(); }
    void OnDisabled() override { HideAtOnce(); }
    void OnClick(Pointer&) override { tapped(); }

    void SetVisible(bool);
    Sequence& Fade(bool in);
    void HideAtOnce();

    Ref<IImageSetManager> imageSet;
    Ref<CanvasGroup> controls;
    Ref<Picture> playImage;
    Ref<Sprite> pauseIcon, seekingIcon;
    float delay = 2.5f, fadeDuration = 0.25f;

    bool visibleControls = false;
    Ref<Sequence> timer;
};

}  // namespace Kelmo
