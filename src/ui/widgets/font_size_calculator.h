// How large letters are, by the longest of the texts that stand together.
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"

namespace Kelmo {

class FontSizeText : public Object {
    DESCRIBED
public:
    std::string name;
    int textSize = 0, textLength = 0;  // for texts that are longer than this
};

class FontSizeCalculator : public Asset {
    DESCRIBED
public:
    int ReturnTextSizePreset(const std::vector<std::string>& texts) const;

private:
    std::vector<Ref<FontSizeText>> fontSizes;  // the longest first; the last one is for all that are short
};

}  // namespace Kelmo
