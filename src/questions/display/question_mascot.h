// Kelmo behind the card with the question: he thinks along, and is there whatever the answer is.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class QuestionMascot : public Component {
    DESCRIBED
public:
    void Think() { Show(thinks, false); }
    void Cheer() { Show(cheers, false); }
    void Comfort() { Show(comforts, true); }

private:
    void OnResized() override { Place(); }
    void Place();
    void Show(const Ref<Sprite>& pose, bool standsOnCard);

    Ref<Picture> kelmo;
    Ref<Sprite> thinks, cheers, comforts;
    bool stands = false;  // on the card, not behind it
};

}  // namespace Kelmo
