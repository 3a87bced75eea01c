// What the end screen reveals one after another: the card of the mission, the rewards, the way on.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::App::Mission {

// For sections that have something to show once they are there.
class ISection {
public:
    virtual ~ISection() = default;
    virtual void Entering() {}  // it begins to slide in
    virtual void EnteringDone(std::function<void()> finishedAnimationCallback) = 0;  // which may be null
};

// On the root of every section.
class Section : public Component {
    DESCRIBED
public:
    void Visibility(bool visible);
    void Entering();
    void EnteringDone(std::function<void()> finishedAnimationCallback);
};

inline Tween ScaleTo(Node& node, float scale, float seconds, Ease ease = ease::OutQuad) {
    return To<&Node::scale>(node, {scale, scale, 1}, seconds, std::move(ease));
}

}  // namespace Kelmo::App::Mission
