// The buttons over a world: larger on a dense screen, and gone while the matching game is played.
#pragma once

#include "engine/canvas/groups.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class OverlayCanvas : public JuniorComponent {
    DESCRIBED
public:
    void ToggleCanvas(bool enable);

    // These two do nothing about the combination game, which leaves room for the buttons.
    void DisableCanvasForLearningGame();
    void EnableCanvasForLearningGame(bool hasWon);

private:
    void OnEnabled() override;
    void FitNode(Axis) override;
};

}  // namespace Kelmo::Junior
