#include "junior/shell/overlay_canvas.h"
#include "junior/games/learning_game_controller.h"
#include "junior/video/fade_to_black_controller.h"
#include "junior/world/world_reference_controller.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(OverlayCanvas)

void OverlayCanvas::ToggleCanvas(bool enable) { UIExtension::SetVisible(*node->Get<CanvasGroup>(), enable); }

void OverlayCanvas::OnEnabled() {
    Use<LearningGameController>().OnStartGame.Add(WhileOn(), [this] { DisableCanvasForLearningGame(); });
    Use<LearningGameController>().OnExitGame.Add(WhileOn(), [this](bool won) { EnableCanvasForLearningGame(won); });
    // The blocks round the build grid may come to lie where its buttons are.
    Use<FadeToBlackController>().OnDim.Add(WhileOn(), [this](bool isDimmed) { ToggleCanvas(!isDimmed); });
}

// It fills its parent, with so many times as many units.
void OverlayCanvas::FitNode(Axis axis) {
    const float coefficient = Use<WorldReferenceController>().DPICoefficient();
    node->size.*axis = node->Parent()->RealSize().*axis * (coefficient - 1);
    node->scale = {1 / coefficient, 1 / coefficient, 1};
}

void OverlayCanvas::DisableCanvasForLearningGame() {
    if (Use<LearningGameController>().CurrentLearningGameType() == ELearningGameType::matching_game)
        ToggleCanvas(false);
}

void OverlayCanvas::EnableCanvasForLearningGame(bool) {
    if (Use<LearningGameController>().CurrentLearningGameType() == ELearningGameType::matching_game) ToggleCanvas(true);
}

}  // namespace Kelmo::Junior
