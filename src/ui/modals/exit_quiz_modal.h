// Asks whether the child wants to leave the mission, and reads itself aloud.
#pragma once

#include "ui/modals/exit_quiz_modal_model.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo {

class ExitQuizModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<ExitQuizModalModel>&);

private:
    void OnDisabled() override;
    void Hear();
    Routine ReadAloud(Ref<ExitQuizModalModel>);
    void Highlight(KelmoButtonContent&);

    float audioDelay = 0.5f;
    LaizyComponent speaker, light;  // the light stands behind the button that is being read
    Ref<ExitQuizModalModel> model;
    Ref<RoutineJob> playAudioRoutine;
};

}  // namespace Kelmo
