// Makes a question step back when a card is about to come up from below: it grows smaller until all that is to be seen
// of it stands above that card, and beside who stands on it. One whose picture fills the screen stays as it is.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo::App::Mission {

class QuestionInSight : public BehaviourV2 {
    DESCRIBED
private:
    struct Place {
        float scale = 1;
        Vec2 position;
    };

    void OnUpdate(float seconds) override;
    void OnResized() override;
    void StandAbove(Vec2 taken);
    void StandAt(const Place&);
    Place PlaceAbove() const;
    void ComeBackAtOnce();
    Rect Seen() const;
    float HeightOfHeader() const;

    Ref<Node> questions;
    Vec2 taken;  // on the stage: by the card from below, and by its guest from the right; 0 without
    float secondsLeft = 0;  // of the way there
};

}  // namespace Kelmo::App::Mission
