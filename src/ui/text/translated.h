// Turns the English text of a template into the child's language:
//
//     Text text="Play"
//     Translated
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"

namespace Kelmo {

class Translated : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
    void Translate();

    Ref<Babel> babel;
    std::string english;
};

}  // namespace Kelmo
