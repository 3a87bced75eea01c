// The question mark of a mission. It is pale while there is no question to answer.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"

namespace Kelmo::App::Mission {

class OpenInstructionsButton : public BehaviourV2 {
    DESCRIBED
public:
    void SetIsClickable(bool isClickable);

private:
    Ref<Picture> image;
};

}  // namespace Kelmo::App::Mission
