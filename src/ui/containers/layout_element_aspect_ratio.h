// One side of its node follows the other, in rows and columns:
//
//     video:
//         LayoutElementAspectRatio AspectRatio=1.777
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

class LayoutElementAspectRatio : public Component {
    DESCRIBED
public:
    float AspectRatio = 1.333f;  // the side that leads, by the one that follows
    bool HeightControlsWidth = false;
    bool UpdateMinInsteadOfPreferred = false;

private:
    float MinimumLength(Axis axis) const override { return UpdateMinInsteadOfPreferred ? Following(axis) : -1; }
    float PreferredLength(Axis axis) const override { return UpdateMinInsteadOfPreferred ? -1 : Following(axis); }
    void OnResized() override {}  // has the layout ask again
    float Following(Axis) const;
};

}  // namespace Kelmo
