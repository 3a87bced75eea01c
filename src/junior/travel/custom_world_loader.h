// For developers: opens a world from a text that comes with the app, in place of one from the server.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class CustomWorldLoader : public JuniorComponent {
    DESCRIBED
    void OnStarted() override;

    std::string resource;  // its name
};

}  // namespace Kelmo::Junior
