// Brush, eraser and bucket. Each has a node of its own that covers the page and takes the touches while it is chosen.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/objects/event.h"
#include "engine/scene/pointer.h"
#include "questions/colouring/flood_fill_algorithm.h"

namespace Kelmo::App::Mission {

class Tool : public BehaviourV2 {
public:
    virtual void SetColor(Color color) { curColor = color; }

    PaintSurface drawingCanvas;  // what it works on; null while there is nothing
    Event<> used;

protected:
    Vec2 PixelAt(Vec2 onStage) const;

    Color curColor;
};

// Each finger leaves a row of dabs, and one that only taps leaves a dot.
class BrushTool : public Tool, public DragHandler, public ClickHandler {
    DESCRIBED
protected:
    void AfterAwake() override;

private:
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override { StampPoints(); }
    void OnClick(Pointer&) override;
    void OnLateUpdate(float) override { StampPoints(); }
    void AddStroke(Vec2 from, Vec2 to);
    void StampPoints();

    Ref<Sprite> brushStamp;
    PaintSurface stamp;
    float brushRadius = 0;
    std::vector<Vec2> points;  // on the stage, still to be stamped
};

class EraserTool : public BrushTool {
    DESCRIBED
public:
    void SetColor(Color) override {}  // it stays white
};

class BucketTool : public Tool, public ClickHandler {
    DESCRIBED
    void OnClick(Pointer&) override;

    Ref<FloodFillAlgorithm> algorithm;
    bool isFloodFilling = false;
};

}  // namespace Kelmo::App::Mission
