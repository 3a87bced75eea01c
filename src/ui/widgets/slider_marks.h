// Puts a mark at each whole number of the slider on its node.
#pragma once

#include "core/builders/list_builder.h"

namespace Kelmo {

class SliderMarks : public Component {
    DESCRIBED
    void OnStarted() override;

    Ref<ListBuilder> marks;
};

}  // namespace Kelmo
