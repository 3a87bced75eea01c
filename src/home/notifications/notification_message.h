// The toast itself: a tap opens what it tells of, and a push upwards sends it away.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "home/notifications/notification_message_ui_model.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

class NotificationMessage : public BehaviourV2, public ClickHandler, public DragHandler {
    DESCRIBED
public:
    void ApplyModel(const NotificationMessageUIModel&);
    bool IsAnimateable() const { return animateable; }  // it may leave by itself: no finger holds it

private:
    void OnClick(Pointer&) override;
    void OnBeginDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    Routine CloseSoon();

    Ref<ScrollRectPro> scroller;
    Ref<KelmoColors> colors;
    Ref<Picture> stateImage;
    Ref<Text> messageText;
    bool animateable = true;
    float beginScrollYPos = 0;
};

}  // namespace Kelmo
