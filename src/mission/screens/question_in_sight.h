// Makes a question step back when a card comes up from below that explains its answer: it grows smaller until all that
// is to be seen of it stands above that card. One whose picture fills the screen stays as it is.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo::App::Mission {

class QuestionInSight : public BehaviourV2 {
    DESCRIBED
private:
    void StandAbove(float height);  // of the card, on the stage; 0 when it has gone
    void ComeBackAtOnce();
    Rect Seen() const;

    Ref<Sequence> movement;
};

}  // namespace Kelmo::App::Mission
