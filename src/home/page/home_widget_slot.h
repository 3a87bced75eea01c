// The place of one widget on home and library. A feature derives a slot that says when its widget is shown and with
// what, and names it in home_widgets_list.ui. The widget is made when it is first shown.
//
//     void InfoSlot::ApplyHome(const StudentHomeModelV3&) { Place<InfoWidget>(info->ranking); }
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "home/content/home_models.h"

namespace Kelmo::App::Mission {

class HomeWidgetSlot : public BehaviourV2 {
    DESCRIBED
public:
    virtual void ApplyHome(const StudentHomeModelV3&) {}

protected:
    // Both give null where the widget is hidden.
    template <class T>
    Ref<T> Show(bool isShown) {  // below those that have a ranking
        return widget.Get<T>(isShown);
    }
    template <class T>
    Ref<T> Place(int ranking) {  // lower ones come first, and 0 hides it
        const Ref<T> shown = Show<T>(ranking > 0);
        if (shown) Rank(ranking);
        return shown;
    }

private:
    void Rank(int ranking);

    LaizyComponent widget;
};

}  // namespace Kelmo::App::Mission
