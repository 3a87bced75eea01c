// A text, an icon or both, each made when it is first needed.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/drawing/sprites.h"

namespace Kelmo {

class KelmoContent : public Component {
    DESCRIBED
public:
    void ApplyModel(const std::string& text);
    void ApplyModel(const Ref<Sprite>& icon);
    void ApplyModel(const std::string& text, const Ref<Sprite>& icon);

private:
    LaizyComponent textComponent, iconComponent;
};

}  // namespace Kelmo
