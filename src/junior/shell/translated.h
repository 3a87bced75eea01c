// Turns the English of the Text on its node into the child's language. These few words are for whoever helps it.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class Translated : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
};

}  // namespace Kelmo::Junior
