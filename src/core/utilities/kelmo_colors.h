// The app's colours by name: colors[EKelmoColor::GoldText]. A colour that is missing is magenta.
#pragma once

#include "core/utilities/e_kelmo_color.h"
#include "engine/drawing/color_table.h"

namespace Kelmo {

class KelmoColors : public ColorTable {
    DESCRIBED
public:
    Color GetColor(std::string_view name) const;
    Color operator[](std::string_view name) const { return GetColor(name); }
    Color operator[](EKelmoColor) const;
};

}  // namespace Kelmo
