// The shop's awning with its lights, from one side of the screen to the other: the template `marquise`.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "engine/skeleton/skeleton_graphic.h"

namespace Kelmo::App::UI {

class Luifelbits : public BehaviourV2 {
    DESCRIBED
public:
    void StopAnimationForTest() { shouldAnimate = false; }  // before it is set up

private:
    void AfterAwake() override { Hang(); }
    void OnResized() override { Hang(); }
    void Hang();  // as many as there is room for

    Ref<Node> mainCanvas;
    Ref<ListBuilder> marquiseListBuilder;
    std::vector<Ref<SkeletonGraphic>> bulbs;
    bool shouldAnimate = true;
};

}  // namespace Kelmo::App::UI
