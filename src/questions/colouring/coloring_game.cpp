#include "questions/colouring/coloring_game.h"
#include "engine/canvas/fitters.h"
#include "engine/scene/setting.h"
#include "questions/colouring/coloring_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(ColoringGame,
    property<&T::sheet, &T::overlay, &T::stencilImage, &T::drawingCanvas, &T::paintImage, &T::buttons>(),
    property<&T::brushButton, &T::eraserButton, &T::bucketButton, &T::activeToolButton>(),
    child<&T::brush>(), child<&T::eraser>(), child<&T::bucket>(),
    on<&T::OnColorChanged>(ColoringSignals::cmd_ColorSelect),
    on<&T::OnBrushToolSelected>(ColoringSignals::cmd_BrushTool),
    on<&T::OnEraserToolSelected>(ColoringSignals::cmd_EraserTool),
    on<&T::OnBucketToolSelected>(ColoringSignals::cmd_BucketTool),
    on<&T::OnOpenToolMenu>(ColoringSignals::cmd_OpenToolMenu),
    on<&T::OnClickedToolOverlay>(ColoringSignals::cmd_ClickedToolOverlay),
    on<&T::OnClearCanvas>(ColoringSignals::cmd_ClearCanvas),
    on<&T::OnHintClicked>(ColoringSignals::cmd_ShowHideHint),
    on<&T::OnNext>(ColoringSignals::cmd_Next))

void ColoringGame::AfterAwake() {
    for (Tool* one : AllTools()) one->used.Add(*this, [this] { buttons->OfferUndo(false); });
}

void ColoringGame::ApplyModel(const Payload& shown, const Ref<MissionContext>& answered) {
    const auto model = shown.As<ColoringPictureModel>();
    context = answered;
    isFreedraw = model.IsFreedraw();
    picture = model.image_url_sprite;
    cleared.clear();
    stencilImage->node->SetActive(false);
    ShowTool(*brushButton, Tools::BRUSH, ColoringSignals::cmd_BrushTool);
    ShowTool(*eraserButton, Tools::ERASER, ColoringSignals::cmd_EraserTool);
    ShowTool(*bucketButton, Tools::BUCKET, ColoringSignals::cmd_BucketTool);
    Choose(Tools::BRUSH);
}

// ---- The surfaces

// They keep their pixels when the window changes afterwards: the sheet that shows them is scaled.
void ColoringGame::InitializeDrawingPanel() {
    constexpr Vec2 margins{24, 24}, leastSize{100, 100};
    const Vec2 size{std::max(node->RealSize().x, leastSize.x), std::max(node->RealSize().y, leastSize.y)};
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    sheet->Get<AspectFitter>()->ratio = size.x / size.y;
    stencil = TextureUtilities::GetTransparentTexture(width, height);
    if (picture)
        TextureUtilities::StampImageOntoTexture(*TextureUtilities::GetPage(*picture, size - margins), *stencil);
    stencilImage->sprite = stencil->sprite;
    if (!paint || paint->width != width || paint->height != height)
        paint = TextureUtilities::GetTransparentTexture(width, height);
    brush->drawingCanvas = eraser->drawingCanvas = paint;
    paintImage->sprite = paint->sprite;
    ReInitializeDrawingCanvas();
}

void ColoringGame::ReInitializeDrawingCanvas() {
    if (!stencil) return;
    fill = isFreedraw ? nullptr : TextureUtilities::GetTransparentTexture(stencil->width, stencil->height);
    if (fill) fill->SetPixels(stencil->Pixels());
    bucket->drawingCanvas = fill;
    drawingCanvas->sprite = fill ? fill->sprite : nullptr;
    drawingCanvas->node->SetActive(fill != nullptr);
    if (fill && tool != Tools::BUCKET) paint->SetPixels(fill->Pixels());
    else TextureUtilities::ClearRenderTexture(*paint);  // it would hide what the bucket does
}

// The bin lies beside the tools, and small fingers slip: whoever has lost a page touches it again.
void ColoringGame::OnClearCanvas() {
    if (!paint) return;
    const std::vector<Rgba> before(WholePage()->Pixels().begin(), WholePage()->Pixels().end());
    ReInitializeDrawingCanvas();
    if (!std::ranges::equal(before, WholePage()->Pixels()))
        cleared = before;
    else if (!cleared.empty())
        WholePage()->SetPixels(std::exchange(cleared, {}));
    buttons->OfferUndo(!cleared.empty());
}

void ColoringGame::MovePixelsFor(Tools next) {
    if (!fill || (next == Tools::BUCKET) == (tool == Tools::BUCKET)) return;
    if (next == Tools::BUCKET) TextureUtilities::ConvertRenderTextureToTexture2D(*paint, *fill, true);
    else paint->SetPixels(fill->Pixels());
}

void ColoringGame::OnHintClicked() {
    if (isFreedraw) stencilImage->node->SetActive(!stencilImage->node->IsSwitchedOn());
}

void ColoringGame::OnNext() {
    buttons->OfferNext(false);
    context->AnswerAndNext(true);
}

// ---- The tools

void ColoringGame::Choose(Tools chosen) {
    ActivateTool(chosen);
    DisplayToolMenu(false);
}

void ColoringGame::ActivateTool(Tools next) {
    MovePixelsFor(next);
    tool = next;
    ShowTool(*activeToolButton, tool, ColoringSignals::cmd_OpenToolMenu);
    brush->node->SetActive(tool == Tools::BRUSH);
    eraser->node->SetActive(tool == Tools::ERASER);
    bucket->node->SetActive(tool == Tools::BUCKET);
}

void ColoringGame::DisplayToolMenu(bool open) {
    overlay->SetActive(open);
    brushButton->node->SetActive(open);
    eraserButton->node->SetActive(open);
    bucketButton->node->SetActive(open && !isFreedraw);
    activeToolButton->node->SetActive(!open);
}

static Ref<Picture> PaintOn(const ActionButtonIcon& button) { return button.node->Find("wet_paint")->Get<Picture>(); }

void ColoringGame::ShowTool(ActionButtonIcon& button, Tools shown, const Command<>& command) {
    struct Icon {
        const char *whole, *wetPaint;  // the part that has the chosen colour
    };
    constexpr Icon icons[] = {{"painting/brush", "painting/brush#brush-paint"},
                              {"painting/eraser", nullptr},
                              {"painting/bucket", "painting/bucket#bucket-paint"}};
    const auto [whole, wetPaint] = icons[static_cast<int>(shown)];
    Sprites& sprites = node->stage.Shared<Sprites>();
    GiveCommand(button, sprites.Get(whole), command);
    PaintOn(button)->node->SetActive(wetPaint != nullptr);
    if (wetPaint) PaintOn(button)->sprite = sprites.Get(wetPaint);
}

void ColoringGame::SetColor(Color color) {
    for (Tool* one : AllTools()) one->SetColor(color);
    for (const Ref<ActionButtonIcon>& button : {brushButton, bucketButton, activeToolButton})
        PaintOn(*button)->color = color;
}

}  // namespace Kelmo::App::Mission
