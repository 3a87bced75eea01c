// The fonts of widgets by what they are for; stage.Shared<Fonts>() has them.
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"

namespace Kelmo {

enum class EKelmoFonts { MainNormal = 1, MainRegular, MainBold };

class FontSet : public Asset {
    DESCRIBED
public:
    std::string operator[](std::string_view name) const;  // as in EKelmoFonts, in any case; empty where there is none
    std::string Get(EKelmoFonts) const;

private:
    std::string mainBold, mainRegular, mainNormal;
};

}  // namespace Kelmo
