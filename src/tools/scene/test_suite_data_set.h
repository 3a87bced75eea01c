// Testers that are run together.
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"

namespace Kelmo::TDD {

class TestSuiteDataSet : public Asset {
    DESCRIBED

public:
    std::string title;
    bool runAsSegmentation = false, forceSenior = false, forceMedior = false;  // for hosts; the runner ignores them
    std::vector<std::string> tests;                                            // templates
};

}  // namespace Kelmo::TDD
