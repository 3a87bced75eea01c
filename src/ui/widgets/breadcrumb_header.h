// The steps of a way in a row, of which the current one is highlighted.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/drawing/color.h"

#include <string>
#include <vector>

namespace Kelmo {

class BreadcrumbHeader : public Component {
    DESCRIBED

public:
    void Initialize(std::size_t current, const std::vector<std::string>& texts);

private:
    Ref<ListBuilder> steps;
    Color currentColor, otherColor;
};

}  // namespace Kelmo
