// Colours with names, for templates and code: the stage's asset "palette".
#pragma once

#include "engine/drawing/color.h"
#include "engine/scene/assets.h"

namespace Engine {

class ColorTable : public Asset {
    DESCRIBED
public:
    std::map<std::string, Color> colors;
};

void Read(const Setting&, Color&);  // "0B2545", "0B254580", or a name
void Read(const JsonValue&, Color&);

}  // namespace Engine
