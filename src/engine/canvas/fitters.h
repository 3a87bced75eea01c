// Components that give their own node its size.
#pragma once

#include "engine/scene/component.h"

namespace Engine {

// As large as what the node contains wants to be.
class SizeFitter : public Component {
    DESCRIBED
public:
    enum class Fit { None, Minimum, Preferred };
    Fit width = Fit::None;
    Fit height = Fit::None;
    float widest = INFINITY;  // beyond that, a text goes on in its next line
    bool fillsParent = false;  // never smaller than the parent

protected:
    void FitNode(Axis) override;
};

// Keeps width / height at `ratio`.
class AspectFitter : public Component {
    DESCRIBED
public:
    enum class Mode { HeightFromWidth, WidthFromHeight, InsideParent, AroundParent };
    Mode mode = Mode::HeightFromWidth;
    float ratio = 1;

private:
    void FitNode(Axis) override;
};

}  // namespace Engine
