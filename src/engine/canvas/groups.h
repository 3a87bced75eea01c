// Components that hold for their node and all below it, in drawing and for touches.
#pragma once

#include "engine/scene/component.h"

namespace Engine {

class CanvasGroup : public Component {
    DESCRIBED
public:
    float alpha = 1;
    bool interactable = true;   // else what can be pressed looks and acts disabled
    bool blocksTouches = true;  // else they go to what lies behind

private:
    bool LetsTouchesIn(Vec2) const override { return blocksTouches; }
    void BeginDrawing(Painter&) override;
    void EndDrawing(Painter&) override;
};

// False if a group around the node, or on it, is not interactable.
bool IsInteractable(const Node&);

// Cuts off what lies outside the node's rectangle.
class RectMask : public Component {
    DESCRIBED
public:
    Edges padding;

private:
    Rect Opening() const;
    bool LetsTouchesIn(Vec2 point) const override { return Opening().Contains(point); }
    void NarrowView(Rect& visible) const override;
    void BeginDrawing(Painter&) override;
    void EndDrawing(Painter&) override;
};

}  // namespace Engine
