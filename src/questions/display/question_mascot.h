// Kelmo behind the card with the question: he thinks along, and is there whatever the answer is.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "mission/question/mission_screen.h"

namespace Kelmo {

class QuestionMascot : public BehaviourV2 {
    DESCRIBED
public:
    void Think();  // about a new question
    void Cheer() { Show(cheers, false); }
    void Comfort() { Show(comforts, true); }

private:
    void OnResized() override { Place(); }
    void Place();
    void MakeRoom(bool isAlone);
    void LeaveToFact(const App::Mission::IMissionScreenModel&);
    void Show(const Ref<Sprite>& pose, bool standsOnCard);

    Ref<Picture> kelmo;
    Ref<Sprite> thinks, cheers, comforts;
    bool stands = false;  // on the card, not behind it
    bool isAway = false;
};

}  // namespace Kelmo
