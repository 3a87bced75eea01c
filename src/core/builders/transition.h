// How a screen comes and goes: data that any number of screen builders share, in files like
//
//     {"class": "SlideTransition", "direction": "Right", "time": 0.3, "easing": "out-quad"}
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"
#include "engine/scene/node.h"

namespace Kelmo {

// Each fills an empty sequence that moves the node. (0, 0) is its resting place.
class Transition : public Asset {
    DESCRIBED
public:
    virtual Sequence& TransitionIn(Sequence&, Node&) const = 0;
    virtual Sequence& TransitionOut(Sequence&, Node&) const = 0;
    static Sequence& NoTransition(Sequence&, Node&);  // puts it there at once
};

enum class EDirection { None, Random, Top, Right, Left, Bottom };

class SlideTransition : public Transition {
    DESCRIBED
public:
    Sequence& TransitionIn(Sequence&, Node&) const override;
    Sequence& TransitionOut(Sequence&, Node&) const override;

    EDirection direction = EDirection::None;
    float time = 0;
    Ease easing = ease::OutQuad;

private:
    Vec2 GetPosition(const Node&) const;
};

class ScaleTransition : public Transition {
    DESCRIBED
public:
    Sequence& TransitionIn(Sequence&, Node&) const override;
    Sequence& TransitionOut(Sequence&, Node&) const override;

    float time = 0;
    float startScale = 1;  // of a screen that comes, and the end of one that goes
    Ease scaleEasing = ease::OutQuad;
};

}  // namespace Kelmo
