// The page and its tools. It has three surfaces, from below:
//
//     stencil   the bare picture; shown only as something to trace
//     fill      what the bucket works on; there is none in free drawing
//     paint     what brush and eraser work on
//
// All that the child has made so far moves to the surface of the tool that it chooses.
#pragma once

#include "mission/question/mission_screen.h"
#include "questions/colouring/button_panel.h"
#include "questions/colouring/color_carousel_panel.h"
#include "questions/colouring/painting_tools.h"

namespace Kelmo::App::Mission {

class ColoringGame : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    enum class Tools { BRUSH, ERASER, BUCKET };

    void ApplyModel(const Payload& coloringPictureModel, const Ref<MissionContext>&) override;
    void InitializeDrawingPanel();  // once the node has its size
    void ActivateTool(Tools);

    PaintSurface stencil, fill, paint;

private:
    void AfterAwake() override;
    void OnClearCanvas();
    const PaintSurface& WholePage() const { return tool == Tools::BUCKET ? fill : paint; }
    std::array<Tool*, 3> AllTools() const { return {brush.Get(), eraser.Get(), bucket.Get()}; }
    void ReInitializeDrawingCanvas();
    void MovePixelsFor(Tools);

    void OnOpenToolMenu() { DisplayToolMenu(true); }
    void OnClickedToolOverlay() { DisplayToolMenu(false); }
    void OnBrushToolSelected() { Choose(Tools::BRUSH); }
    void OnEraserToolSelected() { Choose(Tools::ERASER); }
    void OnBucketToolSelected() { Choose(Tools::BUCKET); }
    void Choose(Tools);
    void DisplayToolMenu(bool open);
    void ShowTool(ActionButtonIcon&, Tools, const Command<>& command);

    void OnColorChanged(const Ref<ColorButton>& button) { SetColor(button->GetColor()); }
    void SetColor(Color);
    void OnHintClicked();
    void OnNext();

    Ref<Node> sheet, overlay;
    Ref<Picture> stencilImage, drawingCanvas, paintImage;
    Ref<ButtonPanel> buttons;
    Ref<BrushTool> brush, eraser;
    Ref<BucketTool> bucket;
    Ref<ActionButtonIcon> brushButton, eraserButton, bucketButton, activeToolButton;

    Ref<MissionContext> context;
    Ref<Sprite> picture;
    Tools tool = Tools::BRUSH;
    std::vector<Rgba> cleared;  // what was on the page before that, while the child can have it back
    bool isFreedraw = false;
};

}  // namespace Kelmo::App::Mission
